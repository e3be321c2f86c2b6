/*
 * Tries the library as a C++ host would, once through the classes and once through the free
 * functions. The exit code is 0 only if each comparison held.
 */
#include <iostream>
#include <memory>

#include <AbstractZerudParser.h>
#include <AbstractZerudSplitter.h>
#include <ZerudParser.h>
#include <ZerudSplitter.h>

int main() {
    const struct {
        ConnType kind;
        int32_t version;
        size_t words;
    } servers[] = {{ConnMySQL, 60000, 235},  {ConnPostgreSQL, 80400, 78}, {ConnOracle, 80100, 110},
                   {ConnSQLite, 30000, 125}, {ConnMSSQL, 100000, 180},    {ConnSnowflake, 10000, 67}};
    // A failed comparison does not end the loop, so the word count is still printed for each
    // server.
    bool ok = true;
    for (const auto &server : servers) {
        std::unique_ptr<ZerudParser> parser(ZerudParser::NewParser(server.kind));
        parser->setVersion(server.version);
        std::cout << server.kind << ": " << parser->getReservedWords().size() << " words\n";
        ok = ok && parser->getReservedWords().size() == server.words;
    }
    AbstractZerudParser *plain = NewParser(ConnMySQL);
    ok = ok && getVectorSize(&plain->getPossibleVars(0)) == 0;
    plain->release();

    std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(ConnSQLite));
    splitter->splitStatements("a;b", 3);
    // In a;b the offset 2 is the b, which belongs to the second and last statement.
    ok = ok && splitter->statementAt(2) == splitter->statements().back();
    AbstractZerudSplitter *plainSplitter = NewSplitter(ConnSQLite);
    splitStatements(plainSplitter, "a;b", 3);
    ok = ok && statementsCount(plainSplitter) == 2 && statementStart(plainSplitter, 1) == 2;
    FreeSplitter(plainSplitter);
    return ok ? 0 : 1;
}
