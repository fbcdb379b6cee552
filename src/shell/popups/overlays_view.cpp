/*
 * Builds the node trees for the overlays and connects them with their controllers. Each builder
 * attaches the controller first, so that the buttons can call it, and then fills in the references
 * the controller works with. The table at the end ties each builder to a template name.
 */
#include "shell/popups/overlays.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/notices/time_guard.h"
#include "shell/popups/notice_view.h"
#include "shell/scene_parts.h"

// Finds a label by its node's name, which must exist below the panel; "Text" is the name addNotice
// gives.
static Label& textOf(Node& panel, const char* name) { return panel.findBelow(name)->need<Label>(); }

static void buildConfirmation(Node& node) {
    auto& question = node.attach<ConfimationPopupController>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    question.popOpenCloseAnim = popup;
    // The back key, the cross and the No button share this call, so each of them counts as the
    // answer no.
    auto no = [&question] { question.NoButtonClicked(); };
    // The heading and the text are only placeholders here; ShowConfimationPopUp sets both each
    // time it opens.
    Node& panel =
        addNotice(buildPopup(popup, no),
                  {" ",
                   "blue",
                   "question",
                   "",
                   {{words("Yes"), "red", [&question] { question.YesButtonClicked(); }}, {words("No"), "green", no}},
                   no});
    question.HeaderTxt = panel;
    question.InfoText = textOf(panel, "Text");
}

static void buildClockAlert(Node& node) {
    auto& alert = node.attach<NewAlertPopupController>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    alert.popOpenCloseAnim = popup;
    auto close = [&alert] { alert.ClosePopup(); };
    Node& panel = addClockNotice(buildPopup(popup, close), [&alert] { alert.OnButtonClick_Ok(); }, close);
    Node& times = panel.add("Tester");
    // Hidden until onStart has asked whether this is a tester.
    times.setActive(false);
    alert.TesterTime = times;
    alert.serverTimeText = addLabel(times, "", style::caption(18), {0, -104}, {460, 20});
    alert.deviceTimeText = addLabel(times, "", style::caption(18), {0, 112}, {460, 20});
}

// Dims the screen and takes all touches while a cloche rocks.
static void buildPleaseWait(Node& node) {
    node.attach<Screen>(screen_order::waiting);
    auto& waiting = node.attach<CommonLoadingObject>();
    Node& shown = node.add("Please wait");
    shown.stretch();
    // SetLoading requires this Group for its fade.
    shown.attach<Group>();
    shown.setActive(false);
    waiting.loadingObj = shown;
    Node& plate = addWaitingCard(shown, "cloche", words("One moment, please..."));
    // One round takes .25 + .5 + .25 = 1 s. The middle swing covers 16 where the others cover 8,
    // hence twice the time, and ending at 0 lets the loop start again without a jump.
    sequence()
        .append(tween::rotate(plate, 8, .25f).ease(Ease::sineInOut))
        .append(tween::rotate(plate, -8, .5f).ease(Ease::sineInOut))
        .append(tween::rotate(plate, 0, .25f).ease(Ease::sineInOut))
        .loop()
        .real()
        .with(plate);
}

static const TemplateDefinition overlays[] = {
    {"UI/Confirmation", buildConfirmation}, {"UI/ClockAlert", buildClockAlert}, {"UI/PleaseWait", buildPleaseWait}};
