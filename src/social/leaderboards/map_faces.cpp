/*
 * Groups other players by the restaurant they have reached and shows up to four of their faces in
 * a stack. The collector groups them once the data is loaded and then sends grouped; the
 * displayers listen for it and fetch the list of their restaurant. ShowFriendsOnLevels narrows
 * that list and fills the faces, of which only the first is visible until a tap runs popOut.
 */
#include "social/leaderboards/map_faces.h"

#include "accounts/social_network.h"
#include "core/services/supplement.h"
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "core/state/restaurant_numbering.h"
#include "platform/ui/ui.h"
#include "social/profile/profile_popup.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

static const TemplateDefinition collector{"Social/MapFaces",
                                          [](Node& node) { node.attach<DisplayUserDataCollector>(); }};

void DisplayUserDataCollector::onStart() {
    // If the players aren't loaded yet this does nothing, and the signal below tries again.
    FetchData();
    changes_.add(GameDelegates::onUpdateLeaderBoardUsers, [this] { FetchData(); });
}

// Avatar 1 is what everybody begins with.
static bool hasOwnFace(const LBUserDetail& user) {
    // Avatar 0 counts only with a picture address from one of the two networks; from 2 upwards the
    // avatar itself is enough.
    return user.AvtarPic >= 2 ||
           (user.AvtarPic == 0 && !(isBlank(user.FBProfilePicUrl) && isBlank(user.GoogleProfileUrl)));
}

void DisplayUserDataCollector::FetchData() {
    if (isUserLoaded || !LoadTeamUsersFromFirebase::IsUsersOfTeamsDataLoaded) return;
    // Restaurants count from 1 and the groups from 0, so restaurant 3 is group 2; players outside
    // the range are left out.
    truckWiseUsers.resize(size_t(numbering().TruckLength()));
    for (const UserPtr& user : AllUsers::Users())
        if (user->ID != CurrentUser::User().ID && hasOwnFace(*user) && user->ReachTruck >= 1 &&
            user->ReachTruck <= std::ssize(truckWiseUsers))
            truckWiseUsers[user->ReachTruck - 1].push_back(user);
    // Must be set before the signal, because the displayers give up while it is false.
    isUserLoaded = true;
    grouped();
}

std::vector<UserPtr> DisplayUserDataCollector::GetTruckUserByIndex(int truckID) const {
    return truckID >= 1 && truckID <= std::ssize(truckWiseUsers) ? truckWiseUsers[truckID - 1] : std::vector<UserPtr>();
}

// ------------------------------------------------------------------ A stack

static constexpr size_t slots = 4;

void UserDisplayer::onEnable() {
    changes_.add(DisplayUserDataCollector::grouped, [this] { ShowFriendsOnLevels(restaurant_, level_); });
    ShowFriendsOnLevels(restaurant_, level_);
}

void UserDisplayer::ShowFriendsOnLevels(int restaurant, int level) {
    // Kept even if the players aren't there yet, so that the handler of grouped can repeat the
    // request.
    restaurant_ = restaurant;
    level_ = level;
    auto& collector = DisplayUserDataCollector::instance;
    if (!collector || !collector->isUserLoaded) return;
    userDetailList = collector->GetTruckUserByIndex(restaurant);
    // Level 0 stands for the whole restaurant.
    if (level > 0) std::erase_if(userDetailList, [&](auto& user) { return user->ReachLevel != level; });
    // Friends move to the front before the cut to four: with 9 players and 2 friends, both friends
    // stay and 2 others fill the rest.
    if (auto& network = facebookLoginScript::instance)
        std::ranges::stable_partition(userDetailList, [&](auto& user) { return network->IsFbFriend(user->ID); });
    userDetailList.resize(std::min(userDetailList.size(), slots));

    const float size = node().size().x;
    // Faces are made when first needed and kept for later lists, so there may be more of them than
    // players.
    for (size_t slot = usersObjects.size(); slot < userDetailList.size(); ++slot) {  // most stacks never need any
        // The step is nine tenths of a face: at size 50 they stand at 0, 45, 90 and 135.
        auto& face = addProfilePicture(node(), {0, size * .9f * float(slot)}, size);
        face.button->shrinks = false;
        face.button->clicked.clear();
        // Holds the slot and not the player, since a later list may put somebody else there.
        face.button->clicked.add([this, slot] { OnButtonClick(int(slot)); });
        usersObjects.emplace_back(face);
    }
    for (size_t slot = 0; slot < userDetailList.size(); ++slot) usersObjects[slot]->SetData(userDetailList[slot]);
    HideExtraBlocks();
}

void UserDisplayer::HideExtraBlocks() {
    for (size_t slot = 0; slot < usersObjects.size(); ++slot)
        usersObjects[slot]->node().setActive(slot == 0 && !userDetailList.empty());
}

void UserDisplayer::OnButtonClick(int slot) {
    // While popOut runs a tap opens the profile; a single face has nothing to fan out and opens it
    // at once.
    if (userDetailList.size() > 1 && !fanned_.running())
        fanned_ = run(popOut());
    else if (slot < std::ssize(userDetailList))
        NewAboutProfilePopup::instance->OpenPopup(userDetailList[slot]);
}

Routine UserDisplayer::popOut() {
    if (raised) raised->toFront();
    for (size_t slot = 1; slot < userDetailList.size(); ++slot) {
        Node& face = usersObjects[slot]->node();
        face.setActive(true);
        face.setScale(0);
        tween::scale(face, 1, .2f).delay(.05f * float(slot - 1)).real();
    }
    // Keeps the tap that opened the fan from being taken for the one that folds it.
    co_await realSeconds(.1f);
    co_await until([] { return Input::pressedNow(); });
    // The fan stays until the release and one frame more, so a click on a face still finds popOut
    // running and opens the profile instead of fanning out again.
    co_await until([] { return !Input::down(); });
    co_await nextFrame();
    HideExtraBlocks();
}

UserDisplayer& addMapFaces(Node& parent, Vec2 at, float size) {
    return parent.add("Faces", at, {size, size}).attach<UserDisplayer>();
}
