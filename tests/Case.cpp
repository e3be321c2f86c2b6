#include "Case.h"

#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "tests/Dialect.h"

static ConnType dialectOf(const std::string &folder) {
    static const std::map<std::string, ConnType> dialects = {
        {"mysql", ConnMySQL}, {"postgresql", ConnPostgreSQL}, {"oracle", ConnOracle}, {"sqlite", ConnSQLite},
        {"mssql", ConnMSSQL}, {"mongodb", ConnMongoDB},       {"redis", ConnRedis},   {"snowflake", ConnSnowflake},
    };
    return dialects.at(folder);
}

static std::string unescape(const std::string &source) {
    std::string text;
    for (size_t i = 0; i < source.size(); ++i) {
        if (source[i] != '\\' || i + 1 == source.size()) {
            text += source[i];
            continue;
        }
        char code = source[++i];
        if (code == 'x') {
            text += static_cast<char>(std::stoi(source.substr(i + 1, 2), nullptr, 16));
            i += 2;
        } else {
            text += code == 'n' ? '\n' : code == 'r' ? '\r' : code == 't' ? '\t' : code;
        }
    }
    return text;
}

/** Removes the caret, which is the first | that is not part of ||, and returns its offset. */
static size_t removeCaret(std::string &text) {
    for (size_t i = 0; i < text.size(); ++i) {
        bool doubled = (i > 0 && text[i - 1] == '|') || (i + 1 < text.size() && text[i + 1] == '|');
        if (text[i] == '|' && !doubled) {
            text.erase(i, 1);
            return i;
        }
    }
    return Case::NoCaret;
}

static void readHeader(const std::string &header, Case &found) {
    size_t colon = header.find(": ");
    if (colon == std::string::npos)
        throw std::runtime_error("a case needs a title: " + header);
    found.title = header.substr(colon + 2);
    std::istringstream words(header.substr(0, colon));
    std::string word;
    words >> word >> found.question;
    while (words >> word) {
        size_t equals = word.find('=');
        found.options[word.substr(0, equals)] = equals == std::string::npos ? "" : word.substr(equals + 1);
    }
}

std::vector<Case> readCases(const std::string &path) {
    const std::string folder = std::filesystem::path(path).parent_path().filename();
    std::ifstream file(path);
    std::vector<Case> cases;
    std::string line;
    bool inAnswer = false;
    for (int number = 1; std::getline(file, line); ++number) {
        if (line.compare(0, 4, "=== ") == 0) {
            cases.emplace_back();
            cases.back().line = number;
            cases.back().isCommon = folder == "common";
            if (!cases.back().isCommon)
                cases.back().dialect = dialectOf(folder);
            readHeader(line, cases.back());
            inAnswer = false;
        } else if (cases.empty()) {
            throw std::runtime_error(path + ": text before the first case");
        } else if (line == "---" && !inAnswer) {
            inAnswer = true;
        } else {
            (inAnswer ? cases.back().expected : cases.back().source) += line + "\n";
        }
    }
    for (Case &found : cases) {
        if (!found.source.empty())
            found.source.pop_back();
        while (found.expected.size() > 1 && found.expected.compare(found.expected.size() - 2, 2, "\n\n") == 0)
            found.expected.pop_back();
        if (found.expected == "\n")
            found.expected.clear();
        found.text = found.options.count("escapes") ? unescape(found.source) : found.source;
        found.caret = removeCaret(found.text);
    }
    return cases;
}

void writeCases(const std::string &path, const std::vector<Case> &cases) {
    std::ofstream file(path);
    for (const Case &written : cases) {
        if (&written != &cases.front())
            file << "\n";
        file << "=== " << written.question;
        for (const auto &[name, value] : written.options)
            file << ' ' << name << (value.empty() ? "" : "=") << value;
        file << ": " << written.title << "\n" << written.source << "\n---\n" << written.expected;
    }
}

std::vector<Case> Case::inEachDialect() const {
    if (!isCommon)
        return {*this};
    std::vector<Case> asked;
    for (const Dialect &each : Dialect::all()) {
        auto isListed = [&](const std::string &option) {
            return options.count(option) &&
                   ("," + options.at(option) + ",").find("," + each.name + ",") != std::string::npos;
        };
        if (isListed("except") || (options.count("only") && !isListed("only")))
            continue;
        asked.push_back(*this);
        asked.back().dialect = each.kind;
        asked.back().title += " (" + each.name + ")";
    }
    return asked;
}

std::string Case::script() const {
    return caret == NoCaret ? text : text.substr(0, caret) + "|" + text.substr(caret);
}

int Case::number(const std::string &option, int fallback) const {
    auto found = options.find(option);
    return found == options.end() ? fallback : std::stoi(found->second);
}

std::unique_ptr<ZerudParser> Case::newParser() const {
    std::unique_ptr<ZerudParser> parser(ZerudParser::NewParser(dialect));
    parser->setVersion(number("version", Dialect::of(dialect)->version));
    return parser;
}

std::unique_ptr<ZerudParser> Case::parsed() const {
    std::unique_ptr<ZerudParser> parser = newParser();
    parser->parse(text.data(), text.size());
    return parser;
}
