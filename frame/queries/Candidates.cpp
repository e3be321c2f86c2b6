#include "frame/queries/Candidates.h"

#include <algorithm>

#include "frame/ConnType.h"

static int kindOf(const CodeObj &object, int usual) {
    return object.kind != 0 ? object.kind : usual;
}

static Name aliasRecord(const FromElement &element) {
    return {"", *element.alias, *element.alias, PossibleIdent::Alias};
}

static bool hasColumnList(const FromElement &element) {
    auto table = as<TableInfo>(element.object);
    return table != nullptr && !table->columns.empty();
}

int Candidates::tablesCandidates(const SelectStmt &select, const Lookup &lookup) {
    int count = planTables(select, lookup);
    runSteps();
    return count;
}

void Candidates::outputColumnCandidates(const SelectStmt &select) {
    std::vector<CodeObj *> columns = select.outputColumns();
    steps.insert(steps.end(), columns.begin(), columns.end());
    runSteps();
}

void Candidates::itemCandidates(const SelectStmt &select) {
    for (const CodeObj *item : select.items)
        steps.emplace_back(item);
    runSteps();
}

void Candidates::columnListCandidates(const SelectStmt &select) {
    for (const CodeObj *column : select.columnList)
        steps.emplace_back(column);
    runSteps();
}

void Candidates::sourceColumnCandidates(const CodeObj *source) {
    planColumns(source);
    runSteps();
}

bool Candidates::hasTable(const SelectStmt &select) {
    const auto &elements = index.elements(select);
    auto isTable = [](const FromElement &element) { return as<TableInfo>(element.object) != nullptr; };
    return std::any_of(elements.begin(), elements.end(), isTable);
}

void Candidates::runSteps() {
    std::reverse(steps.begin(), steps.end());
    while (!steps.empty()) {
        Step step = std::move(steps.back());
        steps.pop_back();
        if (auto name = std::get_if<Name>(&step)) {
            names.push_back(std::move(*name));
            continue;
        }
        size_t firstNew = steps.size();
        columnCandidates(*std::get<const CodeObj *>(step));
        std::reverse(steps.begin() + firstNew, steps.end());
    }
}

int Candidates::planTables(const SelectStmt &select, const Lookup &lookup) {
    const auto &elements = index.elements(select);
    // After a period, a CTE's definition is tried only if no table matches, because a table that refers to the CTE
    // already yields its columns: WITH c AS (...) UPDATE c SET c.|
    bool ctesLast = afterPeriod && !lookup.wantsAll();
    int count = 0;
    for (const FromElement &element : elements) {
        if (!ctesLast || !element.isCte)
            count += fromElementCandidates(select, element, lookup);
    }
    for (const FromElement &element : elements) {
        if (ctesLast && element.isCte && count == 0)
            count += fromElementCandidates(select, element, lookup);
    }
    return count;
}

int Candidates::fromElementCandidates(const SelectStmt &select, const FromElement &element, const Lookup &lookup) {
    if (element.object == lookup.hidden)
        return 0;
    auto candidates = [&](const Lookup &asked) {
        return as<TableInfo>(element.object) != nullptr ? tableCandidates(select, element, asked)
                                                        : derivedTableCandidates(element, asked);
    };
    int count = candidates(lookup);
    // A joined table is offered even if the word does not name it, but it does not count as a match.
    bool isUnmatchedJoinSide = count == 0 && element.isJoined;
    bool acceptsOtherTables = !afterPeriod && !lookup.isTablePosition;
    bool isOffered = isUnmatchedJoinSide && acceptsOtherTables && !hasColumnList(element);
    if (isOffered && (!lookup.forStar || joinSidesOfferedForStars.insert(element.object).second))
        candidates(Lookup{});
    return count;
}

