// Lets thousands of games share a few connections to the server. One thread does it all, so nothing here may wait, or
// go on for as long as one player likes. Only connecting to the server takes place beside it.
#pragma once
#include <openssl/ssl.h>
#include <sys/epoll.h>

#include <chrono>
#include <deque>
#include <future>
#include <list>

#include "gateway/conversation.h"
#include "platform/doors/postgres.h"

namespace gateway {

using postgres::With;

struct Descriptor {
    explicit Descriptor(int number) : number(number) {}
    ~Descriptor();
    Descriptor(const Descriptor&) = delete;
    Descriptor& operator=(const Descriptor&) = delete;
    const int number;
};

// Waits for all sockets at once.
class Waiting {
  public:
    struct Socket {
        virtual ~Socket() = default;
        virtual void stir(uint32_t events) = 0;
    };

    void watch(int descriptor, uint32_t events, Socket& socket);
    void wait(std::chrono::milliseconds longest);

  private:
    Descriptor epoll_{makeEpoll()};
    static int makeEpoll();
};

class Gateway;

// The game at the other end of a socket. Nothing is said or heard before it is encrypted.
class Player : public Waiting::Socket {
  public:
    Player(Gateway& gateway, int descriptor);

    void stir(uint32_t events) override;
    void answer(const PGresult* result);
    void leave();

    Conversation talk;
    const Clock::time_point arrived = Clock::now();
    std::list<Player>::iterator place;

  private:
    void goOn();
    bool askForTls();
    bool did(int outcome);
    void hear();
    void say();

    Gateway& gateway_;
    Descriptor descriptor_;
    std::string request_;  // for encryption
    std::unique_ptr<SSL, With<SSL_free>> tls_;
    size_t said_ = 0;
    uint32_t awaited_ = EPOLLIN;
    bool isEncrypted_ = false, isGone_ = false;
};

// One of the connections to the server.
class Link : public Waiting::Socket {
  public:
    explicit Link(Gateway& gateway) : gateway_(gateway) { connect(); }

    void take();      // throws; waits until it is connected
    void comeBack();  // does neither
    std::string database() const { return PQdb(connection_.get()); }
    bool isUp() const { return bool(connection_); }
    bool isFree() const { return connection_ && !isBusy_; }
    bool isWriting() const { return isBusy_ && isWriting_; }
    void ask(Player& player);
    void forget(const Player& player);

    void stir(uint32_t events) override;

  private:
    void connect();
    void send();
    void lose();
    void endTurn();

    Gateway& gateway_;
    std::future<postgres::Connection> coming_;  // a machine that is lost doesn't even refuse
    postgres::Connection connection_;
    postgres::Result result_;
    Login* login_ = nullptr;    // whose other questions of that kind wait
    Player* player_ = nullptr;  // none once they have left
    struct {
        Clock::time_point at;
        std::string who;
        const char* what;
    } asked_;
    bool isBusy_ = false, isWriting_ = false;
};

class Gateway {
  public:
    struct Settings {
        std::string server, host, port, certificate, key;
        int links = 16;
    };

    explicit Gateway(const Settings& settings);  // throws
    void run();

  private:
    friend Player;
    friend Link;

    struct Entrance : Waiting::Socket {
        Entrance(Gateway& gateway, int descriptor) : gateway(gateway), descriptor(descriptor) {}
        void stir(uint32_t) override { gateway.letIn(descriptor.number); }
        Gateway& gateway;
        Descriptor descriptor;
    };

    void open(const Settings& settings);
    void letIn(int entrance);
    void welcome(Player& player);
    void remove(Player& player);
    bool hasTurn(const Player& player);
    void giveTurns();
    void complain(const std::string& why);
    void tidy();

    const std::string server_;
    std::string lastComplaint_;
    std::string database_;
    Waiting waiting_;
    std::unique_ptr<SSL_CTX, With<SSL_CTX_free>> tls_;
    std::list<Entrance> entrances_;
    std::list<Link> links_;
    Logins logins_;
    std::list<Player> newcomers_, players_, gone_;  // the first have yet to log in, in the order of their arrival
    std::deque<Player*> asking_;
    size_t mostPlayers_ = 0;
};

}  // namespace gateway
