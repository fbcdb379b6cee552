#include "accounts/ledger.h"

#include <algorithm>
#include <climits>
#include <set>

#include "accounts/runs.h"
#include "accounts/save_owner.h"
#include "core/save/save_keys.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/under_way.h"
#include "core/time/named_timers.h"
#include "platform/doors/device.h"
#include "platform/doors/preferences.h"

static void to_json(Json& json, const Ledger::Entry& it) { json = Json::array({it.by, it.at, it.is}); }
static void from_json(const Json& json, Ledger::Entry& it) { it = {json.at(0), json.at(1), json.at(2)}; }
JSON_FIELDS(Ledger, heard, me, was, place, began, open, told,
            entries)  // what came behind the long one would copy it

bool Ledger::operator==(const Ledger&) const = default;

static int64_t now() { return GameUtilities::Now().unixSeconds(); }

// ------------------------------------------------------------------ Amounts

using Amounts = SavedValues;  // by the name of the value, or of the number in a record

// A countdown has [its start, its seconds]: who prolongs it adds to what is left.
static Json plus(const Json& sum, const Json& more) {
    if (sum.is_null()) return more;
    if (!more.is_array()) return sum.get<int64_t>() + more.get<int64_t>();
    const int64_t start = sum[0], seconds = sum[1];
    return more[0] >= start + seconds ? more : Json{start, seconds + more[1].get<int64_t>()};
}
static int64_t endOf(const Json& sum) { return sum.is_null() ? 0 : sum[0].get<int64_t>() + sum[1].get<int64_t>(); }
static int inRange(const Json& sum) { return sum.is_null() ? 0 : int(std::clamp<int64_t>(sum, 0, INT_MAX)); }

// A clock that was ahead has added no time.
static bool isSound(const Json& amount) {
    if (amount.is_number()) return std::abs(amount.get<double>()) <= INT_MAX;
    return amount.is_array() && amount.size() == 2 && amount[0].is_number() && isSound(amount[1]) &&
           amount[0] < now() + int64_t(TimeSpan::days(1).inSeconds());
}

static Amounts sumsOf(const Ledger& it) {
    std::multiset<std::pair<std::string, Json>> parts;  // countdowns in the order in which they began
    for (auto& [name, entry] : it.entries)
        if (LedgerName{name}.isAmounts())
            for (auto& [place, amount] : entry.is.items())
                if (isSound(amount)) parts.emplace(place, amount);
    Amounts sums;
    for (auto& [place, amount] : parts) sums[place] = plus(sums[place], amount);
    return sums;
}

// What has been added since.
static Json added(const SavedKey& row, const Json& sum, const Json& value) {
    if (row.kind == SavedKey::time) {
        if (GlobalTimerScript::wasClockSetBack(row.key)) return {};
        const int64_t end = DateTime{row.momentIn(value)}.unixSeconds();
        const int64_t more = std::max(end, now()) - std::max(endOf(sum), now());
        return more == 0 ? Json() : Json{now(), more};
    }
    const int64_t more = (value.is_null() ? 0 : value.get<int64_t>()) - inRange(sum);
    return more == 0 ? Json() : Json(more);
}

// Without those of runs that have been forgotten, and of a clock that was ahead.
static Json remembered(const Ledger& it, const Json& amounts) {
    Json kept = Json::object();
    for (auto& [place, amount] : amounts.items()) {
        const LedgerName name{place};
        const auto next = it.entries.lower_bound(name.run());
        const bool isOver = next != it.entries.end() && next->first.starts_with(name.cycle());
        if (isSound(amount) && (!isOver || next->first.starts_with(name.run()))) kept[place] = amount;
    }
    return kept;
}

// ------------------------------------------------------------------ Noting

int64_t Ledger::next() const {
    int64_t last = now();
    for (auto& [who, at] : heard) last = std::max(last, std::min(at, INT64_MAX - 1) + 1);
    return last;
}

