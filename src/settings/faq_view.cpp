/*
 * Builds the help popup, with headings on the left and a scrolling column of questions on the
 * right, and changes the look of its parts when the controller asks. Each button keeps only its
 * index and calls the controller, which decides what is chosen or unfolded. A question row must
 * keep its card as first child and its answer as second, because showAnswer finds them by
 * position.
 */
#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "settings/faq.h"
#include "shell/popups/popup.h"

static constexpr float questionWidth = 610;

void addHeadingButton(FAQPanelController& faq, size_t heading, const std::string& text) {
    static constexpr const char* icons[] = {"pan", "heart", "lightning", "map", "person"};
    // There are five icons; a heading with index 5 or more falls back to the first.
    Node& card = addFrame(*faq.SelectionContent, "card_white", {}, {280, 72});
    card.need<Frame>().catchesTouch = true;
    addIcon(card, icons[heading < std::size(icons) ? heading : 0], {-102, 2}, 44);
    addLabel(card, words(text), style::left(style::body(24)), {34, 1}, {200, 50});
    card.attach<Button>().clicked.add([&faq, heading] { faq.ShowField(heading); });
}
void showHeadingChosen(Node& button, bool chosen) { button.need<Frame>().sprite = chosen ? "card_gold" : "card_white"; }

Node& addQuestion(FAQPanelController& faq, size_t question, const std::string& text, const std::string& answer) {
    Node& row = faq.content->add("Question", {}, {questionWidth, 64});
    // With fit the row takes its height from its active children, so it grows when the answer is
    // switched on and the controller settles the layout.
    row.attach<Layout>(Layout::column, 4.f).fit = true;
    Node& card = addFrame(row, "card_white", {}, {questionWidth, 64});
    card.need<Frame>().catchesTouch = true;
    addLabel(card, words(text), style::left(style::body(22)), {-18, 1}, {questionWidth - 90, 52});
    addIcon(card, "arrow_down", {questionWidth / 2 - 34, 2}, 30);
    card.attach<Button>().clicked.add([&faq, question] { faq.ShowTextField(question); });

    TextStyle type = style::left(style::caption(21));
    const float width = questionWidth - 50;
    // The label doesn't grow by itself, so its height is measured beforehand at the same width,
    // 610 - 50 = 560, with 16 added as a margin.
    Label& label = addLabel(row, words(answer), type, {}, {width, measureText(words(answer), type, width).y + 16});
    // Starts folded, in step with the -1 that ShowField puts into question_.
    label.node().setActive(false);
    return row;
}
void showAnswer(Node& question, bool shown) {
    Node& answer = question.child(1);
    // An empty answer, as FAQReader gives to a question without one, stays hidden and takes no
    // room.
    answer.setActive(shown && !answer.need<Label>().text().empty());
    question.child(0).at("Icon").need<Picture>().set(std::string("art/ui/icons/arrow_") + (shown ? "up" : "down"));
}

static void buildFaq(Node& node) {
    auto& faq = node.attach<FAQPanelController>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    faq.panel = popup;
    Node& panel = buildPopupPanel(popup, words("Help"), "blue", {1040, 520});
    Node& headings = panel.add("Headings", {-348, -8}, {280, 430});
    headings.attach<Layout>(Layout::column, 12.f).align = {.5f, 1};
    faq.SelectionContent = headings;

    Node& card = addFrame(panel, "card_cream", {154, -8}, {676, 440});
    faq.headerText = addLabel(card, {}, style::body(26), {0, 188}, {600, 40});
    Scroll& scroll = addScroll(card, {0, -24}, {questionWidth, 370});
    auto& column = scroll.content->attach<Layout>(Layout::column, 10.f);
    column.fit = true;
    column.align = {.5f, 1};
    faq.content = scroll.content;
}
static const TemplateDefinition faq{"UI/FAQ", buildFaq};
