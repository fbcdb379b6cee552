/*
 * Runs the season passes as one event: builds a controller for each, names the keys they save,
 * pays what earlier seasons left and drives the shared button. buildPasses() makes the controllers
 * and their handler; eventPlaced() has the handler initialise them and then listens, so that later
 * changes of a pass come back to SetUI(). Two small entries offer the passes elsewhere, as a panel
 * that opens by itself and as a sign among the shop's offers. Several searches take the first
 * match in the order of GetAllController().
 */
#include "events/season_pass/season_passes.h"

#include "accounts/runs.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/text_sound/localised_text.h"
#include "events/event_definition.h"
#include "events/season_pass/pass_panel.h"
#include "shell/widgets/free_place.h"
#include "shop/offers/rope_button.h"
#include "shop/offers/sequencer.h"

static void buildPasses(Node& node) {
    auto passes = SeasonPassDataContainerSO::load();
    if (!passes) throw std::runtime_error("the season passes can't be read");
    auto add = [&](const SeasonPassData& pass) -> SeasonPassController& {
        auto& controller = node.add(pass.seasonPassID).attach<SeasonPassController>();
        controller.seasonPassData = pass;
        // The level comes from the button's timer, so the holder has to exist before the passes
        // are built.
        controller.unlockAtLevel = SeasonPassButtonHolder::instance->eventTimer->UnlockedAt;
        return controller;
    };
    auto& handler = node.attach<SeasonPassControllerHandler>();
    handler.defaultSeasonPassController = add(passes->defaultPass);
    for (const SeasonPassData& pass : passes->named) handler.controllers.push_back(add(pass));
    handler.changableSeasonPassController = add(passes->GetCurrentSeasonPassData());
    // Moved last, because the lines above still read the passes out of it.
    handler.seasonPassDataContainerSO = std::move(*passes);
}

static EventParts parts() {
    using enum SavedKey::Kind;
    using enum SavedKey::Type;
    EventParts event{.name = "SeasonPass",
                     .startCheck = attachCheck<SeasonPassButtonHolder>,
                     .build = buildPasses,
                     .lasting = {SavedKey{DBKeys::seasonPasseslevelPlayCount, balance}.shown(),
                                 {DBKeys::SeasonPassDataKey, player},
                                 {DBKeys::seasonPassDataModified, player}}};
    for (auto [pass, inRecord] :
         {std::pair(DBKeys::CookPass, ""), {DBKeys::GemPass, "GemPass"}, {DBKeys::HalloweenPass, "HalloweenPass"}}) {
        auto value = [&](const std::string& name, SavedKey::Kind kind, SavedKey::Type type) {
            return SavedKey{name + pass, kind, type}.shown(SavedKey::Shown::ifSaved, name + inRecord);
        };
        event.saved.push_back(value(DBKeys::seasonPassActiveID, latest, end));
        event.saved.push_back(value(DBKeys::seasonPassCollectedRewardsIDs, list, text));
        event.saved.push_back(value(DBKeys::seasonPassStartTime, latest, moment));
        event.saved.push_back(value(DBKeys::seasonPassCompleteTime, latest, moment));
        event.saved.push_back(value(DBKeys::seasonPassCollectedKeyCount, balance, number));
        event.lasting.push_back(value(DBKeys::seasonPassPurchaseIDs, list, text));  // each with its season
    }
    event.saved.push_back(SavedKey{DBKeys::CurrentChangableSeasonPassIndex, most}.shown());
    return event;
}
static const EventDefinition seasonPass{parts()};

// ------------------------------------------------------------------ Among the shop's offers

static SeasonPassController* firstPass(const std::function<bool(const SeasonPassController&)>& fits) {
    if (auto& passes = SeasonPassControllerHandler::Instance)
        for (auto& pass : passes->GetAllController())
            if (pass->IsSeasonPassActive() && fits(*pass)) return pass.get();
    return nullptr;
}

