/*
 * Joins this device's ledger with the cloud's documents, in both directions. What comes in is
 * joined to the result of Ledger::update() and written by Runs::save, after which tookOver tells
 * who keeps copies. What goes out is joined in memory and put into the caller's documents. A write
 * takes two calls: putInto remembers in `telling` how far the ledger had come, and noteTold
 * records it once the write has held. noteNews compares with that record.
 */
#include "accounts/save_merge.h"

#include "accounts/ledger.h"
#include "accounts/runs.h"
#include "accounts/save_owner.h"
#include "core/save/secure_store.h"
#include "core/state/game_events.h"
#include "core/time/stored_countdown.h"
#include "shell/rewards/claim.h"

static const Listening saveBegins = GameDelegates::onSaveBegunAnew.add([] { Ledger::update(); }),
                       claimBegins = claiming.add([] { Ledger::update(); }),
                       claimEnds = claimed.add([](auto& name) { Ledger::update(LedgerName::broughtBy(name)); }),
                       names = naming.add([](std::string& key) {
                           // The key is replaced in place: by its row's `claims` if that isn't
                           // empty, else by its full name in the run. It must have a row, for the
                           // result of find is read at once.
                           const std::string& claims = SavedKey::find(key)->claims;
                           key = claims.empty() ? Runs::fullName(key) : claims;
                       });

// ------------------------------------------------------------------ Hearing the cloud

// What has changed there besides was an older game.
static Ledger inCloud(const Json& document, const Json& balances, const Ledger& here) {
    Ledger it = Ledger::of(document);
    it.me = LedgerName::inCloud(here.me);
    if (it.entries.empty() && here.hasMet()) return it;  // it has lost the ledger, and gets it anew
    SavedValues changed = Runs::named(balances);
    // If the ledger there has no value for a key, a balance of 0 is dropped. If it has 50, the 0
    // stays and is noted as a change.
    std::erase_if(changed, [known = it.values()](auto& value) {  // a 0 may stand for none
        return value.second == 0 && !known.contains(value.first);
    });
    it.note(changed, LedgerName::before);
    return it;
}

bool SaveMerge::hear(const Json& ledger, const Json& balances) {
    Ledger it = Ledger::update();
    it.recognise(ledger);
    // Read before Runs::save, since the loop at the end finds by it what has changed.
    const SavedValues before = Runs::here();
    const Ledger noted = inCloud(ledger, balances, it), theirs = ledger.empty() ? noted : Ledger::of(ledger);
    it.join(theirs);
    // Equal entries mean that the balances added nothing, so the cloud's own count of this device
    // holds. Otherwise 0 makes noteNews true for any count above it, and the joined state is told
    // again.
    it.told = noted.entries == theirs.entries ? theirs.heardOf(it.me) : 0;
    it.heard.try_emplace(LedgerName::inCloud(it.me));
    // The ledger left at sign-out hears the cloud too, or owners() would later build on an older
    // state.
    if (Ledger left = Ledger::of(jsonOrNull(SPrefs::GetString(leftKey))); !left.entries.empty()) {
        left.join(theirs);
        SPrefs::SetString(leftKey, left.text());
    }
    Runs::save(it);
    for (const SavedKey& row : SavedKey::all())
        if (const std::string pending = row.key + DBKeys::OfflinePrefix; SPrefs::GetInt(pending))
            SPrefs::SetInt(pending, 0);

    const std::string purse[] = {DBKeys::GameTotalCoins, DBKeys::GameTotalDiamonds, DBKeys::LifeStorage};
    // If only the coins went from 10 to 15, `changed` is true and `isMore` false: tookOver is
    // raised, and the caller gets false.
    bool changed = false, isMore = false;
    for (auto& [name, value] : Runs::here()) {
        if (value == valueIn(before, name)) continue;
        const SavedKey::Kind kind = LedgerName{name}.row()->kind;
        if (kind == SavedKey::time) EventButtonTimer::UpdateTimer(name);
        changed = true;
        isMore |= kind != SavedKey::seen && !std::ranges::count(purse, name);
    }
    if (changed) tookOver();
    return isMore;
}

void SaveMerge::add(const SavedValues& values) {
    Ledger it = Ledger::update();
    it.unite(values, it.mine());
    Runs::save(it);
    tookOver();
}

