// A popup of an event, and the small things that most of them carry. Its look is made anew at each opening and goes
// when it has closed, so a waiting event holds no pictures: refer to what is in it by Ref.
#pragma once
#include <functional>
#include <string>

#include "shop/parts.h"

class EventPopup : public ShopPopup {
  public:
    // `leave` answers the cross and the back key.
    static EventPopup& add(Node& parent, std::string name, std::function<void()> leave);

    using ShopPopup::open;
    void close();
    Node& openWithoutCross(const std::string& title, const std::string& colour, Vec2 size);
    Node& openOnDark(const std::string& title, const std::string& colour, Vec2 size);  // only a ribbon, on the dark
    void ClosePopup() override { leave_(); }

  private:
    std::function<void()> leave_;
};

void addInfoButton(Node& panel, const char* name, std::function<void()> showHint);  // opposite the cross
Node& addInside(Node& picture);  // for what must not lie over the picture's frame
