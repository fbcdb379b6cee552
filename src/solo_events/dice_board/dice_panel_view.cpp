/*
 * Draws the dice board and the popup that sells spoons, and animates a move on the board.
 * showBoard builds the scene afresh from the state in board and keeps the nodes that move later:
 * the plates, what lies on them, the token, the cup and the chest. The routines below work on
 * those nodes, so showBoard has to run before them. throwDice, hopTo, flyKey and flySpoons can be
 * awaited one after another, while openChest merely starts its sequence and returns.
 */
#include "solo_events/dice_board/dice_panel.h"

#include "core/text_sound/localised_text.h"
#include "events/tester_buttons.h"
#include "shell/notices/toast.h"
#include "shell/rewards/reward_bubble.h"
#include "shop/purchases.h"
#include "solo_events/parts/event_popup.h"
#include "solo_events/parts/run_clock.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/local_player.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/user_manager.h"

static const std::string art = "events/dice_board/";
static constexpr Vec2 cupAt{-300, 34};

// Nine plates wide and five high, clockwise from the lower left.
static Vec2 placeOf(int cell) {
    // One half of the ring is worked out, and the other is its mirror through the centre. Steps 0
    // to 4 climb the left side, 5 to 11 run along the top. Cell 7 gives (-1, 2), which is (-106,
    // 186); cell 19 has the same half and lands at (106, -186).
    const int half = cell % 12;
    const Vec2 place = half <= 4 ? Vec2{-4, float(half - 2)} : Vec2{float(half - 8), 2};
    return Vec2{place.x * 106, place.y * 93} * (cell < 12 ? 1.f : -1.f);
}

static Node& addContent(Node& plate, const RewardObjectStruct& cell) {
    if (cell.rewardType == DiceReward::GiftBox) return addIcon(plate, "gift", {0, 10}, 66).node();
    if (cell.rewardType != DiceReward::Key) return addReward(plate, cell.asReward(), {0, 14}, 44);
    Node& key = addIcon(plate, "key", {0, 8}, 62).node();
    tween::rotate(key, 14, .9f).ease(Ease::sineInOut).loop(-1, true).real();
    return key;
}

// Small, and at the plate's edge: it hides neither what lies there nor the next plate.
static Node& addToken(Node& scene, Vec2 at) {
    // The anchor stands on the plate's centre and the figure hangs from it at a fixed offset.
    // hopTo moves the anchor alone, so the offset survives a hop without being added again.
    Node& token = scene.add("Token", at);
    Node& figure = token.add("Figure", {32, -36});
    figure.setScale(.68f);
    addPicture(figure, art + "token@foot", {});
    ProfilePictureController& face = addProfilePicture(figure, {0, 60}, 54, false);
    face.isMine = true;
    face.SetData(isSignedInAndLoaded() ? CurrentUser::User() : localPlayer());
    return token;
}

// Each call replaces the kept nodes with those of a new scene, so it must not run in the middle of
// a move that still works on the old ones.
void DiceEventPlayScript::showBoard() {
    Node& panel = popup_->open(words("DiceBoardEvent"), "orange", {1040, 572});
    Node& scene = addBackdrop(panel, art + "picnic", {0, -4});
    for (int i = 0; i < DiceBoard::cellCount; ++i) {
        const RewardObjectStruct& cell = board.rewardHolder[size_t(i)];
        const char* kind = cell.rewardType == DiceReward::Key       ? "plate_key"
                           : cell.rewardType == DiceReward::GiftBox ? "plate_gift"
                                                                    : "plate";
        Node& plate = addPicture(scene, art + kind, placeOf(i)).node();
        plates_[size_t(i)] = plate;
        // A claimed cell has a bare plate and a null entry here, so flyKey may be sent only to a
        // cell whose key was unclaimed when the board was drawn.
        rewardObjects[size_t(i)] = cell.isClaimed ? nullptr : &addContent(plate, cell);
        if (FirebaseTeamChatAdmin::CheckIsTester())
            addLabel(plate, std::to_string(i), style::heading(16), {-34, 28}, {30, 22});
    }
    addControls(scene);
    playerAnchor = addToken(scene, placeOf(board.playerCurrentIndex));
    addInfoButton(panel, "EventInfo", [] { DiceEventStartCheck::instance->showHint(); });
    EventTimer->showCountdownOn(addCountdown(panel, {0, -268}));
    addTestBtns(panel);
    UpdateSpoonDetails();
}

