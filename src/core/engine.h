// What every file of the game starts from: the scene tree, routines, tweens, the log, and their names without a prefix.
//
// The game's classes live in the global namespace. Singletons are static `Ref`s that read "none" when their component
// is gone. A property P with a rule of its own is read by P() and written by SetP(value); all others are plain fields.
#pragma once
#include "platform/log.h"
#include "platform/scene/scene.h"
#include "platform/scene/tween.h"

using namespace engine;
