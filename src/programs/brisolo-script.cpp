// Plays the game by a player's script, as a person would: without a window, far faster than real time, through the same
// taps. Stops at the first line that does not hold and tells what it saw instead. The lines are explained in
// tests/scripts/README.md.
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cmath>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "devtools/cook.h"
#include "devtools/monkey.h"
#include "platform/app.h"
#include "platform/background.h"
#include "platform/doors/stand_in.h"
#include "platform/scene/clock.h"
#include "platform/text/text.h"
#include "platform/ui/input.h"

using namespace engine;

namespace {

struct Failure : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct Line {
    int number = 0;
    std::string text;
    std::vector<std::string> words;  // quoted ones keep their quotation mark in front

    const std::string& word(size_t i) const {
        if (i < words.size()) return words[i];
        throw Failure("something is missing at its end");
    }
    double amount(size_t i) const {
        const std::string& w = word(i);
        char* end;
        double value = std::strtod(w.c_str(), &end);
        if (w.empty() || *end || !std::isfinite(value)) throw Failure("'" + w + "' is not a number");
        return value;
    }
    std::string rest(size_t i) const {  // all from word i on
        std::string all;
        for (; i < words.size(); ++i) all += (all.empty() ? "" : " ") + words[i];
        return all;
    }
    Line from(size_t i) const {
        Line tail = *this;
        tail.words.erase(tail.words.begin(), tail.words.begin() + long(std::min(i, words.size())));
        return tail;
    }
};

std::vector<Line> readScript(const std::string& file) {
    std::ifstream in(file);
    if (!in || std::filesystem::is_directory(file)) throw Failure(file + ": can't read it");
    std::vector<Line> lines;
    std::string text;
    int rounds = 0;    // none outside 'repeat' and 'end'
    size_t first = 0;  // line of what is repeated
    auto expect = [&](bool fine, int number, const char* what) {
        if (!fine) throw Failure(file + ":" + std::to_string(number) + ": expected " + what);
    };
    int number = 1;
    for (; std::getline(in, text); ++number) {
        Line line{number, text, {}};
        for (size_t i = 0; i < text.size();) {
            if (std::isspace(static_cast<unsigned char>(text[i]))) {
                ++i;
            } else if (text[i] == '"') {
                size_t end = text.find('"', i + 1);
                line.words.push_back(text.substr(i, end - i));
                i = end == text.npos ? end : end + 1;
            } else if (text[i] == '#' && (i + 1 == text.size() || text[i + 1] == ' ')) {
                break;  // a remark
            } else {
                size_t end = text.find_first_of(" \t\r", i);
                line.words.push_back(text.substr(i, end - i));
                i = end;
            }
        }
        if (line.words.empty()) continue;
        if (line.words[0] == "repeat") {
            expect(rounds == 0, number, "'end' before another 'repeat'");
            rounds = line.words.size() > 1 ? std::atoi(line.words[1].c_str()) : 0;
            expect(rounds > 0, number, "how many times");
            first = lines.size();
        } else if (line.words[0] == "end") {
            expect(rounds > 0, number, "'repeat' before 'end'");
            std::vector<Line> round(lines.begin() + long(first), lines.end());
            while (--rounds > 0) lines.insert(lines.end(), round.begin(), round.end());
        } else {
            lines.push_back(line);
        }
    }
    expect(rounds == 0, number, "'end' after 'repeat'");
    expect(!lines.empty(), number, "a line such as 'start'");
    return lines;
}

// --- What is on the screen

Vec2 middle(const Drawing::Shown& it) { return it.place * it.node->rect().middle(); }
bool onScreen(Vec2 at) { return Rect::around({}, Screen::visible()).contains(at); }

bool isBelow(const Node* node, const Node* top) {  // or the same
    while (node && node != top) node = node->parent();
    return node;
}

// A thing by its words ("\"Play") or its name ("#frypan-back").
struct Thing {
    Node* node = nullptr;
    Vec2 at;
};

std::vector<Thing> things(const std::string& wanted) {
    std::vector<Thing> found;
    auto& shown = Drawing::shown();
    if (wanted[0] == '"') {
        std::string words = wanted.substr(1);
        std::vector<Thing> partly;
        for (auto it = shown.rbegin(); it != shown.rend(); ++it) {
            auto* label = dynamic_cast<Label*>(it->graphic);
            if (!label || it->alpha < 0.05f || !onScreen(middle(*it))) continue;
            std::string text = label->plain();
            if (text == words)
                found.push_back({it->node, middle(*it)});
            else if (text.find(words) != text.npos)
                partly.push_back({it->node, middle(*it)});
        }
        return found.empty() ? partly : found;
    }
    if (wanted[0] != '#') throw Failure("'" + wanted + "' is neither words in quotation marks nor a #name");
    std::string name = wanted.substr(1);
    auto search = [&](auto& self, Node& node) -> void {
        if (!node.active()) return;
        if (node.name == name) {
            auto visible =
                std::ranges::find_if(shown, [&](auto& it) { return it.alpha >= 0.05f && isBelow(it.node, &node); });
            auto* area = node.get<TouchArea>();
            Vec2 own = node.rect().middle() + (area ? area->offset : Vec2{});
            if (visible != shown.end()) {
                Vec2 at = visible->place * visible->node->toLocal(node.toWorld(own));
                if (onScreen(at)) found.push_back({&node, at});
            }
        }
        for (Node* child : node.children()) self(self, *child);
    };
    search(search, Scenes::all());
    return found;
}

std::string wordsOnScreen() {
    std::string all;
    for (auto& it : Drawing::shown())
        if (auto* label = dynamic_cast<Label*>(it.graphic); label && it.alpha >= 0.05f && onScreen(middle(it)))
            all += (all.empty() ? "\"" : ", \"") + label->plain() + "\"";
    return all.empty() ? "no words" : all;
}

void printTree(const Node& node, int depth) {
    if (!node.active()) return;
    std::printf("%*s%s", depth * 2, "", node.name.c_str());
    if (auto* label = node.get<Label>()) std::printf("  \"%s\"", label->plain().c_str());
    if (auto* picture = node.get<Picture>(); picture && !picture->sprite().empty())
        std::printf("  (%s)", picture->sprite().c_str());
    std::printf("\n");
    for (Node* child : node.children()) printTree(*child, depth + 1);
}

// --- The player

// What outlives a run of the game, shared between the processes.
struct Device {
    int64_t clock;
};

class Player {
  public:
    Player(std::string saveFolder, Device& device) : saveFolder_(std::move(saveFolder)), device_(device) {}

