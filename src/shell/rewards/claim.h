// The one road for every claim, of a daily reward, a task, a prize or a tier of an event: call `claim`. The clock guard
// comes first; then the button locks, and the mark "claimed" and the rewards go into the save in the same frame, so
// that a kill leaves both or neither; only then does the show begin.
//
// Of several devices that claim the same before they hear of each other it counts once: its name tells what is the
// same, and how long the player's account remembers it.
//
//     claim(*this, {.name = markedBy(key),
//                   .rewards = tier.rewards,
//                   .header = "Dice Rewards",
//                   .due = [&] { return !SPrefs::GetBool(key); },
//                   .mark = [&] { SPrefs::SetBool(key, true); },
//                   .button = claimButton,
//                   .box = RewardBoxType::Common,
//                   .shown = [this] { close(); }});
//
// A panel that opened by itself keeps the queue's turn in a PanelCloseCall (shell/popups/panel_turn.h) and calls
// that when it closes, or at once when `clockAllows` refuses to open it.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"
#include "core/time/date_time.h"

namespace engine {
class Button;
}

// Every device finds it by itself, and another one for anything else. What comes round again always in the same order
// is counted. What a film has doubled is the same, and more of it.
struct ClaimName {
    ClaimName() = default;
    explicit ClaimName(std::string whole) : text(std::move(whole)) {}
    std::string text;
};

// As long as the saved value tells that it has been had, or, in a record, the mark at "/Claimed/0": a new phone that
// claims it before its owner signs in there isn't paid again.
ClaimName markedBy(const std::string& key);
ClaimName markedIn(const std::string& record, const std::string& mark);
// The same for one of many that come in their order. The value's row says how they are called:
// .marking("finished restaurant ")
ClaimName markedBy(const std::string& key, int number);
// Some three weeks of play. A new phone that claims it later is paid, too: not for what a newcomer finds again.
ClaimName forThreeWeeks(std::string name);
ClaimName ofThisRun(const std::string& key, const std::string& what);  // of this value: one of several things in it
ClaimName ofThisTurn(const std::string& what, TimeSpan every);         // comes back with each stroke of that clock

struct Claim {
    static inline const ClaimName eachTime;  // for what is paid for, with money or a film, or earned on this device

    ClaimName name;  // who leaves it out is refused by the compiler
    std::vector<RewardDataType> rewards{};
    std::vector<Claim> with{};  // claimed and shown together with this: each by its own name, with rewards and mark
    std::string header{};       // a text key: the popup's title, and the name under which the makers hear of the claim
    std::string granted{};      // what else they hear of it

    // --- Both are called before `claim` returns, or not at all.
    // Asks the save whether what the player was shown is still to be had. If the day is over, or another device was
    // faster, the player is told: ask before, where nothing was shown.
    std::function<bool()> due{};
    std::function<void()> mark{};  // writes into the save that it has been had

    Ref<Button> button{};     // takes no tap from now on, until the feature makes it interactable again
    bool everyClock = false;  // never refused: under a wrong one the rewards are owed

    // --- The show: a popup with the rewards, unless one of the first two says otherwise.
    Ref<Node> flyFrom{};  // they fly from their pictures on this, or from around it, to the balances
    bool unseen = false;  // the feature has a show of its own
    float delay = 0;      // seconds of real time that the feature's own show takes first
    RewardBoxType box = RewardBoxType::None;
    bool doubleForAd = false, welcomeBack = false;
    std::function<void()> shown{};  // once, in a later frame, when the show is over; not if the owner is gone by then

    std::vector<RewardDataType> allRewards() const;  // also of what is claimed with it
};

// For whoever counts what several devices have claimed: before the save changes, and once it has mark and rewards.
inline Signal<> claiming;
inline Signal<const std::string&> claimed;  // with the name
inline Signal<std::string&> naming;         // completes a saved value's name by its run

// Does both, as a claim of that name. For what is bought with coins or diamonds and can be had only once: `mark` writes
// that into the save, `pay` takes the price.
void countOnce(const ClaimName& name, const std::function<void()>& mark, const std::function<void()>& pay);

// What an earlier run still owes comes without a show.
void payLeftovers(const Claim& owed);

// False, and nothing has changed, when the claim is not due, its button is locked or the clock is wrong.
bool claim(Component& owner, Claim what);

// The clock guard alone, for opening a panel with timed rewards. When it refuses, the player is told why.
bool clockAllows();
