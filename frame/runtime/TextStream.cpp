#include "frame/runtime/TextStream.h"

#include "frame/model/Ascii.h"

pANTLR3_INPUT_STREAM newTextStream(std::string_view text) {
    static char name[] = "-memory-";
    return antlr3StringStreamNew(reinterpret_cast<pANTLR3_UINT8>(const_cast<char *>(text.data())), ANTLR3_ENC_8BIT,
                                 static_cast<ANTLR3_UINT32>(text.size()), reinterpret_cast<pANTLR3_UINT8>(name));
}

static ANTLR3_UINT32 lookAheadUpperCase(pANTLR3_INT_STREAM stream, ANTLR3_INT32 distance) {
    auto input = static_cast<pANTLR3_INPUT_STREAM>(stream->super);
    const char *end = static_cast<const char *>(input->data) + input->sizeBuf;
    const char *next = static_cast<const char *>(input->nextChar) + distance - 1;
    return next < end ? static_cast<unsigned char>(asciiUpper(*next)) : ANTLR3_CHARSTREAM_EOF;
}

pANTLR3_INPUT_STREAM newUpperCaseStream(std::string_view text) {
    pANTLR3_INPUT_STREAM input = newTextStream(text);
    input->istream->_LA = lookAheadUpperCase;
    return input;
}
