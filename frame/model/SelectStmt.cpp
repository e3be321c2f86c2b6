#include "frame/model/SelectStmt.h"

const std::vector<CodeObj *> &SelectStmt::outputColumns() const {
    const SelectStmt *select = this;
    while (select->columnList.empty() && select->collected) {
        // The first query of a UNION names the columns of all.
        auto first = select->items.empty() ? nullptr : as<SelectStmt>(select->items.front());
        if (first == nullptr)
            break;
        select = first;
    }
    return select->columnList.empty() ? select->items : select->columnList;
}
