/*
 * Animates what the player has earned on its way to the counters in the header, and adds it to the
 * level's totals on arrival. Each flight puts a flyer on this layer, moves it with tweens and, in
 * the last callback, adds the amount and calls landed(), which bounces the counter, removes the
 * flyer and checks the target. The first check that finds the target reached lights the glow. An
 * extra chance flies in a similar way, but leaves its effect to the caller's callback.
 */
#include "kitchen/reward_flights.h"

#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "kitchen/aids/constraint_highlight.h"
#include "kitchen/dustbin.h"
#include "level/game_controller.h"
#include "platform/text/text.h"
#include "platform/ui/ui.h"
#include "shell/scene_parts.h"

static GameController& level() { return *GameController::instance; }

Node& RewardFlights::addFlyer(const std::string& sprite, Vec2 from) {
    Node& flyer = node().add("Flyer");
    // `from` is a place in the world, while flyers live on a screen layer, so it is converted
    // first.
    flyer.setWorldPosition(Screen::fromWorld(from));
    flyer.attach<Picture>(sprite);
    return flyer;
}

static void addSparkles(Node& where, const char* effect) { where.add("Sparkles").attach<Particles>(effect); }

// Many things may land on the same counter at once.
static void bounce(Node& counter) {
    // A bounce cut short leaves the counter at some odd size. Resetting it to 1 keeps quick
    // arrivals from adding up.
    tween::stopAll(counter);
    counter.setScale(1);
    tween::punchScale(counter, .35f, .35f, 3, .4f).real();
}

static void landed(Node& flyer, Node& counter) {
    bounce(counter);
    // Only the picture vanishes now; the node stays another second so that the sparkles on it can
    // play out.
    flyer.get<Picture>()->visible = false;
    addSparkles(flyer, "sparkle");
    flyer.destroyAfter(1);
    // Callers add the amount before landed(), so this check already sees the new total.
    TargetCompleteGlowController::instance->CheckIsTargetComplete();
}

void TweenMovement::InitializeMovements(Node& coin, Vec2 end, Vec2 middle, MovementType type,
                                        std::function<void()> landed) {
    // The path takes .8 seconds. The sequence below takes 1.5: .5 to the middle while growing, .2
    // at rest and .8 to the end.
    if (type == Path) {
        tween::path(coin, {middle, end}, .8f).ease(Ease::cubicOut).real().done(std::move(landed));
        return;
    }
    coin.setScale(0);
    sequence()
        .append(tween::moveWorld(coin, middle, .5f).ease(Ease::sineOut))
        .join(tween::scale(coin, 1.1f, .5f))
        .wait(.2f)
        .append(tween::moveWorld(coin, end, .8f).ease(Ease::sineIn))
        .real()
        .with(coin)
        .done(std::move(landed));
}

void landCoins(Node& coin, int coins) {
    playEffect(&SoundManager::TipCoins);
    level().AddCoinsToPocket(coins);
    landed(coin, *level().TipCoinTarget);
}

void RewardFlights::TakePayment(Vec2 from, int coins) {
    constexpr Vec2 onChest{-104, -34};  // the prize of a combo rises beside the head
    // The amount shows at once for 1.1 seconds, and the coin sets off after .9, just before it
    // disappears.
    ShowCoins(from + onChest, coins, .7f);
    FlyCoins(from, coins, .9f);
}

void RewardFlights::FlyCoins(Vec2 from, int coins, float later) {
    // Counted before the wait, so a coin that isn't visible yet is already on its way; the count
    // drops when it lands.
    ++level().coinPrefMover;
    run(flyCoins(from, coins, later));
}

Routine RewardFlights::flyCoins(Vec2 from, int coins, float later) {
    if (later > 0) co_await realSeconds(later);
    playEffect(&SoundManager::COIN_ADD_SPARKLE);
    Node& coin = addFlyer("art/kitchen/coin_1", from);
    addSparkles(coin, "coin_jump");
    addSparkles(coin, "trail");
    Vec2 start = coin.worldPosition(), counter = level().TipCoinTarget->worldPosition();
    // Dividing by 2.5 instead of 2 puts the bend off the halfway point. From (100, 300) to (500,
    // 50) the sum is (600, 350), which gives (240, 140) and, less 20, (240, 120).
    Vec2 middle = (start + counter) / 2.5f - Vec2{0, 20};
    TweenMovement::InitializeMovements(coin, counter, middle, TweenMovement::Path, [&coin, coins] {
        --level().coinPrefMover;
        landCoins(coin, coins);
    });
    // A dear dish brings up to three, each on a way of its own.
    for (int i = 1; i <= std::min(coins / 12, 2); ++i) {
        Node& next = addFlyer("art/kitchen/coin_1", from);
        next.toBack();
        const Vec2 aside{i == 1 ? 56.f : -56.f, 24};
        tween::path(next, {middle + aside, counter}, .8f)
            .ease(Ease::cubicOut)
            .delay(.09f * float(i))
            .real()
            .done([&next] { next.destroy(); });
    }
}

void RewardFlights::FlyDish(Vec2 from, float later) {
    ++level().dishPrefMover;
    run(flyDish(from, later));
}

