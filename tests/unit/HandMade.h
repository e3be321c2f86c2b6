#pragma once

#include <cctype>
#include <string>

#include "frame/ParserState.h"
#include "frame/model/JoinInfo.h"
#include "frame/model/ParameterCreateStmt.h"
#include "frame/model/SelectStmt.h"
#include "frame/model/TableInfo.h"
#include "frame/queries/TokenList.h"

/**
 * A parser whose code model is built by hand, so that the queries can be tested without a grammar. The text is split
 * into words at whitespace and punctuation.
 */
class HandMade : public ZerudParser, private TokenList {
public:
    HandMade(ConnType kind, std::string sql) : text(std::move(sql)) {
        stateOf(*this).connType = kind;
        setStreamStartingPos(reinterpret_cast<uint64_t>(text.data()));
        stateOf(*this).streamLength = text.size();
        size_t start = 0;
        for (size_t i = 1; i <= text.size(); ++i) {
            if (i < text.size() && std::isalnum(text[i]) && std::isalnum(text[i - 1]))
                continue;
            words.push_back(std::string_view(text).substr(start, i - start));
            start = i;
        }
    }

    /** Returns the first occurrence of `part` in the text. */
    std::string_view find(std::string_view part) const {
        return std::string_view(text).substr(text.find(part), part.size());
    }

    template <class T, class... Arguments>
    T *make(Arguments... arguments) {
        T *object = new T(arguments...);
        stateOf(*this).unattached.add(object);
        return object;
    }

    CodeUnit *unit(std::string_view part) { return make<CodeUnit>(nullptr, nullptr, find(part)); }

    /** Creates an object whose name is the first occurrence of `part`. */
    template <class T>
    T *named(CodeObj *parent, std::string_view part) {
        return make<T>(nullptr, parent, unit(part));
    }

    template <class T>
    T *spanning(std::string_view part, T *scope) {
        std::string_view found = find(part);
        scope->start = found.data();
        scope->end = found.data() + found.size() - 1;
        return scope;
    }

    /** Creates a query block that spans `part`, and records the range of its FROM clause if it has one. */
    SelectStmt *query(CodeObj *parent, std::string_view part) {
        auto select = spanning(part, make<SelectStmt>(nullptr, parent, false));
        if (size_t from = part.find("FROM"); from != part.npos) {
            select->fromStart = select->start + from;
            select->fromEnd = select->start + std::min(part.find(" WHERE"), part.size()) - 1;
        }
        return select;
    }

    /** Adds a table to `select`. `written` is the table's name, optionally followed by a space and an alias. */
    TableInfo *table(SelectStmt *select, std::string_view written) {
        const std::string_view inQuery(select->start, text.data() + text.size() - select->start);
        written = inQuery.substr(inQuery.find(written), written.size());
        const size_t space = written.find(' ');
        auto added = make<TableInfo>(nullptr, select, make<CodeUnit>(nullptr, nullptr, written.substr(0, space)));
        if (space != written.npos)
            added->setAlias(make<CodeUnit>(nullptr, nullptr, written.substr(space + 1)));
        select->addTable(added);
        return added;
    }

    uint32_t offsetAfter(std::string_view part) const { return static_cast<uint32_t>(text.find(part) + part.size()); }

    /** Returns the completions after `part`, each followed by a space. */
    std::string namesAfter(std::string_view part, const char *word = nullptr) {
        std::string names;
        for (const PossibleIdent *record : findPossibleIdents(word, offsetAfter(part)))
            names.append(record->name != nullptr ? record->name : "-").append(" ");
        return names;
    }

    using ZerudParser::findIdentInTokens;
    bool parse(const char *, uint64_t) override { return false; }
    bool parse(const char *) override { return false; }

private:
    const TokenList *getTokenStream() const override { return this; }
    size_t size() const override { return words.size(); }
    std::string_view at(size_t index) const override { return words[index]; }
    bool isHidden(size_t index) const override { return words[index] == " "; }
    bool beginsTable(size_t index) const override { return index > 1 && words[index - 2] == "FROM"; }

    std::string text;
    std::vector<std::string_view> words;
};
