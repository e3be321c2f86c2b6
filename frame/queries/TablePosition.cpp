#include "frame/queries/TablePosition.h"

#include <algorithm>

#include "frame/model/JoinInfo.h"
#include "frame/model/TableInfo.h"
#include "frame/queries/FromElements.h"
#include "frame/queries/WithQueries.h"

/** True when the condition of a join in `element` holds the caret. */
static bool joinHoldsCaret(const CodeObj *element, const Anchor &anchor) {
    auto join = as<JoinInfo>(element);
    return join != nullptr && (anchor.isIn(join->conditionStart, join->conditionEnd) ||
                               joinHoldsCaret(join->left, anchor) || joinHoldsCaret(join->right, anchor));
}

bool atTablePosition(const SelectStmt &select, const Anchor &anchor) {
    auto holdsCaret = [&](const CodeObj *element) { return joinHoldsCaret(element, anchor); };
    return anchor.isIn(select.fromStart, select.fromEnd) &&
           std::none_of(select.tables.begin(), select.tables.end(), holdsCaret);
}

/** Finds the elements of which the word is the alias, the name or the schema, as they are written. */
static void findWritten(const CodeObj *element, const Lookup &lookup, std::vector<Name> &written) {
    if (auto join = as<JoinInfo>(element)) {
        findWritten(join->left, lookup, written);
        findWritten(join->right, lookup, written);
        return;
    }
    auto table = as<TableInfo>(element);
    bool byAlias = element != nullptr && lookup.matches(element->aliasText(), true);
    if (table != nullptr && (byAlias || lookup.matches(table->nameText(), false)))
        written.push_back({cleanName(table->lastPartText(), lookup.connType, false),
                           cleanName(table->nameText(), lookup.connType, false), byAlias ? *lookup.word : "",
                           table->kind != 0 ? table->kind : PossibleIdent::Table});
    else if (table != nullptr && lookup.matches(table->lastPartText(), false))
        written.push_back({"", *lookup.word, "", PossibleIdent::FromElement});
    if (byAlias)
        written.push_back({"", *lookup.word, *lookup.word, PossibleIdent::Alias});
}

/** Adds what is written, and then the names by which the query refers to it. */
static void addWritten(const std::vector<Name> &written, Names &names) {
    for (Name name : written) {
        name.context = name.kind == PossibleIdent::FromElement ? PossibleIdent::TypedTable : PossibleIdent::FromClause;
        names.add(name);
    }
    for (const Name &name : written) {
        Name reference = name.alias.empty() ? name : Name{"", name.alias, name.alias};
        reference.kind = PossibleIdent::FromElement;
        reference.context = PossibleIdent::TypedTable;
        names.add(reference);
    }
}

/** What is typed names nothing that the text holds: a schema before its period, or a word still too short. */
static Name typedName(const Identifier &word, bool afterPeriod) {
    if (!word)
        return {"", "", "", PossibleIdent::Nothing, PossibleIdent::FromClause};
    int context = afterPeriod ? PossibleIdent::FromClause : PossibleIdent::TypedTable;
    return {"", *word, "", PossibleIdent::FromElement, context};
}

void tablePositionCandidates(const SelectStmt &select, const Caret &caret, int connType, Names &names) {
    bool behindFrom = caret.anchor.word.data() == select.fromStart;
    if (!caret.afterPeriod && !behindFrom) {
        Lookup lookup{connType, caret.word ? caret.word : normalizeIdentifier(caret.anchor.word, connType, false)};
        std::vector<Name> written;
        for (const CodeObj *element : select.tables)
            findWritten(element, lookup, written);
        addWritten(written, names);
    }
    if (names.found().empty())
        names.add(typedName(behindFrom ? std::nullopt : caret.word, caret.afterPeriod));
    if (!caret.afterPeriod)
        addWithQueries(select, connType, names);
}
