// The player's language and its translations. The language is a number in the save; assets/MultiLanguage lists all
// languages, and holds the texts of those that the game ships. Features look texts up through localised_text.h.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"

struct Language {
    int Id = 0;
    std::string Name;          // in the language itself
    std::string LanguageCode;  // the game's own: it names the file of its texts
    std::string IsoCode;       // the world's
    std::vector<int> OldIds;   // which older saves still hold
};

// "MultiLanguage/Languages"
struct LanguageCollection {
    std::vector<Language> LanguageList;
    std::map<std::string, Language, std::less<>> LanguageDictByCode;  // the first of each code

    static LanguageCollection load();
    bool HasLanguageSupport(std::string_view code) const { return LanguageDictByCode.contains(code); }
};

struct KeyValueStringString {
    std::string Key, Value;
};

// "MultiLanguage/" + code
class Translation {
  public:
    const std::string LanguageCode;
    const std::vector<KeyValueStringString> KeyValueList;
    bool IsPartialTranslation = false;

    Translation(std::string code, std::vector<KeyValueStringString> list);  // the first entry of a key counts
    static std::shared_ptr<Translation> load(const std::string& code);      // none when it is missing or empty
    bool HasKey(std::string_view key) const { return values_.contains(key); }
    std::string GetLocalizedString(std::string_view key) const;  // the key itself when it is missing

  private:
    std::map<std::string_view, std::string_view> values_;
};

class LocalizationManager : public First<LocalizationManager> {
  public:
    static constexpr const char* DefaultLanguageCode = "en";
    int MultiLangID = 0;  // as read last, or chosen on the language panel

    // Pairs: the name of a parameter, then the key of the text that takes the place of "[[name]]".
    using Replacements = std::vector<std::string>;
    std::string GetLocalizedString(std::string_view key, const Replacements& replacements = {});
    // As it stands in the file.
    std::string GetLocalizedValue(const std::string& code, std::string_view key, const Replacements& replacements);
    // By code, from every language loaded so far that has the key.
    std::map<std::string, std::string> GetLocalizedStrings(std::string_view key, const Replacements& replacements = {});
    std::string GetKey(std::string_view text) const;  // of a text in the player's language; "" when it is none

    void LoadCurrentSelectedLanguage();  // a newly stored language counts from here on
    bool LoadPartialTranslation(const std::string& code);
    void activate(const std::string& code);  // if its texts are loaded

    const std::string& ActiveLanguage() const { return activeCode_; }
    std::string GetActiveLanguageCode();       // the one to be used
    std::string GetApplicationLanguageCode();  // of the stored number, "" when it names no language
    const std::vector<Language>& GetLanguages();
    const Language* GetLanguage(std::string_view code, bool fallbackDefault);
    std::string GetLanguageName(std::string_view code);
    std::shared_ptr<Translation> GetTranslation(std::string_view code);
    bool IsTranslationLoadedForLanguage(std::string_view code, bool includePartial);
    void SetActiveLanguage(std::shared_ptr<Translation> translation);

    void onWake() override;

  private:
    const LanguageCollection& languages();
    std::string withParameters(const std::string& code, std::string text, const Replacements& replacements);

    Subscriptions listening_;
    std::unique_ptr<LanguageCollection> languages_;
    std::map<std::string, std::shared_ptr<Translation>, std::less<>> loaded_;
    std::shared_ptr<Translation> active_;
    std::string activeCode_;
};

struct GosStringExtensions {
    // Texts may hold "&lt;", "&gt;", "&quot;", "&apos;", "&amp;" and "\n" written as two characters.
    static std::string ConvertEncodedStringToNormal(std::string text);
};
