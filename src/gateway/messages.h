// The messages between games and a server, as PostgreSQL's protocol 3 lays them out: a letter, the length, numbers with
// the highest byte first, texts that end with a zero.
#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>

namespace gateway {

struct NotAGame : std::runtime_error {  // no game sends that
    using std::runtime_error::runtime_error;
};

class Reader {
  public:
    explicit Reader(std::string_view bytes) : rest_(bytes) {}

    std::string_view bytes(size_t count) {
        if (count > rest_.size()) throw NotAGame("a message ends too early");
        std::string_view taken = rest_.substr(0, count);
        rest_.remove_prefix(count);
        return taken;
    }
    uint32_t number(size_t size) {
        uint32_t value = 0;
        for (char it : bytes(size)) value = value << 8 | uint8_t(it);
        return value;
    }
    std::string_view text() {
        std::string_view taken = bytes(rest_.find('\0') + 1);  // 0 where there is none
        if (taken.empty()) throw NotAGame("a text doesn't end");
        return taken.substr(0, taken.size() - 1);
    }
    std::string_view all() { return bytes(rest_.size()); }

  private:
    std::string_view rest_;
};

// Appends itself to what is to be sent, and its length once it is complete.
class Message {
  public:
    Message(std::string& out, char kind) : out_(out), start_(out.size() + 1) {
        out += kind;
        number(0, lengthSize);
    }
    ~Message() {
        const size_t length = out_.size() - start_;
        for (size_t i = 0; i < lengthSize; ++i) out_[start_ + i] = byteOf(length, lengthSize - i);
    }
    Message(const Message&) = delete;
    Message& operator=(const Message&) = delete;

    Message& number(size_t value, size_t size) {
        for (; size > 0; --size) out_ += byteOf(value, size);
        return *this;
    }
    Message& bytes(std::string_view value) {
        out_ += value;
        return *this;
    }
    Message& text(std::string_view value) {
        out_ += value;
        out_ += '\0';
        return *this;
    }

  private:
    static constexpr size_t lengthSize = 4;
    static char byteOf(size_t value, size_t place) { return char(value >> (place - 1) * 8); }  // the last is 1

    std::string& out_;
    size_t start_;
};

}  // namespace gateway
