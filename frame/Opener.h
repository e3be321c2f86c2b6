#pragma once

#include "frame/text/Quotes.h"

class ZerudParser;

/** What opens a string. */
struct Opener {
    Quoting quoting = Quoting::None;
    size_t length = 0;
};

/** Tells what opens `literal`, whose quotes are one character wide. It is called with an arena in use. */
using FindOpener = Opener (*)(ZerudParser &owner, std::string_view literal);
