/*
 * Draws the side card: an empty holder at the screen's edge, and on it a sheet with either the
 * racers' seats or a button to join. addCard comes first and leaves the holder out of sight; the
 * caller fills it and slides it in. To redraw, the caller destroys the holder's children and calls
 * addSeats or addStart again.
 */
#include "team_events/bots/side_card.h"

#include "core/text_sound/localised_text.h"
#include "shell/popups/open_popups.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"
#include "team_cloud/documents/user_record.h"
#include "team_events/bots/race_panel.h"
#include "team_events/contest/board.h"
#include "team_events/contest/standings.h"

Node& RaceSideCard::addCard() {
    Node& card = OpenPopupContainer::instance->PopTargetCanvas->add("RaceCard", {}, {140, 0});
    card.setAnchors({1, 0}, {1, 1});
    // Hung by its left side on the right edge, the card is just outside at x 0 and fully in view
    // at minus its width, 140.
    card.setPivot({0, .5f});
    card.attach<FadesBehind>(1);
    card.attach<ChangesByItself>();
    card.attach<Floating>();
    return card;
}

// A sheet with the race's icon and the way to its hint on the upper edge. Its middle is that of the card.
static Node& addSheet(Node& card, RacePanel& panel, float height) {
    Node& sheet = addFrame(card, "card_cream", {12, -16}, {114, height});
    sheet.need<Frame>().catchesTouch = true;
    addPicture(sheet, panel.check->look.icon, {-22, height / 2 - 4}, {58, 58}).keepShape = true;
    addAction(
        sheet, "CardHint", {}, "blue", {28, height / 2 - 6}, {44, 44}, [&panel](Button&) { panel.showHint(); }, "info");
    return sheet;
}

void RaceSideCard::addSeats(Node& card, int gainBefore) {
    const BotRace& race = panel_.race;
    // The goal is captured by value because the tween keeps a copy of this after the method has
    // returned. A score of 7 reads "7/15" with a goal of 15, and "7" without one.
    auto scoreText = [goal = race.rules.goal](int score) {
        return std::to_string(score) + (goal ? "/" + std::to_string(goal) : "");
    };
    Node& sheet = addSheet(card, panel_, 568);
    // Five seats go at 200, 95, -10, -115 and -220. At 102 high they are 3 apart and fit the sheet
    // of 568; more seats would need other numbers.
    float y = 200;
    // In the order of the record, not by place; the medals tell who leads.
    for (const Racer& racer : race.racers()) {
        const bool own = racer.isPlayer();
        const int score = race.progress(racer);
        Node& seat = addFrame(sheet, own ? "card_green" : "card_white", {0, y}, {102, 102});
        y -= 105;
        const LBUserDetail user = asUser(racer);
        addPortrait(seat, user, {0, 21}, 52);
        TextStyle type = style::body(17);
        type.wrap = false;
        addLabel(seat, own && panel_.look.youOnCard ? words("You") : shownName(user), type, {0, -12}, {90, 22});
        addIcon(seat, panel_.look.scoreIcon, {-30, -32}, 24);
        Label& label = addLabel(seat, scoreText(score), style::amount(20), {12, -31}, {64, 26});
        if (racer.Rank >= 1 && racer.Rank <= 3 && score > 0) addPlace(seat, racer.Rank, {-33, 30}, 36);
        addPace(seat, racer.LevelTime, {34, 40});
        // Only the player's own seat counts up; the bots' new scores are simply there.
        if (!own || score <= gainBefore) continue;

        // The old score stands during the delay. The tween is tied to the seat because its
        // callbacks hold references to seat and label, which a redraw destroys.
        label.set(scoreText(gainBefore));
        tween::count(gainBefore, score, .6f, [&label, scoreText](int now) { label.set(scoreText(now)); })
            .delay(.4f)
            .real()
            .with(seat)
            .done([&seat] {
                burst(seat, "stars");
                tween::punchScale(seat, .15f, .4f).real();
            });
    }
}

void RaceSideCard::addStart(Node& card, bool live) {
    // A race that is over offers no gift, whatever its rules say.
    const bool gift = live && panel_.race.rules.gift;
    Node& sheet = addSheet(card, panel_, 290);
    addLabel(sheet, words(panel_.race.rules.event), style::body(20), {0, 76}, {100, 56});
    if (gift)
        addGiftHeart(sheet, {0, 4}, 70);
    else
        addIcon(sheet, "trophy_gold", {0, -4}, 84);
    // The grey button for a finished race still takes taps; StartButtonClick then finds out
    // whether it is too late.
    const std::string text = !live ? words("Finished") : gift ? words("Start") : words("Play");
    addAction(sheet, "JoinRace", text, live ? "blue" : "grey", {0, -102}, {102, 54},
              [this](Button& button) { StartButtonClick(button); });
}
