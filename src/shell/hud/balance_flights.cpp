// How gains fly to the side panel: coins and diamonds in a small swarm, boosters and hearts one by one.
// Every flight counts itself while it lasts, so that the panel stays open, and tells its caller when it is over.
#include "core/save/save_store.h"
#include "core/text_sound/sound_manager.h"
#include "core/time/time_words.h"
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shell/rewards/event_item_flights.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/rewards/widgets.h"

static constexpr float arcHeight = 2 * worldUnit;

// The panel outlives the scene, who waits for the end of a flight doesn't.
static std::function<void()> inThisScene(std::function<void()> call) {
    // The scene's root is noted now and looked at when the flight is over: if it is gone by then,
    // the call is dropped. This also lets the flights call done() without a check, for an empty
    // function is caught here.
    return [call = std::move(call), scene = Ref(Scenes::root())] {
        if (call && scene) call();
    };
}

// ------------------------------------------------------------------ Coins and diamonds

void SideDiamondCoinPanel::CoinDiamondMove(std::optional<Vec2> StartPos, Vec2 TargetPos, CoinDiamondMoveEnum kind,
                                           std::function<void()> CompletedAction, bool wantToOpenSidePanel) {
    // An endless heart finds its own way to the heart tab, so TargetPos and wantToOpenSidePanel
    // don't count for it, and without a start it leaves from the origin. For money a missing start
    // means the panel itself.
    if (kind == CoinDiamondMoveEnum::InfiniteHeartType)
        run(flyHeart(addFlying(RewardType::InfiniteHeartTime, "", StartPos.value_or(Vec2{})),
                     inThisScene(std::move(CompletedAction))));
    else
        run(flyMoney(kind, StartPos, TargetPos, inThisScene(std::move(CompletedAction)), wantToOpenSidePanel));
}

// The target for money is read before the strip has slid in; flyMoney recognises it as the strip's
// own place and reads it again later. The false for the rest says that the amount is in the save
// already.
void SideDiamondCoinPanel::fly(const RewardDataType& reward, Vec2 from, std::function<void()> over) {
    if (reward.rewardType == RewardType::Coin)
        CoinDiamondMove(from, CoinsAddPos->worldPosition(), CoinDiamondMoveEnum::CoinMoveEffect, std::move(over));
    else if (reward.rewardType == RewardType::Diamond)
        CoinDiamondMove(from, DiamodsAddPos->worldPosition(), CoinDiamondMoveEnum::DiamondMoveEffect, std::move(over));
    else
        BoosterMove(reward.rewardType, reward.Amount, from, std::move(over), false);
}

// A few of them burst out and leave one after another, in time with the rising notes of their sound. The last one lands
// after 0.85 s.
static Sequence flySwarm(Node& swarm, const char* sprite, int count, float rhythm, Vec2 to, float height,
                         std::function<void()> firstLands) {
    constexpr float air = .65f;
    // One place for each piece, so count may not be above five.
    constexpr Vec2 scattered[] = {{0, 0}, {-34, 20}, {30, 28}, {-20, -30}, {36, -16}};
    Sequence all = sequence();
    for (int i = 0; i < count; ++i) {
        Node& one = addPicture(swarm, sprite, scattered[i], {52, 52}).node();
        one.toBack();
        one.setScale(0);
        // Counted back from the last piece, which leaves at .85 - .65 = .2 s. Five coins with a
        // rhythm of .055 leave at 0, .035, .09, .145 and .2 s; the first would come out at -.02
        // and is held at 0.
        const float leaves = std::max(0.f, .85f - air - rhythm * float(count - 1 - i));
        all.insert(std::max(0.f, leaves - .12f), tween::scale(one, 1.2f, .12f));
        all.insert(leaves, tween::jump(one, to, height * (1 + .12f * float(i % 3)), 1, air).ease(Ease::quadIn));
        // The shrinking takes the last .26 s of the .65 in the air and so ends with the landing,
        // where the piece is hidden. The first piece alone reports its landing, so the balance
        // starts to count while the others are still flying.
        all.insert(leaves + air * .6f,
                   tween::scale(one, .8f, air * .4f).done([&one, landed = i == 0 ? firstLands : nullptr] {
                       one.setActive(false);
                       if (landed) landed();
                   }));
    }
    return all;
}

