#pragma once

#include <string>

#include <ZerudParser.h>
#include <ZerudSplitter.h>

/** Prints what the editor knows at the caret: names that fit, declared variables, the outline of a program. */
void showAnswers(ZerudParser &parser, const std::string &sql, size_t caret);

/** Prints the statements, each line with its number, with a blank line after each statement. */
void showStatements(ZerudSplitter &splitter, const std::string &script);
