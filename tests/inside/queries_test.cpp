/*
 * Checks which names are offered at a place in a query, for models that are put together by hand.
 * HandMade takes the part of a parser: it keeps the text, cuts it into words as its own token list
 * and makes the objects. Scopes must point into that very text, because places are given by
 * address. So a test makes the HandMade first, finds parts in it, links the objects, calls addStmt
 * and only then asks namesBehind.
 */
#include <cctype>

#include <gtest/gtest.h>

#include "frame/ParserState.h"
#include "frame/ZerudParser.h"
#include "frame/model/CompoundStmt.h"
#include "frame/model/SelectStmt.h"
#include "frame/model/TableInfo.h"
#include "frame/queries/TokenList.h"

/** What no MySQL text can hold: models built by hand over their text, which is cut at blanks and signs. */
class HandMade : public ZerudParser, private TokenList {
public:
    HandMade(ConnType kind, const char *sql) : text(sql) {
        stateOf(*this).connType = kind;
        setStreamStartingPos(reinterpret_cast<uint64_t>(text.data()));
        stateOf(*this).streamLength = text.size();
        size_t start = 0;
        // Runs to text.size() so that the last word is added too. A cut is made unless letters or
        // digits stand on both sides: rec.i gives rec, the dot and i, and two blanks give two
        // words.
        for (size_t i = 1; i <= text.size(); ++i) {
            if (i < text.size() && std::isalnum(text[i]) && std::isalnum(text[i - 1]))
                continue;
            words.push_back(std::string_view(text).substr(start, i - start));
            start = i;
        }
    }

    /** `part` where it stands in the text. */
    std::string_view find(std::string_view part) const {
        // Takes the first match; a part that is missing makes substr throw.
        return std::string_view(text).substr(text.find(part), part.size());
    }

    template <class T, class... Arguments>
    T *make(Arguments... arguments) {
        T *object = new T(arguments...);
        // The object is handed to the parser's nursery, so the tests delete none themselves.
        stateOf(*this).nursery.add(object);
        return object;
    }

    CodeUnit *unit(std::string_view part) { return make<CodeUnit>(nullptr, nullptr, find(part)); }

    /** An object that is named like `part`. */
    template <class T>
    T *named(CodeObj *parent, std::string_view part) {
        return make<T>(nullptr, parent, unit(part));
    }

    template <class T>
    T *spanning(std::string_view part, T *scope) {
        std::string_view found = find(part);
        scope->start = found.data();
        // A scope ends on its last character, not behind it.
        scope->end = found.data() + found.size() - 1;
        return scope;
    }

    /** The names that fit behind `part`, each followed by a blank. */
    std::string namesBehind(std::string_view part, const char *word = nullptr) {
        std::string names;
        // The caret stands behind the first match of the part, so a part that occurs twice needs
        // more text around it.
        const auto offset = static_cast<uint32_t>(text.find(part) + part.size());
        // A record without a name is written as a dash, so that it can be told from no record.
        for (const PossibleIdent *record : findPossibleIdents(word, offset))
            names.append(record->name != nullptr ? record->name : "-").append(" ");
        return names;
    }

    // No text is parsed; the model is only what a test adds.
    bool parse(const char *, uint64_t) override { return false; }
    bool parse(const char *) override { return false; }

private:
    const TokenList *getTokenStream() const override { return this; }
    size_t size() const override { return words.size(); }
    std::string_view at(size_t index) const override { return words[index]; }
    bool isHidden(size_t index) const override { return words[index] == " "; }

    // The words are views into this string, so it must not change once they are cut.
    std::string text;
    std::vector<std::string_view> words;
};

TEST(Completion, OffersTheColumnsOfALoopsQueryBehindItsRecord) {
    HandMade sql(ConnOracle, "FOR rec IN (SELECT id, total FROM ord) LOOP x := rec.i; y := other.i; END LOOP");
    auto loop = sql.spanning("FOR rec IN (SELECT id, total FROM ord) LOOP x := rec.i; y := other.i; END LOOP",
                             sql.make<CompoundStmt>(nullptr, nullptr));
    // The query hangs in an expression, since that is what goes into the loop's list of queries.
    auto source = sql.make<ExprInfo>(loop);
    auto query = sql.spanning("SELECT id, total FROM ord", sql.make<SelectStmt>(nullptr, source, false));
    query->addItem(sql.named<ColumnInfo>(query, "id"));
    query->addItem(sql.named<ColumnInfo>(query, "total"));
    source->addSubExpr(query);
    loop->queries.push_back(source);
    loop->loopVariable = sql.named<VariableInfo>(loop, "rec");
    loop->addVariable(loop->loopVariable);
    sql.addStmt(loop);

    EXPECT_EQ(sql.namesBehind("rec."), "ID TOTAL ");
    EXPECT_EQ(sql.namesBehind("rec.i"), "ID TOTAL ");
    // No record is called other, so the answer is a single entry without a name.
    EXPECT_EQ(sql.namesBehind("other."), "- ");
    EXPECT_EQ(sql.namesBehind("y := ", ""), "rec ");
}

