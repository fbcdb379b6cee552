// The signed-in player's progress in the cloud: one document of balances and counters, and one for each restaurant.
// A sync reads them all, merges them into the save (save_merge.h) and writes the result back: at launch, after signing
// in, and from the settings. Between syncs this device tells the cloud what changes here, and hears what changes there.
#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/services/cloud_start.h"
#include "core/state/play_state.h"
#include "platform/doors/cloud.h"

class LoginServerReadWriteController : public Component, public FirebaseDataSave {
  public:
    static std::string UserID();                             // "Login_UserID"
    static std::string pathOf(const std::string& document);  // among those that only the player reads and writes

    // What has changed goes out by itself within seconds. After a won level that is now, if the player is signed in.
    static void LevelComplete_WriteToServerCall();
    static bool isAhead();      // something here has yet to go there
    static bool isInStep();     // nothing has, and the save knows what the player's other devices have told
    static bool isAnswering();  // it did the last time
    static bool isInLevel();    // or on the way into one; its save is left alone

    // --- Syncs; they tell the player how they ended.
    static Task<> tellOutcome(bool synced);
    static Task<> DoFullSyncReadAllWriteAll();  // on the map the game then starts again, from the merged save
    static inline bool startsAgain = false;     // another player's save has come: it does so from everywhere
    static void showNewSave();                  // then, also without a sync
    static Task<> DoFullSyncWriteAll(std::function<void(bool)> completed);

    using Documents = std::map<std::string, std::shared_ptr<const engine::Json>>;  // by id: balances, then restaurants

    // --- Their steps; each is false, or none, when the cloud couldn't be asked.
    static Task<std::optional<Documents>> documentsFor(std::string user);
    static bool isGame(const Documents& documents);  // somebody has played it
    static bool isOver(const Documents& documents);  // the player whom this device knows has deleted it
    // Into the save, so that the next sync has only to write; nothing, if another game had been there.
    static void begin(const Documents& documents, bool isOther);
    static Task<bool> ReadAllDataFromServer();
    static Task<bool> WriteAllDataToServer();
    static Task<bool> WriteGlobalDataToServer();           // and the restaurants that have changed
    static Task<bool> DeleteMyDataCall(std::string user);  // with all by which an account leads to this player

    // --- A player's documents begin with one that tells of a life, or that it has ended (save_merge.h).
    static std::string beginningOf(const std::string& user);
    static bool hasEnded(const std::shared_ptr<const engine::Json>& beginning);
    static engine::Json beginningWith(const std::string& mark);

    void onStart() override;
    void onFrame() override;

  private:
    static void OnFirebaseInitlized();
    Routine keepInStep();
    void listen();
    void hear(const std::vector<CloudChange>& changes);
    void catchUp();

    Subscriptions listening_;
    std::string listensTo_;
    CloudListener otherDevices_;
    Documents heard_;  // still to be merged
    bool wasTapped_ = false;
};
