/*
 * Lets the handling of quoted bodies be tested without a grammar of its own. A text that starts
 * with F and a blank is cut by hand into functions, whose strings go to adoptQuotedBody; other
 * text is passed to a MySQL driver. The driver also serves as the list of tokens, either its own
 * copies or those of MySQL, and clear must empty both so that a later run does not show the old
 * ones.
 */
#include "tests/inside/SampleDialect.h"

#include "frame/ParserState.h"
#include "frame/QuoteCutter.h"
#include "frame/model/ParameterCreateStmt.h"
#include "frame/text/ScriptText.h"
#include "grammars/support/QuotedBody.h"

#include "grammars/mysql/MySQLLexer.h"

/** Does by hand for the functions what a dialect's lexer and walker do. */
class FunctionDriver final : public ParseDriver {
public:
    bool run(ZerudParser &owner, const char *sql, uint32_t length, bool setStart) override {
        std::string_view text(sql, length);
        // For an empty or blank text the search gives npos, which min cuts down to the length.
        text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
        if (text.substr(0, 2) != "F ")
            return mysql->run(owner, sql, length, setStart);
        if (setStart)
            owner.setStreamStartingPos(reinterpret_cast<uint64_t>(sql));
        stateOf(owner).streamLength = length;
        // From F 'a'F 'b' the first round takes F, the blank and 'a', which is 2 + 3 characters,
        // and leaves F 'b'. Whatever does not start like a function ends the loop.
        while (text.substr(0, 2) == "F ") {
            std::string_view literal = firstString(stateOf(owner).quotes, text.substr(2));
            functions.add(text.substr(0, 2), false);
            functions.add(literal, false);
            addFunction(owner, text.data(), literal);
            text.remove_prefix(2 + literal.size());
        }
        return true;
    }

    void clear() override {
        functions.clear();
        mysql->clear();
    }
    void trimMemory() override { mysql->trimMemory(); }

    size_t size() const override { return words().size(); }
    std::string_view at(size_t index) const override { return words().at(index); }
    bool isHidden(size_t index) const override { return words().isHidden(index); }

private:
    const TokenList &words() const { return functions.size() > 0 ? static_cast<const TokenList &>(functions) : *mysql; }

    // Gives the literal with its quotes. The text must not be empty, as its first character is
    // read.
    static std::string_view firstString(const Quotes &quotes, std::string_view text) {
        if (text.front() == '$')
            return text.substr(0, text.size() - behindDollarQuoted(text).size());
        std::string_view closer = quotes.findCloser(quotes.behindOpener(text), Quoting::Escaping);
        // Without a closer the literal runs to the end of the text.
        return closer.empty() ? text : text.substr(0, closer.data() + closer.size() - text.data());
    }

    static void addFunction(ZerudParser &owner, const char *start, std::string_view literal) {
        auto function = new ParameterCreateStmt(nullptr, nullptr);
        stateOf(owner).nursery.add(function);
        auto parameter = new VariableInfo(nullptr, function);
        stateOf(owner).nursery.add(parameter);
        parameter->name = new CodeUnit(nullptr, parameter, "p");
        function->addParameter(parameter);
        function->start = start;
        // The end is the last character itself, not the place behind it.
        function->end = &literal.back();
        adoptQuotedBody(&owner, function, literal);
        owner.addStmt(function);
    }

    CopiedTokens functions;
    const std::unique_ptr<ParseDriver> mysql = newMySQLDriver();
};

/** To the lexer of MySQL a dollar tag with a blank behind it is a name. */
static Opener findSampleOpener(ZerudParser &owner, std::string_view literal) {
    if (literal == "'")
        return {Quoting::Escaping, 1};
    return findOpener<MySQLLexerNew>(owner, literal, {{IDENT, Quoting::Dollar}});
}

SampleDialect::SampleDialect()
    : QuotedBodyParser(ConnMySQL, {}, std::make_unique<FunctionDriver>(), findSampleOpener) {}
