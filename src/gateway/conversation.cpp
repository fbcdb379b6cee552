/*
 * Plays the server's side of the PostgreSQL protocol for one game, from the login to its
 * questions. hear gathers bytes and takes out one whole message at a time, and step_ decides which
 * handler gets it. A handler writes its reply to toSay or sets question. While a question is set,
 * no further message is taken: the caller passes its rows to answerRow and its end to answer,
 * which then goes on with what was heard meanwhile. A refusal sets isOver, and that ends the
 * hearing for good.
 */
#include "gateway/conversation.h"

#include <algorithm>
#include <utility>

#include "gateway/messages.h"

namespace gateway {
namespace {

constexpr int mostGamesOfALogin = 4;
constexpr size_t longestGreeting = 2000, letterAndLength = 5, longestAnswer = 16 << 20;
constexpr size_t longestWrite = 2 << 20;     // a document of 1 MB, and what is written with it
constexpr size_t longestSearch = 512 << 10;  // thousands of players by their ids
// The major version stands in the upper 16 bits and the minor one, 0, in the lower.
constexpr uint32_t version3 = 3 << 16;
enum Authentication { passed = 0, methods = 10, goOn = 11, lastWord = 12 };
constexpr std::string_view method = "SCRAM-SHA-256", removedPlayer = "28000";

// Each field is a letter and its text, and the empty text closes the list. libpq may have no state
// or message for an error, so both can be null.
void sayError(std::string& out, const char* severity, const char* state, const char* why) {
    Message(out, 'E')
        .text(std::string("S") + severity)
        .text(std::string("V") + severity)
        .text(std::string("C") + (state ? state : "XX000"))
        .text(std::string("M") + (why ? why : ""))
        .text("");
}

void sayColumns(std::string& out, const PGresult* rows) {
    Message message(out, 'T');
    const int columns = PQnfields(rows);
    message.number(size_t(columns), 2);
    for (int column = 0; column < columns; ++column)
        message.text(PQfname(rows, column))
            .number(0, 4)  // of no table
            .number(0, 2)
            .number(PQftype(rows, column), 4)
            .number(size_t(PQfsize(rows, column)), 2)
            .number(size_t(PQfmod(rows, column)), 4)
            .number(0, 2);  // as text
}

void sayRow(std::string& out, const PGresult* row) {
    Message message(out, 'D');
    const int columns = PQnfields(row);
    message.number(size_t(columns), 2);
    for (int column = 0; column < columns; ++column) {
        const auto length = size_t(PQgetlength(row, 0, column));
        // A null has the length -1 and no bytes after it, which keeps it apart from an empty text
        // of length 0.
        if (PQgetisnull(row, 0, column))
            message.number(size_t(-1), 4);
        else
            message.number(length, 4).bytes({PQgetvalue(row, 0, column), length});
    }
}

}  // namespace

// login_ is set only where the game is counted, so a conversation that ended before that takes
// nothing off.
Conversation::~Conversation() {
    if (login_) --login_->games;
}

void Conversation::hear(std::string_view bytes) {
    heard_ += bytes;
    try {
        while (!question && !isOver && hearMessage()) {}
    } catch (const NotAGame& why) { refuse("08P01", why.what()); }
    // Gives the memory of a long message back, so that a game that is quiet doesn't hold it.
    if (heard_.empty()) heard_.shrink_to_fit();
}

// Takes one message off the front of heard_. False means that the rest of it hasn't come yet.
bool Conversation::hearMessage() {
    const size_t letter = step_ == greeting ? 0 : 1;  // the first message has none
    if (heard_.size() < letterAndLength) return false;
    // The length counts its own four bytes but not the letter: a message without content has
    // length 4 and takes 5 bytes. It is checked before the rest has come, so nothing too long is
    // gathered first.
    const size_t length = Reader(std::string_view(heard_).substr(letter)).number(4);
    if (length < 4 || length > (step_ == playing ? longestWrite : longestGreeting))
        throw NotAGame("the message is too long");
    if (heard_.size() < letter + length) return false;
    const std::string_view message = std::string_view(heard_).substr(letter + 4, length - 4);
    if (step_ == greeting)
        greet(message);
    else if (step_ == playing)
        play(heard_[0], message);
    else
        checkPassword(heard_[0], message);
    // The message is a view into heard_, so its bytes may go only when the handler is done with
    // them.
    heard_.erase(0, letter + length);
    return true;
}

void Conversation::refuse(const char* state, const char* why) {
    sayError(toSay, "FATAL", state, why);
    isOver = true;
}

// ------------------------------------------------------------------ Who plays

void Conversation::greet(std::string_view message) {
    Reader reader(message);
    if (reader.number(4) != version3) throw NotAGame("only protocol 3.0 is spoken here");
    std::string database;
    // Names and values take turns until an empty name. Those that aren't needed here are read
    // past.
    for (std::string_view key = reader.text(); !key.empty(); key = reader.text()) {
        const std::string_view value = reader.text();
        if (key == "user") name_ = value;
        if (key == "database") database = value;
    }
    if (database != database_) return refuse("3D000", "there is no such database");
    step_ = lookUp;
    question = {askForPassword, {name_}};
}

// Serves the steps challenge and proof. During lookUp no message gets here, as the open question
// holds it back.
void Conversation::checkPassword(char kind, std::string_view message) {
    if (kind != 'p') throw NotAGame("a password is missing");
    Reader reader(message);
    if (step_ == challenge) {
        if (reader.text() != method) throw NotAGame("there is no such method");
        const std::string answer = password_->challenge(reader.bytes(reader.number(4)));
        Message(toSay, 'R').number(goOn, 4).bytes(answer);
        step_ = proof;
        return;
    }
    const std::string verdict = password_->verdict(reader.all());
    if (verdict.empty()) return refuse("28P01", "the name or the password is wrong");
    Message(toSay, 'R').number(lastWord, 4).bytes(verdict);
    welcome();
}

void Conversation::welcome() {
    Login& login = logins_[name_];
    // Checked before anything is counted, so a fifth device is refused without changing the four
    // that play.
    if (login.games == mostGamesOfALogin) return refuse("53300", "this login plays on too many devices");
    // Entries of a std::map stay in place when others are added, so the pointer holds.
    login_ = &login;
    ++login.games;
    step_ = playing;
    // The salt has to be copied before the password check is let go.
    salt_ = password_->salt();
    password_.reset();
    Message(toSay, 'R').number(passed, 4);
    Message(toSay, 'S').text("client_encoding").text("UTF8");
    Message(toSay, 'Z').bytes("I");
}

// ------------------------------------------------------------------ What is asked

// A game prepares a question with its text for a name; here they are all prepared already.
void Conversation::play(char kind, std::string_view message) {
    Reader reader(message);
    if (kind == 'P') {
        const std::string_view name = reader.text(), sql = reader.text();
        // Nothing is kept under the name, and bind looks the question up by it, so the name has to
        // be the question's own text.
        if (name != sql || std::ranges::find(questionsOfGames, sql) == std::end(questionsOfGames))
            return refuse("42501", "no game asks that");
        Message(toSay, '1');
    } else if (kind == 'B') {
        bind(message);
    } else if (kind == 'E' && bound_) {
        // Leaves bound_ empty, as no question is open while messages are heard. A second 'E'
        // without a new 'B' is therefore refused below. The 'S' after it waits until the answer is
        // there.
        question.swap(bound_);
    } else if (kind == 'S') {
        Message(toSay, 'Z').bytes("I");
    } else if (kind == 'X') {
        isOver = true;
    } else if (kind != 'D') {  // what the columns are is told in any case
        refuse("42501", "no game asks that");
    }
}

void Conversation::bind(std::string_view message) {
    Reader reader(message);
    const std::string_view portal = reader.text(), sql = reader.text();
    const auto* known = std::ranges::find(questionsOfGames, sql);
    if (!portal.empty() || known == std::end(questionsOfGames)) return refuse("42501", "no game asks that");
    // A count of 0 is fine, as text is the protocol's default.
    for (uint32_t formats = reader.number(2); formats > 0; --formats)
        if (reader.number(2) != 0) throw NotAGame("values come as texts");
    bound_ = {*known, {}};
    // hearMessage couldn't know yet what is asked and let through up to 2 MB; only questions that
    // write may be that long.
    if (!bound_->writes() && message.size() > longestSearch) throw NotAGame("the message is too long");
    for (uint32_t values = reader.number(2); values > 0; --values) {
        const std::string_view value = reader.bytes(reader.number(4));
        if (value.find('\0') != value.npos) throw NotAGame("a text has no zeros");
        bound_->values.emplace_back(value);
    }
}

// What is too long is let go as it comes: it would have to wait here for however slow a reader.
void Conversation::answerRow(const PGresult* row) {
    if (step_ == lookUp) {
        password_ = std::make_unique<PasswordCheck>(PQgetvalue(row, 0, 0));
        return;
    }
    // Stops only once the limit is passed, so the size stays above it and answer can tell. At most
    // one row more than 16 MB is held.
    if (answer_.size() > longestAnswer) return;
    if (answer_.empty()) sayColumns(answer_, row);
    sayRow(answer_, row);
}

void Conversation::answer(const PGresult* end) {
    // Has to be cleared first, or hear at the end would take no message.
    question.reset();
    const std::string rows = std::exchange(answer_, {});
    const ExecStatusType status = PQresultStatus(end);
    const bool isRefused = status != PGRES_TUPLES_OK && status != PGRES_COMMAND_OK;
    if (step_ == lookUp) {
        // Without a row there is no password_, even if the question itself went well.
        if (isRefused || !password_) return refuse("28000", "nobody can log in now");
        Message(toSay, 'R').number(methods, 4).text(method).text("");
        step_ = challenge;
    } else if (isRefused) {
        const char *state = PQresultErrorField(end, PG_DIAG_SQLSTATE),
                   *why = PQresultErrorField(end, PG_DIAG_MESSAGE_PRIMARY);
        if (state && state == removedPlayer) return refuse(state, why);  // the name may be somebody else's soon
        // Unlike a refusal this leaves the conversation open, and the game may ask again.
        sayError(toSay, "ERROR", state, why);
    } else if (rows.size() > longestAnswer) {
        sayError(toSay, "ERROR", "54000", "the answer is too long");
    } else {
        // The 'B' is confirmed only now, together with its rows.
        Message(toSay, '2');
        // Without rows answerRow never told the columns, so they are taken from the end.
        if (rows.empty()) sayColumns(toSay, end);
        toSay += rows;
        Message(toSay, 'C').text(PQcmdStatus(const_cast<PGresult*>(end)));
    }
    hear("");  // what came meanwhile
}

}  // namespace gateway
