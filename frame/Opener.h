#pragma once

#include "frame/text/Quotes.h"

class ZerudParser;

/** The opening delimiter of a string literal: its quoting style and its length. */
struct Opener {
    Quoting quoting = Quoting::None;
    size_t length = 0;
};

/**
 * Returns the opening delimiter of `literal`, in which quotes must not be escaped for any enclosing string. The caller
 * must have an `Arena::Use` active.
 */
using FindOpener = Opener (*)(ZerudParser &owner, std::string_view literal);
