/*
 * Keeps a register of offers, which features fill through RopeOffer, and turns a hanging sign from
 * one available offer to another. SetButton starts the routine, which draws an offer every five
 * seconds and remembers its type in shown_. A tap looks that type up again, opens the offer and
 * then runs the host's action.
 */
#include "shop/offers/rope_button.h"

#include "core/enum_names.h"
#include "core/services/supplement.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "platform/json.h"
#include "platform/ui/ui.h"
#include "shell/popups/top_bar.h"
#include "shell/widgets/free_place.h"
#include "shop/parts.h"

namespace {

struct Offer {
    std::function<bool()> available;
    std::function<void()> open;
    std::string picture{};  // of one that the assets don't name
};
// The map is made on first use, because RopeOffer objects in other files register before main, in
// an order that isn't fixed between files.
auto& offers() {
    static std::map<std::string, Offer> byType;
    return byType;
}

struct PanelRopePackButtonData {
    std::string type, Name, picture;
};
JSON_FIELDS(PanelRopePackButtonData, type, Name, picture)

std::optional<PanelRopePackButtonData> GetRandomLevelPanelPackButtonData() {
    if (highestLevel() < PanelRopePackButtonController::fromLevel) return {};
    std::vector<PanelRopePackButtonData> entries;
    readShopData("offers", "rope", [&](const Json& list) { list.get_to(entries); });
    // Only offers registered with their own picture are added here, and their name serves as both
    // type and caption. The others appear only if the data lists them.
    for (const auto& [name, offer] : offers())
        if (!offer.picture.empty()) entries.push_back({name, name, offer.picture});
    // Shuffling and then taking the first available entry makes the draw random without asking
    // every offer. The same one may come up twice running.
    MyListSupplement::Shuffle(entries);
    // The data may name a type that no feature has registered; it is passed over before at() could
    // throw.
    for (auto& entry : entries)
        if (offers().contains(entry.type) && offers().at(entry.type).available()) return entry;
    return {};
}

}  // namespace

RopeOffer::RopeOffer(LevelPanelButtonType type, std::function<bool()> available, std::function<void()> open) {
    // The enum member's name is the key, so the data must spell the type just so, for example
    // SPINNER. A second registration under one name replaces the first.
    offers()[std::string(nameOf(type))] = {std::move(available), std::move(open)};
}

RopeOffer::RopeOffer(std::string event, std::string picture, std::function<bool()> available,
                     std::function<void()> open) {
    offers()[event] = {std::move(available), std::move(open), std::move(picture)};
}

// Taken by value, so that OnClick can hand back OnClickPanelAction itself to start a new round.
void PanelRopePackButtonController::SetButton(std::function<void()> hostAction) {
    OnClickPanelAction = std::move(hostAction);
    // The old routine has to stop first, or two of them would turn the same sign.
    advertising_.stop();
    advertising_ = run(advertise());
}

Routine PanelRopePackButtonController::advertise() {
    // When nothing is available the loop ends and the sign hides. It doesn't look again until the
    // next SetButton.
    while (auto entry = GetRandomLevelPanelPackButtonData()) {
        shown_ = entry->type;
        headerText->set(words(entry->Name));
        offerImage->set(entry->picture);
        // Only a hidden sign drops in, from 420 above its place. Later offers change the picture
        // and words where it hangs.
        if (!levelButtonObject->activeSelf()) {
            levelButtonObject->setActive(true);
            levelButtonObject->setPosition({0, 420});
            tween::moveY(*levelButtonObject, 0, .5f).ease(Ease::backOut).real();
        }
        co_await seconds(5);
    }
    levelButtonObject->setActive(false);
}

// What has ended since the sign was turned makes way for the next offer.
void PanelRopePackButtonController::OnClick() {
    // This can't miss: shown_ was found in the register when it was drawn, and nothing is ever
    // taken out of it.
    const Offer& offer = offers().at(shown_);
    if (!offer.available()) return SetButton(OnClickPanelAction);
    // The offer opens before the host's action, which may close the host and hide this sign with
    // it.
    offer.open();
    if (OnClickPanelAction) OnClickPanelAction();
    if (auto& bar = TopPanelObjects::instance) bar->PlayOutAnimation();
}

PanelRopePackButtonController& addRopeButton(Node& host, Vec2 at) {
    Node& place = host.add("Rope", at);
    Node& sign = place.add("RopeOffer", {}, {178, 184});
    sign.setActive(false);
    sign.attach<Floating>();
    sign.attach<ChangesByItself>();
    // The controller sits on the parent, so the sign can be hidden and shown without switching off
    // the node that runs the routine.
    auto& rope = place.attach<PanelRopePackButtonController>();
    rope.levelButtonObject = sign;
    // The picture is much taller than the sign: it reaches from -98 up to 602, so the rope still
    // runs upwards out of view while the sign drops in.
    addPicture(sign, "art/shop/rope_sign", {0, 252}, {190, 700});
    rope.offerImage = addPicture(sign, {}, {0, 16}, {96, 96});
    rope.offerImage->keepShape = true;
    tween::scale(rope.offerImage->node(), 1.07f, .7f).ease(Ease::sineInOut).loop(-1, true).real();
    TextStyle twoLines = style::body(21);
    twoLines.lineGap = .8f;
    rope.headerText = addLabel(sign, {}, twoLines, {0, -55}, {146, 42});
    sign.attach<TouchArea>();
    Button& button = sign.attach<Button>();
    button.shrinks = false;
    button.clicked.add([&rope] { rope.OnClick(); });
    return rope;
}
