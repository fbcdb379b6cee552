// One SQLite file. Statements are prepared once; every call throws what went wrong.
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace engine {

class Sqlite {
  public:
    struct Failure : std::runtime_error {
        int code;
        Failure(int code, const std::string& what) : std::runtime_error(what), code(code & 0xff) {}
        bool damaged() const;
    };
    struct Row {
        sqlite3_stmt* statement;
        std::string_view text(int column) const;  // until the next row
        int64_t number(int column) const;
    };
    using Values = std::vector<std::variant<std::string_view, int64_t>>;

    Sqlite(const std::string& file, int patience);  // milliseconds for which it waits for another process
    void run(const std::string& sql, const Values& values = {});
    int64_t number(const std::string& sql, const Values& values = {});  // the first of the answer, or 0
    void each(const std::string& sql, const Values& values, const std::function<bool(Row)>& goesOn);
    // Commits after `work`, or rolls back when that throws. One that writes keeps other writers out from its start.
    void transaction(bool writes, const std::function<void()>& work);

  private:
    void check(int code);
    struct Close {
        void operator()(sqlite3* db) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    std::unique_ptr<sqlite3, Close> db_;
    std::unordered_map<std::string, std::unique_ptr<sqlite3_stmt, Close>> statements_;
};

}  // namespace engine
