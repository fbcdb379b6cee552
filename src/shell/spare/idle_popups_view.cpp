/*
 * Builds the node trees of five popups and ties them to their controllers. A builder attaches the
 * controller to the node it is given, adds the visible parts, then hands the controller references
 * to those it has to fill, show or animate later. Texts that depend on the opening call are built
 * empty. Buttons with a fixed meaning call the controller through a lambda, while answers and user
 * actions are stored without an action. The table at the end ties the builders to template names.
 */
#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/popups/notice_view.h"
#include "shell/scene_parts.h"
#include "shell/spare/idle_popups.h"
#include "shell/widgets/in_out_popup.h"

static void buildUserActions(Node& node) {
    node.attach<Screen>(screen_order::hints);
    auto& popup = node.attach<UserActionPopup>();
    // The bubble comes first, because the column and its buttons are placed on the contentParent
    // taken from the popup below.
    buildBubble(popup);
    Layout& column = popup.contentParent->attach<Layout>(Layout::column, 8.f);
    column.fit = true;
    using enum UserPossibleAction;
    struct {
        UserPossibleAction type;
        const char *text, *colour;
    } buttons[] = {{block, "Block", "red"},      {kick, "Kick out", "red"},  {promote, "Promote", "green"},
                   {demote, "Demote", "orange"}, {delete_, "Delete", "red"}, {usewildcard, "Use wildcard", "purple"}};
    // Every kind gets its button here, in the order of the table. The type is stored beside the
    // button, so that a button can be found by what it does and not by its place. All six take 6 *
    // 56 + 5 * 8 = 376 in height.
    for (auto& it : buttons)
        popup.AllButtons.push_back(
            {it.type, addButton(*popup.contentParent, words(it.text), it.colour, {}, {160, 56})});
}

static void buildFeedback(Node& node) {
    auto& prompt = node.attach<FeedbackPopupController>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    // Both components sit on the same node: this one holds the question and its answers, the other
    // opens and closes the panel.
    prompt.popOpenCloseAnim = popup;
    prompt.feedbacDatas = {{1, "Do you like Brisolo?", "Tell others, or tell us what we can do better."}};
    // The lambdas capture the attached component, not a local copy, so they stay valid after the
    // builder returns.
    auto close = [&prompt] { prompt.ClosePopup(); };
    // Title and text stay empty here; the two references taken below are the way to fill them.
    Node& panel = addNotice(buildPopup(popup, close), {"",
                                                       "orange",
                                                       "chat",
                                                       "",
                                                       {{words("Tell us"), "blue", [&prompt] { prompt.NoClick(); }},
                                                        {words("Rate it"), "green", [&prompt] { prompt.YesClick(); }}},
                                                       close});
    prompt.HeaderText = panel;
    // Found by its node name, so this relies on the notice calling its text node "Text".
    prompt.QuoteText = panel.findBelow("Text")->need<Label>();
}

static void buildComingSoon(Node& node) {
    auto& caption = node.attach<EventComingSoonScript>();
    Node& bubble = addFrame(node, "toast", {}, {260, 68});
    addLabel(bubble, words("Coming soon!"), style::body(24), {0, 3}, {220, 40});
    // Both references are needed: CheckAnimateObject answers true as long as either is missing.
    // The group is on the bubble, so it covers the frame and the caption together.
    caption.MyPanel = bubble;
    caption.MyCanvasGroup = bubble.attach<Group>();
}

static void buildDynamicConfirmation(Node& node) {
    auto& question = node.attach<DynamicConfirmationPopupController>();
    Node& panel = buildPopupPanel(question, "", "blue", {640, 360});
    question.HeaderText = panel;
    addFrame(panel, "card_white", {0, 14}, {576, 180});
    question.QuoteText = addLabel(panel, "", style::body(24), {0, 14}, {536, 150});
    Node& row = panel.add("Answers", {0, -146}, {600, 80});
    row.attach<Layout>(Layout::row, 12.f);
    // The order here is the order of the slots in confirmationBtns. Three answers fill 3 * 188 + 2
    // * 12 = 588 of the 600 that the row is wide, so a fourth would not fit at this size.
    for (auto& [answer, colour] : {std::pair("Yes", "green"), std::pair("No", "red"), std::pair("Later", "orange")}) {
        Button& button = addButton(row, words(answer), colour, {}, {188, 80});
        question.confirmationBtns.push_back({button, button.node().findBelow("Words")->need<Label>()});
    }
}

// Builds one of the two connection popups. The first button calls OnButtonClick_Enter whether it
// reads "Continue" or "Later", so the service has to tell from its own state which of the two was
// meant.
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
    // One step above the order of popups, which keeps this question apart from a popup that is
    // already open.
    node.attach<Screen>(screen_order::popups + 1);
    auto& service = node.attach<NoInternetActionPopUp>();
    service.InternetConnectionProblemPopUp = addProblem(
        node, service, "ConnectionProblem", "You are offline. Do you want to go on without the internet?", "Continue");
    service.InternetActionProblemPopUp = addProblem(
        node, service, "ActionProblem", "This needs the internet. Check your connection, then try again.", "Later");
}

static const TemplateDefinition templates[] = {{"UI/UserActions", buildUserActions},
                                               {"UI/Feedback", buildFeedback},
                                               {"UI/DynamicConfirmation", buildDynamicConfirmation},
                                               {"UI/ComingSoon", buildComingSoon},
                                               {"UI/NoInternetAction", buildNoInternetAction}};
