// What an event keeps of its own: a saved text that is dropped when it is damaged, so that the event begins anew.
#pragma once
#include <cstdint>
#include <functional>
#include <string>

// Hands the saved text to `read`. False when there is none, or when that throws: then it is deleted and logged under
// that name, and with `report` the makers hear of it.
bool readRecord(const char* key, const std::string& name, bool report,
                const std::function<void(const std::string&)>& read);
void saveRecord(const char* key, const std::string& text);  // if it differs
int64_t checkedMoment(int64_t ticks);                       // throws for what can't be
bool isOfThisRun(const std::string& event, int64_t ticks);  // its month or week, also on the days when it isn't live
