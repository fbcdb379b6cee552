#include <gtest/gtest.h>

#include "platform/clock.h"
#include "platform/device.h"
#include "platform/preferences.h"
#include "platform/stand_in.h"

using namespace engine;

namespace {

// Measures real time, so the loop turns as often as it can until the seconds are over.
void pass(float seconds) {
    for (double end = realTime() + seconds; realTime() < end;) {
        advanceClocks();
        Routines::runPosted();
    }
}

template <class T>
T answerOf(Task<T> task) {
    while (!task.done()) pass(frameSeconds);
    return task.result();
}

}  // namespace

TEST(Device, IsWhatAScriptSays) {
    EXPECT_TRUE(Device::online() && Device::automaticTime() && !Device::tablet());
    for (auto words : {"offline", "tablet", "time manual", "api 31", "storage 50", "language fr-FR"})
        EXPECT_TRUE(steer("device", words)) << words;
    EXPECT_TRUE(!Device::online() && !Device::automaticTime() && Device::tablet());
    EXPECT_EQ(Device::apiLevel(), 31);
    EXPECT_EQ(Device::freeStorage(), 50);
    EXPECT_EQ(Device::language(), "fr-FR");
    steer("device", "iphone");
    EXPECT_EQ(Device::apiLevel(), 0);
    // Unknown words, a missing number and a number with a letter behind it are all refused.
    for (auto words : {"", "ofline", "api", "api many", "api 3x", "late"})
        EXPECT_FALSE(steer("device", words)) << words;
    EXPECT_FALSE(steer("devices", "offline"));
}

TEST(Device, AsksForAPermissionTwiceAtMost) {
    std::string permission(notificationPermission);
    EXPECT_FALSE(Device::allowed(permission));
    steer("device", "cancel");
    EXPECT_FALSE(answerOf(Device::ask(permission)));
    Preferences::removeAll();  // the device still knows
    EXPECT_FALSE(answerOf(Device::ask(permission)));
    steer("device", "succeed");
    // Two refusals are used up, so even a willing player isn't asked again; the way left is
    // through the settings.
    EXPECT_FALSE(answerOf(Device::ask(permission)));
    Device::openSettings(Device::Settings::notifications);
    pass(1);
    EXPECT_TRUE(Device::allowed(permission));
    EXPECT_TRUE(answerOf(Device::ask(permission)));
}
