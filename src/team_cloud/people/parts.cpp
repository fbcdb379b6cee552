/*
 * Handles text that players write and builds the small pieces that rows and lists are made of. The
 * text functions all step through UTF-8 by whole letters with forLetters. The pieces come in
 * pairs: an add function builds the nodes once, and a show or mark function fills them as often as
 * a row gets another player or team, so it has to set everything that the previous one may have
 * changed. Company and InvitesCompany put guests where a list leaves room.
 */
#include "team_cloud/people/parts.h"

#include <locale>

#include "core/text_sound/localised_text.h"
#include "core/time/time_words.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"
#include "shell/widgets/guest.h"
#include "team_cloud/module/map_entry.h"
#include "team_cloud/people/local_player.h"
#include "team_cloud/people/team_module.h"

// ------------------------------------------------------------------ Players' words

static size_t bytesOfLetter(char first) { return std::max(1, std::countl_one(static_cast<unsigned char>(first))); }

// The first byte's leading ones give the length: 0xC3 has two, so "é" is two bytes, and a plain
// letter has none and counts as one. A stray inner byte also counts as one, so the walk always
// moves on, and substr stops at the end of a text that is cut short.
template <class Visit>
static void forLetters(std::string_view text, Visit visit) {
    for (size_t at = 0; at < text.size(); at += bytesOfLetter(text[at]))
        visit(text.substr(at, bytesOfLetter(text[at])));
}

std::string playersWords(std::string_view text, int mostLetters) {
    std::string shown;
    int letters = 0;
    // A letter has at most four bytes, so this is enough for one letter more than fits, and that
    // one tells whether to add "…". For 16 letters at most 68 bytes are looked at, however long
    // the text is.
    forLetters(text.substr(0, size_t(mostLetters + 1) * 4), [&](std::string_view letter) {
        if (++letters <= mostLetters) shown += static_cast<unsigned char>(letter[0]) < ' ' ? " " : letter;
    });
    // Made literal last, after the cut, so that the cut can't fall inside what literally() adds.
    return literally(letters > mostLetters ? shown + "…" : shown);
}

// Counts UTF-16 units: a letter of four bytes lies beyond U+FFFF and takes two.
int lengthOf(std::string_view text) {
    int units = 0;
    forLetters(text, [&](std::string_view letter) { units += letter.size() < 4 ? 1 : 2; });
    return units;
}

std::string withoutEmoji(std::string_view text) {
    std::string rest;
    forLetters(text, [&](std::string_view letter) { rest += letter.size() < 4 ? letter : ""; });
    return rest;
}

static std::wstring inSmallLetters(std::string_view text) {
    static const std::locale unicode("C.UTF-8");
    std::wstring small;
    forLetters(text, [&](std::string_view letter) {
        // Takes the length bits off the first byte, then adds six bits from each further one. "É"
        // is C3 89: C3 gives 3, and 3 << 6 | 9 is C9, whose small letter is E9, "é".
        wchar_t code = letter[0] & (letter.size() == 1 ? 0xff : 0x7f >> letter.size());
        for (char next : letter.substr(1)) code = code << 6 | (next & 0x3f);
        small += std::tolower(code, unicode);
    });
    return small;
}

// An empty piece is found in every text.
bool containsAnyCase(std::string_view text, std::string_view piece) {
    return inSmallLetters(text).find(inSmallLetters(piece)) != std::wstring::npos;
}

// ------------------------------------------------------------------ Pieces

void RankMark::show(int place, bool earned) const {
    const SpriteList& medals = TeamModuleScriptable::get().RankSpriteList;
    // A place without a medal hides it. The picture is set all the same, which is harmless since
    // the list counts round.
    medal->visible = earned && medals.has(place - 1);
    medal->set(medals[place - 1]);
    number->set(std::to_string(place));
    const float height = medal->node().size().y;
    number->style = medal->visible ? style::heading(height * .44f) : style::body(height * .54f);
}

RankMark addRank(Node& parent, Vec2 at, float size) {
    return {addPicture(parent, TeamModuleScriptable::get().RankSpriteList[0], at - Vec2{0, size / 16}, {size, size}),
            addLabel(parent, {}, style::heading(size * .44f), at, {size, size * .7f})};
}

Label& addName(Node& parent, Vec2 at, Vec2 size, float letters) {
    TextStyle type = style::left(style::body(letters));
    type.wrap = false;
    return addLabel(parent, {}, type, at, size);
}

// Colour and outline are set in both cases, because a reused label may still have the golden ones.
// The crown is put before the finished name, so its markup works while any in the name doesn't.
void showName(Label& label, const LBUserDetail& user) {
    label.style.color = user.IsPurchasedCookPass ? style::amount(0).color : style::body().color;
    label.style.outline = user.IsPurchasedCookPass ? style::amount(0).outline : style::body().outline;
    label.set((user.IsVIP ? "<icon=art/ui/icons/crown> " : "") + shownName(user));
}

namespace {

// Keeps the team beside the handler, which reads it at the tap. A reused badge thus needs no
// second handler.
class TeamBadgeButton : public Button {
  public:
    TeamPtr team;
};

}  // namespace

Picture& addTeamBadge(Node& parent, Vec2 at, float size) {
    Picture& badge = addPicture(parent, TeamModuleScriptable::get().TeamIconList[0], at, {size, size});
    badge.node().name = "TeamBadge";
    badge.catchesTouch = true;
    auto& button = badge.node().attach<TeamBadgeButton>();
    button.shrinks = false;
    button.clicked.add([&button] { ViewTeamButtonController::ViewTeamClick(button.team, button.node()); });
    return badge;
}

