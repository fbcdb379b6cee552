// The pictures that stand for players and teams, and names and ids for new ones (assets/social/team_module.json).
#pragma once
#include <string>
#include <vector>

// Pictures by their stored number. Numbers come from other players' documents, so any one gives a picture.
struct SpriteList {
    std::vector<std::string> sprites;
    int size() const { return int(sprites.size()); }
    bool has(int number) const { return number >= 0 && number < size(); }
    std::string operator[](int number) const;  // counted round
};

struct TeamModuleScriptable {
    static const TeamModuleScriptable& get();

    SpriteList AvtarSpritePicList;  // 0 stands for the player's photograph
    SpriteList cooks;               // who has none is one of these
    SpriteList AvtarFrameList;
    SpriteList TeamIconList;  // 0 is shown without a team
    SpriteList EmojiList, RankSpriteList, ZodiacSignList, GenderList;
    static constexpr const char* GoldenFrame = "social/frames/golden";  // for those who bought the season pass
    std::vector<std::string> NameList;

    // The face of the player with this id, the same on every device.
    std::string faceOf(const std::string& userId, int avatar) const;
    std::string GetGenderSprite(int gender) const { return GenderList[GenderList.has(gender) ? gender : 0]; }
    std::string GetZodiacSprite(int sign) const { return ZodiacSignList[ZodiacSignList.has(sign) ? sign : 0]; }
    std::string GetRandomName() const;
    static std::string GetUniqueId();  // seven or eight digits, which no player or team in the caches has
    static bool CheckUserIdIsExist(const std::string& id);
};