// What adds up stands apart from the rest, and a record's content from its being there: who closes it needn't have
// heard of all that has changed in it.
static void takeApart(const std::string& name, Json value, SavedValues& entries, Amounts& sums) {
    const SavedKey& row = *LedgerName{name}.row();
    if (row.isSum() && value.is_number() && value < 0) return;  // damaged
    const Json isThere = value.is_null() ? Json() : Json(0);
    value = row.withoutSums(value, [&](auto& it, auto& number) { sums[LedgerName::numberIn(name, it)] = number; });
    if (row.isSum()) sums[name] = std::exchange(value, isThere);
    if (row.kind == SavedKey::record) entries[LedgerName::contentOf(name)] = std::exchange(value, isThere);
    entries[name] = std::move(value);
}

void Ledger::note(const SavedValues& values, const std::string& whose) {
    const int64_t at = next();
    auto put = [&](const std::string& name, const Json& value) {
        const auto known = entries.find(name);
        if (known == entries.end() ? value.is_null() : known->second.is == value) return;
        heard[me] = at;
        value.is_null() ? void(entries.erase(known)) : void(entries[name] = {me, at, value});
    };
    SavedValues present;
    Amounts sums, more;
    for (auto& [name, value] : values) takeApart(name, value, present, sums);
    for (auto& [name, value] : present) put(name, value);
    const Amounts before = sumsOf(*this);
    for (auto& [place, sum] : before)  // a number that is no longer in its record
        if (const std::string record = LedgerName{place}.value(); record != place && !valueIn(values, record).is_null())
            sums.try_emplace(place, 0);
    for (auto& [place, sum] : sums)
        if (Json amount = added(*LedgerName{place}.row(), valueIn(before, place), sum); !amount.is_null())
            more[place] = std::move(amount);
    if (more.empty()) return;

    std::string name = whose;
    if (whose == LedgerName::broughtBy({})) {  // a guest's price stays with what it has bought
        const bool isBought = !hasMet() && std::ranges::any_of(more, [](auto& it) { return it.second < 0; });
        name = isBought ? LedgerName::broughtBy(me + " " + std::to_string(at)) : mine();
    }
    while (LedgerName{name}.isClaim() && entries.contains(name)) name = LedgerName::nextAfter(name);
    Json all = remembered(*this, entries[name].is);
    std::set<std::string_view> earned;
    for (auto& [place, amount] : more) {
        all[place] = plus(all.value(place, Json()), amount);
        if (amount > 0) earned.insert(LedgerName{place}.run());
    }
    put(name, all);
    for (auto& [name, it] : entries)  // who earns in a run goes on with it, though another device may have closed it
        if (const SavedKey* row = LedgerName{name}.row(); row && row->kind == SavedKey::record && !row->cycle.empty())
            if (earned.contains(LedgerName{name}.run())) it.by = me, it.at = heard[me] = at;
}

void Ledger::unite(SavedValues others, const std::string& whose) {
    const SavedValues all = values();
    for (auto& [name, value] : others)
        if (const Json& ours = valueIn(all, name); !ours.is_null()) value = LedgerName{name}.row()->united(ours, value);
    note(others, whose);
}

// ------------------------------------------------------------------ Meeting

static bool isMarked(const Ledger& account, const std::string& claim) {
    for (auto& [name, it] : account.entries)
        if (const SavedKey* row = LedgerName{name}.row(); row && row->marks(claim, it.is)) return true;
    const size_t place = claim.find("=/") + 1;
    const auto found = account.entries.find(claim.substr(0, place));
    const Json marks = found == account.entries.end() ? Json() : SavedKey::recordOf(found->second.is).flatten();
    return marks.is_object() && marks.value(claim.substr(place), Json()) == true;
}

