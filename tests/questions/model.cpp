#include <algorithm>
#include <memory>
#include <set>

#include "frame/ZerudParser.h"
#include "frame/model/JoinInfo.h"
#include "frame/model/ParameterCreateStmt.h"
#include "frame/model/SelectStmt.h"
#include "frame/model/TableInfo.h"
#include "tests/Question.h"

/** Prints the code model of a text: one line per object, indented under its parent. */
class ModelPrinter {
public:
    explicit ModelPrinter(const std::string &text) : text(text) {}

    /** `role` names the object's function in its parent, where its class does not make that clear. */
    void print(const CodeObj *object, const std::string &role = "") {
        if (object == nullptr || !printed.insert(object).second)
            return;
        if (auto block = as<CompoundStmt>(object))
            printBlock(block);
        else if (auto select = as<SelectStmt>(object))
            printSelect(select, role);
        else if (auto expression = as<ExprInfo>(object))
            printExpr(expression, role);
        else if (auto join = as<JoinInfo>(object))
            printJoin(join);
        else if (auto table = as<TableInfo>(object))
            printTable(table, role);
        else
            line(role + "column" + namesOf(object));
    }

    std::string lines;

private:
    /** Increases the indentation for as long as it is in scope. */
    struct Indent {
        explicit Indent(int &depth) : depth(depth) { ++depth; }
        ~Indent() { --depth; }
        int &depth;
    };

    void line(const std::string &content) { lines += std::string(2 * depth, ' ') + content + "\n"; }

    static std::string namesOf(const CodeObj *object) {
        std::string names;
        for (const CodeUnit *part : object->parts)
            names.append(part->text).append(".");
        names.append(object->nameText());
        if (object->alias)
            names.append(names.empty() ? "as " : " as ").append(object->aliasText());
        return names.empty() ? "" : " " + names;
    }

    /** Returns the text from `first` to `last` on one line. The middle of a long text is elided. */
    std::string covered(const char *first, const char *last) const {
        if (first == nullptr)
            return " without place";
        const char *end = text.data() + text.size();
        std::string range(first, last == CodeScope::OpenEnd ? end : last + 1);
        std::replace(range.begin(), range.end(), '\n', ' ');
        if (range.size() > 60)
            range = range.substr(0, 27) + " ... " + range.substr(range.size() - 27);
        return " [" + range + "]" + (last == CodeScope::OpenEnd ? " open" : "");
    }

    std::string covered(const CodeScope *scope) const { return covered(scope->start, scope->end); }

    template <class List>
    void printAll(const List &objects, const std::string &role = "") {
        for (const CodeUnit *object : objects)
            print(as<CodeObj>(object), role);
    }

    void printBlock(const CompoundStmt *block) {
        static const char *const kinds[] = {"program", "procedure", "function", "package", "type", "trigger"};
        auto program = as<ParameterCreateStmt>(block);
        line((program ? kinds[static_cast<int>(program->programKind)] : "block") + namesOf(block) + covered(block));
        Indent indent(depth);
        if (program != nullptr) {
            printVariables("parameter", program->parameters);
            if (!program->returnType.empty())
                line("returns [" + std::string(program->returnType) + "]");
        }
        printVariables("variable", block->variables);
        if (block->bodyStart != nullptr)
            line("body" + covered(block->bodyStart, block->bodyEnd));
        printAll(block->children);
    }

    void printVariables(const std::string &role, const std::vector<Owned<VariableInfo>> &variables) {
        for (const VariableInfo *variable : variables)
            line(role + namesOf(variable) +
                 (variable->dataType.empty() ? "" : " [" + std::string(variable->dataType) + "]"));
    }

    void printSelect(const SelectStmt *select, const std::string &role) {
        line(role + (select->collected ? "query" : "select") + namesOf(select) + covered(select));
        Indent indent(depth);
        printAll(select->columnList, "named ");
        print(select->top, "top ");
        printAll(select->items);
        print(select->pivotSource, "turned ");
        if (select->fromStart != nullptr) {
            line("from" + covered(select->fromStart, select->fromEnd));
            Indent indentFrom(depth);
            printAll(select->tables);
        }
        printAll(select->tables);
        print(select->where, "where ");
        printAll(select->groupBy, "group ");
        print(select->having, "having ");
        printAll(select->window, "window ");
        printAll(select->orderBy, "order ");
        print(select->procedure, "procedure ");
        printAll(select->children, "also ");
    }

    void printExpr(const ExprInfo *expression, const std::string &role) {
        line(role + "expression" + namesOf(expression) + covered(expression));
        Indent indent(depth);
        printAll(expression->items);
    }

    void printTable(const TableInfo *table, const std::string &role) {
        line(role + (table->kind == PossibleIdent::TableFunction ? "table function" : "table") + namesOf(table) +
             (table->dblink ? " at " + std::string(table->dblink->text) : ""));
        Indent indent(depth);
        printAll(table->columns);
    }

    void printJoin(const JoinInfo *join) {
        line("join" + wordsOf(join->joinType) + namesOf(join));
        Indent indent(depth);
        print(join->left);
        print(join->right);
        if (join->conditionStart == nullptr)
            return;
        line("condition" + covered(join->conditionStart, join->conditionEnd));
        Indent indentCondition(depth);
        print(join->condition);
        printAll(join->usingColumns);
    }

    static std::string wordsOf(int joinType) {
        static constexpr struct {
            int flag;
            const char *word;
        } words[] = {
            {CommaJoin, " by comma"}, {NaturalJoin, " natural"}, {LeftJoin, " left"},
            {RightJoin, " right"},    {FullJoin, " full"},       {OuterJoin, " outer"},
            {InnerJoin, " inner"},    {CrossJoin, " cross"},     {StraightJoin, " straight"},
        };
        std::string description;
        for (const auto &[flag, word] : words)
            description += joinType & flag ? word : "";
        return description;
    }

    /** Prevents duplicates: a scope is listed both among its parent's children and in the clause that contains it. */
    std::set<const CodeObj *> printed;
    const std::string &text;
    int depth = 0;
};

/** The code model, with the characters that each scope, FROM clause and join condition covers. */
static Question model("model", [](const Case &asked) {
    std::unique_ptr<ZerudParser> parser = asked.parsed();
    ModelPrinter printer(asked.text);
    for (const CodeScope *statement : parser->getStmts())
        printer.print(statement);
    return printer.lines;
});
