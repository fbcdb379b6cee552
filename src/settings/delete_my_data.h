// The popup behind the settings' delete button: deletes the player's cloud records, empties the save and starts the
// game again from its first scene. A cloud record that can't be deleted now is deleted at a later start.
#pragma once
#include <string>

#include "core/engine.h"

class PopOpenCloseAnim;

class DeleteUserDataPop : public Single<DeleteUserDataPop> {
  public:
    Ref<PopOpenCloseAnim> PopOpenCloseAnimInstance;

    void OpenPopup();
    void DeleteMyData();  // confirmed
    void ClearData();

  private:
    Routine finish();
};
