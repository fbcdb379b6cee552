/*
 * Checks that saved preferences outlast closing, a killed process, damaged files, lost keys and a
 * full disk. A test opens the store in a folder of its own, writes, does some harm to the process,
 * the files or the disk, then opens the same folder again and compares. Preferences is one store
 * shared by the whole process, so files are closed before they are tampered with, and a process
 * that was writing must be gone before another opens them.
 */
#include "platform/doors/preferences.h"

#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "full_disk.h"
#include "platform/log.h"
#include "temporary_folder.h"

namespace fs = std::filesystem;
using namespace engine;

TEST(Preferences, AreThereAgainAfterAClose) {
    TemporaryFolder folder;
    Preferences::open(folder.path + "/new");
    std::string key = Preferences::deviceKey();
    EXPECT_EQ(key.size(), 32u);
    // The length is given because the text holds a zero byte, at which a plain C string would end.
    // It counts bytes: é takes two in UTF-8, which makes 17.
    std::string odd("nul\0 and ' and é", 17);
    Preferences::set("a", "1");
    Preferences::set("a", "2");
    Preferences::set("odd", odd);
    Preferences::set("empty", "");
    Preferences::set("gone", "1");
    Preferences::commit();
    // Comes after the commit, so the removal reaches the file through close alone.
    Preferences::remove("gone");
    Preferences::close();
    EXPECT_FALSE(Preferences::has("a"));

    Preferences::open(folder.path + "/new");
    EXPECT_EQ(Preferences::get("a"), "2");
    EXPECT_EQ(Preferences::get("odd"), odd);
    EXPECT_EQ(Preferences::get("empty"), "");
    EXPECT_FALSE(Preferences::has("gone"));
    EXPECT_EQ(Preferences::deviceKey(), key);
    // The key is readable and writable for its owner and nobody else.
    EXPECT_EQ(fs::status(folder.path + "/new/device.key").permissions(),
              fs::perms::owner_read | fs::perms::owner_write);

    Preferences::removeAll();
    Preferences::set("b", "3");
    Preferences::close();
    Preferences::open(folder.path + "/new");
    EXPECT_FALSE(Preferences::has("a"));
    EXPECT_EQ(Preferences::get("b"), "3");
}

