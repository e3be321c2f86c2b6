#include "grammars/support/QuotedBody.h"

#include "frame/ParserState.h"
#include "frame/text/LexerText.h"

const Quotes &quotesOf(pANTLR3_LEXER lexer) {
    return stateOf(*static_cast<ZerudParser *>(lexer->rec->state->userp)).quotes;
}

bool skipString(pANTLR3_LEXER lexer, Quoting quoting) {
    const Quotes &quotes = quotesOf(lexer);
    std::string_view inside = quotes.afterOpener(textFromToken(lexer));
    std::string_view closer = quotes.findCloser(inside, quoting);
    if (closer.empty())
        return skipTo(lexer, {});
    return skipTo(lexer, inside.substr(closer.data() + closer.size() - inside.data()));
}

void adoptQuotedBody(ZerudParser *owner, CompoundStmt *program, std::string_view literal) {
    owner->quotedStringParse(literal.data(), literal.size());
    for (CodeScope *stmt : owner->getQuotedStringStmts()) {
        stmt->setParent(program);
        program->addStatement(stmt);
    }
}
