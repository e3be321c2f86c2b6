#include "frame/ParseDriver.h"
#include "frame/QuoteCutter.h"

#include "grammars/postgresql/PostgreSQLQuoteCutter.h"

Opener findPostgreSQLOpener(ZerudParser &owner, std::string_view literal) {
    return findOpener<PostgreSQLQuoteCutterNew>(owner, literal,
                                                {{QUOTE, Quoting::Plain},
                                                 {E_QUOTE, Quoting::Escaping},
                                                 {ESCAPED_QUOTE, Quoting::BackslashPairs},
                                                 {DOLLAR_TAG, Quoting::Dollar}});
}
