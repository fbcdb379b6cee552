/*
 * Draws the quest's board and defines the movements of the figures on it. addView has to come
 * first: it builds the panel and leaves in view the sea, labels and figures that the other methods
 * work on. A step of the quest becomes a place through checkpoint(), and playerPosition and
 * throwOutPosition spread the figures around it. The movements are returned as a Sequence for the
 * caller, while stand() puts the figures back in order at a step.
 */
#include "solo_events/frozen_quest/board.h"

#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "core/time/play_time.h"
#include "events/tester_buttons.h"
#include "shell/rewards/widgets.h"
#include "solo_events/frozen_quest/quest_flow.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/local_player.h"
#include "team_cloud/people/team_module.h"

using View = QuestBoardView;
// The first place is the start and the last one the finish; addView lays floes only on those in
// between.
static constexpr Vec2 checkpoints[] = {{-372, -128}, {-188, -146}, {-6, -128}, {178, -146},
                                       {352, -74},   {178, 4},     {-14, 20},  {-226, 36}};

// ------------------------------------------------------------------ The figures

FrozenQuestPlayerUI FrozenQuestPlayerUI::add(Node& parent, Vec2 feet, bool isSelf) {
    Node& node = parent.add(isSelf ? "Me" : "Rival", feet);
    node.setSize(isSelf ? Vec2{56, 76} : Vec2{});
    // The pivot is at the feet, so the crouch in hop and the sinking in fall squash a figure down
    // to the ice and not to its middle.
    node.setPivot({.5f, 0});
    Node& figure = node.add("Figure");
    figure.setAnchor({.5f, 0});
    figure.setScale(isSelf ? 1.15f : .86f);
    Node& body =
        addPicture(figure, questArt + "parka" + std::to_string(isSelf ? 0 : randomInt(1, 5)) + "@foot", {}).node();
    const FrozenQuestPlayerUI it{node, body, addProfilePicture(figure, {0, 44}, 44, false)};
    isSelf ? it.face->SetData(localPlayer()) : it.SetRandomProfilePic();
    return it;
}

void FrozenQuestPlayerUI::SetRandomProfilePic() const {
    face->show(randomInt(1, TeamModuleScriptable::get().AvtarSpritePicList.size()), 0);
}

// Only the body is mirrored, so the profile picture isn't turned back to front. A place straight
// above or below leaves the body unmirrored.
void FrozenQuestPlayerUI::turnTo(Vec2 place) const { body->setScale({place.x < node->position().x ? -1.f : 1.f, 1}); }

// A shorter quest leaves floes out.
static Vec2 checkpoint(int step) {
    // The division rounds down. With 7 steps each has a place of its own; with 5, the steps 0 to 5
    // fall on places 0, 1, 2, 4, 5 and 7, so the last step still ends at the finish.
    const int last = int(std::size(checkpoints)) - 1;
    return checkpoints[step * last / FrozenQuestController::quest().frozenQuestData->totalLevelStreakToCompleteForWin];
}

// Marker 0, the player's own, stands in front of the rivals. In a quest of 7 steps, marker 1 at
// step 2 stands at {-6, -128} + {-38, -10} = {-44, -138}.
Vec2 View::playerPosition(int step, size_t marker) {
    constexpr Vec2 places[markerCount] = {{0, -16},  {-38, -10}, {38, -10}, {-50, 6}, {50, 6},
                                          {-20, 12}, {20, 12},   {-38, 22}, {38, 22}, {0, 26}};
    return checkpoint(step) + places[marker];
}

// The place in the water is halfway between the previous step and this one, so step must be at
// least 1. For step 1 of 7 the middle is {-280, -137}, and the first to fall lands at {-280,
// -139}.
Vec2 View::throwOutPosition(int step, size_t fallen) {
    constexpr Vec2 places[numberOfPlayersToThrowOut] = {{0, -2}, {-6, 40}, {6, -40}};
    return (checkpoint(step - 1) + checkpoint(step)) / 2 + places[fallen];
}

void View::stand(int step, size_t count) {
    for (size_t i = 0; i < markers.size(); ++i) {
        markers[i].node->setActive(i < count);
        // Undoes what fall leaves behind, a figure squashed to no height and switched off.
        markers[i].node->setScale(1);
        markers[i].node->setPosition(playerPosition(step, i));
    }
}

// It crouches first.
Sequence View::hop(size_t marker, Vec2 to, bool heard) {
    const FrozenQuestPlayerUI it = markers[marker];
    auto sound = [heard](std::string SoundManager::* clip) {
        return [=] {
            if (heard) playEffect(clip);
        };
    };
    // The turn happens as soon as hop is called, not when the sequence gets to play.
    it.turnTo(to);
    return sequence()
        .append(tween::scale(*it.node, Vec2{1.15f, .8f}, .12f))
        .call(sound(&SoundManager::lavaQuestWhoosh))
        .append(tween::jump(*it.node, sea->toWorld(to), 64, 1, .45f).ease(Ease::linear))
        .join(tween::scale(*it.node, 1, .15f))
        .call(sound(&SoundManager::lavaQuestMoveFrame));
}

