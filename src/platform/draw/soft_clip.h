// A clip whose edges are soft: what is cut off there fades out first.
#pragma once
#include "platform/geometry.h"

namespace engine {

// From `clear`, which lies in `clip`, to the clip's edges. For the picture that is being listed, so to be called anew
// in every `onShow`.
void softenClip(const Rect& clip, const Rect& clear);
Rect clearPartOf(const Rect& clip);  // all of it unless its edges are soft

}  // namespace engine
