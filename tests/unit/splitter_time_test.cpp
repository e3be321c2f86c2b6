#include <memory>
#include <tuple>

#include <gtest/gtest.h>

#include "SQLSplitter/ZerudSplitter.h"
#include "tests/Cost.h"
#include "tests/Repeated.h"

/**
 * Each piece is something that a splitter might scan repeatedly. A megabyte of it takes milliseconds to split in linear
 * time, but minutes in quadratic time.
 */
TEST(Splitter, TakesLinearTime) {
    // clang-format off
    const char *pieces[] = {
        "word ", " ", "\n", "\n ", ";", ";\n", ";;/**/", "'", "\"", "`", "[", "(", "{", "}", "} ", "\\'", "-",
        "--\n", "/*", "*/", "<<", "$", "$a$", "create ", "begin ", "begin;", "end ", "end;", "if ", "then ",
        "case when ", "declare ", "loop ", "; else", "\ngo", "\n  go 1", "\n/", "\n. ", "}while(", "} else",
        "\ndelimiter ", "create trigger begin;", "b  ", ":a:", "declare a;/**/", "begin name/**/", "e'' ", "$a",
        "file://", "=> {", "begin/**/", "begin end;/**/.", "create or ", "q'a'", "merge--\n", "\ndelimiter x", "/*!",
        "create procedure p()begin end if;"};
    // clang-format on
    for (int kind = ConnMySQL; kind <= ConnSnowflake; ++kind) {
        std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(static_cast<ConnType>(kind)));
        if (splitter == nullptr)
            continue;
        for (std::string piece : pieces) {
            std::string script;
            while (script.size() < 1000000)
                script += piece;
            auto split = [&] { splitter->splitStatements(script.data(), script.size()); };
            EXPECT_LT(processorTime(split, 2), 2) << "server kind " << kind << ", " << piece;
        }
    }
}

/** Like the previous test, for pieces that could be rescanned only in one dialect and after a particular prefix. */
TEST(Splitter, TakesLinearTimeAfterAnyPrefix) {
    const std::string pluses(500000, '+'), letters(500000, 'a');
    const std::tuple<ConnType, std::string, std::string> scripts[] = {
        {ConnMySQL, "CREATE PROCEDURE p() BEGIN a ", "END--"},
        {ConnMySQL, "DELIMITER " + pluses + "=\n", "+"},
        {ConnMySQL, "DELIMITER " + letters + "=\n", "a"},
        {ConnMySQL, "DELIMITER $$\n", "word$$"},
        {ConnMySQL, "DELIMITER #\n", "CREATE PROCEDURE p() BEGIN END#"},
        {ConnMSSQL, "BEGIN 'a' /*" + letters + "*/", "(;"},
        {ConnOracle, "", "BEGIN a; END;"},
        {ConnPostgreSQL, "", "BEGIN SELECT 1;"},
    };
    for (auto [kind, prefix, piece] : scripts) {
        std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(kind));
        std::string script = prefix;
        while (script.size() < 2000000)
            script += piece;
        auto split = [&] { splitter->splitStatements(script.data(), script.size()); };
        EXPECT_LT(processorTime(split, 2), 2) << prefix.substr(0, 30) << piece;
    }
}

/**
 * The script starts with a block that has no slash line, so a slash line at the very end could still merge the whole
 * script into one statement. Even so, a re-split must not read it all.
 */
TEST(Splitter, ResplitsNearTheEndWithoutReadingEverything) {
    const std::string script = "BEGIN SELECT 1; END;\n" + repeated("INSERT INTO t VALUES (1, 'a');\n", 50000);
    for (int kind = ConnMySQL; kind <= ConnSnowflake; ++kind) {
        std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(static_cast<ConnType>(kind)));
        const double limit = processorTime([&] { splitter->splitStatements(script.data(), script.size()); }) / 10;
        auto resplit = [&] { splitter->splitStatements(script.data(), script.size(), script.size() - 5); };
        EXPECT_LT(processorTime(resplit, limit), limit) << "server kind " << kind;
    }
}
