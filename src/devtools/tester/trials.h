// Small components with which developers try things out. The game calls none of them; those that do something worth
// seeing are on the last page of the testers' panel, and all speak through the debug log.
#pragma once
#include <array>
#include <string>
#include <thread>
#include <vector>

#include "core/engine.h"
#include "platform/text/text.h"

// Four threads write a line each.
class IEnumerableTest : public Component {
  public:
    void onStart() override;

  private:
    std::vector<std::jthread> threads_;
};

// Rows of different lengths.
class jaggedArray : public Component {
  public:
    static std::vector<std::vector<std::string>> JaggedArrTest();
    static std::array<std::array<int, 2>, 3> MultiDimTest() { return {{{1, 2}, {3, 4}, {5, 6}}}; }
    void onStart() override { JaggedArrTest(); }
};

// Keeps a tag hidden.
class CheckhasStreak : public Component {
  public:
    Ref<Node> TagParent;
    void onEnable() override;
    void onDisable() override;
};

// Tells when one of the others begins to overlap this node.
class ColliderEnterScript : public Component {
  public:
    std::vector<Ref<Node>> others;
    void onFrame() override;

  private:
    std::vector<Ref<Node>> touching_;
};

struct ContactInfo {
    std::string Name, Gender, id;
};

// A row of a list, on a node with a Button.
class Demo_LBUserDetailsCell : public Component {
  public:
    Ref<Label> nameLabel, genderLabel, idLabel;
    void ConfigureCell(ContactInfo contactInfo, int cellIndex);
    void onStart() override;

  private:
    ContactInfo contact_;
    int index_ = 0;
};

// For what is to be in a scene only while it is being built.
class TestEditor : public Component {
  public:
    void onStart() override { node().destroy(); }
};

// Finds the player's country by the device's public IP address.
class Testttt : public Component {
  public:
    RoutineHandle asking;
    void onStart() override { asking = run(SetCountry()); }

  private:
    Routine SetCountry();
};

// Gives this device the id of one of the build's test accounts, without signing in.
struct TempTestFirebase {
    static void OnGmailClick();
    static void OnGmail2Click();
    static void OnFacebookClick();
};
