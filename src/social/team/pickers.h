// The two grids from which the player picks a picture: a badge for their team, and a sticker for a chat.
#pragma once
#include <functional>
#include <vector>

#include "social/popups/popup_view.h"

struct SpriteList;
namespace engine {
class Scroll;
}

class PickerPopup : public PopupView {
  public:
    int SelectedIndex = 0;  // kept between openings
    Ref<Scroll> scrollView;
    void SelectClick(int index);

  protected:
    void showGrid(const SpriteList& sprites, int first);  // made when it is first shown

  private:
    std::vector<std::pair<int, Ref<Node>>> marks_;
};

class TeamBadgePopup : public PickerPopup {
  public:
    void Show() override;
    void ChangeClick();
};

class ChooseStickerPopup : public PickerPopup {
  public:
    static inline Ref<ChooseStickerPopup> THIS;
    static void open(std::function<void(int sticker)> chosen);

    void Show() override;
    void OnSelectEmojiClick();
    void onWake() override { THIS = this; }

  private:
    std::function<void(int)> actionToCallOnEmojiSelect;
};
