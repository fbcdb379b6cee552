// A row of a list that stays in sight: while its own place is out of view, it waits at that edge of the list.
#pragma once
#include <optional>

#include "platform/ui/ui.h"

namespace engine {

class PinnedRow : public Component {
  public:
    explicit PinnedRow(RecycledList& list) : list_(list) {}
    std::optional<float> top;  // its place, from the list's start; none: nothing is pinned
    Node& row() { return node().child(0); }
    void onLateFrame() override;

  private:
    Ref<RecycledList> list_;
};

PinnedRow& addPinnedRow(RecycledList& list, const char* name);  // its row() is to be filled

}  // namespace engine
