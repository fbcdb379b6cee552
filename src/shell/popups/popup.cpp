/*
 * Moves a popup's panel onto the canvas and off again, with its scaling, fading, sound and dimming
 * background. Opening and closing share the state in wanted_, isOpenClose and isPopupOn: the first
 * is the latest request, the second says that an animation is under way, and the third says which
 * way the popup last went. Requests made during an animation are only noted, and settled carries
 * them out. OpenPopupContainer hears of each opening and closing as it begins.
 */
#include "shell/popups/popup.h"

#include "core/services/debug_log.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/text_sound/sound_manager.h"
#include "platform/ui/ui.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/popup_stack.h"

// ------------------------------------------------------------------ Onto the canvas and off it

void PopupOpenCloseManager::ParentToCanvas(Node& panel) {
    if (auto& open = OpenPopupContainer::instance) {
        if (!TargetCanvas) TargetCanvas = open->PopTargetCanvas;
        if (!UnsusedParentTransform) UnsusedParentTransform = open->UnusedParent;
    }
    // Without a canvas from the container the panel stays under the parent it has now. Either way
    // the choice is kept for later openings.
    if (!TargetCanvas) TargetCanvas = panel.parent();
    panel.setParent(TargetCanvas.get(), false);
    panel.toFront();
    panel.setScale(1);
    panel.setPosition({});
    panel.setActive(true);
}

void PopupOpenCloseManager::RemoveParent(Node& panel) {
    // With nowhere to park it the panel stays on the canvas and is only switched off.
    if (UnsusedParentTransform) panel.setParent(UnsusedParentTransform.get(), false);
    panel.setActive(false);
}

// ------------------------------------------------------------------ Opening and closing

void PopOpenCloseAnim::OpenPanel() {
    if (!MyPanel) return DebugClass::DebugErrorMessage("My Panel is null " + node().name);
    // With IsAutoClose set and an opener in the scene the opener's queue takes over, so the panel
    // needn't appear during this call.
    if (IsAutoClose && CommonPopUpOpener::Instance)
        CommonPopUpOpener::Instance->AddPopUpInOpenQueue(*this);
    else
        OpenPanelInAnimation();
}

void PopOpenCloseAnim::ClosePanel() {
    if (IsAutoClose && CommonPopUpOpener::Instance)
        CommonPopUpOpener::Instance->ClosePopUp(this);
    else
        ClosePanelOutAnimation();
    GameUtilities::HideBannerAD(&node());
}

void PopOpenCloseAnim::OpenPanelInAnimation() {
    // Noted before the early return, so that an opening asked for during the closing is made up
    // for in settled.
    wanted_ = true;
    if (isOpenClose) return;
    Node& panel = *MyPanel;
    isOpenClose = true;
    tween::stopAll(this);  // the last steps of its closing
    playSound(true);

    if (!MyCanvasGroup) MyCanvasGroup = TryAdd_TryGet_Component::GetComponentOrAdd<Group>(panel);
    MyCanvasGroup->alpha = 0;
    // The panel takes no touches until the fade is done, so a button can't be pressed while it is
    // still appearing.
    MyCanvasGroup->touchable = false;
    ParentToCanvas(panel);
    panel.setScale(byPassAnimaiton ? 1 : 0);
    if (m_setBoundsToZero) panel.stretch();
    if (auto& open = OpenPopupContainer::instance) open->AddPopup(*this, IsExitPopup);

    // The fade, not the scaling, ends the opening: it takes .22 * offsetTest against (.25 + .15 +
    // .1) = .5 * offsetTest. The panel can therefore be touched, and closed, while it is still
    // settling into its size.
    tween::fade(MyCanvasGroup->node(), 1, .22f * offsetTest).real().with(node()).done([this] {
        MyCanvasGroup->touchable = true;
        settled();
    });
    if (!byPassAnimaiton)
        sequence()
            .append(tween::scale(panel, 1.03f, .25f * offsetTest))
            .append(tween::scale(panel, .99f, .15f * offsetTest))
            .append(tween::scale(panel, 1, .1f * offsetTest))
            .ease(CustomEase)
            .real()
            .with(panel)
            .id(this);
    popInObjects();
    takeBackground();

    isPopupOn = true;
    if (actionToCallToOpen) actionToCallToOpen();
    if (!callOnceForSpineNullObject) std::erase(SpineObjects, nullptr);
    callOnceForSpineNullObject = true;
    scaleSpineObjects(1);
}

