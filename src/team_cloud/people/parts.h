// What the social screens and the contests share: the handling of words that players write, and the pieces of a row.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "core/engine.h"
#include "core/time/date_time.h"
#include "platform/ui/ui.h"
#include "team_cloud/documents/team_record.h"
#include "team_cloud/documents/user_record.h"

// --- Players' words

// For a label: on one line, cut after so many letters, and never taken for markup.
std::string playersWords(std::string_view text, int mostLetters = 40);
int lengthOf(std::string_view text);              // as the limits count: an emoji is two
std::string withoutEmoji(std::string_view text);  // all beyond U+FFFF goes
inline bool hasEmoji(std::string_view text) { return withoutEmoji(text).size() != text.size(); }
bool containsAnyCase(std::string_view text, std::string_view piece);

// --- Pieces

// A place from 1: on a medal for the first three, if they have done anything for it, else a plain number.
struct RankMark {
    Ref<Picture> medal;
    Ref<Label> number;
    void show(int place, bool earned = true) const;
};
RankMark addRank(Node& parent, Vec2 at, float size = 56);

// Flush left. It is golden for a buyer of the season pass, and a VIP's has a crown before it.
Label& addName(Node& parent, Vec2 at, Vec2 size, float letters = 24);
void showName(Label& label, const LBUserDetail& user);

// A team's badge; a tap offers the team's page. Hidden for no team.
Picture& addTeamBadge(Node& parent, Vec2 at, float size);
void showTeamBadge(Picture& badge, const TeamPtr& team);

std::string memberCount(int members);  // "12/30"
std::string spanText(TimeSpan span);   // its two largest units, "1d 3h"; the running second counts

// Signs that a player has told of themselves; gone while they haven't. `corner` is the lower right of their face.
Picture& addGenderSign(Node& parent, Vec2 corner = {}, float size = 24);
void showGender(Picture& sign, const std::string& gender);
void showZodiac(Picture& sign, int number);
// The mark at a face's upper right: this player is online.
Node& addOnlineMark(Node& face);

// The card of a row in a list, which fills `row`. The player's own stands out.
Frame& addRowCard(Node& row, std::function<void()> tapped = {});
void markOwn(Frame& card, bool own);

// The red count of what waits behind a button, gone while there is nothing.
void addWaitingCount(Node& button, Vec2 at, std::function<int()> waiting);

// Lets guests stand at the foot of a list while it is short. Not in a chat: there they would seem to take part.
void keepCompany(Scroll& list);
// A guest and an icon over a few words, for a list without rows.
Node& addEmptyNotice(Node& parent, const std::string& icon, std::string text, Vec2 at = {});
// A list of rows of one height with a scroll bar, in the rectangle of `area`.
RecycledList& addRowList(Node& area, float rowHeight);
