#include "events/news_feed.h"

#include "core/text_sound/localised_text.h"
#include "events/event_button.h"
#include "map/map_frame.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"

NewsFeedsCell& NewsFeedsCell::build(Node& list) {
    Node& card = addFrame(list, "card_white", {}, {432, 96});
    auto& cell = card.attach<NewsFeedsCell>();
    cell.Icon = addPicture(card, {}, {-168, 2}, {68, 68});
    cell.Icon->keepShape = true;
    TextStyle title = style::left(style::amount(22));
    title.wrap = false;
    cell.NameText = addLabel(card, {}, title, {-18, 25}, {214, 28});
    cell.DescriptionText = addLabel(card, {}, style::left(style::body(17)), {-18, -12}, {214, 46});
    cell.button = addButton(card, words("Go"), "orange", {150, 2}, {108, 54});
    cell.button->clicked.add([&cell] { cell.Click(); });
    return cell;
}

static NewFeedBlock addBlock(Node& parent, float x, const char* icon, const std::string& title,
                             const std::string& empty) {
    Node& card = addFrame(parent, "card_cream", {x, 0}, {462, 400});
    addIcon(card, icon, {-190, 168}, 40);
    addLabel(card, title, style::left(style::body(24)), {20, 168}, {360, 32});
    Scroll& list = addScroll(card, {0, -20}, {440, 328});
    list.content->attach<Layout>(Layout::column, 8).fit = true;
    Node& nothing = card.add("Nothing");
    addIcon(nothing, icon, {0, 20}, 96).color.a = .35f;
    addLabel(nothing, empty, style::caption(22), {0, -64}, {380, 60});
    return {list.content, nothing, card};
}

void addNewsBlocks(Node& parent, NewsFeedPopupController& feed) {
    feed.Blocks[feed.newsBlock] =
        addBlock(parent, -239, "calendar", words("On right now"), words("No event is on right now."));
    feed.Blocks[feed.rewardsBlock] =
        addBlock(parent, 239, "gift", words("Waiting for you"), words("You have collected everything."));
}

static void buildNewsFeed(Node& node) {
    auto& feed = node.attach<NewsFeedPopupController>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    Node& panel = buildPopupPanel(popup, words("News"), "purple", {1004, 484});
    addNewsBlocks(panel.add("Blocks", {0, -12}), feed);
    feed.closePanel = [&popup] { popup.ClosePanel(); };

    Node& corner = *node.parent()->needBelow<MainUIHolder>().RightTop;
    Button& open = addButton(corner, {}, "orange", {}, {56, 56}, "news");
    open.node().name = "News";
    open.node().toBack();
    open.clicked.add([&feed, &popup] {
        feed.Initilization();
        popup.OpenPanel();
    });
    feed.Notifican = addRedDot(open.node(), {22, 20});
}
static const TemplateDefinition newsFeed{"NewsFeed/NewsFeed", buildNewsFeed};
