/*
 * Keeps a ledger in the save with the player, the quest they hold and the deeds done for it. Each
 * call loads the ledger afresh, and a change writes it back whole, so nothing has to be kept in
 * step in memory.
 */
#include "team_events/team_quest/deeds.h"

#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "events/parts/records.h"
#include "platform/json.h"
#include "team_cloud/users/user_manager.h"

namespace {

struct Ledger {
    std::string player, quest;
    std::vector<QuestDeed> deeds;

    static Ledger load();
    void save() const;
};

}  // namespace

JSON_FIELDS(GameplayCollection::Collection, goalTarget, amount)
JSON_FIELDS(QuestDeed, id, date, collections, streak)
namespace {
JSON_FIELDS(Ledger, player, quest, deeds)
}

Ledger Ledger::load() {
    Ledger ledger;
    readRecord(QuestDeeds::key, "TeamQuestDeeds", false, [&](const std::string& text) { ledger = parseJson(text); });
    // A ledger of another login is replaced by an empty one, so deeds don't pass between accounts
    // on one device.
    if (ledger.player != CurrentUser::loginId()) ledger = {CurrentUser::loginId(), {}, {}};
    return ledger;
}

void Ledger::save() const {
    // With neither quest nor deeds there is nothing worth keeping, and the key goes.
    quest.empty() && deeds.empty() ? SPrefs::DeleteKey(QuestDeeds::key) : saveRecord(QuestDeeds::key, jsonText(*this));
}

std::vector<QuestDeed> QuestDeeds::all() { return Ledger::load().deeds; }

std::string QuestDeeds::held() { return Ledger::load().quest; }

void QuestDeeds::note(std::vector<GameplayCollection::Collection> collections, int streak) {
    Ledger ledger = Ledger::load();
    if (ledger.player.empty() || (ledger.quest.empty() && streak < 0)) return;
    // Without a quest only the latest win waits; each new one replaces the one before.
    if (ledger.quest.empty()) ledger.deeds.clear();
    ledger.deeds.push_back({std::to_string(randomInt(100'000'000, 999'999'999)), GameUtilities::Now().ticks,
                            std::move(collections), streak});
    ledger.save();
}

bool QuestDeeds::hold(const std::string& quest) {
    Ledger ledger = Ledger::load();
    if (ledger.quest == quest) return false;
    // Deeds go only when another quest was held. A win that waited without a quest stays, and
    // counts for the one now chosen.
    if (!ledger.quest.empty()) ledger.deeds.clear();
    ledger.quest = quest;
    ledger.save();
    return true;
}
