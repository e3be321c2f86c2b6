#pragma once

#include <string_view>

namespace oracle {

/** The kinds of commands that the command-line client runs itself. They differ in where the command ends. */
enum class Command {
    None,      ///< not a command
    Arguments, ///< ends at a semicolon outside quotes, or at the end of the line: `DESC t`
    Block,     ///< takes arguments, but a block after it is read as PL/SQL: `EXEC BEGIN a; b; END;`
    Shell,     ///< a semicolon belongs to the shell command, unless SQL follows it: `HOST cd a; ls`
    Message,   ///< the rest of the line is plain text: `PROMPT Don't panic; wait`
    Remark     ///< like a message, but a trailing hyphen does not continue it on the next line
};

/** Returns the kind of command that the word names, in full or abbreviated. */
Command commandOf(std::string_view word);

/** Returns the text after a command, given the text after its first word. A trailing hyphen continues the line. */
std::string_view afterCommand(Command command, std::string_view text);

} // namespace oracle
