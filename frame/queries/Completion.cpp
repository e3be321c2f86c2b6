#include "frame/queries/Completion.h"

#include "frame/model/Ascii.h"
#include "frame/queries/Candidates.h"
#include "frame/queries/Variables.h"

namespace {

/** How far the walk through the scopes has come. It goes on in the last two states only. */
enum class State {
    Final,          ///< at a table position or in a PIVOT clause
    InDerivedTable, ///< the walk has left a derived table, which does not see the tables beside it
    InCondition,    ///< in a join's condition, and the word names nothing there
    Resolved,       ///< the word names something
    Unresolved
};

Name nothing(int context) {
    return {"", "", "", PossibleIdent::Nothing, context};
}

/** The name by which the query refers to what `found` names. */
Name qualifierCopy(const Name &found) {
    Name copy = found.alias.empty() ? found : Name{"", found.alias, found.alias};
    copy.kind = PossibleIdent::FromElement;
    copy.context = PossibleIdent::TypedTable;
    return copy;
}

bool inPivot(const SelectStmt &select, const Anchor &anchor) {
    return select.isPivot() && anchor.word.data() >= select.pivotStart;
}

/** True where a table may stand, and nothing else: not among the arguments of a function in the FROM clause. */
bool expectsTable(const Caret &caret) {
    auto select = as<SelectStmt>(caret.scope);
    return select != nullptr && atTablePosition(*select, caret.anchor) && caret.qualifier == Caret::Qualifier::Schema;
}

/** One question: walks from the scope at the caret outwards and collects what each scope offers. */
class ScopeWalk {
public:
    ScopeWalk(const Caret &caret, const SoughtWord &sought, ConnType connType)
        : caret(caret), sought(sought), connType(connType), isAtTable(expectsTable(caret)),
          isQualified(sought.qualifier && !isAtTable), afterPeriod(sought.afterPeriod || isQualified),
          word(sought.given  ? sought.given
               : isQualified ? sought.qualifier
                             : sought.written),
          candidates(connType, afterPeriod, names) {}

    Names answer() {
        adjust(findNamedElement() ? State::Resolved : walk());
        return std::move(names);
    }

    /** True when the word before the period names something at the caret. */
    bool namesElement() && { return findNamedElement(); }

private:
    bool hasWord() const { return word && !word->empty(); }
    bool isKeyword() const { return sought.isKeyword && !sought.given && !isQualified; }
    Name wordAs(int kind, int context) const { return {"", word.value_or(""), "", kind, context}; }

    /** After a period the innermost element or loop record of that name answers alone. False when there is none. */
    bool findNamedElement() {
        if (!afterPeriod || !hasWord() || word == "*")
            return false;
        bool first = true;
        const CodeScope *inner = nullptr;
        for (const CodeScope *scope = caret.scope; scope != nullptr; inner = scope, scope = scope->enclosingScope()) {
            if (auto select = as<SelectStmt>(scope)) {
                bool isInFrom = first && atTablePosition(*select, caret.anchor);
                if (inPivot(*select, caret.anchor) || (isInFrom && isAtTable))
                    return false;
                // A table function does not see itself.
                const CodeObj *hidden = isInFrom && inner != nullptr ? inner->parent : inner;
                if (candidates.tablesCandidates(*select, {word, false, hidden}) != 0) {
                    if (isInFrom)
                        addQualifierCopies();
                    return true;
                }
                first = false;
            } else if (auto block = as<CompoundStmt>(scope)) {
                loopVariableCandidates(*block);
                if (!names.empty())
                    return true;
            }
        }
        return false;
    }

    State walk() {
        State state = State::Unresolved;
        bool first = true;
        const CodeScope *inner = nullptr;
        for (const CodeScope *scope = caret.scope; scope != nullptr; inner = scope, scope = scope->enclosingScope()) {
            auto select = as<SelectStmt>(scope);
            auto block = as<CompoundStmt>(scope);
            if (select != nullptr && state != State::InDerivedTable) {
                state = selectScopeCandidates(*select, inner, state, first);
                first = false;
            } else if (block != nullptr && !hasWord()) {
                collectVariables(*block, names);
            } else if (block != nullptr && state != State::InDerivedTable) {
                loopVariableCandidates(*block);
            }
            if (state == State::Final || state == State::InCondition)
                break;
        }
        return state;
    }

    /** `inner` is the scope inside `select` that the walk comes from; `first` says that it has met no select before. */
    State selectScopeCandidates(const SelectStmt &select, const CodeScope *inner, State state, bool first) {
        if (atTablePosition(select, caret.anchor)) {
            if (!first)
                return State::InDerivedTable;
            tablePositionCandidates(select);
            return State::Final;
        }
        if (inPivot(select, caret.anchor)) {
            candidates.sourceColumnCandidates(select.pivotSource);
            return State::Final;
        }
        // A query of WITH may read itself.
        const CodeObj *hidden = select.collected && !afterPeriod ? nullptr : inner;
        if (candidates.tablesCandidates(select, {word, false, hidden}) != 0)
            return State::Resolved;
        if (caret.anchor.isIn(select.fromStart, select.fromEnd))
            return state == State::Resolved ? state : State::InCondition;
        if (names.empty())
            candidates.tablesCandidates(select, {"", false, hidden});
        return state;
    }