// Only an account's own game spends: a guest brings as much as has come in, and is still there of what they `had`. What
// was dropped has paid first, and with it goes what it has bought.
static Amounts goodsOfBoth(const Ledger& account, const Ledger& guest, const Amounts& had) {
    static const std::string money = DBKeys::GameTotalDiamonds;
    std::map<std::string, int64_t> gifts;
    std::multimap<int64_t, const Json*> bought;      // one after another
    int64_t dropped = inRange(valueIn(had, money));  // that could pay for it
    for (auto& [name, it] : guest.entries) {
        if (!LedgerName{name}.isAmounts()) continue;
        const auto copys = account.entries.find(name);  // a copied phone may have brought some of it
        const Json known = copys == account.entries.end() ? Json::object() : copys->second.is;
        for (auto& [place, amount] : it.is.items())
            if (amount.is_number()) gifts[place] += std::max(0, inRange(amount) - inRange(known.value(place, Json())));
        if (const int64_t price = LedgerName{name}.isClaim() ? -it.is.value(money, 0) : 0; price > 0)
            bought.emplace(it.at, &it.is), dropped += price;
    }
    dropped -= gifts[money];
    for (auto& [_, it] : bought) {
        const int64_t price = -it->at(money).get<int64_t>(), paid = std::clamp<int64_t>(dropped, 0, price);
        dropped -= paid;
        for (auto& [place, amount] : it->items())
            if (amount.is_number()) gifts[place] -= inRange(amount) * paid / price;
    }
    Amounts all = sumsOf(account);
    for (auto& [place, sum] : gifts)
        all[place] = inRange(all[place]) + std::min(sum, int64_t(inRange(valueIn(had, place))));
    return all;
}

// A claim counts unless the account has heard of it, or its value that marks it says so, too; and with it the mark.
// What was there before the ledger is no less than the account has, beyond what every newcomer begins with.
SavedValues Ledger::keepGifts(const Ledger& account) {
    const auto &ours = entries, &theirs = account.entries;
    const Amounts accounts = sumsOf(account);
    Amounts had = sumsOf(*this);
    std::set<std::string> underWay;  // one duel, race or quest at a time
    for (auto& [name, _] : theirs)
        if (const SavedKey* row = LedgerName{name}.row(); row && row->kind == SavedKey::record)
            underWay.insert(row->cycle);
    auto isDropped = [&](const auto& it) {
        const bool isClaim = LedgerName{it.first}.isClaim();
        const std::string name = it.first.substr(isClaim);
        if (isClaim && (theirs.contains(it.first) || account.hasHeard(it.second) || isMarked(account, name)))
            return true;
        const SavedKey* row = LedgerName{name}.row();
        if (!isClaim && row && row->isOwnGame && underWay.contains(row->cycle)) return true;
        const auto mine = ours.find(name), has = theirs.find(name);
        if (!row || row->isSum() || mine == ours.end() || has == theirs.end()) return false;
        if (isClaim) return row->united(mine->second.is, has->second.is) == has->second.is;
        return !row->isGreatest() && !ours.contains(LedgerName::broughtBy(name));
    };
    std::erase_if(entries, [&](const auto& it) {
        if (!isDropped(it)) return false;
        if (LedgerName{it.first}.isClaim())  // what it has cost is there again
            for (auto& [place, amount] : it.second.is.items())
                if (amount.is_number() && amount < 0) had[place] = plus(had[place], -amount.template get<int64_t>());
        return true;
    });
    const Entry before = std::exchange(entries[LedgerName::before], {});
    const bool isGuests = before.by != SaveOwner::id();
    if (isGuests) heard.erase(before.by);  // a copy of this game is a stranger there, too
    Json gifts = Json::object();
    for (auto& [place, first] : before.is.items())
        if (!theirs.contains(LedgerName{place}.value()))
            gifts[place] = first;
        else if (first.is_number())
            gifts[place] = std::max(
                0, inRange(first) - (isGuests ? MyDB::newcomersGoods(place) : inRange(valueIn(accounts, place))));
    entries[LedgerName::addedBy(isGuests ? before.by : me + " before")] = {me, next(), gifts};
    return isGuests ? goodsOfBoth(account, *this, had) : Amounts();
}