// The hop inside is silent whatever heard says, and heard decides only about the splash. The
// figure's node has to outlive the sequence, which holds a reference to it.
Sequence View::fall(size_t marker, Vec2 into, bool heard) {
    Node& node = *markers[marker].node;
    return sequence()
        .append(hop(marker, into, false))
        .call([this, into, heard] {
            burst(*sea, "splash", into);
            Node& ripple = addPicture(*sea, questArt + "ripple", into).node();
            ripple.setScale(.4f);
            tween::scale(ripple, 1.2f, 2).real();
            // The ripple runs outside the sequence, so it has to remove itself once it has faded.
            tween::fade(ripple, 0, 2).real().done([&ripple] { ripple.destroy(); });
            if (heard) playSound("QuestSplash");
        })
        .append(tween::moveY(node, into.y - 10, 2))
        .join(tween::scale(node, Vec2{.7f, 0}, 2).ease(Ease::sineIn))
        .call([&node] { node.setActive(false); });
}

// The change, such as a count running down, plays while the counter is enlarged; sparkle and chime
// wait until it is done.
Sequence View::popCounter(Label& counter, Tween change) {
    Node& node = counter.node();
    return sequence()
        .append(tween::scale(node, 1.5f, .15f))
        .append(std::move(change))
        .call([&node] {
            burst(node, "sparkle");
            playSound("QuestChime");
        })
        .append(tween::scale(node, 1, .3f).ease(Ease::backOut));
}

// ------------------------------------------------------------------ The panel

static Label& addCount(Node& sea, const std::string& title, const char* icon, Vec2 at) {
    Node& card = addFrame(sea, "card_white", at, {186, 70});
    addIcon(card, icon, {-60, 2}, 50);
    addLabel(card, title, style::caption(18), {24, 18}, {116, 24});
    return addLabel(card, {}, style::amount(26), {24, -9}, {120, 34});
}

static Node& addPrize(Node& sea) {
    Node& prize = sea.add("Prize", {-362, 112}, {170, 150});
    addRays(prize, {0, 8}, 170);
    addPicture(prize, "art/ui/big/chest_open", {0, 6}, {112, 112}).keepShape = true;
    Node& pill = addFrame(prize, "pill", {0, -56}, {132, 32});
    addIcon(pill, "coin", {-54, 1}, 36);
    addLabel(pill, grandPrizeText(), style::heading(21, style::gold), {12, 1}, {92, 28});
    return prize;
}

void FrozenQuestMainPopupUI::addView() {
    // The start check must exist by now, as the countdown and the info button below both use it.
    FrozenQuestEventStartCheck& check = *FrozenQuestEventStartCheck::instance;
    Node& panel = popup->open(words(FrozenQuestEvent::key), "blue", {980, 550});
    Node& sea = addBackdrop(panel, questArt + "sea", {0, 14});
    view.panel = panel;
    view.sea = sea;
    for (size_t step = 1; step + 1 < std::size(checkpoints); ++step) {
        Node& floe =
            addPicture(sea, questArt + "floe" + std::to_string(step % 2 + 1), checkpoints[step] - Vec2{0, 6}).node();
        addLabel(floe, std::to_string(step), style::onPaper(26, Color::hex(0x1a73b5)), {0, 12}, {40, 34});
    }
    view.prize = addPrize(sea);
    // The test comes before the decrement, so the unsigned index runs from the last marker down to
    // 0 without wrapping. The player's own figure is thus added after the rivals.
    for (size_t i = View::markerCount; i-- > 0;) view.markers[i] = FrozenQuestPlayerUI::add(sea, {}, i == 0);

    view.currentLevelsText = addCount(sea, words("Levels"), "star", {150, 162});
    view.currentPlayersText = addCount(sea, words("Players"), "friends", {346, 162});
    view.mainMessageText = addLabel(panel, {}, style::body(25), {-84, -226}, {720, 40});
    check.eventTimer->showCountdownOn(addCountdown(panel, {372, -226}));
    addInfoButton(panel, "QuestInfo", [&check] { check.showHint(); });

    // Wraps a change to the quest so that the panel is shown again after it. The quest is looked
    // up at the press, not while the panel is being built.
    auto thenShow = [this](std::function<void(FrozenQuestEvent&)> change) {
        return [this, change] {
            change(FrozenQuestController::quest());
            ShowPanel();
        };
    };
    // The clock moves the record's moments back an hour, which leaves an hour less. The hourglass
    // adds 3000 seconds of play, more than the 20 minutes, or 1200 seconds, that a cycle needs by
    // default.
    addTesterButtons(panel, {{"plus", thenShow([](auto& quest) { quest.AddWins(1); })},
                             {"minus", thenShow([](auto& quest) { quest.OnLevelQuitOrLose(); })},
                             {"clock", thenShow([](auto& quest) { quest.AddEventMinutes(-60); })},
                             {"hourglass", [] { GameTimeRecord::TimeSinceStart += 3000; }},
                             {"dustbin", thenShow([](auto& quest) { quest.ClearData(); })}});
}

Node& FrozenQuestMainPopupUI::addTutorialBackdrop() {
    // It hangs on the panel, so addView must have run. It starts invisible but already catches
    // touches, which keeps them from the board beneath; the caller gets it back to fade it in.
    Node& backdrop = view.panel->add("QuestTutorial", {}, Screen::withBars() * 1.2f);
    backdrop.attach<Group>().alpha = 0;
    backdrop.attach<Plain>(Color::hex(0x0b1530, .8f)).catchesTouch = true;
    addAction(backdrop, "QuestTutorialContinue", words("Continue"), "green", {0, -226}, {220, 66},
              [this](Button&) { OnButtonClick_Continue(); });
    return backdrop;
}