    void tablePositionCandidates(const SelectStmt &select) {
        const std::string_view before = caret.anchor.word;
        bool isSchema = isAtTable && before == "." && identifierEquals(word, sought.written, connType);
        bool isNextElement = isAtTable && (before == "," || before == "(") && !sought.given;
        bool isLookedUp = caret.isBeforeName || !(isSchema || isNextElement);
        bool hasTable = candidates.hasTable(select);
        int count = isLookedUp && hasTable ? candidates.tablesCandidates(select, {word, true}) : 0;

        if (count == 0 && isSchema)
            names = {wordAs(PossibleIdent::FromElement, PossibleIdent::FromClause)};
        else if (count == 0 && (isKeyword() || !isLookedUp))
            names = {nothing(equalsIgnoreCase(before, "ON") ? PossibleIdent::Expression : PossibleIdent::FromClause)};
        else if (!hasTable && hasWord())
            names = {wordAs(PossibleIdent::Unresolved, PossibleIdent::FromClause)};
        else if (!hasTable)
            names = {nothing(PossibleIdent::FromClause)};
        else
            addQualifierCopies();
    }

    /** Marks the names as found in a FROM clause, and adds those by which the query refers to them. */
    void addQualifierCopies() {
        for (size_t i = 0, found = names.size(); i < found; ++i) {
            bool isReference = names[i].kind == PossibleIdent::FromElement;
            names[i].context = isReference && !afterPeriod ? PossibleIdent::TypedTable : PossibleIdent::FromClause;
            if (!isReference)
                names.push_back(qualifierCopy(names[i]));
        }
    }

    /** Adds the columns of a FOR loop's queries when the word names its record. */
    void loopVariableCandidates(const CompoundStmt &block) {
        if (block.loopVariable == nullptr ||
            !identifierEquals(normalizeIdentifier(block.loopVariable->nameText(), connType, true), word, connType))
            return;
        std::vector<const CodeObj *> waiting(block.queries.rbegin(), block.queries.rend());
        while (!waiting.empty()) {
            const CodeObj *source = waiting.back();
            waiting.pop_back();
            if (auto select = as<SelectStmt>(source))
                candidates.outputColumnCandidates(*select);
            else if (auto expr = as<ExprInfo>(source))
                waiting.insert(waiting.end(), expr->items.rbegin(), expr->items.rend());
        }
    }

    /** The final adjustment: what stands in place of no names, and of names that the word did not ask for. */
    void adjust(State state) {
        if (state == State::InDerivedTable)
            state = afterPeriod && hasWord() ? State::Unresolved : State::Final;
        if (state == State::Final) {
            bool isExpression = isKeyword() || equalsIgnoreCase(word.value_or(""), "ON");
            if (names.empty() && isExpression)
                names = {nothing(PossibleIdent::Expression)};
            else if (names.empty())
                names = {wordAs(PossibleIdent::FromElement, PossibleIdent::TypedTable)};
            else if (names.size() == 1 && equalsIgnoreCase(names[0].name, "FROM"))
                names = {nothing(PossibleIdent::FromClause)};
        } else if (state != State::Resolved && names.empty()) {
            names = {nothing(PossibleIdent::Expression)};
        } else if (afterPeriod && (state != State::Resolved || names.empty())) {
            names = {wordAs(PossibleIdent::Unresolved, PossibleIdent::Expression)};
        }
    }

    const Caret &caret;
    const SoughtWord &sought;
    const ConnType connType;
    const bool isAtTable;
    const bool isQualified; ///< `o.cu|` where an expression stands, which answers like `o.|`
    const bool afterPeriod;
    const Identifier word;
    Names names;
    Candidates candidates;
};

} // namespace

Names candidatesAt(const Caret &caret, const SoughtWord &sought, ConnType connType) {
    if (caret.scope == nullptr)
        return {nothing(PossibleIdent::Expression)};
    if (caret.qualifier == Caret::Qualifier::ElementOrSchema && !ScopeWalk(caret, sought, connType).namesElement()) {
        Caret atSchema = caret;
        atSchema.qualifier = Caret::Qualifier::Schema;
        return ScopeWalk(atSchema, sought, connType).answer();
    }
    return ScopeWalk(caret, sought, connType).answer();
}

/** The scopes of `statement`, each after those inside it. What lies inside a block is left out. */
static std::vector<const CodeScope *> innerScopesFirst(const CodeScope &statement) {
    std::vector<const CodeScope *> scopes;
    std::vector<const CodeScope *> waiting{&statement};
    // A scope that got another parent is a child of both.
    std::unordered_set<const CodeScope *> seen;
    while (!waiting.empty()) {
        const CodeScope *scope = waiting.back();
        waiting.pop_back();
        if (!seen.insert(scope).second)
            continue;
        scopes.push_back(scope);
        if (as<CompoundStmt>(scope) == nullptr)
            waiting.insert(waiting.end(), scope->children.begin(), scope->children.end());
    }
    return {scopes.rbegin(), scopes.rend()};
}

void allSelectCandidates(const CodeScope &statement, ConnType connType, Names &names) {
    Candidates candidates(connType, false, names);
    candidates.readQueriesOnce();
    for (const CodeScope *scope : innerScopesFirst(statement)) {
        if (auto block = as<CompoundStmt>(scope))
            collectVariables(*block, names);
        auto select = as<SelectStmt>(scope);
        if (select == nullptr)
            continue;
        // A PIVOT over another one adds only its own items, and a chain adds nothing to its first query.
        if (auto source = as<SelectStmt>(select->pivotSource); source == nullptr || !source->isPivot())
            candidates.sourceColumnCandidates(select->pivotSource);
        if (!select->collected && select->columnList.empty())
            candidates.itemCandidates(*select);
        candidates.tablesCandidates(*select, {"", true});
        candidates.columnListCandidates(*select);
    }
}
