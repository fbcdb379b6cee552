// The door works in rounds, one at a time: the calls that are due go to the database in their order, followed by one
// request for all listeners' news. A round belongs to its thread until it is over, so nothing needs a lock.
#include "platform/doors/cloud.h"

#include <deque>
#include <future>
#include <map>
#include <thread>

#include "platform/doors/device.h"
#include "platform/doors/internal/cloud_back_end.h"
#include "platform/doors/internal/cloud_documents.h"
#include "platform/doors/stand_in.h"
#include "platform/json.h"
#include "platform/log.h"
#include "platform/scene/clock.h"

namespace engine {

// The handles a caller holds own this together, while the door and its rounds keep only weak
// pointers, so a listener ends when its last handle goes. A round works on a copy of `watch`, so
// the state itself is touched on the main thread alone.
struct CloudListener::State {
    CloudBackEnd::Watch watch;
    std::function<void(const std::vector<CloudChange>&)> heard;
    std::function<bool(const CloudDocument&)> matters;
    double from = 0;  // real time
    bool hurried = false, stopped = false, asked = false, told = false;
    std::map<std::string, CloudDocument> known{};

    void take(CloudBackEnd::News news);
    bool complete(CloudBackEnd::Change& change);
    void note(CloudDocument document, std::vector<CloudChange>& changes);
};

namespace {

constexpr float steeredRoundTrip = 0.05f;  // seconds
constexpr auto lastWritesTime = std::chrono::seconds(3);
constexpr int transactionTries = 50;
constexpr double betweenStrangers = 10;  // seconds; where many play, there are some with every news

struct Call {
    std::string what;  // for the log
    double due;        // real time
    bool writes;
    std::function<void(CloudBackEnd&)> work;  // on the round's thread
    std::function<void()> answer;             // on the main thread, whether the work was done or not
    std::string problem{};
    std::string reads{};  // the path, if all it does is get a document
};

struct Round {
    std::vector<Call> calls;
    // Runs parallel to `watches` and `news`: the news at i is for the listener at i.
    std::vector<std::weak_ptr<CloudListener::State>> listeners;
    std::vector<CloudBackEnd::Watch> watches;
    std::vector<CloudBackEnd::News> news;  // none when the database didn't answer

    // Documents that are asked for one after the other cost one trip to a server.
    void readAhead(CloudBackEnd& backEnd, std::vector<Call>::iterator call) {
        // Takes the unbroken run of plain reads from `call` on. For get, get, find, get it is
        // asked at the first, with two paths, and at the last, with one, which gains nothing and
        // is skipped.
        std::vector<std::string> paths;
        for (; call != calls.end() && !call->reads.empty(); ++call) paths.push_back(call->reads);
        if (paths.size() > 1) backEnd.readAhead(paths);
    }

    void run(CloudBackEnd& backEnd) {
        for (auto call = calls.begin(); call != calls.end(); ++call) {
            try {
                if (call == calls.begin() || call[-1].reads.empty()) readAhead(backEnd, call);
                call->work(backEnd);
            } catch (const std::exception& failure) { call->problem = failure.what(); }
        }
        try {
            // Asked after the calls, so the news already holds what this round has written.
            if (!watches.empty()) news = backEnd.news(watches);
        } catch (const std::exception&) {  // the marks stay, and the next round asks again
        }
    }
};

struct Door {
    // Shared, because a running round holds the database too: `close` can put another in its place
    // while a thread still hangs in the old one.
    std::shared_ptr<CloudBackEnd> backEnd = sqliteCloud(":memory:");
    std::string login;
    bool withThread = false, failing = false;
    float late = 0;
    std::deque<Call> waiting;
    std::vector<std::weak_ptr<CloudListener::State>> listeners;
    double lastNews = 0, nextStrangers = 0;
    std::shared_ptr<Round> round;
    std::future<void> roundOver;

