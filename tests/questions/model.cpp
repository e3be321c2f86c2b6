#include <algorithm>
#include <memory>

#include "frame/ZerudParser.h"
#include "frame/model/JoinInfo.h"
#include "frame/model/ParameterCreateStmt.h"
#include "frame/model/SelectStmt.h"
#include "frame/model/TableInfo.h"
#include "tests/Question.h"

/** Writes the code model of a text: a line for each object, indented below what holds it. */
class ModelPrinter {
public:
    explicit ModelPrinter(const std::string &text) : text(text) {}

    void print(const std::string &role, const CodeObj *object) {
        if (object == nullptr)
            return;
        std::string names = namesOf(object);
        if (auto program = as<ParameterCreateStmt>(object))
            printProgram(role, names, program);
        else if (auto block = as<CompoundStmt>(object))
            printBlock(role + "block" + names, block);
        else if (auto select = as<SelectStmt>(object))
            printSelect(role + (select->collected ? "query" : "select") + names, select);
        else if (auto expr = as<ExprInfo>(object))
            printExpr(role + "expression" + names, expr);
        else if (auto join = as<JoinInfo>(object))
            printJoin(role + "join" + names, join);
        else if (object->isType(CodeObjType::TableInfo))
            line(role + "table" + names);
        else
            line(role + "column" + names);
    }

    std::string lines;

private:
    /** Indents what is printed while it lives. */
    struct Below {
        explicit Below(int &depth) : depth(depth) { ++depth; }
        ~Below() { --depth; }
        int &depth;
    };

    void line(const std::string &content) { lines += std::string(2 * depth, ' ') + content + "\n"; }

    static std::string namesOf(const CodeObj *object) {
        std::string names = object->name || object->alias ? " " : "";
        for (const auto &part : object->parts)
            names.append(part->text).append(".");
        names.append(object->nameText());
        if (object->alias)
            names.append(object->name ? " as " : "as ").append(object->aliasText());
        return names;
    }

    /** The characters from `first` to `last`, the middle left out when they are many, line breaks as blanks. */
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

    void printProgram(const std::string &role, const std::string &names, const ParameterCreateStmt *program) {
        static const char *const kinds[] = {"program", "procedure", "function", "package", "type", "trigger"};
        printBlock(role + kinds[static_cast<int>(program->programKind)] + names, program);
    }

    void printBlock(const std::string &title, const CompoundStmt *block) {
        line(title + covered(block));
        Below below(depth);
        if (auto program = as<ParameterCreateStmt>(block)) {
            for (const auto &parameter : program->parameters)
                printVariable("parameter", parameter.get());
            if (!program->returnType.empty())
                line("returns [" + std::string(program->returnType) + "]");
        }
        for (const auto &variable : block->variables)
            printVariable("variable", variable.get());
        // Conditions are among the children only: no list owns them.
        for (const CodeScope *child : block->children)
            print("", child);
    }

    void printVariable(const std::string &role, const VariableInfo *variable) {
        line(role + namesOf(variable) + (variable->dataType.empty() ? "" : " [" + std::string(variable->dataType) + "]"));
    }

    void printSelect(const std::string &title, const SelectStmt *select) {
        line(title + covered(select));
        Below below(depth);
        for (const auto &item : select->items)
            print("", item.get());
        printFrom(select);
        print("where ", select->where.get());
        for (const auto &expr : select->groupBy)
            print("group ", expr.get());
        print("having ", select->having.get());
        for (const auto &expr : select->orderBy)
            print("order ", expr.get());
    }

    /** The tables of an UPDATE or DELETE stand in no FROM clause of a query. */
    void printFrom(const SelectStmt *select) {
        bool inClause = select->fromStart != nullptr;
        if (inClause)
            line("from" + covered(select->fromStart, select->fromEnd));
        depth += inClause;
        for (const auto &table : select->tables)
            print("", table.get());
        depth -= inClause;
    }

    void printExpr(const std::string &title, const ExprInfo *expr) {
        line(title + covered(expr));
        Below below(depth);
        for (const auto &item : expr->items)
            print("", item.get());
    }

    void printJoin(const std::string &title, const JoinInfo *join) {
        line(title + joinWords(join->joinType));
        Below below(depth);
        print("", join->left.get());
        print("", join->right.get());
        if (join->conditionStart == nullptr)
            return;
        line("condition" + covered(join->conditionStart, join->conditionEnd));
        Below belowCondition(depth);
        print("", join->condition.get());
        for (const auto &column : join->usingColumns)
            print("", as<CodeObj>(column.get()));
    }

    static std::string joinWords(int joinType) {
        static constexpr struct { int flag; const char *word; } words[] = {
            {NaturalJoin, " natural"}, {LeftJoin, " left"},   {RightJoin, " right"},        {FullJoin, " full"},
            {OuterJoin, " outer"},     {InnerJoin, " inner"}, {StraightJoin, " straight"}, {CrossJoin, " cross"},
        };
        if (joinType == JoinInfo::CommaJoin)
            return " by comma";
        std::string said;
        for (const auto &[flag, word] : words)
            said += joinType & flag ? word : "";
        return said;
    }

    const std::string &text;
    int depth = 0;
};

/** The code model, with the characters that each scope, FROM clause and join condition covers. */
static Question model("model", [](const Case &asked) {
    std::unique_ptr<ZerudParser> parser(ZerudParser::NewParser(asked.dialect));
    parser->setVersion(asked.number("version", 80000));
    parser->parse(asked.text.data(), asked.text.size());
    ModelPrinter printer(asked.text);
    for (const CodeScope *statement : parser->getStmts())
        printer.print("", statement);
    return printer.lines;
});
