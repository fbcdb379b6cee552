// How a stove or machine looks: what always stands there, the fire while it works, and the food, which looks as done as
// its cook timer says.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/scene/clip.h"

namespace engine {
class Picture;
}

namespace kitchen {

using Look = std::vector<std::string>;      // pictures on one point, back to front
using Looks = std::map<std::string, Look>;  // by state

// The motions of assets/art/kitchen/moves/FILE.txt, or of a file named with its folder, with each state's look on
// `part`. A state without a motion of its own moves like "Change"; one that follows by itself keeps the look.
std::shared_ptr<const ClipSet> movesWithLooks(const std::string& file, const std::string& part, const Looks& looks);

class CookingLook : public Component {
  public:
    Ref<Node> TimerHolder, food, steam, smoulder;           // below this node
    Ref<Picture> shine;                                     // behind food that is ready; red when it soon burns
    std::function<void(const std::string& state)> onShown;  // the food has begun to look like that

    // Fills a stove's node with its pictures, its animator among them.
    static CookingLook& build(Node& stove, const Looks& looks);
    void onLateFrame() override;

  private:
    std::string shown_;
};

}  // namespace kitchen
