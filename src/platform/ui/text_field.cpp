#include "platform/ui/ui.h"

namespace engine {

static const float side = 16;  // from the frame to the words

// Letters are whole Unicode characters: a byte that begins with 10 only continues one.
static bool continues(char byte) { return (byte & 0xc0) == 0x80; }
static long letters(const std::string& text) {
    return std::ranges::count_if(text, [](char byte) { return !continues(byte); });
}

void TextField::set(std::string text) {
    text_ = std::move(text);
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
    bool ended = false;
    for (size_t at = 0, next; at < words.size() && !ended; at = next) {
        for (next = at + 1; next < words.size() && continues(words[next]);) ++next;
        if (words[at] == '\n') {
            ended = true;
        } else if (words[at] == '\b') {
            while (!text_.empty() && continues(text_.back())) text_.pop_back();
            if (!text_.empty()) text_.pop_back();
        } else if (static_cast<unsigned char>(words[at]) >= ' ' && (!limit || letters(text_) < limit)) {
            text_ += words.substr(at, next - at);
        }
    }
    show();
    if (text_ != before) changed(text_);
    if (!ended) return;
    stop();
    submitted(text_);
}

void TextField::onFrame() {
    if (!writing()) return;
    if ((Input::down() || Input::releasedNow()) && Input::target() != &node()) return stop();
    node().at("Inside/Caret").setActive(std::fmod(realTime(), 1) < .6);
}

// While the player writes, the end of a long text stays in view.
void TextField::show() {
    Label& label = node().at("Inside/Words").need<Label>();
    bool hinting = text_.empty() && !writing();
    label.style.color = (hinting ? style::caption() : style::body()).color;
    label.set(literally(hinting ? hint : text_));

    float room = node().size().x - 2 * side;
    auto measured = [&](const std::string& text) { return measureText(text, label.style).x; };
    float length = text_.empty() ? 0 : measured(label.text() + "|") - measured("|");  // with the spaces at its end
    float hidden = writing() ? std::max(0.f, length + 4 - room) : 0;
    label.node().setPosition({-hidden, 0});
    Node& caret = *node().find("Inside/Caret");
    caret.setPosition({length - hidden + 2 - room / 2, 0});
    caret.setActive(writing());
}

TextField& addTextField(Node& parent, std::string hint, Vec2 at, Vec2 size) {
    Node& node = addFrame(parent, "field", at, size);
    node.name = "TextField";
    node.need<Frame>().catchesTouch = true;
    Node& inside = node.add("Inside");
    inside.stretch(side);
    inside.setSize({size.x - 2 * side, size.y - 12});
    inside.attach<Clipping>();
    TextStyle type = style::body(22);
    type.align = Align::left;
    type.wrap = false;
    type.smallest = 0;
    addLabel(inside, {}, type, {}, inside.size()).node().name = "Words";
    Node& caret = inside.add("Caret", {}, {2.5f, 28});
    caret.attach<Plain>(type.color);
    TextField& field = node.attach<TextField>();
    field.hint = std::move(hint);
    field.show();
    return field;
}

}  // namespace engine
