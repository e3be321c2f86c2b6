#include "grammars/support/Word.h"

bool Word::touchesPrevious() const {
    std::string_view before = previous().text();
    return !before.empty() && before.data() + before.size() == text().data();
}