void Ledger::join(const Ledger& other) {
    const std::string first = entries.contains(LedgerName::before) ? entries[LedgerName::before].by : "";
    const bool areStrangers = std::ranges::none_of(heard, [&](auto& it) {  // a guest's copied phone may be known there
        return it.first != SaveOwner::id() && other.heard.contains(it.first) &&
               (first == SaveOwner::id() || it.first == first || LedgerName::isInCloud(it));
    });
    const bool isFirst = areStrangers && !other.entries.empty();  // a guest's, or older than the ledger
    const SavedValues goods = isFirst ? keepGifts(other) : SavedValues();
    const int64_t at = next();
    std::erase_if(entries, [&](auto& it) { return !other.entries.contains(it.first) && other.hasHeard(it.second); });
    for (auto& [name, theirs] : other.entries) {
        const bool isKnown = hasHeard(theirs);
        if (!entries.contains(name) && isKnown && !isFirst) continue;  // it was deleted here
        Entry& ours = entries.try_emplace(name, theirs).first->second;
        if (const bool isOursKnown = other.hasHeard(ours); isOursKnown != isKnown) {
            if (isOursKnown) ours = theirs;
            continue;
        }
        const SavedKey* row = LedgerName{name}.row();
        const auto [earlier, later] = std::minmax(theirs, ours, [](auto& a, auto& b) { return a.at < b.at; });
        auto isPoorer = [](auto& a, auto& b) { return std::pair(a.size(), a) < std::pair(b.size(), b); };
        const Json both = row ? row->united(earlier.is, later.is) : std::max(ours.is, theirs.is, isPoorer);
        if (both == theirs.is)
            ours = theirs;
        else if (both != ours.is)
            ours = {me, at, both};
    }
    for (auto& [who, until] : other.heard) heard[who] = std::max(heard[who], until);
    for (auto& [name, it] : entries)
        if (it.by == me) heard[me] = std::max(heard[me], it.at);
    if (!goods.empty()) settle(LedgerName::addedBy(me + " before"), goods);
}

// ------------------------------------------------------------------ Growing old

void Ledger::addUp(const std::string& name, const std::function<bool(const LedgerName&, const Entry&)>& isPart) {
    Ledger parts;
    std::erase_if(entries, [&](auto& it) { return isPart({it.first}, it.second) && parts.entries.insert(it).second; });
    if (parts.entries.empty()) return;
    parts.entries[name].is = remembered(*this, entries[name].is);
    entries[name] = {me, heard[me] = next(), sumsOf(parts)};
}
void Ledger::addUpClaims(const std::string& name) {
    constexpr size_t most = 250;  // some three weeks of play
    for (const bool orders : {false, true}) {
        auto isOne = [=](const LedgerName& it) { return it.isClaim() && it.isOrder() == orders; };
        std::multiset<int64_t, std::greater<>> times;
        for (auto& [claim, it] : entries)
            if (isOne({claim})) times.insert(it.at);
        if (times.size() <= most) continue;
        const int64_t end = *std::next(times.begin(), most);
        addUp(name, [&](auto& it, auto& claim) { return isOne(it) && claim.at <= end; });
    }
}

void Ledger::forgiveDebts(const std::string& name) { settle(name, sumsOf(*this)); }

void Ledger::settle(const std::string& name, const SavedValues& sums) {
    for (auto& [place, sum] : sumsOf(*this)) {
        if (!sum.is_number() || sum == inRange(valueIn(sums, place))) continue;
        Entry& it = entries[name];
        it.by = me, it.at = heard[me] = next();
        it.is[place] = plus(it.is[place], inRange(valueIn(sums, place)) - sum.get<int64_t>());
    }
}

// ------------------------------------------------------------------ Whose it is

// A save that has just been opened may be another device's, or come out of a backup: until it meets the cloud, what is
// done here has a name of its own.
void Ledger::rename() {
    const bool isOthers = std::exchange(place, Device::id()) != Device::id();
    if (isOthers || (hasMet() && was.empty())) was = std::exchange(me, newMark());
    if (isOthers) was.clear();
}

