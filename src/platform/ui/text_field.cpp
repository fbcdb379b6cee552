/*
 * A field for one line of text, with a cursor, marking, copy and cut. From focus() to stop() it
 * listens to Input::typed(), and type() splits what comes into letters, which Cursor puts into the
 * text, and control codes, which go to Cursor::press(). Cursor keeps its two ends as byte offsets,
 * which have to lie between whole letters. TextField::show() rewrites the label and then calls
 * Cursor::show(), which shifts the words and places caret and mark.
 */
#include <bit>

#include "platform/doors/device.h"
#include "platform/text/by_language.h"
#include "platform/text/writing.h"
#include "platform/ui/edit_keys.h"
#include "platform/ui/ui.h"

namespace engine {

static const float side = 16;  // from the frame to the words

// Letters are whole Unicode characters: a byte that begins with 10 only continues one.
static bool continues(char byte) { return (byte & 0xc0) == 0x80; }
static long letters(const std::string& text) {
    return std::ranges::count_if(text, [](char byte) { return !continues(byte); });
}
// 0 for bytes that are no letter.
static char32_t codeOf(std::string_view letter) {
    const uint8_t first = uint8_t(letter[0]);
    if (letter.size() == 1) return first < 0x80 ? first : 0;
    // The first byte begins with as many ones as the letter has bytes.
    if (std::countl_one(first) != std::ssize(letter)) return 0;
    // Keeps the first byte's own bits: C3 A9 gives 3, then 3 << 6 | 0x29, which is E9.
    char32_t code = first & (0x7f >> letter.size());
    for (char next : letter.substr(1)) code = code << 6 | (next & 0x3f);
    return code;
}

namespace {

// Where one writes, and what is marked: the words from there to the other end.
class Cursor : public Component {
  public:
    void moveTo(size_t place, bool marking = false);
    size_t marked() const { return to() - from(); }  // bytes
    void put(std::string& text, std::string_view words);
    void press(char key, std::string& text);
    void show();
    void onPress(Vec2 at) override { moveTo(placeUnder(at)), show(); }
    void onDrag(Vec2 at) override;
    void onFrame() override;

  private:
    size_t from() const { return std::min(at_, otherEnd_); }
    size_t to() const { return std::max(at_, otherEnd_); }
    size_t placeUnder(Vec2 at) const;
    float xOf(size_t at) const;
    void step(bool right, bool marking);
    void erase(std::string& text, bool before);
    const TextField& field() const { return node().need<TextField>(); }
    const Label& label() const { return node().at("Inside/Words").need<Label>(); }
    // Worked out anew at each call, so it fits the text even in the midst of an edit.
    std::vector<CursorPlace> places() const { return cursorPlaces(field().text(), label().style); }