void showTeamBadge(Picture& badge, const TeamPtr& team) {
    auto& button = badge.node().need<TeamBadgeButton>();
    // What hangs below the badge belongs to the team shown so far. A fresh record of the same team
    // leaves it open.
    if (!team || !button.team || button.team->TeamID != team->TeamID)
        badge.node().destroyChildren();  // another's offer
    button.team = team;
    badge.node().setActive(team != nullptr);
    if (team) badge.set(TeamModuleScriptable::get().TeamIconList[team->TeamIcon]);
}

// The limit is told from the count: 30 gives "30/30", 31 gives "31/50", and 0 is shown as "1/30".
std::string memberCount(int members) {
    members = std::clamp(members, 1, 50);
    return std::to_string(members) + (members <= 30 ? "/30" : "/50");
}

std::string spanText(TimeSpan span) {
    // Under a minute the second that has begun is counted, so the last one reads "1s" and not
    // "0s".
    return span.inMinutes() >= 1 ? timeLeftText(span) : withNumbers(words("{0}s"), {span.secondPart() + 1});
}

// Number 0 stands for not told, and unknown numbers fall back to it, so comparing the pictures
// hides the sign for both.
static void showSign(Picture& sign, const std::string& told, const std::string& notTold) {
    sign.node().setActive(told != notTold);
    sign.set(told);
}

Picture& addGenderSign(Node& parent, Vec2 corner, float size) {
    return addPicture(parent, TeamModuleScriptable::get().GenderList[0], corner, {size, size});
}
void showGender(Picture& sign, const std::string& gender) {
    const TeamModuleScriptable& signs = TeamModuleScriptable::get();
    showSign(sign, signs.GetGenderSprite(gender == "Male" ? 1 : gender == "Female" ? 2 : 0), signs.GetGenderSprite(0));
}
void showZodiac(Picture& sign, int number) {
    const TeamModuleScriptable& signs = TeamModuleScriptable::get();
    showSign(sign, signs.GetZodiacSprite(number), signs.GetZodiacSprite(0));
}

Node& addOnlineMark(Node& face) {
    Node& mark = addPicture(face, "social/signs/online", face.size() * .34f, {26, 26}).node();
    mark.name = "Online";
    return mark;
}

Frame& addRowCard(Node& row, std::function<void()> tapped) {
    Frame& card = row.attach<Frame>("card_white");
    card.catchesTouch = true;
    if (!tapped) return card;
    Button& button = row.attach<Button>();
    button.shrinks = false;
    button.clicked.add(std::move(tapped));
    return card;
}

// The label's parent is the red badge itself, so it is the parent that is hidden, number and all.
void addWaitingCount(Node& button, Vec2 at, std::function<int()> waiting) {
    Label& count = addBadge(button, "0", at);
    count.node().parent()->setActive(false);
    keepFresh(button, [&count, waiting = std::move(waiting)] {
        const int now = waiting();
        count.set(std::to_string(now));
        count.node().parent()->setActive(now > 0);
    });
}

void markOwn(Frame& card, bool own) { card.sprite = own ? "card_green" : "card_white"; }

namespace {

// Guests who stand where there is room to spare, wherever it is others. Most lists never need them.
class Company : public Component {
  public:
    // The count runs down to 0 as guests are added, so enabling the node again adds no more. Three
    // stand at -130, 0 and 130.
    explicit Company(int guests) : guests_(guests) {}
    void onEnable() override {
        // Shared by all companies, so the next list goes on with other people.
        static size_t next = 4;
        float x = -65 * float(guests_ - 1);
        for (; guests_ > 0; --guests_, x += 130) addGuest(node(), people[next++ % people.size()], "Idle", {x, 0}, .7f);
    }

  private:
    int guests_;  // that are still to come
};

// Shows them at the foot of a list that is short.
class InvitesCompany : public Component {
  public:
    explicit InvitesCompany(Node& company) : company_(company) {}
    void onLateFrame() override {
        constexpr float theirs = 210;
        const float rows = node().need<Scroll>().content->size().y;
        // A list without rows gets no company either; addEmptyNotice is for that.
        company_->setActive(rows > 0 && node().size().y - rows >= theirs);
    }

  private:
    Ref<Node> company_;
};

}  // namespace

void keepCompany(Scroll& list) {
    Node& company = list.node().add("Company", {0, 8});
    company.setAnchor({.5f, 0});
    company.toBack();
    // Put to sleep before Company is attached, so that guests are made only once the list proves
    // short.
    company.setActive(false);
    company.attach<Company>(3);
    list.node().attach<InvitesCompany>(company);
}

Node& addEmptyNotice(Node& parent, const std::string& icon, std::string text, Vec2 at) {
    Node& notice = parent.add("Empty", at);
    // Starts hidden; the caller shows it when the list turns out empty.
    notice.setActive(false);
    Node& guest = notice.add("Guest", {-64, -30});
    guest.setScale(1.3f);
    guest.attach<Company>(1);
    Node& thought = addFrame(notice, "card_white", {74, 40}, {124, 116});
    addIcon(thought, icon, {0, 2}, 84);
    pointAt(thought, guest.worldPosition() + Vec2{0, 60});
    addLabel(notice, std::move(text), style::caption(24), {0, -76}, {440, 64});
    return notice;
}

RecycledList& addRowList(Node& area, float rowHeight) {
    constexpr float barRoom = 22;
    // Moved left by half the bar's room, so the left edge stays put and the whole 22 is free at
    // the right.
    auto& list = area.add("Rows", {-barRoom / 2, 0}, area.size() - Vec2{barRoom, 0}).attach<RecycledList>();
    list.gap = 4;
    list.cellSize = {list.node().size().x, rowHeight};
    addScrollBar(list.scroll());
    return list;
}
