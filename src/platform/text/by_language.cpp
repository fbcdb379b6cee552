/*
 * Asks ICU how the current text language forms plurals, marks decimals and writes dates. Each
 * function reads textLanguage() when called, so a change of language shows at the next call, and
 * each has a plain result for when ICU fails.
 */
#include "platform/text/by_language.h"

#include <memory>

#include <unicode/udat.h>
#include <unicode/unistr.h>
#include <unicode/unum.h>
#include <unicode/upluralrules.h>

#include "platform/text/internal/text_layout.h"

namespace engine {

std::string pluralForm(double number) {
    static std::unique_ptr<UPluralRules, decltype(&uplrules_close)> rules{nullptr, &uplrules_close};
    static std::string language;
    UErrorCode error = U_ZERO_ERROR;
    // The rules are opened again only when the language differs from the last one. If that fails
    // they stay null, and the answer is "other" until the language changes.
    if (language != textLanguage()) rules.reset(uplrules_open((language = textLanguage()).c_str(), &error));
    char16_t form[16];
    const int length = rules ? uplrules_select(rules.get(), number, form, std::size(form), &error) : 0;
    // The form is a plain ASCII keyword, so each char16_t fits a char: in English 1 gives "one"
    // and 5 gives "other".
    return U_SUCCESS(error) && length > 0 ? std::string(form, form + length) : "other";
}

std::string withDecimalMark(std::string number) {
    const std::string locale = textLanguage() + "@numbers=latn";
    UErrorCode error = U_ZERO_ERROR;
    const std::unique_ptr<UNumberFormat, decltype(&unum_close)> format{
        unum_open(UNUM_DECIMAL, nullptr, 0, locale.c_str(), nullptr, &error), &unum_close};
    char16_t mark[8];
    const int length = unum_getSymbol(format.get(), UNUM_DECIMAL_SEPARATOR_SYMBOL, mark, std::size(mark), &error);
    std::string text;
    // Only the first point is exchanged: "3.5" becomes "3,5" in German. Without a point, or when
    // ICU failed, the number returns unchanged.
    if (const size_t point = number.find('.'); point != number.npos && U_SUCCESS(error))
        number.replace(point, 1, icu::UnicodeString(mark, length).toUTF8String(text));
    return number;
}

std::string dateInWords(int64_t unixSeconds) {
    const std::string locale = textLanguage() + "@calendar=gregorian;numbers=latn";
    UErrorCode error = U_ZERO_ERROR;
    const std::unique_ptr<UDateFormat, decltype(&udat_close)> format{
        udat_open(UDAT_NONE, UDAT_MEDIUM, locale.c_str(), u"UTC", -1, nullptr, 0, &error), &udat_close};
    char16_t date[64];
    // ICU counts in milliseconds. A date too long for the buffer counts as an error and gives an
    // empty text, like any other failure.
    const int length = udat_format(format.get(), double(unixSeconds) * 1000, date, std::size(date), nullptr, &error);
    std::string text;
    return U_SUCCESS(error) ? icu::UnicodeString(date, length).toUTF8String(text) : text;
}

}  // namespace engine
