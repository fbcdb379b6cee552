// The look of a purchase that is on its way, and of the notice when one has failed.
#include "core/text_sound/localised_text.h"
#include "shell/popups/notice_view.h"
#include "shell/scene_parts.h"
#include "shell/widgets/in_out_popup.h"
#include "shop/paying/progress.h"

Node& addPurchaseProgress(Node& parent) {
    return parent.build("PurchaseProgress", [](Node& screen) {
        screen.attach<Screen>(screen_order::waiting);
        Node& cart = addWaitingCard(screen, "cart", words("Contacting the store"));
        cart.setPosition(cart.position() - Vec2{24, 0});
        tween::moveX(cart, 24, .6f).ease(Ease::sineInOut).loop(-1, true).real();
    });
}

void showNotice(const std::string& title, const std::string& icon, const std::string& text) {
    constexpr const char* timeHolder = "notice";  // it may come in the middle of a level
    holdTime(timeHolder);
    Node& notice = Scenes::root().build("Notice", [&](Node& screen) {
        screen.attach<Screen>(screen_order::waiting);
        auto close = [&popup = screen.attach<IN_OUT_Pop>()] { popup.OutEffectAnim(); };
        closeOnBack(screen, close);
        addDimmer(screen);
        addNotice(screen, {title, "red", icon, text, {{words("OK"), "green", close}}, close});
    });
    notice.need<IN_OUT_Pop>().InAnimation({}, [&notice] {
        notice.destroy();
        releaseTime(timeHolder);
    });
}
