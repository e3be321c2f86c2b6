#include "frame/queries/Records.h"

#include <algorithm>

std::unique_ptr<char[]> copyNonEmpty(std::string_view text) {
    if (text.empty())
        return nullptr;
    std::unique_ptr<char[]> copy(new char[text.size() + 1]);
    *std::copy(text.begin(), text.end(), copy.get()) = '\0';
    return copy;
}

OwnedIdent::OwnedIdent(const Name &found)
    : qualifierText(copyNonEmpty(found.qualifier)), nameText(copyNonEmpty(found.name)),
      aliasText(copyNonEmpty(found.alias)) {
    qualifier = qualifierText.get();
    name = nameText.get();
    alias = aliasText.get();
    kind = found.kind;
    context = found.context;
}
