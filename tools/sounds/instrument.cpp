/*
 * Turns a designer's line of words and numbers into a layer of an instrument, and tells what a
 * setting is worth at any moment of a note. parseLayer() reads the kind and then hands each word
 * either to the setting named last, as a Sweep, or to the layer's own numbers. Settings are looked
 * up afterwards with get() or sweep() and followed through time with at(). Words that cannot be
 * read throw, so a finished layer has a known kind and at least the numbers that kind needs.
 */
#include "instrument.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <set>
#include <sstream>
#include <stdexcept>

// The whole text must be a number: "12a" and an empty text both throw.
static float number(std::string_view text) {
    float value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size())
        throw std::runtime_error("'" + std::string(text) + "' is not a number");
    return value;
}

Sweep Sweep::parse(std::string_view text) {
    Sweep sweep;
    // The parts are taken off from the outside in: "x4>2@.1" is in the note's own frequency, lasts
    // .1 s and has the points 4 and 2.
    if (text.starts_with('x')) {
        sweep.ofNote = true;
        text.remove_prefix(1);
    }
    if (size_t at = text.find('@'); at != text.npos) {
        sweep.seconds = number(text.substr(at + 1));
        text = text.substr(0, at);
    }
    while (true) {
        const size_t end = text.find('>');
        // Runs at least once, so a sweep never lacks a point, on which at(), highest() and get()
        // rely. "800>" throws, as nothing follows the last sign.
        sweep.points.push_back(number(text.substr(0, end)));
        if (end == text.npos) return sweep;
        text.remove_prefix(end + 1);
    }
}

float Sweep::at(float time, float noteSeconds) const {
    const float whole = seconds > 0 ? seconds : noteSeconds;
    // With three points over one second, .75 s gives 1.5, halfway from the second to the third.
    // Later times stay at the last point.
    const float place = whole > 0 ? std::min(time / whole, 1.f) * float(points.size() - 1) : 0;
    const size_t first = size_t(place);
    if (first + 1 >= points.size()) return points.back();
    const float a = points[first], b = points[first + 1], share = place - float(first);
    // Halfway from 800 to 200 is 400 and not 500. With a zero or negative end there is no ratio,
    // so it moves in a straight line.
    return a > 0 && b > 0 ? a * std::pow(b / a, share) : a + (b - a) * share;  // frequencies move in equal intervals
}

float Sweep::highest() const { return *std::ranges::max_element(points); }

float Layer::get(std::string_view name, size_t index, float otherwise) const {
    const Sweep* found = sweep(name, index);
    return found ? found->points.front() : otherwise;
}

// The pointer leads into `settings` and holds only while the layer lives and that setting is left
// alone.
const Sweep* Layer::sweep(std::string_view name, size_t index) const {
    auto found = settings.find(name);
    return found != settings.end() && index < found->second.size() ? &found->second[index] : nullptr;
}

// The levels of a plain wave's harmonics.
static std::vector<float> harmonics(const std::string& wave) {
    static const std::map<std::string, float (*)(int)> waves{
        {"sine", [](int n) { return n == 1 ? 1.f : 0; }},
        {"saw", [](int n) { return 0.6f / float(n); }},
        {"square", [](int n) { return n % 2 ? 0.8f / float(n) : 0; }},
        {"triangle", [](int n) { return n % 2 ? (n % 4 == 1 ? 1.f : -1.f) / float(n * n) : 0; }},
    };
    if (!waves.contains(wave)) throw std::runtime_error("there is no wave '" + wave + "'");
    std::vector<float> levels;
    for (int n = 1; n <= 64; ++n) levels.push_back(waves.at(wave)(n));
    return levels;
}

Layer parseLayer(std::string_view line) {
    static const std::map<std::string, size_t> leastNumbers{
        {"tone", 1}, {"noise", 0}, {"string", 2}, {"ring", 3}, {"grains", 4}};
    static const std::set<std::string> known{"level",   "pan",     "delay", "attack", "decay", "sustain",
                                             "release", "low",     "high",  "band",   "bend",  "hz",
                                             "vibrato", "tremolo", "drive", "detune"};
    std::istringstream words{std::string(line)};
    Layer layer;
    words >> layer.kind;
    if (!leastNumbers.contains(layer.kind)) throw std::runtime_error("there is no kind of layer '" + layer.kind + "'");
    // Once a setting is named, all further values go to one, so a layer's own numbers must come
    // before its first setting. The pointer stays good while the map grows.
    std::vector<Sweep>* setting = nullptr;
    for (std::string word; words >> word;) {
        if (known.contains(word))
            setting = &layer.settings[word];
        else if (setting)
            setting->push_back(Sweep::parse(word));
        else if (layer.kind == "tone" && std::isalpha(word[0]))
            layer.numbers = harmonics(word);
        else
            layer.numbers.push_back(number(word));
    }
    if (layer.numbers.size() < leastNumbers.at(layer.kind))
        throw std::runtime_error("'" + layer.kind + "' needs more numbers");
    return layer;
}
