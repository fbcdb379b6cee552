// Friends from the social network can be asked to play. Not there yet.
#pragma once
#include "core/engine.h"

class facebookLoginScript : public Component {
  public:
    static inline Ref<facebookLoginScript> instance;
    virtual void FacebookGameRequest() = 0;
    virtual void FacebookInviteForDeepLink() = 0;  // tells who invites
};
