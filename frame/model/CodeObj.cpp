#include "frame/model/CodeObj.h"

void CodeObj::adoptNames(CodeUnit *name, std::vector<CodeUnit *> parts, CodeUnit *alias) {
    this->name = name;
    this->alias = alias;
    this->parts.assign(parts.begin(), parts.end());
    if (name != nullptr)
        name->setParent(this);
    if (alias != nullptr)
        alias->setParent(this);
    for (CodeUnit *part : parts)
        part->setParent(this);
}
