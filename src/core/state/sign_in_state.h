// Whether the player is signed in with any platform.
#pragma once

struct SignInState {
    static inline bool IsLoggedIn = false;
};
