/*
 * Builds what the inbox shows: the popup with its three tabs, its button on the map, and the cards
 * for messages and events. buildInbox puts the panel, the news feed and the message service on one
 * node and joins them by handing the same lists and empty notices to each. UpdateData and
 * SetCardInfo fill the single cards later, when messages are loaded or events change. The dot on
 * the map's button and the count on the messages' tab both draw on unseen.
 */
#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "events/news_feed.h"
#include "shell/external_links.h"
#include "shell/hud/map_frame.h"
#include "shell/hud/map_marks.h"
#include "shell/rewards/widgets.h"
#include "social/inbox/inbox_panel.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/users/user_manager.h"

using Panel = InboxPanelController;

static std::string withLineBreaks(std::string text) {
    // Turns a backslash followed by an n, two characters in the text, into one real line break.
    // The search goes on from the same place, which now holds the break and can't match again.
    for (size_t at = 0; (at = text.find("\\n", at)) != std::string::npos;) text.replace(at, 2, "\n");
    return text;
}

void InboxMessageCard::UpdateData(InboxMessage shown) {
    constexpr float textWidth = 500;
    message = std::move(shown);
    // The game's own messages carry markup, such as the size and colour tags of a friend request,
    // and go in as they are. Fetched text is passed through literally.
    const std::string text = message.isLocal ? message.messageText : literally(withLineBreaks(message.messageText));
    const TextStyle type = style::left({.size = 21});
    // Text 60 high would give 100 and gets the least height, 124; text 150 high gives 190.
    const float height = std::max(measureText(text, type, textWidth).y + 40, 124.f);
    Node& card = node();
    card.setSize({width, height});
    card.attach<Frame>("card_white");
    // The middle lies at (500 - 720) / 2 + 22 = -88, so the text runs from -338 to 162, 22 from
    // the card's left edge.
    addLabel(card, text, type, {(textWidth - width) / 2 + 22, 2}, {textWidth, height - 30});

    // At 360 - 98 = 262, a button 156 wide runs from 184 to 340 and stays clear of the text.
    const float side = width / 2 - 98;
    // The first case that fits wins: a message with a view gets its button even if it is local,
    // and a patch note offers the update even if it has rewards.
    if (message.view) {
        addAction(card, "ViewMessage", words("View"), "green", {side, 2}, {156, 56}, [this](Button&) {
            auto view = message.view;  // closing the inbox takes this card away
            Panel::instance->CloseInboxPanel();
            view();
        });
    } else if (message.isLocal) {
        addIcon(card, "mail", {side, 2}, 76);
    } else if (message.isPatchNote()) {
        addLabel(card, withValues(words("Version:{0}"), {playersWords(message.version, 12)}), style::caption(18),
                 {side, 34}, {164, 26});
        addAction(card, "UpdateGame", words("Update"), "green", {side, -12}, {156, 54},
                  [](Button&) { openPage(ExtentionMethods::GetRateUsLink()); });
    } else if (!message.messageRewardData.empty()) {
        rewardPart =
            addRewards(card, GameUtilities::ConvertToRewardDataTypeList(message.messageRewardData), {side, 26}, 60);
        rewardClaimBtn =
            addAction(card, "ClaimInboxReward", words("Claim"), "green", {side, -30}, {156, 48}, [this](Button&) {
                OnRewardCollectClicked(this);
            }).node();
        rewardClaimedImage = addIcon(card, "done", {side, -30}, 44).node();
        rewardClaimedImage->setActive(false);
        // Comes after the reward, the button and the sign are made, because showClaimed uses all
        // three. A player who is listed in claimedBy sees the card as claimed from the start.
        if ((isCollected = std::ranges::count(message.claimedBy, CurrentUser::User().ID))) showClaimed();
    }
}

// Needs a card that was built with rewards. It serves both a claim made earlier and one that has
// just been paid.
void InboxMessageCard::showClaimed() {
    rewardClaimBtn->setActive(false);
    rewardClaimedImage->setActive(true);
    rewardClaimedImage->setScale(2);
    tween::scale(*rewardClaimedImage, 1, .25f);
    rewardPart->attach<Group>().grey = true;
}

