#include "SQLSplitter/MySQL/MySQLStatement.h"

#include "SQLSplitter/ScriptText.h"

void MySQLStatement::takeWord(std::string_view word, std::string_view before) {
    switch (place) {
    case Start:
    case Other:
        // A statement before that lacks its delimiter must not hide a program.
        place = isWord(word, "CREATE") || (place == Start && isWord(word, "ALTER")) ? BehindCreate : Other;
        break;
    case BehindCreate:
    case BehindDefiner:
        takeKind(word);
        break;
    case InHead:
        if (isWord(word, endOfHead))
            place = BeforeBody;
        else if (parentheses == 0 && isWord(word, "BEGIN") && body.opensBlock(word))
            place = InBody; // The head is not complete yet.
        break;
    case BeforeBody:
        if (parentheses > 0)
            break;
        if (body.opensBlock(word))
            place = InBody;
        else if (isFunction ? isWord(word, "RETURN") : startsPlainStatement(word))
            place = Other;
        break;
    case InBody:
        body.takeWord(word, before);
        if (body.isClosed()) {
            place = Other;
            takeWord(word, before);
        }
        break;
    }
}

void MySQLStatement::takeKind(std::string_view word) {
    isFunction = isWord(word, "FUNCTION");
    endOfHead = isFunction || isWord(word, "PROCEDURE") ? ")"
                : isWord(word, "TRIGGER")               ? "ROW"
                : isWord(word, "EVENT")                 ? "DO"
                                                        : "";
    if (!endOfHead.empty()) {
        place = InHead;
        parentheses = 0;
    } else if (isWord(word, "DEFINER")) {
        place = BehindDefiner;
    } else if (place == BehindDefiner ? isWord(word, "VIEW") : !isOneOf(word, {"OR", "REPLACE", "AGGREGATE"})) {
        place = Other;
    }
}

void MySQLStatement::takeSymbol(char symbol) {
    if (place == InBody) {
        body.takeSymbol(symbol);
    } else if (symbol == '(') {
        ++parentheses;
    } else if (symbol == ')' && parentheses > 0 && --parentheses == 0 && place == InHead && endOfHead == ")") {
        place = BeforeBody;
    }
}

bool MySQLStatement::holdsDelimiter(std::string_view delimiter) {
    // Other delimiters are there to end the statement behind its body.
    bool inBody = delimiter == ";" && place == InBody && body.holdsSemicolon();
    return inBody || inVersionComment;
}
