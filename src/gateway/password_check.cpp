/*
 * Plays the server's half of the exchange and keeps its state between two calls. The constructor
 * cuts the stored secret into its parts, challenge makes the nonce and starts said_, and verdict
 * completes said_ and checks the proof over it, so challenge has to come first. Malformed messages
 * throw NotAGame, while a wrong password gives an empty string.
 */
#include "gateway/password_check.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>
#include <openssl/sha.h>

#include <algorithm>

#include "gateway/messages.h"

namespace gateway {
namespace {

constexpr size_t nonceSize = 18;

const uint8_t* raw(std::string_view bytes) { return reinterpret_cast<const uint8_t*>(bytes.data()); }
uint8_t* raw(std::string& bytes) { return reinterpret_cast<uint8_t*>(bytes.data()); }

std::string encoded(std::string_view bytes) {
    // EVP_EncodeBlock also writes a closing zero, hence the extra byte: 18 bytes become 24
    // characters, so 25 are reserved and the resize drops the last.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(size_t(EVP_EncodeBlock(raw(text), raw(bytes), int(bytes.size()))));
    return text;
}

// "" for anything but base64.
std::string decoded(std::string_view text) {
    std::string bytes(text.size() / 4 * 3, '\0');
    if (text.size() % 4 || EVP_DecodeBlock(raw(bytes), raw(text), int(text.size())) != int(bytes.size())) return "";
    // EVP_DecodeBlock counts padding as zero bytes, so each '=' at the end takes one off: 44
    // characters give 33 bytes, and one '=' leaves the 32 of a SHA-256 key.
    bytes.resize(bytes.size() -
                 size_t(std::ranges::count(text.substr(text.size() - std::min<size_t>(text.size(), 2)), '=')));
    return bytes;
}

std::string signature(std::string_view key, std::string_view text) {
    std::string made(SHA256_DIGEST_LENGTH, '\0');
    HMAC(EVP_sha256(), key.data(), int(key.size()), raw(text), text.size(), raw(made), nullptr);
    return made;
}

std::string random(size_t size) {
    std::string made(size, '\0');
    if (RAND_bytes(raw(made), int(size)) != 1) throw std::runtime_error("no random numbers");
    return made;
}

// Takes away "x=value" and the comma behind it.
std::string_view take(std::string_view& list, char name) {
    if (list.size() < 2 || list[0] != name || list[1] != '=') throw NotAGame("not a proof of a password");
    const size_t end = std::min(list.find(','), list.size());
    std::string_view value = list.substr(2, end - 2);
    list.remove_prefix(std::min(end + 1, list.size()));
    return value;
}

}  // namespace

PasswordCheck::PasswordCheck(const std::string& kept) {
    // Each position is one past its separator, and the -1 below leaves the separator out: with
    // SCRAM-SHA-256$4096: in front, rounds is 14 and salt 19, which cuts out the four characters
    // 4096.
    const size_t rounds = kept.find('$') + 1, salt = kept.find(':') + 1, stored = kept.find('$', salt) + 1,
                 server = kept.find(':', stored) + 1;
    rounds_ = kept.substr(rounds, salt - rounds - 1);
    salt_ = kept.substr(salt, stored - salt - 1);
    storedKey_ = decoded(std::string_view(kept).substr(stored, server - stored - 1));
    serverKey_ = decoded(std::string_view(kept).substr(server));
}

std::string PasswordCheck::challenge(std::string_view greeting) {
    header_ = greeting.substr(0, 3);  // whether the game could also bind the proof to the certificate
    if (header_ != "n,," && header_ != "y,,") throw NotAGame("not a proof of a password");
    greeting.remove_prefix(header_.size());
    said_ = std::string(greeting) + ",";
    take(greeting, 'n');  // the login stands in an earlier message
    const std::string_view nonce = take(greeting, 'r');
    if (nonce.empty() || !greeting.empty()) throw NotAGame("not a proof of a password");
    nonce_ = std::string(nonce) + encoded(random(nonceSize));
    const std::string answer = "r=" + nonce_ + ",s=" + salt_ + ",i=" + rounds_;
    said_ += answer + ",";
    return answer;
}

std::string PasswordCheck::verdict(std::string_view proof) {
    // Must run before take shortens proof. The game signs everything up to its proof, since that
    // can't cover itself.
    said_ += proof.substr(0, proof.rfind(",p="));
    if (take(proof, 'c') != encoded(header_) || take(proof, 'r') != nonce_) throw NotAGame("not a proof of a password");
    std::string clientKey = decoded(take(proof, 'p'));
    if (clientKey.size() != SHA256_DIGEST_LENGTH || storedKey_.size() != SHA256_DIGEST_LENGTH) return "";
    // The proof is the client key xor this signature, so the same xor brings the key back, and its
    // SHA-256 has to equal the stored key.
    std::ranges::transform(clientKey, signature(storedKey_, said_), clientKey.begin(), std::bit_xor<char>());
    std::string key(SHA256_DIGEST_LENGTH, '\0');
    SHA256(raw(clientKey), clientKey.size(), raw(key));
    if (CRYPTO_memcmp(key.data(), storedKey_.data(), key.size()) != 0) return "";
    return "v=" + encoded(signature(serverKey_, said_));
}

}  // namespace gateway
