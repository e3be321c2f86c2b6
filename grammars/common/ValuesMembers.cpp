#include "grammars/common/ValuesMembers.h"

#include "frame/text/ScriptText.h"

/** Returns the word after the rows of `VALUES (1), (2)` or `VALUES ROW(1), ROW(2)`. */
static const Word &afterRows(const Word &values) {
    const Word *word = &values.next();
    while (word->opensPair() || word->is(COMMA) || isWord(word->text(), "ROW"))
        word = &word->after();
    return *word;
}

static bool isMember(const Word &values, const WordSets &sets) {
    const Word *before = &values.previous();
    const Word *after = &afterRows(values);
    while (after->closesPair() && &after->partner() == before) {
        before = &before->previous();
        after = &after->next();
    }
    if (before->spellsOneOf(sets.setOptions))
        before = &before->previous();
    return before->spellsOneOf(sets.setOperators) || (before->is(LPAREN) && after->spellsOneOf(sets.setOperators));
}

void markValuesMembers(WordRange words, const Neighbours &neighbours) {
    for (Word &word : words) {
        if (!word.spells(KEY_VALUES) || !word.previous().is(LPAREN) || !isMember(word, neighbours.sets))
            continue;
        word.setTypeToKeyword();
        for (Word *open = &word.previous(); open->is(LPAREN); open = &open->previous())
            open->mark(LeadsToQuery);
    }
}
