// How saved values are hidden from curious eyes: hashed names, enciphered contents. Only the secure store uses it.
#pragma once
#include <string>
#include <string_view>

struct Cryptor {
    static std::string Hash(std::string_view text);  // SHA-1, 40 lower-case hexadecimal digits
    // AES-256 with this device's key, as Base64. "" stays "".
    static std::string Encrypt(std::string_view plain);
    static std::string Decrypt(std::string_view cipher);  // throws on a text that is none of ours
};