// What was asked of it meanwhile follows.
void PopOpenCloseAnim::settled() {
    isOpenClose = false;
    // Example: ClosePanelOutAnimation called during the opening sets wanted_ to false and returns.
    // Here isPopupOn is still true, the two differ, and the closing starts now. When they agree
    // nothing happens.
    if (wanted_ != isPopupOn) wanted_ ? OpenPanelInAnimation() : ClosePanelOutAnimation();
}

void PopOpenCloseAnim::popInObjects() {
    float wait = 0;
    for (auto& object : PanelObjectsForAnimation) {
        // Empty entries are skipped and take up no waiting time.
        if (!object) continue;
        object->setScale(0);
        sequence()
            .wait(wait)
            .append(tween::scale(*object, 1.15f, .3f))
            .append(tween::scale(*object, .98f, .29f))
            .append(tween::scale(*object, 1.02f, .28f))
            .append(tween::scale(*object, 1, .2f))
            .ease(CustomEase)
            .real()
            .with(*object)
            .id(this);
        // Each object starts .075 s after the one before and needs .3 + .29 + .28 + .2 = 1.07 s,
        // so the third starts at .15 s and is done at 1.22 s.
        wait += .075f;
    }
}

void PopOpenCloseAnim::ClosePanelOutAnimation() {
    wanted_ = false;
    // isOpenClose must be tested before the exchange. Otherwise a request during the opening would
    // clear isPopupOn, settled would find nothing left to do, and the panel would stay on the
    // screen.
    if (isOpenClose || !std::exchange(isPopupOn, false) || !MyPanel) return;
    isOpenClose = true;
    MyCanvasGroup->touchable = false;
    // Taken off the list as the closing begins, so the back key already goes to the popup beneath.
    if (auto& open = OpenPopupContainer::instance) open->RemovePopup(*this);
    if (!IsAutoClose) playSound(false);

    Node& panel = *MyPanel;
    tween::stopAll(this);
    sequence()
        .append(tween::scale(panel, 1.03f, .1f * offsetTest))
        .append(tween::scale(panel, 1.05f, .05f * offsetTest))
        .append(tween::scale(panel, .3f, .1f * offsetTest))
        .ease(CustomEase)
        .real()
        .with(panel)
        .id(this)
        .done([this] { RemoveParent(*MyPanel); });
    // This fade ends at .1 * offsetTest, but the scaling goes on until .25 * offsetTest. If the
    // popup is reopened in between, OpenPanelInAnimation stops the sequence by its id, and
    // RemoveParent doesn't switch off the panel that has just come back.
    tween::fade(MyCanvasGroup->node(), 0, .1f * offsetTest).real().with(node()).done([this] { settled(); });
    releaseBackground();
    scaleSpineObjects(0);
}

// The panel doesn't live below this node while it is open or parked.
void PopOpenCloseAnim::onDestroy() {
    tween::stopAll(this);
    // A popup destroyed while open has to leave the list itself, as no closing animation will do
    // it; running() leaves this out when the container isn't running.
    if (isPopupOn && OpenPopupContainer::instance && OpenPopupContainer::instance->running())
        OpenPopupContainer::instance->RemovePopup(*this);
    // A copy is needed, because stopping the fade can run the handler from releaseBackground,
    // which empties BlackBGUsed.
    if (Ref<Graphic> background = BlackBGUsed) {
        tween::stopAll(background->node());
        background->catchesTouch = false;
        background->color.a = 0;
    }
    if (MyPanel) MyPanel->destroy();
}

// ------------------------------------------------------------------ The dimming background

static bool isFree(const Ref<Graphic>& background) { return background && !background->catchesTouch; }

