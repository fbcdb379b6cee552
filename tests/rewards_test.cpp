// Rewards on their way to the player: all of a hand-out arrives, once, whatever happens meanwhile.
#include <gtest/gtest.h>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "platform/device.h"
#include "platform/input.h"
#include "platform/preferences.h"
#include "shell/hud/side_panel.h"
#include "shell/rewards/reward_chest.h"
#include "shell/rewards/reward_pipeline.h"
#include "steps.h"

namespace {

// Shows a reward chest from its drop to the end of the flight, with game time moved on by hand.
// The scene defined here supplies the canvas and the rewards template, and the fixture loads it by
// name, so the two strings must match. A test hands out rewards through the pipeline, waits, opens
// the chest, claims the contents and waits again, taking pictures between these steps.
const SceneDefinition place{"Rewards test", [](Node& scene) {
                                scene.attach<Screen>().node().attach<Plain>(Color::hex(0x8fc7b0));
                                copyTemplate("UI/CommonCanvas", &scene);
                                copyTemplate("UI/Rewards", &scene);
                            }};

struct Rewards : testing::Test {
    Rewards() {
        Preferences::open(":memory:");
        Drawing::openOffscreen({});
        copyTemplate("FirstScreenObjects/Database", &Scenes::lasting());
        copyTemplate("IAPCanvas/SideDiamondCanvas");
        Scenes::load("Rewards test");
        step(5);
        MyDB::SETDATA(DBKeys::GameTotalCoins, 100);
        MyDB::SETDATA(DBKeys::GameTotalDiamonds, 10);
    }
    static int saved(const char* key) { return MyDB::GetIntData(key); }
    // Time counts in whole steps of a sixtieth of a second, with a fraction dropped: 1.5 seconds
    // become 90 steps.
    static void wait(float seconds) { step(int(seconds * 60)); }
    static RewardSpriteController& pipeline() { return *RewardSpriteController::instance; }
    static RedChestGifter& chest() { return *pipeline().eventRewardBoxManagerClone; }
    static void give(RewardBoxType box, std::vector<RewardDataType> rewards, std::function<void(bool)> collected = {},
                     bool ad = false) {
        pipeline().GenerateSpecifieRewardsList(box, rewards, true, std::move(collected), ad, "Treasure!");
    }
    // With PICTURES set to a folder, leaves the picture there.
    static void picture(const std::string& name) {
        // Without PICTURES nothing is drawn or checked here. With it, "chest_open" yields
        // chest_open.png, chest_open_tablet.png and chest_open_wide.png.
        const char* folder = std::getenv("PICTURES");
        if (!folder) return;
        for (auto [suffix, shape] : {std::pair("", ScreenShape{1136, 640}), {"_tablet", {1024, 768}}, {"_wide", {1600, 720}}}) {
            Drawing::resize(shape);
            Drawing::draw();
            EXPECT_TRUE(Drawing::save(std::string(folder) + "/" + name + suffix + ".png"));
        }
        // Puts the default shape back, so that the steps after a picture don't run in the last
        // shape of the loop.
        Drawing::resize({});
    }
};

const std::vector<RewardDataType> treasure = {{RewardType::Coin, 1500, {}}, {RewardType::Diamond, 25, {}}, {RewardType::MagicBooster, 2, {}}};

}  // namespace

TEST_F(Rewards, Looks) {
    give(RewardBoxType::Common, treasure, {}, true);
    wait(.3f);
    picture("chest_drops");
    wait(1.4f);
    picture("chest_waits");
    // The chest is opened 1.7 seconds after the hand-out; the next three pictures fall .6, .95 and
    // 2.45 seconds after this click.
    chest().OpenClick();
    wait(.6f);
    picture("chest_strains");
    wait(.35f);
    picture("chest_bursts");
    wait(1.5f);
    picture("chest_open");
    chest().ClaimReward();
    wait(.75f);
    picture("chest_flight");
    wait(.6f);
    picture("chest_landing");
    wait(4);
    picture("chest_gone");
}
