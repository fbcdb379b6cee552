// A folder of a test's own, gone with it.
#pragma once
#include <stdlib.h>

#include <filesystem>
#include <string>

struct TemporaryFolder {
    std::string path;
    explicit TemporaryFolder(const std::filesystem::path& in = std::filesystem::temp_directory_path())
        : path((in / "brisolo-test-XXXXXX").string()) {
        path = mkdtemp(path.data());
    }
    ~TemporaryFolder() { std::filesystem::remove_all(path); }
};
