// Texts with tags: names and chat lines come from other players, and translations from many hands.
#include <cstdlib>

#include "platform/text/internal/text_tags.h"
#include "platform/text/text.h"

using namespace engine;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string text(reinterpret_cast<const char*>(data), size);
    const std::string words = withoutTags(text);
    // Shown as they stand, whatever they look like. The sign that makes them so can't be seen itself.
    if (words.find("\u2060") == words.npos && withoutTags(literally(words)) != words) std::abort();
    for (float width : {0.f, 120.f}) {
        measureText(text, style::body(), width);
        measureText(literally(text), style::heading(), width);
    }
    return 0;
}
