#include "grammars/oracle/OpenBlocks.h"

namespace oracle {

void OpenBlocks::follow(TokenType keyword, TokenType nextKeyword, bool startsLine) {
    const bool isFirst = place == Place::Start;
    const bool isKind = isFirst || place == Place::Options;
    const bool inHeader = place == Place::Header || place == Place::TriggerHeader;
    // Not in SELECT begin FROM t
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
            open(true);
        break;
    case KEY_COMPOUND:
        if (place == Place::TriggerHeader)
            open(false);
        break;
    case KEY_DECLARE:
        if (mayOpen)
            open(true);
        break;
    case KEY_BEGIN:
        if (mayOpen)
            begin();
        break;
    case KEY_END: // that of a CASE expression is never first
        if (isFirst && !Words.blockWords.has(nextKeyword))
            close();
        break;
    default:
        if (isKind && (CreateOptions.has(keyword) || keyword == KEY_TYPE))
            place = Place::Options;
        else if (isFirst && isEmpty() && Words.blockWords.has(keyword)) // an IF or a loop without a block around it
            open(false);
    }
}

void OpenBlocks::open(bool withDeclarations) {
    ++depth;
    inDeclarations = inDeclarations << 1 | withDeclarations;
    place = Place::Start;
}

void OpenBlocks::begin() {
    // BEGIN goes on with the declarations before it, unless it is that of a program whose IS is missing.
    if ((inDeclarations & 1) != 0 && place != Place::Header)
        close();
    open(false);
}

void OpenBlocks::close() {
    depth -= !isEmpty();
    inDeclarations >>= 1;
}

} // namespace oracle
