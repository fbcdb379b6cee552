/*
 * Keeps the flower event in saved keys and paints the panel from them: the flowers, a flag for
 * each gift, the plant's stage and the furthest gift. activeGift works out from flowers and flags
 * which gift is due; CollectGift claims it, writes the keys and only then plays grow. InitFlower
 * brings badge and panel back in line with the keys. With the last gift endCycle clears the plant,
 * so what follows on screen can no longer be read from the keys. In a level the helper counts
 * flowers on top of the total it found at the start.
 */
#include "solo_events/flower/flower.h"

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/play_state.h"
#include "events/event_definition.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/scene/clip.h"
#include "platform/text/text.h"
#include "shell/notices/toast.h"
#include "shell/rewards/claim.h"
#include "shell/widgets/input_switch.h"
#include "solo_events/parts/run_clock.h"

// The stage is the index of the gift collected last, 0 to 4; the key is absent while no gift of
// this plant has been collected.
static constexpr const char *stageKey = "IdleStateOfFlowerPlant", *greetedKey = "FlowerEventStart",
                            *furthestKey = "FlowerFurthestGift";  // of any plant
static constexpr float pouring = .5f, sprouting = 2.3f;           // seconds

static std::string collectedKey(int gift) { return "IsFlowerGiftCollected" + std::to_string(gift); }

static std::vector<SavedKey> savedOfPlant() {
    // The furthest gift only grows and is kept as most. The stage and the flags are latest, since
    // endCycle takes them back.
    std::vector<SavedKey> values{{greetedKey, SavedKey::seen, SavedKey::text},
                                 {DBKeys::TotalFlowersInDB, SavedKey::balance},
                                 {stageKey, SavedKey::latest},
                                 SavedKey{furthestKey, SavedKey::most}.marking("flower gift "),
                                 {DBKeys::IsCurretlyRunningEventFlower, SavedKey::player}};
    for (int gift = 0; gift < FlowerView::giftCount; ++gift) values.push_back({collectedKey(gift), SavedKey::latest});
    return values;
}

static const EventDefinition flower{{.name = "FlowerEvent",
                                     .startCheck = attachCheck<FlowerEventStartCheck>,
                                     .build = [](Node& node) { node.attach<FlowerEvent>(); },
                                     .levelHelper = FlowerEventHelper::addTo,
                                     .lasting = savedOfPlant()}};

static int flowers() { return SPrefs::GetInt(DBKeys::TotalFlowersInDB); }
static bool isCollected(int gift) { return SPrefs::GetInt(collectedKey(gift)) == 1; }
// Gifts count from 0 and plants from 1: gift 0 leads to Plant1_Idle, and Plant0 is the plant
// before any gift.
static std::string idleOf(int gift) { return "Plant" + std::to_string(gift + 1) + "_Idle"; }

bool FlowerEvent::isRunning() { return SPrefs::GetString(DBKeys::IsCurretlyRunningEventFlower) == "Yes"; }

void FlowerEventStartCheck::onWake() { SPrefs::SetString(DBKeys::IsCurretlyRunningEventFlower, "No"); }

void FlowerEventStartCheck::openEvent() { FlowerEvent::instance->OpenFlowerEventPanel(); }
// The order matters: while the event is off, FlowerEvent::instance isn't touched.
bool FlowerEventStartCheck::hasClaim() { return FlowerEvent::isRunning() && FlowerEvent::instance->activeGift() >= 0; }

// ------------------------------------------------------------------ In a level

void FlowerEventHelper::addTo(Node& level) {
    if (!FlowerEvent::isRunning() || AlwaysAliveScript::instance->CurrentTruckIndex() <= 1) return;
    auto& helper = level.attach<FlowerEventHelper>();
    helper.markPicture = "art/ui/icons/flower";
    helper.TotalFlowersIHave = flowers();
    helper.FlowerCounterText = helper.addCounter("FlowerPanel");
}

void FlowerEventHelper::FlowerCustomerServed() { FlowerCounterText->set(std::to_string(++FlowerCounter)); }
void FlowerEventHelper::GameCompleted() const {
    // Adds to the total read in addTo and not to the stored one, so a second call writes the same
    // sum: 12 and 3 give 15 both times. It also means that the stored total must not change during
    // the level.
    SPrefs::SetInt(DBKeys::TotalFlowersInDB, TotalFlowersIHave + FlowerCounter);
}

// ------------------------------------------------------------------ The panel

void FlowerEvent::onWake() {
    // Until the file has been read, gifts is empty; activeGift then gives -1 and
    // OpenFlowerEventPanel shows only its toast.
    Resources::use("events/flower/gifts",
                   [this](const Json& file) { gifts = readTargetGifts(file.at("gifts"), FlowerView::giftCount); });
    mainPanel = EventPopup::add(node(), "FlowerGarden", [this] { CloseFlowerEventPanel(); });
    startPanel = EventPopup::add(node(), "FlowerGreeting", [this] { startPanel->close(); });
    EventTimer = node().attach<CommonEventTimer>("Flower");
    EventTimer->EventDateKey = DBKeys::StartDateForFlowerEvent;
    EventTimer->EventActiveStateKey = DBKeys::IsCurretlyRunningEventFlower;
}

