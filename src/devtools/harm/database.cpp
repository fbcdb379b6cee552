/*
 * Runs one SQL statement on a file and returns its rows, with NULL as an empty text. A statement
 * that can't be prepared, say because its table isn't there yet, gives no rows rather than an
 * error.
 */
#include "devtools/harm/database.h"

#include <sqlite3.h>

#include <memory>

std::vector<std::vector<std::string>> harm::askDatabase(const std::filesystem::path& file, const std::string& sql,
                                                        const std::vector<std::string>& values) {
    std::vector<std::vector<std::string>> rows;
    // sqlite3_open() would create a missing file.
    if (!std::filesystem::exists(file)) return rows;
    sqlite3* opened = nullptr;
    sqlite3_open(file.c_str(), &opened);
    const std::unique_ptr<sqlite3, decltype(&sqlite3_close)> database(opened, sqlite3_close);
    sqlite3_busy_timeout(opened, 1000);
    sqlite3_stmt* prepared = nullptr;
    sqlite3_prepare_v2(opened, sql.c_str(), -1, &prepared, nullptr);
    // Declared after the database and so finalized before it: sqlite3_close() refuses while a
    // statement is left.
    const std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> statement(prepared, sqlite3_finalize);
    if (!statement) return rows;
    for (int i = 0; i < int(values.size()); ++i)
        sqlite3_bind_text(prepared, i + 1, values[size_t(i)].data(), int(values[size_t(i)].size()), SQLITE_STATIC);
    while (sqlite3_step(prepared) == SQLITE_ROW) {
        rows.emplace_back();
        for (int column = 0; column < sqlite3_column_count(prepared); ++column) {
            auto text = reinterpret_cast<const char*>(sqlite3_column_text(prepared, column));
            rows.back().emplace_back(text ? text : "");
        }
    }
    return rows;
}
