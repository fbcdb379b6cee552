#include "events/event_column.h"

#include "core/services/debug_log.h"
#include "events/event_state.h"
#include "platform/ui/ui.h"
#include "shell/hud/map_marks.h"

bool EventButtonHolder::IsSet() const { return !newsFeedEventBtnState || newsFeedEventBtnState->IsInitilized; }

void LeftSidePanelLevelScene::onStart() { canvasGroup->alpha = 0; }

bool LeftSidePanelLevelScene::IsRemaining() const {
    return std::ranges::any_of(eventButtonHolders,
                               [](auto& holder) { return holder && holder->running() && !holder->IsSet(); });
}

Routine LeftSidePanelLevelScene::UpdateEventIconPositions(bool again) {
    canvasGroup->alpha = 0;
    co_await until([this] { return !IsRemaining(); });
    if (!guarded("UpdateEventIconPositions", [&] { sortIcons(again); })) co_return;
    arrange();
    scrollRect->setShare({0, 0});
    tween::fade(canvasGroup->node(), 1, .3f).ease(Ease::linear).real();
}

// What the column at the screen's edge can't hold stands beside it, from the top, where the land has its sky. It is no
// larger than its icons, for it takes the touches of what lies behind it. They say their names where these leave the
// land's sight and its road free.
void LeftSidePanelLevelScene::arrange() {
    arrangedFor_ = Screen::visible();
    constexpr Vec2 cell = MapSign::size;
    constexpr int rows = 5, columns = 2;  // beyond these it scrolls
    constexpr float edge = 6;             // around them, for what reaches beyond its cell
    constexpr float larger = 1.1f;        // the first, while something waits there
    const Vec2 spare = arrangedFor_ - designSize;
    const int namedBeside = spare.y >= 200 ? rows : spare.x >= 240 ? 4 : 0;  // of the second column

    Node& content = *scrollRect->content;
    std::vector<Node*> icons;
    std::ranges::copy_if(content.children(), std::back_inserter(icons), &Node::activeSelf);
    auto waits = [](Node* icon) { return icon->needBelow<WaitingDot>().node().activeSelf(); };
    std::ranges::stable_partition(icons, waits);
    const float first = !icons.empty() && waits(icons.front()) ? larger : 1, more = cell.y * (first - 1);
    const int count = int(icons.size()), high = std::max(rows, (count + columns - 1) / columns);
    const bool named = count - high <= namedBeside;
    const float apart = named ? MapSign::apartWithNames : cell.x;
    for (int i = 0; i < count; ++i) {
        const int row = i % high;
        Node& icon = *icons[size_t(i)];
        icon.setAnchor({1, 1});
        icon.setPosition(Vec2{-edge, -edge} - cell / 2 -
                         Vec2{apart * float(i / high), cell.y * float(row) + (row > 0 ? more : more / 2)});
        icon.setScale(i == 0 ? first : 1);
        icon.at("Name").setActive(named);
    }
    const Vec2 all{cell.x / 2 + apart * float(count > high) + (named ? apart - MapSign::plate.x / 2 : cell.x / 2),
                   cell.y * float(std::min(count, high)) + more};
    const Vec2 window{all.x, std::min(all.y, cell.y * rows + more)};
    node().setSize(window);
    scrollRect->node().setSize(window + Vec2{edge, edge} * 2);
    content.setSize(all + Vec2{edge, edge} * 2);
}

void LeftSidePanelLevelScene::onLateFrame() {
    if (arrangedFor_ != Screen::visible()) arrange();
}

void LeftSidePanelLevelScene::sortIcons(bool again) {
    int position = 0;
    for (auto& holder : eventButtonHolders) {
        if (!holder || !(again || holder->running()) || !holder->newsFeedEventBtnState) continue;
        auto& event = *holder->newsFeedEventBtnState;
        bool shown = (event.IsEventActive() || event.IsAlwaysActiveOnLevelScene) && event.IsEventUnlocked();
        holder->parentObject->setActive(shown);
        if (!shown) continue;
        holder->parentObject->toFront();
        ++position;
    }
    DebugClass::DebugNormalMessage("UpdateEventIconPositions.......completed: " + std::to_string(position));
}

void LeftSidePanelLevelScene::DisableScroll() { scrollRect->vertical = false; }
void LeftSidePanelLevelScene::EnableScroll() {
    scrollRect->vertical = true;
    tween::value(scrollRect->share().y, 1, .2f, [this](float share) { scrollRect->setShare({0, share}); })
        .with(node())
        .real();
}
