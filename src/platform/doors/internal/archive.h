// The slow work on a bundle's files. It touches nothing but them, so that it can be done off the main thread.
#pragma once
#include <filesystem>
#include <string>

namespace engine::archive {

struct NoRoom : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Into a new folder, if the archive has this SHA-256. Throws, and leaves no folder then.
void unpack(const std::filesystem::path& zip, const std::string& sha256, const std::filesystem::path& folder);
std::string origin(const std::filesystem::path& folder);  // the hash of the archive that it came from
bool isAsUnpacked(const std::filesystem::path& folder);

}  // namespace engine::archive
