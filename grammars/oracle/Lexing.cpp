#include "grammars/oracle/Lexing.h"

#include <algorithm>

#include "grammars/oracle/ClientCommands.h"

namespace oracle {

static std::string_view afterComments(std::string_view text) {
    return ::afterComments(text, DashComments | BlockComments);
}

static void dropToken(pANTLR3_LEXER lexer) {
    keepIf(lexer, /*isClosed=*/false);
}

// ---- client commands

void endStatement(pANTLR3_LEXER lexer, Script &script) {
    script.statementStart = textAhead(lexer).data();
    script.hasWord = false;
    script.blocks.endStatement();
}

/** True if only whitespace and comments separate the token from the previous statement. */
static bool startsStatement(pANTLR3_LEXER lexer, Script &script) {
    std::string_view before = textBefore(lexer);
    if (script.statementStart != nullptr)
        before.remove_prefix(script.statementStart - before.data());
    std::string_view rest = afterComments(before);
    script.statementStart = matched(lexer).data() - rest.size();
    return rest.empty();
}

/**
 * Inside PL/SQL the words of client commands are names. But the block may merely lack its END, so REMARK, PROMPT, PAUSE
 * and SET still count as commands if they are not indented and the line does not look like code, as
 * `prompt VARCHAR2(9)`, `prompt t.a%TYPE` and `pause(1)` do.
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

/** If the token begins a client command, skips the command and returns true. */
static bool skipClientCommand(pANTLR3_LEXER lexer, Script &script) {
    const Command command = script.hasWord ? Command::None : commandOf(matched(lexer));
    if (command == Command::None || !startsStatement(lexer, script))
        return false;
    const bool isAssigned = ::afterComments(textAhead(lexer), /*comments=*/0).substr(0, 2) == ":="; // a := 1
    if (isAssigned || (!script.blocks.isEmpty() && !isCommandInBlock(lexer)))
        return false;
    skipTo(lexer, afterCommand(command, textAhead(lexer)));
    endStatement(lexer, script);
    return true;
}

TokenType readExclamation(pANTLR3_LEXER lexer, Script &script) {
    if (!skipClientCommand(lexer, script))
        return readOperator(lexer);
    dropToken(lexer);
    return SL_COMMENT;
}

TokenType readSlash(pANTLR3_LEXER lexer, Script &script) {
    // An indented slash inside a statement is a division.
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

/** Returns the text without its first string, quoted name, comment, word or other character. */
static std::string_view afterToken(std::string_view text) {
    const std::string_view word = firstWord(text);
    if (isOneOf(word, {"Q", "NQ"}) && text.substr(word.size(), 1) == "'")
        return afterCustomQuotes(text.substr(word.size()));
    if (text[0] == '\'' || text[0] == '"')
        return afterQuoted(text.substr(1), text[0]);
    if (text.substr(0, 2) == "--")
        return fromLineBreak(text);
    if (text.substr(0, 2) == "/*")
        return after(text.substr(2), "*/");
    return text.substr(std::max<size_t>(word.size(), 1));
}

/**
 * Returns the text after the word `closer`. If that word is missing, the directive ends at the end of its line. Text
 * that has already been searched without success is not searched beyond the line again, which keeps the time linear
 * even where this search and the lexer disagree about quotes.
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

/** If the token begins a directive, skips the directive and returns true. All branches of $IF are lexed as usual. */
static bool skipDirective(pANTLR3_LEXER lexer, Script &script) {
    const std::string_view word = matched(lexer);
    if (word[0] != '$' || !isDirective(word))
        return false;
    if (isOneOf(word, {"$IF", "$ELSIF", "$ERROR"}))
        skipTo(lexer, afterDirective(textAhead(lexer), isWord(word, "$ERROR") ? "$END" : "$THEN", script));
    return true;
}

// ---- words

static void trackBlocks(pANTLR3_LEXER lexer, TokenType keyword, Script &script) {
    const bool needsNext = keyword == KEY_CREATE || keyword == KEY_END;
    const TokenType nextKeyword = needsNext ? Vocabulary.typeOf(firstWord(afterComments(textAhead(lexer)))) : 0;
    script.blocks.addWord(keyword, nextKeyword, keyword != 0 && endsAtLineStart(textBefore(lexer)));
    script.hasWord = true;
}

TokenType readWordOrString(pANTLR3_LEXER lexer, Script &script) {
    skipWhile(lexer, isNameCharacter);
    if (opensCustomQuotes(lexer)) {
        keepIf(lexer, skipCustomQuotes(lexer));
        return STRING;
    }
    if (characterAhead(lexer) == '\'' && isOneOf(matched(lexer), {"N", "X", "B"})) {
        readQuotedAhead(lexer);
        return STRING;
    }
    if (skipDirective(lexer, script) || skipClientCommand(lexer, script)) {
        dropToken(lexer);
        return SL_COMMENT;
    }
    const TokenType type = typeOfWord(lexer, Vocabulary, Words);
    const TokenType keyword = characterBefore(lexer) == '.' ? 0 : Vocabulary.typeOf(matched(lexer));
    trackBlocks(lexer, keyword, script);
    // In `BEGIN .p;` the package name is missing. BEGIN stays a keyword and does not become the qualifier.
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
        dropToken(lexer);
    } else if (first == '"') {
        readQuotedAhead(lexer);
    } else if (isNameCharacter(first)) {
        skipWhile(lexer, [](char c) { return isNameCharacter(c) || c == '.' || c == '@'; });
    } else {
        dropToken(lexer);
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
    const size_t closer = text.find_first_not_of(InlineWhitespace, name.data() + name.size() - text.data());
    if (closer == text.npos || text.substr(closer, 2) != ">>")
        return readOperator(lexer);
    skipTo(lexer, text.substr(closer + 2));
    return LABEL;
}

} // namespace oracle
