#include <memory>
#include <tuple>

#include <gtest/gtest.h>

#include "SQLSplitter/ZerudSplitter.h"
#include "tests/Cost.h"
#include "tests/Repeated.h"

/**
 * A megabyte of whatever a splitter might look through again and again takes it some milliseconds. Should the time grow
 * with the square of the text, it takes minutes.
 */
TEST(Splitter, NeedsTimeInProportionToTheText) {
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

/** The same for what is looked through in one dialect only, and after a certain beginning. */
TEST(Splitter, NeedsTimeInProportionAfterAnyBeginning) {
    const std::string signs(500000, '+'), letters(500000, 'a');
    const std::tuple<ConnType, std::string, std::string> scripts[] = {
        {ConnMySQL, "CREATE PROCEDURE p() BEGIN a ", "END--"},
        {ConnMySQL, "DELIMITER " + signs + "=\n", "+"},
        {ConnMySQL, "DELIMITER " + letters + "=\n", "a"},
        {ConnMySQL, "DELIMITER $$\n", "word$$"},
        {ConnMySQL, "DELIMITER #\n", "CREATE PROCEDURE p() BEGIN END#"},
        {ConnMSSQL, "BEGIN 'a' /*" + letters + "*/", "(;"},
        {ConnOracle, "", "BEGIN a; END;"},
        {ConnPostgreSQL, "", "BEGIN SELECT 1;"},
    };
    for (auto [kind, beginning, piece] : scripts) {
        std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(kind));
        std::string script = beginning;
        while (script.size() < 2000000)
            script += piece;
        auto split = [&] { splitter->splitStatements(script.data(), script.size()); };
        EXPECT_LT(processorTime(split, 2), 2) << beginning.substr(0, 30) << piece;
    }
}

/** Also below a block without a slash line, which such a line at the very end could still make one statement of all. */
TEST(Splitter, SplitsAgainNearTheEndWithoutReadingEverything) {
    const std::string script = "BEGIN SELECT 1; END;\n" + repeated("INSERT INTO t VALUES (1, 'a');\n", 50000);
    for (int kind = ConnMySQL; kind <= ConnSnowflake; ++kind) {
        std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(static_cast<ConnType>(kind)));
        const double limit = processorTime([&] { splitter->splitStatements(script.data(), script.size()); }) / 10;
        auto splitAgain = [&] { splitter->splitStatements(script.data(), script.size(), script.size() - 5); };
        EXPECT_LT(processorTime(splitAgain, limit), limit) << "server kind " << kind;
    }
}
