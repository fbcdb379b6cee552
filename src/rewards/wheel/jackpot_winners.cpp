/*
 * Keeps one latest-winner record per paid wheel and draws the line that shows it. The records
 * start out made up. UserWonJackpot() puts the player into one of them, and SetUserFromServer()
 * overwrites the others once the cloud answers. Lines built by addLine() read their record in
 * place, so a new winner appears without rebuilding them.
 */
#include "rewards/wheel/jackpot_winners.h"

#include "core/services/utilities.h"
#include "core/state/play_state.h"
#include "core/text_sound/localised_text.h"
#include "core/time/saved_moment.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "shell/rewards/widgets.h"
#include "team_cloud/module/jackpot.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/people/team_module.h"
#include "team_cloud/users/user_manager.h"

static int minutesSinceStart() { return int(realTime() / 60); }
// Lucky lies below Premium, so the clamp gives both place 0 and they share a record.
static size_t placeOf(SpinnerType wheel) { return size_t(std::max(0, int(wheel) - int(SpinnerType::Premium))); }

// A player's win at minute 12 is 8 minutes old at minute 20. A made-up 30 means 30 minutes before
// the start, so at minute 20 it reads 50.
int JackpotWinnerData::minutesAgo() const { return minutesSinceStart() + (isUser ? -timeTillWon : timeTillWon); }

SpinnerJacpotUserHandler::SpinnerJacpotUserHandler() {
    std::vector<std::string> fakeUserNames;
    Resources::use("rewards/jackpot_names", [&](const Json& names) { names.get_to(fakeUserNames); });
    const auto& looks = TeamModuleScriptable::get();
    const int avatars = looks.AvtarSpritePicList.size(), frames = looks.AvtarFrameList.size();
    // The upper end of randomInt() is left out, so ages run from 5 to 59 and picture 0 is not used
    // here. Without names the name is empty, which hides the line.
    for (auto& winner : winners_)
        winner = {drawOne(fakeUserNames).value_or(""), randomInt(1, avatars), randomInt(0, frames), randomInt(5, 60)};
}

const JackpotWinnerData& SpinnerJacpotUserHandler::winnerOf(SpinnerType wheel) const {
    return winners_[placeOf(wheel)];
}

void SpinnerJacpotUserHandler::UserWonJackpot(SpinnerType wheel) {
    // The lucky wheel has no jackpot; without this its place would fall on the premium wheel's
    // record.
    if (wheel < SpinnerType::Premium) return;
    const LBUserDetail& user = CurrentUser::User();
    winners_[placeOf(wheel)] = {user.DisplayName.empty() ? words("You") : user.DisplayName,
                                user.AvtarPic,
                                user.AvtarFrame,
                                minutesSinceStart(),
                                true,
                                StaticGameVariables::GuestID};
}

void SpinnerJacpotUserHandler::AddUserOnServer() { SpinWheelJackpot::AddSpinJackPotUser(CurrentUser::loginId()); }

void SpinnerJacpotUserHandler::SetUserFromServer() {
    SpinWheelJackpot::GetSpinJackPotUser([self = Ref(this)](bool found, int64_t ticks, UserPtr user) {
        const DateTime now = GameUtilities::Now();
        // The answer may come after the map is gone, so `self` is checked before use. Stamps far
        // ahead of this clock are dropped.
        if (!self || !found || ticks <= 0 || isFarAhead(DateTime{ticks})) return;
        // A stamp slightly ahead still gives a positive age: 2 minutes ahead counts as 2 minutes
        // ago.
        const int age = std::abs(int((now - DateTime{ticks}).inMinutes()));
        for (auto& winner : self->winners_)
            if (!winner.isUser)
                winner = {user->DisplayName,         user->AvtarPic, user->AvtarFrame,
                          age - minutesSinceStart(), false,          user->ID};
        rewardsChanged();
    });
}

void SpinnerJacpotUserHandler::addLine(Node& parent, Vec2 at, SpinnerType wheel) const {
    Node& line = parent.add("Winner", at);
    Group& seen = line.attach<Group>();
    auto& face = addProfilePicture(line, {-76, 0}, 68, false);
    Label& name = addLabel(line, {}, style::left(style::body(22)), {38, 13}, {150, 28});
    Label& age = addLabel(line, {}, style::left(style::caption(18)), {38, -13}, {150, 24});
    // `winner` refers into the handler's fixed array, so the handler must outlive the line.
    keepFresh(line, [&, &winner = winnerOf(wheel)] {
        seen.alpha = winner.winnerName.empty() ? 0 : 1;
        face.show(winner.avatarID, winner.frameID, winner.userID);
        name.set(playersWords(winner.winnerName));
        // At least 1, so a win just now doesn't read as 0 minutes.
        age.set(withValues(words("{0} mins ago"), {std::to_string(std::max(1, winner.minutesAgo()))}));
    });
}
