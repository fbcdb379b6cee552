// The question before the player leaves, and the warning of too little memory.
#include "core/text_sound/localised_text.h"
#include "platform/draw/draw.h"
#include "shell/launch/leaving.h"
#include "shell/popups/notice_view.h"
#include "shell/popups/popup.h"
#include "shell/scene_parts.h"
#include "shell/widgets/in_out_popup.h"

static void buildExitQuestion(Node& node) {
    auto& exit = node.attach<ExitGameController>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    exit.PopOpenCloseAnimInstance = popup;
    // One closure serves the popup, the green button and the notice, so whichever way the player
    // stays, `CloseExitPanel` hides the banner and resets `IsExitPanelActivate`.
    auto stay = [&exit] { exit.CloseExitPanel(); };
    addNotice(buildPopup(popup, stay),
              {words("Leaving already?"),
               "orange",
               "chef_hat",
               words("Your guests will miss you!"),
               {{words("Leave"), "red", [&exit] { exit.ExitGameNow(); }}, {words("Stay"), "green", stay}},
               stay});
}
static const TemplateDefinition exitQuestion{"UI/ExitGame", buildExitQuestion};

static void buildLowMemory(Node& node) {
    // One above the ordinary popups, so the warning lies over a popup that is already open.
    node.attach<Screen>(screen_order::popups + 1);
    auto& panel = node.attach<LowRamPanel>();
    panel.detetor = addHiddenPopup(node, "Popup", {});
    // It holds a reference to the panel on this same node, and serves the back action, the button
    // and the notice alike.
    auto close = [&panel] { panel.ClosePanel(); };
    panel.otherPopup = node.attach<OtherPopup>();
    panel.otherPopup->BackCloseEvent = close;
    addNotice(panel.detetor->node(), {words("Low memory"),
                                      "blue",
                                      "warning",
                                      words("Your device is running out of memory. Close other apps to play smoothly."),
                                      {{words("OK"), "green", close}},
                                      close});
}
// `UI/LowRamPanel` must equal `LowRamHandler::panelPath`, by which the handler copies the panel;
// `UI/LowMemory` is the handler alone and shows nothing by itself.
static const TemplateDefinition lowMemory[] = {{"UI/LowRamPanel", buildLowMemory},
                                               {"UI/LowMemory", [](Node& node) { node.attach<LowRamHandler>(); }}};
