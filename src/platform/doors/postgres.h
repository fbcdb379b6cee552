// What the game and the gateway share when they talk to a PostgreSQL server.
#pragma once
#include <libpq-fe.h>

#include <memory>
#include <string>
#include <vector>

namespace postgres {

template <auto release>
struct With {
    void operator()(auto* it) const { release(it); }
};

using Connection = std::unique_ptr<PGconn, With<PQfinish>>;
using Result = std::unique_ptr<PGresult, With<PQclear>>;
using Options = std::unique_ptr<PQconninfoOption, With<PQconninfoFree>>;

// None when the address can't be read. What libpq says of such a one would show its password.
inline Options optionsIn(const std::string& address) { return Options(PQconninfoParse(address.c_str(), nullptr)); }

// The server has to prove by its certificate who it is, unless the address asks for something else.
inline Connection connect(const std::string& address) {
    // The address comes last, and so has the last word.
    const char* keys[] = {"sslmode", "connect_timeout", "tcp_user_timeout", "client_encoding", "dbname", nullptr};
    const char* values[] = {"verify-full", "5", "15000", "UTF8", address.c_str(), nullptr};
    return Connection(PQconnectdbParams(keys, values, true));
}

// A statement is prepared with its own text for a name. False when the question can't be sent.
inline bool ask(const Connection& connection, const char* sql, const std::vector<std::string>& values) {
    std::vector<const char*> texts;
    for (const std::string& value : values) texts.push_back(value.c_str());
    return PQsendQueryPrepared(connection.get(), sql, int(texts.size()), texts.data(), nullptr, nullptr, 0);
}

}  // namespace postgres
