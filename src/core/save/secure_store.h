// The one gate to the values the game keeps on the device. Keys are hashed and values enciphered before they are
// written. Each kind of value has entries of its own: an int under a key is no text under that key. A missing or
// unreadable value reads as the caller's default.
#pragma once
#include <string>
#include <string_view>

class SPrefs {
  public:
    static void SetString(std::string_view key, std::string_view value);
    static std::string GetString(std::string_view key, std::string_view defaultValue = {});
    static void SetInt(std::string_view key, int value);
    static int GetInt(std::string_view key, int defaultValue = 0);
    static void SetFloat(std::string_view key, float value);
    static float GetFloat(std::string_view key, float defaultValue = 0);
    static void SetBool(std::string_view key, bool value);
    static bool GetBool(std::string_view key, bool defaultValue = false);

    static bool HasKey(std::string_view key);     // under any kind
    static void DeleteKey(std::string_view key);  // under every kind
    static void DeleteAll();
    static void Save();  // writes to disk now
};
