#include "grammars/support/Word.h"

bool Word::touchesPrevious() const {
    const Word &before = previous();
    return !before.text().empty() && !text().empty() && before.token->last() + 1 == token->first();
}
