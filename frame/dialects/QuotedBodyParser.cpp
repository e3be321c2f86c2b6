#include "frame/dialects/QuotedBodyParser.h"

void QuotedBodyParser::setDollarTag(const char *tag) {
    if (tag != nullptr)
        dollarTag = tag;
    else
        dollarTag.reset();
}

const char *QuotedBodyParser::getDollarTag() const {
    return dollarTag ? dollarTag->c_str() : nullptr;
}

bool QuotedBodyParser::parse(const char *sql, uint64_t length, bool setStart) {
    return analyse(sql, length, setStart);
}
