#include "show.h"

#include <algorithm>
#include <cctype>
#include <iomanip>
#include <iostream>
#include <sstream>

static size_t lineOf(const std::string &text, uint64_t offset) {
    return 1 + std::count(text.begin(), text.begin() + std::min<uint64_t>(offset, text.size()), '\n');
}

static std::string lines(const std::string &text, uint64_t start, uint64_t end) {
    size_t first = lineOf(text, start), last = lineOf(text, end);
    return first == last ? "line " + std::to_string(first)
                         : "lines " + std::to_string(first) + " to " + std::to_string(last);
}

static std::string fullName(const char *qualifier, const char *name) {
    return (qualifier != nullptr ? std::string(qualifier) + "." : "") + (name != nullptr ? name : "");
}

/** Describes a record in plain words. A real host would look up the tables and their columns in its catalogue. */
static std::string describe(const PossibleIdent &ident) {
    const std::string name = fullName(ident.qualifier, ident.name);
    const bool renamed = ident.alias != nullptr && name != ident.alias;
    switch (ident.kind) {
    case PossibleIdent::Nothing:
        return ident.context == PossibleIdent::FromClause ? "any table" : "anything that an expression may hold";
    case PossibleIdent::Unresolved:
        return "what belongs to " + name;
    case PossibleIdent::Table:
        return "table     " + name + (renamed ? std::string(", here called ") + ident.alias : "");
    case PossibleIdent::Column:
        return "column    " + name;
    case PossibleIdent::Alias:
        return "alias     " + name;
    case PossibleIdent::Variable:
        return "variable  " + name;
    case PossibleIdent::FromElement:
        return (ident.context == PossibleIdent::TypedTable ? "tables named like " : "tables of ") + name;
    default:
        return "function  " + name;
    }
}

static std::string variables(const std::vector<VariableIdent *> &list) {
    std::string text;
    for (const VariableIdent *variable : list) {
        text += text.empty() ? "" : ", ";
        text += fullName(variable->qualifier, variable->name);
        if (variable->typeText != nullptr)
            text += std::string(" ") + variable->typeText;
    }
    return text;
}

static const char *kindOf(const CompoundStmtIdent &program) {
    switch (program.kind) {
    case CompoundStmtIdent::Procedure:
        return "procedure ";
    case CompoundStmtIdent::Function:
        return "function ";
    case CompoundStmtIdent::Package:
        return "package ";
    case CompoundStmtIdent::Type:
        return "type ";
    case CompoundStmtIdent::Trigger:
        return "trigger ";
    default:
        return "program ";
    }
}

static void showOutline(const CompoundStmtIdent &node, const std::string &sql, int indent) {
    const std::string margin(indent, ' ');
    std::cout << margin;
    if (node.kind == CompoundStmtIdent::Block) {
        std::cout << "block";
    } else {
        std::cout << kindOf(node) << fullName(node.qualifier, node.name) << "(" << variables(*node.parameters) << ")";
        if (node.typeText != nullptr)
            std::cout << " returns " << node.typeText;
    }
    std::cout << ", " << lines(sql, node.position, node.end) << "\n";
    if (!node.variables->empty())
        std::cout << margin << "  declares " << variables(*node.variables) << "\n";
    for (const CompoundStmtIdent *program : *node.programs)
        showOutline(*program, sql, indent + 2);
    for (const CompoundStmtIdent *block : *node.blocks)
        showOutline(*block, sql, indent + 2);
}

/** True for `o.|` and `o.cu|`. */
static bool isAfterPeriod(const std::string &sql, size_t caret) {
    auto isInName = [](unsigned char c) { return std::isalnum(c) || c == '_' || c == '$' || c >= 128; };
    while (caret > 0 && isInName(sql[caret - 1]))
        --caret;
    return caret > 0 && sql[caret - 1] == '.';
}

void showAnswers(ZerudParser &parser, const std::string &sql, size_t caret) {
    const auto offset = static_cast<uint32_t>(caret);
    std::cout << "\nFits at the caret:\n";
    // After a period and in a FROM clause, the word at the caret is looked up. Elsewhere, ask for all visible names.
    auto idents = parser.findPossibleIdents(offset);
    if (!idents.empty() && idents.front()->context == PossibleIdent::Expression && !isAfterPeriod(sql, caret))
        idents = parser.findPossibleIdents("", offset);
    for (const PossibleIdent *ident : idents)
        std::cout << "  " << describe(*ident) << "\n";
    if (idents.empty())
        std::cout << "  nothing\n";

    const auto &declared = parser.getPossibleVars(offset);
    if (!declared.empty()) {
        std::cout << "\nDeclared here:\n ";
        for (const PossibleIdent *variable : declared)
            std::cout << " " << fullName(variable->qualifier, variable->name);
        std::cout << "\n";
    }
    if (const CompoundStmtIdent *outline = parser.getOutline(offset)) {
        std::cout << "\nOutline:\n";
        showOutline(*outline, sql, 2);
    }
}

void showStatements(ZerudSplitter &splitter, const std::string &script) {
    for (const SplitStatementRange *range : splitter.statements()) {
        // A range includes the whitespace before its statement, which is not worth printing.
        const size_t start = script.find_first_not_of(" \t\r\n", range->start);
        if (start == std::string::npos || start > range->end)
            continue;
        std::istringstream text(script.substr(start, range->end + 1 - start));
        size_t number = lineOf(script, start);
        for (std::string line; std::getline(text, line);)
            std::cout << std::setw(5) << number++ << "  " << line << "\n";
        std::cout << "\n";
    }
}