Routine SideDiamondCoinPanel::flyMoney(CoinDiamondMoveEnum kind, std::optional<Vec2> from, Vec2 to,
                                       std::function<void()> done, bool opensStrip) {
    const bool coins = kind == CoinDiamondMoveEnum::CoinMoveEffect;
    const Ref landing = coins ? CoinsAddPos : DiamodsAddPos;
    const auto isLanding = [landing](Vec2 place) { return (place - landing->worldPosition()).length() < .01f; };
    // Compared before the first wait, while the caller's position still matches the strip's. Once
    // the strip slides, the two would differ and the swarm would head for a place off the screen.
    const bool comesIn = isLanding(to), goesOut = !from || isLanding(*from);  // the strip moves meanwhile
    co_await nextFrame();

    // Must come before OpenSideStorage(), which does nothing while no flight is counted.
    ++CoinAndDiamondMovectr;
    // With the canvas off the strip can't be seen, whatever the flags say. They are cleared so
    // that openStrip() doesn't take it for open and return early.
    if (!IsCanvasOn() && !IsSceneLoaderActive()) stripOut_ = IsSidePanelOpen = false;
    if (opensStrip) {
        OpenSideStorage();
        // The strip slides for .15 s; the landing is read only after that.
        co_await realSeconds(IsSidePanelOpen ? 0 : .15f);
    }
    if (comesIn) to = landing->worldPosition();
    const Vec2 start = goesOut ? landing->worldPosition() : *from;
    // Negative heights bend the path downwards. A swarm that starts above its target gets the
    // flatter curve.
    const float height = start.y > to.y ? -worldUnit : -arcHeight;

    playEffect(coins ? &SoundManager::COIN_ADD_SPARKLE : &SoundManager::DIAMOND_ADD_SPARKLE);
    Ref<Node> swarm = flying->add("Swarm", start);
    // Runs when the first piece lands and once more after the flight.
    auto count = [this, coins] { coins ? UpdateSideCoinsPanel() : UpdateSideDiamondsPanel(); };
    Tween flight = coins ? flySwarm(*swarm, "art/ui/icons/coin", 5, .055f, to, height, count)
                         : flySwarm(*swarm, "art/ui/icons/diamond", 4, .06f, to, height, count);
    // Ties the flight to its swarm, whose pieces it moves by reference.
    flight.real().with(*swarm);
    co_await flight;
    if (swarm) swarm->destroy();
    // Lowered before count(), which picks the shorter counting time once nothing else is flying,
    // and before the strip is asked to close.
    --CoinAndDiamondMovectr;

    count();  // also when the flight was broken off
    Node& icon = coins ? *CoinBack : *DiamondBack;
    Particles& burst = coins ? *CoinsParticle : *DiamodsParticle;
    // Another flight may have landed just before; its bounce is dropped and this one brings the
    // icon back to 1.
    tween::stopAll(icon);
    Sequence bounce = sequence();
    bounce.append(tween::scale(icon, .85f, .1f))
        .append(tween::scale(icon, 1.3f, .12f))
        .append(tween::scale(icon, 1, .1f));
    bounce.real();
    burst.play();
    co_await bounce;
    co_await realSeconds(.35f);
    // A flight that began during the pause keeps the strip open, and closes it itself.
    if (CoinAndDiamondMovectr < 1) CloseSideStorage();
    done();
}

// ------------------------------------------------------------------ Boosters and hearts

