#include "grammars/oracle/OpenBlocks.h"

namespace oracle {

void OpenBlocks::addWord(TokenType keyword, TokenType nextKeyword, bool startsLine) {
    const bool isFirst = place == Place::Start;
    const bool isKind = isFirst || place == Place::Options;
    const bool inHeader = place == Place::Header || place == Place::TriggerHeader;
    // The BEGIN of `SELECT begin FROM t` does not open a block.
    const bool mayOpen = isFirst || inHeader || startsLine || !isEmpty();
    if (isKind)
        place = Place::Elsewhere;

    switch (keyword) {
    case KEY_CREATE: // not in GRANT CREATE PROCEDURE
        if (isFirst || startsLine || (nextKeyword == KEY_OR && !inHeader)) {
            *this = {};
            place = Place::Options;
        }
        break;
    case KEY_PROCEDURE:
    case KEY_FUNCTION: // not in DROP PROCEDURE p
        if (isKind || !isEmpty())
            place = Place::Header;
        break;
    case KEY_PACKAGE:
    case KEY_BODY:
    case KEY_TRIGGER:
        if (isKind && isEmpty())
            place = keyword == KEY_TRIGGER ? Place::TriggerHeader : Place::Header;
        break;
    case KEY_IS:
    case KEY_AS:
        if (place == Place::Header)
            open(Section::Declarations);
        break;
    case KEY_COMPOUND:
        if (place == Place::TriggerHeader)
            open(Section::Statements);
        break;
    case KEY_DECLARE:
        if (mayOpen)
            open(Section::Declarations);
        break;
    case KEY_BEGIN:
        if (mayOpen)
            begin();
        break;
    case KEY_END: // the END of a CASE expression never starts a statement
        if (isFirst && !Words.blockWords.has(nextKeyword))
            close();
        break;
    default:
        if (isKind && (CreateOptions.has(keyword) || keyword == KEY_TYPE))
            place = Place::Options;
        else if (isFirst && isEmpty() && Words.blockWords.has(keyword)) // an IF or a loop outside any block
            open(Section::Statements);
    }
}

void OpenBlocks::open(Section first) {
    ++depth;
    inDeclarations = inDeclarations << 1 | (first == Section::Declarations);
    place = Place::Start;
}

void OpenBlocks::begin() {
    // BEGIN continues the block of the declarations before it, unless it belongs to a program whose IS is missing.
    if ((inDeclarations & 1) != 0 && place != Place::Header)
        close();
    open(Section::Statements);
}

void OpenBlocks::close() {
    depth -= !isEmpty();
    inDeclarations >>= 1;
}

} // namespace oracle
