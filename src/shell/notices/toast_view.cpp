/*
 * Builds the hidden toast panel and wires its controller, motion and message together.
 */
#include "platform/draw/draw.h"
#include "platform/text/text.h"
#include "platform/ui/ui.h"
#include "shell/notices/speaks.h"
#include "shell/notices/toast.h"
#include "shell/popups/popup.h"
#include "shell/scene_parts.h"
#include "shell/widgets/free_place.h"

static void buildToast(Node& node) {
    auto& controller = node.attach<ToastMessageController>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    Node& bubble = addFrame(node, "toast", {}, {440, 68});
    bubble.name = "Toast";
    bubble.attach<Floating>();
    bubble.attach<Speaks>(Speaks::answer);
    bubble.setOrder(screen_order::toasts);
    bubble.setAnchor({.5f, .79f});
    // Inactive before ToastMessage is attached, so that its onEnable first runs when a toast
    // opens, with Parent and hasDelay already set.
    bubble.setActive(false);
    popup.MyPanel = bubble;
    popup.MyCanvasGroup = bubble.attach<Group>();
    // Between messages the panel goes back under the template's root, the node it was built on.
    popup.UnsusedParentTransform = node;

    auto& toast = bubble.attach<ToastMessage>();
    toast.message = addLabel(bubble, "", style::body(24), {0, 3}, {});
    toast.Parent = controller;
    toast.hasDelay = 2;
    controller.toastMessage = toast;
    controller.popOpenCloseAnim = popup;
}
static const TemplateDefinition toast{"UI/Toast", buildToast};
