/** An example host: shows what the library answers. See `usage` below. */

#include <cerrno>
#include <charconv>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>

#include "show.h"

static const char *const usage = R"(zerud_example [split] [--dialect NAME] [--version N] [FILE]

Shows what an editor would get at the caret, which a single | marks in the SQL of FILE. With `split`, shows the
statements of a script. Without FILE it reads a sample of the dialect; - means the standard input.

Dialects: mysql (the default), postgresql, oracle, sqlite, mssql, snowflake; to split also mongodb and redis.
A version is written as major * 10000 + minor * 100 + patch: 80036 for 8.0.36.
)";

struct Dialect {
    ConnType kind;
    int32_t version; ///< the default
    const char *sample;
};

static const std::map<std::string, Dialect> dialects = {
    {"mysql", {ConnMySQL, 80000, "mysql.sql"}},     {"postgresql", {ConnPostgreSQL, 150000, "postgresql.sql"}},
    {"oracle", {ConnOracle, 190000, "oracle.sql"}}, {"sqlite", {ConnSQLite, 34000, "sqlite.sql"}},
    {"mssql", {ConnMSSQL, 150000, "mssql.sql"}},    {"snowflake", {ConnSnowflake, 80000, "snowflake.sql"}},
    {"mongodb", {ConnMongoDB, 0, "mongodb.js"}},    {"redis", {ConnRedis, 0, "redis.txt"}},
};

struct Request {
    bool help = false;
    bool split = false;
    Dialect dialect = dialects.at("mysql");
    std::optional<int32_t> version;
    std::string file;
};

static Dialect dialectNamed(const std::string &name) {
    std::string names;
    for (const auto &[known, dialect] : dialects) {
        if (known == name)
            return dialect;
        names += " " + known;
    }
    throw std::runtime_error("there is no dialect '" + name + "', only" + names);
}

static int32_t versionOf(const std::string &text) {
    int32_t version = 0;
    auto [end, problem] = std::from_chars(text.data(), text.data() + text.size(), version);
    if (problem != std::errc() || end != text.data() + text.size())
        throw std::runtime_error("'" + text + "' is not a version: write 80036 for 8.0.36");
    return version;
}

static Request readArguments(int argc, char **argv) {
    Request request;
    for (int i = 1; i < argc; ++i) {
        const std::string argument = argv[i];
        auto value = [&] { return ++i < argc ? argv[i] : throw std::runtime_error(argument + " needs a value"); };
        if (argument == "--help")
            request.help = true;
        else if (argument == "split")
            request.split = true;
        else if (argument == "--dialect")
            request.dialect = dialectNamed(value());
        else if (argument == "--version")
            request.version = versionOf(value());
        else if (argument.size() > 1 && argument[0] == '-')
            throw std::runtime_error("there is no option " + argument + "; --help lists them");
        else if (!request.file.empty())
            throw std::runtime_error("one file at a time: " + request.file + " or " + argument);
        else
            request.file = argument;
    }
    if (request.file.empty())
        request.file = std::string(SAMPLES "/") + request.dialect.sample;
    return request;
}

static std::string read(const std::string &file) {
    if (file == "-")
        return std::string(std::istreambuf_iterator<char>(std::cin), {});
    std::ifstream stream(file);
    if (!stream || std::filesystem::is_directory(file))
        throw std::runtime_error("cannot read " + file + ": " + std::strerror(stream ? EISDIR : errno));
    return std::string(std::istreambuf_iterator<char>(stream), {});
}

/** Removes the first | that is not part of the operator ||, and returns its offset, or else the end of the text. */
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
 * Replaces everything but the statement at the caret with spaces, so that offsets stay those of the script and the
 * parser sees no client commands such as DELIMITER. False when the caret is in no statement: `SELECT * FROM orders;|`.
 */
static bool keepStatementAt(size_t caret, std::string &script, ZerudSplitter &splitter) {
    // With the line break, a caret after the last separator is in a range of its own, even where a statement's range
    // includes its semicolon.
    const std::string lines = script + "\n";
    splitter.splitStatements(lines.data(), lines.size());
    const SplitStatementRange *statement = splitter.statementAt(caret);
    if (statement == nullptr || caret > statement->end + 1)
        return false;
    for (size_t i = 0; i < script.size(); ++i) {
        if (script[i] != '\n' && (i < statement->start || i >= statement->end + 1))
            script[i] = ' ';
    }
    return script.find_first_not_of(" \t\r\n") < caret;
}

int main(int argc, char **argv) {
    try {
        const Request request = readArguments(argc, argv);
        if (request.help) {
            std::cout << usage;
            return 0;
        }
        std::string text = read(request.file);
        std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(request.dialect.kind));
        if (request.split) {
            splitter->splitStatements(text.data(), text.size());
            showStatements(*splitter, text);
            return 0;
        }
        std::unique_ptr<ZerudParser> parser(ZerudParser::NewParser(request.dialect.kind));
        if (parser == nullptr)
            throw std::runtime_error("scripts of this dialect are not parsed: try `split`");
        std::cout << text;
        const size_t caret = takeCaret(text);
        if (!keepStatementAt(caret, text, *splitter)) {
            std::cout << "\nThe caret is in no statement.\n";
            return 0;
        }
        parser->setVersion(request.version.value_or(request.dialect.version));
        if (!parser->parse(text.data(), text.size()))
            throw std::runtime_error("no statement that the library knows");
        showAnswers(*parser, text, caret);
    } catch (const std::exception &problem) {
        std::cerr << problem.what() << "\n";
        return 1;
    }
}
