// The day's tasks. A task counts only while its key is in the save.
#pragma once
#include "core/save/save_store.h"
#include "core/save/secure_store.h"

inline void countForDailyTask(const char* key, int amount) {
    if (SPrefs::HasKey(key)) MyDB::Count(key, amount);
}