    // The earliest real time for a call made now: 5 s ahead after "late 5", at once with a thread,
    // 0.05 s ahead without one; the slack is taken off in each case.
    double arrival() const { return realTime() + (late > 0 ? late : withThread ? 0 : steeredRoundTrip) - timeSlack; }
    bool reachable() const { return !failing && Device::online(); }
    void beginRound(bool last);
    void addWatches(Round& next);
    void endRound();
};

Door& door() {
    static Door& it = *new Door;  // listeners in statics may outlive any other
    return it;
}

void Door::addWatches(Round& next) {
    std::erase_if(listeners, [](auto& it) { return it.expired() || it.lock()->stopped; });
    const bool meets = realTime() >= nextStrangers &&
                       std::ranges::any_of(listeners, [](auto& it) { return !it.lock()->watch.wanted.empty(); });
    // One reason is enough to ask for everyone: ids to fetch, a write in this round, or a single
    // listener whose time has come.
    bool wanted = meets || std::ranges::any_of(next.calls, &Call::writes);
    for (auto& it : listeners) {
        auto listener = it.lock();
        double due =
            listener->asked ? lastNews + late + backEnd->secondsBetweenNews(listener->hurried) : listener->from;
        wanted = wanted || realTime() >= due - timeSlack;
    }
    if (!wanted) return;
    lastNews = realTime();
    if (meets) nextStrangers = lastNews + betweenStrangers;
    next.listeners = listeners;
    for (auto& it : listeners) {
        it.lock()->asked = true;
        next.watches.push_back(it.lock()->watch);
        // Cleared only in the round's copy; the listener keeps its ids for a later round that
        // fetches them.
        if (!meets) next.watches.back().wanted.clear();
    }
}

void Door::beginRound(bool last) {
    Round next;
    // Looks only at the front, so a call that is due later holds back those behind it and the
    // order stays. The last round takes all, due or not.
    for (; !waiting.empty() && (last || waiting.front().due <= realTime()); waiting.pop_front()) {
        if (reachable())
            next.calls.push_back(std::move(waiting.front()));
        else
            waiting.front().answer();
    }
    if (reachable() && !last) addWatches(next);
    if (next.calls.empty() && next.watches.empty()) return;
    round = std::make_shared<Round>(std::move(next));
    // The future becomes ready after the lambda has returned, and by then its share of the round
    // is gone: endRound is left as the only owner and may move the contents out.
    std::packaged_task<void()> work([it = round, database = backEnd]() mutable {
        std::exchange(it, nullptr)->run(*std::exchange(database, nullptr));  // lets go of both before it is over
    });
    // Taken before the task is moved to its thread. Without a thread the work is done when this
    // method returns, but its answers still wait for endRound.
    roundOver = work.get_future();
    if (withThread)
        std::thread(std::move(work)).detach();  // a server that hangs must not keep the game from closing
    else
        work();
}

void Door::endRound() {
    Round ended = std::move(*std::exchange(round, nullptr));
    // News goes before the answers, so that the listeners have heard of a write when its caller
    // does. If the request failed, `news` is empty and the loop does nothing. The lock also keeps
    // a state alive if its callback drops the last handle.
    for (size_t i = 0; i < ended.news.size(); ++i)
        if (auto listener = ended.listeners[i].lock(); listener && !listener->stopped)
            guarded("cloud listener", [&] { listener->take(std::move(ended.news[i])); });
    for (Call& call : ended.calls) {
        if (!call.problem.empty()) logWarning("cloud: " + call.what + ": " + call.problem);
        call.answer();
    }
}

// Answers with what `work` returns, or with T{} when it fails.
template <class T>
Task<T> ask(std::string what, bool writes, std::function<T(CloudBackEnd&)> work) {
    Answer<T> answer;
    // Written on the round's thread and read on the main thread, but never at once, as the answer
    // comes after the round is over. Work that throws leaves it as it began, T{}.
    auto result = std::make_shared<T>();
    door().waiting.push_back({std::move(what), door().arrival(), writes,
                              [work, result](CloudBackEnd& backEnd) { *result = work(backEnd); },
                              [answer, result] { answer.give(std::move(*result)); }});
    return answer.task();
}

std::string named(const CloudBatch& batch) { return "writing " + (batch.writes.empty() ? "" : batch.writes[0].path); }

CloudRead readOf(CloudDocument document) {
    return {document.fields ? CloudRead::found : CloudRead::missing, std::move(document)};
}

CloudListener startListener(CloudBackEnd::Watch watch, std::function<void(const std::vector<CloudChange>&)> heard,
                            std::function<bool(const CloudDocument&)> matters = {}) {
    auto state = std::make_shared<CloudListener::State>(std::move(watch), std::move(heard), std::move(matters),
                                                        door().arrival());
    state->watch.patient = state->matters != nullptr;
    door().listeners.push_back(state);
    return CloudListener(state);
}

}  // namespace

// ------------------------------------------------------------------ Reading

CloudQuery& CloudQuery::equal(std::string field, std::string text) {
    filters.push_back({Filter::equal, std::move(field), std::move(text)});
    return *this;
}
CloudQuery& CloudQuery::greater(std::string field, int64_t number) {
    filters.push_back({Filter::greater, std::move(field), "", number});
    return *this;
}
CloudQuery& CloudQuery::contains(std::string arrayField, std::string text) {
    filters.push_back({Filter::contains, std::move(arrayField), std::move(text)});
    return *this;
}
CloudQuery& CloudQuery::descending(std::string field) {
    orders.push_back(std::move(field));
    return *this;
}
CloudQuery& CloudQuery::limit(int documents) {
    most = documents;
    return *this;
}

Task<bool> Cloud::reach() {
    return ask<bool>("connecting", false, [](CloudBackEnd& backEnd) {
        backEnd.connect();
        return true;
    });
}

Task<CloudRead> Cloud::get(std::string path) {
    auto read = ask<CloudRead>("reading " + path, false, [path](CloudBackEnd& backEnd) {
        checkDocumentPath(path);
        try {
            // Only damage is caught here, to keep the id; other failures go up to the round and
            // leave a read without one.
            return readOf(backEnd.get(path));
        } catch (const DamagedDocument&) { return CloudRead{CloudRead::failed, {DocumentPath(path).id, nullptr}}; }
    });
    // `ask` has just put this call at the back. A bad path isn't marked, so it never gets into a
    // read ahead with others.
    if (isDocumentPath(path)) door().waiting.back().reads = path;
    return read;
}

Task<std::optional<std::vector<CloudDocument>>> Cloud::find(CloudQuery query) {
    using Found = std::optional<std::vector<CloudDocument>>;
    return ask<Found>("searching " + query.collection, false, [query](CloudBackEnd& backEnd) {
        checkQuery(query);
        return backEnd.find(query);
    });
}

Task<std::optional<int>> Cloud::count(CloudQuery query) {
    return ask<std::optional<int>>("counting in " + query.collection, false, [query](CloudBackEnd& backEnd) {
        checkQuery(query);
        return backEnd.count(query);
    });
}

// ------------------------------------------------------------------ Writing

static CloudBatch& add(CloudBatch& batch, CloudBatch::Write::Kind kind, std::string path, const Json& fields) {
    batch.writes.push_back({kind, std::move(path), std::make_shared<Json>(fields.is_null() ? Json::object() : fields)});
    return batch;
}
CloudBatch& CloudBatch::set(std::string path, const Json& fields) {
    return add(*this, Write::set, std::move(path), fields);
}
CloudBatch& CloudBatch::merge(std::string path, const Json& fields) {
    return add(*this, Write::merge, std::move(path), fields);
}
CloudBatch& CloudBatch::update(std::string path, const Json& fields) {
    return add(*this, Write::update, std::move(path), fields);
}
CloudBatch& CloudBatch::append(std::string path, int64_t number, const Json& value) {
    // append(path, 7, value) is written as {"7": value}; 7 is only where the search for a free
    // number begins.
    return add(*this, Write::append, std::move(path), Json::object({{std::to_string(number), value}}));
}
CloudBatch& CloudBatch::remove(std::string path) {
    writes.push_back({Write::remove, std::move(path), nullptr});
    return *this;
}

Task<bool> Cloud::commit(CloudBatch batch) {
    // The time is that of the call, taken on the main thread, not that of the round. The empty
    // braces mean no conditions.
    return ask<bool>(named(batch), true, [batch, now = worldMicroseconds()](CloudBackEnd& backEnd) {
        checkBatch(batch);
        return backEnd.commit(batch, {}, now);
    });
}
Task<bool> Cloud::set(std::string path, const Json& fields) { return commit(CloudBatch().set(path, fields)); }
Task<bool> Cloud::merge(std::string path, const Json& fields) { return commit(CloudBatch().merge(path, fields)); }
Task<bool> Cloud::update(std::string path, const Json& fields) { return commit(CloudBatch().update(path, fields)); }
Task<bool> Cloud::remove(std::string path) { return commit(CloudBatch().remove(path)); }
Task<bool> Cloud::append(std::string path, int64_t number, const Json& value) {
    return commit(CloudBatch().append(std::move(path), number, value));
}

Json Cloud::increment(int64_t by) { return {{fieldWord::increment, by}}; }
Json Cloud::arrayUnion(const std::vector<std::string>& texts) { return Json::object({{fieldWord::arrayUnion, texts}}); }
Json Cloud::deleteField() { return {{fieldWord::deleteField, true}}; }
Json Cloud::serverTime() { return {{fieldWord::serverTime, true}}; }

// `decide` runs again with fresh documents on each new try, up to 50 times, so its result should
// depend on nothing but what it is given.
Task<bool> Cloud::transact(std::vector<std::string> paths, Decision decide) {
    for (int tries = 0; tries < transactionTries; ++tries) {
        // All reads are queued before the first is awaited, so they stand side by side and can go
        // to the server in one trip.
        std::vector<Task<CloudRead>> reads;
        for (const std::string& path : paths) reads.push_back(get(path));
        std::vector<CloudDocument> documents;
        std::vector<CloudBackEnd::Unchanged> conditions;
        for (size_t i = 0; i < paths.size(); ++i) {
            CloudRead read = co_await reads[i];
            if (read.outcome == CloudRead::failed) co_return false;
            conditions.push_back({paths[i], read.document.version});
            documents.push_back(std::move(read.document));
        }
        CloudBatch batch = decide(documents);
        if (batch.writes.empty()) co_return true;
        auto write = [batch, conditions, now = worldMicroseconds()](CloudBackEnd& backEnd) {
            checkBatch(batch);
            return backEnd.commit(batch, conditions, now);
        };
        // There are three results: true has held, false means that a document had changed and
        // leads to another try, and none means that the call itself failed, which is answered with
        // false and not tried again.
        std::optional<bool> held = co_await ask<std::optional<bool>>(named(batch), true, write);
        if (held != false) co_return held.has_value();
    }
    co_return false;
}

Task<std::optional<int64_t>> Cloud::takeId(std::string path, std::string field) {
    return ask<std::optional<int64_t>>("taking an id", true, [path, field](CloudBackEnd& backEnd) {
        checkDocumentPath(path);
        return backEnd.takeId(path, field);
    });
}

// ------------------------------------------------------------------ Listening

void CloudListener::State::note(CloudDocument document, std::vector<CloudChange>& changes) {
    watch.wanted.erase(document.id);
    auto before = known.find(document.id);
    const bool isNew = before == known.end();
    // A known document that no longer fits is told as removed, with its last known contents; an
    // unknown one passes silently. `matters` is asked only about unknown ones, so a known document
    // stays even if it would be turned down now. The same version again is no change.
    if (!matches(watch.query, document)) {
        if (!isNew) changes.push_back({CloudChange::removed, known.extract(before).mapped()});
    } else if (isNew ? !matters || matters(document) : before->second.version != document.version) {
        changes.push_back({isNew ? CloudChange::added : CloudChange::modified, document});
        known[document.id] = std::move(document);
    }
}

// Makes a whole document of a change. False: it is old, or of no use without the rest, which is wanted if it matters.
bool CloudListener::State::complete(CloudBackEnd::Change& change) {
    auto& [document, since] = change;
    auto before = known.find(document.id);
    const bool isNew = before == known.end();
    // With version 5 known, a change from 3 to 5 is old and dropped, one from 5 to 7 is merged
    // below, and one from 7 to 9 leaves a gap, so the whole document is wanted.
    if (!isNew && document.version <= before->second.version && since != before->second.version) return false;
    if (!document.fields || since == 0) return true;
    if (!isNew && since == before->second.version && since < document.version) {
        // Makes a new object, because copies of the known document that were given out earlier
        // share the old one.
        document.fields = std::make_shared<Json>(
            written(before->second.fields.get(), {CloudBatch::Write::merge, "", document.fields}, 0));
        return true;
    }
    if (!isNew || !matters || matters(document)) watch.wanted.insert(document.id);
    return false;
}

void CloudListener::State::take(CloudBackEnd::News news) {
    // The mark says where the next request goes on. An empty one is kept too, but the rest of such
    // news is ignored, and the first call to `heard` is still to come.
    watch.mark = news.mark;
    if (news.mark.empty()) return;
    std::vector<CloudChange> changes;
    std::map<std::string, CloudDocument> unmentioned;
    // Only news of the whole query shows by its silence that a document is gone.
    if (news.whole) unmentioned = known;
    for (CloudDocument& document : news.documents) {
        unmentioned.erase(document.id);
        note(std::move(document), changes);
    }
    for (CloudBackEnd::Change& change : news.changes)
        if (complete(change)) note(std::move(change.document), changes);
    for (auto& [id, document] : unmentioned) {
        // With a limit of 100, a document that sinks from place 100 to 101 drops out of the news
        // though it still fits the query. So it is fetched by its id, and `note` decides when it
        // comes.
        if (watch.patient && watch.query.most > 0) {  // it may only be further down by now
            watch.wanted.insert(id);
            continue;
        }
        changes.push_back({CloudChange::removed, document});
        known.erase(id);
    }
    // The exchange stands on the left so that it runs every time; the first news is passed on even
    // without changes.
    if (!std::exchange(told, true) || !changes.empty()) heard(changes);
}

void CloudListener::stop() {
    if (state_) std::exchange(state_, nullptr)->stopped = true;
}
void CloudListener::want(const std::string& id) {
    if (state_ && Cloud::isId(id) && !state_->known.contains(id)) state_->watch.wanted.insert(id);
}
void CloudListener::hurry(bool hurried) {
    if (state_) state_->hurried = hurried;
}
std::vector<CloudDocument> CloudListener::documents() const {
    std::vector<CloudDocument> all;
    if (!state_) return all;
    for (auto& [id, document] : state_->known) all.push_back(document);
    std::ranges::sort(all, [&](auto& a, auto& b) { return comesBefore(state_->watch.query, a, b); });
    return all;
}

CloudListener Cloud::listen(std::string path, std::function<void(const CloudRead&)> heard) try {
    checkDocumentPath(path);
    DocumentPath where(path);
    return startListener({{where.collection}, where.id, ""}, [heard, where](const std::vector<CloudChange>& changes) {
        // Only the last change counts. A first call without changes means that there is no such
        // document, and it is passed on as missing.
        bool there = !changes.empty() && changes.back().kind != CloudChange::removed;
        heard(readOf(there ? changes.back().document : CloudDocument{where.id, nullptr}));
    });
} catch (const CloudRefusal& refusal) {
    logWarning("cloud: listening to " + path + ": " + refusal.what());
    return {};
}

CloudListener Cloud::listen(CloudQuery query, std::function<void(const std::vector<CloudChange>&)> heard,
                            std::function<bool(const CloudDocument&)> matters) try {
    checkQuery(query);
    return startListener({query, "", ""}, std::move(heard), std::move(matters));
} catch (const CloudRefusal& refusal) {
    logWarning("cloud: listening to " + query.collection + ": " + refusal.what());
    return {};
}

// ------------------------------------------------------------------ The door itself

std::shared_ptr<CloudBackEnd> CloudBackEnd::at(const std::string& address) {
    return address.starts_with("postgresql:") || address.starts_with("postgres:") ? postgresCloud(address)
                                                                                  : sqliteCloud(address);
}

const std::string& Cloud::login() { return door().login; }

bool Cloud::steer(std::string_view words) {
    auto [what, amount] = firstWord(words);
    int seconds = 0;
    if (words != "fail" && words != "ready" && !(what == "late" && readNumber(amount, seconds))) return false;
    door().failing = words == "fail";
    // "fail" and "ready" leave `seconds` at 0 and so end an earlier delay; "late 5" ends an
    // earlier failure.
    door().late = float(seconds);
    return true;
}

void Cloud::open(const std::string& address, bool withThread) {
    // Finishes the old database's calls first. If opening the new one throws, the door stays on
    // the one in memory.
    close();
    door().backEnd = CloudBackEnd::at(address);
    door().login = door().backEnd->login();
    door().withThread = withThread;
}

void Cloud::step() {
    Door& it = door();
    // Only looks, without waiting. Ending comes before beginning, so one step can hand out a
    // round's answers and start the next.
    if (it.round && it.roundOver.wait_for(std::chrono::seconds(0)) == std::future_status::ready) it.endRound();
    if (!it.round && (!it.waiting.empty() || !it.listeners.empty())) it.beginRound(false);
}

void Cloud::close() {
    Door& it = door();
    auto end = std::chrono::steady_clock::now() + lastWritesTime;
    // Drives the loop below: a running round is awaited and ended, then the rest of the queue goes
    // out in a last round, and so on, as answers may add new calls. It stops when nothing is left
    // or the time, one limit for all rounds, is up.
    auto isOver = [&] { return !it.round || it.roundOver.wait_until(end) == std::future_status::ready; };
    for (auto& listener : std::exchange(it.listeners, {})) CloudListener(listener.lock()).stop();
    while (isOver() && (it.round || !it.waiting.empty())) it.round ? it.endRound() : it.beginRound(true);
    // A thread that still hangs has its own hold on the round and the database, so the door can
    // drop both. The future comes from a packaged task and doesn't block when it is dropped.
    it.round.reset();
    it.roundOver = {};
    it.waiting.clear();
    // Calls after this find an empty database instead of none. What `steer` has set stays.
    it.backEnd = sqliteCloud(":memory:");
    it.login = "";
    it.withThread = false;
}

}  // namespace engine
