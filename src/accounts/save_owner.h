// To whom the save on this device belongs: to nobody yet, to a guest, or to a player of the cloud, who is signed in
// with one service or several. It stays theirs when they sign out, until another account brings another game. All that
// the save holds of this changes here and nowhere else, each time within a frame: a killed game finds the one or the
// other.
#pragma once
#include <string>

#include "accounts/cloud_save.h"
#include "accounts/unique_id.h"
#include "core/state/play_state.h"

using SignInPlatform = StaticGameVariables::SignInPlatform;  // in the order of SignInService

struct SaveOwner {
    static std::string id();    // "Login_UserID"; "" for nobody's and a guest's
    static bool isGuests();     // or nobody's
    static bool isConnected();  // with a service, whether the player has been found by now or not

    // To sign in or out. While one waits for an answer, a later one takes its place.
    static inline int wishes = 0;

    // The account replaces others, but for the social network, which joins them. Whoever calls this tells of it
    // (GameDelegates) once the save holds the player's game.
    static void signIn(SignInPlatform platform, const std::string& account, const CloudPlayer& player);
    static void signOut();                   // of every service
    static void leave(SignInPlatform only);  // one of them
    static void forget();                    // the save is a guest's from now on

    // What is ordered under this name is for whoever has the game later: a guest who signs in, and a player whom the
    // cloud gives another id.
    static std::string name();
    static bool isOthers(const std::string& name);
    static void inherit(const std::string& name);  // of a game that is no more

    // Another game is to come, of somebody else or of their own. On a server no login can write for another: there the
    // save that one of them leaves waits on this device, and is back with them.
    static constexpr const char* asideKey = "SavesPutAside";  // {the owner's accounts: {"values", "texts"}}
    static void makeRoom(bool isTheirs = false);
    static bool isOfOtherLogin();
    // Who has signed in has a save that waits here: it joins the present one. What the cloud has yet to hear of it is
    // told by its memory.
    static void joinAside(const std::string& address, const LoginServerReadWriteController::Documents& game);

    static void mend();  // at the start
    // Before anything is asked in the player's name. In another cloud, or once a login was made anew, theirs is another
    // id, and the save comes with them. False when the cloud doesn't tell.
    static Task<bool> learnId();
    static std::string cloud();  // the one that this device met last, by its own name; "": none that has one
};
