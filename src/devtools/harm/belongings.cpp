/*
 * Gathers what a player owns into one flat JSON object of texts. savedBelongings() asks the open
 * save for the listed keys, then for levels and upgrades by restaurant. belongings() adds a cloud
 * file's documents, an entry for each field, and evens out the values for comparison. isCounted()
 * tells which keys can be weighed as numbers.
 */
#include "devtools/harm/belongings.h"

#include <algorithm>
#include <regex>

#include "accounts/saved_keys.h"
#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/state/progress.h"
#include "devtools/harm/database.h"
#include "platform/json.h"

using engine::Json;

namespace harm {

// A moment is "03/02/2026 10:00:00", seconds since 1970 or anything finer. What says no might as well not be there.
static std::string comparable(const std::string& text) {
    static const std::regex moment(R"(\d+/\d+/\d{4}( \d+:\d+:\d+)?|\d{10,})"), nothing(R"re("[^"]*":(false|0|""),?)re");
    // Moments are replaced first, then empty fields go: {"at":1234567890,"won":false} becomes
    // {"at":T,}. The result is text to compare, no longer JSON.
    return std::regex_replace(std::regex_replace(text, moment, "T"), nothing, "");
}

Json savedBelongings() {
    Json all = Json::object();
    auto add = [&all](const std::string& key, const Json& value) {
        // A key without a value is left out. Strings stay as they are and all else becomes JSON
        // text, so belongings() can treat each value as a string.
        if (!value.is_null()) all[key] = value.is_string() ? value.get<std::string>() : jsonText(value);
    };
    for (const SavedKey& it : SavedKey::all()) add(it.key, it.saved());
    constexpr int most = 99;  // a damaged save may name any number of restaurants
    for (int restaurant = 1; restaurant <= std::min(most, newestRestaurant()); ++restaurant)
        for (const char* kind : {GameDataSave::LevelKey, GameDataSave::UpgradeKey})
            if (const std::string key = kind + std::to_string(restaurant); SPrefs::HasKey(key))
                add(key, SPrefs::GetString(key));
    return all;
}

bool isCounted(const std::string& key) {
    const SavedKey* row = SavedKey::find(key);
    return row && row->type == SavedKey::number && (row->kind == SavedKey::balance || row->kind == SavedKey::most);
}

Json belongings(const std::string& cloud) {
    Json all = savedBelongings();
    for (Json& value : all) value = comparable(value);
    for (auto& row : askDatabase(cloud, "SELECT collection || '/' || id, body FROM documents WHERE body != ''")) {
        const Json fields = engine::jsonOrNull(row[1]);
        for (auto& [field, value] : fields.items()) all[row[0] + " " + field] = comparable(jsonText(value));
    }
    return all;
}

}  // namespace harm
