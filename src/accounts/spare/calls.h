// What could be asked of an account's id. Nobody does.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"

// On testers' devices only.
Task<> OnlyForIDExistTest(std::string Platform, std::string PlatformID, std::function<void(const std::string&)> call);
