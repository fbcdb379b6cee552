/*
 * Splits a tagged text into Unicode letters and the looks they are drawn with, and cuts tags or
 * spare parts out of texts. One Reader goes over the bytes once: open sizes and colours sit on two
 * stacks, a known tag starts a new look, and a letter gets the index of the newest look. A bracket
 * that opens no known tag comes out as an ordinary letter. Spare parts are cut by plain search in
 * the string, without the Reader.
 */
#include "platform/text/internal/text_tags.h"

#include <unicode/utf8.h>

#include <charconv>
#include <map>
#include <optional>
#include <string_view>

#include "platform/text/text_fit.h"

namespace engine {

namespace {

constexpr float largestSize = 400;
constexpr uint32_t literalMark = 0x2060;  // see literally()

std::optional<Color> colorNamed(std::string_view name) {
    // From the art direction, in the shades that can be read on paper.
    static const std::map<std::string_view, uint32_t> names = {
        {"white", 0xffffff}, {"black", 0x000000},  {"brown", 0x5b2e12}, {"red", 0xb3262b},  {"orange", 0xd65f0e},
        {"gold", 0xffd23e},  {"yellow", 0xffd23e}, {"green", 0x2f8a35}, {"blue", 0x1a73b5}, {"purple", 0x5f3699}};
    if (auto found = names.find(name); found != names.end()) return Color::hex(found->second);
    if (!name.starts_with('#') || (name.size() != 7 && name.size() != 9)) return {};
    uint32_t value = 0;
    auto [end, error] = std::from_chars(name.data() + 1, name.data() + name.size(), value, 16);
    if (error != std::errc() || end != name.data() + name.size()) return {};
    // With eight digits the last two are alpha: #ff880080 gives 0xff8800 at 128/255, about half.
    return name.size() == 7 ? Color::hex(value) : Color::hex(value >> 8, float(value & 255) / 255);
}

// Percentages count from `usual`, not from an enclosing size tag: 150% of 22 is 33. Nothing comes
// back for other units or a result outside 1 to largestSize.
std::optional<float> sizeNamed(std::string_view name, float usual) {
    float value = 0;
    auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), value);
    std::string_view unit(end, name.data() + name.size() - end);
    if (error != std::errc() || (unit != "" && unit != "%")) return {};
    if (unit == "%") value *= usual / 100;
    return value >= 1 && value <= largestSize ? std::optional(value) : std::nullopt;
}

class Reader {
  public:
    // The style's own size and colour lie at the bottom of the stacks and are never popped, so
    // back() and front() have something to return.
    Reader(const std::string& text, const TextStyle& style) : text_(text), sizes_{style.size}, colors_{style.color} {}

    TaggedText read() {
        // Needed before the first letter: add() takes the index of the last look.
        startLook();
        int length = int(text_.size());
        for (int at = 0; at < length;) {
            // readTag() moves `at` past the tag only when it returns true; otherwise the bracket
            // is read below as a letter.
            if (text_[at] == '<' && readTag(at)) continue;
            uint32_t letter;
            U8_NEXT_OR_FFFD(text_.data(), at, length, letter);
            bool afterBracket = !result_.letters.empty() && result_.letters.back() == '<';
            if (letter == '\t') letter = ' ';
            // The mark is dropped only behind a bracket, where literally() puts it; elsewhere it
            // stays.
            if ((letter < ' ' && letter != '\n') || (letter == literalMark && afterBracket)) continue;
            add(letter);
        }
        return std::move(result_);
    }

  private:
    // What is no tag that we know is left standing as words.
    bool readTag(int& at) {
        size_t end = text_.find('>', at);
        if (end == std::string::npos) return false;
        std::string_view tag(text_.data() + at + 1, end - at - 1);
        auto value = [&](std::string_view start) {
            return tag.starts_with(start) ? std::optional(tag.substr(start.size())) : std::nullopt;
        };
        if (tag == "/color") {
            if (colors_.size() > 1) colors_.pop_back();
        } else if (tag == "/size") {
            if (sizes_.size() > 1) sizes_.pop_back();
        } else if (tag == "spare" || tag == "/spare") {  // with room for all, it is a part like any other
        } else if (auto name = value("color=")) {
            auto color = colorNamed(*name);
            if (!color) return false;
            colors_.push_back(*color);
        } else if (auto name = value("size=")) {
            auto size = sizeNamed(*name, sizes_.front());
            if (!size) return false;
            sizes_.push_back(*size);
        } else if (auto icon = value("icon=")) {
            // The icon's letter gets a look to itself; the startLook() below gives what follows
            // one without the icon.
            startLook(std::string(*icon));
            add(iconLetter);
        } else {
            return false;
        }
        startLook();
        at = int(end) + 1;
        return true;
    }

    void startLook(std::string icon = {}) { result_.looks.push_back({sizes_.back(), colors_.back(), std::move(icon)}); }

    void add(uint32_t letter) {
        result_.letters.push_back(letter);
        result_.lookOf.push_back(uint32_t(result_.looks.size() - 1));
    }

    const std::string& text_;
    TaggedText result_;
    std::vector<float> sizes_;
    std::vector<Color> colors_;
};

}  // namespace

TaggedText readTags(const std::string& text, const TextStyle& style) { return Reader(text, style).read(); }

// Words between spare tags stay, icons go.
std::string withoutTags(const std::string& text) {
    std::string words;
    for (uint32_t letter : readTags(text, {}).letters) {
        char bytes[4];
        int length = 0;
        U8_APPEND_UNSAFE(bytes, length, letter);
        if (letter != iconLetter) words.append(bytes, length);
    }
    return words;
}

bool hasSpare(const std::string& text) { return text.find("<spare>") != std::string::npos; }

// "10<spare> coins</spare>!" has from = 2 and to = 15, so 21 bytes go and "10!" is left. A part
// that is never closed is cut to the end of the text.
std::string withoutSpare(std::string text) {
    const std::string_view end = "</spare>";
    for (size_t from; (from = text.find("<spare>")) != std::string::npos;) {
        const size_t to = text.find(end, from);
        text.erase(from, to == std::string::npos ? to : to + end.size() - from);
    }
    return text;
}

std::string literally(std::string_view words) {
    std::string text;
    for (char c : words) {
        text += c;
        // With the mark behind the bracket no tag name matches in readTag(), and read() takes the
        // mark out again.
        if (c == '<') text += "\u2060";
    }
    if (literalWords) literalWords->emplace(words);
    return text;
}

}  // namespace engine
