/*
 * Answers questions about countries, currencies and amounts of money through ICU, and keeps no
 * state between calls. Both regionOfLanguage and regionOfCurrency end in regionNamed, which alone
 * builds a Region. ICU writes UTF-16 into fixed buffers, and utf8 turns that into the text that
 * callers get. A failure in ICU surfaces as an empty result or a plain fallback text, not as an
 * exception.
 */
#include "platform/doors/region.h"

#include <unicode/ucurr.h>
#include <unicode/uloc.h>
#include <unicode/unum.h>
#include <unicode/ustring.h>

#include <memory>

namespace engine {

static std::string utf8(std::u16string_view text) {
    // One UTF-16 unit needs at most three bytes: "€" is one unit and three bytes, a surrogate pair
    // two units and four bytes.
    std::string result(text.size() * 3, '\0');
    int32_t length = 0;
    UErrorCode problem = U_ZERO_ERROR;
    u_strToUTF8(result.data(), int32_t(result.size()), &length, text.data(), int32_t(text.size()), &problem);
    result.resize(U_SUCCESS(problem) ? length : 0);
    return result;
}

static std::string nameOfCountry(const std::string& code, const std::string& language) {
    UErrorCode problem = U_ZERO_ERROR;
    char16_t name[200];
    // "und" leaves the language open, so that the locale names just the country. A name too long
    // for the buffer counts as a failure and gives the code back.
    int length = uloc_getDisplayCountry(("und_" + code).c_str(), language.c_str(), name, 200, &problem);
    return U_SUCCESS(problem) ? utf8({name, size_t(length)}) : code;
}

std::optional<Region> regionNamed(const std::string& code) {
    std::string locale = "und_" + code;
    UErrorCode problem = U_ZERO_ERROR;
    char16_t currency[4];
    // Room for three letters and the closing zero.
    int length = ucurr_forLocale(locale.c_str(), currency, 4, &problem);
    if (U_FAILURE(problem) || length != 3) return std::nullopt;
    return Region{code, nameOfCountry(code, "en"), utf8({currency, 3})};
}

std::optional<Region> regionOfLanguage(const std::string& language) {
    char full[ULOC_FULLNAME_CAPACITY], country[ULOC_COUNTRY_CAPACITY];
    UErrorCode problem = U_ZERO_ERROR;
    uloc_addLikelySubtags(language.c_str(), full, sizeof full, &problem);
    // Likely subtags fill in a missing country: "fr" becomes "fr_Latn_FR", hence "FR". ICU
    // functions return at once when the problem already holds a failure, so one check after both
    // calls is enough.
    uloc_getCountry(full, country, sizeof country, &problem);
    return U_SUCCESS(problem) ? regionNamed(country) : std::nullopt;
}

std::optional<Region> regionOfCurrency(const std::string& currency) {
    // Currency codes mostly begin with their country's code: "USD" gives "US". The next line
    // confirms the guess; otherwise the first country in ICU's list with this currency is taken.
    auto home = regionNamed(currency == "EUR" ? "DE" : currency.substr(0, 2));
    if (home && home->currency == currency) return home;
    for (const char* const* code = uloc_getISOCountries(); *code; ++code)
        if (auto region = regionNamed(*code); region && region->currency == currency) return region;
    return std::nullopt;
}

std::string countryIn(const std::string& language, const std::string& englishName) {
    for (const char* const* code = uloc_getISOCountries(); *code; ++code)
        if (nameOfCountry(*code, "en") == englishName) return nameOfCountry(*code, language);
    return englishName;
}

std::string moneyText(double amount, const std::string& currency, const std::string& language) {
    UErrorCode problem = U_ZERO_ERROR;
    std::unique_ptr<UNumberFormat, void (*)(void*)> format(
        reinterpret_cast<UNumberFormat*>(unum_open(UNUM_CURRENCY, nullptr, 0, language.c_str(), nullptr, &problem)),
        [](void* it) { unum_close(static_cast<UNumberFormat*>(it)); });
    std::u16string code(currency.begin(), currency.end());
    char16_t text[100];
    // If the format couldn't be opened, the problem is already set and this call returns without
    // using it. The fallback then reads like "USD 4.990000".
    int length = unum_formatDoubleCurrency(format.get(), amount, code.data(), text, 100, nullptr, &problem);
    return U_SUCCESS(problem) ? utf8({text, size_t(length)}) : currency + " " + std::to_string(amount);
}

}  // namespace engine
