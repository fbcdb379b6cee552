// The mystery box, whose keys come from levels. Not there yet.
#pragma once

struct MysteryBoxStaticData {
    static void AddLevelCounter() {}
    static void IncreaseCounter() {}
};
