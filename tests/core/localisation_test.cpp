// Texts in the player's language.
#include "core/text_sound/localisation.h"

#include <gtest/gtest.h>

#include <fstream>

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/preferences.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/text/by_language.h"
#include "platform/ui/ui.h"
#include "settings/language_panel.h"
#include "steps.h"
#include "temporary_folder.h"

namespace {

struct Localisation : testing::Test {
    TemporaryFolder folder;
    using Texts = std::vector<std::pair<std::string, std::string>>;

    Localisation() {
        Preferences::open(":memory:");
        Resources::setFolder(folder.path);
        std::filesystem::create_directory(folder.path + "/MultiLanguage");
        auto language = [](int id, const char* code) {
            return Json{{"Id", id}, {"Name", code}, {"LanguageCode", code}, {"IsoCode", code}};
        };
        Json turkish = language(17, "tr");
        turkish["OldIds"] = {32, 33};
        write("Languages", {{"LanguageList", {language(0, "en"), language(1, "fr"), turkish, language(99, "fr")}}});
        writeTexts("en", {{"Play", "Play"}, {"Short", "A friendlier text"}});
        writeTexts("tr", {{"Play", "Oyna"}});
        writeTexts("fr", {{"Play", "Jouer"},
                          {"Play", "Jouons"},
                          {"", "rien"},
                          {"Empty", ""},
                          {"Lines", "\nune\ndeux\r\n\n"},
                          {"Written", "&lt;b&gt; &quot;&apos;&amp;lt;\\n|"},
                          {"Need", "Il faut [[count]] clés, [[count]] !"},
                          {"Five", "cinq"}});
    }
    void write(const std::string& name, const Json& file) {
        std::ofstream(folder.path + "/MultiLanguage/" + name + ".json") << file;
    }
    void writeTexts(const std::string& code, const Texts& texts) {
        Json list = Json::array();
        for (auto& [key, value] : texts) list.push_back({{"Key", key}, {"Value", value}});
        write(code, Json{{"LanguageCode", code}, {"KeyValueList", list}});
    }
    static LocalizationManager& start(int language) {
        SPrefs::SetInt(DBKeys::MultiLagSelect, language);
        copyTemplate("FirstScreenObjects/MultiLanguageCheck");
        return *LocalizationManager::instance;
    }
    static std::string words(std::string_view key) { return MultiLanguage_TextSet::GetLocalizedString(key); }
};

}  // namespace

TEST_F(Localisation, LooksUpAndFillsIn) {
    EXPECT_EQ(words("Play"), "Play");
    auto& manager = start(1);
    struct Case {
        std::string key;
        LocalizationManager::Replacements replacements;
        std::string text;
    } cases[] = {{"Play", {}, "Jouer"},
                 {"", {}, ""},
                 {"Short", {}, "Short"},
                 {"Empty", {}, "Empty"},
                 {"Lines", {}, "\nune\ndeux"},
                 {"Written", {}, "<b> \"'&lt;\n|"},
                 {"Need", {}, "Il faut [[count]] clés, [[count]] !"},
                 {"Need", {"count", "Five"}, "Il faut cinq clés, cinq !"},
                 {"Need", {"count", "7"}, "Il faut 7 clés, 7 !"},
                 {"Need", {"other", "Five"}, "Il faut  clés,  !"},
                 {"Need", {"count"}, "Il faut  clés,  !"}};
    for (auto& [key, replacements, text] : cases) EXPECT_EQ(manager.GetLocalizedString(key, replacements), text) << key;
    EXPECT_EQ(withValues("{1} of {0}, {2} {x}", {"{1}", "two"}), "two of {1}, {2} {x}");
}

TEST(PluralForms, GoWithTheNumberInEveryLanguage) {
    const std::string guests = "{0} {0, plural, one {гость} few {гостя} other {гостей}} из {1}";
    const std::string english = "Serve {0, plural, one {{0} customer of {1}} other {{0} customers}}!";
    struct Case {
        const char* language;
        std::string text, number, filled;
    } cases[] = {
        {"ru", guests, "1", "1 гость из 9"},
        {"ru", guests, "3", "3 гостя из 9"},
        {"ru", guests, "11", "11 гостей из 9"},
        {"ru", guests, "21", "21 гость из 9"},
        {"en", english, "1", "Serve 1 customer of 9!"},
        {"en", english, "0", "Serve 0 customers!"},
        {"en", english, "many", "Serve many customers!"},
        {"ar", "{0, plural, two {ضيفان} few {{0} ضيوف} other {{0} ضيفًا}}", "2", "ضيفان"},
        {"ja", "{0, plural, one {} other {{0}人}}", "1", "1人"},
        {"en", "{0, plural, one {never closed", "1", "{0, plural, one {never closed"},
    };
    for (const auto& [language, text, number, filled] : cases) {
        setTextLanguage(language);
        EXPECT_EQ(withValues(text, {number, "9"}), filled) << language;
    }
}

