#include <malloc.h>

#include <fstream>
#include <memory>

#include <ZerudSplitter.h>
#include <benchmark/benchmark.h>

#include "../tests/Cost.h"
#include "repeated.h"

struct Script {
    const char *name;
    ConnType kind;
    const char *sample;
};

static void split(benchmark::State &state, const Script &script) {
    const std::string text = repeated(script.sample, 10000000);
    std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(script.kind));
    malloc_trim(0);
    std::ofstream("/proc/self/clear_refs") << 5; // Resets VmHWM, the peak resident memory.
    const double before = memoryStatus("VmRSS");
    splitter->splitStatements(text.data(), text.size());
    const double peak = memoryStatus("VmHWM") - before;
    state.counters["peak"] = benchmark::Counter(peak, benchmark::Counter::kDefaults, benchmark::Counter::kIs1024);
    state.counters["statements"] = static_cast<double>(splitter->statements().size());

    for (auto _ : state)
        splitter->splitStatements(text.data(), text.size());
    state.SetBytesProcessed(state.iterations() * text.size());
}

static const Script scripts[] = {
    {"MySQL", ConnMySQL, R"(
CREATE TABLE `loans` (
  `id` int unsigned NOT NULL AUTO_INCREMENT,
  `book` int NOT NULL COMMENT 'which; not when',
  PRIMARY KEY (`id`)
) ENGINE=InnoDB;
INSERT INTO `loans` VALUES (1,12,'It''s out'),(2,13,'back; at last'),(3,14,NULL);
DELIMITER $$
CREATE PROCEDURE lend(IN book INT)
BEGIN
  DECLARE free INT DEFAULT 0; -- how many are left
  SELECT COUNT(*) INTO free FROM copies c WHERE c.book = book AND c.lent = 0;
  IF free > 0 THEN
    UPDATE copies SET lent = 1 WHERE copies.book = book LIMIT 1;
  ELSE
    SIGNAL SQLSTATE '45000';
  END IF;
END$$
DELIMITER ;
SELECT b.title, CASE WHEN l.id IS NULL THEN 'in' ELSE 'out' END state FROM books b LEFT JOIN loans l ON l.book = b.id;
)"},
    {"PostgreSQL", ConnPostgreSQL, R"(
CREATE TABLE loans (
  id serial PRIMARY KEY,
  book integer NOT NULL REFERENCES books (id),
  note text DEFAULT 'which; not when'
);
INSERT INTO loans (book, note) VALUES (12, 'It''s out'), (13, 'back; at last'), (14, NULL);
CREATE OR REPLACE FUNCTION lend(wanted integer) RETURNS void AS $$
DECLARE
  free integer; -- how many are left
BEGIN
  SELECT count(*) INTO free FROM copies c WHERE c.book = wanted AND NOT c.lent;
  IF free = 0 THEN
    RAISE EXCEPTION 'none left';
  END IF;
  UPDATE copies SET lent = true WHERE book = wanted;
END;
$$ LANGUAGE plpgsql;
SELECT b.title, CASE WHEN l.id IS NULL THEN 'in' ELSE 'out' END AS state FROM books b LEFT JOIN loans l ON l.book = b.id;
)"},
    {"Oracle", ConnOracle, R"(
CREATE TABLE loans (
  id NUMBER(10) PRIMARY KEY,
  book NUMBER(10) NOT NULL,
  note VARCHAR2(100) DEFAULT 'which; not when'
);
INSERT INTO loans (id, book, note) VALUES (1, 12, 'It''s out');
CREATE OR REPLACE PACKAGE BODY library AS
  PROCEDURE lend(wanted IN NUMBER) IS
    free NUMBER; -- how many are left
  BEGIN
    SELECT COUNT(*) INTO free FROM copies c WHERE c.book = wanted AND c.lent = 0;
    IF free = 0 THEN
      raise_application_error(-20001, 'none left');
    END IF;
    UPDATE copies SET lent = 1 WHERE book = wanted;
  END lend;
END library;
/
SELECT b.title, CASE WHEN l.id IS NULL THEN 'in' ELSE 'out' END state FROM books b LEFT JOIN loans l ON l.book = b.id;
)"},
    {"SQLite", ConnSQLite, R"(
CREATE TABLE loans (
  id INTEGER PRIMARY KEY,
  book INTEGER NOT NULL,
  note TEXT DEFAULT 'which; not when'
);
INSERT INTO loans (book, note) VALUES (12, 'It''s out'), (13, 'back; at last'), (14, NULL);
CREATE TRIGGER lend AFTER INSERT ON loans WHEN NEW.book IS NOT NULL
BEGIN
  UPDATE copies SET lent = 1 WHERE book = NEW.book; -- every copy
  INSERT INTO log (what) VALUES ('lent');
END;
SELECT b.title, CASE WHEN l.id IS NULL THEN 'in' ELSE 'out' END state FROM books b LEFT JOIN loans l ON l.book = b.id;
)"},
    {"SQL Server", ConnMSSQL, R"(
CREATE TABLE loans (
  id INT IDENTITY(1, 1) PRIMARY KEY,
  book INT NOT NULL,
  note NVARCHAR(100) DEFAULT N'which; not when'
);
INSERT INTO loans (book, note) VALUES (12, N'It''s out'), (13, N'back; at last'), (14, NULL);
GO
CREATE PROCEDURE lend @wanted INT
AS
BEGIN
  DECLARE @free INT; -- how many are left
  SELECT @free = COUNT(*) FROM copies c WHERE c.book = @wanted AND c.lent = 0;
  IF @free = 0
    THROW 50000, 'none left', 1;
  ELSE
    UPDATE copies SET lent = 1 WHERE book = @wanted;
END
GO
SELECT b.title, CASE WHEN l.id IS NULL THEN 'in' ELSE 'out' END state FROM books b LEFT JOIN loans l ON l.book = b.id;
)"},
    {"Snowflake", ConnSnowflake, R"(
CREATE TABLE loans (
  id NUMBER AUTOINCREMENT,
  book NUMBER NOT NULL,
  note VARCHAR DEFAULT 'which; not when'
);
INSERT INTO loans (book, note) VALUES (12, 'It''s out'), (13, 'back; at last'), (14, NULL);
CREATE OR REPLACE PROCEDURE lend(wanted NUMBER) RETURNS VARCHAR LANGUAGE SQL AS
$$
DECLARE
  free NUMBER; -- how many are left
BEGIN
  SELECT COUNT(*) INTO :free FROM copies c WHERE c.book = :wanted AND c.lent = 0;
  IF (free = 0) THEN
    RETURN 'none left';
  END IF;
  UPDATE copies SET lent = 1 WHERE book = :wanted;
END;
$$;
SELECT b.title, CASE WHEN l.id IS NULL THEN 'in' ELSE 'out' END state FROM books b LEFT JOIN loans l ON l.book = b.id;
)"},
    {"MongoDB", ConnMongoDB, R"(
db.createCollection("loans");
db.loans.insertMany([
  { book: 12, note: "It's out" },
  { book: 13, note: 'back; at last', tags: ["a", "b"] }
]);
function lend(wanted) {
  var free = db.copies.countDocuments({ book: wanted, lent: false }); // how many are left
  if (free == 0) {
    print("none left");
  } else {
    db.copies.updateOne({ book: wanted }, { $set: { lent: true } });
  }
}
db.books.aggregate([{ $lookup: { from: "loans", localField: "_id", foreignField: "book", as: "loans" } }]);
)"},
    {"Redis", ConnRedis, R"(
SET book:12:title "A \"quoted\" title"
HSET loan:1 book 12 note "It's out" since 1717200000
LPUSH queue:lend 12 13 14
EXPIRE loan:1 3600
EVAL "return ARGV[1]" 0 hello
ZADD readers 10 'alice' 12 "bob"
)"},
};

static const bool registered = [] {
    for (const Script &script : scripts) {
        benchmark::RegisterBenchmark(("Split/" + std::string(script.name)).c_str(), split, script)
            ->Unit(benchmark::kMillisecond);
    }
    return true;
}();