    // Lines that may stand before the game runs. False if it is not one of them.
    bool set(const Line& line) {
        const std::string& what = line.word(0);
        if (what == "screen") {
            auto side = [&](size_t i) {
                double pixels = line.amount(i);
                if (pixels < 1 || pixels > 8192) throw Failure("a screen has 1 to 8192 pixels a side");
                return int(pixels);
            };
            shape_ = {side(1), side(2)};
            if (running_) Drawing::resize(shape_);
        } else if (what == "clock") {
            std::tm time{};
            if (!strptime(line.word(1).c_str(), "%Y-%m-%dT%H:%M:%SZ", &time))
                throw Failure("a time looks like 2026-03-02T10:00:00Z");
            device_.clock = int64_t(timegm(&time)) * 1'000'000;
            if (running_) steerDeviceClock(device_.clock);
        } else if (what == "seed") {
            seed_ = uint32_t(line.amount(1));
        } else if (what == "save") {
            saves_.push_back(line);
        } else {
            return steer(what, line.rest(1));
        }
        return true;
    }

    void start(const std::string& scene) {
        running_ = true;
        waitForBackground = true;
        App::open({.saveFolder = saveFolder_, .shape = shape_});
        steerDeviceClock(device_.clock);
        seedRandom(seed_);
        if (!saves_.empty()) {
            MyDB::ResetDatabase();
            for (const Line& line : saves_) putSave(line);
        }
        if (!Scenes::load(scene)) throw Failure("there is no such scene");
        step(2);
    }

