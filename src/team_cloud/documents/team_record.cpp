/*
 * Reads and writes a team's document through teamTable and remembers its fields as stored. from
 * fills a new record, then lays on top what this game is still writing; changes compares the
 * record with one rebuilt from the stored fields, and markStored moves that base forward.
 */
#include "team_cloud/documents/team_record.h"

#include "platform/doors/cloud.h"
#include "team_cloud/documents/being_written.h"
#include "team_cloud/documents/field_table.h"

using namespace engine;
using TeamTable = FieldTable<TeamDetail>;

#define FIELD(name) {#name, &TeamDetail::name}
static const TeamTable teamTable = {FIELD(TeamID),      FIELD(Leader),        FIELD(TeamName), FIELD(TeamDESC),
                                    FIELD(Member),      FIELD(Country),       FIELD(TeamIcon), FIELD(TeamType),
                                    FIELD(TeamScore),   FIELD(RequiredLevel), FIELD(Help),     FIELD(TeamRequest),
                                    FIELD(TeamUserIDs), FIELD(TrmScore),      FIELD(CoLeader), FIELD(LastUpdateTime)};
#undef FIELD

// Cutting at both comma and blank takes "12,34" and "12, 34" alike; the empty piece between the
// two separators is dropped.
std::vector<std::string> TeamDetail::memberIds() const { return filledPiecesOf(TeamUserIDs, ", "); }

TeamPtr TeamDetail::from(const CloudDocument& document) {
    auto team = std::make_shared<TeamDetail>();
    team->TeamID = document.id;
    // The member defaults would hide that a field is missing. Cleared here, a missing Country
    // stays empty, while one that is there but empty becomes "India" in read.
    team->Country = team->TeamType = "";
    team->stored_ = document.fields;
    if (document.fields) team->read(*document.fields);
    BeingWritten<TeamDetail>::addTo(*team, document.id);
    return team;
}

void TeamDetail::read(const Json& fields) {
    const std::string id = TeamID;
    teamTable.read(*this, fields);
    TeamID = id;
    if (Country.empty() && fields.contains("Country")) Country = "India";
    if (TeamType.empty() && fields.contains("TeamType")) TeamType = "Public";
}

Json TeamDetail::ToDictionary() const { return teamTable.write(*this); }

// The stored fields pass through from as well, so a default that read filled in stands on both
// sides and doesn't count as a change.
TeamDetail TeamDetail::asStored() const { return *from({TeamID, stored_}); }
Json TeamDetail::changes() const { return TeamTable::differences(ToDictionary(), asStored().ToDictionary()); }
void TeamDetail::markStored(const Json& fields) { stored_ = TeamTable::patched(stored_, fields); }
