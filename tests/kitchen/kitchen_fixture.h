// A restaurant's kitchen in which a test cooks with its finger, as a player would in a running level.
#pragma once
#include <gtest/gtest.h>

#include <cstdlib>
#include <sstream>

#include "core/save/progress_records.h"
#include "core/state/play_state.h"
#include "kitchen/dustbin.h"
#include "kitchen/kitchen_items.h"
#include "kitchen/stations/cook_timer.h"
#include "kitchen/tap.h"
#include "level/game_controller.h"
#include "level/panels/level_start_panel.h"
#include "platform/doors/preferences.h"
#include "platform/draw/draw.h"
#include "platform/ui/input.h"
#include "steps.h"

// Boosters and tables, without a level's customers, target and header.
struct KitchenTables : GameController {
    void onWake() override {
        instance = this;
        for (auto* rule : {&SpecialConstraintNoBurn, &SpecialConstraintNoDusbin}) {
            *rule = node().add("rule");
            (*rule)->setActive(false);
        }
    }
    void onFrame() override {}
};

struct Kitchen {
    // `upgrade`: of all items, 0 to 2.
    explicit Kitchen(int restaurant, int upgrade = 2, int level = 1000) {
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
        std::istringstream in(words);
        std::string name;
        int number = 1;
        in >> name >> number;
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
    // The codes on a station's plates that hold something, "12 14".
    std::string dishes(const std::string& station) const {
        std::string all;
        for (auto* animator : top->findBelow(station)->allBelow<Animator>())
            if (animator->node().find("dish") && !animator->in("Idle"))
                all += (all.empty() ? "" : " ") + animator->node().name;
        return all;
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
            if (child->name == name) all.push_back(child);
            for (Node* found : every(*child, name)) all.push_back(found);
        }
        return all;
    }
};