TEST(Completion, OffersInAPivotClauseWhatItTurnsAndOutsideWhatItMakes) {
    HandMade sql(ConnMSSQL, "SELECT  FROM (SELECT area, yr, amount FROM sales) s PIVOT (SUM() FOR yr IN ([2019])) p");
    auto outer = sql.spanning("SELECT  FROM (SELECT area, yr, amount FROM sales) s PIVOT (SUM() FOR yr IN ([2019])) p",
                              sql.make<SelectStmt>(nullptr, nullptr, false));
    outer->fromStart = sql.find("FROM (").data();
    outer->fromEnd = outer->end;
    auto pivot = sql.spanning("(SELECT area, yr, amount FROM sales) s PIVOT (SUM() FOR yr IN ([2019])) p",
                              sql.make<SelectStmt>(nullptr, outer, false));
    pivot->pivotStart = sql.find("PIVOT").data();
    auto source = sql.spanning("(SELECT area, yr, amount FROM sales)", sql.make<SelectStmt>(nullptr, pivot, false));
    for (const char *column : {"area", "yr", "amount"})
        source->addItem(sql.named<ColumnInfo>(source, column));
    // A plain find of s would stop at the s of sales.
    source->setAlias(sql.make<CodeUnit>(nullptr, nullptr, sql.find("s PIVOT").substr(0, 1)));
    pivot->pivotSource = source;
    pivot->setAlias(sql.unit("p"));
    pivot->addItem(sql.named<ColumnInfo>(pivot, "[2019]"));
    // The same object stands in items and in derivedColumns, not a copy.
    pivot->derivedColumns.push_back(pivot->items.back());
    // Brackets and case do not count in the comparison: [yr] and AMOUNT take out yr and amount,
    // and area is left.
    pivot->addSourceColumnsExcept(
        ConnMSSQL, {sql.make<CodeUnit>(nullptr, nullptr, "[yr]"), sql.make<CodeUnit>(nullptr, nullptr, "AMOUNT")});
    outer->addTable(pivot);
    sql.addStmt(outer);

    // Inside the clause the three columns of the source are offered; in the outer select list it
    // is the alias p and the pivot's own columns, 2019 and area.
    EXPECT_EQ(sql.namesBehind("SUM("), "area yr amount ");
    EXPECT_EQ(sql.namesBehind("SUM(", ""), "area yr amount ");
    EXPECT_EQ(sql.namesBehind("SELECT "), "p 2019 area ");
}

TEST(Completion, KnowsTheColumnsThatATablesAliasLists) {
    HandMade sql(ConnMSSQL, "SELECT d. FROM OPENXML(x) d (id, total)");
    auto query = sql.spanning("SELECT d. FROM OPENXML(x) d (id, total)", sql.make<SelectStmt>(nullptr, nullptr, false));
    auto table = sql.named<TableInfo>(query, "OPENXML");
    table->setAlias(sql.unit("d"));
    // The columns are put on the table itself, as the list behind the alias names them and there
    // is no query to take them from.
    table->columns.push_back(sql.named<ColumnInfo>(table, "id"));
    table->columns.push_back(sql.named<ColumnInfo>(table, "total"));
    query->addTable(table);
    sql.addStmt(query);

    EXPECT_EQ(sql.namesBehind("SELECT d."), "id total ");
}

TEST(Completion, TakesAQueryOfAWithClauseForADerivedTable) {
    HandMade sql(ConnPostgreSQL, "WITH w AS (SELECT id FROM ord) SELECT  FROM w x, ");
    // The WITH statement is a query of its own, which holds the defined query as a table and the
    // main query as an item.
    auto chain = sql.make<SelectStmt>(nullptr, nullptr, true);
    sql.spanning("WITH w AS (SELECT id FROM ord) SELECT  FROM w x,", chain);
    auto defined = sql.make<SelectStmt>(nullptr, chain, false);
    sql.spanning("(SELECT id FROM ord)", defined);
    defined->addItem(sql.named<ColumnInfo>(defined, "id"));
    defined->setAlias(sql.unit("w"));
    chain->addTable(defined);
    // The two blanks matter: they keep find from stopping at the query inside the brackets.
    auto query = sql.spanning("SELECT  FROM w x,", sql.make<SelectStmt>(nullptr, chain, false));
    query->fromStart = sql.find("FROM w").data();
    query->fromEnd = query->end;
    auto table = sql.named<TableInfo>(query, "w");
    table->setAlias(sql.unit("x"));
    query->addTable(table);
    chain->addItem(query);
    sql.addStmt(chain);

    EXPECT_EQ(sql.namesBehind(") SELECT "), "w x ");
    // Behind the comma a new table is due, so neither w nor x is offered.
    EXPECT_EQ(sql.namesBehind("w x, "), "- ");
}
