/*
 * Turns names into digests and values into Base64 text and back. Encrypt enciphers first and
 * encodes then, Decrypt undoes both in reverse order, and transform does the cipher's work for
 * both. The device key must have been loaded before the first value is handled; hashing needs no
 * key.
 */
#include "core/save/cryptor.h"

#include <openssl/evp.h>
#include <openssl/sha.h>

#include <memory>
#include <stdexcept>

#include "platform/doors/preferences.h"

static std::string transform(std::string_view text, bool encrypt) {
    const std::string& key = engine::Preferences::deviceKey();
    // The cipher gets only a pointer and reads 32 bytes from it, so a shorter key must not get
    // past this line.
    if (key.size() != 32) throw std::logic_error("saved values are used before the save is open");
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes: 5 bytes become 16, and 16 become 32. Both lengths are known only
    // after the final step, which also fails when the padding doesn't fit.
    std::string result(text.size() + 16, '\0');
    auto in = reinterpret_cast<const unsigned char*>(text.data());
    auto out = reinterpret_cast<unsigned char*>(result.data());
    auto keyBytes = reinterpret_cast<const unsigned char*>(key.data());
    int length = 0, rest = 0;
    if (!EVP_CipherInit_ex(cipher.get(), EVP_aes_256_ecb(), nullptr, keyBytes, nullptr, encrypt) ||
        !EVP_CipherUpdate(cipher.get(), out, &length, in, int(text.size())) ||
        !EVP_CipherFinal_ex(cipher.get(), out + length, &rest))
        throw std::runtime_error("a saved value can't be read with this device's key");
    result.resize(length + rest);
    return result;
}

std::string Cryptor::Hash(std::string_view text) {
    unsigned char digest[SHA_DIGEST_LENGTH];
    SHA1(reinterpret_cast<const unsigned char*>(text.data()), text.size(), digest);
    std::string hash;
    for (unsigned char byte : digest) {
        hash += "0123456789abcdef"[byte >> 4];
        hash += "0123456789abcdef"[byte & 15];
    }
    return hash;
}

std::string Cryptor::Encrypt(std::string_view plain) {
    if (plain.empty()) return {};
    std::string bytes = transform(plain, true);
    // For 16 bytes that is 24 characters and one for the zero, which the resize below cuts off
    // again.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // the library adds a zero
    text.resize(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                                reinterpret_cast<const unsigned char*>(bytes.data()), int(bytes.size())));
    return text;
}

std::string Cryptor::Decrypt(std::string_view cipher) {
    if (cipher.empty()) return {};
    std::string bytes(cipher.size(), '\0');
    int length = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                 reinterpret_cast<const unsigned char*>(cipher.data()), int(cipher.size()));
    if (length < 0) throw std::runtime_error("a saved value is damaged");
    int padding = cipher.ends_with("==") ? 2 : cipher.ends_with('=') ? 1 : 0;  // the library counts it as bytes
    // The 24 characters of 16 bytes end in "==" and decode to 18, of which 2 are taken off. Left
    // in, they would break the cipher's block length.
    bytes.resize(length - padding);
    return transform(bytes, false);
}
