/*
 * Offers one starter pack at a time for fifteen minutes, with a button and countdown on the map
 * and a popup to buy it. The choice is saved as text with the pack's index, the pattern it came
 * from and its start; the remaining time is always worked out from that. ChooseStarterPackOffer
 * moves on along the day's pattern when the time is up or the pack has been bought. A purchase is
 * remembered through the grant below, which the other methods consult to hide or replace the pack.
 */
#include "shop/offers/starter_packs.h"

#include "accounts/saved_keys.h"
#include "core/save/secure_store.h"
#include "core/services/analytics.h"
#include "core/state/progress.h"
#include "core/state/wanted.h"
#include "platform/json.h"
#include "platform/text/text.h"
#include "shell/notices/toast.h"
#include "shell/popups/open_popups.h"
#include "shell/rewards/widgets.h"
#include "shop/offers/rope_button.h"
#include "shop/offers/sequencer.h"
#include "shop/purchases.h"

JSON_FIELDS(OfferPackData, id, product, offerName, colour, picture, priority)
JSON_FIELDS(StarterPackPersistantData, selectedPackIndex, selectedPatternIndex, starterPackStartTime)

static constexpr int offerVisibleTimeInMinutes = 15, analyticsStep = 23;

namespace {
struct Table {
    std::vector<OfferPackData> packs;
    // Their entries are indexes into packs, and their order is the order in which the packs are
    // offered.
    std::vector<int> starterPackShowPattern1, starterPackShowPattern2;  // for odd and even days
    int discountAmount = 50;
};
JSON_FIELDS(Table, packs, starterPackShowPattern1, starterPackShowPattern2, discountAmount)
}  // namespace

static const Table& table() {
    // Read once and kept to the end of the run, so pointers and references into the packs stay
    // valid.
    static const Table read = [] {
        Table it;
        readShopData("offers", "starterPacks", [&](const Json& file) { file.get_to(it); });
        return it;
    }();
    return read;
}

// ------------------------------------------------------------------ Which pack is on offer

static std::optional<StarterPackPersistantData> chosenPack() {
    const std::string text = SPrefs::GetString(StarterPackScript::StarterPackPersistantDataSaveKey);
    if (text.empty()) return {};
    try {
        auto read = parseJson(text).get<StarterPackPersistantData>();
        // The saved index may come from a longer table, and the lookups elsewhere use it
        // unchecked. The cast makes a negative one fail the same comparison.
        if (size_t(read.selectedPackIndex) < table().packs.size() && read.starterPackStartTime >= 0) return read;
    } catch (const std::exception&) {
        // It counts as none.
    }
    return {};
}

// 1 on odd days of play and 0 on even ones. It is also saved with a choice, to tell which pattern
// that came from.
static int parity() { return AutoOpenOfferController::GetTotalGameOpenedDayCount() % 2; }
static const std::vector<int>& GetCurrentOfferPattern() {
    return parity() == 1 ? table().starterPackShowPattern1 : table().starterPackShowPattern2;
}
static bool isLastBought(const OfferPackData& pack) {
    // Only the latest purchase is known, so a pack bought before it can be offered again.
    return SPrefs::GetString(DBKeys::LastBoughtStarterPack) == pack.id;
}
static bool IsLastBoughtPack(int index) { return isLastBought(table().packs.at(size_t(index))); }

bool StarterPackScript::CanShowAnyStarterPack() {
    // Offers start at level 3 and need a pack in the pattern that wasn't the last one bought. For
    // an empty pattern all_of is true, so the answer is no, which also keeps
    // ChooseStarterPackOffer from indexing it or dividing by its size.
    return highestLevel() > 2 && !std::ranges::all_of(GetCurrentOfferPattern(), IsLastBoughtPack);
}

const OfferPackData* StarterPackScript::GetStarterPackOfferPackData() {
    auto chosen = chosenPack();
    return chosen ? &table().packs[size_t(chosen->selectedPackIndex)] : nullptr;
}

// A clock that was moved back ends the window too.
int StarterPackScript::GetRemaningTime() {
    auto chosen = chosenPack();
    if (!chosen) return 0;
    const double passed = (DateTime::device() - DateTime{chosen->starterPackStartTime}).inSeconds();
    // The window is 15 * 60 = 900 seconds. Rounding up means that 899.2 seconds passed still leave
    // 1, and 0 comes only when the time is really over.
    return passed < 0 ? 0 : int(std::ceil(std::max(0., offerVisibleTimeInMinutes * 60 - passed)));
}

bool StarterPackScript::IsCurrentOfferPurchased() {
    // Time is left only if there is a choice, so the first test must stay in front of the lookup.
    return GetRemaningTime() > 0 && IsLastBoughtPack(chosenPack()->selectedPackIndex);
}

static const SavedKeys savedPacks{
    {{DBKeys::LastBoughtStarterPack, SavedKey::latest, SavedKey::text},
     {DBKeys::LastBoughtStarterPack_Priority, SavedKey::latest, SavedKey::number, DBKeys::LastBoughtStarterPack},
     {StarterPackScript::StarterPackPersistantDataSaveKey, SavedKey::player},
     {"StarterPackFirstTimeKey", SavedKey::player},
     {"StarterPackLevelKey", SavedKey::player}}};