int FlowerEvent::activeGift() const {
    for (int gift = 0; gift < std::ssize(gifts); ++gift)
        if (flowers() >= gifts[size_t(gift)].target && !isCollected(gift)) return gift;
    return -1;
}

void FlowerEvent::OpenFlowerEventPanel() {
    if (!isRunning() || gifts.empty()) return showToast("This event is complete! Wait for next truck.");
    // The greeting comes once: its key is stored before it is shown, so its Continue button, which
    // calls this method again, gets through to the garden.
    if (!SPrefs::HasKey(greetedKey)) {
        SPrefs::SetString(greetedKey, "Done");
        return addStartView();
    }
    startPanel->close();
    addMainView();
    // A stored 0 means that the first gift has been collected, so an absent key has to be told
    // apart with HasKey.
    view.plant->play(SPrefs::HasKey(stageKey) ? idleOf(SPrefs::GetInt(stageKey)) : "Plant0");
    InitFlower();
}

void FlowerEvent::CloseFlowerEventPanel() {
    // While the plant grows the player can't close the panel, because grow goes on using its view.
    if (!growing_.running()) mainPanel->close();
}

void FlowerEvent::InitFlower() {
    using enum FlowerView::GiftState;
    // Stands before the test for an open panel, as the badge has to be right when the panel is
    // closed too.
    if (auto& check = FlowerEventStartCheck::instance) check->refreshBadge();
    if (!mainPanel->IsOpen()) return;
    view.count->set(std::to_string(flowers()));
    view.FillerImage->setFillAmount(shareOfWay(flowers(), gifts, FlowerView::FillerTargetsPoint));
    // Opened is tested first. At most one gift is active; later ones that are already reached stay
    // closed until it has been collected.
    for (int gift = 0; gift < FlowerView::giftCount; ++gift)
        view.showGift(gift, isCollected(gift) ? opened : gift == activeGift() ? active : closed);
}

// ------------------------------------------------------------------ The gifts

void FlowerEvent::ShowRewardInfo(int gift) {
    showGiftContents(gifts[size_t(gift)].rewards, view.gifts[size_t(gift)].picture->node());
}

void FlowerEvent::CollectGift(int gift) {
    // A second tap during the growth would start another claim and replace the running routine.
    if (growing_.running()) return;
    auto mark = [&] {
        SPrefs::SetInt(collectedKey(gift), 1);
        SPrefs::SetInt(stageKey, gift);
        // A later plant starts again at gift 0 but doesn't lower the record: after 4, collecting
        // gift 0 leaves 4.
        SPrefs::SetInt(furthestKey, std::max(gift, SPrefs::GetInt(furthestKey)));
        // Has to come last: endCycle deletes the flag and the stage written just above, which
        // would otherwise carry over to the next plant.
        if (gift == FlowerView::giftCount - 1) endCycle();
    };
    // The rewards wait for the plant: .5 + 2.3 + .1 = 2.9 s, just after grow reaches the idle
    // picture. The mark refers to locals of this call, so the keys are written before grow starts.
    // A refused claim plays nothing.
    if (claim(*this, {.name = markedBy(furthestKey, gift),
                      .rewards = gifts[size_t(gift)].rewards,
                      .header = "Flower Event Rewards!",
                      .granted = "CollectIndex_" + std::to_string(gift) + "_" + GameUtilities::GetDataEntryDateString(),
                      .due = [&] { return gift == activeGift(); },
                      .mark = mark,
                      .delay = pouring + sprouting + .1f,
                      .box = RewardBoxType::Common,
                      .shown = [this] { InitFlower(); }}))
        growing_ = run(grow(gift));
}

// Clears one plant, along with flowers beyond the last target. The greeting and the furthest gift
// stay, so the next cycle opens without a greeting and claims keep their record.
void FlowerEvent::endCycle() {
    SPrefs::DeleteKey(DBKeys::TotalFlowersInDB);
    SPrefs::DeleteKey(stageKey);
    for (int gift = 0; gift < FlowerView::giftCount; ++gift) SPrefs::DeleteKey(collectedKey(gift));
    EventTimer->TurnOffTimerAndReset();
}

Routine FlowerEvent::grow(int gift) {
    // Kept as a local, so it lasts across both waits and ends with the routine.
    InputPause pause;
    // Set directly and not through InitFlower: after the last gift the flags are already deleted,
    // and the box would be drawn closed.
    view.showGift(gift, FlowerView::GiftState::opened);
    view.water();
    co_await realSeconds(pouring);
    // The growing clip runs first and the idle one of the same plant follows: gift 0 plays Plant1,
    // then Plant1_Idle.
    view.plant->play("Plant" + std::to_string(gift + 1));
    co_await realSeconds(sprouting);
    view.plant->play(idleOf(gift));
    // Closes the panel itself, since CloseFlowerEventPanel refuses while this routine is running.
    if (gift == FlowerView::giftCount - 1) mainPanel->close();
}

// ------------------------------------------------------------------ For testers

void FlowerEvent::TestFlower() {
    SPrefs::SetInt(DBKeys::TotalFlowersInDB, flowers() + 5);
    InitFlower();
}

void FlowerEvent::TestFlowerSpine() { view.plant->play("Plant" + std::to_string(randomInt(0, 4))); }
