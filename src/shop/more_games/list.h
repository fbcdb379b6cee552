// The popup with the makers' other games. Their list, "MoreApp.json", and their icons come from a web server and are
// kept until the game ends. The list's address stands in assets/store/more_games.json; without one there is no popup.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "shop/parts.h"

class MoreAppsPopup : public Single<MoreAppsPopup, ShopPopup> {
  public:
    static std::string& _jsonDataUrl();
    static inline std::optional<std::string> _fetchedJson;

    struct AppData {
        std::string id, package_name, app_name, app_icon_url, ios_url;
        std::string section_id;  // "1.Title"
        std::string storePage() const;
    };
    struct Section {
        std::string title;
        std::vector<AppData> apps;
    };
    // By their numbers. Entries that are broken, or not for this kind of device, are left out.
    static std::map<int, Section> sectionsOf(const std::string& list);

    void OpenMoreAppPanel();

  private:
    Routine fillWhenFetched(Ref<Node> list);
    Routine fetchIcon(AppData app, Ref<Node> place);
    Node& addList();
    void addSection(Node& list, const Section& section);
    static void addEmptyNote(Node& list);
};
