// Gives each event of the calendar its timer, its button, its news and its start check when the map is built. An event
// without code, or whose assets can't be read, gets none of it and counts as locked for everybody who asks.
#include <climits>

#include "core/text_sound/localised_text.h"
#include "events/event_column.h"
#include "events/event_definition.h"
#include "events/news_feed.h"
#include "events/running_events.h"
#include "events/start_check.h"
#include "platform/ui/ui.h"
#include "shell/hud/map_marks.h"

namespace {

struct Places {
    EventsGenerator& generator;
    LeftSidePanelLevelScene& column;
};

// Named for scripts as the event is.
EventUIButton& addButton(Node& node, const CalendarRow& row, const EventLook& look, Places& places) {
    auto& button = node.attach<EventUIButton>();
    button.wantToDisableParent = true;
    // An event without a place in the column still gets all its faces, under an inactive node,
    // because addEvent() uses ClickButton, LockedButton and timeText without asking whether they
    // are there. It gets no holder, so the column has nothing to arrange for it.
    if (row.place == CalendarRow::Place::none) {
        Node& unseen = node.add("No button");
        unseen.setActive(false);
        buildEventButton(unseen.add("Faces"), button, look);
        return button;
    }
    Node& faces = places.column.scrollRect->content->add(row.EventName);
    buildEventButton(faces, button, look);
    addNameBeside(faces, words(row.EventName));
    auto& holder = node.attach<EventButtonHolder>();
    holder.parentObject = faces;
    holder.unlockedButton = button.UnlockedButton;
    // The news state must already be on this node, which is why addEvent() calls addToNews()
    // before addButton().
    holder.newsFeedEventBtnState = node.need<NewsFeedEventBtnState>();
    places.column.eventButtonHolders.push_back(holder);
    return button;
}

// Makes the parts first and ties them together afterwards. The callbacks hold plain references to
// the timer and the check, so these must live as long as whatever may call them.
void addEvent(const CalendarRow& row, const EventParts& parts, const EventLook& look, Places& places) {
    Node& node = places.generator.node().add(row.EventName + " check");
    auto& timer = node.attach<WeekMonthlyEventTimer>(row);
    auto& news = addToNews(node, {row.EventName, look.Description, look.ClaimDescription, look.icon}, {});
    auto& button = addButton(node, row, look, places);
    auto& check = parts.startCheck(node);

    // NewsFeedPopupController::entries() skips a state whose news has no name, so emptying the
    // data keeps an event without a description out of both tabs, while its state still serves the
    // check and the button holder.
    if (look.Description.empty()) news.news = {};
    news.Notificantion = button.NotificationObject;
    // hasClaim() is asked only once the template is placed.
    news.checkEventClaim = [&check] { return check.placedEvent && check.hasClaim(); };
    button.ClickButton->clicked.add([&timer] { timer.UnlockedBtnClick(); });

    timer.LockedButton = button.LockedButton;
    timer.UnlockedButton = button.UnlockedButton;
    timer.UnlockAtText = button.ButtonLockedText;
    timer.showOnButton(*button.timeText);
    timer.UnlockButtonClickEvent = [&check] { check.UnlockedBtnClick(); };
    timer.OnEventFinishedCallBack = [&check, &timer] {
        check.OnEventFinished();
        // The button stays while the timer or the schedule says that the event runs. After that it
        // stays only for a reward: a placed event with an unclaimed prize keeps it, one without
        // loses it.
        const bool goesOn = timer.IsEventIsActive || EventSchedule::IsEventActive(timer.EventName);
        if (!goesOn && !(check.placedEvent && check.hasClaim())) check.showButton(false);
    };

    check.eventTimer = timer;
    check.eventUIButton = button;
    check.newsFeedEventBtnState = news;
    check.look = look;
    check.ResourcePath = row.path();
    // Registered under the path that the check copies from, and only if nothing is there yet, so
    // building the map again doesn't register it twice.
    if (!hasTemplate(row.path()) && parts.build) TemplateDefinition(row.path(), parts.build);
    places.generator.AllEvents.push_back(check);
}

}  // namespace

void addEventsToMap(Node& scene) {
    Node& events = scene.add("Events");
    events.attach<EventsStarterController>();
    Places places{events.attach<EventsGenerator>(), scene.needBelow<LeftSidePanelLevelScene>()};
    places.column.scrollRect->node().attach<EventScrollChangeHandler>();
    copyTemplate("NewsFeed/NewsFeed", &scene);
    for (CalendarRow& row : calendar()) {
        const EventParts* parts = EventDefinition::find(row.EventName);
        // The look is read only for an event that has code. If either is missing, `look` is empty
        // and the row ends up in the else branch.
        if (auto look = parts ? EventLook::of(row) : std::nullopt)
            addEvent(row, *parts, *look, places);
        else
            row.UnlockedAt = INT_MAX;
    }
}