void SaveMerge::mergeRecord(const Json& values) {
    if (SPrefs::GetBool(recordKey)) return;
    // Set before the work, so the record is read once even if nothing in it is used.
    SPrefs::SetBool(recordKey, true);
    SavedValues record = Runs::named(values, true);
    std::erase_if(record, [](auto& it) { return SPrefs::HasKey(LedgerName{it.first}.row()->key); });
    if (!record.empty()) add(record);
}

// ------------------------------------------------------------------ Telling it

void SaveMerge::noteSignOut() { SPrefs::SetString(leftKey, Ledger::update().text()); }

static Ledger owners() {
    Ledger it = Ledger::update();
    if (SaveOwner::isConnected()) return it;
    const Ledger left = Ledger::of(jsonOrNull(SPrefs::GetString(SaveMerge::leftKey)));
    // An entry that was left replaces the present one, unless its row keeps the greatest or it has
    // no row. Entries found only in the present ledger stay.
    for (auto& [name, entry] : left.entries)
        if (const SavedKey* row = LedgerName{name}.row(); row && !row->isGreatest()) it.entries[name] = entry;
    it.unite(left.values(), it.mine() + " given back");
    return it;
}

static int64_t telling = 0;  // the write under way tells all until then

bool SaveMerge::putInto(Json& ledger, Json& balances) {
    Ledger present = Ledger::update();
    present.recognise(ledger);
    present.keep();  // before the write can hold
    // Counted before the write starts. If this is 12 and the count reaches 13 meanwhile, noteTold
    // stores 12 and noteNews still finds news.
    telling = present.heardOf(present.me);
    Ledger all = owners();
    const Ledger theirs = inCloud(ledger, balances, all);
    all.me = theirs.me;  // what becomes of both there, this device has yet to hear
    all.join(theirs);
    // Claims and debts are settled only past this point, so they alone never cause a write. On
    // false both documents are untouched.
    if (all.entries == Ledger::of(ledger).entries) return false;

    all.addUpClaims(LedgerName::before);
    all.forgiveDebts(LedgerName::before);
    ledger = all.document();
    balances = Runs::tell(all, balances);
    return true;
}

void SaveMerge::noteTold() {
    Ledger it = Ledger::update();
    it.told = telling;
    it.keep();
}

bool SaveMerge::noteNews() {
    const Ledger& it = Ledger::update();
    return std::max(it.heardOf(it.me), it.heardOf(it.was)) > it.told;
}

Json SaveMerge::ownersValues() { return Runs::tell(owners(), Json::object()); }
std::string SaveMerge::ownersLedger() { return owners().text(); }

// ------------------------------------------------------------------ Whose save it is

std::string SaveMerge::life(const std::string& otherwise) {
    const std::string began = Ledger::update().began;
    return began.empty() ? otherwise : began;
}
// Only a mark that begins with `anew` can be of another life. If this device knows no mark, life()
// hands back the one asked about, and the answer is false.
bool SaveMerge::isOfOtherLife(const std::string& mark) { return mark.starts_with(anew) && life(mark) != mark; }
void SaveMerge::noteLife(const std::string& beginning) {
    Ledger it = Ledger::update();
    // Another mark, or an empty one, means that the cloud there can't be assumed to know anything
    // of this ledger, so telling starts from 0. The same mark again keeps the count.
    if (std::exchange(it.began, beginning) != beginning || beginning.empty()) it.told = 0;
    it.keep();
}

// The name grows from the key, each bringing entry that has it with its value there, and the
// save's present count. With key K, one entry e of value 1 and a count of 1 it is "K e1 1" before
// forThreeWeeks.
ClaimName SaveMerge::claimName(const std::string& key) {
    std::string name = key;
    for (auto& [who, entry] : Ledger::update().entries)
        if (LedgerName{who}.brings() && entry.is.contains(key)) name += " " + who + jsonText(entry.is[key]);
    return forThreeWeeks(name + " " + std::to_string(SPrefs::GetInt(key)));
}

void SaveMerge::mendAmounts() {
    Runs::save(Ledger::update());
    const Json aside = jsonOrNull(SPrefs::GetString("Runs"));  // of games before the ledger, by cycle and day
    // Deleted before the values are added, so that a second start can't add them again.
    SPrefs::DeleteKey("Runs");
    for (const Json& runs : aside)
        for (const Json& values : runs) add(Runs::named(values));
}
