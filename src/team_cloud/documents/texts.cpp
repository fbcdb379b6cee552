/*
 * Cuts, trims and joins the lists that the team world keeps as texts, and supplies the device's
 * time and made-up names.
 */
#include "team_cloud/documents/texts.h"

#include "core/services/supplement.h"
#include "core/time/date_time.h"

std::string_view withoutBlanks(std::string_view text) {
    constexpr const char* blanks = " \t\r\n";
    size_t first = text.find_first_not_of(blanks);
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

std::vector<std::string> piecesOf(std::string_view text, std::string_view separators) {
    std::vector<std::string> pieces;
    // Each piece goes together with its separator: "a,,b" gives "a", "" and "b". What remains is
    // the last piece, so an empty text gives one empty piece.
    for (size_t end; (end = text.find_first_of(separators)) != text.npos; text.remove_prefix(end + 1))
        pieces.emplace_back(text.substr(0, end));
    pieces.emplace_back(text);
    return pieces;
}

std::vector<std::string> filledPiecesOf(std::string_view text, std::string_view separators) {
    auto pieces = piecesOf(text, separators);
    std::erase_if(pieces, isBlank);
    return pieces;
}

std::string joinedByCommas(const std::vector<std::string>& pieces) {
    std::string text;
    // The comma depends on the text so far, not on the position, so empty pieces at the front
    // leave no trace: "" and "a" give "a".
    for (const std::string& piece : pieces) text += (text.empty() ? "" : ",") + piece;
    return text;
}

int64_t deviceSeconds() { return DateTime::device().unixSeconds(); }
std::string madeUpUserName() { return "User" + std::to_string(randomInt(100, 999)); }
