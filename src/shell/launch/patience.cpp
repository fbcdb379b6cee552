/*
 * Wraps a condition so that waiting for it ends after a time limit.
 */
#include "shell/launch/patience.h"

#include "core/engine.h"

std::function<bool()> patiently(std::string what, float seconds, std::function<bool()> ready) {
    // The limit counts from the call of `patiently`, so call it right before the wait.
    return [what = std::move(what), until = gameTime() + seconds, ready = std::move(ready)] {
        if (ready()) return true;
        if (gameTime() < until) return false;
        logError("gave up waiting for " + what);
        return true;
    };
}

std::function<bool()> picturesCome() { return patiently("the scene's pictures", 2, Drawing::picturesReady); }
