/*
 * Finds fonts through fontconfig, opens them for shaping with HarfBuzz and drawing with FreeType,
 * and keeps the rasterised letters. `Fonts::main()` and `Fonts::fallback()` choose a typeface;
 * `Fonts::shape()` then draws a glyph of it once for a size, shift and ring and hands out the kept
 * result. Outlines are loaded in one large master size and scaled down from there. Opened
 * typefaces and masters stay until the program ends, while finished shapes are thrown away
 * together when they take too much room.
 */
#include "platform/fonts.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include <hb-ot.h>
#include <unicode/uscript.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <set>
#include <stdexcept>
#include <tuple>

#include "platform/log.h"
#include "platform/text.h"
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <fontconfig/fcfreetype.h>  // needs those above

namespace engine {

namespace {

constexpr float outlineShare = .09f;  // of the size
// What steps in is wider and thinner than our own fonts.
constexpr Typeface::Fit likeHeading{.94f, .03f}, likeBody{.94f, 0};
constexpr size_t mostKeptBytes = 8 << 20;

struct Drawer {
    FT_Library library = nullptr;
    FT_Stroker stroker = nullptr;
    Drawer() {
        if (FT_Init_FreeType(&library) || FT_Stroker_New(library, &stroker)) throw std::runtime_error("no text drawing");
    }
    ~Drawer() {
        FT_Stroker_Done(stroker);
        FT_Done_FreeType(library);
    }
};
Drawer& drawer() {
    static Drawer one;
    return one;
}

const Typeface& open(const std::string& file, int index, Typeface::Fit fit) {
    drawer();  // outlives what it has opened
    static std::map<std::tuple<std::string, int, Typeface::Fit>, Typeface> opened;
    // Map entries don't move, so references and pointers to a typeface stay good as others are
    // opened. The fit belongs to the key: one file can be open in several fits.
    return opened.try_emplace({file, index, fit}, file, index, fit).first->second;
}

// The installed font that comes nearest: it has the letter if any has, then the first family that there is counts, then
// the weight.
const Typeface& find(const std::vector<std::string>& families, int weight, char32_t letter,
                     Typeface::Fit fit = {}) {
    auto text = [](const std::string& s) { return reinterpret_cast<const FcChar8*>(s.c_str()); };
    FcPattern* wanted = FcPatternCreate();
    for (auto& family : families) FcPatternAddString(wanted, FC_FAMILY, text(family));
    FcPatternAddInteger(wanted, FC_WEIGHT, weight);
    // Shapes are drawn from outlines in a single colour, so bitmap and colour fonts are no use.
    FcPatternAddBool(wanted, FC_SCALABLE, FcTrue);
    FcPatternAddBool(wanted, FC_COLOR, FcFalse);
    FcCharSet* letters = FcCharSetCreate();
    FcCharSetAddChar(letters, letter);
    FcPatternAddCharSet(wanted, FC_CHARSET, letters);
    FcCharSetDestroy(letters);
    FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);

    FcResult result;
    FcPattern* found = FcFontMatch(nullptr, wanted, &result);
    FcPatternDestroy(wanted);
    FcChar8* file = nullptr;
    int index = 0;
    if (found) {
        FcPatternGetString(found, FC_FILE, 0, &file);
        FcPatternGetInteger(found, FC_INDEX, 0, &index);
    }
    // `file` points into `found`, which may be released only after `open()` has made its own
    // string of it.
    const Typeface& face = open(file ? reinterpret_cast<const char*>(file) : "", index, fit);
    if (found) FcPatternDestroy(found);
    return face;
}

std::vector<std::string> familiesOf(int script) {
    switch (script) {
        case USCRIPT_HAN: return {"Noto Sans CJK SC"};
        case USCRIPT_JAPANESE: return {"Noto Sans CJK JP"};
        case USCRIPT_HANGUL: return {"Noto Sans CJK KR"};
        // For Arabic, for example, "Noto Sans Arabic" and then "Noto Sans".
        default: return {std::string("Noto Sans ") + uscript_getName(UScriptCode(script)), "Noto Sans"};
    }
}

}  // namespace

