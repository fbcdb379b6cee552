// Draws all art into contact sheets: every sprite with its name, every puppet in each of its moves, and the interface's
// parts. An argument names the folder for them.
#include <algorithm>
#include <filesystem>
#include <iostream>
#include <map>

#include "devtools/interface_parts.h"
#include "platform/app.h"
#include "platform/resources.h"
#include "platform/scene/clip.h"
#include "platform/ui/ui.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

// Sorts the sprites below "art" by folder and draws them into numbered PNG pages of 32 cells. A
// folder with a rig.txt is a puppet and waits for a common sheet at the end; the others get a
// sheet each. Every sheet hangs its page under the same scene root, so one must have saved and
// removed its page before the next begins, which the scopes in main() see to. A second argument
// limits the run to one part of the art and leaves out the interface's picture.
constexpr int columns = 8, rows = 4;
constexpr Vec2 cell{designSize.x / columns, designSize.y / rows};

// Fills page after page, a cell at a time.
class Sheet {
  public:
    explicit Sheet(std::string file) : file_(std::move(file)) {}
    // The last page is seldom full, so it is saved here.
    ~Sheet() { save(); }

    // The node belongs to the page and goes with it when that is saved, so fill it before asking
    // for the next cell.
    Node& addCell(const std::string& name) {
        // A full page waits until another cell is wanted: 32 cells make one page, and the 33rd
        // begins the second.
        if (cells_ == columns * rows) save();
        if (!page_) {
            page_ = Scenes::root().add("Sheet");
            page_->attach<Screen>();
            page_->attach<Plain>(Color::hex(0x8fc7b0));
        }
        const Vec2 place{float(cells_ % columns), float(cells_ / columns)};
        ++cells_;
        Node& node = page_->add(
            name, {(place.x + .5f) * cell.x - designSize.x / 2, designSize.y / 2 - (place.y + .5f) * cell.y});
        addLabel(node, name, style::caption(15), {0, 12 - cell.y / 2}, {cell.x - 6, 20});
        return node;
    }

  private:
    void save() {
        if (!page_) return;
        App::step();
        const std::string png = file_ + "_" + std::to_string(++pages_) + ".png";
        // Exits instead of throwing, as an exception can't leave the destructor, which also comes
        // through here.
        if (!Drawing::save(png)) std::exit(1);
        page_->destroy();
        App::step();
        page_ = nullptr;
        cells_ = 0;
    }

    std::string file_;
    Ref<Node> page_;
    int pages_ = 0, cells_ = 0;
};

void addSprites(Sheet& sheet, const std::vector<std::string>& sprites) {
    for (const std::string& sprite : sprites) {
        const Vec2 size = Drawing::naturalSize(sprite), room = cell - Vec2{14, 34};
        // Only shrinks: a sprite twice as wide as its room gets .5, a small one stays at 1. The
        // inner max keeps a size of zero from dividing. The room's 34 and the shift by 10 below
        // leave the lowest 27 units free, where the label reaches up to 22.
        const float fit = std::min({1.f, room.x / std::max(size.x, 1.f), room.y / std::max(size.y, 1.f)});
        Picture& picture = addPicture(sheet.addCell(fs::path(sprite).filename()), sprite, {}, size * fit);
        picture.node().setPivot({.5f, .5f});
        picture.node().setPosition({0, 10});
    }
}

// In the middle of each clip: the folder's own, or those that its neighbours share. Clothes for a climate stand still.
void addPuppet(Sheet& sheet, const fs::path& path) {
    auto has = [](const fs::path& file) { return fs::exists(Resources::file(file.string())); };
    // When the parent folder has the rig, this path holds clothes for that figure, and only "Idle"
    // is drawn for them.
    const fs::path figure = has(path.parent_path() / "rig.txt") ? path.parent_path() : path;
    const fs::path home = has(figure / "moves.txt") ? figure : figure.parent_path();
    auto clips = ClipSet::load((home / "moves").string());
    if (!clips) return;
    for (const auto& [name, clip] : clips->all()) {
        if (figure != path && name != "Idle") continue;
        const std::string caption = path.lexically_relative(home.parent_path()).string() + " " + name;
        Node& shown = sheet.addCell(caption).add("Figure", {0, 28 - cell.y / 2});
        shown.setScale(.5f);
        buildPuppet(shown, path.string(), clips).play(name, .5f);
    }
}

}  // namespace

int main(int count, char** words) {
    if (count < 2) {
        std::cerr << "brisolo-sheets FOLDER [restaurant6 | ui/icons | ...]\n";
        return 2;
    }
    const fs::path target = words[1];
    fs::create_directories(target);
    App::open({.saveFolder = ":memory:"});
    std::map<fs::path, std::vector<std::string>> folders;
    for (const std::string& sprite : Resources::below(count > 2 ? std::string("art/") + words[2] : "art", ".svg"))
        folders[fs::path(sprite).parent_path()].push_back(sprite);

    std::vector<fs::path> puppets;
    for (const auto& [folder, sprites] : folders) {
        if (fs::exists(Resources::file((folder / "rig.txt").string()))) {
            puppets.push_back(folder);
            continue;
        }
        // "art/ui/icons" becomes "ui_icons", since a slash would point into a folder that nobody
        // has made.
        std::string name = folder.lexically_relative("art");
        std::ranges::replace(name, '/', '_');
        Sheet sheet(target / name);
        addSprites(sheet, sprites);
    }
    {
        Sheet sheet(target / "puppets");
        for (const fs::path& folder : puppets) addPuppet(sheet, folder);
    }
    if (count > 2) return 0;
    showInterfaceParts();
    return Drawing::save(target / "interface.png") ? 0 : 1;
}
