#include "shell/widgets/small_things.h"

Routine FramesScript::play() {
    for (float wait = .1f; !Framesss.empty(); wait = Speed) {
        co_await seconds(wait);
        ImageComponent->set(Framesss[i]);
        i = (i + 1) % Framesss.size();
    }
}
