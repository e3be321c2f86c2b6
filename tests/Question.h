#pragma once

#include <map>
#include <string>

#include "Case.h"

/**
 * A question that a case can ask the library. The files in `tests/questions/` register them with static objects:
 *
 *     static Question complete("complete", [](const Case &asked) { ...; return answer; });
 *
 * The answer is text in which every line ends with a line break.
 */
class Question {
public:
    using Answer = std::string (*)(const Case &);

    Question(const std::string &name, Answer answer) { all()[name] = answer; }

    static std::map<std::string, Answer> &all() {
        static std::map<std::string, Answer> questions;
        return questions;
    }
};
