#include "frame/AbstractZerudParser.h"

#include <cstring>
#include <memory>
#include <stdexcept>

#include "frame/ZerudParser.h"
#include "frame/model/Identifier.h"

/** Implements the plain interface by forwarding every call to a `ZerudParser`. */
class PlainParser final : public AbstractZerudParser {
public:
    explicit PlainParser(std::unique_ptr<ZerudParser> parser) : parser(std::move(parser)) {}

    char *allocSQLMemory(uint32_t size) override { return parser->allocSQLMemory(size); }
    bool parse(const char *sql) override {
        try {
            return parser->parse(sql);
        } catch (const std::invalid_argument &) {
            return false; // An exception would terminate a host that cannot catch it.
        }
    }
    void release() override { delete this; }
    void setVersion(int32_t version) override { parser->setVersion(version); }
    int32_t getVersion() override { return parser->getVersion(); }
    std::vector<PossibleIdent *> &findPossibleIdents(const char *text, int32_t offset) override {
        return parser->findPossibleIdents(text, static_cast<uint32_t>(offset));
    }
    std::vector<PossibleIdent *> &getPossibleVars(int32_t offset) override {
        return parser->getPossibleVars(static_cast<uint32_t>(offset));
    }
    CompoundStmtIdent *getOutline(int32_t offset) override { return parser->getOutline(static_cast<uint32_t>(offset)); }
    void clearOutlineData() override { parser->clearOutlineData(); }

private:
    const std::unique_ptr<ZerudParser> parser;
};

AbstractZerudParser *NewParser(int32_t kind) {
    if (kind == ConnSnowflake)
        return nullptr;
    std::unique_ptr<ZerudParser> parser(ZerudParser::NewParser(static_cast<ConnType>(kind)));
    return parser != nullptr ? new PlainParser(std::move(parser)) : nullptr;
}

/** All lists in the interface are vectors of pointers, which have the same layout whatever the pointee type. */
static const std::vector<void *> &pointers(const void *list) {
    return *static_cast<const std::vector<void *> *>(list);
}

uint64_t getVectorSize(const void *list) {
    return list != nullptr ? pointers(list).size() : 0;
}

void *getVectorItem(const void *list, uint64_t index) {
    return index < getVectorSize(list) ? pointers(list)[index] : nullptr;
}

bool iDequote(char *target, const char *source, char quote) {
    if (target == nullptr || source == nullptr)
        return false;
    const std::string_view text(target, std::strlen(source));
    std::memmove(target, source, text.size() + 1);
    if (!isQuoted(text, quote, quote))
        return false;
    target[writeUnquoted(text, target)] = '\0';
    return true;
}
