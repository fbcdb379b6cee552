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
    panel.setScale(0);
    connection.Canvas = screen;
    connection.NoInternetPanel = panel;
    auto close = [&connection] { connection.CloseNoInternetConnectionPanel(); };
    closeOnBack(panel, close);
    addNotice(panel, {words("No connection"),
                      "blue",
                      "warning",
                      words("You are offline. Check your connection, then try again."),
                      {{words("OK"), "green", close}},
                      close});
}

static IN_OUT_Pop& addProblem(Node& screen, NoInternetActionPopUp& service, std::string name, std::string text,
                              std::string goOn) {
    IN_OUT_Pop& popup = addHiddenPopup(screen, std::move(name), [&service] { service.CancelAction(); });
    addNotice(popup.node(), {words("No connection"),
                             "blue",
                             "warning",
                             words(std::move(text)),
                             {{words(std::move(goOn)), "orange", [&service] { service.OnButtonClick_Enter(); }},
                              {words("Try again"), "green", [&service] { service.OnButtonClick_TryAgain(); }}},
                             {}});
    return popup;
}

static void buildNoInternetAction(Node& node) {
    node.attach<Screen>(screen_order::popups + 1);
    auto& service = node.attach<NoInternetActionPopUp>();
    service.InternetConnectionProblemPopUp = addProblem(
        node, service, "ConnectionProblem", "You are offline. Do you want to go on without the internet?", "Continue");
    service.InternetActionProblemPopUp = addProblem(
        node, service, "ActionProblem", "This needs the internet. Check your connection, then try again.", "Later");
}

static const TemplateDefinition connection{"Services/InternetConnection", buildInternetConnection};
static const TemplateDefinition action{"UI/NoInternetAction", buildNoInternetAction};
