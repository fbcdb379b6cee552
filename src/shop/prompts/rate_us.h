// Asks the player for stars. Four or five lead to the store's own rating, fewer to the players' community. It opens by
// itself after a won level, then rests for an hour and a half, and for good after five stars.
#pragma once
#include <array>
#include <string>

#include "shop/parts.h"

namespace engine {
class Button;
class Picture;
}  // namespace engine

class RateUsScript : public First<RateUsScript, ShopPopup> {
  public:
    static inline bool IsLevelComplete = false;  // a level was won: the prompt may be due

    bool CheckRateUsPopupOn() const;
    void OpenRateusPanel();
    void SetRateUsStar(int index);  // 0 to 4
    void OpenRateUseForSelectedStar();
    void ComplainButtonClick();
    void ClosePopup() override;

    void onWake() override;

  private:
    void openByItself() override;
    void fill(int rated);
    void showStars();

    int currentStar = -1;
    std::array<Ref<Picture>, 5> m_allStars;
    Ref<Button> RateUsBtn;
    Ref<Node> m_4to5StarPanel, m_3orLessStarPanel;
};

// The store's rating sheet, or its page where that fails.
struct AppRating {
    static constexpr const char* InAppRatingIsDone = "InAppRatingIsDoneNewKey";
    static Task<> RateAndReview();
    static void DirectlyOpen();
};
