/*
 * Runs SQL on one connection. Everything goes through each, which prepares a statement or finds it
 * by its text, binds the values, steps through the rows and resets it. Since equal texts share a
 * statement, a callback must not run the very text that is calling it. Result codes pass through
 * check, which turns failures into exceptions.
 */
#include "platform/doors/internal/sqlite.h"

#include <sqlite3.h>

namespace engine {

// Failure keeps only the low byte of a code, so the extended kinds of these two count as well.
bool Sqlite::Failure::damaged() const { return code == SQLITE_CORRUPT || code == SQLITE_NOTADB; }

std::string_view Sqlite::Row::text(int column) const {
    // The text is fetched before its length, as SQLite may convert the value on the way. NULL
    // becomes an empty view.
    auto text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
    return text ? std::string_view(text, sqlite3_column_bytes(statement, column)) : std::string_view();
}
int64_t Sqlite::Row::number(int column) const { return sqlite3_column_int64(statement, column); }

// SQLite refuses to close while statements remain. They are declared after the connection and so
// are released before it.
void Sqlite::Close::operator()(sqlite3* db) const { sqlite3_close(db); }
void Sqlite::Close::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

Sqlite::Sqlite(const std::string& file, int patience) {
    sqlite3* opened = nullptr;
    int code = sqlite3_open(file.c_str(), &opened);
    // SQLite usually gives a handle even when opening fails. It is owned before the check, which
    // takes the message from it and may throw.
    db_.reset(opened);
    check(code);
    sqlite3_busy_timeout(opened, patience);
}

void Sqlite::check(int code) {
    if (code != SQLITE_OK && code != SQLITE_DONE && code != SQLITE_ROW) throw Failure(code, sqlite3_errmsg(db_.get()));
}

void Sqlite::each(const std::string& sql, const Values& values, const std::function<bool(Row)>& goesOn) {
    auto& kept = statements_[sql];
    // A text that failed to prepare leaves an empty entry, so the next call tries it again.
    if (!kept) {
        sqlite3_stmt* made = nullptr;
        check(sqlite3_prepare_v2(db_.get(), sql.c_str(), -1, &made, nullptr));
        kept.reset(made);
    }
    sqlite3_stmt* statement = kept.get();
    // Also runs after an early stop or a throw; an unfinished SELECT would otherwise keep its read
    // lock.
    std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> resetAfterwards(statement, sqlite3_reset);
    int index = 0;
    for (const auto& value : values) {
        // An empty view may have a null pointer, which would bind NULL instead of empty text.
        // Texts aren't copied, so they must last until the stepping ends.
        if (auto* text = std::get_if<std::string_view>(&value))
            check(sqlite3_bind_text(statement, ++index, text->empty() ? "" : text->data(), int(text->size()),
                                    SQLITE_STATIC));
        else
            check(sqlite3_bind_int64(statement, ++index, std::get<int64_t>(value)));
    }
    int code = sqlite3_step(statement);
    while (code == SQLITE_ROW && goesOn({statement})) code = sqlite3_step(statement);
    check(code);
}

void Sqlite::run(const std::string& sql, const Values& values) {
    each(sql, values, [](Row) { return true; });
}

int64_t Sqlite::number(const std::string& sql, const Values& values) {
    int64_t first = 0;
    each(sql, values, [&](Row row) {
        first = row.number(0);
        return false;
    });
    return first;
}

void Sqlite::transaction(bool writes, const std::function<void()>& work) {
    run(writes ? "BEGIN IMMEDIATE" : "BEGIN");
    try {
        work();
        run("COMMIT");
    } catch (...) {
        if (!sqlite3_get_autocommit(db_.get())) run("ROLLBACK");  // after some failures SQLite has done so itself
        throw;
    }
}

}  // namespace engine