// As a purchase it is always the default pass that opens, whichever has something to claim.
static IBasePanelOpenConditionInterface* passToOffer(OfferOccasion occasion) {
    SeasonPassController* pass = SeasonPassControllerHandler::GetDefaultController();
    // After the season's end nothing is offered here, even if a reward is still unclaimed.
    if (!pass || !pass->IsSeasonPassActive() || !pass->IsSeasonPassPeriodActive()) return nullptr;
    switch (occasion) {
        case OfferOccasion::levelLost:
            // After a lost level only a player who hasn't bought the pass sees it, and only when
            // some reward could be claimed.
            return !pass->IsSeasonPassPurchased() && pass->IsAnyRewardClaimable() ? pass : nullptr;
        case OfferOccasion::PURCHASE:
            return firstPass(&SeasonPassController::HasClaimAvailableOnClose) ? pass : nullptr;
        default: return pass->HasClaimAvailableOnClose() ? pass : nullptr;
    }
}
static const AutoOpenCandidate offer{AutoOpenOfferType::COOK_PASS, passToOffer};

static SeasonPassController* boughtPass() { return firstPass(&SeasonPassController::IsSeasonPassPurchased); }
static const RopeOffer sign{LevelPanelButtonType::COOK_PASS, [] { return boughtPass() != nullptr; },
                            [] {
                                // Looked up again, since the pass that put the sign up may have
                                // ended before the click.
                                if (auto* pass = boughtPass()) pass->OnSeasonPassButtonClick();
                            }};

// ------------------------------------------------------------------ The passes

SeasonPassController* SeasonPassControllerHandler::GetDefaultController() {
    return Instance ? Instance->defaultSeasonPassController.get() : nullptr;
}

// The default pass first, then the named ones in the order of the data, the changeable one last.
// firstPass(), the queue of news and the button's front entry go by this order.
std::vector<Ref<SeasonPassController>> SeasonPassControllerHandler::GetAllController() const {
    std::vector all{defaultSeasonPassController};
    all.insert(all.end(), controllers.begin(), controllers.end());
    all.push_back(changableSeasonPassController);
    return all;
}

static const PastRuns pastSeasons{"SeasonPass"};

// Settles the past before the present. Each earlier season is paid with the data it was played
// with, then the index of the changeable pass is fixed, and only then do the passes start on the
// current season.
void SeasonPassControllerHandler::InitializeAllController() {
    const SeasonPassDataContainerSO& series = seasonPassDataContainerSO;
    int next = 0;
    pastSeasons.each([&] {  // by its own ladder
        changableSeasonPassController->seasonPassData = series.GetCurrentSeasonPassData();
        for (auto& pass : GetAllController()) pass->payLastSeason();
        // Ends up one past the index of the last season visited: 2 there gives 3 here. With no
        // past season it stays 0.
        next = series.CurrentChangableSeasonPassIndex() + 1;
    });
    // An index that is already saved is kept, so a restart doesn't move the changeable pass on.
    if (!SPrefs::HasKey(DBKeys::CurrentChangableSeasonPassIndex)) series.SetCurrentChangableSeasonPassIndex(next);
    // Needed again, as the loop may have left a past season's data in the controller.
    changableSeasonPassController->seasonPassData = series.GetCurrentSeasonPassData();
    for (auto& pass : GetAllController()) pass->OnInitializeSeasonPass();
    // Only after the loop above: this sets the count of carried-over levels to 0, and each pass
    // has to take them as keys first.
    ResetLevelCompleteTempProgress();
    queueWhatIsNew();
}

// Each pass that has paid for an earlier season shows that. Else the first one that pays this player shows a stage
// that the last level has filled.
void SeasonPassControllerHandler::queueWhatIsNew() {
    bool queued = false;
    for (auto& pass : GetAllController()) {
        if (pass->oldSeasonPassRewardCollection.rewards.empty()) continue;
        pass->AddEventInAutoOpen();
        queued = true;
    }
    for (auto& pass : GetAllController()) {
        const bool reached = pass->IsKeyClaimedAndTargetReached() && pass->seasonPassStateData.keysUsedInChest == 0;
        // The exchange comes last in the condition, so only a pass that qualifies sets the flag.
        // If the loop above has queued one, nothing is added here.
        if (reached && pass->paysOut() && !std::exchange(queued, true)) pass->AddEventInAutoOpen();
    }
}

SeasonPassUIPanel& SeasonPassControllerHandler::panel() {
    if (!panel_) panel_ = node().build("SeasonPassUIPanel", buildSeasonPassPanel).need<SeasonPassUIPanel>();
    return *panel_;
}

