#include "frame/queries/TablePosition.h"

#include <algorithm>

#include "frame/model/JoinInfo.h"
#include "frame/model/TableInfo.h"
#include "frame/queries/FromElements.h"
#include "frame/queries/WithQueries.h"

static bool conditionHolds(const CodeObj *element, const Anchor &anchor) {
    auto join = as<JoinInfo>(element);
    return join != nullptr && (anchor.isIn(join->conditionStart, join->conditionEnd) ||
                               conditionHolds(join->left.get(), anchor) || conditionHolds(join->right.get(), anchor));
}

bool atTablePosition(const SelectStmt &select, const Anchor &anchor) {
    auto holdsAnchor = [&](const Owned<CodeObj> &element) { return conditionHolds(element.get(), anchor); };
    return anchor.isIn(select.fromStart, select.fromEnd) &&
           std::none_of(select.tables.begin(), select.tables.end(), holdsAnchor);
}

/** Adds a table as it stands in the FROM clause, and the name by which the query refers to it. */
static void addTable(Name table, Names &names) {
    Name reference = table.alias.empty() ? table : Name{"", table.alias, table.alias};
    reference.kind = PossibleIdent::FromElement;
    reference.context = PossibleIdent::TypedTable;
    table.context = PossibleIdent::FromClause;
    names.add(std::move(table));
    names.add(std::move(reference));
}

/** Adds the elements of which the word is the alias, the name or the schema. */
static void addWritten(const CodeObj *element, const Lookup &lookup, Names &names) {
    if (auto join = as<JoinInfo>(element)) {
        addWritten(join->left.get(), lookup, names);
        addWritten(join->right.get(), lookup, names);
        return;
    }
    auto table = as<TableInfo>(element);
    bool byAlias = element != nullptr && lookup.matches(element->aliasText(), true);
    if (table != nullptr && (byAlias || lookup.matches(table->nameText(), false))) {
        std::string schema = cleanName(table->lastPartText(), lookup.connType, false);
        std::string name = cleanName(table->nameText(), lookup.connType, false);
        int kind = table->kind != 0 ? table->kind : PossibleIdent::Table;
        addTable({schema, name, byAlias ? *lookup.word : "", kind}, names);
    } else if (byAlias) {
        addTable({"", *lookup.word, *lookup.word, PossibleIdent::Alias}, names);
    } else if (table != nullptr && lookup.matches(table->lastPartText(), false)) {
        names.add({"", *lookup.word, "", PossibleIdent::FromElement, PossibleIdent::TypedTable});
    }
}

/** What is typed names nothing that the text holds: a schema before its period, or a word still too short. */
static Name typedName(const Caret &caret, const Identifier &word) {
    if (!word)
        return {"", "", "", PossibleIdent::Nothing, PossibleIdent::FromClause};
    int context = caret.afterPeriod ? PossibleIdent::FromClause : PossibleIdent::TypedTable;
    return {"", *word, "", PossibleIdent::FromElement, context};
}

void addTablesAt(const Caret &caret, const SelectStmt &select, const Identifier &word, int connType, Names &names) {
    bool behindFrom = caret.anchor.word.data() == select.fromStart;
    if (!caret.afterPeriod && !behindFrom) {
        Lookup lookup{connType, word ? word : normalizeIdentifier(caret.anchor.word, connType, false)};
        for (const auto &element : select.tables)
            addWritten(element.get(), lookup, names);
    }
    if (names.found().empty())
        names.add(typedName(caret, behindFrom ? std::nullopt : word));
    if (!caret.afterPeriod)
        addWithQueries(select, connType, names);
}