void Ledger::recognise(const Json& cloud) {
    const std::string name = std::exchange(was, ""), since = me;
    if (name.empty() || of(cloud).heardOf(name) > heardOf(name)) return;
    me = name;
    addUp(mine(), [&](auto& it, auto&) { return it.text == LedgerName::addedBy(since); });
    for (auto& [_, it] : entries)
        if (it.by == since) it.by = me;
    heard[me] = std::max(heard[me], heardOf(since));
    heard.erase(since);
}

// ------------------------------------------------------------------ The values

SavedValues Ledger::values() const {
    SavedValues all;
    for (auto& [name, entry] : entries) {
        const SavedKey* row = LedgerName{name}.row();
        const std::string whole = LedgerName{name}.value();
        if (whole != name && !entries.contains(whole)) continue;  // closed
        if (Json read = row ? row->readable(entry.is) : Json(); !read.is_null()) all[whole] = std::move(read);
    }
    for (auto& [place, sum] : sumsOf(*this)) {
        const std::string name = LedgerName{place}.value();
        if (!LedgerName{name}.row()) continue;
        if (name != place)
            all[name] = SavedKey::with(valueIn(all, name), LedgerName{place}.number(), inRange(sum));
        else if (sum.is_array() && endOf(sum) > now())
            all[name] = DateTime::fromUnix(endOf(sum) * 1'000'000).text();
        else if (!sum.is_array() && (inRange(sum) != 0 || all.contains(name)))
            all[name] = inRange(sum);
    }
    return all;
}

// ------------------------------------------------------------------ The save's

// What was there before, but for what was pending, as older games called it.
void Ledger::begin() {
    const std::string name = std::exchange(me, SaveOwner::name());
    SavedValues before = Runs::here();
    for (auto& [name, value] : before)
        if (const SavedKey& row = *LedgerName{name}.row(); row.kind == SavedKey::balance && !value.is_null())
            value = value.get<int>() + SPrefs::GetInt(row.key + DBKeys::OfflinePrefix);
    note(before, LedgerName::before);
    std::erase_if(entries, [](auto& entry) { return !LedgerName{entry.first}.isAmounts(); });
    me = name;
}

static struct {
    std::string text;
    Ledger ledger;
    std::optional<SavedValues> values;
    std::pair<int, bool> knows;  // of which saved values
    bool isOpened = false;       // just now, out of the save
} memory;
static auto present() { return std::pair{Preferences::version(), UnderWay::stake}; }

const Ledger& Ledger::kept() {
    if (memory.knows == present()) return memory.ledger;
    if (const std::string text = SPrefs::GetString(key); text != memory.text || text.empty()) {
        memory = {text, of(jsonOrNull(text)), {}, {}, true};
        memory.ledger.rename();
    }
    return memory.ledger;
}

const Ledger& Ledger::update(const std::string& whose) {
    if (whose.empty() && memory.knows == present()) return memory.ledger;
    Ledger it = kept();
    if (std::exchange(memory.isOpened, false)) Runs::saveUnknown();
    if (it.entries.empty()) it.begin();
    it.note(Runs::here(), whose.empty() ? it.mine() : whose);
    if (!it.hasMet()) it.addUpClaims(it.mine());  // no cloud settles a guest's
    it.keep();
    return memory.ledger;
}

const SavedValues& Ledger::valuesKept() {
    if (const Ledger& it = kept(); !memory.values) memory.values = it.values();
    return *memory.values;
}

void Ledger::keep() const {
    if (const Ledger& last = kept(); &last != this && last != *this) {
        memory = {text(), *this, {}, {}};
        SPrefs::SetString(key, memory.text);
    }
    memory.knows = present();
}

Ledger Ledger::of(const Json& document) {
    Ledger it;
    if (!document.empty()) guarded("reading the ledger", [&] { it = document.get<Ledger>(); });
    return it;
}
Json Ledger::document() const { return {{"entries", entries}, {"heard", heard}}; }
std::string Ledger::text() const { return jsonText(*this); }
