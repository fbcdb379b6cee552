// Where the player chooses name, slogan, signs, avatar and frame. One form serves two popups: the signed-in player's,
// which also offers their photographs, and the one that needs neither an account nor the network.
#pragma once
#include <string>
#include <vector>

#include "social/popups/popup_view.h"

class ProfilePictureController;
namespace engine {
class Picture;
class Scroll;
class Tabs;
class TextField;
}  // namespace engine

enum class Gender { None, Male, Female };  // stored by name

// A tile of the two grids.
class SelectBlock : public Component {
  public:
    enum class WhichBlock { ProfileBlock, FrameBlock, Google, FaceBook };
    WhichBlock thisBlock{};
    int index = 0;  // 0 for a photograph
    Ref<Node> select, lock;
    bool islocked = false;

    int UnlockedLevel() const { return 1 + 10 * index; }  // as the message names it
    void SetLocked(bool locked);
};

// A button that shows the chosen sign, and unfolds to offer all. The first one stands for none.
class SignChoice : public Component {
  public:
    std::vector<std::string> signs;
    Ref<Picture> shown;
    Ref<Node> notChosen, choices;
    int value = 0;
    void set(int chosen);
};

class ProfileForm : public Component {
  public:
    static constexpr int UnlockedCounter = 10;  // levels for each picture
    bool signedIn = false;
    int Selected_ProfileIndex = 0, Selected_FrameIndex = 0;
    SelectBlock::WhichBlock whichBlock{};  // of the chosen avatar
    std::vector<Ref<SelectBlock>> ProfileList, FrameList;
    Ref<Tabs> pages;
    Ref<Scroll> ProfileScrollview, FrameScrollview;
    Ref<ProfilePictureController> preview;
    Ref<TextField> EditName, EditSlogan;
    Ref<SignChoice> genderDropdown, zodiacDropdown;

    // The last picture of a list that is free: the chosen one always is.
    int GetMinMaxIndex(int selected, int count) const;
    void UpdateProfile();  // from the save
    void SetView(int page);
    void OnClick(const SelectBlock& tile);
    bool SaveChangesClick();  // false, with a toast, when something is wrong

  private:
    void GenerateProfileAndFramesNew();
    SelectBlock& addTile(SelectBlock::WhichBlock kind, int index);
    void SelectProfileClick(int index, SelectBlock::WhichBlock kind);
    void SelectFrameClick(int index);
    void showChoice();
};

class EditProfilePopup : public PopupView {
  public:
    static inline Ref<EditProfilePopup> THIS;
    Ref<ProfileForm> form;

    void Show() override;
    void CloseClick() override;
    void onWake() override { THIS = this; }
    void onFocus(bool focused) override;

  private:
    Routine open();
    RoutineHandle opening_;
};

class OfflineEditProfilePopup : public Component {
  public:
    static inline Ref<OfflineEditProfilePopup> THIS;
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    Ref<ProfileForm> form;

    void OpenPopup();
    void CloseClick();
    void onWake() override { THIS = this; }
};