    size_t at_ = 0, otherEnd_ = 0;  // in the words' bytes
    double movedAt_ = 0;
};

void Cursor::moveTo(size_t place, bool marking) {
    at_ = place;
    if (!marking) otherEnd_ = place;
    // The caret's blinking starts afresh, so it is seen right after each move.
    movedAt_ = realTime();
}

// In the place of what is marked.
void Cursor::put(std::string& text, std::string_view words) {
    // With nothing marked this inserts; with empty words it only removes what is marked.
    const size_t start = from();
    text.replace(start, marked(), words);
    moveTo(start + words.size());
}

void Cursor::onDrag(Vec2 at) {
    if ((Input::at() - Input::cameAt()).length() <= Input::slack) return;  // a finger that rests wobbles
    moveTo(placeUnder(at), true);
    show();
}

size_t Cursor::placeUnder(Vec2 at) const {
    const Node& words = label().node();
    const float x = words.toLocal(at).x - words.rect().corner.x;
    // Needs at least one place, for an empty text too, since neither max nor min takes an empty
    // range.
    const float length = std::ranges::max(places(), {}, &CursorPlace::x).x;
    if (readsRightToLeft() ? x < 0 : x > length) return field().text().size();  // beside the words, one goes on
    auto away = [x](const CursorPlace& it) { return std::abs(it.x - x); };
    return std::ranges::min(places(), {}, away).at;
}

float Cursor::xOf(size_t at) const {
    float x = 0;
    for (const CursorPlace& it : places())
        if (it.at <= at) x = it.x;
    return x;
}

// Arrows go where they point, also in words that run from right to left.
void Cursor::step(bool right, bool marking) {
    const float x = xOf(at_);
    // With something marked, a plain arrow only goes to the end on its side: at_ at x 80 and the
    // other end at 20, left goes to otherEnd_.
    if (marked() && !marking) return moveTo((x > xOf(otherEnd_)) == right ? at_ : otherEnd_);
    float nearest = std::numeric_limits<float>::infinity();
    size_t place = at_;
    // Searches by x, not by bytes, so both directions of writing work. The .01 leaves out the
    // place it stands on; with none further on, it stays.
    for (const CursorPlace& it : places())
        if (const float way = right ? it.x - x : x - it.x; way > .01f && way < nearest) nearest = way, place = it.at;
    moveTo(place, marking);
}

// What is marked, else the letter before or after: backwards mark by mark, as it was written.
void Cursor::erase(std::string& text, bool before) {
    // Only at_ moves while otherEnd_ stays, so the letter becomes marked and put() removes it. At
    // the start nothing happens.
    if (!marked() && before && at_ > 0)
        while (--at_ > 0 && continues(text[at_])) {}
    if (!marked() && !before)
        for (const CursorPlace& it : places())
            if (it.at > at_) {
                at_ = it.at;
                break;
            }
    put(text, {});
}

void Cursor::press(char key, std::string& text) {
    using namespace edit_key;
    switch (key) {
        case left:
        case markLeft: return step(false, key == markLeft);
        case right:
        case markRight: return step(true, key == markRight);
        case home:
        case markHome: return moveTo(0, key == markHome);
        case end:
        case markEnd: return moveTo(text.size(), key == markEnd);
        // The first move brings both ends to the start, the second takes only at_ to the end.
        case markAll: return moveTo(0), moveTo(text.size(), true);
        case backspace: return erase(text, true);
        case edit_key::erase: return erase(text, false);
        case copy:
        case cut:
            // With nothing marked, what was copied earlier stays.
            if (marked()) Device::copy(text.substr(from(), marked()));
            if (marked() && key == cut) put(text, {});
            return;
        default: return;
    }
}

// The cursor stays in view, however long the words are.
void Cursor::show() {
    Node& words = label().node();
    const float room = words.size().x, at = xOf(at_), other = xOf(otherEnd_);
    const float length = std::ranges::max(places(), {}, &CursorPlace::x).x;
    // Shifts no more than needed: with room 200 and the cursor at 250, 0 becomes 54, which leaves
    // 4 for the caret.
    float hidden = std::clamp(-words.position().x, at + 4 - room, std::max(at, 0.f));
    // Leaves no empty room behind the last letter after erasing. When not writing, the words show
    // from their start.
    hidden = field().writing() ? std::clamp(hidden, 0.f, std::max(0.f, length + 4 - room)) : 0;
    // Moves the words to the right edge: 100 wide in a room of 200, hidden is -96 and they stand
    // 96 further right.
    if (readsRightToLeft() && (length + 4 < room || !field().writing()))
        hidden = words.need<Label>().textSize().x + 4 - room;
    words.setPosition({-hidden, 0});
    Node &caret = *node().find("Inside/Caret"), &mark = *node().find("Inside/Mark");
    // Caret and mark are placed from the middle of the room, the cursor's x from its left edge.
    caret.setPosition({at - hidden + 2 - room / 2, 0});
    caret.setActive(field().writing());
    mark.setPosition({(at + other) / 2 - hidden - room / 2, 0});
    mark.setSize({std::abs(at - other), mark.size().y});
    mark.setActive(field().writing() && marked());
}

void Cursor::onFrame() {
    if (field().writing()) node().find("Inside/Caret")->setActive(std::fmod(realTime() - movedAt_, 1) < .6);
}

// The field that a finger could reach next, in the order in which they stand in the tree; round and round.
TextField* neighbour(const TextField& field, bool next) {
    std::vector<TextField*> all = Scenes::every<TextField>();
    // The field itself always stays in, so find() below has a hit and the list isn't empty.
    std::erase_if(
        all, [&](TextField* it) { return it != &field && Input::reached(it->node().worldPosition()) != &it->node(); });
    const size_t here = size_t(std::ranges::find(all, &field) - all.begin());
    // Adding size - 1 goes one back without falling below 0.
    TextField* other = all[(here + (next ? 1 : all.size() - 1)) % all.size()];
    return other == &field ? nullptr : other;
}

// Bytes that are no letter have code 0 and count as control too, which keeps them out of the text.
bool isControl(char32_t letter) { return letter < ' ' || letter == 0x7f; }

}  // namespace

void TextField::set(std::string text) {
    text_ = std::move(text);
    // Before show(), as the old offsets may lie beyond the new text. changed() isn't called for a
    // text set from here.
    node().need<Cursor>().moveTo(text_.size());
    show();
}

void TextField::onRelease(Vec2) {
    if (Input::clicks(node())) focus();
}

void TextField::focus() {
    if (writing() || !running()) return;
    typing_ = Input::typed().add([this](const std::string& words) { type(words); });
    show();
}

void TextField::stop() {
    if (!writing()) return;
    Input::typed().remove(std::exchange(typing_, 0));
    show();
}

void TextField::type(const std::string& words) {
    const std::string before = text_;
    Cursor& cursor = node().need<Cursor>();
    TextField* other = nullptr;
    bool ended = false, refused = false;
    // Stops at done, or once another field is found; what follows in the same words is dropped.
    for (size_t at = 0, next; at < words.size() && !ended && !other; at = next) {
        for (next = at + 1; next < words.size() && continues(words[next]);) ++next;
        const std::string_view letter = std::string_view(words).substr(at, next - at);
        const char32_t code = codeOf(letter);
        if (isControl(code)) {
            ended = letter[0] == edit_key::done;
            if (letter[0] == edit_key::next || letter[0] == edit_key::previous)
                other = neighbour(*this, letter[0] == edit_key::next);
            cursor.press(letter[0], text_);
            continue;
        }
        // A joining character shares the fate of the letter before it, so none is left over from a
        // refused one.
        refused = joinsOneBefore(code) ? refused : !canBeShown(code);
        if (refused) continue;
        // What is marked goes first, so that its letters no longer count: a full field with
        // something marked still takes a letter.
        cursor.put(text_, {});
        if (!limit || letters(text_) < limit) cursor.put(text_, letter);
    }
    show();
    // Called once for all the words, however many letters they bring, and not if the text ends up
    // as it was.
    if (text_ != before) changed(text_);
    if (ended || other) stop();
    if (other) other->focus();
    // Last, when the field has stopped writing and shows its final text.
    if (ended) submitted(text_);
}

void TextField::onFrame() {
    // A touch elsewhere ends the writing, one on the field itself doesn't.
    if (writing() && (Input::down() || Input::releasedNow()) && Input::target() != &node()) stop();
}

void TextField::show() {
    Label& label = node().at("Inside/Words").need<Label>();
    bool hinting = text_.empty() && !writing();
    label.style.color = hinting ? Color::hex(0x8a6a50) : style::body().color;  // as pale as can still be read
    label.set(literally(hinting ? hint : text_));
    // Why it takes no more letters.
    Node& full = *node().find("Badge");
    full.setActive(writing() && limit && letters(text_) >= limit);
    // Active only once the limit is reached, so both numbers can be the limit.
    full.needBelow<Label>().set(std::to_string(limit) + "/" + std::to_string(limit));
    // After the label is set, since it measures the new words.
    node().need<Cursor>().show();
}

TextField& addTextField(Node& parent, std::string hint, Vec2 at, Vec2 size) {
    Node& node = addFrame(parent, "field", at, size);
    node.name = "TextField";
    node.attach<ReadingDirection>(true);  // letters have places of their own
    node.need<Frame>().catchesTouch = true;
    // Cursor and show() look up the parts in here by their names, so these have to match on both
    // sides.
    Node& inside = node.add("Inside");
    inside.stretch(side);
    inside.setSize({size.x - 2 * side, size.y - 12});
    inside.attach<Clipping>();
    inside.add("Mark", {}, {0, 32}).attach<Plain>(Color::hex(0x7fd4f7, .6f));
    TextStyle type = style::body(22);
    type.align = Align::left;
    type.wrap = false;
    type.smallest = 0;
    addLabel(inside, {}, type, {}, inside.size()).node().name = "Words";
    Node& caret = inside.add("Caret", {}, {2.5f, 28});
    caret.attach<Plain>(type.color);
    addBadge(node, "000/000", size / 2 - Vec2{58, 4});
    // Cursor and TextField fetch each other from this node, so both have to be attached before
    // show().
    node.attach<Cursor>();
    TextField& field = node.attach<TextField>();
    field.hint = std::move(hint);
    field.show();
    return field;
}

}  // namespace engine
