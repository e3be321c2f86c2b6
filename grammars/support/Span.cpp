#include "grammars/support/Span.h"

#include "frame/model/CodeScope.h"

/** Special values of `user2`. Any other value is the offset of the span's last character from the token, plus one. */
static constexpr ANTLR3_UINT32 None = 0;
static constexpr ANTLR3_UINT32 Open = 0xFFFFFFFF;

static const char *ownStart(pANTLR3_COMMON_TOKEN token) {
    return reinterpret_cast<const char *>(token->start);
}

void setSpan(pANTLR3_COMMON_TOKEN root, const char *first, const char *last) {
    // An imaginary token has no position in the text, so it takes the position of the construct.
    if (root->input == nullptr) {
        root->start = reinterpret_cast<ANTLR3_MARKER>(first);
        root->stop = last != nullptr ? reinterpret_cast<ANTLR3_MARKER>(last) : root->start - 1;
    }
    root->user1 = static_cast<ANTLR3_UINT32>(first - ownStart(root));
    root->user2 = last == nullptr ? Open : static_cast<ANTLR3_UINT32>(last - ownStart(root) + 1);
}

const char *spanStart(pANTLR3_COMMON_TOKEN root) {
    // The offset is signed, because a span may start before its token, as with the label in `l: BEGIN`.
    return root->user2 == None ? nullptr : ownStart(root) + static_cast<int32_t>(root->user1);
}

const char *spanEnd(pANTLR3_COMMON_TOKEN root) {
    if (root->user2 == None)
        return nullptr;
    return root->user2 == Open ? CodeScope::OpenEnd : ownStart(root) + (root->user2 - 1);
}
