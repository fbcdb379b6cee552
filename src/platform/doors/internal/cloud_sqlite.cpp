// The cloud as one file that all games on a machine share, with no rules of access. Writers take turns, so the number
// of a write tells its place in time: rows carry it, deleted ones stay as empty markers, and the news are the rows
// above a listener's last number.
#include <filesystem>
#include <set>
#include <thread>

#include "platform/doors/internal/cloud_back_end.h"
#include "platform/doors/internal/cloud_documents.h"
#include "platform/doors/internal/sqlite.h"
#include "platform/json.h"

namespace engine {
namespace {

// Handed to SQLite as its busy timeout: a statement that finds the file locked by another game
// keeps trying this long before it throws.
constexpr int patience = 10'000;  // milliseconds

// A damaged row must not spoil an index or a query.
std::string valueOf(const std::string& field) { return "iif(json_valid(body), body ->> '$." + field + "', NULL)"; }

// Expects the columns id, body and version in this order, so every SELECT passed to it must name
// them so. The id is copied, because a row's text lasts only until the next step.
CloudDocument documentOf(Sqlite::Row row) { return {std::string(row.text(0)), readFields(row.text(1)), row.number(2)}; }

// Each call opens the file when it first needs it. Whatever reads a value and then writes by it
// does both inside one writing transaction, so no other game can get in between.
class SqliteCloud : public CloudBackEnd {
  public:
    explicit SqliteCloud(std::string file) : file_(std::move(file)) {}

    void connect() override {
        if (db_) return;
        if (auto folder = std::filesystem::path(file_).parent_path(); !folder.empty())
            std::filesystem::create_directories(folder);
        // Kept in a local until the tables stand. If a step throws, db_ stays empty and the next
        // call begins again from the start.
        auto db = std::make_unique<Sqlite>(file_, patience);
        // Must come before the transaction, as SQLite can't change to this journal mode inside
        // one.
        useWriteAheadLog(*db);
        db->run("PRAGMA synchronous = NORMAL");
        // Games that start together take turns here. The later ones find the tables and the name
        // already made and leave both as they are.
        db->transaction(true, [&] {
            db->run(
                "CREATE TABLE IF NOT EXISTS documents (collection TEXT NOT NULL, id TEXT NOT NULL, body TEXT NOT NULL,"
                " version INTEGER NOT NULL, PRIMARY KEY (collection, id))");
            // Serves the search in newsOf: one collection, and in it the versions above a mark.
            db->run("CREATE INDEX IF NOT EXISTS news ON documents (collection, version)");
            // Makes a table of a single row that holds 0. Later openings leave it alone, so the
            // count goes on from where it was.
            db->run("CREATE TABLE IF NOT EXISTS writes AS SELECT 0 AS last");
            // Games know a cloud again by its name, whatever its file is called.
            db->run(
                "INSERT OR IGNORE INTO documents VALUES"
                " ('UpdateVersionRoot', 'Cloud', json_object('Name', hex(randomblob(16))), 0)");
        });
        db_ = std::move(db);
    }

    // A document that doesn't exist comes back with null fields, while a row whose body can't be
    // read as fields throws.
    CloudDocument get(const std::string& path) override {
        connect();
        bool damaged = false;
        CloudDocument document = read(DocumentPath(path), &damaged);
        if (damaged) throw DamagedDocument();
        return document;
    }

    std::vector<CloudDocument> find(const CloudQuery& query) override {
        prepareFor(query);
        return select(query);
    }

    // If a condition names version 7 and another game has since written the document as 8, nothing
    // is written and the answer is false. A failed condition is no error: the transaction still
    // ends normally, only empty.
    bool commit(const CloudBatch& batch, const std::vector<Unchanged>& conditions, int64_t deviceTime) override {
        connect();
        bool holds = true;
        db_->transaction(true, [&] {
            for (const Unchanged& it : conditions) holds = holds && read(DocumentPath(it.path)).version == it.version;
            if (holds) write(batch, deviceTime);
        });
        return holds;
    }

    int64_t takeId(const std::string& path, const std::string& field) override {
        connect();
        int64_t id = 0;
        // Reading and raising the number under one write lock keeps two games from getting the
        // same id. With 5 stored, 5 is handed out and 6 kept. A damaged document throws out of get
        // and rolls this back.
        db_->transaction(true, [&] {
            id = get(path).number(field, 1);
            write(CloudBatch().merge(path, {{field, id + 1}}), 0);
        });
        return id;
    }

    std::vector<News> news(const std::vector<Watch>& watches) override {
        // Done ahead of the transaction, since making an index writes and what follows should only
        // read.
        for (const Watch& watch : watches) prepareFor(watch.query);
        std::vector<News> all;
        // One transaction shows one state of the file, so the mark and the rows belong together. A
        // write that lands meanwhile has a higher number and is found next time.
        db_->transaction(false, [&] {
            std::string mark = std::to_string(db_->number("SELECT last FROM writes"));
            for (const Watch& watch : watches) {
                // The count is one for the whole file. An equal mark means that nobody wrote
                // anything, so the watch needs no query; a write to another collection changes the
                // mark but may bring no documents.
                all.push_back(watch.mark == mark ? News{} : newsOf(watch));
                all.back().mark = mark;
                // These are read at every call, even when the mark hasn't moved.
                for (const std::string& id : watch.wanted)
                    all.back().documents.push_back(read(DocumentPath(watch.query.collection + "/" + id)));
            }
        });
        return all;
    }

    float secondsBetweenNews(bool) const override { return 0.05f; }

