#include "team_cloud/documents/user_record.h"

#include "core/services/supplement.h"
#include "platform/doors/cloud.h"
#include "team_cloud/documents/field_table.h"

using Table = FieldTable<LBUserDetail>;

#define FIELD(name) \
    { #name, &LBUserDetail::name }
static const Table table = {
    FIELD(ID),
    FIELD(DisplayName),
    FIELD(EmailId),
    FIELD(IsSelectFBPhoto),
    FIELD(Country),
    FIELD(ReachLevel),
    FIELD(ReachTruck),
    FIELD(TeamID),
    FIELD(AvtarPic),
    FIELD(AvtarFrame),
    FIELD(Help),
    FIELD(Request),
    FIELD(IsActive),
    {"TrmScrore", &LBUserDetail::TeamTournamentScore},
    {"TrmScoreDate", &LBUserDetail::TeamTournamentScore_Date},
    {"TeamTrmScore", &LBUserDetail::TeamTreasureScore},
    {"TeamTrmScoreDate", &LBUserDetail::TeamTreasureScore_Date},
    FIELD(KeyLeagueScore),
    FIELD(IsPurchasedCookPass),
    FIELD(SpringScore),
    FIELD(LikeScore),
    FIELD(WeeklyContestPrefsDataString),
    FIELD(FBUserID),
    FIELD(FBDisplayName),
    FIELD(FBProfilePicUrl),
    FIELD(CarRaceScore),
    FIELD(LightningClashScore),
    FIELD(TeamQuestPrefsDatastring),
    FIELD(GoogleProfileUrl),
    FIELD(Gender),
    FIELD(BonusLevelScore),
    FIELD(IsAllLevelCompleted),
    FIELD(SetCompleted),
    FIELD(CardFound),
    FIELD(MaxWinStreak),
    FIELD(SinceLoginDate),
    FIELD(ViewedUsers),
    FIELD(ZodiacSigns),
    FIELD(Slogan),
    FIELD(IsVIP),
    FIELD(vipOfferPlayerDataKeyNew),
    FIELD(lastHarvestEndDate),
    FIELD(BoosterDishHarvestPurchaseDate),
    FIELD(SpoonDishHarvestPurchaseDate),
    FIELD(HarvestCurrentProgress),
    FIELD(HarvestActiveCellID),
    FIELD(BoosterHarvestActiveCellID),
    FIELD(SpoonHarvestActiveCellID),
    FIELD(ChefFortuneData),
    FIELD(StartDateForChefFortuneEvent),
    FIELD(IsCurretlyRunningChefFortuneEvent),
    FIELD(FoodRushData),
    FIELD(cookingHarvestSaveData),
    FIELD(BonusLevelDataKey),
    FIELD(BonusLevelEndOnRound),
    FIELD(LastUpdateTime),
    {"GlobalLifeTime", &LBUserDetail::GlobalLifetime},
    FIELD(TeamLifeTime),
    {"PlaymateLifeTime", &LBUserDetail::PlaymateLifetime},
    FIELD(AchievementDataKey),
    FIELD(ProgressDictKey),
    FIELD(ProgressDateDictKey),
    FIELD(TotalTrucksUpgardedKey),
    FIELD(seasonPasseslevelPlayCount),
    FIELD(CurrentChangableSeasonPassIndex),
    FIELD(seasonPassCollectedRewardsIDs),
    FIELD(seasonPassActiveID),
    FIELD(seasonPassPurchaseIDs),
    {"seasonPassStartTime", &LBUserDetail::SeasonPassStartTime},
    {"seasonPassCompleteTime", &LBUserDetail::SeasonPassCompleteTime},
    FIELD(seasonPassCollectedKeyCount),
    FIELD(seasonPassCollectedRewardsIDsGemPass),
    FIELD(seasonPassActiveIDGemPass),
    FIELD(seasonPassPurchaseIDsGemPass),
    {"seasonPassStartTimeGemPass", &LBUserDetail::SeasonPassStartTimeGemPass},
    {"seasonPassCompleteTimeGemPass", &LBUserDetail::SeasonPassCompleteTimeGemPass},
    FIELD(seasonPassCollectedKeyCountGemPass),
    FIELD(seasonPassCollectedRewardsIDsHalloweenPass),
    FIELD(seasonPassActiveIDHalloweenPass),
    FIELD(seasonPassPurchaseIDsHalloweenPass),
    {"seasonPassStartTimeHalloweenPass", &LBUserDetail::SeasonPassStartTimeHalloweenPass},
    {"seasonPassCompleteTimeHalloweenPass", &LBUserDetail::SeasonPassCompleteTimeHalloweenPass},
    FIELD(seasonPassCollectedKeyCountHalloweenPass),
    FIELD(totalSaleOfferCollectedRewardCount),
    FIELD(totalSpoonTreasureCollectedRewardCount),
    FIELD(totalBoosterTreasureCollectedRewardCount),
    FIELD(ChefEndlessTreasureEventTimerKey),
    FIELD(ChefEndlessTreasureEventStatus),
    FIELD(IsUserRemovedBytheLeader),
};
#undef FIELD

UserPtr LBUserDetail::from(const CloudDocument& document) {
    auto user = std::make_shared<LBUserDetail>();
    user->ID = document.id;
    user->Country = "";
    user->IsActive = false;
    user->stored_ = document.fields;
    if (document.fields) user->read(*document.fields);
    return user;
}

void LBUserDetail::read(const Json& fields) {
    const std::string id = ID;  // the document's place tells whose it is, not its fields
    table.read(*this, fields);
    ID = id;
    if (Country.empty() && fields.contains("Country")) Country = "India";
}

Json LBUserDetail::ToDictionary() const {
    Json fields = table.write(*this);
    fields.erase("FoodRushData");
    if (isBlank(TeamID)) fields["TeamID"] = "";
    return fields;
}

std::string LBUserDetail::ToString() const { return jsonText(ToDictionary()); }

LBUserDetail LBUserDetail::asStored() const { return *from({ID, stored_}); }
Json LBUserDetail::changes() const { return Table::differences(ToDictionary(), asStored().ToDictionary()); }
void LBUserDetail::markStored(const Json& fields) { stored_ = Table::patched(stored_, fields); }
