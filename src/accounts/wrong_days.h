// Who was here once under a wrong date finds what belongs to days as it was: the run of daily rewards, the events and
// their progress, what has been claimed. The game notices it by the days on which it starts. When the date jumps, the
// values are put aside; when it is back, they are too. What was won or bought meanwhile stays.
#pragma once

void mendDays();  // at the start, before anybody has read the values
