#include "frame/queries/FromElements.h"

#include "frame/model/JoinInfo.h"
#include "frame/model/TableInfo.h"
#include "frame/queries/WithQueries.h"

std::string cleanName(std::string_view text, int connType, bool isAlias) {
    return normalizeIdentifier(text, connType, isAlias).value_or("");
}

bool Lookup::matches(std::string_view text, bool isAlias) const {
    return identifierEquals(normalizeIdentifier(text, connType, isAlias), word, connType);
}

/** A star stands for the columns of the tables in its own query. */
static void addStar(const CodeObj &star, int connType, Names &names) {
    auto select = as<SelectStmt>(star.parent);
    if (select == nullptr)
        return;
    Lookup lookup{connType, normalizeIdentifier(star.lastPartText(), connType, false), Lookup::Star};
    if (!lookup.word && !names.isNew(&select->tables))
        return;
    bool found = tablesCandidates(*select, lookup, names);
    if (lookup.word && !found) {
        std::string_view schema = star.parts.size() > 1 ? star.parts.end()[-2]->text : std::string_view();
        names.add({cleanName(schema, connType, false), *lookup.word, "", PossibleIdent::Table});
    }
}

void columnCandidates(const CodeObj &column, int connType, Names &names) {
    if (column.nameText() == "*")
        return addStar(column, connType, names);
    std::string alias = cleanName(column.aliasText(), connType, true);
    std::string name = !alias.empty() ? alias : cleanName(column.nameText(), connType, false);
    if (!name.empty())
        names.add({"", name, alias, column.kind != 0 ? column.kind : PossibleIdent::Column});
    else if (auto select = as<SelectStmt>(&column))
        outputColumnCandidates(*select, connType, names);
}

void outputColumnCandidates(const SelectStmt &select, int connType, Names &names) {
    if (!names.isNew(&select))
        return;
    for (const CodeObj *column : select.outputColumns())
        columnCandidates(*column, connType, names);
}

static void addTable(const TableInfo &table, const std::string &alias, int connType, Names &names) {
    for (const CodeObj *column : table.columns)
        columnCandidates(*column, connType, names);
    std::string name = cleanName(table.nameText(), connType, false);
    if (table.columns.empty() && !name.empty())
        names.add({cleanName(table.lastPartText(), connType, false), name, alias,
                   table.kind != 0 ? table.kind : PossibleIdent::Table});
}

bool fromElementCandidates(const CodeObj *element, const Lookup &lookup, Names &names) {
    if (auto join = as<JoinInfo>(element)) {
        bool left = fromElementCandidates(join->left, lookup, names);
        bool right = fromElementCandidates(join->right, lookup, names);
        return left || right;
    }
    auto table = as<TableInfo>(element);
    auto query = table != nullptr ? findWithQuery(*table, lookup.connType) : as<SelectStmt>(element);
    if (table == nullptr && query == nullptr)
        return false;

    std::string name = cleanName(element->nameText(), lookup.connType, false);
    std::string alias = cleanName(element->aliasText(), lookup.connType, true);
    if (alias.empty() && query != nullptr)
        alias = name;
    bool named = identifierEquals(alias.empty() ? name : alias, lookup.word, lookup.connType);
    if (lookup.wanted != Lookup::Everything && lookup.word && !named)
        return false;

    if (query == nullptr)
        addTable(*table, named && lookup.wanted != Lookup::Star ? alias : "", lookup.connType, names);
    // Whoever names a derived table asks for its columns.
    bool columnsOnly = lookup.columnsOnly() || (lookup.wanted == Lookup::Named && query != nullptr);
    if (!alias.empty() && !columnsOnly)
        names.add({"", alias, alias, PossibleIdent::Alias});
    if (query != nullptr)
        outputColumnCandidates(*query, lookup.connType, names);
    return named;
}

bool tablesCandidates(const SelectStmt &select, const Lookup &lookup, Names &names) {
    bool found = false;
    for (const CodeObj *element : select.tables)
        found |= fromElementCandidates(element, lookup, names);
    return found;
}
