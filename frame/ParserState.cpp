#include "frame/ParserState.h"

#include "frame/queries/Outline.h"
#include "frame/queries/Records.h"

// Defined out of line so that the grammars, which include the header, do not depend on the query classes.
ParserState::ParserState() = default;
ParserState::~ParserState() = default;
