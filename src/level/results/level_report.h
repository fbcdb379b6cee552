// What analytics hear of a level: that it was begun, won or lost, with what, and how players go on when they run out.
#pragma once

void reportLevelEntry();
void reportLevelWin();
void reportLevelFailed();

// How the offer of an extra chance was answered: declined, a bundle bought, an advertisement watched, paid with
// diamonds or with a stored chance.
enum class SecondChanceCallMethod { LF, IB, WA, UD, UC };
void reportSecondChanceOpen(int count);  // the level's first, second ...
void reportSecondChance(SecondChanceCallMethod method);
