// What one game says to the gateway, and what it is told: first who plays, then one question after the other. It knows
// nothing of sockets.
#pragma once
#include <libpq-fe.h>

#include <chrono>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "gateway/password_check.h"

namespace gateway {

struct Question {
    const char* sql;
    std::vector<std::string> values;
    bool writes() const { return std::string_view(sql).starts_with("SELECT door."); }  // the others read rows
};

// All that is ever asked of the server. A game asks in the same words, and for nothing else.
constexpr const char* askForPassword = "SELECT gateway.password_of($1)";
constexpr const char* questionsOfGames[] = {"SELECT * FROM door.get($1)",  "SELECT * FROM door.find($1)",
                                            "SELECT * FROM door.news($1)", "SELECT * FROM door.changes($1, $2)",
                                            "SELECT door.commit($1, $2)",  "SELECT door.take_id($1, $2)"};

using Clock = std::chrono::steady_clock;

// A player may be here with several devices, and has one question in work at a time, and one that writes.
struct Login {
    int games = 0;
    bool isRead = false, isWritten = false;
    Clock::time_point writesUntil{};  // if that took its share of their time
    bool& isServed(bool writing) { return writing ? isWritten : isRead; }
};
using Logins = std::map<std::string, Login, std::less<>>;  // all that were here since the start

class Conversation {
  public:
    Conversation(Logins& logins, std::string database) : logins_(logins), database_(std::move(database)) {}
    ~Conversation();
    Conversation(const Conversation&) = delete;
    Conversation& operator=(const Conversation&) = delete;

    void hear(std::string_view bytes);
    // To the question: its rows one by one, as nobody knows how many there are, and then how it ended.
    void answerRow(const PGresult* row);
    void answer(const PGresult* end);

    std::optional<Question> question;  // for the server; until it is answered, nothing more is heard
    std::string toSay;
    bool isOver = false;  // once that is said

    Login* login() const { return login_; }  // none until the password is checked
    const std::string& name() const { return name_; }
    const std::string& salt() const { return salt_; }  // of the password that was checked

  private:
    enum Step { greeting, lookUp, challenge, proof, playing };

    bool hearMessage();
    void greet(std::string_view message);
    void checkPassword(char kind, std::string_view message);
    void welcome();
    void play(char kind, std::string_view message);
    void bind(std::string_view message);
    void refuse(const char* state, const char* why);

    Logins& logins_;
    const std::string database_;
    Step step_ = greeting;
    std::string heard_, name_, salt_, answer_;
    std::unique_ptr<PasswordCheck> password_;
    std::optional<Question> bound_;
    Login* login_ = nullptr;
};

}  // namespace gateway
