#include "platform/resources.h"

#include <fstream>

namespace engine {

static std::string assets = "assets";
void Resources::setFolder(std::string folder) { assets = std::move(folder); }
const std::string& Resources::folder() { return assets; }
std::optional<std::string> Resources::text(std::string_view path) {
    std::ifstream stream(assets + "/" + std::string(path), std::ios::binary);
    if (!stream) return std::nullopt;
    return std::string(std::istreambuf_iterator<char>(stream), {});
}

}  // namespace engine