void DiceEventPlayScript::addControls(Node& scene) {
    cup_ = addPicture(scene, art + "cup", cupAt).node();
    dicesObject = scene.add("Dice");

    centerChest = addPicture(scene, art + "hamper", {0, 34});
    Node& chest = centerChest->node();
    chest.name = "GrandChest";
    makeTappable(chest, [this, &chest] {
        RewardPopController::ViewRewardsInfo(collectableReward, chest, CommonRewardPop::Bottom);
    });
    keyProgress_ = addProgress(scene, "gold", {10, -88}, 170);
    keyProgress_.show(board.keyCount(), DiceBoard::keysNeeded);
    addIcon(scene, "key", {-78, -86}, 52);

    Node& spoons = addFrame(scene, "pill", {246, 62}, {170, 46});
    spoons.name = "Spoons";
    addPicture(spoons, art + "strawberry", {-74, 4}, {64, 64});
    addIcon(addFrame(spoons, "badge_green", {70, 0}, {42, 42}), "plus", {}, 26);
    spoonDetailText = addLabel(spoons, {}, style::heading(24), {2, 1}, {96, 34});
    makeTappable(spoons, [this] { OnClickSpoonBalanceBar(); });
    roll_ =
        addAction(scene, "Roll", words("Roll"), "green", {246, -36}, {200, 92}, [this](Button&) { RollButtonClick(); });
}

void DiceEventPlayScript::addTestBtns(Node& panel) {
    // Wraps a change so that it is ignored while a move plays and is followed by a fresh drawing.
    // The result holds its own copy of change, since it outlives this method.
    auto anew = [this](std::function<void()> change) {
        return [this, change] {
            if (isPlayingAnimation) return;
            change();
            showBoard();
        };
    };
    auto returnKeys = [this] {
        for (auto& cell : board.rewardHolder) cell.isClaimed &= cell.rewardType != DiceReward::Key;
    };
    auto removeSpoons = [] {
        DiceBoard::setSpoons(0);
        showToastAsItIs("Spoon Set to 0");
    };
    addTesterButtons(panel, {{"dice", [this] { testing = !testing; }},
                             {"spoon", anew(removeSpoons)},
                             {"key", anew(returnKeys)},
                             {"dustbin", anew([this] { board.layOut(); })}});
    if (!FirebaseTeamChatAdmin::CheckIsTester()) return;
    auto& jumps = addTextField(panel, {}, {-246, -120}, {90, 48});
    jumps.node().name = "Jumps";
    // At most three characters are read, so 1234 counts as 123 and the number can't overflow.
    // Empty text or letters give 0.
    jumps.changed.add([this](const std::string& typed) { numberOfjumps = std::atoi(typed.substr(0, 3).c_str()); });
}

void DiceEventPlayScript::addSpoonCountToButton() {
    auto& event = *DiceEventStartCheck::instance;
    // The timer has to let go of the button first, as its time label is taken over for the count
    // of spoons.
    event.eventTimer->leaveButton();  // the board itself tells the time
    sidePanelButtonSpoonText = event.eventUIButton->timeText;
}

// ------------------------------------------------------------------ What moves

Routine DiceEventPlayScript::throwDice(int move) {
    playSound("DiceThrow");
    sequence().append(tween::rotate(*cup_, -70, .2f)).wait(.4f).append(tween::rotate(*cup_, 0, .3f)).real();
    // The sum is given and split as evenly as it goes: 7 shows 3 and 4, 8 shows 4 and 4.
    const int faces[] = {move / 2, move - move / 2};
    const Vec2 rests[] = {{-262, -64}, {-180, -30}};
    for (size_t i = 0; i < 2; ++i) {
        Picture& die = addPicture(*dicesObject, art + "die1", cupAt + Vec2{40, 20});
        die.node().setScale(.3f);
        // A tester's jump may lie outside what two dice can show: 1 then shows two ones, and 30
        // two sixes.
        const int last = std::clamp(faces[i], 1, 6);
        // left runs from 9 down to 0. Adding 5 equals taking away 1 modulo 6, so the faces count
        // upwards and end on last: for 4, the final steps 2, 1, 0 show 2, 3, 4.
        auto turn = [&die, last](int left) { die.set(art + "die" + std::to_string((last - 1 + left * 5) % 6 + 1)); };
        sequence()
            .append(tween::jump(die.node(), dicesObject->toWorld(rests[i]), 44, 3, .8f))
            .join(tween::scale(die.node(), 1, .25f))
            .join(tween::rotate(die.node(), i ? -732 : -710, .8f))
            .join(tween::count(9, 0, .7f, turn))
            .real()
            .with(die.node());
    }
    co_await realSeconds(throwSeconds);
}

