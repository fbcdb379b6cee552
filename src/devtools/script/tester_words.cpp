// The words for a tester's game, and for those who look after the texts.
#include <cstdio>

#include "core/services/tester_mode.h"
#include "devtools/label_tools.h"
#include "devtools/script/player.h"
#include "devtools/tester/tester_tools.h"

namespace script {

// Refuses once the game runs. The word "verified" stands in for a passcode: it sets the flag at
// once and opens the tools with default settings. Any other word clears the flag, and the first
// two words go in as passcode and taps.
static void tester(Player& player, const Line& line) {
    if (player.running()) throw Failure("this belongs before 'start'");
    const bool verified = CheckQOR_STORE::IsPassCodeVerified = line.word(1) == "verified";
    openTesterTools(verified ? TesterSettings{} : TesterSettings{.passcode = line.word(1), .taps = line.word(2)});
}

static void labels(Player&, const Line&) {
    MultiLanguageTextCollector::CheckTextComponent();
    SetMultiLanguageTextInEditMode gathered;
    gathered.AddTextComponent();
    std::printf("%zu labels keep their words when the language changes\n", gathered.gameObjects.size());
}

static void collect(Player&, const Line& line) {
    MultiLanguageTextCollector collector{line.word(1)};
    collector.ReadAllText();
    for (Label* label : Scenes::every<Label>(true)) {
        std::string text = label->text();
        // Writes each line break as a backslash and an n, so a text of two lines stays on one.
        // Searching from the start again does end, since the replacement holds no line break.
        for (size_t at; (at = text.find('\n')) != text.npos;) text.replace(at, 1, "\\n");
        collector.AddThis(text);
    }
    collector.WriteAllText();
}

static const Word testerWords[] = {{"tester", tester, Word::anyTime}, {"labels", labels}, {"collect", collect}};

}  // namespace script
