/*
 * Lays layers over the game and, for those that cover it, takes the focus and the back key until
 * they are removed. A question is a card on such a cover. Its buttons, its text field and the back
 * key all give to the same Answer, for which askPlayer waits before it uncovers the game. One
 * question is open at a time, and others wait for their turn.
 */
#include "platform/doors/internal/device_screen.h"

#include "platform/app.h"
#include "platform/doors/stand_in.h"
#include "platform/ui/ui.h"

namespace engine {

Node& addOverGame(const std::string& name) {
    return Scenes::lasting().build(name, [](Node& layer) { layer.attach<Screen>(Screen::ofDevice); });
}

Node& coverGame(const std::string& name, std::function<void()> back) {
    Node& cover = addOverGame(name);
    Node& curtain = cover.add("Curtain");
    curtain.stretch();
    curtain.attach<Plain>(Color{0, 0, 0, .6f}).catchesTouch = true;
    Input::takeBack(std::move(back));
    App::focus(false, name);
    return cover;
}

void uncoverGame(Node& cover) {
    cover.setActive(false);
    cover.destroy();
    Input::takeBack({});
    App::focus(true, cover.name);
}

// ------------------------------------------------------------------ Questions

static const Vec2 buttonSize{204, 64};
// Two buttons of 204 and the gap of 16 make 424, just what the width of 480 leaves between two
// edges of 28. Change these together.
static constexpr float width = 480, edge = 28, fieldHeight = 54;

// Two choices stand side by side, more of them below each other.
static void addChoices(Node& card, const std::vector<std::string>& choices, const Answer<int>& answer) {
    bool row = choices.size() <= 2;
    Node& buttons = card.add("Choices", {0, edge}, {width, 0});
    buttons.setAnchor({.5f, 0});
    buttons.setPivot({.5f, 0});
    auto& layout = buttons.attach<Layout>(row ? Layout::row : Layout::column, row ? 16 : 12);
    layout.fit = true;
    for (size_t i = 0; i < choices.size(); ++i) {
        // The last of several choices is the red one, and it is also what the back key answers.
        // Two choices are green and red, three are blue, blue and red, and a single one is green.
        bool no = i + 1 == choices.size() && i > 0;
        Vec2 size = choices.size() == 2 ? buttonSize : Vec2{width - 2 * edge, buttonSize.y};
        Button& button = addButton(buttons, choices[i], no ? "red" : row ? "green" : "blue", {}, size);
        button.clicked.add([answer, i] { answer.give(int(i)); });
    }
    layout.settle();
}

// `written` is changed with every edit, so it must outlive the field. Submitting counts as the
// first choice, but not while the field is empty.
static void addWriting(Node& card, std::string& written, float top, const Answer<int>& answer) {
    constexpr int mostLetters = 20;
    TextField& field = addTextField(card, {}, {0, top - fieldHeight / 2}, {width - 2 * edge, fieldHeight});
    field.limit = mostLetters;
    field.changed.add([&written](const std::string& words) { written = words; });
    field.submitted.add([answer](const std::string& words) {
        if (!words.empty()) answer.give(0);
    });
    field.focus();
}

static Node& showQuestion(const SystemQuestion& question, const Answer<int>& answer) {
    int last = int(question.choices.size()) - 1;
    Node& cover = coverGame("Question", [answer, last] { answer.give(last); });
    TextStyle heading = style::body(28), body = style::body();
    heading.smallest = body.smallest = 0;
    Vec2 title = measureText(question.title, heading, width - 2 * edge);
    Vec2 text = measureText(question.text, body, width - 2 * edge);
    bool row = question.choices.size() <= 2;
    // Has to agree with the sizes and gaps in addChoices: three choices take 3 * 76 - 12 = 216.
    float buttons = row ? buttonSize.y : question.choices.size() * (buttonSize.y + 12) - 12;
    float field = question.written ? fieldHeight + 8 : 0;

    float height = edge + title.y + 12 + text.y + field + 24 + buttons + edge;
    Node& card = addFrame(cover, "card_cream", {}, {width, height});
    // Heights count upwards from the middle of the card. `top` is the upper end of the free space,
    // and each part is placed by its middle, half its height below that.
    float top = height / 2 - edge;
    addLabel(card, question.title, heading, {0, top - title.y / 2}, {width - 2 * edge, title.y});
    top -= title.y + 12;
    addLabel(card, question.text, body, {0, top - text.y / 2}, {width - 2 * edge, text.y});
    if (question.written) addWriting(card, *question.written, top - text.y - 8, answer);
    addChoices(card, question.choices, answer);
    return cover;
}

Task<int> askPlayer(SystemQuestion question) {
    // Shared by all callers. Each one looks again after waking, as another that waited may have
    // opened its question first.
    static Ref<Node> open;
    while (open) co_await waitUntil([] { return !open; }, 0);
    Answer<int> answer;
    open = showQuestion(question, answer);
    int choice = co_await answer.task();
    if (open) uncoverGame(*open);
    open = nullptr;
    co_return choice;
}

}  // namespace engine
