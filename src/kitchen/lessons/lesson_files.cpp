/*
 * Turns JSON records into lessons that are ready to play. load, forMap and forKitchen choose the
 * records for an occasion, and build gives each a node and lets a Reader fill it with actions,
 * conditions and steps. A record that isn't due or has a fault loses its node again and doesn't
 * stop the others. Verbs in the records are looked up in one table, which other sources extend
 * through static Action objects. The end of the code gathers the keys that mark lessons as played,
 * so these can be saved with the player or all set at once.
 */
#include "kitchen/lessons/lesson_files.h"

#include <map>
#include <stdexcept>

#include "accounts/saved_keys.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/boosters.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/state/restaurant_numbering.h"
#include "kitchen/lessons/button_steps.h"
#include "kitchen/lessons/conditions.h"
#include "kitchen/lessons/customer_steps.h"
#include "kitchen/lessons/kitchen_steps.h"
#include "kitchen/lessons/overlay.h"
#include "kitchen/stations/manual_station.h"
#include "kitchen/tap.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "shell/rewards/claim.h"

namespace lessons {

using Doing = std::function<void(Tutorial&, const std::string&)>;
// The table is made at first use. Actions are registered by static objects in several sources,
// whose order of construction isn't fixed, so a plain global might not exist yet.
static std::map<std::string, Doing>& actions() {
    static std::map<std::string, Doing> all;
    return all;
}
// A verb registered twice keeps the later action.
Action::Action(const char* verb, Doing run) { actions()[verb] = std::move(run); }

// Who has none of a booster gets three, once.
static void give(Tutorial& lesson, const std::string& id) {
    // A stock of 0 becomes 3, while a player with 1 left gets nothing. The mark is made from the
    // lesson's own key.
    for (const BoosterKind& booster : BoosterKind::all())
        if (booster.id == id && SPrefs::GetInt(booster.storageKey) < 1)
            countOnce(markedBy(lesson.prefsKey), {}, [&] { MyDB::ChangeBalance(booster.storageKey, 3); });
    // The running level takes up the boosters afterwards, also when nothing was given. On the map
    // there is no level to tell.
    if (auto& level = GameController::instance) level->SetGameplayBoosters();
}
static void soothe(Tutorial& lesson, const std::string&) {
    for (auto* step : lesson.node().allBelow<GenerateMultipleCustomer>()) step->OnSkipBtnClickForBoosterHints();
}
// One that makes no sense without the lesson before it.
static void drop(Tutorial&, const std::string& key) {
    // Writes the same 0 that markAllPlayed uses for ordinary lessons, then takes the lesson out of
    // the current list too, as it may already be waiting there.
    SPrefs::SetInt(key, 0);
    std::erase_if(TutorialManager::instance->currentTutorial, [&](auto& it) { return it && it->prefsKey == key; });
}
static const Action own[] = {{"give", give}, {"soothe", soothe}, {"drop", drop}};

static std::runtime_error missing(const std::string& what) { return std::runtime_error("there is no '" + what + "'"); }

// ------------------------------------------------------------------ One lesson

namespace {

// Fills one lesson from one record. A name that can't be found throws, and build then leaves out
// the whole lesson, so the player never gets half of one.
class Reader {
  public:
    Reader(Node& owner, Tutorial& lesson) : owner_(owner), lesson_(lesson) {}

    void read(const Json& record) {
        // The one field at this level that every record needs; the next ones keep their defaults
        // when absent.
        record.at("prefsKey").get_to(lesson_.prefsKey);
        take(record, "levelNo", lesson_.levelNo);
        take(record, "isConditionOverride", lesson_.isConditionOverride);
        take(record, "isMarkSaveOnTutorialLoad", lesson_.isMarkSaveOnTutorialLoad);
        take(record, "isPlayEveryTime", lesson_.isPlayEveryTime);
        takeActions(record, "onStart", lesson_._OnTutorialStart);
        takeActions(record, "onSkip", lesson_.OnSkipBtnClick);
        for (const Json& condition : record.value("conditions", Json::array())) addCondition(condition);
        // By now the key, the level number and the conditions are in place, and the two checks may
        // ask for them. Returning here leaves the lesson without steps, which build takes as "not
        // due". A lesson that is played every time passes both checks.
        if (!lesson_.CanStart() && !lesson_.isPlayEveryTime) return;
        if (!lesson_.GetLevelPassConditionResult() && !lesson_.isPlayEveryTime) return;  // its things may be locked
        // Steps are listed in the order of the record. "steps" is needed only here, so a lesson
        // that isn't due can lack it unnoticed.
        for (const Json& step : record.at("steps")) addStep(step);
    }