Routine DiceEventPlayScript::hopTo(int cell) {
    constexpr float inTheAir = .369f;
    const Ref plate = plates_[size_t(cell)];
    tween::jump(*playerAnchor, plate->worldPosition(), 40, 1, inTheAir).ease(Ease::linear).real();
    co_await realSeconds(inTheAir);
    playSound("DiceHop");
    tween::punchScale(*plate, -.14f, .25f, 4).real();
    // After the landing .47 - .369 = .101 s of the hop remain, less two frames. The plate's bounce
    // of .25 s isn't waited for and runs on into what follows.
    co_await realSeconds(hopSeconds - inTheAir - 2 * frameSeconds);
}

Routine DiceEventPlayScript::flyKey(int cell, int keys) {
    playSound("DiceKey");
    Node& key = *rewardObjects[size_t(cell)];
    key.setParent(playerAnchor->parent());
    Tween flight = tween::jump(key, centerChest->node().worldPosition(), 50, 1, keySeconds).real();
    co_await flight;
    // The bar rises when the key lands. It shows the count passed in, because the board may
    // already be further on than the animation.
    keyProgress_.show(keys, DiceBoard::keysNeeded);
    burst(centerChest->node(), "sparkle");
}

// The lid opens after .4 + .8 + .8 = 2 s and the whole takes 2.5 s, within the 4 of chestSeconds.
// The open picture stays until showBoard makes a new chest.
void DiceEventPlayScript::openChest() {
    Node& chest = centerChest->node();
    sequence()
        .wait(.4f)
        .call([] { playSound("DiceHamper"); })
        .append(tween::punchPosition(chest, {9, 0}, .8f, 14))
        .append(tween::punchPosition(chest, {0, 22}, .8f, 8))
        .call([this, &chest] {
            centerChest->set(art + "hamper_open");
            burst(chest, "treasure");
        })
        .append(tween::scale(chest, 1.25f, .5f).ease(Ease::backOut))
        .real()
        .with(chest);
}

// ------------------------------------------------------------------ Spoons for sale

void DiceEventPlayScript::showSpoonPacks() {
    Node& panel = spoonPacks_->open(words("More strawberries"), "blue", {620, 450});
    addLabel(panel, withNumbers(words("Each roll takes {0} strawberries."), {DiceBoard::spoonsARoll}), style::body(24),
             {0, 158}, {520, 34});
    // The sign of x also tells the first pack from the second. Cards are centred at -140 and 140;
    // a third would be at 420, beyond the panel's edge at 310.
    float x = -140;
    for (const std::string& product : productsLike(spoonPackProducts)) {
        Node& card = addFrame(panel, x < 0 ? "card_cream" : "card_gold", {x, -30}, {260, 320});
        addShowpiece(card, art + (x < 0 ? "strawberry_jar" : "strawberry_pot"), {0, 58}, 160);
        addLabel(card, std::to_string(spoonsIn(product)), style::amount(44), {0, -42}, {200, 56});
        addBuyButton(card, product, {0, -108}, {200, 66}, [this, &card](const Bought& bought) {
            run(PlaySpoonMoveAnimation(card.worldPosition(), spoonsIn(bought.product) * bought.quantity));
        });
        x += 280;
    }
}

Routine DiceEventPlayScript::flySpoons(Vec2 from, int amount) {
    const Ref balance = spoonDetailText->node().parent();
    const Ref spoons = addPicture(*balance->parent(), art + "strawberry", {}, {110, 110}).node();
    addLabel(*spoons, std::to_string(amount), style::amount(40), {0, -58}, {160, 50});
    spoons->setWorldPosition(from);
    spoons->setScale(0);
    Sequence flight = sequence();
    // The picture grows for .3 s, then flies. Its shrinking outlasts the .6 s jump by .05 s, so
    // the await ends after .95 s, and the picture must live until then.
    flight.append(tween::scale(*spoons, 1, .3f).ease(Ease::backOut))
        .append(tween::jump(*spoons, balance->worldPosition(), 200, 1, .6f))
        .join(tween::scale(*spoons, .7f, .65f))
        .real();
    co_await flight;
    spoons->destroy();
    burst(*balance, "stars");
    playSound("DiceSpoons");
}
