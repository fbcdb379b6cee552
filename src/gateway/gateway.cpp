#include "gateway/gateway.h"

#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <openssl/err.h>
#include <sys/epoll.h>
#include <sys/resource.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <csignal>
#include <iostream>
#include <utility>

#include "gateway/messages.h"

namespace gateway {
namespace {

using namespace std::chrono_literals;

constexpr auto longestLogin = 10s, betweenTidying = 1s, worthNoting = 1s, longestWrite = 1s, mostAhead = 5s;
constexpr auto beat = 500ms, shortestWrite = 20ms, betweenTurns = 20ms;
constexpr int shareOfTime = 5;  // a fifth, for who writes all the time
constexpr size_t mostNewcomers = 2000, otherDescriptors = 100;
constexpr size_t requestSize = 8;  // for encryption: the length and one of these
constexpr uint32_t tlsRequest = 80877103, kerberosRequest = 80877104;
constexpr size_t heardAtOnce = 16384, saidAtOnce = 1 << 18;  // a TLS record; what others can wait for
constexpr const char* sayWhoAsks = "SELECT gateway.speak_for($1, $2)";

void set(int descriptor, int level, int option, int value) {
    setsockopt(descriptor, level, option, &value, sizeof value);
}

}  // namespace

Descriptor::~Descriptor() { close(number); }

int Waiting::makeEpoll() { return epoll_create1(EPOLL_CLOEXEC); }

void Waiting::watch(int descriptor, uint32_t events, Socket& socket) {
    epoll_event event{events, {&socket}};
    if (epoll_ctl(epoll_.number, EPOLL_CTL_MOD, descriptor, &event) != 0)
        epoll_ctl(epoll_.number, EPOLL_CTL_ADD, descriptor, &event);
}

void Waiting::wait(std::chrono::milliseconds longest) {
    std::array<epoll_event, 256> events;
    const int count = epoll_wait(epoll_.number, events.data(), int(events.size()), int(longest.count()));
    for (int i = 0; i < count; ++i) static_cast<Socket*>(events[size_t(i)].data.ptr)->stir(events[size_t(i)].events);
}

// ------------------------------------------------------------------ A player

Player::Player(Gateway& gateway, int descriptor)
    : talk(gateway.logins_, gateway.database_), gateway_(gateway), descriptor_(descriptor) {
    set(descriptor, IPPROTO_TCP, TCP_NODELAY, 1);
    // Who has lost the network, or doesn't read, is let go after half a minute.
    set(descriptor, SOL_SOCKET, SO_KEEPALIVE, 1);
    set(descriptor, IPPROTO_TCP, TCP_KEEPIDLE, 30);
    set(descriptor, IPPROTO_TCP, TCP_KEEPINTVL, 10);
    set(descriptor, IPPROTO_TCP, TCP_USER_TIMEOUT, 30'000);
}

void Player::stir(uint32_t events) {
    if (isGone_) return;
    if (events & (EPOLLERR | EPOLLHUP)) return leave();
    ERR_clear_error();
    if (!tls_ && !askForTls()) return;
    if (!isEncrypted_) isEncrypted_ = did(SSL_accept(tls_.get()));
    if (isEncrypted_ && talk.toSay.empty() && !talk.question) hear();
    goOn();
}

// Says what there is to say, and then waits for what comes next.
void Player::goOn() {
    if (isGone_) return;
    if (!talk.toSay.empty()) say();
    if (isGone_) return;
    if (talk.toSay.empty() && talk.isOver) return leave();
    uint32_t events = 0;
    if (!talk.toSay.empty())
        events = EPOLLOUT;
    else if (!talk.question)
        events = EPOLLIN;
    if (!isEncrypted_ && SSL_want_write(tls_.get())) events = EPOLLOUT;
    if (events != awaited_) gateway_.waiting_.watch(descriptor_.number, awaited_ = events, *this);
}

// True once it has. The request is read to its last byte and no further: what follows belongs to the encryption.
bool Player::askForTls() {
    std::array<char, requestSize> bytes;
    const ssize_t count = recv(descriptor_.number, bytes.data(), requestSize - request_.size(), 0);
    if (count <= 0) {
        if (count == 0 || errno != EAGAIN) leave();
        return false;
    }
    request_.append(bytes.data(), size_t(count));
    if (request_.size() < requestSize) return false;
    Reader reader(request_);
    const uint32_t length = reader.number(4), request = reader.number(4);
    request_.clear();
    const bool isTls = request == tlsRequest;
    if (length != requestSize || (!isTls && request != kerberosRequest) ||
        send(descriptor_.number, isTls ? "S" : "N", 1, MSG_NOSIGNAL) != 1) {
        leave();
        return false;
    }
    if (!isTls) return false;
    tls_.reset(SSL_new(gateway_.tls_.get()));
    if (!tls_ || SSL_set_fd(tls_.get(), descriptor_.number) != 1) leave();
    return !isGone_;
}

// False when it has to be tried again later.
bool Player::did(int outcome) {
    if (outcome > 0) return true;
    const int why = SSL_get_error(tls_.get(), outcome);
    if (why != SSL_ERROR_WANT_READ && why != SSL_ERROR_WANT_WRITE) leave();
    return false;
}

void Player::hear() {
    std::array<char, heardAtOnce> bytes;
    const int count = SSL_read(tls_.get(), bytes.data(), int(bytes.size()));
    if (!did(count)) return;
    const bool wasKnown = talk.login();
    talk.hear({bytes.data(), size_t(count)});
    if (!wasKnown && talk.login()) gateway_.welcome(*this);
    if (talk.question) gateway_.asking_.push_back(this);
}

void Player::say() {
    const int count =
        SSL_write(tls_.get(), talk.toSay.data() + said_, int(std::min(talk.toSay.size() - said_, saidAtOnce)));
    if (!did(count)) return;
    said_ += size_t(count);
    if (said_ < talk.toSay.size()) return;
    said_ = 0;
    talk.toSay.clear();
    talk.toSay.shrink_to_fit();
}

void Player::answer(const PGresult* result) {
    talk.answer(result);
    if (talk.question) gateway_.asking_.push_back(this);
    ERR_clear_error();
    goOn();
}

void Player::leave() {
    if (isGone_) return;
    isGone_ = true;
    if (isEncrypted_ && talk.isOver) SSL_shutdown(tls_.get());
    gateway_.remove(*this);
}

// ------------------------------------------------------------------ A connection to the server

namespace {

postgres::Connection connected(const std::string& address) {
    postgres::Connection connection = postgres::connect(address);
    auto check = [&](bool fine) {
        if (!fine) throw std::runtime_error(PQerrorMessage(connection.get()));
    };
    check(PQstatus(connection.get()) == CONNECTION_OK);
    auto prepare = [&](const char* sql) {
        const postgres::Result done(PQprepare(connection.get(), sql, sql, 0, nullptr));
        check(PQresultStatus(done.get()) == PGRES_COMMAND_OK);
    };
    prepare(sayWhoAsks);
    prepare(askForPassword);
    for (const char* sql : questionsOfGames) prepare(sql);
    check(PQsetnonblocking(connection.get(), 1) == 0 && PQenterPipelineMode(connection.get()) == 1);
    return connection;
}

}  // namespace

// All who write without end begin on the beat, and rest for longer than they have written. Meanwhile their documents
// stay as they are for others who want to change them, however far away those are, or however slow the server is.
static Clock::time_point lastBeat() {
    const Clock::time_point now = Clock::now();
    return now - now.time_since_epoch() % beat;
}

void Link::connect() { coming_ = std::async(std::launch::async, connected, gateway_.server_); }

void Link::take() {
    connection_ = coming_.get();
    gateway_.waiting_.watch(PQsocket(connection_.get()), EPOLLIN, *this);
}

void Link::comeBack() {
    if (connection_ || coming_.wait_for(0s) != std::future_status::ready) return;
    try {
        take();
    } catch (const std::exception& why) {
        gateway_.complain(why.what());
        connect();
    }
}

// The player's name and the question go together, and the name holds until both are done.
void Link::ask(Player& player) {
    isBusy_ = true;
    player_ = &player;
    const Question& question = *player.talk.question;
    isWriting_ = question.writes();
    login_ = player.talk.login();
    if (login_) login_->isServed(isWriting_) = true;
    asked_ = {Clock::now(), player.talk.login() ? player.talk.name() : "", question.sql};
    if (postgres::ask(connection_, sayWhoAsks, {asked_.who, player.talk.salt()}) &&
        postgres::ask(connection_, question.sql, question.values) && PQpipelineSync(connection_.get()))
        send();
    else
        lose();
}

void Link::send() {
    const int left = PQflush(connection_.get());
    if (left < 0) return lose();
    gateway_.waiting_.watch(PQsocket(connection_.get()), left ? EPOLLIN | EPOLLOUT : EPOLLIN, *this);
}

void Link::stir(uint32_t events) {
    if (!connection_) return;
    if (!PQconsumeInput(connection_.get())) return lose();
    if (events & EPOLLOUT) send();
    while (isBusy_ && PQstatus(connection_.get()) == CONNECTION_OK && !PQisBusy(connection_.get())) {
        postgres::Result result(PQgetResult(connection_.get()));
        if (!result) {  // the end of one of the two
            PQsetSingleRowMode(connection_.get());
            continue;
        }
        if (PQresultStatus(result.get()) == PGRES_SINGLE_TUPLE) {
            if (player_) player_->talk.answerRow(result.get());
            continue;
        }
        if (PQresultStatus(result.get()) != PGRES_PIPELINE_SYNC) {
            if (!result_ || PQresultStatus(result_.get()) != PGRES_FATAL_ERROR) result_ = std::move(result);
            continue;
        }
        isBusy_ = false;
        const auto answer = std::move(result_);
        endTurn();
        const std::chrono::duration<double> taken = Clock::now() - asked_.at;
        if (taken > worthNoting)
            std::cerr << taken.count() << " s for \"" << asked_.who << "\": " << asked_.what << std::endl;
        if (Player* player = std::exchange(player_, nullptr)) player->answer(answer.get());
    }
    if (connection_ && PQstatus(connection_.get()) != CONNECTION_OK) lose();
}

// With the server's work: whoever doesn't read an answer makes nobody wait.
void Link::endTurn() {
    if (!login_) return;
    login_->isServed(isWriting_) = false;
    const auto taken = std::clamp<Clock::duration>(Clock::now() - asked_.at, shortestWrite, longestWrite);
    if (isWriting_) login_->writesUntil = std::max(login_->writesUntil, lastBeat()) + taken * shareOfTime;
    login_ = nullptr;
}

void Link::forget(const Player& player) {
    if (player_ == &player) player_ = nullptr;
}

// Whether the question was still carried out, nobody knows, so its game is left without an answer, too.
void Link::lose() {
    gateway_.complain(PQerrorMessage(connection_.get()));
    connection_.reset();
    connect();
    result_.reset();
    endTurn();
    isBusy_ = false;
    if (Player* player = std::exchange(player_, nullptr)) player->leave();
}

// ------------------------------------------------------------------ All together

Gateway::Gateway(const Settings& settings) : server_(settings.server), tls_(SSL_CTX_new(TLS_server_method())) {
    std::signal(SIGPIPE, SIG_IGN);
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    files.rlim_cur = files.rlim_max;
    setrlimit(RLIMIT_NOFILE, &files);
    mostPlayers_ = files.rlim_cur - otherDescriptors;

    if (!postgres::optionsIn(server_)) throw std::runtime_error("the server's address can't be read");
    for (int i = 0; i < settings.links; ++i) links_.emplace_back(*this);
    for (Link& link : links_) link.take();
    database_ = links_.front().database();

    SSL_CTX_set_min_proto_version(tls_.get(), TLS1_2_VERSION);
    SSL_CTX_set_options(tls_.get(), SSL_OP_NO_RENEGOTIATION | SSL_OP_NO_TICKET);
    SSL_CTX_set_num_tickets(tls_.get(), 0);
    // As much as libpq takes at once. What it left of a longer record would wait unseen while the game waits for it.
    SSL_CTX_set_max_send_fragment(tls_.get(), 8192);
    SSL_CTX_set_session_cache_mode(tls_.get(), SSL_SESS_CACHE_OFF);
    SSL_CTX_set_mode(tls_.get(),
                     SSL_MODE_RELEASE_BUFFERS | SSL_MODE_ENABLE_PARTIAL_WRITE | SSL_MODE_ACCEPT_MOVING_WRITE_BUFFER);
    // Otherwise libssl reads on for as long as somebody has nothing to say but that the keys change.
    SSL_CTX_clear_mode(tls_.get(), SSL_MODE_AUTO_RETRY);
    if (SSL_CTX_use_certificate_chain_file(tls_.get(), settings.certificate.c_str()) != 1 ||
        SSL_CTX_use_PrivateKey_file(tls_.get(), settings.key.c_str(), SSL_FILETYPE_PEM) != 1)
        throw std::runtime_error("the certificate or its key can't be read");
    open(settings);
}

void Gateway::open(const Settings& settings) {
    addrinfo wanted{}, *found = nullptr;
    wanted.ai_flags = AI_PASSIVE;
    wanted.ai_socktype = SOCK_STREAM;
    const char* host = settings.host.empty() ? nullptr : settings.host.c_str();
    if (getaddrinfo(host, settings.port.c_str(), &wanted, &found) != 0) found = nullptr;
    const std::unique_ptr<addrinfo, With<freeaddrinfo>> addresses(found);
    for (const addrinfo* it = found; it; it = it->ai_next) {
        const int number = socket(it->ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
        if (number < 0) continue;  // this machine doesn't have both kinds of addresses
        Entrance& entrance = entrances_.emplace_back(*this, number);
        set(number, SOL_SOCKET, SO_REUSEADDR, 1);
        if (it->ai_family == AF_INET6) set(number, IPPROTO_IPV6, IPV6_V6ONLY, 1);
        if (bind(number, it->ai_addr, it->ai_addrlen) == 0 && listen(number, SOMAXCONN) == 0)
            waiting_.watch(number, EPOLLIN, entrance);
        else
            entrances_.pop_back();
    }
    if (entrances_.empty()) throw std::runtime_error("port " + settings.port + " can't be opened");
}

void Gateway::run() {
    for (Clock::time_point next; true;) {
        waiting_.wait(asking_.empty() ? betweenTidying : betweenTurns);
        gone_.clear();
        giveTurns();
        if (Clock::now() < next) continue;
        next = Clock::now() + betweenTidying;
        tidy();
    }
}

void Gateway::letIn(int entrance) {
    const int number = accept4(entrance, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
    if (number < 0) return;
    Player& player = newcomers_.emplace_back(*this, number);
    player.place = std::prev(newcomers_.end());
    if (newcomers_.size() + players_.size() > mostPlayers_)
        player.leave();
    else
        waiting_.watch(number, EPOLLIN, player);
    if (newcomers_.size() > mostNewcomers) newcomers_.front().leave();
}

void Gateway::welcome(Player& player) { players_.splice(players_.end(), newcomers_, player.place); }

// It stays until nothing that is going on can still reach it.
void Gateway::remove(Player& player) {
    std::erase(asking_, &player);
    for (Link& link : links_) link.forget(player);
    gone_.splice(gone_.end(), player.talk.login() ? players_ : newcomers_, player.place);
}

// Writes get half of the connections: while a standby is lost they wait, and players still read and log in.
bool Gateway::hasTurn(const Player& player) {
    const Question& question = *player.talk.question;
    Login* login = player.talk.login();
    if (question.writes() && (size_t(std::ranges::count_if(links_, &Link::isWriting)) * 2 >= links_.size() ||
                              login->writesUntil > lastBeat() + mostAhead))
        return false;
    return !login || !login->isServed(question.writes());
}

// Who has waited longest comes first.
void Gateway::giveTurns() {
    for (Link& link : links_) {
        if (!link.isFree()) continue;
        const auto next = std::ranges::find_if(asking_, [this](Player* it) { return hasTurn(*it); });
        if (next == asking_.end()) return;
        Player& player = **next;
        asking_.erase(next);
        link.ask(player);
    }
}

// All connections to the server mostly fail for the same reason, and again every second.
void Gateway::complain(const std::string& why) {
    if (why != std::exchange(lastComplaint_, why)) std::cerr << why;
}

void Gateway::tidy() {
    while (!newcomers_.empty() && newcomers_.front().arrived < Clock::now() - longestLogin) newcomers_.front().leave();
    for (Link& link : links_) link.comeBack();
    // Games notice at once that nobody answers.
    while (!asking_.empty() && std::ranges::none_of(links_, &Link::isUp)) asking_.front()->leave();
    gone_.clear();
}

}  // namespace gateway