void RewardCollectCard::SetCardInfo(const EventInfoP& info, const std::string& text, bool animated) {
    // Kept whole, because the tab later finds its card by this eventName and compares the status
    // to see whether it must be replaced.
    cardEventInfo = info;
    NewsFeedsCell& cell = NewsFeedsCell::build(node());
    node().setSize(cell.node().size());
    cell.Icon->set(info.eventIconSprite);
    cell.NameText->set(words(info.eventName));
    cell.DescriptionText->set(words(text));
    cell.button->node().name = "View_" + info.eventName;
    // Leaves OnCardBtnClick as the button's one handler.
    cell.button->clicked.clear();
    cell.button->clicked.add([this] { OnCardBtnClick(); });
    setButtonWords(*cell.button, info.rewardDataIfCanCollect.empty() ? words("View") : words("Claim"));
    if (!info.rewardDataIfCanCollect.empty()) addRewards(node(), info.rewardDataIfCanCollect, {160, 2}, 68);
    if (!animated) return;
    node().setScale(0);
    tween::scale(node(), 1, .4f).ease(Ease::backOut);
}

static NewFeedBlock addBlock(Node& page, const char* icon, std::string empty) {
    // On a page 748 wide the list is 726 wide and runs from -374 to 352, which leaves 22 free at
    // the right.
    Scroll& list = addScroll(page, {-11, 0}, page.size() - Vec2{22, 0});
    list.content->attach<Layout>(Layout::column, 6).fit = true;
    addScrollBar(list);
    keepCompany(list);
    return {list.content, addEmptyNotice(page, icon, std::move(empty)), page};
}

static void buildInbox(Node& node) {
    auto& it = node.attach<Panel>();
    auto& feed = node.attach<NewsFeedPopupController>();
    node.attach<InboxHandler>();
    // The feed and the popup's own close button both end in CloseInboxPanel, so the messages are
    // cleared either way.
    feed.closePanel = [&it] { it.CloseInboxPanel(); };
    Node& panel = buildPopupPanel(it, words("Inbox"), "purple", {830, 570}, feed.closePanel);
    Node& bar = panel.add("Tabs", {0, 208}, {770, 56});
    bar.attach<Layout>(Layout::row, 8);
    Node& area = addFrame(panel, "card_cream", {0, -44}, {778, 436}).add("Pages", {0, 2}, {748, 408});
    // The calls must follow the order of Panel::Tab, since OnPanelButtonClick and the count below
    // pick the messages' tab by its index.
    auto addTab = [&](const char* name, std::string text, const char* icon, std::string empty) {
        Node& page = it.tabs.add(bar, area, name, std::move(text), icon, {250, 56},
                                 [&it](int index) { it.OnPanelButtonClick(index); });
        return addBlock(page, icon, std::move(empty));
    };
    feed.Blocks[feed.rewardsBlock] =
        addTab("InboxRewardsTab", words("Rewards"), "gift", words("You have collected everything."));
    feed.Blocks[feed.newsBlock] =
        addTab("InboxNewsTab", words("News"), "calendar", words("There's no event on right now."));
    // Blocks and eventCards are paired by index, rewards first and then news. eventCards has two
    // places, so Blocks can't grow without it.
    for (size_t tab = 0; tab < feed.Blocks.size(); ++tab) {
        it.eventCards[tab].spawnParent = feed.Blocks[tab].Content;
        it.eventCards[tab].emptyText = feed.Blocks[tab].NoRewardFound;
    }
    // Takes the entries to collect and those to go to as one value, so a change in either has both
    // tabs shown anew.
    auto listed = [&feed] {
        return std::pair(feed.entries(NewsFeedCellState::Collect), feed.entries(NewsFeedCellState::Go));
    };
    keepTrue(area, listed, [&it] { it.showEvents(); });
    // Has no empty text of its own, because load sets the words each time to fit a failure, a
    // signed-in player or a guest.
    const NewFeedBlock messages = addTab("InboxMessagesTab", words("Messages"), "mail", {});
    it.inboxMessage = node.attach<Inbox_Message>();
    it.inboxMessage->message_content = messages.Content;
    it.inboxMessage->noDataTxt = messages.NoRewardFound;

    // The map's frame must already stand under the same parent, as the button goes into its
    // corner.
    Node& corner = *node.parent()->needBelow<MainUIHolder>().Corner;
    Button& open =
        addAction(corner, "Inbox", {}, "brown", {}, {56, 56}, [&it](Button&) { it.OpenInBoxPanel(); }, "news");
    open.node().toBack();
    feed.Notifican = addWaitingDot(open.node(), {22, 20}, WaitingDot::anyTime);
    auto unseen = [&it] { return it.inboxMessage->unseen(); };
    // The feed knows its own entries but not the messages, so this lets an unseen message light
    // the dot too.
    feed.alsoWaits = [unseen] { return unseen() > 0; };
    keepFresh(open.node(), [&feed] { feed.showNotification(); });
    addWaitingCount(it.tabs[Panel::messagesTab].button->node(), {104, 12}, unseen);
}
static const TemplateDefinition inbox{"NewsFeed/NewsFeed", buildInbox};
