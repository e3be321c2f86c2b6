#pragma once

#include <memory>
#include <string_view>

#include "frame/queries/Names.h"

/** Returns a NUL-terminated copy of `text`, or null if it is empty, because records never have empty strings. */
std::unique_ptr<char[]> copyNonEmpty(std::string_view text);

/** A `PossibleIdent` that owns the strings that it points to. */
class OwnedIdent : public PossibleIdent {
public:
    explicit OwnedIdent(const Name &found);

private:
    const std::unique_ptr<char[]> qualifierText, nameText, aliasText;
};
