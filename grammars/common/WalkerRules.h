#pragma once

/* All that the actions of a walker's rules use. Each tree grammar includes it, an imported one too. */

#include "grammars/common/CommonVocabulary.h"
#include "grammars/support/ModelBuilder.h"
#include "grammars/support/Nesting.h"
#include "grammars/support/QuotedBody.h"
#include "grammars/support/Recovery.h"
#include "grammars/support/TreeWalk.h"
#include "grammars/support/Word.h"
