// Words in the player's language. Code asks for them by the English text, and fills in what changes afterwards:
//     withValues(words("Unlock at level {0}"), {"12"})
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"

namespace engine {
class Label;
}

// On a label: keeps it in the player's language, also when that changes. Labels that are made anew with their screen do
// without.
class MultiLanguage_TextSet : public Component {
  public:
    // The key itself where there is no translation.
    static std::string GetLocalizedString(std::string_view key);

    std::string localizationKey;               // the label's own text unless set
    std::string localizationInputKey;          // when set, only this part of the key is translated
    std::vector<std::string> replacementList;  // see LocalizationManager::Replacements
    Signal<const std::string&> OnTextRefreshed;

    void RefreshLabel();
    std::string GetLocalizedText() const;
    void SetLocalizationTextKey(std::string key);
    void SetLocalizationTextKey(std::string key, std::vector<std::string> replacements);
    MultiLanguage_TextSet& AddOnTextRefreshed(std::function<void(const std::string&)> call);

    void onStart() override;
    void onEnable() override;

  private:
    bool Init();  // false when there is no label
    bool started_ = false;
    Ref<Label> label_;
};

using LocalizedLabelUI = MultiLanguage_TextSet;  // all labels are of one kind

// Puts one on every label below that shows a text of the game, for what is made once and outlives a change of language.
void translateBelow(Node& top);

// A text of the game, by its English words.
inline std::string words(std::string_view key) { return MultiLanguage_TextSet::GetLocalizedString(key); }

// "{0}" becomes the first value, "{1}" the second. Words that go with a number have the forms of their language:
//     "Serve {0} {0, plural, one {customer} other {customers}}!"
std::string withValues(std::string_view text, const std::vector<std::string>& values);
std::string withNumbers(std::string_view text, std::initializer_list<int> numbers);
