/*
 * Builds the confirmation popup as a template: the red button starts the deletion, while the green
 * one and the notice's own close share a handler that only closes the panel.
 */
#include "core/text_sound/localised_text.h"
#include "settings/delete_my_data.h"
#include "shell/popups/notice_view.h"
#include "shell/popups/popup.h"

static void buildDeleteMyData(Node& node) {
    auto& deletion = node.attach<DeleteUserDataPop>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    deletion.PopOpenCloseAnimInstance = popup;
    // Holds the popup by reference, so the component must last as long as the buttons do.
    auto close = [&popup] { popup.ClosePanel(); };
    addNotice(buildPopup(popup, close),
              {words("Delete my data"),
               "red",
               "dustbin",
               words("All your progress, coins and diamonds will be gone for good, here and in the cloud."),
               {{words("Delete"), "red", [&deletion] { deletion.DeleteMyData(); }}, {words("Keep"), "green", close}},
               close});
}
static const TemplateDefinition deleteMyData{"UI/DeleteMyData", buildDeleteMyData};
