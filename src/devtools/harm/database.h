// Saves and clouds of a player, opened as the plain SQLite files that they are.
#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace harm {

// The rows of the answer, every value as text. Nothing when the file isn't ready for the question.
std::vector<std::vector<std::string>> askDatabase(const std::filesystem::path& file, const std::string& sql,
                                                  const std::vector<std::string>& values = {});

}  // namespace harm
