#include "shop/offers/sequencer.h"

#include "core/enum_names.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "kitchen/lessons/tutorial.h"
#include "platform/json.h"
#include "shell/popups/auto_open_queue.h"
#include "shop/offers/starter_packs.h"
#include "shop/parts.h"

using enum AutoOpenOfferType;
using enum OfferOccasion;

static constexpr const char *LastGameOpenedDayKey = "LastGameOpenedDay",
                            *TotalGameOpenedDayCountKey = "TotalGameOpenedDayCount",
                            *LastOffersAutoOpenedDayKey = "LastOffersAutoOpenedDay";

// ------------------------------------------------------------------ The days

static int today() { return GameUtilities::Now().dayOfYear(); }

int AutoOpenOfferController::GetTotalGameOpenedDayCount() { return SPrefs::GetInt(TotalGameOpenedDayCountKey); }

void AutoOpenOfferController::CheckForAddGameOpenDay() {
    if (SPrefs::GetInt(LastGameOpenedDayKey) == today()) return;
    SPrefs::SetInt(LastGameOpenedDayKey, today());
    SPrefs::SetInt(TotalGameOpenedDayCountKey, GetTotalGameOpenedDayCount() + 1);
}

void AutoOpenOfferController::ClearData() {
    for (const char* key : {LastOffersAutoOpenedDayKey, TotalGameOpenedDayCountKey, LastGameOpenedDayKey,
                            StarterPackScript::StarterPackPersistantDataSaveKey})
        SPrefs::DeleteKey(key);
    CheckForAddGameOpenDay();
}

void AutoOpenOfferController::onWake() {
    if (Instance) return node().destroy();
    Instance = this;
    deletion_ = GameDelegates::deleteUserDataInvoke.add([this] { ClearData(); });
}
void AutoOpenOfferController::onDestroy() { GameDelegates::deleteUserDataInvoke.remove(deletion_); }

// ------------------------------------------------------------------ The candidates

static auto& tests() {
    static std::map<AutoOpenOfferType, AutoOpenCandidate::Test> all;
    return all;
}
AutoOpenCandidate::AutoOpenCandidate(AutoOpenOfferType type, Test test) { tests()[type] = std::move(test); }

static bool isAsked(AutoOpenOfferType type, OfferOccasion occasion) {
    auto among = [type](std::initializer_list<AutoOpenOfferType> types) {
        return std::ranges::find(types, type) != types.end();
    };
    if ((type == SPIN_WHEEL && highestLevel() <= 9) || (type == DAILY_REWARD && highestLevel() <= 14)) return false;
    const bool inAnyStep =
        among({VIP_OFFER, COOK_PASS, DISH_HARVEST, CHEF_FORTUNE, ENDLESS_TREASURE, WEEKLY_CHALLENGE});
    const bool everyday = among({SPIN_WHEEL, DAILY_REWARD, FREE_COINS, DAILY_TASK, FREE_CANDY});
    switch (occasion) {
        case PURCHASE: return inAnyStep;
        case FREE_REWARD: return inAnyStep || everyday || among({WELCOME_BACK_REWARD, TEAM_QUEST});
        case betweenPasses: return everyday;
        case levelLost: return true;  // the lot has chosen
    }
    return false;
}

static bool tryToQueue(AutoOpenOfferType type, OfferOccasion occasion) {
    auto test = tests().find(type);
    if (test == tests().end() || !isAsked(type, occasion)) return false;
    IBasePanelOpenConditionInterface* panel = nullptr;
    guarded(std::string(nameOf(type)), [&] { panel = test->second(occasion); });
    if (!panel) return false;
    UiPanelOpener::Instance->InsertInQueue(panel);
    DebugClass::DebugMessageWithColor("CurrentAutoOpenSequence: " + std::string(nameOf(type)), "yellow");
    return true;
}

// ------------------------------------------------------------------ The passes

namespace {
struct Plan {
    int showAfterLevels = 8, showOffersAfterTimeInMinutes = 10;
    int mostInQueue = 2;  // with so many panels before the level's own, no offer joins them
    std::vector<std::string> steps, PURCHASE, FREE_REWARD;

    std::vector<AutoOpenOfferType> candidates(OfferOccasion step) const {
        std::vector<AutoOpenOfferType> types;
        for (const std::string& name : step == OfferOccasion::PURCHASE ? PURCHASE : FREE_REWARD)
            types.push_back(memberNamed<AutoOpenOfferType>(name).value_or(NONE));
        return types;
    }
    bool hasRoom() const { return UiPanelOpener::Instance->countBeforeLast() < mostInQueue; }
};
JSON_FIELDS(Plan, showAfterLevels, showOffersAfterTimeInMinutes, mostInQueue, steps, PURCHASE, FREE_REWARD)
}  // namespace

// True when it has found something.
static bool fullPass(const Plan& plan) {
    static constexpr AutoOpenOfferType lots[] = {SPIN_WHEEL, CHEF_FORTUNE, COOK_PASS, NONE};
    const bool lost = StaticGameVariables::IsLevelFailed;
    const AutoOpenOfferType lot = lost ? lots[randomInt(0, int(std::size(lots)))] : NONE;
    std::set<AutoOpenOfferType> queued;
    for (const std::string& name : plan.steps) {
        const OfferOccasion step = memberNamed<OfferOccasion>(name).value_or(FREE_REWARD);
        for (AutoOpenOfferType type : plan.candidates(step)) {
            if (!plan.hasRoom() || queued.contains(type) || (lost && type != lot)) continue;
            if (!tryToQueue(type, lost ? levelLost : step)) continue;
            queued.insert(type);
            break;
        }
    }
    return !queued.empty();
}

static void reducedPass(const Plan& plan) {
    for (AutoOpenOfferType type : plan.candidates(FREE_REWARD))
        if (!plan.hasRoom() || tryToQueue(type, betweenPasses)) return;
}

void AutoOpenOfferController::CheckForAutoOpenOffersAdd() {
    Plan plan;
    readShopData("offers", "sequencer", [&](const Json& file) { file.get_to(plan); });
    auto& lessons = TutorialManager::instance;
    if (highestLevel() < plan.showAfterLevels) return;
    if (lessons && (lessons->tutorialRunning || lessons->IsTutorialAvailable())) return;

    const bool recently = lastOpenTime && realTime() - *lastOpenTime < plan.showOffersAfterTimeInMinutes * 60;
    if (recently && SPrefs::GetInt(LastOffersAutoOpenedDayKey) == today()) return reducedPass(plan);
    if (!fullPass(plan)) return;
    lastOpenTime = realTime();
    SPrefs::SetInt(LastOffersAutoOpenedDayKey, today());
}

static const InTurn turn{UiPanelOpener::wishes, 40, [](UiPanelOpener&) {
                             if (auto& offers = AutoOpenOfferController::Instance) offers->CheckForAutoOpenOffersAdd();
                         }};
static const TemplateDefinition service{"Services/Offers", [](Node& node) { node.attach<AutoOpenOfferController>(); }};
