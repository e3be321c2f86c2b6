#pragma once

#include <cstdint>

namespace postgresql {

/** Syntax that old servers lack. Each value is the first server version that has the feature; 80400 is 8.4. */
enum class Feature : int32_t {
    DeleteUsing = 80100,   ///< `DELETE FROM t USING u`
    TargetAlias = 80200,   ///< `UPDATE t x`, `DELETE FROM t x`
    SetColumnList = 80200, ///< `UPDATE t SET (a, b) = (1, 2)`
    WithClause = 80400,    ///< `WITH c AS (...) SELECT`
    WindowClause = 80400,  ///< `WINDOW w AS (...)`
    CaseStatement = 80400  ///< `CASE ... END CASE` in PL/pgSQL
};

constexpr bool versionSupports(int32_t version, Feature feature) {
    return version >= static_cast<int32_t>(feature);
}

} // namespace postgresql
