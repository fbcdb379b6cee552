#include "platform/fonts.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include <hb-ot.h>
#include <unicode/uscript.h>

#include <cmath>
#include <map>
#include <set>
#include <stdexcept>

#include "platform/log.h"
#include "platform/text.h"
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

namespace engine {

namespace {

constexpr float outlineShare = .09f;  // of the size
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

// Every file is opened once.
const Typeface& open(const std::string& file, int index) {
    drawer();  // outlives what it has opened
    static std::map<std::pair<std::string, int>, Typeface> opened;
    return opened.try_emplace({file, index}, file, index).first->second;
}

// The installed font that comes nearest: it has the letter if any has, then the first family that there is counts, then
// the weight.
const Typeface& find(const std::vector<std::string>& families, int weight, char32_t letter) {
    auto text = [](const std::string& s) { return reinterpret_cast<const FcChar8*>(s.c_str()); };
    FcPattern* wanted = FcPatternCreate();
    for (auto& family : families) FcPatternAddString(wanted, FC_FAMILY, text(family));
    FcPatternAddInteger(wanted, FC_WEIGHT, weight);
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
    const Typeface& face = open(file ? reinterpret_cast<const char*>(file) : "", index);
    if (found) FcPatternDestroy(found);
    return face;
}

std::vector<std::string> familiesOf(int script) {
    switch (script) {
        case USCRIPT_HAN:
        case USCRIPT_BOPOMOFO: return {"Noto Sans CJK SC"};
        case USCRIPT_HIRAGANA:
        case USCRIPT_KATAKANA: return {"Noto Sans CJK JP"};
        case USCRIPT_HANGUL: return {"Noto Sans CJK KR"};
        default: return {std::string("Noto Sans ") + uscript_getName(UScriptCode(script)), "Noto Sans"};
    }
}

}  // namespace

Typeface::Typeface(const std::string& file, int index) {
    hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
    hb_face_t* face = hb_face_create(blob, index);
    shaper = hb_font_create(face);
    hb_font_set_scale(shaper, em, em);
    hb_face_destroy(face);
    hb_blob_destroy(blob);
    if (FT_New_Face(drawer().library, file.c_str(), index, &outlines)) {
        logError("Cannot read the font '" + file + "'");
        outlines = nullptr;
        return;
    }
    ascent = float(outlines->ascender) / outlines->units_per_EM;
    descent = -float(outlines->descender) / outlines->units_per_EM;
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

const Typeface& Fonts::fallback(Font font, int script, char32_t letter) {
    static std::map<std::pair<Font, int>, std::vector<const Typeface*>> known;
    static std::set<char32_t> missing;
    auto& faces = known[{font, script}];
    for (const Typeface* face : faces)
        if (face->has(letter)) return *face;
    if (!missing.contains(letter)) {
        const Typeface& face = find(familiesOf(script), font == Font::heading ? FC_WEIGHT_BLACK : FC_WEIGHT_BOLD, letter);
        if (face.has(letter)) return *faces.emplace_back(&face);
        missing.insert(letter);
    }
    return main(font);
}

namespace {

// Sizes are told apart by eighths of a pixel.
struct ShapeName {
    const Typeface* face;
    uint32_t glyph;
    int eighths, quarters;
    bool ring;
    auto operator<=>(const ShapeName&) const = default;
};
std::map<ShapeName, LetterShape> keptShapes;
size_t keptBytes = 0;

LetterShape rasterise(const ShapeName& name) {
    LetterShape shape;
    FT_Face face = name.face->outlines;
    FT_Set_Char_Size(face, 0, name.eighths * 8, 72, 72);
    if (FT_Load_Glyph(face, name.glyph, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT)) return shape;
    FT_Glyph drawn;
    if (face->glyph->format != FT_GLYPH_FORMAT_OUTLINE || FT_Get_Glyph(face->glyph, &drawn)) return shape;
    if (name.ring) {
        FT_Stroker stroker = drawer().stroker;
        FT_Stroker_Set(stroker, std::lround(name.eighths * 8 * outlineShare), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_Stroke(&drawn, stroker, true);
    }
    FT_Vector pen{name.quarters * 16, 0};
    if (!FT_Glyph_To_Bitmap(&drawn, FT_RENDER_MODE_NORMAL, &pen, true)) {
        auto image = reinterpret_cast<FT_BitmapGlyph>(drawn);
        const FT_Bitmap& bitmap = image->bitmap;
        shape = {image->left, -image->top, int(bitmap.width), int(bitmap.rows), {}};
        for (int row = 0; row < shape.height; ++row) {
            const uint8_t* from = bitmap.buffer + row * bitmap.pitch;
            shape.coverage.insert(shape.coverage.end(), from, from + shape.width);
        }
    }
    FT_Done_Glyph(drawn);
    return shape;
}

}  // namespace

const LetterShape& Fonts::shape(const Typeface& face, uint32_t glyph, float pixels, int quarters, bool ring) {
    static const LetterShape nothing;
    if (!face.outlines) return nothing;
    ShapeName name{&face, glyph, std::max(1, int(std::lround(pixels * 8))), quarters, ring};
    auto [kept, isNew] = keptShapes.try_emplace(name);
    if (isNew) {
        kept->second = rasterise(name);
        keptBytes += kept->second.coverage.size();
    }
    return kept->second;
}

void Fonts::forgetOldShapes() {
    if (keptBytes < mostKeptBytes) return;
    keptShapes.clear();
    keptBytes = 0;
}

}  // namespace engine
