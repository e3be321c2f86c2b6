#include "frame/ParseDriver.h"
#include "frame/QuoteCutter.h"

#include "grammars/snowflake/SnowflakeQuoteCutter.h"

Opener findSnowflakeOpener(ZerudParser &owner, std::string_view literal) {
    return findOpener<SnowflakeQuoteCutterNew>(
        owner, literal,
        {{QUOTE, Quoting::Escaping}, {BACKSLASH_QUOTE, Quoting::BackslashPairs}, {DOLLAR_TAG, Quoting::Dollar}});
}
