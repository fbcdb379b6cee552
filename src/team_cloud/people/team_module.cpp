/*
 * Reads the lists of pictures and names once, on the first call of get(), and chooses from them: a
 * picture by its number, a face by the player's id. New ids are checked against the players and
 * teams that are loaded.
 */
#include "team_cloud/people/team_module.h"

#include "core/services/utilities.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/all_users.h"

std::string SpriteList::operator[](int number) const {
    // The remainder of a negative number is negative, hence the second round: of 5 pictures, -1
    // gives number 4 and 7 gives number 2.
    return sprites.empty() ? "" : sprites[(number % size() + size()) % size()];
}

static SpriteList numbered(const Json& module, const std::string& kind) {
    SpriteList list;
    for (int number = 0; number < module.at(kind).get<int>(); ++number)
        list.sprites.push_back("social/" + kind + "/" + std::to_string(number));
    return list;
}

static SpriteList signs(const Json& names) {
    SpriteList list;
    for (const Json& name : names) list.sprites.push_back("social/signs/" + name.get<std::string>());
    return list;
}

const TeamModuleScriptable& TeamModuleScriptable::get() {
    static const TeamModuleScriptable asset = [] {
        TeamModuleScriptable read;
        // The reader fills a local through a reference, so it has to be done before that local is
        // returned.
        Resources::use("social/team_module", [&](const Json& module) {
            read = {.AvtarSpritePicList = numbered(module, "avatars"),
                    .cooks = numbered(module, "cooks"),
                    .AvtarFrameList = numbered(module, "frames"),
                    .TeamIconList = numbered(module, "badges"),
                    .EmojiList = numbered(module, "stickers"),
                    .RankSpriteList = signs(module.at("medals")),
                    .ZodiacSignList = signs(module.at("zodiac")),
                    .GenderList = signs(module.at("genders")),
                    .NameList = module.at("names")};
        });
        return read;
    }();
    return asset;
}

std::string TeamModuleScriptable::faceOf(const std::string& userId, int avatar) const {
    const std::string chosen = AvtarSpritePicList[avatar];
    // Pictures are compared, not numbers, so a number that counts round to the photograph's place
    // gets a cook too.
    if (userId.empty() || !cooks.size() || chosen != AvtarSpritePicList[Paths::AvtarPicFromFacebook]) return chosen;
    unsigned sum = 0;
    // Written out so that it comes to the same on every device; another formula would give players
    // other faces. "12" gives 49 * 31 + 50 = 1569, which among 5 cooks is number 4. Unsigned, so
    // that overflow wraps and the remainder can't be negative.
    for (unsigned char letter : userId) sum = sum * 31 + letter;
    return cooks[int(sum % unsigned(cooks.size()))];
}

std::string TeamModuleScriptable::GetRandomName() const {
    if (!NameList.empty()) return GameUtilities::GetRandomElement(NameList);
    std::string name;
    for (char first : {'A', 'a', 'a', 'a'}) name += char(first + randomInt(0, 26));
    return name;
}

std::string TeamModuleScriptable::GetUniqueId() {
    std::string id;
    do id = std::to_string(randomInt(1'000'000, 99'999'999));
    while (CheckUserIdIsExist(id));
    return id;
}

// Players and teams share one range of ids, so one that a team has is taken for players too.
bool TeamModuleScriptable::CheckUserIdIsExist(const std::string& id) {
    return AllUsers::Users().contains(id) || AllTeams::find(id);
}
