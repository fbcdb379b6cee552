/*
 * Works out the player's country from the currency of one store product and keeps it in the save.
 * onStart takes a saved country or, after a second, runs find, which waits for the store, asks
 * fromStore and saves the name. Each waking told by the server clock goes through onStart again.
 */
#include "core/services/country.h"

#include <algorithm>
#include <array>

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/crash_reports.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/text_sound/localisation.h"
#include "core/time/server_clock.h"
#include "platform/doors/device.h"
#include "platform/doors/region.h"
#include "platform/doors/store.h"

void GeoCountry::onWake() {
    if (THIS) return node().destroy();
    THIS = this;
    Scenes::keep(node());
    listening_.add(ServerTimeCheckController::wakes, [this](int) { onStart(); });
}

void GeoCountry::onStart() {
    std::string known = SPrefs::GetString(DBKeys::Country);
    // The name alone proves nothing, since find also saves the default country. The region code is
    // saved through SetTierKey when a currency has led to a region, so a missing code means
    // looking again.
    if (isBlank(known) || !SPrefs::HasKey(DBKeys::TwoLetterISORegionName)) {
        after(1, [this] { run(find()); });
        return;
    }
    CountryName = std::move(known);
    TwoLetterISORegionName = SPrefs::GetString(DBKeys::TwoLetterISORegionName);
    IsDone = true;
}

// Until a country is found, each start or waking looks again, and the player counts as from the default country.
Routine GeoCountry::find() {
    co_await realSeconds(.5f);
    std::string country = DBKeys::DefaultCountry;
    if (!isOffline()) {
        // Gives the store about five seconds in steps of a tenth, then goes on regardless;
        // fromStore answers with the default if the store still isn't ready.
        for (float waited = 0; !Store::ready() && waited <= 5; waited += .1f) co_await realSeconds(.1f);
        co_await realSeconds(.1f);
        // `country` still holds the default if fromStore fails, so there is a name to save either
        // way.
        if (!guarded("WaitForIAPInit", [&] { country = fromStore(); }))
            CrashlyticsInitializer::ReportCustomKeyException(CrashlyticsInitializer::CustomKey::Unidentified,
                                                             "WaitForIAPInit_CurrentCulture_" + Device::language());
    }
    SPrefs::SetString(DBKeys::Country, country);
    SPrefs::Save();
    IsDone = true;
}

std::string GeoCountry::fromStore() {
    bool iphone = Device::system() == Device::System::iphone;
    const Product* product = Store::ready() ? Store::product(iphone ? iOsInAppId : AndroidInAppId) : nullptr;
    if (!product) return CountryName = DBKeys::DefaultCountry;
    auto region = regionOfCurrency(product->currency);
    if (!region) return DBKeys::DefaultCountry;
    TwoLetterISORegionName = region->code;
    SetTierKey(region->code);
    return CountryName = region->name;
}

// Saves the code together with the tier, so the two agree: "JP" is stored with true, "FR" with
// false.
void GeoCountry::SetTierKey(const std::string& regionCode) {
    // The United Kingdom is GB, and so not among them.
    constexpr std::array tier1{"BM", "AU", "LU", "NZ", "US", "MA", "CH", "NO", "UK",
                               "HK", "CA", "FI", "DK", "JP", "KR", "KP", "DE"};
    SPrefs::SetString(DBKeys::TwoLetterISORegionName, regionCode);
    SPrefs::SetBool(DBKeys::IsTier1Country, std::ranges::find(tier1, regionCode) != tier1.end());
}

// Falls back to the English name while there is no localisation or no active language.
std::string countryWords(const std::string& englishName) {
    auto& texts = LocalizationManager::instance;
    const Language* language = texts ? texts->GetLanguage(texts->ActiveLanguage(), true) : nullptr;
    return language ? countryIn(language->IsoCode, englishName) : englishName;
}

static const TemplateDefinition country{"Services/Country", [](Node& node) { node.attach<GeoCountry>(); }};
