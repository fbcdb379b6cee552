// Other players' faces on the map: on a restaurant's card those who cook there, on a level's button those who have got
// that far. They appear once a social screen has loaded the players.
#pragma once
#include <vector>

#include "core/engine.h"
#include "team_cloud/documents/user_record.h"

class ProfilePictureController;

// Sorts the players into restaurants, once for each visit of the map.
class DisplayUserDataCollector : public Single<DisplayUserDataCollector> {
  public:
    static inline Signal<> grouped;
    bool isUserLoaded = false;

    void FetchData();
    std::vector<UserPtr> GetTruckUserByIndex(int truckID) const;
    void onStart() override;

  private:
    std::vector<std::vector<UserPtr>> truckWiseUsers;
    Subscriptions changes_;
};

// A stack of faces, of which the first is seen. A tap fans them out, and the next one opens a profile or folds them.
class UserDisplayer : public Component {
  public:
    std::vector<Ref<ProfilePictureController>> usersObjects;
    std::vector<UserPtr> userDetailList;  // friends from the social network first
    Ref<Node> raised;                     // comes before its neighbours, which would cover the fan

    void ShowFriendsOnTrucks(int restaurant) { ShowFriendsOnLevels(restaurant, 0); }
    void ShowFriendsOnLevels(int restaurant, int level);
    void OnButtonClick(int slot);
    void onEnable() override;
    void onDisable() override { changes_.clear(); }

  private:
    void HideExtraBlocks();
    Routine popOut();
    int restaurant_ = 0, level_ = 0;
    RoutineHandle fanned_;
    Subscriptions changes_;
};

// They fan out to the right.
UserDisplayer& addMapFaces(Node& parent, Vec2 at, float size);
