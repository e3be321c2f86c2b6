#pragma once

#include <cstdint>

/** What an expression has opened so far and not closed yet. */
struct Unclosed {
    uint32_t lists;  ///< parentheses that nothing closes: a comma does not end the expression
    uint32_t cases;  ///< CASE without its END
    bool interval;   ///< INTERVAL without its unit
};
