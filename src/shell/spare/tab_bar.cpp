/*
 * Moves a bar of five tabs in two separate ways. SlideToPosition takes pages from -2 to 2 and
 * spreads buttons and separators; SelectBottomTab takes 0 to 4 and lifts an icon. Neither calls
 * the other, so a change of page needs both.
 */
#include "shell/spare/tab_bar.h"

#include "platform/draw/draw.h"

void TabsHandler::onStart() {
    // The resting places have to be noted before SelectBottomTab, which reads them.
    for (auto& icon : mainIcons) LastTabPos.push_back(icon->position());
    SelectBottomTab(CurrentTabIndex);
    BottomTabSequece.finish();
    StartInit();
}

// The chosen button keeps a whole measure from its neighbours, all others stand half a measure apart.
void TabsHandler::SlideToPosition(int page) {
    Node* bar[] = {ShopButton.get(),       ShopButtonSeperator.get(), InboxButton.get(),  InboxButtonSeperator.get(),
                   MapButton.get(),        MapButtonSeperator.get(),  SocialButton.get(), SocialButtonSeperator.get(),
                   LeaderboardButton.get()};
    const int chosen = (std::clamp(page, -2, 2) + 2) * 2;
    slideTween_.stop();
    slideTween_ = sequence();
    for (int i = 0; i < int(std::size(bar)); ++i) {
        // With page 0 the chosen slot is 4: slot 3 stands at -1, slot 4 at 0, slot 5 at 1, and the
        // ends at -2.5 and 2.5.
        const float place = -2.5f + .5f * float(i) + (i == chosen ? .5f : i > chosen ? 1 : 0);
        const float x = place * multiplyBecauseOfUI * 1.925f;
        slideTween_.insert(0, tween::moveX(*bar[i], x, .3f));
        if (i == chosen)
            slideTween_.insert(0, tween::moveX(*Highlight, x, PageTransitionDuration).ease(Ease::cubicOut));
    }
}

void TabsHandler::SelectBottomTab(int index) {
    BottomTabSequece.stop();
    Node& resting = *mainIcons.at(size_t(CurrentTabIndex));
    // Put back at once, so choosing the same tab again lifts its icon from the resting place and
    // not higher still.
    resting.setPosition(LastTabPos.at(size_t(CurrentTabIndex)));
    resting.setScale(1);
    if (float* alpha = alphaOf(resting)) *alpha = 0;
    Node& icon = *mainIcons.at(size_t(index));
    BottomTabSequece = sequence();
    BottomTabSequece.append(tween::moveY(icon, icon.position().y + YMoveAmount, .2f).ease(Ease::backOut))
        .join(tween::scale(icon, 1.2f, .2f))
        .join(tween::fade(icon, 1, .2f));
    CurrentTabIndex = index;
}

void TabsHandler::TurnOnTextForIcon(int index) {
    for (int i = 0; i < int(iconText.size()); ++i) iconText[size_t(i)]->setActive(i == index);
}
