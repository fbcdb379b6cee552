// Numbers and lists as the team world keeps them in texts. Anybody may have written such a text, so nothing here
// throws.
#pragma once
#include <algorithm>
#include <charconv>
#include <climits>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

std::string_view withoutBlanks(std::string_view text);  // at both ends
// Cut at each of the separators; empty pieces stay.
std::vector<std::string> piecesOf(std::string_view text, std::string_view separators);
std::vector<std::string> filledPiecesOf(std::string_view text, std::string_view separators);  // blank ones go
std::string joinedByCommas(const std::vector<std::string>& pieces);

// Decimal, with a sign and blanks around it if it likes; none when it doesn't fit the type.
template <class Whole = int64_t>
std::optional<Whole> wholeNumber(std::string_view text) {
    text = withoutBlanks(text);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    Whole number{};
    auto [end, problem] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (problem != std::errc() || end != text.data() + text.size()) return {};
    return number;
}

inline int boundedInt(int64_t sum) { return int(std::clamp<int64_t>(sum, INT_MIN, INT_MAX)); }

int64_t deviceSeconds();  // since 1970, by the device's clock: the time of messages and of a document's last update
std::string madeUpUserName();  // "User417"
