// A banner that comes with a popup, a link to the players' community, a turn of the queue for the stars, the count of
// an offer that fills the candy store up, and what else the shop could be asked and told. Nothing has the former, and
// nobody does the latter.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "shell/popups/panel_turn.h"
#include "shop/more_games/side_panel.h"
#include "shop/prompts/rate_us.h"

// On a popup: the banner is there while it is.
class ShowBannerAdOnOpen : public Component {
  public:
    void onEnable() override;
    void onDisable() override;
};

// On the label of a button.
class DiscordLinkOpener : public Component {
  public:
    std::string Prefix, Suffix;
    void DiscordButtonClick();
    void onEnable() override;
};

class AppRatingTurn : public Component, public IBasePanelOpenConditionInterface {
  public:
    std::function<void()> closeCall;
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    void CloseCallInvoke();
};

struct IAPCanvasGenerator {
    static void GenerateTeamChatInScene(const std::function<void(Node& shop)>& made);
};

// For an offer that only fills the candy store up: how many it shows.
struct SetRequireCandyPurchase {
    static int shown(int giveReward);
};
// The day by which offers open, moved by a tester.
struct OfferDay {
    int addDays = 0;
    DateTime GetNowTime() const { return GameUtilities::Now() + TimeSpan::days(addDays); }
    bool IsAutoOpenedToday() const { return SPrefs::GetInt("LastOffersAutoOpenedDay") == GetNowTime().dayOfYear(); }
};
int GetAvailableCandyForPurchase();  // that the candy store has room for

void ResetConsentInformation();    // to advertisements
void SetConfigValue(int minutes);  // between two of them
void RemoveLastBoughtDate();       // every starter pack is on offer again
void RemoveLastDate();
void ClearPlayerData();  // of the VIP pass
void OnTestAnimation();  // what a VIP pass gives each day, as if it had just come
void SetDataToJson();    // the list of the makers' other games, as it was understood
void UpdateSibling(MoreAppsSidePanel& panel);
void FiveStarButtonClick(RateUsScript& prompt);
bool IsInAppRatingLevelComplete();
