#include "frame/queries/Names.h"

#include <algorithm>
#include <set>
#include <tuple>

#include "frame/text/Ascii.h"

static bool sortsBefore(const Name &a, const Name &b) {
    for (auto text : {&Name::qualifier, &Name::name, &Name::alias}) {
        if (int order = compareIgnoreCase(a.*text, b.*text))
            return order < 0;
    }
    return std::tie(a.kind, a.context) < std::tie(b.kind, b.context);
}

void sortAndMerge(Names &names) {
    std::set<Name, decltype(&sortsBefore)> sorted(names.begin(), names.end(), sortsBefore);
    names.assign(sorted.begin(), sorted.end());
}
