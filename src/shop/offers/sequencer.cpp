/*
 * Decides which panels join the queue of those that open by themselves. Features register a test
 * under a name, and CheckForAutoOpenOffersAdd reads the plan and runs either a full pass over its
 * steps or a reduced one for a single free reward. Both go through tryToQueue, which asks the test
 * and queues the panel it answers with. The controller also counts the days of play, whose parity
 * picks the starter packs' pattern.
 */
#include "shop/offers/sequencer.h"

#include "accounts/saved_keys.h"
#include "core/enum_names.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "core/state/questions.h"
#include "core/time/server_clock.h"
#include "platform/json.h"
#include "shell/popups/auto_open_queue.h"
#include "shop/offers/starter_packs.h"
#include "shop/parts.h"

using enum AutoOpenOfferType;
using enum OfferOccasion;

static constexpr const char *LastGameOpenedDayKey = "LastGameOpenedDay",
                            *TotalGameOpenedDayCountKey = "TotalGameOpenedDayCount",
                            *LastOffersAutoOpenedDayKey = "LastOffersAutoOpenedDay";
static const SavedKeys savedDays{{{LastGameOpenedDayKey, SavedKey::player},
                                  {TotalGameOpenedDayCountKey, SavedKey::player},
                                  {LastOffersAutoOpenedDayKey, SavedKey::player}}};

// ------------------------------------------------------------------ The days

static int today() { return GameUtilities::Now().dayOfYear(); }

int AutoOpenOfferController::GetTotalGameOpenedDayCount() { return SPrefs::GetInt(TotalGameOpenedDayCountKey); }

// Who never closes the game still plays one evening after the other.
void AutoOpenOfferController::CheckForAddGameOpenDay() {
    // Called at start, when the clock wakes and after a reset, so repeats on one day must do
    // nothing. The days are only compared for equality, so the fall from 365 to 1 at New Year
    // counts as a new day too.
    if (SPrefs::GetInt(LastGameOpenedDayKey) == today()) return;
    SPrefs::SetInt(LastGameOpenedDayKey, today());
    SPrefs::SetInt(TotalGameOpenedDayCountKey, GetTotalGameOpenedDayCount() + 1);
}

void AutoOpenOfferController::ClearData() {
    for (const char* key : {LastOffersAutoOpenedDayKey, TotalGameOpenedDayCountKey, LastGameOpenedDayKey,
                            StarterPackScript::StarterPackPersistantDataSaveKey})
        SPrefs::DeleteKey(key);
    // With the last day forgotten, today counts as new, so the count starts again at 1 and not at
    // 0.
    CheckForAddGameOpenDay();
}

void AutoOpenOfferController::onWake() {
    // A second copy removes itself before it listens to anything, so each event is handled once.
    if (Instance != this) return node().destroy();
    listening_.add(GameDelegates::deleteUserDataInvoke, [this] { ClearData(); });
    listening_.add(ServerTimeCheckController::wakes, [this](int) { CheckForAddGameOpenDay(); });
}

// ------------------------------------------------------------------ The candidates

// By the type's name or the event's.
static auto& tests() {
    // Made on first use, since candidates in other files register before main. Being a map, it
    // also gives the names in alphabetical order, which candidates() passes on.
    static std::map<std::string, AutoOpenCandidate::Test> all;
    return all;
}
AutoOpenCandidate::AutoOpenCandidate(AutoOpenOfferType type, Test test)
    : AutoOpenCandidate(std::string(nameOf(type)), std::move(test)) {}
AutoOpenCandidate::AutoOpenCandidate(std::string event, Test test) { tests()[event] = std::move(test); }

static bool isAsked(const std::string& name, OfferOccasion occasion) {
    // An event's name gives an empty value here. It equals no type, so the level limits below
    // don't touch events.
    const auto type = memberNamed<AutoOpenOfferType>(name);
    // The wheel is asked from level 10 and the daily reward from level 15, whatever the occasion.
    if ((type == SPIN_WHEEL && highestLevel() <= 9) || (type == DAILY_REWARD && highestLevel() <= 14)) return false;
    static constexpr AutoOpenOfferType everyday[] = {SPIN_WHEEL, DAILY_REWARD, FREE_COINS, DAILY_TASK, FREE_CANDY};
    // Between passes only the five types above are asked; events never are, as their empty type
    // matches none of them.
    return occasion != betweenPasses || std::ranges::count(everyday, type);
}

