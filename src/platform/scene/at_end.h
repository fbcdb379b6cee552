// What a routine shows, locks or holds until its last line has to go as well when the routine is stopped, by somebody
// or with its node. A variable of it sees to that:
//
//     menu->setActive(true);
//     const AtEnd closed([this] { menu->setActive(false); });
//     co_await seconds(2);
#pragma once
#include <functional>

#include "platform/log.h"

namespace engine {

class AtEnd {
  public:
    explicit AtEnd(std::function<void()> call) : call_(std::move(call)) {}
    ~AtEnd() { guarded("the end of a routine", call_); }
    AtEnd(const AtEnd&) = delete;

  private:
    std::function<void()> call_;
};

}  // namespace engine
