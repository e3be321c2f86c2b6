#include "frame/ParserState.h"

#include "frame/queries/Outline.h"
#include "frame/queries/Records.h"

// Here, so that the grammars, which include the header, need not know the queries.
ParserState::ParserState() = default;
ParserState::~ParserState() = default;
