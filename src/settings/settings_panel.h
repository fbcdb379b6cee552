// The settings popup of the main screen: what the player hears and is told, the language, the profile, progress in the
// cloud, and the ways to other players and to us.
#pragma once
#include "core/engine.h"

class PopOpenCloseAnim;
class ProfilePictureController;
class SettingSwitches;
namespace engine {
class Label;
}

class SettingsPanelController : public First<SettingsPanelController> {
  public:
    Ref<PopOpenCloseAnim> PopOpenCloseInstance;
    Ref<SettingSwitches> switches;
    Ref<Label> versionText, EditName, UniqueIdText;
    Ref<ProfilePictureController> profilePictureController;
    bool IsInitlized = false;
    double LastTime = 0;     // seconds since the start: no cloud sync before
    double NextTapTime = 0;  // no tap on "save progress" counts before

    void OpenSettingsPanel();

    // --- Profile
    void UpdateProfile();
    void SetUniqueId();
    void OnCopyButtonCLick();
    void ProfileEditBtnClick();

    // --- Progress in the cloud
    void SaveProgressClick();  // and take over what the cloud has more
    void DoFullSync();
    void DeleteBtnClick();

    // --- Ways out
    void OpenMultiLangPanelFromMainScene();
    void OpenRateUsCallFromMainScene();
    void OnButtonClick_Invite();  // friends of the social network
    void InviteClick();           // anybody
    void OpenFacebookLink();
    void OpenInstagramLink();
    void OpenTwitterLink();
    void OpenYoutubeLink();
    void OpenDiscordLink();
    void OpenQuestions();  // and their answers
    void OnComplainClick() { OpenDiscordLink(); }
    void MoreApps();
    void OpenPrivacyOptions();  // what advertisers may know
    void PrivacyPolicy();
    void TermsAndServices();

    void onStart() override;

  private:
    void Initlized();
    void saveProgress();
    bool claimSync();
    Subscriptions listening_;
};
