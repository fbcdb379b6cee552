/*
 * Builds the nodes of a hint and hands them to HintInfo, which shows and closes them.
 * buildHintScreen makes the dimmed background, whose button closes the hint, and buildHintSteps
 * puts a panel with the steps on top. The content starts inactive, so nothing is seen until
 * HintInfo opens it.
 */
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

// One after another, with arrows between them. A tap anywhere goes on.
void buildHintSteps(HintInfo& hint, const std::string& title, const std::vector<HintStep>& steps) {
    Node& shown = buildHintScreen(hint);
    hint.blackBGFadeMax = .75f;
    // Steps beyond the fourth are dropped. Four stand closer together, so the panel is 4 * 232 +
    // 60 = 988 wide, and 828 with three.
    const size_t count = std::min<size_t>(steps.size(), 4);
    const float apart = count > 3 ? 232 : 256;
    Node& panel = addPanel(shown, title, "purple", {std::max(460.f, apart * float(count) + 60), 384}, {});
    // Lets a tap on the panel through to the background's button, which closes the hint.
    panel.need<Frame>().catchesTouch = false;
    hint.OnOpenEvent = [&panel] {
        panel.setScale(.3f);
        tween::scale(panel, 1, .3f).ease(Ease::backOut).real();
    };
    addLabel(shown, words("Tap to continue"), style::heading(24), {0, -274}, {600, 36});
    for (size_t i = 0; i < count; ++i) {
        // Centres the row around 0: three steps stand at -256, 0 and 256, four at -348, -116, 116
        // and 348.
        const float x = apart * (float(i) - float(count - 1) / 2);
        Node& stage = addFrame(panel, "card_cream", {x, 60}, {apart - 58, 150});
        addPicture(stage, steps[i].picture, {0, steps[i].picture.ends_with("@foot") ? -54.f : 2}, {112, 112})
            .keepShape = true;
        addLabel(panel, steps[i].text, style::body(21), {x, -92}, {apart - 20, 128});
        // Halfway back to the step before, so the first has no arrow.
        if (i > 0) addIcon(panel, "arrow_right", {x - apart / 2, 60}, 44);
    }
}
