#pragma once

#include <map>
#include <string>

#include "Case.h"

/**
 * What a case can ask. Each file of `tests/questions/` holds one and makes it known with a static object:
 *
 *     static Question complete("complete", [](const Case &asked) { ...; return answer; });
 *
 * An answer is text, each line with its line break.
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
