#include "devtools/outstay.h"

#include <regex>

#include "core/services/network.h"
#include "core/services/utilities.h"
#include "core/state/under_way.h"
#include "core/text_sound/localisation.h"
#include "core/time/local_time.h"
#include "devtools/finger.h"
#include "devtools/harm/belongings.h"
#include "devtools/life/controls.h"
#include "devtools/life/person.h"
#include "devtools/marked_texts.h"
#include "devtools/seen_words.h"
#include "platform/json.h"
#include "platform/text/text.h"
#include "platform/ui/input.h"
#include "shell/popups/open_popups.h"
#include "shell/rewards/claim.h"
#include "social/popups/popup_manager.h"

using Words = std::set<std::string>;

static std::vector<std::string> way;  // by the buttons' names

static bool isOfWord(unsigned char letter) { return std::isalpha(letter) || letter > 127; }

// With its words, as a button may offer one thing after the other, but without a clock or a count.
static std::string nameOf(life::Control button) {
    if (button.name == "Cell")  // a row of a list, which begins with its number
        for (auto* label : button.node->allBelow<Label>())
            if (const std::string words = withoutMarks(label->plain()); std::ranges::any_of(words, isOfWord)) {
                button.words = words;
                break;
            }
    if (tellsTime(button.words)) button.words.clear();
    std::erase_if(button.words, [](unsigned char letter) { return std::isdigit(letter); });
    return button.told();
}

static const life::Control* find(const std::vector<life::Control>& inReach, const std::string& name) {
    const auto found = std::ranges::find(inReach, name, nameOf);
    return found == inReach.end() ? nullptr : &*found;
}

static bool isMapBare() {
    auto& popups = OpenPopupContainer::instance;
    return Scenes::current() == "LevelScene" && popups && !popups->IsActiveAnyPopup() && Input::enabled();
}

void noteWay() {
    static bool wasDown = false, wasBare = false;
    const bool comesDown = !std::exchange(wasDown, Input::down()) && wasDown;
    if (comesDown && wasBare) way.clear();
    if (comesDown)
        for (const life::Control& it : life::controlsInReach()) {
            if (it.node.get() != Input::target()) continue;
            way.push_back(nameOf(it));
            if (it.price == life::Control::money) way.clear();  // nobody pays twice to look again
        }
    wasBare = isMapBare();
}

// "5h 9m", "4m 9s", "9s" and "14:47". What ends in days ends with a day.
static int secondsOn(const std::string& clock) {
    static const std::regex form(R"((?:(\d+)h )?(?:(\d+)m)?(?: ?(\d+)s)?|(\d+):(\d\d))");
    std::smatch parts;
    if (!std::regex_match(clock, parts, form)) return 0;
    auto part = [&](size_t i) { return std::atoi(parts[i].str().c_str()); };
    return part(1) * 3600 + (part(2) + part(4)) * 60 + part(3) + part(5);
}

std::vector<int> endsInSight() {
    constexpr int day = 86400;
    std::vector<int> ends;
    for (const DateTime now : {DateTime::device(), inLocalTime(DateTime::device())})
        ends.push_back(day - int(now.unixSeconds() % day));
    for (auto& it : Drawing::shown())
        if (auto* label = dynamic_cast<Label*>(it.graphic); label && it.seen())
            if (const int seconds = secondsOn(withoutMarks(label->plain()))) ends.push_back(seconds);
    return ends;
}

// Goods and progress.
static Json counted() {
    const Json all = harm::savedBelongings();
    Json counted = Json::object();
    for (auto& [key, value] : all.items())
        if (harm::isCounted(key)) counted[key] = value;
    return counted;
}

// What the device lays over the game isn't the panel's, nor is the place behind it, which may be another with each map.
static Words seenNow() { return seenBesides({"#Restaurants", "#Showcase"}, Screen::ofDevice); }

static void wait(float seconds, const std::function<void()>& step) {
    for (int frames = int(seconds * 60); frames > 0; --frames) step();
}

namespace {

class Visit {
  public:
    // Who is patient waits so many seconds for a button.
    explicit Visit(const std::function<void()>& step, std::vector<std::string> to = way, int patience = 0)
        : step_(step), way_(std::move(to)), patience_(patience) {
        claims_.add(claiming, [this] { hasClaimed_ = true; });
    }

    // False when it ends elsewhere. What opens by itself meanwhile is closed, too.
    bool repeat() {
        constexpr int calm = 3, most = 40;
        owned_ = counted();
        hasClaimed_ = false;
        for (int tries = 0, bare = 0; bare < calm; wait(.7f, step_)) {
            if (++tries > most) return false;
            bare = isMapBare() ? bare + 1 : 0;
            if (!bare) Input::pressBack();
        }
        for (const std::string& name : way_) {
            std::vector<life::Control> inReach;
            const life::Control* button = nullptr;
            for (int looks = 0; !button && looks <= patience_; ++looks) {
                if (looks > 0) wait(1, step_);
                inReach = life::controlsInReach();
                button = find(inReach, name);
            }
            if (!button) return false;
            finger::tap(button->at, step_);
            wait(1, step_);
        }
        wait(3, step_);
        return !isMapBare();
    }

