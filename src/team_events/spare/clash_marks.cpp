/*
 * Keeps two marks in the save, whether the duel has been shown on the map and in a level, and
 * turns a pairing into JSON and back. The map's mark has a second key with the moment it was set,
 * which ties it to a run of the event; the level's mark is a plain flag that stays until it is
 * changed or deleted.
 */
#include "team_events/spare/clash_marks.h"

#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/time/saved_moment.h"
#include "platform/json.h"
#include "team_events/lightning_clash/duel.h"

JSON_FIELDS(MatchMaking, StartDate, Current_UserId, Current_StartLevel, Opponent_UserId, Opponent_StartLevel)

using Marks = LightningStaticClass;
static constexpr const char *onMap = "IsOpenOnce_InLevelScene", *onMapSince = "_Date",
                            *inLevel = "IsOpenOnce_InGamePlayScene";

bool Marks::IsOpenOnceInLevelScene() {
    // A saved moment decides by itself; the flag is read only where there is none.
    return SPrefs::HasKey(onMapSince) ? isOfThisRun(LightningClashController::event, savedTicks(onMapSince))
                                      : SPrefs::GetBool(onMap);
}
void Marks::SetIsOpenOnceInLevelScene(bool shown) {
    SPrefs::SetBool(onMap, shown);
    SPrefs::SetString(onMapSince, std::to_string(GameUtilities::Now().ticks));
}
void Marks::DeleteOpenOnceInLevelScene() {
    // Both keys have to go, since a moment left behind would go on answering for the flag.
    for (const char* key : {onMap, onMapSince}) SPrefs::DeleteKey(key);
}

bool Marks::IsOpenOnceInGamePlayScene() { return SPrefs::GetBool(inLevel); }
void Marks::SetIsOpenOnceInGamePlayScene(bool shown) { SPrefs::SetBool(inLevel, shown); }
void Marks::DeleteOpenOnceInGamePlayScene() { SPrefs::DeleteKey(inLevel); }

std::string Marks::ConvertToJson(const MatchMaking& match) { return jsonText(match); }

std::optional<MatchMaking> Marks::GetMatchMaking_FromJson(const std::string& text) {
    try {
        return parseJson(text).get<MatchMaking>();
    } catch (const Json::exception&) { return {}; }
}
