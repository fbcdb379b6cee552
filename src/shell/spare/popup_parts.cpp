/*
 * Holds separate pieces for popups: a closing animation with its sound, a button that appears for
 * a moment, and a switch for a collider. The button's controller copies a template, gives the copy
 * its action and text, unfolds it, waits and folds it again, then destroys it.
 */
#include "shell/spare/popup_parts.h"

#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "platform/scene/clip.h"
#include "platform/ui/ui.h"

void AnimPopTurnOffEvent::closeAnimPop() {
    PanelPop->play("PanelClose");
    if (auto& sound = SoundManager::instance)
        sound->PlayGameplayAudios(CloseSound, 1, ApplyMultiFilters::ApplyDuplicateFilter);
}

void WildCardButtonScript::AddClickEvent(std::function<void()> click, const std::string& textKey) {
    // Drops earlier actions, so a press runs just the new one and then folds the button away.
    Btn->clicked.clear();
    Btn->clicked.add(std::move(click));
    Btn->clicked.add([this] { OnClick(); });
    BtnText->set(words(textKey));
}
void WildCardButtonScript::OnClick() { tween::scale(node(), Vec2{1, 0}, .01f); }

void WildcardButtonController::ShowUserActionPopup(std::function<void()> click, Node& place,
                                                   const std::string& textKey) {
    // One button at a time: a call during the 1.2 seconds (.25 + .7 + .25) of a showing is dropped
    // along with its action.
    if (showing_.running()) return;
    Node* copy = copyTemplate(ViewButtonPrefab, &place);
    if (!copy) return;
    cloneView = copy->need<WildCardButtonScript>();
    cloneView->AddClickEvent(std::move(click), textKey);
    // Starts flat, so that the first step can unfold it upwards from no height.
    copy->setScale(Vec2{1, 0});
    showing_ = sequence()
                   .append(tween::scale(*copy, Vec2{1, 1}, .25f))
                   .wait(.7f)
                   .append(tween::scale(*copy, Vec2{1, 0}, .25f));
    showing_.real().with(*copy).done([copy] { copy->destroy(); });
}

void MyBGBlackPanel::ShowPanel() { CurrentCollider->setEnabled(true); }
void MyBGBlackPanel::HidePanel() { CurrentCollider->setEnabled(false); }
