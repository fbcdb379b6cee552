// Words in the player's language. The key is the English text; one that has no translation shows itself.
#pragma once
#include <string>

struct MultiLanguage_TextSet {
    static std::string GetLocalizedString(std::string key) { return key; }
};