  private:
    // Of games that open a new file at the same moment, SQLite turns away all but one without waiting.
    static void useWriteAheadLog(Sqlite& db) {
        // Makes 51 tries with 50 pauses of 20 ms between them, so the pauses add up to a second
        // before the failure is passed on.
        for (int tries = 50;; --tries) {
            try {
                return db.run("PRAGMA journal_mode = WAL");
            } catch (const Sqlite::Failure& failure) {
                if (failure.damaged() || tries == 0) throw;
                std::this_thread::sleep_for(std::chrono::milliseconds(20));
            }
        }
    }

    // Removed documents have an empty body and are passed over, so they look like ones that never
    // were. The key allows one row at most, hence the stop after the first.
    CloudDocument read(const DocumentPath& path, bool* damaged = nullptr) {
        CloudDocument document{path.id, nullptr};
        db_->each("SELECT id, body, version FROM documents WHERE collection = ? AND id = ? AND body != ''",
                  {path.collection, path.id}, [&](Sqlite::Row row) {
                      document = documentOf(row);
                      if (damaged) *damaged = !document.fields;
                      return false;
                  });
        return document;
    }

    // Call it only inside a writing transaction: the count and the rows must change together. All
    // rows of a batch get the same version, such as 42 when the last was 41.
    void write(const CloudBatch& batch, int64_t now) {
        db_->run("UPDATE writes SET last = last + 1");
        int64_t version = db_->number("SELECT last FROM writes");
        for (const CloudBatch::Write& write : batch.writes) {
            DocumentPath path(write.path);
            std::string body;
            // A removal leaves the body empty but still takes the new version, by which listeners
            // learn of it. Other kinds build on the present fields, including what an earlier
            // write of this batch put there.
            if (write.kind != CloudBatch::Write::remove)
                body = storedText(written(read(path).fields.get(), write, now));
            db_->run("REPLACE INTO documents VALUES (?, ?, ?, ?)", {path.collection, path.id, body, version});
        }
    }

    // A field gets its index when a query first leads with it.
    void prepareFor(const CloudQuery& query) {
        connect();
        // The first filter leads, or the first order if there is no filter or it is a `contains`,
        // which select leaves out of the SQL. A filter on `level` ordered by `score` gets an index
        // on `level`.
        std::string field = query.orders.empty() ? "" : query.orders[0];
        if (!query.filters.empty() && query.filters[0].kind != CloudQuery::Filter::contains)
            field = query.filters[0].field;
        if (field.empty() || indexed_.contains(field)) return;
        // SQLite uses an index on an expression only where the query has the same expression, so
        // this and select both take it from valueOf.
        db_->run("CREATE INDEX IF NOT EXISTS by_" + field + " ON documents (collection, " + valueOf(field) + ")");
        indexed_.insert(field);
    }

    // SQL narrows and orders the rows; their types have the last word.
    std::vector<CloudDocument> select(const CloudQuery& query) {
        // The text holds places instead of values, so queries of the same shape share one prepared
        // statement.
        std::string sql = "SELECT id, body, version FROM documents WHERE collection = ?";
        Sqlite::Values values{query.collection};
        for (const CloudQuery::Filter& filter : query.filters) {
            if (filter.kind == CloudQuery::Filter::equal) {
                sql += " AND " + valueOf(filter.field) + " = ?";
                values.push_back(filter.text);
            } else if (filter.kind == CloudQuery::Filter::greater) {
                sql += " AND " + valueOf(filter.field) + " > ?";
                values.push_back(filter.number);
            }
        }
        sql += " ORDER BY ";
        // Highest first. Rows without the field give NULL, which SQLite puts last when descending,
        // and equal ones follow by id.
        for (const std::string& field : query.orders) sql += valueOf(field) + " DESC, ";
        // The plus keeps SQLite from walking the whole collection by id where an index has the few that are wanted.
        sql += "+id";
        std::vector<CloudDocument> found;
        db_->each(sql, values, [&](Sqlite::Row row) {
            if (CloudDocument document = documentOf(row); matches(query, document)) found.push_back(document);
            // The limit is counted here and not in the SQL, because matches may still drop rows
            // that the SQL let through. Zero or less means no limit.
            return query.most <= 0 || std::ssize(found) < query.most;
        });
        return found;
    }

    News newsOf(const Watch& watch) {
        // A watch on one document gets it anew whenever the file's mark has moved. The empty mark
        // here and below is filled in by news.
        if (!watch.id.empty()) return {true, {read(DocumentPath(watch.query.collection + "/" + watch.id))}, ""};
        News news;
        if (!watch.mark.empty())
            db_->each("SELECT id, body, version FROM documents WHERE collection = ? AND version > ? ORDER BY version",
                      {watch.query.collection, int64_t(std::stoll(watch.mark))}, [&](Sqlite::Row row) {
                          news.documents.push_back(documentOf(row));
                          return true;
                      });
        // A first look needs the whole answer. So does a limited one after a change: when one of
        // the best ten goes, the eleventh moves up though its own row is unchanged. Otherwise the
        // changed rows of the collection go out unfiltered, removed ones among them.
        if (watch.mark.empty() || (watch.query.most > 0 && !watch.patient && !news.documents.empty()))
            return {true, select(watch.query), ""};
        return news;
    }

    std::string file_;
    std::unique_ptr<Sqlite> db_;
    // Spares repeated statements within this object only; what other games have indexed is covered
    // by IF NOT EXISTS.
    std::set<std::string> indexed_;
};

}  // namespace

std::shared_ptr<CloudBackEnd> sqliteCloud(std::string file) { return std::make_shared<SqliteCloud>(std::move(file)); }

}  // namespace engine
