/*
 * Parses one SELECT as SQLite and reports success through the exit code.
 */
#include <ZerudParser.h>
#include <ZerudSplitter.h>

static_assert(__cplusplus >= 201703L, "zerud::zerud asks for C++17");

int main() {
    const std::unique_ptr<ZerudParser> parser(ZerudParser::NewParser(ConnSQLite));
    return parser->parse("SELECT a FROM t") ? 0 : 1;
}
