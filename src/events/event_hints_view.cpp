#include "events/event_hints.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/scene_parts.h"

Node& buildHintScreen(HintInfo& hint) {
    hint.node().stretch();
    hint.node().setOrder(screen_order::hints);
    Node& shown = hint.node().add("Hint");
    shown.stretch();
    shown.setActive(false);
    hint.hintParent = shown;
    auto& dark = shown.add("Background").attach<Plain>(Color::hex(0x2a1206));
    dark.node().stretch();
    dark.node().attach<Shade>(2);
    dark.catchesTouch = true;
    hint.blackBg = dark;
    auto& close = dark.node().attach<Button>();
    close.shrinks = false;
    close.clicked.add([&hint] { hint.CloseHint(); });
    return shown;
}

void buildHintSteps(HintInfo& hint, const std::string& title, const std::vector<HintStep>& steps) {
    Node& shown = buildHintScreen(hint);
    hint.blackBGFadeMax = .95f;
    shown.attach<ReadingDirection>();
    addLabel(shown, title, style::heading(44, style::gold), {0, 258}, {800, 60});
    addLabel(shown, words("Tap to continue"), style::heading(24), {0, -268}, {600, 36});
    Ref<Node>* corners[] = {&hint.topLeftObj, &hint.topRightObj, &hint.bottomLeftObj, &hint.bottomRightObj};
    const size_t count = std::min(steps.size(), std::size(corners));
    for (size_t i = 0; i < count; ++i) {
        const bool alone = i % 2 == 0 && i + 1 == count;
        const Vec2 at{alone ? 0.f : i % 2 ? 230.f : -230.f, count <= 2 ? 0.f : i < 2 ? 100.f : -110.f};
        Node& card = addFrame(shown, "card_cream", at, {420, 170});
        const float y = steps[i].picture.ends_with("@foot") ? -54 : 2;
        addPicture(card, steps[i].picture, {-134, y}, {112, 112}).keepShape = true;
        addLabel(card, steps[i].text, style::body(24), {62, 2}, {256, 134});
        if (count > 1) addBadge(card, std::to_string(i + 1), {-196, 72}, "purple");
        *corners[i] = card;
    }
}