Typeface::Typeface(const std::string& file, int index, Fit fit) : fit(fit) {
    hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
    hb_face_t* face = hb_face_create(blob, index);
    shaper = hb_font_create(face);
    int scale = int(em * fit.size);
    hb_font_set_scale(shaper, scale, scale);
    // The font holds its own reference to the face, and the face to the blob.
    hb_face_destroy(face);
    hb_blob_destroy(blob);
    if (FT_New_Face(drawer().library, file.c_str(), index, &outlines)) {
        logError("Cannot read the font '" + file + "'");
        // Null marks a typeface that can't be drawn; `Fonts::shape()` and `Fonts::mainCovers()`
        // test for it.
        outlines = nullptr;
        return;
    }
    ascent = outlines->ascender * fit.size / outlines->units_per_EM;
    // FreeType counts the descender downwards as negative; here it becomes a positive share of the
    // size: -200 of 1000 gives .2 at a fit of 1.
    descent = -outlines->descender * fit.size / outlines->units_per_EM;
}

Typeface::~Typeface() {
    hb_font_destroy(shaper);
    if (outlines) FT_Done_Face(outlines);
}

bool Typeface::has(char32_t letter) const {
    hb_codepoint_t glyph;
    return hb_font_get_nominal_glyph(shaper, letter, &glyph);
}

const Typeface& Fonts::main(Font font) {
    static const Typeface& heading = find({"Cherry Bomb"}, FC_WEIGHT_REGULAR, 'A');
    static const Typeface& body = find({"Dosis"}, FC_WEIGHT_EXTRABOLD, 'A');
    return font == Font::heading ? heading : body;
}

// Tries the faces already found for this font and script, then searches the installed ones. A
// letter that the search didn't find is remembered for all fonts and scripts, because the search
// is slow and would run again at each use; it gets the main font.
const Typeface& Fonts::fallback(Font font, int script, char32_t letter) {
    static std::map<std::pair<Font, int>, std::vector<const Typeface*>> known;
    static std::set<char32_t> missing;
    auto& faces = known[{font, script}];
    for (const Typeface* face : faces)
        if (face->has(letter)) return *face;
    if (!missing.contains(letter)) {
        const Typeface& face = find(familiesOf(script), FC_WEIGHT_BOLD, letter, font == Font::heading ? likeHeading : likeBody);
        if (face.has(letter)) return *faces.emplace_back(&face);
        missing.insert(letter);
    }
    return main(font);
}

bool Fonts::mainCovers(Font font, const std::string& language) {
    const FcCharSet* needed = FcLangGetCharSet(reinterpret_cast<const FcChar8*>(language.c_str()));
    // Where nothing can be compared, because the language is unknown to fontconfig or the font is
    // unreadable, the answer is yes.
    if (!needed || !main(font).outlines) return true;
    FcCharSet* letters = FcFreeTypeCharSet(main(font).outlines, nullptr);
    bool all = FcCharSetIsSubset(needed, letters);
    FcCharSetDestroy(letters);
    return all;
}

