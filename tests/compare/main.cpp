// Compares the answers of two builds of the library on real SQL: the one that is linked with this program, and an older
// one. `scripts/compare` builds both:
//
//     zerud_compare OLD_LIBRARY EXAMPLES [--dialect NAME] FILE_OR_FOLDER...
//
// It prints a table, and writes the answers that were lost to the file EXAMPLES.

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <memory>
#include <set>
#include <stdexcept>
#include <thread>
#include <vector>

#include "SQLSplitter/ZerudSplitter.h"
#include "tests/compare/Comparison.h"

static const Dialect &dialectNamed(const std::string &name) {
    std::string names;
    for (const Dialect &dialect : Dialect::all()) {
        if (dialect.name == name)
            return dialect;
        names += " " + dialect.name;
    }
    throw std::runtime_error("there is no dialect '" + name + "', only" + names);
}

/** Adds the file, or the SQL files of the folder. */
static void addFiles(const std::filesystem::path &path, std::vector<std::string> &files) {
    static const std::set<std::string> extensions = {".sql", ".psql", ".pks", ".pkb", ".pkg", ".tps",
                                                     ".tpb", ".prc",  ".fnc", ".trg", ".ddl"};
    if (std::filesystem::is_directory(path)) {
        for (const auto &entry : std::filesystem::recursive_directory_iterator(path)) {
            if (entry.is_regular_file() && extensions.count(entry.path().extension()) > 0)
                files.push_back(entry.path());
        }
    } else if (std::ifstream(path)) {
        files.push_back(path);
    } else {
        throw std::runtime_error("cannot read " + path.string());
    }
}

static Report compareFile(Build &before, Build &now, ConnType dialect, const std::string &file) {
    static constexpr size_t LongestNeighbour = 5000;
    std::ifstream stream(file, std::ios::binary);
    const std::string script(std::istreambuf_iterator<char>(stream), {});
    std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(dialect));
    splitter->splitStatements(script.data(), script.size());
    const std::vector<SplitStatementRange *> &ranges = splitter->statements();
    Report report;
    Comparison::Neighbours neighbours;
    size_t line = 1;
    for (size_t i = 0; i < ranges.size(); ++i) {
        const size_t start = ranges[i]->start, next = i + 1 < ranges.size() ? ranges[i + 1]->start : script.size();
        const Statement statement(script.substr(start, ranges[i]->end + 1 - start), dialect, file, line);
        neighbours.below = script.substr(next, LongestNeighbour);
        report.add(Comparison(before, now, statement).run(neighbours));
        const bool isShort = statement.text().size() < LongestNeighbour;
        neighbours.above = isShort ? statement.text() : "";
        neighbours.halfAbove = isShort ? statement.firstHalf() : "";
        line += std::count(script.begin() + start, script.begin() + next, '\n');
    }
    return report;
}

/** Compares the files on all processors. */
static Report compareFiles(const std::vector<std::string> &files, const Dialect &dialect,
                           Build::NewParser newOldParser) {
    std::vector<Report> reports(files.size());
    std::atomic<size_t> next{0};
    auto work = [&] {
        Build before(newOldParser, dialect), now(ZerudParser::NewParser, dialect);
        for (size_t i; (i = next++) < files.size();)
            reports[i] = compareFile(before, now, dialect.kind, files[i]);
    };
    std::vector<std::thread> threads;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        threads.emplace_back(work);
    for (std::thread &thread : threads)
        thread.join();
    Report sum;
    for (const Report &report : reports)
        sum.add(report);
    return sum;
}

int main(int argc, char **argv) {
    try {
        const std::vector<std::string> arguments(argv + 1, argv + argc);
        const Build::NewParser newOldParser = Build::load(arguments.at(0));
        const Dialect *dialect = &dialectNamed("mysql");
        std::vector<std::string> files;
        for (size_t i = 2; i < arguments.size(); ++i) {
            if (arguments[i] == "--dialect")
                dialect = &dialectNamed(arguments.at(++i));
            else
                addFiles(arguments[i], files);
        }
        std::cout << files.size() << " files, dialect " << dialect->name << "\n\n";
        const Report report = compareFiles(files, *dialect, newOldParser);
        report.print(std::cout);
        std::ofstream examples(arguments.at(1));
        report.printExamples(examples);
    } catch (const std::exception &problem) {
        std::cerr << problem.what() << "\n";
        return 1;
    }
}
