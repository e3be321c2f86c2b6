/** Shows what the library answers. See `usage` below. */

#include <fstream>
#include <iostream>
#include <iterator>
#include <map>
#include <memory>
#include <stdexcept>

#include "show.h"

static const char *const usage = R"(zerud_example [split] [--dialect NAME] [--version N] [FILE]

Reads SQL from FILE, or from the standard input, and shows what an editor would get at the caret: a single | in the
text. With `split` it shows the statements of a script.

Dialects: mysql (unless told otherwise), postgresql, oracle, sqlite, mssql, snowflake; to split also mongodb and redis.
A version is written as major * 10000 + minor * 100 + patch: 80036 for 8.0.36.
)";

struct Dialect {
    ConnType kind;
    int32_t version; ///< when none is given
};

static const std::map<std::string, Dialect> dialects = {
    {"mysql", {ConnMySQL, 80000}},    {"postgresql", {ConnPostgreSQL, 150000}},
    {"oracle", {ConnOracle, 190000}}, {"sqlite", {ConnSQLite, 34000}},
    {"mssql", {ConnMSSQL, 150000}},   {"snowflake", {ConnSnowflake, 80000}},
    {"mongodb", {ConnMongoDB, 0}},    {"redis", {ConnRedis, 0}},
};

struct Request {
    bool split = false;
    Dialect dialect = dialects.at("mysql");
    std::string file;
};

static Request readArguments(int argc, char **argv) {
    Request request;
    int32_t version = 0;
    for (int i = 1; i < argc; ++i) {
        const std::string argument = argv[i];
        if (argument == "split")
            request.split = true;
        else if (argument == "--dialect" && i + 1 < argc)
            request.dialect = dialects.at(argv[++i]);
        else if (argument == "--version" && i + 1 < argc)
            version = std::stoi(argv[++i]);
        else if (argument[0] != '-' && request.file.empty())
            request.file = argument;
        else
            throw std::invalid_argument(argument);
    }
    if (version != 0)
        request.dialect.version = version;
    return request;
}

static std::string read(const std::string &file) {
    if (file.empty())
        return std::string(std::istreambuf_iterator<char>(std::cin), {});
    std::ifstream stream(file);
    if (!stream)
        throw std::runtime_error("cannot read " + file);
    return std::string(std::istreambuf_iterator<char>(stream), {});
}

/** Takes the caret out: the first | that is no part of the operator ||. Without one it stands at the text's end. */
static size_t takeCaret(std::string &sql) {
    for (size_t at = sql.find('|'); at != std::string::npos; at = sql.find('|', at + 2)) {
        if (sql.compare(at, 2, "||") != 0) {
            sql.erase(at, 1);
            return at;
        }
    }
    return sql.size();
}

/**
 * Blanks out all but the statement at the caret, so that places stay those of the script. The parser then meets no
 * commands of a client, such as DELIMITER.
 */
static void keepStatementAt(size_t caret, std::string &script, ZerudSplitter &splitter) {
    const SplitStatementRange *statement = splitter.statementAt(caret);
    for (size_t i = 0; statement != nullptr && i < script.size(); ++i) {
        if (script[i] != '\n' && (i < statement->start || i > statement->end))
            script[i] = ' ';
    }
}

int main(int argc, char **argv) {
    Request request;
    try {
        request = readArguments(argc, argv);
    } catch (const std::logic_error &) {
        std::cerr << usage;
        return 2;
    }
    try {
        std::string text = read(request.file);
        std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(request.dialect.kind));
        if (request.split) {
            splitter->splitStatements(text.data(), text.size());
            showStatements(*splitter, text);
            return 0;
        }
        std::unique_ptr<ZerudParser> parser(ZerudParser::NewParser(request.dialect.kind));
        if (parser == nullptr)
            throw std::runtime_error("scripts of this dialect can be split, but not parsed");
        std::cout << text;
        const size_t caret = takeCaret(text);
        splitter->splitStatements(text.data(), text.size());
        keepStatementAt(caret, text, *splitter);
        parser->setVersion(request.dialect.version);
        if (!parser->parse(text.data(), text.size()))
            throw std::runtime_error("no statement that the library knows");
        showAnswers(*parser, text, caret);
    } catch (const std::exception &problem) {
        std::cerr << problem.what() << "\n";
        return 1;
    }
}
