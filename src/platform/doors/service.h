// How the services outside the game answer: the store, the sign-ins, the share sheet.
#pragma once

namespace engine {

enum class ServiceOutcome { success, cancelled, failed };

}  // namespace engine