// A child writes the same number under many keys in every frame until it is killed; the save must hold one whole frame,
// and none older than the last that was known to be finished.
TEST(Preferences, AKillLosesAtMostTheLastFrame) {
    TemporaryFolder folder;
    // Shared memory lets the parent see the child's counter after the fork; an ordinary variable
    // would be copied. Anonymous mappings start zeroed, so the counter begins at 0.
    auto* finished = static_cast<std::atomic<int>*>(
        mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    int before = 0;
    for (int round = 0; round < 12; ++round) {
        pid_t child = fork();
        if (child == 0) {
            Preferences::open(folder.path);
            // Continues above the last saved number, so a frame from an earlier round cannot pass
            // for a new one. The loop has no end, which keeps the child from running on into the
            // parent's part.
            for (int frame = before + 1;; ++frame) {
                for (int key = 0; key < 40; ++key) Preferences::set("key" + std::to_string(key), std::to_string(frame));
                Preferences::commit();
                *finished = frame;
            }
        }
        while (*finished < before + 5 + round) usleep(200);
        // Each round lets more frames finish first, 5 beyond the saved one in round 0 and 16 in
        // round 11, so that the kill falls at varying moments.
        kill(child, SIGKILL);
        // The child must be gone before the parent opens the same files.
        waitpid(child, nullptr, 0);

        Preferences::open(folder.path);
        std::string frame = Preferences::get("key0").value();
        for (int key = 0; key < 40; ++key) EXPECT_EQ(Preferences::get("key" + std::to_string(key)), frame);
        before = std::stoi(frame);
        // The counter moves after the commit, so a kill between the two leaves the save one ahead,
        // for instance 9 against 8. A smaller number would mean that a finished frame was lost.
        EXPECT_GE(before, *finished);
        Preferences::close();
    }
}

TEST(Preferences, ADamagedFileIsPutAside) {
    std::string logged;
    setLogHook([&](LogLevel, std::string_view line) { logged += line; });
    TemporaryFolder folder;
    std::string file = folder.path + "/preferences.db";
    auto spoil = [&](const std::string& content, size_t at) {
        // Opening for both reading and writing keeps the rest of the file, where writing alone
        // would empty it. The temporary stream closes at the end of the statement, so the bytes
        // are on file before the next open.
        std::fstream(file, std::ios::in | std::ios::out | std::ios::binary).seekp(at) << content;
    };
    int aside = 0;
    for (int damage = 0; damage < 4; ++damage) {
        Preferences::open(folder.path);
        // 500 values of 100 bytes make over 50,000 bytes, so the stretch from 5000 to 8000 spoiled
        // below lies inside the file.
        for (int i = 0; i < 500; ++i) Preferences::set(std::to_string(i), std::string(100, 'x'));
        Preferences::close();
        if (damage == 0) spoil("this is no save at all", 0);
        if (damage == 1) spoil(std::string(3000, 'z'), 5000);
        if (damage == 2) fs::resize_file(file, fs::file_size(file) / 2);
        // An existing but empty file counts as damaged too, not as a new save.
        if (damage == 3) fs::resize_file(file, 0);
        logged.clear();
        Preferences::open(folder.path);
        EXPECT_FALSE(Preferences::has("1")) << damage;
        // The number grows with each damaged file, from 1 to 4, so earlier ones are not
        // overwritten.
        EXPECT_TRUE(fs::exists(file + ".damaged" + std::to_string(++aside)));
        EXPECT_NE(logged.find("preferences.db is damaged"), logged.npos) << logged;
    }
}

TEST(Preferences, RefusesAFolderWhereNothingCanBeKept) {
    TemporaryFolder folder;
    std::ofstream(folder.path + "/file") << "x";
    // A folder cannot be made below a plain file, so this fails whatever rights the test runs
    // with.
    EXPECT_THROW(Preferences::open(folder.path + "/file/save"), std::runtime_error);
}

TEST(Preferences, ASaveOutlivesOneOfItsTwoKeysAndIsPutAsideWholeWithoutBoth) {
    // An empty string stands for a missing key file, "broken" for one of the wrong length, and 32
    // letters for one that has the right length but the wrong content.
    for (std::string key : {std::string(), std::string("broken"), std::string(32, 'a')}) {
        TemporaryFolder folder;
        const std::string keyFile = folder.path + "/device.key", spareKey = keyFile + ".spare";
        auto spoil = [&](const std::string& file) {
            fs::remove(file);
            if (!key.empty()) std::ofstream(file) << key;
        };
        Preferences::open(folder.path);
        Preferences::set("coins", "900");
        const std::string rightKey = Preferences::deviceKey();
        // Spoils one key at a time. Opening must also repair the spoiled one from the other:
        // otherwise the second turn would find both broken and lose the coins.
        for (const std::string& file : {keyFile, spareKey}) {
            Preferences::close();
            spoil(file);
            Preferences::open(folder.path);
            EXPECT_FALSE(Preferences::wasPutAside());
            EXPECT_EQ(Preferences::get("coins"), "900");
            EXPECT_EQ(Preferences::deviceKey(), rightKey);
        }
        Preferences::close();
        spoil(keyFile), spoil(spareKey);
        Preferences::open(folder.path);
        EXPECT_TRUE(Preferences::wasPutAside());
        EXPECT_FALSE(Preferences::has("coins"));
        // A spoiled key file is kept beside the save it belonged to; where the key was missing
        // there is nothing to keep.
        EXPECT_EQ(fs::exists(folder.path + "/preferences.db.damaged1.key"), !key.empty());
        Preferences::close();

        // Putting the old save back with its right key must bring the coins back, which proves
        // that it was set aside unchanged.
        fs::rename(folder.path + "/preferences.db.damaged1", folder.path + "/preferences.db");
        std::ofstream(keyFile) << rightKey;
        Preferences::open(folder.path);
        EXPECT_EQ(Preferences::get("coins"), "900");
        Preferences::close();
    }
}

TEST(Preferences, ADamagedMarkOfTheKeyCostsNothingElse) {
    TemporaryFolder folder;
    Preferences::open(folder.path);
    Preferences::set("coins", "900");
    // These entries lie in the same store as the player's values. They are spoiled one after the
    // other, with a reopening between.
    for (const char* mark : {"device/key", "device/key again"}) {
        Preferences::set(mark, "damaged");
        Preferences::close();
        Preferences::open(folder.path);
        EXPECT_EQ(Preferences::get("coins"), "900") << mark;
    }
}

TEST(Preferences, AFullDiskIsToldOnceAndNothingIsLostWhenThereIsRoomAgain) {
    TemporaryFolder folder;
    Preferences::open(folder.path);
    int told = 0;
    Preferences::writingFailed.add([&] { ++told; });
    setLogHook([](LogLevel, std::string_view) {});
    Preferences::set("won", "7");
    {
        const FullDisk disk;
        // Every commit reports the failure by its result, but the signal fires for the first
        // alone, so the player is not told in each frame.
        for (int frame = 0; frame < 3; ++frame) EXPECT_FALSE(Preferences::commit());
    }
    EXPECT_EQ(told, 1);

    // Nothing is set again after the disk has room, so the value must have been held since the
    // failed commits and written by this opening.
    Preferences::open(folder.path);
    EXPECT_EQ(Preferences::get("won"), "7");
}
