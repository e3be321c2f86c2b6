#include "tests/questions/tree.h"

#include <cctype>

#include "frame/model/CodeScope.h"
#include "grammars/support/Span.h"
#include "grammars/support/Word.h"
#include "tests/Dialect.h"

static std::string answer;

/** Returns the text that the node covers, in brackets, or only `[` if the construct is unclosed. */
static std::string coveredBy(pANTLR3_COMMON_TOKEN root) {
    const char *first = spanStart(root);
    if (first == nullptr)
        return std::string(textOf(root));
    return spanEnd(root) == CodeScope::OpenEnd ? "[" : "[" + std::string(first, spanEnd(root) + 1) + "]";
}

void writeTree(pANTLR3_BASE_TREE node, pANTLR3_UINT8 *names, size_t depth) {
    if (pANTLR3_COMMON_TOKEN token = node->getToken(node)) {
        std::string line = std::string(2 * depth++, ' ') + reinterpret_cast<const char *>(names[token->type]);
        std::string covered = coveredBy(token);
        if (!covered.empty())
            line += " " + covered;
        for (char &c : line)
            c = iscntrl(static_cast<unsigned char>(c)) ? ' ' : c;
        answer += line + "\n";
    }
    for (ANTLR3_UINT32 i = 0; i < node->getChildCount(node); ++i)
        writeTree(static_cast<pANTLR3_BASE_TREE>(node->getChild(node, i)), names, depth);
}

/** The syntax tree of the text, one node per line. */
static Question tree("tree", [](const Case &asked) {
    std::unique_ptr<ZerudParser> owner = asked.newParser();
    answer.clear();
    Dialect::of(asked.dialect)
        ->newTreeDriver()
        ->run(*owner, asked.text.data(), static_cast<uint32_t>(asked.text.size()), /*setStart=*/true);
    return answer;
});
