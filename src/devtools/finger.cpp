/*
 * Presses, moves to six points within four units of the spot, a frame before each, then releases
 * and gives the game one frame more.
 */
#include "devtools/finger.h"

using namespace engine;

void finger::tap(Vec2 at, const std::function<void()>& step) {
    constexpr Vec2 wobble[rest]{{2, 0}, {3, -2}, {0, -4}, {-2, -3}, {-4, 0}, {-2, 2}};  // units
    tip.press(at);
    for (Vec2 away : wobble) {
        step();
        tip.move(at + away);
    }
    tip.release();
    step();
}
