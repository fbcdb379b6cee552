// A folder of a test's own, gone with it.
#pragma once
#include <stdlib.h>

#include <filesystem>
#include <string>

struct TemporaryFolder {
    std::string path = (std::filesystem::temp_directory_path() / "brisolo-test-XXXXXX").string();
    TemporaryFolder() { path = mkdtemp(path.data()); }
    ~TemporaryFolder() { std::filesystem::remove_all(path); }
};
