/*
 * Copies or computes sizes and positions for nodes that no common layout keeps together. Each
 * helper reads a target, adds an offset or applies a limit, and writes the result to a node. Some
 * act when called, others in every frame or on a signal. Where a layout is involved, the order
 * matters: sizes are worked out first, then layouts settle, and only then can a settled size be
 * read.
 */
#include "shell/spare/layout_helpers.h"

#include "core/text_sound/localised_text.h"

void ContentFollower::UpdateContentFollower() {
    if (!target) return;
    if (followerType == ANCHORED_POSITION_FOLLOWER)
        node().setPosition(target->position() + offset);
    else
        node().setWorldPosition(target->worldPosition() + offset);
}
void ContentFollower::RaiseOnUpdateContentFollower() {
    for (auto* follower : Scenes::every<ContentFollower>()) follower->UpdateContentFollower();
}

void ContentHeightSetter::OnSetObjectHeight() {
    node().setSize({node().size().x, targetRectTransform->size().y + heightOffset});
}

void ContentSizeFollower::onEnable() {
    // Subscribed on enable and cleared on disable, so switching it on again doesn't make it listen
    // twice.
    listening_.add(onSizeChange, [this] {
        Vec2 size = node().size(), other = targetRectTransform->size();
        // The least must not exceed the most, as std::clamp requires. Limits left at zero give a
        // width of 0.
        if (isChangeWidth) size.x = std::clamp(other.x + extraWidthToAdd, minMaxWidthClamp.x, minMaxWidthClamp.y);
        if (isChangeHeight) size.y = std::clamp(other.y + extraHeightToAdd, minMaxHeightClamp.x, minMaxHeightClamp.y);
        node().setSize(size);
    });
}

void LayoutRefresher::refresh(Node& top) {
    // Layouts place children by their size, so these sizes must be set before the layouts settle.
    for (auto* part : top.allBelow<ILayoutRefreshable>()) part->OnRerfeshLayout();
    Layout::settle(top);
}

void MaxWidthConstraint::SetWidthConstraint() {
    Vec2 size = measureText(target->text(), target->style);
    // Text measuring 300 with a limit of 200 becomes 200 wide, and its height is measured again
    // with the lines wrapped.
    if (size.x > maxWidth) size = {maxWidth, measureText(target->text(), target->style, maxWidth).y};
    target->node().setSize(size);
}
void MaxWidthUIConstraint::onEnable() {
    if (!target) target = node().need<Label>();
    SetWidthConstraint();
}

void TMPMultiMaterialFont::SetText() {
    std::vector<std::string> tags;
    for (auto& pair : richTextTMPTagDatas) tags.insert(tags.end(), {pair.richTextTMPStartTag, pair.richTextTMPEndTag});
    stringTargetText->set(withValues(targetTextStringFormat, tags));
}

void ScrollMaintainer::UpdateScroll() {
    // Settled first, or the size read next could be that of the old content.
    Layout::settle(*scrollRect->content);
    Vec2 content = scrollRect->content->size(), frame = ScrollParent->size();
    // Upright with the defaults, content of 200 wants 354 and doesn't scroll; 900 wants 1054, is
    // held at 999 and scrolls. The layout's gap is added after the limits, so the frame can exceed
    // the maximum by that much.
    const float wanted = IsSetY ? content.y + OffsetSpace : content.x;
    const Layout* layout = scrollRect->content->get<Layout>();
    const Vec2 gap = layout ? layout->gap : Vec2{};
    (IsSetY ? frame.y : frame.x) = std::clamp(wanted, Min_X_Size, Max_X_Size) + (IsSetY ? gap.y : gap.x);
    ScrollParent->setSize(frame);
    (IsSetY ? scrollRect->vertical : scrollRect->horizontal) = wanted > Max_X_Size;
}
