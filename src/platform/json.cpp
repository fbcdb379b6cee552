#include "platform/json.h"

namespace engine {

Json parseJson(std::string_view text) { return Json::parse(text); }
std::string jsonText(const Json& json) { return json.dump(); }

}  // namespace engine
