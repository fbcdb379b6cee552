// A team and its document. Like a player's record it remembers the document as it last was, so that only what changed
// is written.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/json_fwd.h"

namespace engine {
struct CloudDocument;
}

enum class SelectTeamType { Public, Private };  // stored by name

struct TeamDetail;
using TeamPtr = std::shared_ptr<TeamDetail>;

struct TeamDetail {
    std::string TeamID;            // decimal digits; "" in the record that stands for no team
    std::string Leader, CoLeader;  // user ids
    std::string TeamName, TeamDESC, Country = "India", TeamType = "Public";
    int TeamIcon = 0, RequiredLevel = 0;
    std::string TeamUserIDs;  // joined by ","
    int Member = 0;
    int TeamScore = 0;              // the sum of the members' levels
    int Help = 0, TeamRequest = 0;  // lives given and received
    int TrmScore = 0;               // in the tournament
    int64_t LastUpdateTime = 0;     // Unix seconds

    std::vector<std::string> memberIds() const;
    bool isPrivate() const { return TeamType == "Private"; }

    // What the document lacks is empty or 0. Its place tells the id, so that no team can pose as another.
    static TeamPtr from(const engine::CloudDocument& document);
    engine::Json ToDictionary() const;

    // --- For those who write documents
    void read(const engine::Json& fields);
    TeamDetail asStored() const;
    engine::Json changes() const;  // against the document
    void markStored(const engine::Json& fields);
    void adopt(const engine::Json& fields) { read(fields), markStored(fields); }  // they are in the document

  private:
    std::shared_ptr<const engine::Json> stored_;
};
