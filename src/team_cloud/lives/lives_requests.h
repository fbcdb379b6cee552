// Lives that team-mates and playmates have given. Each is a field of the asker's lives document, "giver's id:name"
// under its time, until the asker collects it in the inbox.
#pragma once
#include <map>
#include <string>

#include "accounts/cloud_payments.h"
#include "core/engine.h"

namespace engine {
struct CloudBatch;
}

enum class HeartHelpSourceChat { TEAM_CHAT, PLAYMATE_PRIVATE_CHAT, GLOBAL_CHAT };

struct LifeReqSendGetFunctionality {
    static inline std::map<int64_t, std::string> LivesData;  // the player's own, by Unix seconds
    static int GetLivesDocDataCount() { return int(LivesData.size()); }

    // Both players must be in AllUsers. A time of 0 is now.
    static bool addLifeTo(CloudBatch& batch, const std::string& askerId, const std::string& giverId, int64_t time = 0);

    // False also when there was none: another device has had it.
    static Task<bool> RemoveLifeRequest(std::string userId, int64_t time, PaymentMark mark = {});
    static Task<bool> RemoveLifeRequests(std::string userId, int most);

    // One more life in the save, or a toast that tells why there is no room for it.
    static bool hasRoomForLife();
    static void takeLife();
};

struct LifeDocListener {
    static inline Signal<> onLivesChanged;
    static void ListenLivesMails(const std::string& userId);
};