  private:
    template <class T>
    static void take(const Json& record, const char* name, T& field) {
        // A missing name leaves the field as it was, so defaults are set before this is called.
        if (record.contains(name)) record[name].get_to(field);
    }
    static void take(const Json& record, const char* name, Vec2& field) {
        // Vectors are written as a list of two numbers, x first.
        if (record.contains(name)) field = {record[name].at(0).get<float>(), record[name].at(1).get<float>()};
    }
    void takeActions(const Json& record, const char* name, Signal<>& moment) {
        for (const std::string& line : record.value(name, std::vector<std::string>{})) {
            // "drop Lesson_X" gives the verb "drop" and the rest "Lesson_X". Without a space gap
            // is npos: the verb is the whole line, and since npos + 1 wraps to 0 the action is
            // handed the whole line as well. "soothe" thus receives "soothe", which it ignores.
            size_t gap = line.find(' ');
            auto action = actions().find(line.substr(0, gap));
            // Checked while reading, so a misspelt verb leaves the lesson out at once and doesn't
            // surface in the middle of play.
            if (action == actions().end()) throw missing(line);
            // Keeps a reference to the entry in the table. That holds because a std::map doesn't
            // move its entries when more are added.
            moment.add([&run = action->second, &lesson = lesson_, what = line.substr(gap + 1)] { run(lesson, what); });
        }
    }

    // "Plate", or "egg/Plate" for the first one of that station.
    static Node& below(Node& top, const std::string& path) {
        size_t slash = path.find('/');
        // For "egg/Plate" this finds "egg", then looks for "Plate" below that node alone. A bare
        // "Plate" is searched for under the whole of top.
        Node* found = top.findBelow(path.substr(0, slash));
        if (!found) throw missing(path);
        return slash == path.npos ? *found : below(*found, path.substr(slash + 1));
    }
    InputButton& thing(const Json& step) const { return below(owner_, step.at("thing")).need<InputButton>(); }

    void takeView(const Json& step, TutorialViewData& data) const;
    void addCondition(const Json& record);
    void addStep(const Json& record);
    bool addCustomerStep(const std::string& kind, const Json& record);
    bool addKitchenStep(const std::string& kind, const Json& record);
    bool addButtonStep(const std::string& kind, const Json& record);
    bool addTellingStep(const std::string& kind, const Json& record);

    template <class Condition>
    Condition& condition() {
        // Attached to the lesson's own node, so that it goes when build destroys the node.
        auto& made = lesson_.node().attach<Condition>();
        lesson_.tutorialConditions.push_back(made);
        return made;
    }
    template <class Step>
    Step& step(const Json& record) {
        // One function for all kinds of step: the checks below are made at compile time and read a
        // field only if this kind has it. To make a new kind's field readable it is enough to name
        // it like one of these.
        auto& made = lesson_.node().attach<Step>();
        lesson_.steps.push_back(made);
        take(record, "stepAnalyticsID", made.stepAnalyticsID);
        if constexpr (requires { made.viewData; }) takeView(record, made.viewData);
        if constexpr (requires { made.onStepComplete; }) takeActions(record, "after", made.onStepComplete);
        if constexpr (requires { made.event; }) takeActions(record, "before", made.event);
        if constexpr (requires { made.waitAtStart; }) take(record, "waitAtStart", made.waitAtStart);
        if constexpr (requires { made.waitForInput; }) take(record, "waitForInput", made.waitForInput);
        if constexpr (requires { made.buttonName; }) take(record, "button", made.buttonName);
        // Unlike the optional fields above, this one must be given: a step that has an ItemID
        // can't do without it.
        if constexpr (requires { made.ItemID; }) record.at("ItemID").get_to(made.ItemID);
        return made;
    }

