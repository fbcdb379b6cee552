// Countries and their money.
#pragma once
#include <optional>
#include <string>

namespace engine {

struct Region {
    std::string code;      // "DE"
    std::string name;      // "Germany"
    std::string currency;  // "EUR"
};

std::optional<Region> regionNamed(const std::string& code);
std::optional<Region> regionOfLanguage(const std::string& language);  // "en-GB", "fr"
// Where that money is at home. Several countries may share it: then the one that gave it its name, and Germany for the
// euro.
std::optional<Region> regionOfCurrency(const std::string& currency);

// "Germany" in "fr" is "Allemagne". What is no country's English name stays as it is.
std::string countryIn(const std::string& language, const std::string& englishName);

// An amount as it is written in that language: "$4.99", "4,99 €".
std::string moneyText(double amount, const std::string& currency, const std::string& language);

}  // namespace engine