// Levels that were carried over have become keys of every pass.
void SeasonPassControllerHandler::ResetLevelCompleteTempProgress() {
    if (!SPrefs::GetBool(DBKeys::seasonPassDataModified)) return;
    MyDB::SETDATA(DBKeys::seasonPasseslevelPlayCount, 0);
    SPrefs::SetBool(DBKeys::seasonPassDataModified, false);
}

// ------------------------------------------------------------------ Their button

static bool hasSomethingToCollect(const SeasonPassController& pass) {
    return pass.IsSeasonPassActive() && pass.paysOut() && pass.IsAnyRewardClaimable();
}

// The passes are initialised before anyone listens, since SetUI() needs the small buttons and dots
// that buildGroup() makes near the end. Until then the entries hold empty references.
void SeasonPassButtonHolder::eventPlaced() {
    SeasonPassControllerHandler& passes = *SeasonPassControllerHandler::Instance;
    passes.InitializeAllController();
    for (auto& pass : passes.GetAllController()) {
        buttons.push_back({pass, {}, {}});
        pass->onSeasonPassStateChanged.add([this] { SetUI(); });
        pass->onSeasonPassRewardClaimed.add([this] { SetUI(); });
        collects(pass->seasonPassData.look.passRewardType);
    }
    buildGroup();
    progress_ = addBarToEventButton(*eventUIButton);
}

void SeasonPassButtonHolder::InitEventUIButton() {
    newsFeedEventBtnState->EventUnlockedClick = newsFeedEventBtnState->EventClaimClick = [this] { openFromNews(); };
    SetUI();
}

bool SeasonPassButtonHolder::hasClaim() {
    return std::ranges::any_of(buttons, [](auto& pass) { return hasSomethingToCollect(*pass.controller); });
}

void SeasonPassButtonHolder::SetUI() {
    bool anyShown = false;
    for (auto& [pass, button, dot] : buttons) {
        // A pass outlives its season here as long as it holds something to collect. When none is
        // left to show, the whole event is ended below.
        const bool shown =
            pass->IsSeasonPassActive() && (pass->IsSeasonPassPeriodActive() || hasSomethingToCollect(*pass));
        button->setActive(shown);
        dot->setActive(hasSomethingToCollect(*pass));
        anyShown |= shown;
    }
    // The bar follows only the front entry, which is the default pass; the others make themselves
    // known by their dots.
    const SeasonPassStateData& place = buttons.front().controller->seasonPassStateData;
    progress_.fill->setFillAmount(place.share());
    progress_.count->set(progressText(place));
    anyShown ? showButton(true) : TerminateEvent();
    refreshBadge();
}

void SeasonPassButtonHolder::openFromNews() {
    // The first pass with something to collect opens, else the default one.
    auto waits = std::ranges::find_if(buttons, [](auto& pass) { return hasSomethingToCollect(*pass.controller); });
    (waits == buttons.end() ? buttons.front() : *waits).controller->OnSeasonPassButtonClick();
}

void SeasonPassButtonHolder::OnClick() {
    if (eventButtonGroup->activeSelf()) return fold();
    const Node& sign = *eventUIButton->UnlockedButton;  // the group covers all of its name
    eventButtonGroup->setWorldPosition({areaOf(sign.at("Frame")).corner.x + 4, areaOf(sign).corner.y - 6});
    eventButtonGroup->setActive(true);
    // From no width to full: with the pivot at its right edge the group grows leftwards.
    eventButtonGroup->setScale(Vec2{0, 1});
    tween::scale(*eventButtonGroup, 1, .2f).ease(Ease::backOut).real();
    // fold() stops this timer, so a group that is folded by hand and opened again gets its full
    // two seconds.
    folding_ = after(2, [this] { fold(); });
    // The group is placed once, at the click; scrolling the column folds it instead of moving it
    // along.
    if (auto& column = EventScrollChangeHandler::instance) column->AddScrollChangeAction(*this, [this] { fold(); });
}

void SeasonPassButtonHolder::fold() {
    folding_.stop();
    eventButtonGroup->setActive(false);
    if (auto& column = EventScrollChangeHandler::instance) column->RemoveScrollChangeAction(*this);
}
