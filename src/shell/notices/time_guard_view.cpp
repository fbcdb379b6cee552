/*
 * Builds the popup about a wrong clock around a notice panel that other popups can use too.
 * addClockNotice turns its two callbacks into the settings button and the close action;
 * buildTimeMismatchPopup fills in the fields that TimeMismatchPopUpUI needs before it can open.
 */
#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/notices/time_guard.h"
#include "shell/popups/notice_view.h"
#include "shell/scene_parts.h"
#include "shell/widgets/in_out_popup.h"

Node& addClockNotice(Node& parent, std::function<void()> openSettings, std::function<void()> close) {
    return addNotice(parent,
                     {words("Check your clock"),
                      "blue",
                      "clock",
                      words("Your device's clock is not set automatically. Turn that on to collect your rewards!"),
                      {{words("Settings"), "green", std::move(openSettings)}},
                      std::move(close)});
}

static void buildTimeMismatchPopup(Node& node) {
    node.attach<Screen>(screen_order::popups + 1);
    auto& popup = node.attach<TimeMismatchPopUpUI>();
    // Popup and panel get copies of the same lambda, so closing through either asks about the
    // clock again.
    auto close = [&popup] { popup.OnClosePopUpAndCheckForTimeMismatch(); };
    popup.popUpDetector = addHiddenPopup(node, "Popup", close);
    Node& panel = addClockNotice(popup.popUpDetector->node(), [&popup] { popup.OnButtonClick_Ok(); }, close);
    popup.serverTimeText = addLabel(panel, "", style::caption(18), {0, -104}, {460, 20});
    popup.deviceTimeText = addLabel(panel, "", style::caption(18), {0, 112}, {460, 20});
}
static const TemplateDefinition timeMismatch{"UI/TimeMismatch", buildTimeMismatchPopup};
