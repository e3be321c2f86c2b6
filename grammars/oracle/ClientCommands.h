#pragma once

#include <string_view>

namespace oracle {

/** What follows a command of the client on its line, which tells where the command ends. */
enum class Command {
    None,      ///< the word is no command
    Arguments, ///< it ends at a semicolon outside of quotes, or with its line: `DESC t`
    Shell,     ///< a semicolon is the shell's, unless SQL follows: `HOST cd a; ls`
    Message,   ///< plain text: `PROMPT Don't panic; wait`
    Remark     ///< plain text that no hyphen continues
};

/** The command that the word names, in full or abbreviated. */
Command commandOf(std::string_view word);

/** The text after a command; `text` starts after its first word. A line that ends with a hyphen goes on below. */
std::string_view afterCommand(Command command, std::string_view text);

} // namespace oracle
