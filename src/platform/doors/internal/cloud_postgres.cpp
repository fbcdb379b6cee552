// The cloud on a PostgreSQL server. The game only calls the functions of tools/server/3_door.sql, which decide by the
// login who may read and write what.
#include <poll.h>

#include <chrono>
#include <map>
#include <set>

#include "platform/doors/internal/cloud_back_end.h"
#include "platform/doors/internal/cloud_documents.h"
#include "platform/doors/postgres.h"
#include "platform/json.h"

namespace engine {
namespace {

using namespace std::chrono_literals;
using SteadyClock = std::chrono::steady_clock;

constexpr auto longestSilence = 15s, betweenConnections = 1s;

// The first three columns of all that the door returns are a document's id, body and version.
struct Rows {
    postgres::Result result;

    int count() const { return PQntuples(result.get()); }
    bool has(int row, int column) const { return !PQgetisnull(result.get(), row, column); }
    std::string_view text(int row, int column) const { return PQgetvalue(result.get(), row, column); }
    int64_t number(int row, int column) const { return std::atoll(PQgetvalue(result.get(), row, column)); }
    CloudDocument document(int row) const {
        return {std::string(text(row, 0)), has(row, 1) ? readFields(text(row, 1)) : nullptr, number(row, 2)};
    }
};

struct ChangedMeanwhile : CloudRefusal {
    using CloudRefusal::CloudRefusal;
};

Json described(const CloudQuery& query) {
    static const char* const kinds[] = {"equal", "greater", "contains"};
    Json filters = Json::array();
    for (const CloudQuery::Filter& it : query.filters)
        filters.push_back({{"kind", kinds[it.kind]}, {"field", it.field}, {"text", it.text}, {"number", it.number}});
    return {{"collection", query.collection}, {"filters", filters}, {"orders", query.orders}, {"most", query.most}};
}

class PostgresCloud : public CloudBackEnd {
  public:
    explicit PostgresCloud(std::string address) : address_(std::move(address)) {
        const postgres::Options options = postgres::optionsIn(address_);
        for (auto* it = options.get(); it && it->keyword; ++it)
            if (it->val && it->keyword == std::string_view("user")) login_ = it->val;
        if (login_.empty())
            throw std::runtime_error("a server's address looks like postgresql://NAME:PASSWORD@HOST/DATABASE");
    }

    void connect() override {
        // A server that has gone says a last word first; only the second read finds the end.
        if (connection_ && PQconsumeInput(connection_.get()) && PQconsumeInput(connection_.get())) return;
        connection_.reset();
        prepared_.clear();
        if (SteadyClock::now() < nextConnection_) throw std::runtime_error("the server can't be reached");
        connection_ = postgres::connect(address_);
        if (PQstatus(connection_.get()) != CONNECTION_OK) {
            nextConnection_ = SteadyClock::now() + betweenConnections;
            broken(PQerrorMessage(connection_.get()));
        }
        PQsetNoticeProcessor(connection_.get(), [](void*, const char*) {}, nullptr);
    }

    void readAhead(const std::vector<std::string>& paths) override {
        ahead_.clear();
        Rows rows = call("SELECT * FROM door.get($1)", {jsonText(paths)});
        for (int row = 0; row < rows.count(); ++row)
            if (CloudDocument it = rows.document(row); it.fields || !rows.has(row, 1))
                ahead_.emplace(rows.text(row, 3), std::move(it));
    }

    CloudDocument get(const std::string& path) override {
        if (auto known = ahead_.extract(path)) return known.mapped();
        Rows rows = call("SELECT * FROM door.get($1)", {jsonText(Json::array({path}))});
        if (rows.count() == 0) throw CloudRefusal("not allowed");
        CloudDocument document = rows.document(0);
        if (!document.fields && rows.has(0, 1)) throw DamagedDocument();
        return document;
    }

    std::vector<CloudDocument> find(const CloudQuery& query) override {
        Rows rows = call("SELECT * FROM door.find($1)", {jsonText(described(query))});
        std::vector<CloudDocument> found;
        for (int row = 0; row < rows.count(); ++row)
            if (CloudDocument it = rows.document(row); it.fields) found.push_back(std::move(it));
        return found;
    }

    int count(const CloudQuery& query) override {
        Json counted = described(query);
        counted["counted"] = true;
        Rows rows = call("SELECT * FROM door.find($1)", {jsonText(counted)});
        return int(rows.document(0).number("count"));
    }

    bool commit(const CloudBatch& batch, const std::vector<Unchanged>& conditions, int64_t) override {
        static const char* const kinds[] = {"set", "merge", "update", "remove", "append"};
        Json writes = Json::array(), unchanged = Json::array();
        for (const CloudBatch::Write& it : batch.writes)
            writes.push_back(
                {{"kind", kinds[it.kind]}, {"path", it.path}, {"fields", it.fields ? *it.fields : Json()}});
        for (const Unchanged& it : conditions) unchanged.push_back({{"path", it.path}, {"version", it.version}});
        ahead_.clear();
        try {
            call("SELECT door.commit($1, $2)", {jsonText(writes), jsonText(unchanged)});
            return true;
        } catch (const ChangedMeanwhile&) { return false; }
    }

    int64_t takeId(const std::string& path, const std::string& field) override {
        return call("SELECT door.take_id($1, $2)", {path, field}).number(0, 0);
    }

    // One mark serves all watches. Those that are new, or see more or less than before, are read whole.
    std::vector<News> news(const std::vector<Watch>& watches) override {
        std::vector<News> all(watches.size());
        std::string mark = readChanges(watches, all);
        std::vector<size_t> anew;
        for (size_t i = 0; i < watches.size(); ++i)
            if (mark.empty() || watches[i].mark.empty() || all[i].mark.empty()) anew.push_back(i);
        if (!anew.empty()) {
            const std::string first = readWhole(watches, anew, all);
            if (mark.empty()) mark = first;
        }
        readWanted(watches, all);
        mark_ = mark;
        return all;
    }