Ref<Node> SideDiamondCoinPanel::addFlying(RewardType type, std::string amount, Vec2 at) {
    // Returned as a Ref, so that a flight can tell after its waits whether the icon still exists.
    Node& icon = flying->add("Reward", at);
    Picture& picture =
        addPicture(icon, RewardSpriteController::GetRewardSprite(type), {}, {flyingHeight, flyingHeight});
    picture.keepShape = true;
    addAmount(picture.node(), std::move(amount));
    return icon;
}

static bool isHeart(RewardType type) {
    return type == RewardType::NormalHeart || type == RewardType::InfiniteHeartTime;
}
static bool isBooster(RewardType type) { return RewardSpriteController::isIn(RewardSpriteController::Boosters, type); }
// A timed booster flies to its plain one.
static RewardType plain(RewardType type) {
    return type == RewardType::TwoXCoinInfinite ? RewardType::TwoXCoin : RewardSpritesData::GetBoosterSpriteType(type);
}
// Goes by the order of the enum: whatever is put between these two counts as a card.
static bool isCard(RewardType type) {
    return type >= RewardType::CollectionCards && type <= RewardType::WildCardTokens;
}
// For these the amount is a time, and is written as minutes beside the icon.
static bool isTimed(RewardType type) {
    return RewardSpriteController::isIn(RewardSpriteController::InfiniteBoosters, type) ||
           type == RewardType::InfiniteHeartTime;
}

void SideDiamondCoinPanel::BoosterMove(RewardType type, int RewardAmount, Vec2 StartPos, bool DoNotSetPlayerPrefs) {
    BoosterMove(type, RewardAmount, StartPos, {}, DoNotSetPlayerPrefs);
}

// Hearts go to the heart tab, the rest to the booster storage or an event's button.
// DoNotSetPlayerPrefs means that the amount isn't in the save yet; it matters to boosters only,
// for the hearts' text is read from the save.
void SideDiamondCoinPanel::BoosterMove(RewardType type, int RewardAmount, Vec2 StartPos,
                                       std::function<void()> CompletedAction, bool DoNotSetPlayerPrefs) {
    // Event items have a place to fly to only on the map.
    if (!isHeart(type) && !isBooster(type) && !isTimed(type) && Scenes::current() != "LevelScene") {
        // Nothing flies, but the caller is told at once, or it would wait for ever.
        if (CompletedAction) CompletedAction();
        return;
    }
    auto icon = addFlying(type, isTimed(type) ? minutesText(RewardAmount) : std::to_string(RewardAmount), StartPos);
    if (isHeart(type))
        run(flyHeart(icon, inThisScene(std::move(CompletedAction))));
    else
        run(flyBooster(icon, type, RewardAmount, DoNotSetPlayerPrefs, inThisScene(std::move(CompletedAction))));
}

// Opens the storage for boosters and cards, flies the icon there or to an event's button, and
// shows the gain on landing. Unlike flyMoney it calls done() before the panel closes.
Routine SideDiamondCoinPanel::flyBooster(Ref<Node> icon, RewardType type, int amount, bool notSavedYet,
                                         std::function<void()> done) {
    isMoving = true;
    ++BoosterMoveCtr;
    const bool stored = isBooster(type) || isTimed(type);
    if (stored || isCard(type)) OpenSideBoosterStoragePanel();
    tween::scale(*icon, 1.2f, .15f).real();
    co_await realSeconds(.15f);

    // Read after the wait, by which time the storage has slid in and its cells are in place.
    const Vec2 to = GetBosterContainerPosition(type);
    // The curve rises above the middle between start and target, so that height is taken from half
    // the screen, with 60 to spare. On a screen 1000 high, with a middle at 300, the curve may
    // rise by 500 - 60 - 300 = 140.
    const float room = Screen::visible().y / 2 - 60 - (icon->worldPosition().y + to.y) / 2;  // it stays on the screen
    Sequence flight = sequence();
    flight.append(tween::jump(*icon, to, std::min(1.3f * arcHeight, room), 1, .55f))
        .join(tween::scale(*icon, .4f, .55f).ease(Ease::cubicIn))
        .real();
    co_await flight;
    if (icon) icon->destroy();
    isMoving = false;
    --BoosterMoveCtr;
    playEffect(&SoundManager::UI_BOJECT_ADD_SPARKLE);
    // Event items and cards have no amount in a cell; at most the particles of their button play.
    if (stored) {
        AddBoosterValuesWithAnimation(type, amount, notSavedYet);
    } else if (auto& buttons = EventButtonContainer::instance) {
        auto* place = buttons->GetEndPosAndBoomParticle(type);
        if (place && place->BoomParticle) place->BoomParticle->play();
    }
    done();
    // The last booster to land closes the storage for all of them.
    if (BoosterMoveCtr > 0) co_return;
    co_await realSeconds(.2f);
    CloseSideBoosterStoragePanel();
}

