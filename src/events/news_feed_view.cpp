/*
 * Builds one card of the news: picture, name, description and button on one frame. Texts and
 * picture stay empty until SetData() fills them.
 */
#include "core/text_sound/localised_text.h"
#include "events/news_feed.h"
#include "platform/ui/ui.h"

NewsFeedsCell& NewsFeedsCell::build(Node& list) {
    Node& card = addFrame(list, "card_white", {}, {720, 92});
    auto& cell = card.attach<NewsFeedsCell>();
    cell.Icon = addPicture(card, {}, {-308, 2}, {72, 72});
    cell.Icon->keepShape = true;
    TextStyle title = style::left(style::amount(24));
    // The name keeps to a single line, as its label is only 30 high.
    title.wrap = false;
    cell.NameText = addLabel(card, {}, title, {-62, 22}, {390, 30});
    cell.DescriptionText = addLabel(card, {}, style::left(style::body(18)), {-62, -14}, {390, 42});
    cell.button = addButton(card, words("Go"), "orange", {272, 3}, {148, 56});
    cell.button->clicked.add([&cell] { cell.Click(); });
    return cell;
}