static bool tryToQueue(const std::string& name, OfferOccasion occasion) {
    auto test = tests().find(name);
    if (test == tests().end() || !isAsked(name, occasion)) return false;
    // Stays null if the test has nothing to show or doesn't finish inside guarded. The caller then
    // simply tries the next name.
    IBasePanelOpenConditionInterface* panel = nullptr;
    guarded(name, [&] { panel = test->second(occasion); });
    if (!panel) return false;
    UiPanelOpener::Instance->InsertInQueue(panel);
    DebugClass::DebugMessageWithColor("CurrentAutoOpenSequence: " + name, "yellow");
    return true;
}

// ------------------------------------------------------------------ The passes

namespace {
struct Plan {
    // These values hold where nothing is read from the data. The list of steps is then empty, and
    // a full pass queues nothing.
    int showAfterLevels = 8, showOffersAfterTimeInMinutes = 10;
    int mostInQueue = 2;  // with so many panels before the level's own, no offer joins them
    std::vector<std::string> steps, PURCHASE, FREE_REWARD;

    std::vector<std::string> candidates(OfferOccasion step) const {
        // Any step other than PURCHASE draws on the free rewards.
        std::vector<std::string> names = step == OfferOccasion::PURCHASE ? PURCHASE : FREE_REWARD;
        // Registered names that are no member of AutoOpenOfferType are events. They come last in
        // both lists, so the named types have the first chance.
        for (const auto& [name, test] : tests())
            if (!memberNamed<AutoOpenOfferType>(name)) names.push_back(name);
        return names;
    }
    // With the default of 2 there is room while none or one is counted, and none from two on.
    bool hasRoom() const { return UiPanelOpener::Instance->countBeforeLast() < mostInQueue; }
};
JSON_FIELDS(Plan, showAfterLevels, showOffersAfterTimeInMinutes, mostInQueue, steps, PURCHASE, FREE_REWARD)
}  // namespace

// True when it has found something.
static bool fullPass(const Plan& plan) {
    // After a lost level one of these is drawn, and only that name may be queued. NONE is the
    // blank among them.
    static constexpr AutoOpenOfferType lots[] = {SPIN_WHEEL, CHEF_FORTUNE, COOK_PASS, NONE};
    const bool lost = StaticGameVariables::IsLevelFailed;
    const std::string lot(nameOf(lost ? lots[randomInt(0, int(std::size(lots)))] : NONE));
    std::set<std::string> queued;
    for (const std::string& name : plan.steps) {
        // A step whose name isn't known is treated as a free reward.
        const OfferOccasion step = memberNamed<OfferOccasion>(name).value_or(FREE_REWARD);
        for (const std::string& name : plan.candidates(step)) {
            // Room is checked before every try, since a panel queued for an earlier step may have
            // taken it. The set keeps one name from serving two steps, which can happen because
            // events stand in both lists.
            if (!plan.hasRoom() || queued.contains(name) || (lost && name != lot)) continue;
            if (!tryToQueue(name, lost ? levelLost : step)) continue;
            queued.insert(name);
            // One panel is enough for a step; the next step then starts again from the top of its
            // own list.
            break;
        }
    }
    return !queued.empty();
}

static void reducedPass(const Plan& plan) {
    // A candidate with nothing to show lets the loop go on. The first one queued, or a full queue,
    // ends it, so there is one panel at most.
    for (const std::string& name : plan.candidates(FREE_REWARD))
        if (!plan.hasRoom() || tryToQueue(name, betweenPasses)) return;
}

void AutoOpenOfferController::CheckForAutoOpenOffersAdd() {
    Plan plan;
    readShopData("offers", "sequencer", [&](const Json& file) { file.get_to(plan); });
    if (highestLevel() < plan.showAfterLevels || Questions::isLessonDue()) return;

    // lastOpenTime isn't saved, so the first pass after a launch is a full one. After that the
    // default 10 minutes make 600 seconds.
    const bool recently = lastOpenTime && realTime() - *lastOpenTime < plan.showOffersAfterTimeInMinutes * 60;
    // Both must hold: a full pass five minutes ago doesn't count if the day has changed since.
    if (recently && SPrefs::GetInt(LastOffersAutoOpenedDayKey) == today()) return reducedPass(plan);
    // A pass that found nothing leaves the time and day as they were, so the next call may try a
    // full pass again.
    if (!fullPass(plan)) return;
    lastOpenTime = realTime();
    SPrefs::SetInt(LastOffersAutoOpenedDayKey, today());
}

static const InTurn offersTurn{UiPanelOpener::wishes, 40, [](UiPanelOpener&) {
                                   if (auto& offers = AutoOpenOfferController::Instance)
                                       offers->CheckForAutoOpenOffersAdd();
                               }};
static const TemplateDefinition service{"Services/Offers", [](Node& node) { node.attach<AutoOpenOfferController>(); }};
