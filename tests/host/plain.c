/* A host written in C. The library's headers are C++, so it declares the records and the virtual table itself. */
#include <stdbool.h>
#include <stdint.h>
#include <stdio.h>
#include <string.h>

/* The library's records are read through this layout, so the order and the width of the fields
   must match theirs. */
typedef struct {
    const char *qualifier, *name, *alias;
    int32_t kind, context;
} Candidate;

typedef struct {
    const char *qualifier, *name, *typeText;
    int32_t kind;
    int64_t position;
} Variable;

typedef struct {
    const char *qualifier, *name, *typeText;
    int32_t kind;
    int64_t position, end, bodyStart, bodyEnd;
    void *parameters, *variables, *programs, *blocks;
} Outline;

typedef struct Parser Parser;

/* A call finds its function by its slot in the table, so the order here must be that of the
   virtual functions in the C++ class. A slot added or moved on one side only would make the calls
   behind it land in other functions. */
typedef struct {
    char *(*allocSQLMemory)(Parser *, uint32_t size);
    bool (*parse)(Parser *, const char *sql);
    void (*release)(Parser *);
    void (*setVersion)(Parser *, int32_t version);
    int32_t (*getVersion)(Parser *);
    void *(*findPossibleIdents)(Parser *, const char *text, int32_t offset);
    void *(*getPossibleVars)(Parser *, int32_t offset);
    Outline *(*getOutline)(Parser *, int32_t offset);
    void (*clearOutlineData)(Parser *);
} Operations;

/* Only the pointer at the start of the object is declared. Its real size is unknown here, so a
   Parser is neither created nor copied by the host, only used through the pointer from NewParser. */
struct Parser {
    const Operations *vtable;
};

Parser *NewParser(int32_t kind);
uint64_t getVectorSize(const void *list);
void *getVectorItem(const void *list, uint64_t index);

/* Returns from the calling function, so it fits only in one that returns int. */
#define CHECK(condition)                               \
    if (!(condition)) {                                \
        printf("line %d: %s\n", __LINE__, #condition); \
        return 1;                                      \
    }

static bool is(const char *text, const char *expected) {
    return text != NULL && strcmp(text, expected) == 0;
}

int main(void) {
    static const char sql[] =
        "CREATE FUNCTION s.f(a INT) RETURNS TEXT BEGIN DECLARE v DATE; SELECT o. FROM s.ord o; END";
    /* The caret stands behind the dot, two characters after the start of the match. */
    const int32_t caret = (int32_t)(strstr(sql, "o. ") - sql) + 2;
    Parser *parser = NewParser(1);
    parser->vtable->setVersion(parser, 80000);
    CHECK(parser->vtable->getVersion(parser) == 80000);
    /* sizeof counts the closing zero, so the copy has room for it; strcpy returns the copy, which
       is what gets parsed. */
    CHECK(parser->vtable->parse(parser, strcpy(parser->vtable->allocSQLMemory(parser, sizeof sql), sql)));

    void *candidates = parser->vtable->findPossibleIdents(parser, NULL, caret);
    CHECK(getVectorSize(candidates) == 1);
    const Candidate *table = getVectorItem(candidates, 0);
    CHECK(is(table->qualifier, "s") && is(table->name, "ord") && is(table->alias, "o"));
    CHECK(table->kind == 4 && table->context == 2);
    CHECK(getVectorSize(parser->vtable->getPossibleVars(parser, caret)) == 2);

    const Outline *function = parser->vtable->getOutline(parser, caret);
    CHECK(is(function->qualifier, "s") && is(function->name, "f") && is(function->typeText, "TEXT"));
    /* CREATE and FUNCTION with their blanks take 16 characters, so s.f starts at 16 and the
       parameter a at 20. The end is the last character itself: sizeof sql counts the closing zero,
       hence minus 2. */
    CHECK(function->kind == 128 && function->position == 16 && function->end == sizeof sql - 2);
    CHECK(function->programs != NULL && getVectorSize(function->programs) == 0);
    const Variable *parameter = getVectorItem(function->parameters, 0);
    CHECK(parameter != NULL && is(parameter->name, "a") && parameter->kind == 16 && parameter->position == 20);
    const Outline *body = getVectorItem(function->blocks, 0);
    CHECK(body != NULL && is(body->name, "orv_block_0") && body->kind == 32);
    const Variable *variable = getVectorItem(body->variables, 0);
    CHECK(variable != NULL && is(variable->name, "v") && is(variable->typeText, "DATE"));

    parser->vtable->clearOutlineData(parser);
    parser->vtable->release(parser);
    return 0;
}
