#include <malloc.h>

#include <algorithm>
#include <memory>

#include <ZerudParser.h>
#include <benchmark/benchmark.h>

#include "../tests/Cost.h"
#include "repeated.h"

// Measures what an editor does on each keystroke: parse the text, then complete after the period in its last statement.

/** About 1 KB of statements that are valid in every dialect. */
static const char *const queries = R"(
SELECT c.id, c.name, SUM(l.quantity * l.price) AS total
FROM orders o
INNER JOIN customers c ON c.id = o.customer_id
LEFT JOIN order_lines l ON l.order_id = o.id AND l.cancelled = 0
WHERE o.status IN ('open', 'paid') AND o.placed_on >= '2024-01-01'
GROUP BY c.id, c.name
HAVING SUM(l.quantity * l.price) > 1000
ORDER BY total DESC;

-- products that nobody has bought
SELECT p.sku, CASE WHEN p.price < 10 THEN 'cheap' ELSE 'dear' END AS class
FROM products p
WHERE NOT EXISTS (SELECT 1 FROM order_lines l WHERE l.product_id = p.id);

UPDATE stock SET quantity = quantity - 1, changed_by = 'shop' WHERE product_id = 4711 AND quantity > 0;

INSERT INTO totals (day, total) SELECT s.day, SUM(s.amount) FROM sales s GROUP BY s.day;

SELECT t.shop, t.total FROM (SELECT shop, SUM(total) AS total FROM totals GROUP BY shop) t WHERE t.total > 0;
)";

struct Server {
    const char *name;
    ConnType kind;
    int32_t version;
    std::string sample = queries; ///< the SQL that is repeated to build the input
};

static std::string withoutSemicolons(std::string text) {
    text.erase(std::remove(text.begin(), text.end(), ';'), text.end());
    return text;
}

static std::string inQuotedBody(const std::string &text) {
    return "CREATE FUNCTION f(p INT) RETURNS INT LANGUAGE SQL AS $$" + text + "$$;\n";
}

/** Returns the resident memory of the process. The statistics of malloc would miss the arenas, which use mmap. */
static double residentMemory() {
    malloc_trim(0);
    return memoryStatus("VmRSS");
}

static void parseAndComplete(benchmark::State &state, const Server &server) {
    const std::string text = repeated(server.sample, state.range(0)) + "SELECT x. FROM zz x";
    const auto caret = static_cast<uint32_t>(text.rfind("x. ") + 2);
    const double before = residentMemory();
    std::unique_ptr<ZerudParser> parser(ZerudParser::NewParser(server.kind));
    parser->setVersion(server.version);
    if (!parser->parse(text.data(), text.size()) || parser->findPossibleIdents(caret).size() != 1)
        state.SkipWithError("no answer");
    state.counters["held/char"] = (residentMemory() - before) / text.size();

    for (auto _ : state) {
        parser->parse(text.data(), text.size());
        benchmark::DoNotOptimize(parser->findPossibleIdents(caret));
    }
    state.SetBytesProcessed(state.iterations() * text.size());
}

static const bool registered = [] {
    static const Server servers[] = {
        {"MySQL", ConnMySQL, 80000},
        {"PostgreSQL", ConnPostgreSQL, 150000},
        {"Oracle", ConnOracle, 190000},
        {"SQLite", ConnSQLite, 34500},
        {"MSSQL", ConnMSSQL, 160000},
        {"Snowflake", ConnSnowflake, 80000},
        {"MSSQLWithoutSemicolons", ConnMSSQL, 160000, withoutSemicolons(queries)},
        {"PostgreSQLBodies", ConnPostgreSQL, 150000, inQuotedBody(queries)},
        {"SnowflakeBodies", ConnSnowflake, 80000, inQuotedBody(queries)},
    };
    for (const Server &server : servers) {
        benchmark::RegisterBenchmark(("Parse/" + std::string(server.name)).c_str(), parseAndComplete, server)
            ->Unit(benchmark::kMillisecond)
            ->Arg(1000)
            ->Arg(100000)
            ->Arg(1000000);
    }
    return true;
}();
