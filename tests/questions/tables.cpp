#include <map>
#include <memory>

#include "frame/ZerudParser.h"
#include "frame/model/JoinInfo.h"
#include "frame/model/SelectStmt.h"
#include "frame/model/TableInfo.h"
#include "tests/Question.h"

/** The lines of the answer, ordered by the position of their FROM element in the text. */
using Lines = std::map<const char *, std::string>;

static void addElement(const CodeObj *element, Lines &lines) {
    if (auto join = as<JoinInfo>(element)) {
        addElement(join->left, lines);
        addElement(join->right, lines);
        return;
    }
    std::string line;
    const char *begin = nullptr;
    if (auto derived = as<SelectStmt>(element)) {
        line = "(...)";
        begin = derived->start;
    } else if (auto table = as<TableInfo>(element)) {
        for (const CodeUnit *part : table->parts)
            line.append(part->text).append(".");
        line.append(table->nameText());
        begin = table->nameText().data();
    } else {
        return;
    }
    if (element->alias)
        line.append(" ").append(element->aliasText());
    lines[begin] = line + "\n";
}

static void addScope(const CodeScope *scope, Lines &lines) {
    if (auto select = as<SelectStmt>(scope)) {
        for (const CodeObj *element : select->tables)
            addElement(element, lines);
    }
    for (const CodeScope *child : scope->children)
        addScope(child, lines);
}

/** Every table that the text reads or updates, in text order, with qualifiers and alias. */
static Question tables("tables", [](const Case &asked) {
    std::unique_ptr<ZerudParser> parser = asked.parsed();
    Lines lines;
    for (const CodeScope *statement : parser->getStmts())
        addScope(statement, lines);
    std::string answer;
    for (const auto &line : lines)
        answer += line.second;
    return answer;
});
