// What a cook taps next, who looks up before each tap. It knows no kitchen: it works back from what customers wait for,
// through what each tap brings about (kitchen/taps/deeds.h), to a tap that is of use now.
#pragma once
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>

#include "kitchen/taps/deeds.h"

class CooksPlan {
  public:
    // Of all useful taps the one that gains most comes first.
    enum Worth { tidying, adding, starting, takingOff, serving };
    struct Tap {
        Node* thing;
        Worth worth;
        int times = 1;  // quickly
    };

    explicit CooksPlan(Node& kitchen);  // once the level has begun
    using Choice = std::optional<Tap>;
    Choice next(bool cooksAhead = true);  // ahead: also what nobody has ordered yet

    // --- For the hint search
    Choice chores(const std::function<bool(const Node&)>& counts) const;
    Choice towards(const std::string& code);                  // as if no other dish were wanted
    bool helps(const Node& tapped, const std::string& code);  // does something now, and nothing against this dish
    bool isWaste(const Node& thing) const;                    // burnt, or in the way while nothing else goes on

  private:
    // A dish of some code, or a state of a stove or plate.
    struct Goal {
        std::string code = "", state = "";
        auto operator<=>(const Goal&) const = default;
    };
    struct Step {
        const Deed* deed;
        const kitchen::Way* way;
        int left;  // taps to the goal, this one included
    };
    using Route = std::map<std::string, Step>;  // the next step from each state that leads to a goal
    // Stoves or plates of which a tap takes the first that fits.
    struct Row {
        Places places;
        std::vector<const Deed*> deeds;
        std::map<Goal, Route> routes;
    };
    struct Job {
        Row* row;
        Goal goal;
        Animator* place;  // none while all are taken
    };

    Row* rowOf(const Animator& place);
    const Route& route(Row& row, const Goal& goal);
    Job begin(Row& row, const Goal& goal, const Places& among);
    Choice advance(const Job& job);
    Choice fetchFood(const Job& job, const Step& step, Animator*& food);
    Choice tapFor(const Job& job, const Step& step, Animator* food);
    bool spoils(const Deed& deed, Animator& place);
    Choice makeRoom(const Row& row) const;

    Row* platesFor(const Goal& dish);
    Choice forOrders(const std::vector<std::string>& codes);
    Choice takeOff(Animator& stove, bool anywhere);
    Choice meanwhile(bool cooksAhead);
    Choice cookAhead(Row& stoves);
    bool isFree(const Animator& place) const;

    Node& kitchen_;
    Deeds deeds_;
    std::vector<Row> rows_;
    std::map<const Animator*, Job> taken_;  // by what was looked at earlier
};
