/*
 * Builds two services as templates. The storage check holds detector, handler and popup on one
 * node, which is how the detector finds its handler. The graphics setup needs nothing but its
 * component.
 */
#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/notices/device_adapters.h"
#include "shell/popups/notice_view.h"
#include "shell/scene_parts.h"
#include "shell/widgets/in_out_popup.h"

static void buildStorageCheck(Node& node) {
    auto& detector = node.attach<DeviceSpaceFullDetector>();
    // The default of 100 would be taken for the free space. With 0 the device is asked.
    detector.TestAvailibleSpace = 0;
    node.attach<DeviceSpaceFullPopupCallHandler>();
    node.attach<Screen>(screen_order::popups + 1);

    auto& popup = node.attach<DeviceSpaceFullPopupUI>();
    popup.loadingDetectorObject = addIcon(node, "hourglass", {}, 80).node();
    // Shown only while a recheck runs.
    popup.loadingDetectorObject->setActive(false);
    // Only plays the popup out, without a recheck, so the waiting download isn't started.
    auto close = [&popup] { popup.OnClosePopUp(); };
    popup.popUpDetector = addHiddenPopup(node, "Popup", close);
    addNotice(popup.popUpDetector->node(),
              {words("Storage is full"),
               "blue",
               "download",
               words("There is no room for this restaurant. Free up some storage, then try again."),
               {{words("Settings"), "green", [&popup] { popup.OnButtonClick_Ok(); }}},
               close});
}
static const TemplateDefinition storage{"Services/StorageCheck", buildStorageCheck};

static const TemplateDefinition graphics{"Services/Graphics", [](Node& node) { node.attach<DeviceGraphicsSetup>(); }};
