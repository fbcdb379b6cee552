// The small panel that tells how signing in, signing out and the sync go on. Scenes without it go without a word.
#pragma once
#include <string>

#include "core/engine.h"

class PopOpenCloseAnim;
namespace engine {
class Label;
class Picture;
}  // namespace engine

class SignInOutToastMessage : public Single<SignInOutToastMessage> {
  public:
    enum Mood : int { working, done, failed };
    Ref<PopOpenCloseAnim> PopOpenCloseAnimInstance;
    Ref<Label> MyMessage;
    std::function<void(Mood)> showMood;

    void ShowMessage(const std::string& message, Mood mood);  // a panel that is showing only changes
    void OpenPanel();
    void ClosePanel();
    bool isShowing() const;

    static void show(const std::string& message, Mood mood);
    static Task<> showFor(std::string message, Mood mood, float seconds);  // of real time
    static Task<> ShowLogOutToast();  // for a second; then the save-progress popup closes too
};
