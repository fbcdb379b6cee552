/*
 * Converts between a cloud document's JSON fields and a typed player record, and works out what
 * has changed since the document was last seen. One table ties document names to members, while
 * names that only the saved keys announce live in a side map. Reading fills both and writing
 * merges both. The changes come from comparing that output with the output of a record rebuilt
 * from the remembered document, so they keep coming up until markStored moves that document
 * forward.
 */
#include "team_cloud/documents/user_record.h"

#include "accounts/saved_keys.h"
#include "core/services/supplement.h"
#include "platform/doors/cloud.h"
#include "team_cloud/documents/being_written.h"
#include "team_cloud/documents/field_table.h"

using Table = FieldTable<LBUserDetail>;

// The member's name doubles as the document's, so renaming a member listed this way would also
// rename the field in the cloud. Rows written out by hand are those where the two names differ.
#define FIELD(name) {#name, &LBUserDetail::name}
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
    FIELD(IsPurchasedCookPass),
    FIELD(FBUserID),
    FIELD(FBDisplayName),
    FIELD(FBProfilePicUrl),
    FIELD(TeamQuestPrefsDatastring),
    FIELD(GoogleProfileUrl),
    FIELD(Gender),
    FIELD(IsAllLevelCompleted),
    FIELD(SetCompleted),
    FIELD(CardFound),
    FIELD(MaxWinStreak),
    FIELD(SinceLoginDate),
    FIELD(ViewedUsers),
    FIELD(ZodiacSigns),
    FIELD(Slogan),
    FIELD(IsVIP),
    FIELD(FoodRushData),
    FIELD(LastUpdateTime),
    {"GlobalLifeTime", &LBUserDetail::GlobalLifetime},
    FIELD(TeamLifeTime),
    {"PlaymateLifeTime", &LBUserDetail::PlaymateLifetime},
    FIELD(AchievementDataKey),
    FIELD(ProgressDictKey),
    FIELD(ProgressDateDictKey),
    FIELD(TotalTrucksUpgardedKey),
    {"seasonPassStartTime", &LBUserDetail::SeasonPassStartTime},
    {"seasonPassCompleteTime", &LBUserDetail::SeasonPassCompleteTime},
    FIELD(seasonPassCollectedKeyCount),
    FIELD(IsUserRemovedBytheLeader),
};
#undef FIELD

// The fields that only the features know which put them there, empty.
static const auto& featureFields() {
    // Built on the first call and then kept. A name that the table already has is skipped, so a
    // field has one home: a member or a copy.
    static const auto all = [] {
        std::map<std::string, std::variant<std::string, bool, int>, std::less<>> fields;
        for (const SavedKey& value : SavedKey::rows()) {
            if (value.field.empty() || table.find(value.field)) continue;
            // A new entry starts as the variant's first alternative, an empty string, so a key
            // that is neither number nor flag stays text.
            auto& empty = fields[value.field];
            if (value.type == SavedKey::number) empty = 0;
            if (value.type == SavedKey::flag) empty = false;
        }
        return fields;
    }();
    return all;
}

UserPtr LBUserDetail::from(const CloudDocument& document) {
    auto user = std::make_shared<LBUserDetail>();
    user->ID = document.id;
    // A new record starts with "India" and active. Both are cleared before reading, so that a
    // document without these fields doesn't seem to have them.
    user->Country = "";
    user->IsActive = false;
    user->stored_ = document.fields;
    if (document.fields) user->read(*document.fields);
    BeingWritten<LBUserDetail>::addTo(*user, document.id);
    return user;
}

void LBUserDetail::read(const Json& fields) {
    const std::string id = ID;  // the document's place tells whose it is, not its fields
    table.read(*this, fields);
    for (auto field = fields.begin(); field != fields.end(); ++field) {
        const auto known = featureFields().find(field.key());
        if (known == featureFields().end() || field->is_null()) continue;
        // Starting from the empty value fixes the type to the one that the saved key announced,
        // whatever the JSON holds.
        auto copy = known->second;
        std::visit([&](auto& value) { Table::readInto(value, *field); }, copy);
        // An empty value takes the copy away: after a 5, reading a 0 erases the entry, and
        // ToDictionary still writes 0 for it.
        if (copy == known->second)
            copies_.erase(field.key());
        else
            copies_[field.key()] = std::move(copy);
    }
    ID = id;
    // A country that is present but empty becomes "India". When `from` reads a document without
    // the field, it stays empty.
    if (Country.empty() && fields.contains("Country")) Country = "India";
}

Json LBUserDetail::ToDictionary() const {
    Json fields = table.write(*this);
    for (const auto& [name, empty] : featureFields()) {
        const auto copy = copies_.find(name);
        std::visit([&, &name = name](const auto& value) { fields[name] = value; },
                   copy == copies_.end() ? empty : copy->second);
    }
    // The table has this field so that it can be read. Both sides of changes() pass through here,
    // so it can't show up as a change either.
    fields.erase("FoodRushData");
    if (isBlank(TeamID)) fields["TeamID"] = "";
    return fields;
}

// The pointer leads into this record and is good only while the record lives. For a copy it also
// ends when read() erases that entry. A name that neither the table nor the features know makes
// `at` throw.
std::variant<std::string*, bool*, int*, int64_t*> LBUserDetail::field(const std::string& name) {
    using Field = std::variant<std::string*, bool*, int*, int64_t*>;
    if (const Table::Member* known = table.find(name))
        return std::visit([this](auto member) { return Field(&(this->*member)); }, *known);
    auto& copy = copies_.try_emplace(name, featureFields().at(name)).first->second;
    return std::visit([](auto& value) { return Field(&value); }, copy);
}

// Going through `from` gives the remembered document the same defaults as a fresh read. A field
// that it lacks and that is still 0 here counts as 0 on both sides.
LBUserDetail LBUserDetail::asStored() const { return *from({ID, stored_}); }
Json LBUserDetail::changes() const { return Table::differences(ToDictionary(), asStored().ToDictionary()); }
void LBUserDetail::markStored(const Json& fields) { stored_ = Table::patched(stored_, fields); }
