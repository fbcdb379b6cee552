#include "shell/widgets/layout_helpers.h"

void ContentFollower::onLateFrame() {
    if (target) node().setWorldPosition(target->worldPosition() + offset);
}

void ContentHeightSetter::OnSetObjectHeight() {
    node().setSize({node().size().x, targetRectTransform->size().y + heightOffset});
}

void ContentSizeFollower::onEnable() {
    listening_ = onSizeChange.add([this] {
        Vec2 size = node().size(), other = targetRectTransform->size();
        if (isChangeWidth) size.x = std::clamp(other.x + extraWidthToAdd, minMaxWidthClamp.x, minMaxWidthClamp.y);
        if (isChangeHeight) size.y = std::clamp(other.y + extraHeightToAdd, minMaxHeightClamp.x, minMaxHeightClamp.y);
        node().setSize(size);
    });
}

void ScrollMaintainer::UpdateScroll() {
    Layout::settle(*scrollRect->content);
    Vec2 content = scrollRect->content->size(), frame = ScrollParent->size();
    const float wanted = IsSetY ? content.y + OffsetSpace : content.x;
    const Layout* layout = scrollRect->content->get<Layout>();
    const Vec2 gap = layout ? layout->gap : Vec2{};
    (IsSetY ? frame.y : frame.x) = std::clamp(wanted, Min_X_Size, Max_X_Size) + (IsSetY ? gap.y : gap.x);
    ScrollParent->setSize(frame);
    (IsSetY ? scrollRect->vertical : scrollRect->horizontal) = wanted > Max_X_Size;
}