    void play(const Line& line) {
        const std::string& what = line.word(0);
        if (set(line)) return;
        if (what == "until")
            waitFor(line.amount(1), line.from(2));
        else if (what == "wait")
            step(int(std::lround(line.amount(1) * 60)));
        else if (what == "tap")
            tap(line);
        else if (what == "press") {
            press(line);
            step(1);
        } else if (what == "release") {
            Input::release();
            step(1);
        } else if (what == "drag")
            drag(line);
        else if (what == "type")
            Input::type(line.word(1).substr(1)), step(1);
        else if (what == "back")
            Input::pressBack(), step(2);
        else if (what == "focus")
            App::focus(line.word(1) == "gained"), step(1);
        else if (what == "pause")
            App::pause(line.word(1) == "on"), step(1);
        else if (what == "cook") {
            std::string trouble = cook(float(line.amount(1)), [this] { step(1); });
            if (!trouble.empty()) throw Failure(trouble);
        } else if (what == "monkey") {
            auto seed = line.words.size() > 2 ? uint32_t(line.amount(2)) : seed_;
            std::string trouble = monkey(float(line.amount(1)), seed, [this] { step(1); });
            if (!trouble.empty()) throw Failure(trouble);
        } else if (what == "shot")
            shot(line.word(1));
        else if (what == "tree")
            printTree(Scenes::all(), 0);
        else if (std::string trouble = doubt(line); !trouble.empty())
            throw Failure(trouble);
    }

    // They belong to the first start after them.
    void forgetSaves() { saves_.clear(); }

    void noteClock() { device_.clock = deviceMicroseconds(); }

  private:
    void step(int frames) {
        while (frames-- > 0) App::step();
        noteClock();
    }

    // Why a line that only looks doesn't hold; "" when it does.
    std::string doubt(const Line& line) {
        const std::string& what = line.word(0);
        if (what == "see") return things(line.word(1)).empty() ? "I see " + wordsOnScreen() : "";
        if (what == "gone") return things(line.word(1)).empty() ? "" : "it is still there";
        if (what == "scene") return Scenes::current() == line.word(1) ? "" : "this is " + Scenes::current();
        if (what == "value") return doubtValue(line);
        throw Failure("I don't know '" + what + "'");
    }

    void waitFor(double seconds, const Line& condition) {
        std::string trouble;
        for (int frame = 0; frame <= seconds * 60; ++frame) {
            trouble = condition.word(0) == "tap" ? triedTap(condition) : doubt(condition);
            if (trouble.empty()) return;
            step(1);
        }
        throw Failure(trouble);
    }

    Thing reachable(const Line& line, size_t i) {
        auto found = things(line.word(i));
        size_t number = 1;
        if (i + 1 < line.words.size() && std::isdigit(static_cast<unsigned char>(line.words[i + 1][0])))
            number = size_t(line.amount(i + 1));
        if (found.size() < number)
            throw Failure(found.empty() ? "it isn't there; I see " + wordsOnScreen()
                                        : "there are only " + std::to_string(found.size()));
        return found[number - 1];
    }

    void press(const Line& line) {
        Thing thing = reachable(line, 1);
        Node* reached = Input::reached(thing.at);
        if (!reached && !Input::enabled()) throw Failure("the game takes no touches now");
        if (!reached || !(isBelow(thing.node, reached) || isBelow(reached, thing.node)))
            throw Failure(reached ? "'" + reached->name + "' is in the way" : "nothing there takes a finger");
        Input::press(thing.at);
    }

    void tap(const Line& line) {
        press(line);
        step(3);
        Input::release();
        step(2);
    }
    std::string triedTap(const Line& line) {
        try {
            tap(line);
            return "";
        } catch (const Failure& failure) { return failure.what(); }
    }

    void drag(const Line& line) {
        Thing from = reachable(line, 1), to = reachable(line, 2);
        Input::press(from.at);
        for (int i = 1; i <= 12; ++i) {
            step(1);
            Input::move(lerp(from.at, to.at, float(i) / 12));
        }
        step(1);
        Input::release();
        step(1);
    }

    static void shot(const std::string& file) {
        Drawing::waitForPictures();
        Drawing::draw();
        if (!Drawing::save(file)) throw Failure("can't write the picture");
    }

    static void putSave(const Line& line) {
        const std::string &key = line.word(1), &kind = line.word(2), value = line.rest(3);
        if (kind == "int")
            SPrefs::SetInt(key, int(line.amount(3)));
        else if (kind == "float")
            SPrefs::SetFloat(key, float(line.amount(3)));
        else if (kind == "bool")
            SPrefs::SetBool(key, value == "true");
        else if (kind == "text")
            SPrefs::SetString(key, value.starts_with('"') ? value.substr(1) : value);
        else
            throw Failure("a value is an int, float, bool or text");
    }

