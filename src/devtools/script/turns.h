// Each player of a script has a process, in which their device keeps its state until the script is over. Several take
// turns line by line. While one of them plays, the others' games pass the same frames, one after the other, so that
// every run is the same.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "devtools/script/line.h"

namespace script {

// A player's end of the line to the conductor. Without one (-1) it is always this player's turn.
class Turns {
  public:
    explicit Turns(int socket) : socket_(socket) {}
    // Until the next line is due; meanwhile `pass` is told of the frames that others play. False: the script is over.
    bool wait(const std::function<void(int frames)>& pass);
    void played(int frames);
    void endLine(bool gameRuns);  // one that rests isn't told of frames

  private:
    void tellFrames();
    int socket_, frames_ = 0;
    bool othersPlay_ = true;
};

// Gives each player their own lines; false when one of them failed. `number` counts the players from 0.
using PlayPart = std::function<bool(int number, const std::vector<Line>& lines, Turns& turns)>;
bool conduct(const std::vector<Line>& script, const PlayPart& play);

}  // namespace script
