#include "grammars/oracle/Lexing.h"

#include <algorithm>

namespace oracle {

static std::string_view behindComments(std::string_view text) {
    return ::behindComments(text, DashComments | BlockComments);
}

// ---- lines for the client

void endStatement(pANTLR3_LEXER lexer, Script &script) {
    script.statementStart = textAhead(lexer).data();
}

/** True when nothing but comments stands between the last statement and the token. */
static bool startsStatement(pANTLR3_LEXER lexer, Script &script) {
    std::string_view before = textBefore(lexer);
    if (script.statementStart != nullptr)
        before.remove_prefix(script.statementStart - before.data());
    std::string_view rest = behindComments(before);
    script.statementStart = matched(lexer).data() - rest.size();
    return rest.empty();
}

/** True for SET and @. For the client's other commands only outside of PL/SQL, where no procedure has their names. */
static bool isClientCommand(std::string_view word, const Script &script) {
    return isOneOf(word, {"SET", "@"}) ||
           (!script.inUnit && isOneOf(word, {"ACCEPT", "COL", "COLUMN", "CONNECT", "DEFINE", "EXEC", "EXECUTE", "SHOW",
                                             "SPOOL", "UNDEFINE", "VAR", "VARIABLE", "WHENEVER"}));
}

/** Skips the line of a remark or of a command to the client, if the token begins one. */
static bool skipClientLine(pANTLR3_LEXER lexer, Script &script) {
    const bool isCommand = isClientCommand(matched(lexer), script);
    if (!(isCommand || isRemarkCommand(matched(lexer))) || !startsStatement(lexer, script))
        return false;
    const std::string_view ahead = textAhead(lexer);
    const std::string_view words = ahead.substr(0, ahead.find_first_of(";\r\n"));
    const bool hasSemicolon =
        characterAhead(lexer, words.size()) == ';' && std::count(words.begin(), words.end(), '\'') % 2 == 0;
    // prompt VARCHAR2(9);    prompt := 'a'    pause(1)
    const bool mayBeCode =
        hasSemicolon || words.find(":=") != words.npos || characterAhead(lexer) == '(' || characterAhead(lexer) == '.';
    if (isCommand ? hasSemicolon : script.inUnit && mayBeCode)
        return false;
    skipLine(lexer);
    endStatement(lexer, script);
    return true;
}

TokenType readSlash(pANTLR3_LEXER lexer, Script &script) {
    // An indented one may be a division.
    bool isFirst = startsLine(lexer) || (endsAtLineStart(textBefore(lexer)) && startsStatement(lexer, script));
    if (!isFirst || !startsAtLineEnd(textAhead(lexer)))
        return SOLIDUS;
    endStatement(lexer, script);
    script.inUnit = false;
    return END_OF_BATCH;
}

// ---- conditional compilation

static bool isDirective(std::string_view word) {
    return isOneOf(word, {"$IF", "$THEN", "$ELSIF", "$ELSE", "$END", "$ERROR"});
}

/** The text behind `closer`. While that is still to be typed, the directive ends with its line. */
static std::string_view behindDirective(std::string_view text, std::string_view closer) {
    std::string_view lineEnd;
    while (!text.empty() && text[0] != ';') {
        const std::string_view word = firstWord(text);
        if (isWord(word, closer))
            return text.substr(word.size());
        if (isDirective(word))
            break;
        if (lineEnd.empty() && (text[0] == '\n' || text[0] == '\r'))
            lineEnd = text;
        if (text[0] == '\'')
            text = behindQuoted(text.substr(1), '\'');
        else if (text.substr(0, 2) == "--")
            text = fromLineBreak(text);
        else if (text.substr(0, 2) == "/*")
            text = behind(text.substr(2), "*/");
        else
            text.remove_prefix(std::max<size_t>(word.size(), 1));
    }
    return lineEnd.empty() ? text : lineEnd;
}

/** Skips the directive that the word begins, if it does. What stands in the branches of $IF is read as usual. */
static bool skipDirective(pANTLR3_LEXER lexer) {
    const std::string_view word = matched(lexer);
    if (word[0] != '$' || !isDirective(word))
        return false;
    if (isOneOf(word, {"$IF", "$ELSIF", "$ERROR"}))
        skipTo(lexer, behindDirective(textAhead(lexer), isWord(word, "$ERROR") ? "$END" : "$THEN"));
    return true;
}

// ---- words

TokenType readWordOrString(pANTLR3_LEXER lexer, Script &script) {
    skipWhile(lexer, isNameCharacter);
    if (opensOwnQuotes(lexer)) {
        keepIf(lexer, skipOwnQuotes(lexer));
        return STRING;
    }
    if (characterAhead(lexer) == '\'' && isOneOf(matched(lexer), {"N", "X", "B"})) {
        readQuotedAhead(lexer);
        return STRING;
    }
    if (skipDirective(lexer) || skipClientLine(lexer, script)) {
        keepIf(lexer, false);
        return SL_COMMENT;
    }
    script.inUnit = script.inUnit || isOneOf(matched(lexer), {"DECLARE", "BEGIN", "PROCEDURE", "FUNCTION", "PACKAGE"});
    return typeOfWord(lexer, Vocabulary, Words);
}

TokenType readColon(pANTLR3_LEXER lexer) {
    if (characterAhead(lexer) == '"') {
        readQuotedAhead(lexer);
        return VARIABLE;
    }
    if (!isNameCharacter(characterAhead(lexer)))
        return readSign(lexer);
    skipWhile(lexer, isNameCharacter);
    return IDENT;
}

void readLink(pANTLR3_LEXER lexer, Script &script) {
    const char first = characterAhead(lexer);
    if (skipClientLine(lexer, script)) {
        keepIf(lexer, false);
    } else if (first == '"') {
        readQuotedAhead(lexer);
    } else if (isNameCharacter(first)) {
        skipWhile(lexer, [](char c) { return isNameCharacter(c) || c == '.' || c == '@'; });
    } else {
        keepIf(lexer, false);
    }
}

std::string_view nameOfLabel(std::string_view text) {
    if (text.substr(0, 2) != "<<")
        return {};
    const auto first = std::find_if(text.begin() + 2, text.end(), [](char c) { return c != ' ' && c != '\t'; });
    const auto end = std::find_if(first, text.end(), [](char c) { return !isNameCharacter(c) && c != '"'; });
    return text.substr(first - text.begin(), end - first);
}

TokenType readLess(pANTLR3_LEXER lexer) {
    std::string_view text = textFromToken(lexer);
    const std::string_view name = nameOfLabel(text);
    if (name.empty())
        return readSign(lexer);
    const size_t closer = text.find_first_not_of(BlanksOfLine, name.data() + name.size() - text.data());
    if (closer == text.npos || text.substr(closer, 2) != ">>")
        return readSign(lexer);
    skipTo(lexer, text.substr(closer + 2));
    return LABEL;
}

} // namespace oracle
