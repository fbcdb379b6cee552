// A whole kitchen as the game shows it, from its kitchen file and the states that the file's "preview" names: for
// pictures to look at, and for measuring.
#pragma once
#include <fstream>
#include <sstream>

#include "platform/draw.h"
#include "platform/json.h"
#include "platform/resources.h"

// Builds a still picture of a kitchen under a given node, all of it in the constructor. The
// kitchen file is read first, then the pieces are added from backdrop through customers, awning
// and counter to orders, stations, loose things and header. Every piece goes through put, which
// turns file coordinates into the parent's and finds sprites relative to the kitchen's folder. The
// "preview" part of the file decides what is ordered and which state slots and plates show, while
// the four customers, their moods and the header are fixed here.
class SampleKitchen {
  public:
    SampleKitchen(engine::Node& parent, std::string folder)
        : parent_(parent), folder_(std::move(folder)), kitchen_(read(folder_ + "/kitchen.json")) {
        const auto &scenery = kitchen_["scenery"], &preview = kitchen_["preview"];
        put({scenery["backdrop"]}, {568, 320});
        const char* people[][2] = {
            {"turban_gent", "calm"}, {"curly_painter", "happy"}, {"flower_uncle", "sad"}, {"headwrap_lady", "happy"}};
        // The customers stand at x 250, 470, 690 and 910. Orders start from the same numbers,
        // which sets each bubble beside its customer.
        for (int i = 0; i < 4; ++i) customer(people[i][0], people[i][1], {250 + 220.f * i, 372});
        put({scenery["awning"]}, {568, 50});
        put({scenery["counter"]}, {568, 485});
        for (size_t i = 0; i < preview["orders"].size(); ++i) order(preview["orders"][i], 250 + 220.f * i);
        for (const auto& station : kitchen_["stations"]) {
            // Slots are read with an empty fallback, so a preview may leave them out; orders and
            // plates are looked up directly and have to be there.
            slots(station, preview.value("slots", engine::Json::object()));
            plates(station, preview["plates"].value(station["name"].get<std::string>(), engine::Json::array()));
        }
        for (const auto& thing : kitchen_["things"]) put(thing["look"], place(thing["at"]));
        header();
    }

  private:
    static engine::Json read(const std::string& path) {
        return engine::Json::parse(std::ifstream(engine::Resources::folder() + "/" + path));
    }
    static engine::Vec2 place(const engine::Json& at) { return {at[0], at[1]}; }

    // Kitchen files count from the screen's upper left corner.
    engine::Picture& put(std::vector<std::string> look, engine::Vec2 at, float width = 0) {
        for (std::string& sprite : look) sprite = folder_ + "/" + sprite;
        engine::Picture& picture = parent_.add(look.front(), {at.x - 568, 320 - at.y}).attach<engine::Picture>(look);
        // A width scales both sides alike: an 80 by 100 sprite put at width 40 becomes 40 by 50.
        // Zero keeps the size as it is.
        if (engine::Node& node = picture.node(); width > 0) node.setSize(node.size() * (width / node.size().x));
        return picture;
    }

    // Works in two passes, because a part's position depends on its parents, which may come later
    // in the rig file. The separate list keeps the file's order, which the map would lose by
    // sorting names.
    void customer(const std::string& name, const std::string& mood, engine::Vec2 feet) {
        std::string figure = "../customers/" + name + "/";
        std::map<std::string, std::pair<std::string, engine::Vec2>> parts;  // parent, upper left corner seen from there
        std::vector<std::string> order;
        std::ifstream rig(engine::Resources::folder() + "/" + folder_ + "/" + figure + "rig.txt");
        for (std::string line; std::getline(rig, line);) {
            std::istringstream words(line);
            std::string word, part, parent;
            engine::Vec2 joint, pivot;
            words >> word >> part >> parent >> joint.x >> joint.y >> pivot.x >> pivot.y;
            if (word != "part") continue;
            parts[part] = {parent, joint - pivot};
            order.push_back(part);
        }
        for (const std::string& part : order) {
            // Of the faces only the one for the mood is drawn. Skipped parts stay in the map, so
            // parts that hang on them still find their place.
            if (part == "lids" || (part.starts_with("face_") && part != "face_" + mood)) continue;
            engine::Vec2 corner = feet;
            // Adds up offsets until a parent isn't a known part, so parents must not form a ring.
            // With feet at {250, 372}, a body offset of {-40, -140} and an arm offset of {60, 15}
            // on that body, the arm's corner is {270, 247}.
            for (std::string at = part; parts.contains(at); at = parts[at].first) corner += parts[at].second;
            // Half the sprite's size leads from the corner to the centre that put expects.
            put({figure + part}, corner + engine::Drawing::naturalSize(folder_ + "/" + figure + part) / 2);
        }
    }

    void order(const engine::Json& codes, float x) {
        int count = int(codes.size());
        // The number of dishes picks the bubble's sprite, and each further dish raises its centre
        // by 28, half a dish step, so that it grows upward only.
        put({"../kitchen/order_bubble_" + std::to_string(count)}, {x + 104, 280 - 28.f * count});
        for (int i = 0; i < count; ++i)
            for (const auto& dish : kitchen_["dishes"])
                if (dish["code"] == codes[i]) put({dish["picture"]}, {x + 109, 240 - 56.f * (count - 1 - i)}, 56);
        auto& patience = put({"../kitchen/patience_green"}, {x + 109, 279});
        patience.fill = engine::Picture::Fill::right;
        patience.setFillAmount(.7f);
    }

    void slots(const engine::Json& station, const engine::Json& states) {
        for (const auto& slot : station.value("slots", engine::Json::array())) {
            // Slots find their state by name, and one that the preview doesn't mention is idle.
            std::string state = states.value(slot["name"].get<std::string>(), "Idle");
            engine::Vec2 at = place(slot["at"]);
            put(state == "locked" ? kitchen_["locked"]["slot"] : station["slot_looks"][state], at);
            // Only a slot at work gets a timer, and only at a station that says where its timer
            // goes, as an offset from the slot.
            if (state == "Idle" || state == "locked" || !station.contains("timer")) continue;
            put({"../kitchen/timer"}, at + place(station["timer"]));
            auto& pie = put({"../kitchen/timer_green"}, at + place(station["timer"]));
            pie.fill = engine::Picture::Fill::pie;
            pie.setFillAmount(.62f);
        }
    }

    void plates(const engine::Json& station, const engine::Json& states) {
        const auto all = station.value("plates", engine::Json::array());
        for (size_t i = 0; i < all.size(); ++i) {
            // Plates go by position instead of name: with three plates and the states ["locked"],
            // the first is locked and the other two are idle. Surplus states are ignored.
            std::string state = i < states.size() ? states[i].get<std::string>() : "Idle";
            put(state == "locked" ? kitchen_["locked"]["plate"] : station["plate_looks"][state], place(all[i]["at"]));
        }
    }

    void header() {
        put({"../ui/header/target"}, {142, 36});
        put({"../ui/icons/coin"}, {44, 36}, 40);
        put({"../ui/header/count"}, {350, 36});
        put({"../ui/icons/customer"}, {312, 36}, 36);
        put({"../ui/header/pause"}, {1098, 38});
    }

    engine::Node& parent_;
    // Must stay declared before kitchen_: members are initialised in this order, and reading the
    // kitchen file needs the path.
    std::string folder_;
    engine::Json kitchen_;
};