TEST(DecimalMark, IsTheLanguagesOwn) {
    for (auto [language, number] : {std::pair{"en", "17.9"}, {"de", "17,9"}, {"pt", "17,9"}, {"ja", "17.9"}}) {
        setTextLanguage(language);
        EXPECT_EQ(withDecimalMark("17.9"), number) << language;
        EXPECT_EQ(withDecimalMark("20"), "20") << language;
    }
}

TEST_F(Localisation, ChoosesALanguageThatTheGameHas) {
    auto& manager = start(1);
    Node& list =
        Scenes::root().build("Languages", [](Node& n) { n.attach<MulltiLanguagePanel>().LangButtonsParentHolder = n; });
    auto& panel = list.need<MulltiLanguagePanel>();
    struct Case {
        int stored;
        const char* code;
    } cases[] = {{0, "en"}, {1, "fr"}, {17, "tr"}, {32, "tr"}, {33, "tr"}, {40, "en"}, {-1, "en"}, {7, "en"}};
    for (auto& [stored, code] : cases) {
        SPrefs::SetInt(DBKeys::MultiLagSelect, stored);
        EXPECT_EQ(manager.GetActiveLanguageCode(), code) << stored;
        panel.GetCurrentSelected();
        EXPECT_EQ(panel.ID, manager.GetLanguage(code, false)->Id) << stored;
    }
    SPrefs::SetString("Language", "fr");
    EXPECT_EQ(manager.GetActiveLanguageCode(), "fr");
    SPrefs::DeleteKey("Language");

    std::filesystem::remove(folder.path + "/MultiLanguage/tr.json");
    SPrefs::SetInt(DBKeys::MultiLagSelect, 17);
    manager.LoadCurrentSelectedLanguage();
    EXPECT_EQ(words("Play"), "Jouer") << "a language without texts changes nothing";
    SPrefs::SetInt(DBKeys::MultiLagSelect, 0);
    manager.LoadCurrentSelectedLanguage();
    EXPECT_EQ(words("Short"), "A friendlier text");
    EXPECT_EQ(manager.GetLocalizedStrings("Play"), (std::map<std::string, std::string>{{"fr", "Jouer"}}))
        << "English says the same as the key";
}

TEST_F(Localisation, LabelsThatStayFollowTheLanguage) {
    SPrefs::SetInt(DBKeys::MultiLagSelect, 1);
    Node& panel = addPanel(Scenes::lasting(), "Play", "blue", {500, 300}, {});
    Label& amount = addLabel(panel, "12", {}, {}, {100, 30});
    Label& part = addLabel(panel, "Play 3 times", {}, {}, {100, 30});
    translateBelow(panel);
    part.node().get<MultiLanguage_TextSet>()->localizationInputKey = "Play";
    Label& title = panel.find("Ribbon/Title")->need<Label>();
    step(2);
    EXPECT_EQ(title.text(), "Play");

    auto& manager = start(1);
    step(60);  // a label looks for the manager twice a second
    EXPECT_EQ(title.text(), "Jouer");
    EXPECT_EQ(part.text(), "Jouer 3 times");
    EXPECT_EQ(amount.text(), "12");

    SPrefs::SetInt(DBKeys::MultiLagSelect, 17);
    panel.setActive(false);
    panel.setActive(true);
    EXPECT_EQ(title.text(), "Oyna");
    EXPECT_EQ(manager.ActiveLanguage(), "tr");
    title.set("Oyna, Ada!");
    panel.setActive(false);
    panel.setActive(true);
    EXPECT_EQ(title.text(), "Oyna, Ada!") << "what code has set since stays";
    Label& late = addLabel(panel, words("Play"), {}, {}, {100, 30});
    translateBelow(late.node());
    EXPECT_EQ(late.node().get<MultiLanguage_TextSet>()->localizationKey, "Play");
}
