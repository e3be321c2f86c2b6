/*
 * Links an object with its names in both directions.
 */
#include "frame/model/CodeObj.h"

void CodeObj::adoptNames(CodeUnit *name, const std::vector<CodeUnit *> &parts, CodeUnit *alias) {
    this->name = name;
    this->alias = alias;
    this->parts.assign(parts.begin(), parts.end());
    for (CodeUnit *unit : {name, alias}) {
        if (unit != nullptr)
            unit->setParent(this);
    }
    // An empty list is fine, but an entry must not be null.
    for (CodeUnit *part : parts)
        part->setParent(this);
}