    static std::string doubtValue(const Line& line) {
        const std::string &key = line.word(1), &kind = line.word(2);
        if (kind == "none") return SPrefs::HasKey(key) ? "there is one" : "";
        if (!SPrefs::HasKey(key)) return "there is none";
        std::string wanted = line.rest(3), is;
        if (wanted.starts_with('"')) wanted.erase(0, 1);
        if (kind == "int")
            is = std::to_string(SPrefs::GetInt(key));
        else if (kind == "bool")
            is = SPrefs::GetBool(key) ? "true" : "false";
        else if (kind == "text")
            is = SPrefs::GetString(key);
        else if (kind == "float")
            return std::abs(SPrefs::GetFloat(key) - line.amount(3)) < 1e-3
                       ? ""
                       : "it is " + std::to_string(SPrefs::GetFloat(key));
        else
            throw Failure("a value is an int, float, bool, text or none");
        return is == wanted ? "" : "it is " + is;
    }

    std::string saveFolder_;
    Device& device_;
    ScreenShape shape_;
    uint32_t seed_ = 1;
    std::vector<Line> saves_;
    bool running_ = false;
};

// Plays lines; false, with a word on it, at the first that fails.
template <class Play>
bool guardedLine(const std::string& file, const Line& line, Play play) {
    try {
        play();
        return true;
    } catch (const std::exception& failure) {
        std::cout.flush();
        std::cerr << file << ":" << line.number << ": " << line.text << "\n    " << failure.what() << std::endl;
        return false;
    }
}

bool playScript(const std::string& file, const std::string& saveFolder) {
    std::vector<Line> lines = readScript(file);
    void* shared = mmap(nullptr, sizeof(Device), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    Device& device = *new (shared) Device{deviceMicroseconds()};
    auto player = std::make_unique<Player>(saveFolder, device);

    auto leaves = [](const Line& line) { return line.words[0] == "stop" || line.words[0] == "kill"; };
    for (size_t i = 0; i < lines.size(); ++i) {
        if (lines[i].words[0] != "start") {
            if (!guardedLine(file, lines[i], [&] {
                    if (!player->set(lines[i])) throw Failure("the game isn't running, and no door knows this");
                }))
                return false;
            continue;
        }
        // Each run of the game is a process of its own, as it is on a device.
        size_t end = i + 1;
        while (end < lines.size() && !leaves(lines[end])) ++end;
        std::cout.flush();
        pid_t child = fork();
        if (child == 0) {
            bool fine = guardedLine(
                file, lines[i], [&] { player->start(lines[i].words.size() > 1 ? lines[i].words[1] : "MainScene"); });
            for (size_t k = i + 1; fine && k < end; ++k)
                fine = guardedLine(file, lines[k], [&] { player->play(lines[k]); });
            std::cout.flush();
            if (fine && end < lines.size() && lines[end].words[0] == "kill") raise(SIGKILL);
            if (fine) App::close();
            _exit(fine ? 0 : 1);
        }
        int status = 0;
        waitpid(child, &status, 0);
        bool killedAsAsked =
            end < lines.size() && lines[end].words[0] == "kill" && WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
        if (!killedAsAsked && status != 0) {
            if (WIFSIGNALED(status))
                std::cerr << file << ": the game crashed (" << strsignal(WTERMSIG(status)) << ")\n";
            return false;
        }
        player->forgetSaves();
        // What the doors were told during the run still holds in the next one.
        for (size_t k = i + 1; k < end; ++k) steer(lines[k].words[0], lines[k].rest(1));
        i = end;
    }
    return true;
}

}  // namespace

int main(int count, char** words) {
    if (count < 2) {
        std::cerr << "usage: brisolo-script SCRIPT...\n";
        return 2;
    }
    for (int i = 1; i < count; ++i) {
        char folder[] = "/tmp/brisolo-save-XXXXXX";
        if (!mkdtemp(folder)) return 1;
        bool fine = false;
        try {
            fine = playScript(words[i], folder);
        } catch (const std::exception& failure) { std::cerr << failure.what() << "\n"; }
        std::filesystem::remove_all(folder);
        if (!fine) return 1;
        std::cout << words[i] << ": fine\n";
    }
}