// One that this popup still holds, else the first free one. When the scene's four are all in use the last is shared.
Graphic* PopOpenCloseAnim::GetBlackBGImageForPopIn() {
    if (BlackBGUsed) return BlackBGUsed.get();
    if (auto free = std::ranges::find_if(BlackBG, isFree); free != BlackBG.end()) return free->get();
    Graphic* last = nullptr;
    // Tries BlackBG0 to BlackBG3 and remembers the first free one for next time: with 0 and 1 in
    // use it takes 2. A name that isn't found ends the search with nothing, and the popup then
    // opens without dimming.
    for (char digit = '0'; digit < '4'; ++digit) {
        Node* found = Scenes::find(std::string("BlackBG") + digit);
        if (!found) return nullptr;
        last = found->get<Graphic>();
        if (!isFree(last)) continue;
        BlackBG = {last};
        break;
    }
    return last;
}

void PopOpenCloseAnim::takeBackground() {
    Ref<Graphic> background = GetBlackBGImageForPopIn();
    if (!background) return;
    tween::stopAll(background->node());  // it may still fade out, for another popup
    // Set after stopAll, not before: stopping this popup's own fade-out can run the handler that
    // empties BlackBGUsed and clears catchesTouch.
    BlackBGUsed = background;
    background->catchesTouch = true;
    tween::fade(background->node(), BGEndAplhaValuew, .5f).real();
    background->node().toFront();
    // The panel follows the background to the front, or the darkness would lie over it.
    MyPanel->toFront();
}

void PopOpenCloseAnim::releaseBackground() {
    if (!BlackBGUsed) return;
    Node& background = BlackBGUsed->node();
    tween::stopAll(background);
    // The background still catches touches while it fades, so isFree keeps it from being chosen by
    // another popup as long as a free one can be found.
    tween::fade(background, 0, .3f).real().with(node()).done([&background] { background.toBack(); }).stopped([this] {
        if (Ref<Graphic> free = std::exchange(BlackBGUsed, nullptr)) free->catchesTouch = false;
    });
}

// ------------------------------------------------------------------ Sound, and what appears with the panel

void PopOpenCloseAnim::playSound(bool opens) const {
    if (!playOnOffSound) return;
    bool big = PopOpenCloseSound == BigPop;
    playEffect(opens ? (big ? &SoundManager::POPUP_IN_OUT_COMMON_2 : &SoundManager::SMALL_POPUP_IN)
                     : (big ? &SoundManager::BIG_POPUP_OUT : &SoundManager::SMALL_POPUP_OUT));
}

void PopOpenCloseAnim::scaleSpineObjects(float scale) {
    for (auto& object : SpineObjects)
        if (object) object->setScale(scale);
}

// ------------------------------------------------------------------ Popups with animations of their own

void OtherPopup::AddThisPopup() {
    if (auto& open = OpenPopupContainer::instance) open->AddPopup(*this);
}
void OtherPopup::RemoveThisPopup() {
    if (auto& open = OpenPopupContainer::instance) open->RemovePopup(*this);
}

// ------------------------------------------------------------------ The look

Node& buildPopup(PopOpenCloseAnim& popup, std::function<void()> close) {
    Node& panel = popup.node().add(popup.node().name + " panel");
    panel.stretch();
    panel.setActive(false);
    panel.attach<FadesBehind>(1);  // what stands beside the panel itself
    panel.attach<ReadingDirection>();
    popup.MyPanel = panel;
    popup.MyCanvasGroup = panel.attach<Group>();
    // Without a close function the back key simply closes the panel. The Ref is captured in place
    // of the plain reference parameter.
    popup.BackCloseEvent = close ? std::move(close) : [popup = Ref(popup)] { popup->ClosePanel(); };
    return panel;
}

Node& buildPopupPanel(PopOpenCloseAnim& popup, std::string title, std::string ribbonColour, Vec2 size,
                      std::function<void()> close) {
    Node& panel = buildPopup(popup, std::move(close));
    // close has been moved from by now, so the cross gets BackCloseEvent; that way it does the
    // same as the back key, even when the default was put in.
    return addPanel(panel, std::move(title), std::move(ribbonColour), size, popup.BackCloseEvent);
}