int Candidates::tableCandidates(const SelectStmt &select, const FromElement &element, const Lookup &lookup) {
    bool isNamed = equals(element.alias ? element.alias : element.name, lookup.word);
    if (hasColumnList(element)) {
        bool hasName = !lookup.wantsAll() && !lookup.wantsTables();
        bool isQualifier = hasName && (afterPeriod || lookup.forStar); // t.| or t.*
        if (isNamed || !isQualifier)
            planColumns(element.object);
        return isNamed && isQualifier ? 1 : 0;
    }
    bool byAlias = element.alias && isNamed;
    if (byAlias || lookup.wantsAll()) {
        planTable(select, element, lookup, byAlias);
        if (!element.alias || (byAlias && afterPeriod))
            return 1;
        steps.emplace_back(aliasRecord(element));
        return 2;
    }
    bool matchesTableName = lookup.isTablePosition && equals(element.name, lookup.word);
    if (lookup.wantsTables() || isNamed || matchesTableName) {
        planTable(select, element, lookup, /*byAlias=*/false);
        return 1;
    }
    bool matchesSchema = lookup.isTablePosition && equals(element.qualifier, lookup.word);
    if (!matchesSchema)
        return 0;
    steps.emplace_back(Name{"", *element.qualifier, "", kindOf(*element.object, PossibleIdent::FromElement)});
    return 1;
}

void Candidates::planTable(const SelectStmt &select, const FromElement &element, const Lookup &lookup, bool byAlias) {
    // In `FROM "" o` the table has no name yet.
    if (!element.name)
        return;
    steps.emplace_back(Name{element.qualifier.value_or(""), *element.name, byAlias ? *element.alias : "",
                            kindOf(*element.object, PossibleIdent::Table)});
    if (!afterPeriod || lookup.isTablePosition || lookup.wantsAll())
        return;
    const SelectStmt *query = index.findCte(select, element);
    if (query != nullptr && readQueries.insert(query).second)
        planColumns(query);
}

int Candidates::derivedTableCandidates(const FromElement &element, const Lookup &lookup) {
    if (as<SelectStmt>(element.object) == nullptr)
        return 0;
    bool isStarred = lookup.forStar && lookup.wantsTables() && !element.isCte;
    if (!lookup.wantsAll() && !isStarred && !equals(element.alias, lookup.word))
        return 0;
    int count = lookup.wantsAll() && lookup.isTablePosition ? 0 : 1;
    if (lookup.wantsAll() && element.alias) {
        steps.emplace_back(aliasRecord(element));
        ++count;
    }
    // Columns are left out at a table position, where the host would show them as tables.
    if (!lookup.isTablePosition)
        planColumns(element.object);
    return count;
}

void Candidates::planColumns(const CodeObj *source) {
    auto select = as<SelectStmt>(source);
    if (select != nullptr && readsQueriesOnce && !readQueries.insert(select).second)
        return;
    if (select != nullptr && select->columnList.empty()) {
        std::vector<CodeObj *> columns = select->outputColumns();
        steps.insert(steps.end(), columns.begin(), columns.end());
    } else if (auto table = as<TableInfo>(source); table != nullptr || select != nullptr) {
        for (const CodeObj *column : table != nullptr ? table->columns : select->columnList)
            steps.emplace_back(column);
        // Only PostgreSQL accepts a column list that is shorter than the select list.
        if (select != nullptr && connType == ConnPostgreSQL) {
            std::vector<CodeObj *> rest = select->columnsAfterList();
            steps.insert(steps.end(), rest.begin(), rest.end());
        }
    }
}

void Candidates::columnCandidates(const CodeObj &column) {
    if (column.nameText() == "*") // compared as written, because a quoted "*" is an ordinary name
        return starCandidates(column);
    Identifier name = normalizeIdentifier(column.nameText(), connType, QuoteRules::Name);
    Identifier alias = normalizeIdentifier(column.aliasText(), connType, QuoteRules::Alias);
    if (alias || name)
        steps.emplace_back(Name{"", alias ? *alias : *name, alias.value_or(""), kindOf(column, PossibleIdent::Column)});
    else
        planColumns(&column);
}

void Candidates::starCandidates(const CodeObj &star) {
    auto select = as<SelectStmt>(star.parent);
    Lookup lookup;
    lookup.word = normalizeIdentifier(star.parts.empty() ? "*" : star.lastPartText(), connType, QuoteRules::Name);
    lookup.forStar = true;
    if (select == nullptr || lookup.wantsAll())
        return;
    bool isFirstExpansion = expandedStars.emplace(select, identifierKey(*lookup.word, connType)).second;
    if (!isFirstExpansion)
        return;
    if (planTables(*select, lookup) != 0 || star.parts.empty())
        return;
    std::string_view schema = star.parts.size() > 1 ? star.parts.end()[-2]->text : std::string_view();
    steps.emplace_back(Name{normalizeIdentifier(schema, connType, QuoteRules::Name).value_or(""), *lookup.word, "",
                            PossibleIdent::Table});
}