    float secondsBetweenNews(bool hurried) const override { return hurried ? .7f : 3; }
    std::string login() const override { return login_; }

  private:
    static std::string pathOf(const Watch& watch) {
        return watch.query.collection + (watch.id.empty() ? "" : "/" + watch.id);
    }

    // Returns the new mark; "": there is none yet, or it was too old.
    std::string readChanges(const std::vector<Watch>& watches, std::vector<News>& all) {
        enum Column { idColumn, sinceColumn = 3, placeColumn };
        if (mark_.empty()) return "";
        Json listened = Json::array();
        for (const Watch& watch : watches) listened.push_back(pathOf(watch));
        std::string places = jsonText(listened);  // an SQL array quotes its texts in the same way
        places.front() = '{', places.back() = '}';
        Rows rows = call("SELECT * FROM door.changes($1, $2)", {mark_, places});
        std::string mark;
        for (size_t i = 0; i < all.size(); ++i) all[i].mark = watches[i].mark;
        for (int row = 0; row < rows.count(); ++row) {
            if (!rows.has(row, placeColumn)) {
                mark = rows.text(row, idColumn);
                continue;
            }
            const std::string& collection = watches.at(size_t(rows.number(row, placeColumn) - 1)).query.collection;
            for (size_t i = 0; i < all.size(); ++i) {
                const Watch& watch = watches[i];
                if (watch.query.collection != collection) continue;
                const bool mayLackIt = !watch.patient && (watch.query.most > 0 || !watch.query.filters.empty());
                if (!rows.has(row, idColumn) || mayLackIt)
                    all[i].mark.clear();
                else if (watch.id.empty() || watch.id == rows.text(row, idColumn))
                    all[i].changes.push_back({rows.document(row), rows.number(row, sinceColumn)});
            }
        }
        return mark;
    }

    std::string readWhole(const std::vector<Watch>& watches, const std::vector<size_t>& places,
                          std::vector<News>& all) {
        enum Column { idColumn, watchColumn = 3, markColumn };
        Json asked = Json::array();
        for (size_t place : places) {
            asked.push_back(described(watches[place].query));
            if (!watches[place].id.empty()) asked.back()["id"] = watches[place].id;
            all[place] = {true, {}, ""};
        }
        Rows rows = call("SELECT * FROM door.news($1)", {jsonText(asked)});
        std::string mark;
        for (int row = 0; row < rows.count(); ++row) {
            News& news = all[places.at(size_t(rows.number(row, watchColumn)))];
            if (rows.has(row, idColumn))
                news.documents.push_back(rows.document(row));
            else
                mark = news.mark = rows.text(row, markColumn);
        }
        return mark;
    }

    void readWanted(const std::vector<Watch>& watches, std::vector<News>& all) {
        Json paths = Json::array();
        std::map<std::string, size_t, std::less<>> places;
        for (size_t i = 0; i < watches.size(); ++i)
            for (const std::string& id : watches[i].wanted) {
                paths.push_back(watches[i].query.collection + "/" + id);
                places[paths.back()] = i;
            }
        if (paths.empty()) return;
        Rows rows = call("SELECT * FROM door.get($1)", {jsonText(paths)});
        for (int row = 0; row < rows.count(); ++row)
            all[places.at(std::string(rows.text(row, 3)))].documents.push_back(rows.document(row));
    }

    [[noreturn]] void broken(std::string why) {
        connection_.reset();
        throw std::runtime_error(why.substr(0, why.find('\n')));
    }

    // libpq by itself would wait for ever on a server that has frozen.
    PGresult* nextResult() {
        PGconn* connection = connection_.get();
        while (PQisBusy(connection)) {
            pollfd socket{PQsocket(connection), POLLIN, 0};
            if (poll(&socket, 1, int(longestSilence / 1ms)) == 0) {
                nextConnection_ = SteadyClock::now() + betweenConnections;
                broken("the server doesn't answer");
            }
            if (!PQconsumeInput(connection)) broken(PQerrorMessage(connection));
        }
        return PQgetResult(connection);
    }

    Rows answer(bool sent) {
        if (!sent) broken(PQerrorMessage(connection_.get()));
        Rows rows{{nextResult(), {}}};
        while (PGresult* more = nextResult()) PQclear(more);
        ExecStatusType status = PQresultStatus(rows.result.get());
        if (status == PGRES_TUPLES_OK || status == PGRES_COMMAND_OK) return rows;
        const char* state = PQresultErrorField(rows.result.get(), PG_DIAG_SQLSTATE);
        if (state && state == std::string_view("40001")) throw ChangedMeanwhile("changed meanwhile");
        const char* why = PQresultErrorField(rows.result.get(), PG_DIAG_MESSAGE_PRIMARY);
        throw CloudRefusal(why ? why : "the connection broke");
    }

    Rows call(const char* sql, const std::vector<std::string>& values) {
        connect();
        if (!prepared_.contains(sql)) answer(PQsendPrepare(connection_.get(), sql, sql, 0, nullptr));
        prepared_.insert(sql);
        return answer(postgres::ask(connection_, sql, values));
    }

    std::string address_, login_, mark_;
    postgres::Connection connection_;
    std::set<std::string_view> prepared_;
    SteadyClock::time_point nextConnection_;
    std::map<std::string, CloudDocument, std::less<>> ahead_;
};

}  // namespace

std::shared_ptr<CloudBackEnd> postgresCloud(std::string address) {
    return std::make_shared<PostgresCloud>(std::move(address));
}

}  // namespace engine