    Node& owner_;
    Tutorial& lesson_;
};

void Reader::takeView(const Json& step, TutorialViewData& data) const {
    constexpr Vec2 aboveTheCustomers{0, 216};
    // Set before "view" is read, so a msgOffset in the record still wins.
    data.msgOffset = aboveTheCustomers;
    take(step, "say", data.msgTerm);
    // The message shows exactly when the record has a "say", though "view" doesn't list showMsg.
    // CookTheOrder, whose texts come from elsewhere, switches it on itself.
    data.showMsg = step.contains("say");
    // Searched from the root of the scenes, while "thing" and "station" are searched below the
    // lesson's owner.
    if (step.contains("at")) data.pointAt(below(Scenes::root(), step["at"]));
    const Json view = step.value("view", Json::object());
// The name of the field serves as the JSON key too, so renaming a field breaks the records that
// use it.
#define TAKE(field) take(view, #field, data.field);
    NLOHMANN_JSON_EXPAND(NLOHMANN_JSON_PASTE(TAKE, blockBG, showBlackBG, blockBlackBG, getTapFromScreen, msgOffset,
                                             transformMsgScale, hasScale, scaleValue, showTapToContinue, isShowChef,
                                             isChefSorry, showCircle, showCircleRing, circleOffset, circleScale,
                                             showSecondaryCircle, secondaryCircleScale, showHand, flipHand, handOffset,
                                             handRotation, wantToShowSkipBtn, flipPoss))
#undef TAKE
}

void Reader::addCondition(const Json& record) {
    // The kind is the name of the type, compared as text. A new condition needs a branch here, or
    // the records that use it are left out.
    const std::string kind = record.at("is");
    if (kind == "BoosterHintStartCondition") {
        auto& it = condition<BoosterHintStartCondition>();
        take(record, "boosterStorageKey", it.boosterStorageKey);
        take(record, "isGreaterThanZero", it.isGreaterThanZero);
    } else if (kind == "FoodBurnTutorialCondition") {
        condition<FoodBurnTutorialCondition>();
    } else if (kind == "GameplayLevelCondition") {
        auto& it = condition<GameplayLevelCondition>();
        take(record, "currentLevel", it.currentLevel);
        take(record, "subLevel", it.subLevel);
    } else if (kind == "TruckTutorialCondition") {
        take(record, "sublevel", condition<TruckTutorialCondition>().sublevel);
    } else if (kind == "UpgradeHintStartCondition") {
        auto& it = condition<UpgradeHintStartCondition>();
        take(record, "ItemID", it.Upgrade_itemID);
        take(record, "TruckID", it.TruckID);
        take(record, "LevelNo", it.LevelNo);
    } else if (kind == "UpgradeTutorialCoinCondition") {
        auto& it = condition<UpgradeTutorialCoinCondition>();
        take(record, "TruckID", it.TruckID);
        const std::string id = record.at("ItemID");
        // TruckID must have been read by now, as it decides whose items are loaded. The condition
        // keeps a copy of the item, because the list ends with this block.
        auto items = loadItems(it.TruckID);
        auto item = std::ranges::find(items, id, &ItemMaster::ItemID);
        if (item == items.end()) throw missing(id);
        it.itemDetails = *item;
    } else {
        throw missing(kind);
    }
}

void Reader::addStep(const Json& record) {
    const std::string kind = record.at("is");
    // Each group answers false for a kind it doesn't know, and the next is asked. A kind that no
    // group knows is an error.
    if (!addCustomerStep(kind, record) && !addKitchenStep(kind, record) && !addButtonStep(kind, record) &&
        !addTellingStep(kind, record))
        throw missing(kind);
}

bool Reader::addCustomerStep(const std::string& kind, const Json& record) {
    if (kind == "GenerateSingleCustomer") {
        auto& it = step<GenerateSingleCustomer>(record);
        take(record, "orderIndex", it.orderIndex);
        for (const std::string& code : record.value("dishes", std::vector<std::string>{})) {
            // An unknown dish is refused here, before a customer could order it.
            if (!CustomerFoodServeHandle::instance->customerFoodItem.find(code)) throw missing(code);
            // The first digit is the food, the rest the recipe: "23" is food 2 with recipe 3,
            // "112" is food 1 with recipe 12. The food therefore has to be a single digit.
            it.order.orderItems.push_back({code[0] - '0', std::atoi(code.c_str() + 1)});
        }
    } else if (kind == "GenerateMultipleCustomer") {
        auto& it = step<GenerateMultipleCustomer>(record);
        take(record, "customerCount", it.customerCount);
        take(record, "dropFiller", it.dropFiller);
    } else {
        return false;
    }
    return true;
}

bool Reader::addKitchenStep(const std::string& kind, const Json& record) {
    if (kind == "AutoItemInPlate") {
        auto& it = step<AutoItemInPlate>(record);
        it.nonAutoItemScript = below(owner_, record.at("station")).need<NonAutoItemScript>();
        record.at("animationName").get_to(it.animationName);
        record.at("itemCode").get_to(it.itemCode);
    } else if (kind == "ItemClicked") {
        step<ItemClicked>(record).inputButton = thing(record);
    } else if (kind == "TimerItemClicked") {
        step<TimerItemClicked>(record).inputButton = thing(record);
    } else if (kind == "TimerItemClickPMBtn") {
        auto& it = step<TimerItemClickPMBtn>(record);
        it.inputButton = thing(record);
        it.nonAutoFryerControllerHolder = below(owner_, record.at("station")).need<NonAutoFryerController>();
        take(record, "stateWantToCkeck", it.stateWantToCkeck);
    } else if (kind == "ItemClickedTwice") {
        // The button may be left out of the record and set later through SetInputButton.
        step<ItemClickedTwice>(record).SetInputButton(record.contains("thing") ? &thing(record) : nullptr);
    } else if (kind == "CookTheOrder") {
        auto& it = step<CookTheOrder>(record);
        // takeView has just set this from "say", which such a record needn't have: its texts are
        // in "says".
        it.viewData.showMsg = true;
        record.at("says").get_to(it.says);
    } else {
        return false;
    }
    return true;
}

bool Reader::addButtonStep(const std::string& kind, const Json& record) {
    if (kind == "StepUIButtonClick")
        step<StepUIButtonClick>(record);
    else if (kind == "StepUIButtonClickEvent")
        step<StepUIButtonClickEvent>(record);
    else if (kind == "StepUILevelButtonClick")
        take(record, "levelIndex", step<StepUILevelButtonClick>(record).levelIndex);
    else if (kind == "StepUpgradeItemClick")
        step<StepUpgradeItemClick>(record);
    else if (kind == "StepSideUpgradeItemClick")
        take(record, "wantToResetAtStart", step<StepSideUpgradeItemClick>(record).wantToResetAtStart);
    else
        return false;
    return true;
}

bool Reader::addTellingStep(const std::string& kind, const Json& record) {
    if (kind == "WaitForTapStep")
        step<WaitForTapStep>(record);
    else if (kind == "WaitForTapStepCustomer")
        step<WaitForTapStepCustomer>(record);
    else if (kind == "WaitForTapStepEnableObject")
        step<WaitForTapStepEnableObject>(record).objectToEnable = below(Scenes::root(), record.at("objectToEnable"));
    else if (kind == "WaitForTapStepWithInitialWait")
        take(record, "initialWaitTime", step<WaitForTapStepWithInitialWait>(record).initialWaitTime);
    else if (kind == "PauseBtnClickStep")
        step<PauseBtnClickStep>(record);
    else if (kind == "NonCumpulsoryClick")
        step<NonCumpulsoryClick>(record);
    else if (kind == "NonCumpulsoryClickWithEvent")
        step<NonCumpulsoryClickWithEvent>(record);
    else
        return false;
    return true;
}

}  // namespace

// On how a dish is made that is new in some level. One key serves for all of them: it holds the last such level.
class NewDishLesson : public Tutorial {
  public:
    static constexpr const char* key = "Lesson_NewDish";
    // Stands for "all played" and has to stay above every level number.
    static constexpr int all = 1'000'000;
    // With 12 saved, the lesson of level 12 isn't due any more but that of level 15 is. Playing it
    // saves 15, which also settles all levels before.
    bool CanStart() override { return SPrefs::GetInt(key) < levelNo; }
    void OnTutorialPlayed() override { SPrefs::SetInt(key, levelNo); }
};

// None when it isn't due at this level, or can't be had.
static Tutorial* build(Node& owner, const Json& record) {
    Node& node = owner.add(record.value("prefsKey", "Lesson"));
    // The name of the node decides the type, so the key must be in the record before build is
    // called. Without one the node is called "Lesson", and read then throws for want of the key.
    Tutorial& lesson = node.name == NewDishLesson::key ? node.attach<NewDishLesson>() : node.attach<Tutorial>();
    try {
        Reader(owner, lesson).read(record);
        if (!lesson.steps.empty()) return &lesson;
    } catch (const std::exception& fault) { logWarning("the lesson '" + node.name + "' is left out: " + fault.what()); }
    // Reached both when a lesson isn't due and after a fault. Whatever was attached so far goes
    // with the node.
    node.destroy();
    return nullptr;
}

// ------------------------------------------------------------------ Files

static std::vector<Json> recordsOf(std::string_view file, std::string_view occasion = {}) {
    std::vector<Json> records;
    // A restaurant needn't have lessons of its own; no file simply means no records.
    if (!Resources::exists(file)) return records;
    Resources::use(file, [&](const Json& all) {
        for (const Json& record : all)
            if (occasion.empty() || record.value("when", "") == occasion) records.push_back(record);
    });
    return records;
}

// The levels of events borrow a kitchen, but not its lessons.
static bool isLevelOfEvent() {
    return StaticGameVariables::BonusLevelOn || AlwaysAliveScript::instance->IsBuildEvent ||
           AlwaysAliveScript::instance->IsExtraShiftLevel;
}

static Lessons build(Node& owner, const std::vector<Json>& records) {
    Lessons built;
    // Without the overlay there is nothing to show a lesson on, so none is built.
    if (!TutorialView::shared()) return built;
    for (const Json& record : records)
        if (Tutorial* lesson = build(owner, record)) built.push_back(lesson);
    return built;
}

std::string ofRestaurant(int restaurant) { return "art/restaurant" + std::to_string(restaurant) + "/lessons"; }
// Restaurants are numbered from 1, and a lower index counts as the first.
static int currentRestaurant() { return std::max(1, AlwaysAliveScript::instance->CurrentTruckIndex()); }
static std::string firstDishKey(int restaurant) { return "Lesson_FirstDish_" + std::to_string(restaurant); }

Lessons load(Node& owner, std::string_view file, std::string_view occasion) {
    // Only the occasion "level" is barred during events; others are still looked up.
    if (occasion == "level" && isLevelOfEvent()) return {};
    return build(owner, recordsOf(file, occasion));
}

Lessons forMap(Node& owner, std::string_view occasion) {
    if (!TutorialView::shared() || StaticGameVariables::BonusLevelOn) return {};
    Lessons all = load(owner, ofRestaurant(currentRestaurant()), occasion);
    // The restaurant's own lessons come before those for all restaurants.
    std::ranges::copy(load(owner, common, occasion), std::back_inserter(all));
    return all;
}

// The code of a dish with something in it that is there from this level on, or "".
static std::string newDish(Node& kitchen, int level) {
    auto isNew = [level](const std::string& part) {
        // A part is new if its item opens at exactly this level; one from an earlier level doesn't
        // count. Parts that aren't among the items never do.
        auto& items = GameController::instance->ItemsData;
        auto item = std::ranges::find(items, part, &ItemMaster::ItemID);
        return item != items.end() && item->MinimumLevelRequiredForUpgrade == level;
    };
    // If several dishes are new, the first in the list is taught and the others are not.
    for (const FoodItem& dish : kitchen.need<Food_Container_For_Hint>().FoodItemScriptable.allFoodItems)
        if (std::ranges::any_of(dish.parts, isNew)) return dish.ItemCode;
    return {};
}

Lessons forKitchen(Node& kitchen) {
    if (!TutorialView::shared() || isLevelOfEvent()) return {};
    const int restaurant = currentRestaurant();
    // The table holds the level before the first: a start of 40 makes 41 the first.
    const int firstLevel = TrucksLevelMaintain::instance->CurrentTruckStart(restaurant) + 1;
    auto records = recordsOf(ofRestaurant(restaurant), "level");
    // Puts the restaurant's own words over the general ones: texts with the same key are replaced,
    // the rest stay. It counts on the general record having its "says" in the second step, so the
    // steps there can't be reordered freely.
    auto addGeneral = [&](Json& general) {
        for (const Json& own : recordsOf(ofRestaurant(restaurant), "any dish"))
            general["steps"][1]["says"].update(own.at("says"));
        records.push_back(general);
    };
    // A restaurant that brings a lesson for its first level keeps that one and gets no general
    // one.
    if (std::ranges::none_of(records, [&](const Json& own) { return own.value("levelNo", 0) == firstLevel; }))
        for (Json& general : recordsOf(common, "first dish")) {
            // Each restaurant has a key of its own, so that having played it in one doesn't settle
            // it for the next.
            general["prefsKey"] = firstDishKey(restaurant);
            general["levelNo"] = firstLevel;
            addGeneral(general);
        }
    const int level = AlwaysAliveScript::instance->ThiscurrentLevel();
    // Only at the player's highest level, so replaying an old level doesn't teach its dish. The
    // first level is left to the first dish.
    const std::string dish = level > firstLevel && level == highestLevel() ? newDish(kitchen, level) : "";
    if (!dish.empty())
        for (Json& general : recordsOf(common, "new dish")) {
            general["levelNo"] = level;
            // Goes into the first step, which has to be the one that brings the customer:
            // addCustomerStep reads "dishes" and makes the order from it.
            general["steps"][0]["dishes"] = {dish};
            addGeneral(general);
        }
    // Lessons for other levels are still among the records; the Reader's checks sort them out.
    return build(kitchen, records);
}

std::set<std::string> savedKeys() {
    std::set<std::string> keys;
    auto note = [&](std::string_view file) {
        for (const Json& record : recordsOf(file))
            if (record.contains("prefsKey")) keys.insert(record["prefsKey"].get<std::string>());
    };
    // Without an occasion recordsOf gives all records, so no lesson's key is missed for its
    // "when".
    note(common);
    Resources::use("restaurants", [&](const Json& table) {
        for (int restaurant = 1; restaurant <= std::ssize(table.at("TruckLevelStart")); ++restaurant) {
            note(ofRestaurant(restaurant));
            // Added by hand, since forKitchen makes up this key and no file holds it.
            keys.insert(firstDishKey(restaurant));
        }
    });
    return keys;
}

// They go with the player to the next device, and come back when somebody else has played on this one.
static const SavedKeys played{[] {
    std::vector<SavedKey> marks;
    // The new-dish key holds a level, so the greater value is the one to keep; for the others the
    // latest one counts.
    for (const std::string& key : savedKeys())
        marks.push_back({key, key == NewDishLesson::key ? SavedKey::most : SavedKey::latest});
    return marks;
}};

void markAllPlayed() {
    // Gathered once and kept, since it means going through many files.
    static const std::set<std::string> keys = savedKeys();  // from the files of all restaurants
    // The new-dish lesson gets 1'000'000, which is less than no levelNo, so its CanStart stays
    // false. The others get 0.
    for (const std::string& key : keys) SPrefs::SetInt(key, key == NewDishLesson::key ? NewDishLesson::all : 0);
}

}  // namespace lessons
