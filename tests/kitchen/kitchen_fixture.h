// A restaurant's kitchen in which a test cooks with its finger, as a player would in a running level.
#pragma once
#include <gtest/gtest.h>

#include <cstdlib>
#include <sstream>

#include "core/save/progress_records.h"
#include "core/state/play_state.h"
#include "core/text_sound/sound_manager.h"
#include "kitchen/dustbin.h"
#include "kitchen/kitchen_items.h"
#include "kitchen/stations/cook_timer.h"
#include "kitchen/tap.h"
#include "kitchen/taps/tap_router.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"
#include "level/panels/level_start_panel.h"
#include "platform/doors/preferences.h"
#include "platform/draw/draw.h"
#include "platform/ui/input.h"
#include "steps.h"

// Boosters and tables, without a level's customers and header, and without rules.
struct KitchenTables : GameController {
    void onWake() override {
        instance = this;
        MyLevel = std::make_shared<LevelConfig>();
    }
    void onFrame() override {}
};

struct Kitchen {
    // `upgrade`: of all items, 0 to 2.
    explicit Kitchen(int restaurant, int upgrade = 2, int level = 100000) {
        Preferences::open(":memory:");
        Drawing::openOffscreen({1136, 640});
        auto& play = Scenes::root().add("PlayState").attach<AlwaysAliveScript>();
        play.SetCurrentTruckIndex(restaurant);
        play.SetThiscurrentLevel(level);
        auto& game = Scenes::root().add("Game").attach<KitchenTables>();
        game.ItemsData = loadItems(restaurant);
        for (auto& item : game.ItemsData) upgrades.AddNewItem(item.ItemID, upgrade);
        game.upgradeData = &upgrades;
        FoodHintCanvasScript::isGameStarted = true;
        Scenes::root().add("Bin").attach<ThrowInDustbin>();
        top = copyTemplate("TruckSpawner/" + std::to_string(restaurant));
        step(2);
        InputManager::RaiseOnSetInputButtonState(true);
    }
    ~Kitchen() {
        Scenes::root().destroyChildren();
        step();
    }

    // "VadaStorage", or "frypan-back 2" for the second of that name.
    Node& thing(const std::string& words) const {
        std::string name = words;
        int number = 1;
        if (size_t gap = words.rfind(' '); gap != words.npos && every(*top, words).empty())
            name = words.substr(0, gap), number = std::stoi(words.substr(gap));
        for (auto* node : every(*top, name))
            if (node->active() && --number == 0) return *node;
        throw std::runtime_error("there is no '" + words + "' to tap");
    }
    void tap(const std::string& words) const {
        Node& node = thing(words);
        Input::press(node.toWorld(node.rect().middle()));
        step();
        Input::release();
        step();
    }
    kitchen::Station& station(const std::string& name) const {
        return top->findBelow("Stations")->find(name)->need<kitchen::Station>();
    }
    // The codes on a station's plates that hold something, "12 14".
    std::string dishes(const std::string& name) const {
        std::string all;
        for (auto& plate : station(name).Plates)
            if (plate->node().active() && !plate->in("Idle")) all += (all.empty() ? "" : " ") + plate->node().name;
        return all;
    }
    // From now on taps are heard, see Audio::begun.
    static void listen() {
        if (!SoundManager::instance) copyTemplate("FirstScreenObjects/SoundManager", &Scenes::lasting());
        Scenes::root().add("Serving").attach<CustomerFoodServeHandle>();
        step();
    }
    static void seconds(float time) { step(int(time * 60)); }

    // With PICTURES set to a folder, leaves the picture there.
    static void picture(const std::string& name, ScreenShape shape = {}) {
        const char* folder = std::getenv("PICTURES");
        if (!folder) return;
        Drawing::resize(shape);
        step();
        EXPECT_TRUE(Drawing::save(std::string(folder) + "/" + name + ".png"));
    }

    UpgradeData upgrades;
    Node* top;

  private:
    static std::vector<Node*> every(Node& node, const std::string& name) {
        std::vector<Node*> all;
        for (Node* child : node.children()) {
            auto* router = child->get<TapRouter>();  // a plate is still called by its name while it bears a code
            if (child->name == name || (router && router->ThisObjectName == name)) all.push_back(child);
            for (Node* found : every(*child, name)) all.push_back(found);
        }
        return all;
    }
};