Routine RewardFlights::flyDish(Vec2 from, float later) {
    if (later > 0) co_await realSeconds(later);
    Node& token = addFlyer("art/kitchen/dish_token", from);
    token.setScale(0);
    // The token pops up first and jumps only when that is done. The dish is added to the pocket at
    // the end of the jump.
    tween::scale(token, 1, .3f).ease(Ease::backOut).real().done([&token] {
        tween::jump(token, level().Dishes->worldPosition(), 60, 1, .5f).ease(Ease::sineIn).real().done([&token] {
            level().AddDishesToPocket(1);
            landed(token, *level().Dishes);
        });
    });
}

void RewardFlights::FlyLike(Vec2 from) {
    ++level().likePrefMover;
    Node& like = addFlyer("art/customers/order/like", from);
    tween::scale(like, 1.4f, .3f).ease(Ease::backOut).real().done([&like] {
        // Shrinking and jumping both take .7 seconds, so the like is back at its normal size as it
        // lands.
        tween::scale(like, 1, .7f).ease(Ease::sineIn).real();
        tween::jump(like, level().Likes->worldPosition(), -200, 1, .7f).ease(Ease::sineIn).real().done([&like] {
            --level().likePrefMover;
            level().AddLikesToPocket(1);
            landed(like, *level().Likes);
        });
    });
}

void RewardFlights::ShowCheckMark(Vec2 at) {
    Node& mark = addFlyer("art/ui/icons/done", at);
    mark.setSize({44, 44});
    addSparkles(mark, "sparkle");
    mark.setScale(0);
    // The mark is gone after .25 + .35 + .15 = .75 seconds, but its node stays half a second
    // longer for the sparkles.
    sequence()
        .append(tween::scale(mark, 1, .25f).ease(Ease::backOut))
        .wait(.35f)
        .append(tween::scale(mark, 0, .15f))
        .with(mark)
        .done([&mark] { mark.destroyAfter(.5f); });
}

void RewardFlights::ShowCoins(Vec2 at, int coins, float scale) {
    Node& words = addFlyer("", at);
    addLabel(words, "+" + std::to_string(coins), style::amount(40), {}, {160, 50});
    addIcon(words, "coin", {-62, 0}, 40);
    words.setScale(0);
    tween::scale(words, scale, .3f).ease(Ease::backOut);
    // The way up shrinks with the label: 70 units at full scale, 49 at .7. The node is destroyed
    // after the same 1.1 seconds.
    tween::moveY(words, words.position().y + 70 * scale, 1.1f);
    words.destroyAfter(1.1f);
}

// ------------------------------------------------------------------ The target is reached

void TargetCompleteGlowController::CheckIsTargetComplete() {
    // The glow comes once per controller; later arrivals stop here.
    if (IsTargetComplete || !level().IsTargetReached()) return;
    IsTargetComplete = true;
    playEffect(&SoundManager::TOP_PANEL_SPARKLE);
    Node& counter = *level().ProgressText->node().parent();
    Node& glow = counter.add("Glow");
    glow.toBack();  // the numbers stay readable
    Picture& light = glow.attach<Picture>("art/ui/header/target_glow");
    // It starts out invisible, then fades in for a second, stays for one and fades out for one
    // before it is removed.
    light.color.a = 0;
    glow.add("Stars").attach<Particles>("stars");
    sequence().append(tween::fade(glow, 1, 1)).wait(1).append(tween::fade(glow, 0, 1)).with(glow).done([&glow] {
        glow.destroy();
    });
    if (level().isTimed()) return;  // else the level ends at once
    Node& tag = *addBadge(counter, words("Goal reached!"), {0, -42}, "green").node().parent();
    tag.setScale(0);
    tween::scale(tag, 1, .35f).ease(Ease::backOut);
}

// ------------------------------------------------------------------ An extra chance

void ExtraChanceMoveAnimation::GoToPosition(std::function<void()> landed, const std::string& sprite) {
    Node& chance = RewardFlights::instance->addFlyer(sprite, {});
    chance.setScale(0);
    // The chance flies to whatever limits this level: the clock if it is timed, else the customer
    // counter.
    Node& limit = level().isTimed() ? *level().MainConstraintTime : *level().MainConstraintCustomer;
    sequence()
        .append(tween::scale(chance, .9f, .4f).ease(Ease::backOut))
        .append(tween::jump(chance, limit.worldPosition(), -300, 1, .5f).ease(Ease::sineIn))
        .join(tween::scale(chance, .5f, .5f).ease(Ease::sineIn))
        .real()
        .with(chance)
        .done([&chance, &limit, landed = std::move(landed)] {
            // The flyer is destroyed before the callback runs, and the callback may be empty.
            bounce(limit);
            chance.destroy();
            if (landed) landed();
        });
}

// All of these share one node, so flyers added under RewardFlights are drawn on this Screen, 50
// above the scene's order.
static const TemplateDefinition flights{"Level/Flights", [](Node& node) {
                                            node.attach<Screen>(screen_order::scene + 50);
                                            node.attach<RewardFlights>();
                                            node.attach<TargetCompleteGlowController>();
                                            node.attach<ExtraChanceMoveAnimation>();
                                            node.attach<ConstraintMover>();
                                            node.attach<ThrowInDustbin>();
                                        }};
