// What every scene with popups needs: the canvas they open on with its four dimming backgrounds, the place where closed
// ones are parked, the list and the stack of popups, and the switch of all touches.
#include "platform/draw/draw.h"
#include "platform/ui/ui.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/popup_stack.h"
#include "shell/scene_parts.h"
#include "shell/widgets/input_switch.h"

static void buildCommonCanvas(Node& node) {
    node.add("Input switch").attach<MyInputController>();
    auto& open = node.attach<OpenPopupContainer>();
    node.add("Popup stack").attach<CommonPopUpOpener>();

    Node& canvas = node.add("PopTargetCanvas");
    canvas.attach<Screen>(screen_order::popups);
    canvas.attach<ReadingDirection>();
    for (char digit = '0'; digit < '4'; ++digit) {
        Picture& background = addPicture(canvas, "art/ui/frames/vignette", {});
        background.node().name = std::string("BlackBG") + digit;
        background.node().stretch();
        background.node().attach<Shade>();
        background.color.a = 0;
        open.BlackBgList.push_back(background);
    }
    open.PopTargetCanvas = canvas;
    Node& parked = node.add("Closed popups");
    parked.setActive(false);
    open.UnusedParent = parked;
}
static const TemplateDefinition commonCanvas{"UI/CommonCanvas", buildCommonCanvas};
