/*
 * Tests the store that keeps settings under hashed names and as encrypted text. The first test
 * goes through SPrefs alone, the second checks the hash and the cipher beneath it, and the third
 * writes text straight into Preferences to see what SPrefs makes of it.
 */
#include "core/save/secure_store.h"

#include <gtest/gtest.h>

#include "core/save/cryptor.h"
#include "platform/doors/preferences.h"

using engine::Preferences;

TEST(SecureStore, KeepsKindsApart) {
    Preferences::open(":memory:");
    SPrefs::SetInt("coins", -3);
    EXPECT_EQ(SPrefs::GetInt("coins"), -3);
    EXPECT_EQ(SPrefs::GetString("coins", "none"), "none");
    EXPECT_TRUE(SPrefs::HasKey("coins"));
    SPrefs::SetBool("on", true);
    // The 0 is GetInt's default: a bool isn't found when asked for as an int.
    EXPECT_EQ(SPrefs::GetInt("on"), 0);
    EXPECT_TRUE(SPrefs::GetBool("on"));
    SPrefs::SetFloat("volume", 0.1f);
    EXPECT_EQ(SPrefs::GetFloat("volume"), 0.1f);
    SPrefs::SetString("name", "");
    EXPECT_EQ(SPrefs::GetString("name", "none"), "");
    for (auto key : {"coins", "on", "volume", "name"}) {
        SPrefs::DeleteKey(key);
        EXPECT_FALSE(SPrefs::HasKey(key));
    }
    EXPECT_EQ(SPrefs::GetInt("coins", 7), 7);
}

TEST(SecureStore, HidesNamesAndValues) {
    Preferences::open(":memory:");
    EXPECT_EQ(Cryptor::Hash("abc"), "a9993e364706816aba3e25717850c26c9cd0d89d");
    // The sizes fit padding to whole blocks of 16 bytes, written in Base64: 15 letters fill one
    // block, 24 characters, while 16 need a second, 32 bytes or 44 characters.
    for (auto [letters, stored] : {std::pair{1, 24}, {15, 24}, {16, 44}, {0, 0}}) {
        std::string text(letters, 'x'), cipher = Cryptor::Encrypt(text);
        EXPECT_EQ(cipher.size(), stored) << letters;
        EXPECT_EQ(Cryptor::Decrypt(cipher), text);
    }
}

TEST(SecureStore, UnreadableValuesGiveTheDefault) {
    Preferences::open(":memory:");
    SPrefs::SetInt("lives", 5);
    // The stored name is the hash of a prefix and the key, and the prefix differs by kind, as for
    // the volume below. Changing one would orphan the values already saved.
    std::string name = Cryptor::Hash("R7dmKw2Zlives");
    ASSERT_TRUE(Preferences::has(name));
    // The last two decrypt well but hold no int: one is a word, the other exceeds 32 bits.
    for (std::string damaged : {std::string(), std::string("?"), std::string("abcd"), std::string(24, 'A'),
                                Cryptor::Encrypt("five"), Cryptor::Encrypt("99999999999")}) {
        Preferences::set(name, damaged);
        EXPECT_EQ(SPrefs::GetInt("lives", 2), 2) << damaged;
        EXPECT_TRUE(SPrefs::HasKey("lives"));
    }
    for (auto [written, number] : {std::pair{"4", 4}, {"-4", -4}, {"\u22124", -4}}) {  // as some languages write it
        Preferences::set(name, Cryptor::Encrypt(written));
        EXPECT_EQ(SPrefs::GetInt("lives", 2), number);
    }
    // A decimal comma is read like a point.
    Preferences::set(Cryptor::Hash("c5NyGt9Bvolume"), Cryptor::Encrypt("0,5"));
    EXPECT_EQ(SPrefs::GetFloat("volume"), .5f);
}
