#include "frame/queries/Names.h"

#include "frame/model/Ascii.h"

bool operator<(const Name &a, const Name &b) {
    for (auto text : {&Name::qualifier, &Name::name, &Name::alias}) {
        int order = compareIgnoreCase(a.*text, b.*text);
        if (order != 0)
            return order < 0;
    }
    return a.kind != b.kind ? a.kind < b.kind : a.context < b.context;
}

void Names::add(Name name) {
    auto [place, isNew] = names.insert(std::move(name));
    if (isNew)
        inOrder.push_back(&*place);
}