    bool hasPaid() const { return hasClaimed_ || counted() != owned_; }  // closing it took what it had to give

    // Its button has left the map. A level has a number, and may be on another page.
    bool isOver() const {
        const bool isLevel = std::isdigit(way_[0][1]);
        return isMapBare() && way_.size() == 1 && !isLevel && !find(life::controlsInReach(), way_[0]);
    }

    // Some words come and go by themselves: the ones that stay, and all of them.
    std::pair<Words, Words> lookForAWhile() const {
        constexpr int seconds = 30;
        Words stay = seenNow(), all = stay;
        for (int looks = 0; looks < seconds; ++looks) {
            wait(1, step_);
            const Words now = seenNow();
            all.insert(now.begin(), now.end());
            std::erase_if(stay, [&now](auto& it) { return !now.contains(it); });
        }
        return {stay, all};
    }

    // "" when what is open by now says the same.
    std::string changesSince(const Words& stayed) const {
        const auto [fresh, ever] = lookForAWhile();
        Words gone, come;
        for (auto& it : stayed)
            if (!ever.contains(it)) gone.insert(it);
        for (auto& it : fresh)
            if (!stayed.contains(it)) come.insert(it);
        return changesOf(gone, come);
    }

    std::string told() const {
        std::string all;
        for (auto& name : way_) all += name + " ";
        return all;
    }

  private:
    const std::function<void()>& step_;
    const std::vector<std::string> way_;
    const int patience_;
    Json owned_;
    bool hasClaimed_ = false;
    Subscriptions claims_;
};

}  // namespace

void seeItEnd(int seconds, const std::function<void()>& step) {
    constexpr int before = 20, after = 65;  // a clock that shows minutes may be late by one
    if (seconds > before) life::putAside(seconds - before);
    wait(float(std::min(seconds, before) + after), step);
}

std::string outstay(int seconds, const std::function<void()>& step) {
    if (way.empty() || isMapBare() || Scenes::current() != "LevelScene") return "";
    // What has days has given way to the notice that says so, and what needs a network to another.
    if (GameUtilities::IsTimeMisMatched() || isOffline()) return "";
    const std::string& language = LocalizationManager::instance->ActiveLanguage();
    if (language != LocalizationManager::DefaultLanguageCode)
        return "";  // its clocks couldn't be told from other words
    Visit visit(step);
    const Words first = seenNow(), withRivals = seenBesides({});
    if (!visit.repeat() || seenNow() != first) return "";  // it shows something else each time

    seeItEnd(seconds, step);
    if (isMapBare() || UnderWay::film) return "";  // it has closed by itself, or nobody sees it
    constexpr int reopening = 60;
    if (std::ranges::min(endsInSight()) < reopening) return "";  // the next thing ends meanwhile
    const Words stayed = seenNow();
    if (stayed.contains("Finished")) return "";  // closing it makes room for the next one
    // A team contest leads whoever has no team to the teams, which outlast it.
    const auto& teams = PopupManager::THIS;
    const bool isAboutIt = !teams || !teams->CheckIsPopupOn(SelectPopup::CommunityPopup);
    const bool saysSo = seenBesides({}) != withRivals;
    const bool isBack = visit.repeat();
    if (visit.hasPaid()) return "";
    if (!isBack)
        return visit.isOver() && isAboutIt && !saysSo ? visit.told() + "is over, and what stayed open doesn't say so"
                                                      : "";
    const std::string changes = visit.changesSince(stayed);
    return changes.empty() ? ""
                           : visit.told() + "has become untrue in " + std::to_string(seconds) +
                                 " s; opened again it says" + changes;
}

std::string openAnew(const std::function<void()>& step) {
    if (way.empty() || isMapBare() || Scenes::current() != "LevelScene") return "";
    Visit visit(step);
    const Words stayed = seenNow();
    const bool isBack = visit.repeat();
    if (visit.hasPaid()) return "";
    if (!isBack) return visit.isOver() ? visit.told() + "is over, and what stayed open doesn't say so" : "";
    const std::string changes = visit.changesSince(stayed);
    if (changes.empty()) return "";
    const Words fresh = seenNow();
    if (!visit.repeat() || seenNow() != fresh) return "";  // it shows something else each time
    return visit.told() + "has become untrue; opened again it says" + changes;
}

static std::string newestPanel() {
    auto& popups = OpenPopupContainer::instance;
    return popups && !popups->QueList.empty() ? popups->QueList.back()->name : "";
}

LeftOpen leftOpen() { return isMapBare() ? LeftOpen() : LeftOpen{way, newestPanel(), seenInFront()}; }

std::string openAfterwards(const LeftOpen& before, const std::function<void()>& step) {
    constexpr int patience = 8, settling = 20;  // seconds
    if (before.way.empty()) return "";
    Visit visit(step, before.way, patience);
    if (!visit.repeat() || newestPanel() != before.panel) return "";  // who has lost a team has no way to its page
    std::string changes;
    for (int waited = 0; waited < settling; ++waited, wait(1, step))
        if ((changes = changesOf(before.says, seenInFront())).empty()) return "";
    return visit.told() + "had become untrue; after a restart it says" + changes;
}
