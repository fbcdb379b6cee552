#include "platform/doors/internal/archive.h"

#include <openssl/sha.h>
#include <zip.h>

#include <algorithm>
#include <fstream>
#include <memory>
#include <set>
#include <sstream>

namespace fs = std::filesystem;

namespace engine::archive {

static constexpr uint64_t mostUnpacked = 64 << 20;  // bytes
// Two lines: the archive's hash, and that of all unpacked files.
static constexpr const char* seal = "seal";

static std::string contentOf(const fs::path& file) {
    std::ostringstream content;
    content << std::ifstream(file, std::ios::binary).rdbuf();
    return std::move(content).str();
}

static void write(const fs::path& file, const std::string& content) {
    std::error_code shownBelow;
    fs::create_directories(file.parent_path(), shownBelow);
    std::ofstream stream(file, std::ios::binary);
    if (!(stream << content << std::flush)) throw NoRoom(file.string() + " can't be written");
}

static std::string hashOf(const std::string& content) {
    unsigned char digest[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(content.data()), content.size(), digest);
    std::string hash;
    for (unsigned char byte : digest) hash += {"0123456789abcdef"[byte >> 4], "0123456789abcdef"[byte & 15]};
    return hash;
}

static std::string hashOfFiles(const fs::path& folder) {
    std::string all;
    for (const fs::path& file : std::set<fs::path>(fs::recursive_directory_iterator(folder), {}))
        if (fs::is_regular_file(file) && file != folder / seal)
            all += file.lexically_relative(folder).string() + hashOf(contentOf(file));
    return hashOf(all);
}

static bool isDataInside(const fs::path& name) {
    const std::set<fs::path> data{".json", ".svg", ".txt"};
    return name.is_relative() && std::ranges::count(name, "..") == 0 && data.contains(name.extension());
}

// An archive may hold its files in one inner archive, packed as a whole: what resembles each other takes little room
// then.
static constexpr const char* packedTogether = "all.zip";

static void extract(const std::string& bytes, const fs::path& folder, bool inner = false) {
    zip_source_t* source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr);
    std::unique_ptr<zip_t, decltype(&zip_discard)> zip(zip_open_from_source(source, ZIP_RDONLY, nullptr), zip_discard);
    if (!zip) {
        zip_source_free(source);
        throw std::runtime_error("it is no zip archive");
    }
    uint64_t room = mostUnpacked;
    for (zip_int64_t i = 0; i < zip_get_num_entries(zip.get(), 0); ++i) {
        zip_stat_t entry;
        if (zip_stat_index(zip.get(), i, 0, &entry) != 0) throw std::runtime_error("an entry is damaged");
        const std::string name = entry.name;
        if (!isDataInside(name) && (name != packedTogether || inner))
            throw std::runtime_error("'" + name + "' is not data, or leads out of it");
        if (entry.size > room) throw std::runtime_error("it is too large");
        room -= entry.size;
        std::string content(entry.size, 0);
        std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(zip.get(), i, 0), zip_fclose);
        if (!file || zip_fread(file.get(), content.data(), content.size()) != zip_int64_t(content.size()))
            throw std::runtime_error("'" + name + "' is damaged");
        if (name == packedTogether)
            extract(content, folder, true);
        else
            write(folder / name, content);
    }
}

void unpack(const fs::path& zip, const std::string& sha256, const fs::path& folder) {
    const std::string bytes = contentOf(zip);
    if (hashOf(bytes) != sha256) throw std::runtime_error("its hash is wrong");
    try {
        extract(bytes, folder);
        write(folder / seal, sha256 + "\n" + hashOfFiles(folder));
    } catch (const std::exception&) {
        std::error_code gone;
        fs::remove_all(folder, gone);
        throw;
    }
}

std::string origin(const fs::path& folder) {
    const std::string lines = contentOf(folder / seal);
    return lines.substr(0, lines.find('\n'));
}

bool isAsUnpacked(const fs::path& folder) {
    try {
        return contentOf(folder / seal) == origin(folder) + "\n" + hashOfFiles(folder);
    } catch (const fs::filesystem_error&) { return false; }
}

}  // namespace engine::archive
