#include <map>

#include "frame/ZerudParser.h"
#include "tests/Question.h"
#include "tests/questions/answers.h"

static std::string describe(const PossibleIdent &record) {
    static const std::map<int, std::string> kinds = {
        {PossibleIdent::Nothing, "nothing"},       {PossibleIdent::FromElement, "reference"},
        {PossibleIdent::Column, "column"},         {PossibleIdent::Table, "table"},
        {PossibleIdent::Unresolved, "unresolved"}, {PossibleIdent::Alias, "alias"},
        {PossibleIdent::Variable, "variable"},     {PossibleIdent::TableFunction, "table function"},
    };
    static const std::map<int, std::string> contexts = {
        {PossibleIdent::Expression, ""},
        {PossibleIdent::FromClause, ", in FROM"},
        {PossibleIdent::TypedTable, ", typed in FROM"},
    };
    std::string line = kinds.at(record.kind);
    if (record.qualifier != nullptr)
        line.append(" ").append(record.qualifier).append(".");
    if (record.name != nullptr)
        line.append(record.qualifier != nullptr ? "" : " ").append(record.name);
    if (record.alias != nullptr && std::string(record.alias) != record.name)
        line.append(" ").append(record.alias);
    return line + contexts.at(record.context) + "\n";
}

std::string describe(const std::vector<PossibleIdent *> &records) {
    std::string lines;
    for (const PossibleIdent *record : records)
        lines += describe(*record);
    return lines;
}

/** The completions at the caret. The option `word=...` passes a word as a host would; a bare `word` passes "". */
static Question complete("complete", [](const Case &asked) {
    auto word = asked.options.find("word");
    const char *text = word == asked.options.end() ? nullptr : word->second.c_str();
    return describe(asked.parsed()->findPossibleIdents(text, static_cast<uint32_t>(asked.caret)));
});

/** The variables and parameters declared around the caret. */
static Question vars("vars", [](const Case &asked) {
    return describe(asked.parsed()->getPossibleVars(static_cast<uint32_t>(asked.caret)));
});

/** All names in the text. */
static Question idents("idents", [](const Case &asked) { return describe(asked.parsed()->getPossibleIdents()); });
