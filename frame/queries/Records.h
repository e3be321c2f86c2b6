#pragma once

#include <memory>
#include <string_view>

#include "frame/queries/Names.h"

/** A copy of `text` for a record, or null when it is empty: records have no empty texts. */
std::unique_ptr<char[]> copyNonEmpty(std::string_view text);

/** A record as the library holds it: the host's part, and the texts that it points to. */
class OwnedIdent : public PossibleIdent {
public:
    explicit OwnedIdent(const Name &found);

private:
    const std::unique_ptr<char[]> qualifierText, nameText, aliasText;
};
