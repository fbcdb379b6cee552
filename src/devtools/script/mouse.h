// Plays in a real window with the machine's own mouse, for the way from there to the game. Needs xdotool.
#pragma once

namespace script {

void takeMouse();   // the finger moves it from now on
void showWindow();  // passes on what came from the window, and shows it what there is to see; after every frame

}  // namespace script
