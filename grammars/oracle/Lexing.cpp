#include "grammars/oracle/Lexing.h"

#include <algorithm>

#include "grammars/oracle/ClientCommands.h"

namespace oracle {

static std::string_view afterComments(std::string_view text) {
    return ::afterComments(text, DashComments | BlockComments);
}

// ---- lines for the client

void endStatement(pANTLR3_LEXER lexer, Script &script) {
    script.statementStart = textAhead(lexer).data();
    script.hasWord = false;
    script.blocks.endStatement();
}

/** True when nothing but comments stands between the last statement and the token. */
static bool startsStatement(pANTLR3_LEXER lexer, Script &script) {
    std::string_view before = textBefore(lexer);
    if (script.statementStart != nullptr)
        before.remove_prefix(script.statementStart - before.data());
    std::string_view rest = afterComments(before);
    script.statementStart = matched(lexer).data() - rest.size();
    return rest.empty();
}

/**
 * In PL/SQL the words of commands are names. Below a block that lacks its END, a remark or SET still counts if it is
 * not indented and no code reads like it, as `prompt VARCHAR2(9)`, `prompt t.a%TYPE` and `pause(1)` do.
 */
static bool isCommandInBlock(pANTLR3_LEXER lexer) {
    const std::string_view word = matched(lexer);
    if (!isNameCharacter(word[0]))
        return true;
    if (!(isRemarkCommand(word) || isWord(word, "SET")) || !startsLine(lexer))
        return false;
    std::string_view line = textAhead(lexer).substr(0, textAhead(lexer).find_first_of("\r\n"));
    if (line.find(';') != line.npos || line.find(":=") != line.npos)
        return false;
    line = afterComments(line);
    const std::string_view afterType = afterComments(line.substr(firstWord(line).size()));
    return !afterType.empty() && afterType[0] != '(' && afterType[0] != '.' && afterType[0] != '%';
}

/** Skips the command to the client that the token begins, if it does. */
static bool skipClientCommand(pANTLR3_LEXER lexer, Script &script) {
    const Command command = script.hasWord ? Command::None : commandOf(matched(lexer));
    if (command == Command::None || !startsStatement(lexer, script))
        return false;
    const bool isAssigned = ::afterComments(textAhead(lexer), 0).substr(0, 2) == ":="; // a := 1
    if (isAssigned || (!script.blocks.isEmpty() && !isCommandInBlock(lexer)))
        return false;
    skipTo(lexer, afterCommand(command, textAhead(lexer)));
    endStatement(lexer, script);
    return true;
}

TokenType readExclamation(pANTLR3_LEXER lexer, Script &script) {
    if (!skipClientCommand(lexer, script))
        return readOperator(lexer);
    keepIf(lexer, false);
    return SL_COMMENT;
}

TokenType readSlash(pANTLR3_LEXER lexer, Script &script) {
    // An indented one may be a division.
    bool isFirst = startsLine(lexer) || (endsAtLineStart(textBefore(lexer)) && startsStatement(lexer, script));
    if (!isFirst || !startsAtLineEnd(textAhead(lexer)))
        return SOLIDUS;
    endStatement(lexer, script);
    script.blocks = {};
    return END_OF_BATCH;
}

// ---- conditional compilation

static bool isDirective(std::string_view word) {
    return isOneOf(word, {"$IF", "$THEN", "$ELSIF", "$ELSE", "$END", "$ERROR"});
}

/** The text after the string, quoted name, comment, word or other character that it starts with. */
static std::string_view afterToken(std::string_view text) {
    const std::string_view word = firstWord(text);
    if (isOneOf(word, {"Q", "NQ"}) && text.substr(word.size(), 1) == "'")
        return afterOwnQuotes(text.substr(word.size()));
    if (text[0] == '\'' || text[0] == '"')
        return afterQuoted(text.substr(1), text[0]);
    if (text.substr(0, 2) == "--")
        return fromLineBreak(text);
    if (text.substr(0, 2) == "/*")
        return after(text.substr(2), "*/");
    return text.substr(std::max<size_t>(word.size(), 1));
}

/**
 * The text after `closer`. While that is still to be typed, the directive ends with its line. So it does in text that
 * has been searched in vain before, which keeps the time linear wherever the lexer reads quotes in another way.
 */
static std::string_view afterDirective(std::string_view text, std::string_view closer, Script &script) {
    const char *const end = text.data() + text.size();
    const bool wasSearched = script.searchedTo != nullptr && text.data() <= script.searchedTo;
    std::string_view lineEnd;
    for (; !text.empty() && text[0] != ';'; text = afterToken(text)) {
        const std::string_view word = firstWord(text);
        if (isWord(word, closer))
            return text.substr(word.size());
        if (isDirective(word))
            break;
        if (lineEnd.empty() && (text[0] == '\n' || text[0] == '\r')) {
            if (wasSearched)
                return text;
            lineEnd = text;
        }
    }
    if (lineEnd.empty())
        return text;
    script.searchedTo = end - text.size();
    return lineEnd;
}

/** Skips the directive that the word begins, if it does. What stands in the branches of $IF is read as usual. */
static bool skipDirective(pANTLR3_LEXER lexer, Script &script) {
    const std::string_view word = matched(lexer);
    if (word[0] != '$' || !isDirective(word))
        return false;
    if (isOneOf(word, {"$IF", "$ELSIF", "$ERROR"}))
        skipTo(lexer, afterDirective(textAhead(lexer), isWord(word, "$ERROR") ? "$END" : "$THEN", script));
    return true;
}

// ---- words

static void followWord(pANTLR3_LEXER lexer, TokenType keyword, Script &script) {
    const bool needsNext = keyword == KEY_CREATE || keyword == KEY_END;
    const TokenType nextKeyword = needsNext ? Vocabulary.typeOf(firstWord(afterComments(textAhead(lexer)))) : 0;
    script.blocks.follow(keyword, nextKeyword, keyword != 0 && endsAtLineStart(textBefore(lexer)));
    script.hasWord = true;
}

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
    if (skipDirective(lexer, script) || skipClientCommand(lexer, script)) {
        keepIf(lexer, false);
        return SL_COMMENT;
    }
    const TokenType type = typeOfWord(lexer, Vocabulary, Words);
    const TokenType keyword = characterBefore(lexer) == '.' ? 0 : Vocabulary.typeOf(matched(lexer));
    followWord(lexer, keyword, script);
    // In `BEGIN .p;` the package is still to be typed, and BEGIN does not take its place.
    const bool isBeforePeriod = keyword == KEY_BEGIN && afterComments(textAhead(lexer)).substr(0, 1) == ".";
    return isBeforePeriod && characterAhead(lexer) != '.' ? keyword : type;
}

TokenType readColon(pANTLR3_LEXER lexer) {
    if (characterAhead(lexer) == '"') {
        readQuotedAhead(lexer);
        return VARIABLE;
    }
    if (!isNameCharacter(characterAhead(lexer)))
        return readOperator(lexer);
    skipWhile(lexer, isNameCharacter);
    return IDENT;
}

void readLink(pANTLR3_LEXER lexer, Script &script) {
    const char first = characterAhead(lexer);
    if (skipClientCommand(lexer, script)) {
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
        return readOperator(lexer);
    const size_t closer = text.find_first_not_of(BlanksOfLine, name.data() + name.size() - text.data());
    if (closer == text.npos || text.substr(closer, 2) != ">>")
        return readOperator(lexer);
    skipTo(lexer, text.substr(closer + 2));
    return LABEL;
}

} // namespace oracle
