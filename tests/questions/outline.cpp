#include <cctype>
#include <map>
#include <memory>

#include "frame/ZerudParser.h"
#include "tests/Question.h"
#include "tests/questions/answers.h"

static bool isWordCharacter(char c) {
    return std::isalnum(static_cast<unsigned char>(c)) || c == '_';
}

/** Abbreviates a range of the text to its first and last word: `BEGIN ... END`. */
static std::string abbreviate(const std::string &text, int64_t first, int64_t last) {
    size_t firstEnd = static_cast<size_t>(first) + 1;
    while (firstEnd < text.size() && isWordCharacter(text[firstEnd - 1]) && isWordCharacter(text[firstEnd]))
        ++firstEnd;
    size_t lastStart = static_cast<size_t>(last);
    while (lastStart > 0 && isWordCharacter(text.at(lastStart)) && isWordCharacter(text[lastStart - 1]))
        --lastStart;
    return text.substr(first, firstEnd - first) + " ... " + text.substr(lastStart, last + 1 - lastStart);
}

static void add(const char *text, const char *before, std::string &line) {
    if (text != nullptr)
        line.append(before).append(text);
}

static void describe(const std::vector<VariableIdent *> &variables, const char *what, const std::string &indent,
                     std::string &lines) {
    for (const VariableIdent *variable : variables) {
        lines += indent + what;
        add(variable->qualifier, " ", lines);
        add(variable->name, variable->qualifier != nullptr ? "." : " ", lines);
        add(variable->typeText, ": ", lines);
        lines += "\n";
    }
}

static void describe(const CompoundStmtIdent &outline, const std::string &text, const std::string &indent,
                     std::string &lines) {
    static const std::map<int, std::string> kinds = {
        {CompoundStmtIdent::Program, "program"},   {CompoundStmtIdent::Empty, "empty"},
        {CompoundStmtIdent::Block, "block"},       {CompoundStmtIdent::Procedure, "procedure"},
        {CompoundStmtIdent::Function, "function"}, {CompoundStmtIdent::Package, "package"},
        {CompoundStmtIdent::Type, "type"},         {CompoundStmtIdent::Trigger, "trigger"},
    };
    lines += indent + kinds.at(outline.kind);
    add(outline.qualifier, " ", lines);
    add(outline.name, outline.qualifier != nullptr ? "." : " ", lines);
    add(outline.typeText, " returns ", lines);
    lines += " (" + abbreviate(text, outline.position, outline.end) + ")\n";
    if (outline.bodyStart != 0)
        lines += indent + "  body (" + abbreviate(text, outline.bodyStart, outline.bodyEnd) + ")\n";
    describe(*outline.parameters, "parameter", indent + "  ", lines);
    describe(*outline.variables, "variable", indent + "  ", lines);
    for (const auto *list : {outline.programs, outline.blocks})
        for (const CompoundStmtIdent *inner : *list)
            describe(*inner, text, indent + "  ", lines);
}

std::string describe(const CompoundStmtIdent &outline, const std::string &text) {
    std::string lines;
    describe(outline, text, "", lines);
    return lines;
}

/** The outline of the program or block at the caret. Each range is shown as its first and last word. */
static Question outline("outline", [](const Case &asked) {
    std::unique_ptr<ZerudParser> parser = asked.parsed();
    const CompoundStmtIdent *root = parser->getOutline(static_cast<uint32_t>(asked.caret));
    return root != nullptr ? describe(*root, asked.text) : "";
});