namespace {

// A letter's outline, or the ring around it, in a size that all others are scaled from.
constexpr int masterSize = 1024 * 64;

// What an outline leaves open of a letter's eye looks like a speck when it is this narrow: then it is filled.
constexpr float speck = .12f;

void fillSpecks(FT_Outline& ring) {
    for (int contour = 0, from = 0; contour < ring.n_contours; ++contour) {
        int to = ring.contours[contour] + 1;
        auto [left, right] = std::minmax_element(ring.points + from, ring.points + to, [](auto a, auto b) { return a.x < b.x; });
        auto [low, high] = std::minmax_element(ring.points + from, ring.points + to, [](auto a, auto b) { return a.y < b.y; });
        // The limit is .12 * 1024 = 123 pixels of the master, so an eye 100 wide is filled and one
        // of 130 stays. All points of the contour fall together, and it no longer cuts anything
        // out. The ring's outer edge is never so small, as it reaches .09 beyond the letter on
        // both sides.
        if (std::min(right->x - left->x, high->y - low->y) < speck * masterSize)
            std::fill(ring.points + from, ring.points + to, FT_Vector(ring.points[from]));
        from = to;
    }
}

// Null when the glyph can't be loaded or has no outline. Otherwise the glyph belongs to the
// caller.
FT_Glyph drawMaster(const Typeface& face, uint32_t glyph, bool ring) {
    FT_Glyph master = nullptr;
    // At 72 dpi a point is a pixel, and sizes are in 1/64 of it: the em is 1024 pixels.
    FT_Set_Char_Size(face.outlines, 0, masterSize, 72, 72);
    if (FT_Load_Glyph(face.outlines, glyph, FT_LOAD_NO_BITMAP | FT_LOAD_NO_HINTING)) return nullptr;
    FT_GlyphSlot slot = face.outlines->glyph;
    if (slot->format != FT_GLYPH_FORMAT_OUTLINE) return nullptr;
    // Before the stroke, so that the ring goes around the bolder letter.
    if (face.fit.boldness > 0) FT_Outline_Embolden(&slot->outline, FT_Pos(masterSize * face.fit.boldness));
    if (FT_Get_Glyph(slot, &master)) return nullptr;
    if (ring) {
        // `rasterise()` scales by `fit.size` later; dividing by it here keeps rings equally wide
        // in all fonts: .09 / .94 * .94 = .09.
        FT_Stroker_Set(drawer().stroker, FT_Fixed(masterSize * outlineShare / face.fit.size), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_Stroke(&master, drawer().stroker, true);
        fillSpecks(reinterpret_cast<FT_OutlineGlyph>(master)->outline);
    }
    return master;
}

// Sizes are told apart by eighths of a pixel.
struct ShapeName {
    const Typeface* face;
    uint32_t glyph;
    bool ring;
    // The size in eighths of a pixel, and the shift to the right in quarters of one.
    int eighths, quarters;
    auto operator<=>(const ShapeName&) const = default;
};
std::map<ShapeName, LetterShape> keptShapes;
// Sum of the coverage bytes in `keptShapes`; the two must change together.
size_t keptBytes = 0;

LetterShape rasterise(const ShapeName& name) {
    static std::map<std::tuple<const Typeface*, uint32_t, bool>, FT_Glyph> masters;
    // A master that failed is kept as null too, so it isn't tried again.
    auto [master, isNew] = masters.try_emplace({name.face, name.glyph, name.ring});
    if (isNew) master->second = drawMaster(*name.face, name.glyph, name.ring);
    FT_Glyph drawn;
    // The transform below changes the glyph, so it works on a copy.
    if (!master->second || FT_Glyph_Copy(master->second, &drawn)) return {};

    LetterShape shape;
    // 16.16 fixed point. For 20 pixels there are 160 eighths, 160 * 8 = 1280 and 1280 / 65536 = 1
    // / 51.2, which takes the master's 1024 pixels to 20.
    FT_Fixed scale = FT_Fixed(name.eighths * 8 * name.face->fit.size * 0x10000 / masterSize);
    FT_Matrix smaller{scale, 0, 0, scale};
    // In 1/64 pixel, so a quarter is 16.
    FT_Vector pen{name.quarters * 16, 0};
    FT_Glyph_Transform(drawn, &smaller, &pen);
    if (!FT_Glyph_To_Bitmap(&drawn, FT_RENDER_MODE_NORMAL, nullptr, true)) {
        auto image = reinterpret_cast<FT_BitmapGlyph>(drawn);
        const FT_Bitmap& bitmap = image->bitmap;
        // FreeType measures `top` upwards from the baseline, the shape downwards.
        shape = {image->left, -image->top, int(bitmap.width), int(bitmap.rows), {}};
        for (int row = 0; row < shape.height; ++row) {
            const uint8_t* from = bitmap.buffer + row * bitmap.pitch;
            shape.coverage.insert(shape.coverage.end(), from, from + shape.width);
        }
    }
    // Frees the bitmap, or the outline if the conversion failed.
    FT_Done_Glyph(drawn);
    return shape;
}

}  // namespace

const LetterShape& Fonts::shape(const Typeface& face, uint32_t glyph, float pixels, int quarters, bool ring) {
    static const LetterShape nothing;
    if (!face.outlines) return nothing;
    // 20.05 pixels round to 160 eighths and share the shape of 20. At least one eighth, so the
    // scale is never 0.
    ShapeName name{&face, glyph, ring, std::max(1, int(std::lround(pixels * 8))), quarters};
    auto [kept, isNew] = keptShapes.try_emplace(name);
    if (isNew) {
        kept->second = rasterise(name);
        keptBytes += kept->second.coverage.size();
    }
    return kept->second;
}

// Ends every reference that `shape()` has returned, so it may be called only when none is in use.
// The masters stay, which makes drawing the letters again cheaper.
void Fonts::forgetOldShapes() {
    if (keptBytes < mostKeptBytes) return;
    keptShapes.clear();
    keptBytes = 0;
}

}  // namespace engine
