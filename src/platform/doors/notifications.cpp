/*
 * Keeps planned notifications and channels as JSON in Preferences and shows the due ones on a card
 * over the game. A component looks at the clock about once a second and takes what is due only
 * when its last look is long past, as after a sleep. A tap on the card leaves its data in
 * `tapped`, which openedBy hands out and clears.
 */
#include "platform/doors/notifications.h"

#include "platform/app.h"
#include "platform/doors/device.h"
#include "platform/doors/internal/device_screen.h"
#include "platform/doors/preferences.h"
#include "platform/doors/stand_in.h"
#include "platform/json.h"
#include "platform/scene/tween.h"
#include "platform/ui/ui.h"

namespace engine {

JSON_FIELDS(NotificationChannel, id, name, description, importance)
JSON_FIELDS(Notification, id, channel, title, text, smallIcon, largeIcon, data, at, every)

static const char* const scheduleKey = "device/notifications";
static const char* const channelsKey = "device/notification channels";
static std::optional<std::string> tapped;

template <class T>
static std::vector<T> read(const char* key) {
    // A key that was never set reads as an empty list.
    return parseJson(Preferences::get(key).value_or("[]")).get<std::vector<T>>();
}
template <class T>
static void write(const char* key, const std::vector<T>& all) {
    Preferences::set(key, jsonText(all));
}

// Takes out those that are due and answers with the latest of them; repeated ones go on to their next time.
static std::optional<Notification> takeDue(int64_t now) {
    auto all = read<Notification>(scheduleKey);
    std::optional<Notification> last;
    for (Notification& it : all) {
        if (it.at > now) continue;
        // Copied before its time is moved on, so the answer keeps the time at which it was due. Of
        // several with the same time the first wins.
        if (!last || it.at > last->at) last = it;
        // Moves to the first turn after now, skipping those missed. With at 100, every 30 and now
        // 170 it adds (70 / 30 + 1) * 30 = 90 and gets 190.
        if (it.every > 0) it.at += ((now - it.at) / it.every + 1) * it.every;
    }
    if (!last) return last;
    // Repeated ones already lie ahead of now, so this drops only those that come once.
    std::erase_if(all, [now](const Notification& it) { return it.at <= now; });
    write(scheduleKey, all);
    return last;
}

// Asked after takeDue has saved the schedule, so a notification that may not show is used up all
// the same.
static bool mayShow(const Notification& notification) {
    auto channels = read<NotificationChannel>(channelsKey);
    return Device::allowed(notificationPermission) &&
           std::ranges::count(channels, notification.channel, &NotificationChannel::id) > 0;
}

namespace {

class Reminders : public Component {
  public:
    static void watch() {
        // The reference empties when the component is gone, and the next call then makes a new
        // one.
        static Ref<Reminders> watching;
        if (!watching) watching = addOverGame("Reminders").attach<Reminders>();
    }
    void onFrame() override {
        if (frameCount() % 60 != 0) return;
        constexpr int64_t absence = 10'000'000;  // a busy machine's frames are late by less
        const int64_t now = deviceMicroseconds();
        // Every look is noted, also those that lead to nothing. Looks at 5 s and 6 s are too
        // close, while 5 s and 65 s count as an absence. Starting from 0 lets the first look after
        // a start count as one too.
        if (now - std::exchange(lookedAt_, now) < absence) return;
        if (auto due = takeDue(now); due && mayShow(*due)) run(show(*due));
    }

  private:
    int64_t lookedAt_ = 0;

    Routine show(Notification notification) {
        // A new card takes the place of one still showing. The earlier routine then finds its
        // reference empty and leaves the new card alone.
        node().destroyChildren();
        // Hung by its top edge 100 above the screen's, the card of height 92 starts just out of
        // sight and slides down to 12 below that edge.
        Ref<Node> card = addFrame(node(), "card_white", {0, 100}, {560, 92});
        card->setAnchor({.5f, 1});
        card->setPivot({.5f, 1});
        card->need<Frame>().catchesTouch = true;
        addIcon(*card, "bell", {-232, 2}, 56);
        TextStyle title = style::body(24), text = style::caption();
        title.align = text.align = Align::left;
        addLabel(*card, notification.title, title, {36, 18}, {448, 32});
        addLabel(*card, notification.text, text, {36, -16}, {448, 28});
        card->attach<Button>().clicked.add([card, data = notification.data] {
            card->destroy();
            // Set before the focus goes and returns, so a game that asks openedBy on getting the
            // focus finds it.
            tapped = data;
            App::focus(false, "notification");
            App::focus(true, "notification");
        });
        tween::moveY(*card, -12, 0.3f).real();
        co_await realSeconds(6);
        if (card) card->destroy();
    }
};

}  // namespace

void Notifications::addChannel(const NotificationChannel& channel) {
    // An earlier channel with the same id is replaced, not doubled.
    removeChannel(channel.id);
    auto all = read<NotificationChannel>(channelsKey);
    all.push_back(channel);
    write(channelsKey, all);
}

void Notifications::removeChannel(const std::string& id) {
    auto all = read<NotificationChannel>(channelsKey);
    std::erase_if(all, [&](const NotificationChannel& it) { return it.id == id; });
    write(channelsKey, all);
}

int Notifications::schedule(Notification notification) {
    Reminders::watch();
    auto all = scheduled();
    if (notification.id < 0) {
        // Own ids start at 1000 and lie above all that are planned: 3 and 1004 give 1005, and 3
        // alone gives 1000. An id can come again once its notification is gone.
        notification.id = 1000;
        for (const Notification& it : all) notification.id = std::max(notification.id, it.id + 1);
    }
    std::erase_if(all, [&](const Notification& it) { return it.id == notification.id; });
    all.push_back(notification);
    write(scheduleKey, all);
    return notification.id;
}

void Notifications::cancel(int id) {
    auto all = scheduled();
    std::erase_if(all, [id](const Notification& it) { return it.id == id; });
    write(scheduleKey, all);
}

// Leaves the channels as they are.
void Notifications::cancelAll() { write<Notification>(scheduleKey, {}); }

std::vector<Notification> Notifications::scheduled() { return read<Notification>(scheduleKey); }

std::optional<std::string> Notifications::openedBy() {
    Reminders::watch();  // the game asks at each start
    return std::exchange(tapped, std::nullopt);
}

// Stands in for a tap without a card or a change of focus: the data waits until openedBy is next
// asked. Other words, or a tap without data, give false and change nothing.
bool Notifications::steer(std::string_view words) {
    auto [what, data] = firstWord(words);
    if (what != "tap" || data.empty()) return false;
    tapped = data;
    return true;
}

}  // namespace engine
