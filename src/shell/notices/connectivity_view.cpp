/*
 * Builds the offline service: the component on the node, and below it a screen with a dimmer and
 * the notice. Screen and panel start inactive, and the component switches both.
 */
#include "core/text_sound/localised_text.h"
#include "shell/notices/connectivity.h"
#include "shell/popups/notice_view.h"
#include "shell/scene_parts.h"
#include "shell/widgets/in_out_popup.h"

static void buildInternetConnection(Node& node) {
    auto& connection = node.attach<InternetConnection>();
    Node& screen = node.add("Canvas");
    screen.attach<Screen>(screen_order::popups + 1);
    screen.setActive(false);
    addDimmer(screen);
    Node& panel = screen.add("NoInternetPanel");
    panel.setActive(false);
    // The opening animation grows from the current scale, and a finished closing leaves 0 as well.
    panel.setScale(0);
    connection.Canvas = screen;
    connection.NoInternetPanel = panel;
    // The back key, the OK button and the notice's own closing all take this way.
    auto close = [&connection] { connection.CloseNoInternetConnectionPanel(); };
    closeOnBack(panel, close);
    addNotice(panel, {words("No connection"),
                      "blue",
                      "warning",
                      words("You are offline. Check your connection, then try again."),
                      {{words("OK"), "green", close}},
                      close});
}

static const TemplateDefinition connection{"Services/InternetConnection", buildInternetConnection};