// Lets the booster's cell bounce and its number count up. A type without a cell changes nothing.
void SideDiamondCoinPanel::AddBoosterValuesWithAnimation(RewardType type, int AddAmount, bool hasNotSetPlayerPrfs) {
    auto cell = std::ranges::find(boostersAr, plain(type), &BoosterClass::rewardType);
    if (cell == boostersAr.end()) return;
    Node& picture = cell->RewardImg->node();
    tween::stopAll(picture);
    sequence().append(tween::scale(picture, 1.3f, .12f)).append(tween::scale(picture, 1, .15f)).real();
    cell->particleEffect->play();
    const int now = MyDB::GetRewardData(type) - RewardSpriteController::awaited(type);
    // A timed booster only makes its plain cell bounce, for minutes can't be added to a number of
    // pieces. An amount not saved yet is added here: with 5 in the save, none awaited and 3
    // landing, it shows 8.
    if (cell->rewardType == type) NumericAnimation(cell->AmountText, now + (hasNotSetPlayerPrfs ? AddAmount : 0));
}

// Tries the coins, then the booster's cell, then the event's button. Cards skip the button, and
// what has no place goes to the first cell, so boostersAr may not be empty.
Vec2 SideDiamondCoinPanel::GetBosterContainerPosition(RewardType type) const {
    if (type == RewardType::Coin) return CoinsAddPos->worldPosition();
    auto cell = std::ranges::find(boostersAr, plain(type), &BoosterClass::rewardType);
    if (cell != boostersAr.end()) return cell->RewardImg->node().worldPosition();
    auto& buttons = EventButtonContainer::instance;
    auto* place = buttons && !isCard(type) ? buttons->GetEndPosAndBoomParticle(type) : nullptr;
    return place && place->EndPos ? place->EndPos->worldPosition()
                                  : boostersAr.front().RewardImg->node().worldPosition();
}

Routine SideDiamondCoinPanel::flyHeart(Ref<Node> icon, std::function<void()> done) {
    isHeartMoving = true;
    // Counted before OpenHeartTab(), which refuses without a heart in flight, and lowered before
    // CloseHeartTab(), which refuses while there is one.
    ++HeartMoveCtr;
    OpenHeartTab();
    co_await realSeconds(.15f);
    playEffect(&SoundManager::BOOSTER_TEXT_SPARKLE);
    Sequence flight = sequence();
    // The tab has arrived after the .15 s, so the heart's picture is where it will stay.
    flight.append(tween::jump(*icon, HeartImg->node().worldPosition(), -arcHeight, 1, .65f))
        .join(tween::scale(*icon, .3f, .65f).ease(Ease::cubicIn))
        .real();
    co_await flight;
    if (icon) icon->destroy();
    --HeartMoveCtr;
    isHeartMoving = HeartMoveCtr > 0;
    // CloseHeartTab() switches the particles' node off, so it has to be switched on for each
    // landing.
    HeartParticleSystem->node().setActive(true);
    HeartParticleSystem->play();
    UpdateHeartText();
    co_await realSeconds(.35f);
    CloseHeartTab();
    done();
}