void StarterPackScript::ChooseStarterPackOffer() {
    // A running offer is kept until its time is up or it has been bought, so this may be called as
    // often as needed.
    if (!CanShowAnyStarterPack() || (GetRemaningTime() > 0 && !IsCurrentOfferPurchased())) return;
    const std::vector<int>& pattern = GetCurrentOfferPattern();
    size_t next = 0;
    if (auto last = chosenPack()) {
        // The next pack is the one after the last, going round at the end: in the pattern 0, 2, 1
        // the pack 2 is followed by 1, and 1 by 0. If the last choice came from the other pattern,
        // pack 0 is looked for instead. If the search fails, next stays at the first place.
        auto place = std::ranges::find(pattern, last->selectedPatternIndex == parity() ? last->selectedPackIndex : 0);
        if (place != pattern.end()) next = size_t(place - pattern.begin() + 1) % pattern.size();
    }
    const StarterPackPersistantData chosen{pattern[next], parity(), DateTime::device().ticks};
    SPrefs::SetString(StarterPackPersistantDataSaveKey, jsonText(chosen));
    // Told after saving, so that listeners who ask for the offer find the new one.
    onStarterPackInitialized();
}

// ------------------------------------------------------------------ The button on the map

std::string StarterPackScript::clockText(int seconds) {
    char text[32];
    // 125 seconds become "02:05" and the full window "15:00".
    std::snprintf(text, sizeof text, "%02d:%02d", seconds / 60, seconds % 60);
    return text;
}

void StarterPackScript::onStart() {
    button_ = addMapButton("StarterPackButton", {}, {}, [this] {
        // The time can run out between two refreshes, while the button is still to be seen.
        GetRemaningTime() < 1 ? showToast("Wait For Next Offer To Start Soon!") : SpawnStarterPack();
    });
    keepFresh(node(), [this] { CheckForButtonEnable(); });
}

void StarterPackScript::CheckForButtonEnable() {
    if (GetRemaningTime() == 0) ChooseStarterPackOffer();
    // Asked again, since a pack may just have been chosen. It stays 0 if none could be, and then
    // the button hides and there is no pack to look up.
    const int left = GetRemaningTime();
    button_.node->setActive(left > 0 && !IsCurrentOfferPurchased());
    if (left == 0) return;
    button_.caption->set(clockText(left));
    // There is a pack here, because time is left only with a valid choice.
    button_.node->needBelow<Picture>().set(GetStarterPackOfferPackData()->picture);
}

// ------------------------------------------------------------------ The offer

void StarterPackScript::SpawnStarterPack() {
    StarterPackStaticVariables::ResetCounter();
    // Reported only if there was a pack to show.
    if (showOffer()) FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(analyticsStep);
}

bool StarterPackScript::showOffer() {
    // Comes first, so that a pack whose time is up or that was bought makes way for the next
    // before the popup is filled.
    ChooseStarterPackOffer();
    const OfferPackData* pack = GetStarterPackOfferPackData();
    if (pack) SetUI(*pack, table().discountAmount);
    return pack;
}

void StarterPackScript::openByItself() {
    constexpr int fromLevel = 12;
    // True for one level in each restaurant: if its start is 20, the popup doesn't open by itself
    // at 21.
    const bool firstOfRestaurant = highestLevel() == numbering().CurrentTruckStart(currentRestaurant()) + 1;
    if (highestLevel() >= fromLevel && !firstOfRestaurant && !OpenPopupContainer::instance->IsActiveAnyPopup())
        SpawnStarterPack();
}

void StarterPackScript::ClosePopup() {
    close();
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(analyticsStep, 1);
}

static const OfferPackData* packOf(const std::string& product) {
    auto pack = std::ranges::find(table().packs, product, &OfferPackData::product);
    return pack == table().packs.end() ? nullptr : &*pack;
}
static void remember(Bought& bought) {
    const OfferPackData* pack = packOf(bought.product);
    // A product that has the prefix but isn't in the table leaves the last purchase as it was.
    if (!pack) return;
    MyDB::SETDATA(DBKeys::LastBoughtStarterPack, pack->id, GetTypeClass::StringType);
    MyDB::SETDATA(DBKeys::LastBoughtStarterPack_Priority, pack->priority);
}
// Tied to the products' prefix rather than to the popup, so remembering a pack doesn't need the
// popup's component. Only the pack bought last answers true to the second function.
static const GrantDefinition remembered{"brisolo.pack.", remember, [](const std::string& product) {
                                            const OfferPackData* pack = packOf(product);
                                            return pack && isLastBought(*pack);
                                        }};

void StarterPackScript::OnPurchaseComplete(const OfferPackData& pack, const Bought& bought) {
    // Refreshed at once, so that the button of a pack already remembered as bought goes before the
    // reward box opens.
    CheckForButtonEnable();
    // The popup closes when the box calls back. The reference is checked because the component may
    // be gone by then.
    showBanked(bought.goods, RewardBoxType::None, pack.offerName, "currentOpenPack_" + pack.id, [self = Ref(this)] {
        if (self) self->ClosePopup();
    });
    onStarterPackPurchased();
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(analyticsStep, 2);
}

// The instance is looked up at the tap, as there is none yet when this object is made.
static const RopeOffer advertisedPacks{LevelPanelButtonType::STARTER_PACK, StarterPackScript::CanShowAnyStarterPack,
                                       [] { StarterPackScript::instance->SpawnStarterPack(); }};

bool StarterPackStaticVariables::IsPurchased() { return SPrefs::GetBool("StarterPackPurchaseKey"); }
bool StarterPackStaticVariables::CanShow() { return SPrefs::HasKey("StarterPackFirstTimeKey"); }
void StarterPackStaticVariables::InitializeShow() { MyDB::SETDATA("StarterPackFirstTimeKey", 0); }
void StarterPackStaticVariables::ResetCounter() { MyDB::SETDATA("StarterPackLevelKey", 7); }

static const Listening wanted = Wanted::starterPack.add([] {
    auto& starter = StarterPackScript::instance;
    // The request is dropped if there is no component to show the offer.
    if (starter && !StarterPackStaticVariables::IsPurchased()) starter->SpawnStarterPack();
});
