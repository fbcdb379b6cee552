/*
 * Runs the garden's popups from opening to decision. Each opening takes the camera hold and each
 * way out gives it back, in the hint only after its lights have left. The piece being offered or
 * shown is kept in a Ref that is emptied on the decision, so a second tap finds nothing to act on.
 * Paying goes on to AreaUpgraded, or with too few moons to the next popup, which leads to play.
 */
#include "solo_events/build_up/popups.h"

#include "core/text_sound/localised_text.h"
#include "map/map_camera.h"
#include "shell/popups/popup.h"
#include "shell/rewards/widgets.h"
#include "solo_events/build_up/screen.h"

// ------------------------------------------------------------------ Paying for a piece

void BuildupEventUpgradePopup::OpenPanel(BuildEventAreaModel& piece) {
    offered_ = piece;
    headerText->set(words(piece.task.taskDefination));
    image->set(piece.task.picture(1));
    buttonText->set(withNumbers(words("Cost {0}"), {piece.task.taskCost}));
    hold_.take();
    panel->OpenPanel();
}

void BuildupEventUpgradePopup::OnUpgradeButtonClicked() {
    // Taken out before anything else, so neither a second tap nor the back button can act while
    // the payment is under way.
    const Ref<BuildEventAreaModel> piece = std::exchange(offered_, nullptr);
    if (!piece) return;
    // The popup stays open and the camera held until AreaUpgraded calls back. Having exactly the
    // cost is enough.
    if (BuildupEventStaticVariables::GetTotalMoons() >= piece->task.taskCost)
        return BuildupEventUI::instance->AreaUpgraded(*piece, *moonIcon, [this] { close(); });
    close();
    BuildupEventInSufficientMoon::instance->OpenPanel();
}

void BuildupEventUpgradePopup::OnBackButtonClicked() {
    if (std::exchange(offered_, nullptr)) close();
}

void BuildupEventUpgradePopup::leaveIfPaid() {
    // A kept status above 0 means that the piece has been built since it was offered, so it
    // mustn't be paid for again.
    if (offered_ && offered_->keptStatus > 0) OnBackButtonClicked();
}

void BuildupEventUpgradePopup::close() {
    panel->ClosePanel();
    hold_.release();
}

void BuildupEventInSufficientMoon::OpenPanel() {
    hold_.take();
    panel->OpenPanel();
}

void BuildupEventInSufficientMoon::ClosePanel() {
    // The hold doubles as the open flag: a second tap finds it released and doesn't start play
    // twice.
    if (!hold_.release()) return;
    panel->ClosePanel();
    BuildupEventUI::instance->OnPlayButtonClicked();
}

// ------------------------------------------------------------------ Choosing a look

void BuildupEventSelectionPopup::OpenPopup(BuildEventAreaModel& piece) {
    showing_ = piece;
    for (size_t i = 0; i < choices.size(); ++i) choices[i].icon->set(piece.task.picture(int(i) + 1));
    markChosen();
    popup->setActive(true);
    otherPopup->AddThisPopup();
    hold_.take();
    MapCamera::instance->FocusCameraToButton(piece.node(), {}, .5f);
    slideIn();
}

void BuildupEventSelectionPopup::ChangeAnimation(int look) {
    // Tapping the look already on show would only repeat the sound.
    if (!showing_ || look == showing_->currentStatus) return;
    showing_->ChangeModel(look);
    playSound("BuildUpLook");
    markChosen();
}

void BuildupEventSelectionPopup::OkButtonClicked() {
    if (!showing_) return;
    const int look = showing_->currentStatus;
    // Compared before SaveStatus, while keptStatus is still the look from before. Confirming an
    // unchanged look plays no animation.
    if (look != showing_->keptStatus) run(playLook(showing_, look));
    showing_->SaveStatus(look);
    close();
}

Routine BuildupEventSelectionPopup::playLook(Ref<BuildEventAreaModel> piece, int look) {
    // The popup gives up its own hold as soon as it closes, so the animation needs one that lasts
    // as long as this routine. The piece comes by value for the same reason: close() empties
    // showing_.
    CameraHold hold;
    hold.take();
    co_await piece->PlayModelAnimation(look);
}

void BuildupEventSelectionPopup::CancelButtonClicked() {
    if (!showing_) return;
    showing_->UndoAnimation();
    close();
}

void BuildupEventSelectionPopup::close() {
    showing_ = nullptr;
    BuildupEventUI::instance->ShowUIObjects(true);
    popup->setActive(false);
    otherPopup->RemoveThisPopup();
    hold_.release();
}

// ------------------------------------------------------------------ The hint

static constexpr float lightsAway = 600;

Sequence BuildupEventCapHintPopup::moveLights(float y, float wait) {
    // Closing during the opening's one-second wait would otherwise leave two moves pulling at the
    // same lights.
    moving_.stop();
    moving_ = sequence();
    for (auto& light : lights) moving_.insert(wait, tween::moveY(*light, y, .5f));
    return moving_;
}

void BuildupEventCapHintPopup::OpenPanel() {
    isOpen_ = true;
    hold_.take();
    for (auto& light : lights) light->setPosition({light->position().x, lightsAway});
    panel->OpenPanel();
    moveLights(0, 1);
}

void BuildupEventCapHintPopup::ClosePanel() {
    if (!std::exchange(isOpen_, false)) return;
    // The panel waits for the half second that the lights need to leave.
    moveLights(lightsAway, 0).done([this] {
        panel->ClosePanel();
        hold_.release();
    });
}
