#pragma once

/* Everything that the actions of a tree walker use. Every tree grammar includes it, even if imported. */

#include "frame/runtime/NodeStream.h"
#include "grammars/common/CommonVocabulary.h"
#include "grammars/support/ModelBuilder.h"
#include "grammars/support/Nesting.h"
#include "grammars/support/QuotedBody.h"
#include "grammars/support/Recovery.h"
