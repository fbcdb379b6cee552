// The documents that players share or keep in the cloud. A document is a path, "collection/id" or
// "collection/id/collection/id", and a JSON object whose fields keep their order. Behind the door stands a SQLite file
// that all games on the machine share, or a PostgreSQL server that decides who may read and write what.
//
// Answers come on the main thread in a later turn, in the order of the calls; no frame waits for the database. Offline,
// refused or with a bad path a call fails, and nothing is sent later.
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/json_fwd.h"
#include "platform/scene/routine.h"

namespace engine {

struct CloudDocument {
    std::string id;                      // the last piece of its path
    std::shared_ptr<const Json> fields;  // none: there is no such document
    int64_t version = 0;                 // another after every write

    // Anybody may have written it: a field that is absent or of another type reads as `otherwise`.
    std::string text(const std::string& field, const std::string& otherwise = "") const;
    int64_t number(const std::string& field, int64_t otherwise = 0) const;
};

struct CloudRead {
    enum Outcome { found, missing, failed } outcome = failed;
    CloudDocument document;  // of a failed read it has an id if the document is there, but damaged
};

// CloudQuery{"Users"}.equal("Country", "Peru").descending("Level").limit(100). Ties, and all without an order, come by
// id as text. A document that has no whole number in a field of `greater` or `descending` is left out.
struct CloudQuery {
    struct Filter {
        enum Kind { equal, greater, contains } kind;
        std::string field, text;
        int64_t number = 0;
    };
    std::string collection;
    std::vector<Filter> filters{};
    std::vector<std::string> orders{};
    int most = 0;  // 0: all

    CloudQuery& equal(std::string field, std::string text);
    CloudQuery& greater(std::string field, int64_t number);
    CloudQuery& contains(std::string arrayField, std::string text);
    CloudQuery& descending(std::string field);
    CloudQuery& limit(int documents);
};

// Writes that hold all together or not at all.
struct CloudBatch {
    struct Write {
        enum Kind { set, merge, update, remove, append } kind;
        std::string path;
        std::shared_ptr<const Json> fields;
    };
    std::vector<Write> writes;

    CloudBatch& set(std::string path, const Json& fields);     // replaces the document
    CloudBatch& merge(std::string path, const Json& fields);   // replaces these fields, each as a whole
    CloudBatch& update(std::string path, const Json& fields);  // the same, but fails on a missing document
    CloudBatch& remove(std::string path);                      // what lies below it stays
    // For lists in which several write at once: a field named by the first number from this one on that is free, so
    // that no entry replaces another.
    CloudBatch& append(std::string path, int64_t number, const Json& value);
};

struct CloudChange {
    enum Kind { added, modified, removed } kind;
    CloudDocument document;  // of a removed one, as it was last
};

// Listens for as long as it, or a copy of it, is kept.
class CloudListener {
  public:
    struct State;
    CloudListener() = default;
    explicit CloudListener(std::shared_ptr<State> state) : state_(std::move(state)) {}

    explicit operator bool() const { return state_ != nullptr; }  // false: stopped, or its path was bad
    void stop();
    void want(const std::string& id);              // brings what the query's limit has left out, some seconds later
    void hurry(bool hurried);                      // for an open chat: a server is asked every 0.7 s, not every 3 s
    std::vector<CloudDocument> documents() const;  // all that it knows of, in the query's order

  private:
    std::shared_ptr<State> state_;
};

class Cloud {
  public:
    static Task<bool> reach();  // whether the database answers
    static Task<CloudRead> get(std::string path);
    static Task<std::optional<std::vector<CloudDocument>>> find(CloudQuery query);  // none: failed
    static Task<std::optional<int>> count(CloudQuery query);  // how many it would find; a server stops at 100,000

    // By the time a write is answered, this game's listeners have heard of it. If the connection broke, a write may
    // have held though it failed. A document has at most 1 MB, of well-formed UTF-8 without the character 0.
    static Task<bool> commit(CloudBatch batch);
    static Task<bool> set(std::string path, const Json& fields);
    static Task<bool> merge(std::string path, const Json& fields);
    static Task<bool> update(std::string path, const Json& fields);
    static Task<bool> remove(std::string path);
    static Task<bool> append(std::string path, int64_t number, const Json& value);

    // Values for a written field that the database works out.
    static Json increment(int64_t by);
    static Json arrayUnion(const std::vector<std::string>& texts);  // appends those that aren't in it yet
    static Json deleteField();
    static Json serverTime();  // microseconds since 1970

    // Reads the documents, found or missing, and commits what `decide` makes of them only if nobody has changed them
    // meanwhile; otherwise it begins again.
    using Decision = std::function<CloudBatch(const std::vector<CloudDocument>&)>;
    static Task<bool> transact(std::vector<std::string> paths, Decision decide);
    // The value of a counter, from 1, which goes up: nobody else gets it. A server gives each login one, for good.
    static Task<std::optional<int64_t>> takeId(std::string path, std::string field);

    // The first call brings all there is, even if that is nothing; later ones bring what changed, this game's own
    // writes included. Writes in quick succession may arrive as one. Offline a listener is silent, and then catches up.
    [[nodiscard]] static CloudListener listen(std::string path, std::function<void(const CloudRead&)> heard);
    // `matters` is asked about each document that the listener doesn't know yet, and may see only some of its fields:
    // those that have changed, and of a player always level, country and team. It hears nothing of one that doesn't
    // matter, and of one that does some seconds later, when a server is asked for several at once. With a limit it
    // begins with the first ones, and keeps them.
    [[nodiscard]] static CloudListener listen(CloudQuery query,
                                              std::function<void(const std::vector<CloudChange>&)> heard,
                                              std::function<bool(const CloudDocument&)> matters = {});

    // Whether a text from outside may be a piece of a path: not empty, "." or "..", and without "/".
    static bool isId(std::string_view text);
    static const std::string& login();  // on a server, whose address this game has; else ""

    // "fail": the database doesn't answer; "late 5": it takes so many seconds; "ready": neither.
    static bool steer(std::string_view words);

    // For the app's loop. The address is a file, ":memory:" (also before any is opened) or "postgresql://...".
    // Without a thread the work is done within the step, after a round trip of game time: each run is the same.
    static void open(const std::string& address, bool withThread);
    static void step();
    static void close();  // gives the last writes a moment
};

}  // namespace engine
