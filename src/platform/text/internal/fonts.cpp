#include "platform/text/internal/fonts.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include <hb-ot.h>
#include <unicode/uscript.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <stdexcept>
#include <tuple>

#include "platform/log.h"
#include "platform/text/text.h"
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <fontconfig/fcfreetype.h>  // needs those above
#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
#endif

namespace engine {

// --- Finding them

static FT_Library library() {
    static FT_Library one = [] {
        FT_Library made;
        if (FT_Init_FreeType(&made)) throw std::runtime_error("words cannot be drawn");
        return made;
    }();
    return one;
}

Typeface::Typeface(const std::string& file, int index, Fit fit) : fit(fit) {
    hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
    hb_face_t* face = hb_face_create(blob, index);
    shaper = hb_font_create(face);
    int scale = int(em * fit.size);
    hb_font_set_scale(shaper, scale, scale);
    hb_face_destroy(face);
    hb_blob_destroy(blob);
    if (FT_New_Face(library(), file.c_str(), index, &outlines)) {
        logError("Cannot read the font '" + file + "'");
        outlines = nullptr;
        return;
    }
    if (!FT_IS_SCALABLE(outlines) || FT_HAS_COLOR(outlines)) {  // emoji: pictures that aren't drawn as outlines
        FT_Done_Face(std::exchange(outlines, nullptr));
        return;
    }
    ascent = outlines->ascender * fit.size / outlines->units_per_EM;
    descent = -outlines->descender * fit.size / outlines->units_per_EM;
}

bool Typeface::has(char32_t letter) const {
    hb_codepoint_t glyph;
    return outlines && hb_font_get_nominal_glyph(shaper, letter, &glyph);
}

static const FcChar8* fcText(const std::string& text) { return reinterpret_cast<const FcChar8*>(text.c_str()); }

// Fontconfig loses a few bytes when it reads its files. Excusing them by name would cost every sanitized test a second.
static FcConfig* installedFonts() {
#if __has_feature(address_sanitizer)
    __lsan::ScopedDisabler notOurs;
#endif
    return FcConfigGetCurrent();
}

// The installed font that comes nearest. That it has the letter, if one is given, counts before its family and weight.
static const Typeface& find(const std::vector<std::string>& families, int weight, Typeface::Fit fit,
                            char32_t letter = 0) {
    using Pattern = std::unique_ptr<FcPattern, decltype(&FcPatternDestroy)>;
    Pattern wanted(FcPatternCreate(), FcPatternDestroy);
    for (auto& family : families) FcPatternAddString(wanted.get(), FC_FAMILY, fcText(family));
    FcPatternAddInteger(wanted.get(), FC_WEIGHT, weight);
    FcPatternAddBool(wanted.get(), FC_SCALABLE, FcTrue);
    FcPatternAddBool(wanted.get(), FC_COLOR, FcFalse);
    if (letter) {
        FcCharSet* letters = FcCharSetCreate();
        FcCharSetAddChar(letters, letter);
        FcPatternAddCharSet(wanted.get(), FC_CHARSET, letters);
        FcCharSetDestroy(letters);
    }
    FcConfigSubstitute(installedFonts(), wanted.get(), FcMatchPattern);
    FcDefaultSubstitute(wanted.get());

    FcResult result;
    Pattern found(FcFontMatch(installedFonts(), wanted.get(), &result), FcPatternDestroy);
    FcChar8* file = nullptr;
    int index = 0;
    if (found) {
        FcPatternGetString(found.get(), FC_FILE, 0, &file);
        FcPatternGetInteger(found.get(), FC_INDEX, 0, &index);
    }
    std::string path = file ? reinterpret_cast<const char*>(file) : "";
    static auto& opened = *new std::map<std::tuple<std::string, int, Typeface::Fit>, Typeface>;  // to the very end
    return opened.try_emplace({path, index, fit}, path, index, fit).first->second;
}

const Typeface& Fonts::main(Font font) {
    // A little thinner, its narrow notches stay open on a phone.
    static const Typeface& heading = find({"Cherry Bomb"}, FC_WEIGHT_REGULAR, {1, -.036f});
    static const Typeface& body = find({"Dosis"}, FC_WEIGHT_EXTRABOLD, {});
    return font == Font::heading ? heading : body;
}

// Cherry Bomb's "Y" has hardly a stem, and would read "V"; its "R" has hardly legs, and would read "A".
const Typeface& Fonts::main(Font font, char32_t letter) {
    static const Typeface& clearer = find({"Dosis"}, FC_WEIGHT_EXTRABOLD, {.92f, .07f});
    const bool isUnclear = std::u32string_view(U"RY\u00dd\u0178").find(letter) != std::u32string_view::npos;
    return font == Font::heading && isUnclear ? clearer : main(font);
}

bool Fonts::mainCovers(Font font, const std::string& language) {
    if (font == Font::heading && language == "vi")
        return false;  // it sets the dot of "ộ", "ậ" and "ỵ" above the letter
    const FcCharSet* needed = FcLangGetCharSet(fcText(language));
    if (!needed || !main(font).outlines) return true;
    FcCharSet* letters = FcFreeTypeCharSet(main(font).outlines, nullptr);
    bool all = FcCharSetIsSubset(needed, letters);
    FcCharSetDestroy(letters);
    return all;
}

static std::vector<std::string> familiesOf(int script) {
    switch (script) {
        case USCRIPT_HAN: return {"Noto Sans CJK SC"};
        case USCRIPT_JAPANESE: return {"Noto Sans CJK JP"};
        case USCRIPT_HANGUL: return {"Noto Sans CJK KR"};
        default: return {std::string("Noto Sans ") + uscript_getName(UScriptCode(script)), "Noto Sans"};
    }
}

const Typeface& Fonts::fallback(Font font, int script, char32_t letter) {
    // They are wider and thinner than our own.
    Typeface::Fit fit{.94f, font == Font::heading ? .03f : 0};
    static std::map<std::pair<Font, int>, const Typeface*> forScripts;
    const Typeface*& usual = forScripts[{font, script}];
    if (!usual) usual = &find(familiesOf(script), FC_WEIGHT_BOLD, fit);
    if (usual->has(letter)) return *usual;

    static std::map<std::pair<Font, char32_t>, const Typeface*> forLetters;
    const Typeface*& rare = forLetters[{font, letter}];
    if (!rare) rare = &find(familiesOf(script), FC_WEIGHT_BOLD, fit, letter);
    return *rare;
}

// --- Drawing letters

namespace {

constexpr float outlineShare = .09f;  // of the size
constexpr size_t mostKeptBytes = 8 << 20;

// Outlines are made once, at this size, and scaled from it.
constexpr int masterSize = 1024 * 64;
// What an outline leaves open of a letter's eye looks like a speck when it is narrower than this: then it is filled.
constexpr float speck = .12f;

// Takes away the closed lines that are narrower than that.
void fillSpecks(FT_Outline& outline, float narrower) {
    for (int contour = 0, from = 0; contour < outline.n_contours; ++contour) {
        int to = outline.contours[contour] + 1;
        FT_Vector low = outline.points[from], high = low;
        for (int i = from; i < to; ++i) {
            FT_Vector p = outline.points[i];
            low = {std::min(low.x, p.x), std::min(low.y, p.y)};
            high = {std::max(high.x, p.x), std::max(high.y, p.y)};
        }
        if (float(std::min(high.x - low.x, high.y - low.y)) < narrower * masterSize)
            std::fill(outline.points + from, outline.points + to, low);
        from = to;
    }
}

// Dosis has a dot in its zero, with which "30" reads "38" on a phone.
void clearZero(const Typeface& face, uint32_t glyph, FT_Outline& outline) {
    constexpr int ringAndDot = 3;
    hb_codepoint_t zero;
    if (outline.n_contours == ringAndDot && hb_font_get_nominal_glyph(face.shaper, '0', &zero) && zero == glyph)
        fillSpecks(outline, speck);
}

// None when the glyph has no outline.
FT_Glyph drawMaster(const Typeface& face, uint32_t glyph, bool ring) {
    FT_Set_Char_Size(face.outlines, 0, masterSize, 72, 72);
    if (FT_Load_Glyph(face.outlines, glyph, FT_LOAD_NO_BITMAP | FT_LOAD_NO_HINTING)) return nullptr;
    FT_GlyphSlot slot = face.outlines->glyph;
    if (slot->format != FT_GLYPH_FORMAT_OUTLINE) return nullptr;
    clearZero(face, glyph, slot->outline);
    if (const auto more = FT_Pos(masterSize * face.fit.boldness)) {
        FT_Outline_Embolden(&slot->outline, more);
        FT_Outline_Translate(&slot->outline, -more / 2, -more / 2);  // all of it goes to the right and up
    }
    FT_Glyph master;
    if (FT_Get_Glyph(slot, &master)) return nullptr;
    if (ring) {
        static FT_Stroker stroker = [] {
            FT_Stroker made;
            if (FT_Stroker_New(library(), &made)) throw std::bad_alloc();
            return made;
        }();
        FT_Stroker_Set(stroker, FT_Fixed(masterSize * outlineShare / face.fit.size), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_Stroke(&master, stroker, true);
        fillSpecks(reinterpret_cast<FT_OutlineGlyph>(master)->outline, speck);
    }
    return master;
}

struct MasterName {
    const Typeface* face;
    uint32_t glyph;
    bool ring;
    auto operator<=>(const MasterName&) const = default;
};
struct ShapeName {
    MasterName master;
    int eighths, quarters;  // of a pixel: the size, and where the pen stands
    auto operator<=>(const ShapeName&) const = default;
};

struct Kept {
    std::map<MasterName, FT_Glyph> masters;
    std::map<ShapeName, LetterShape> shapes;
    size_t bytes = 0;  // of the shapes
};
Kept& kept = *new Kept;  // to the very end, like the fonts

LetterShape rasterise(const ShapeName& name) {
    const MasterName& m = name.master;
    auto [master, isNew] = kept.masters.try_emplace(m);
    if (isNew) master->second = drawMaster(*m.face, m.glyph, m.ring);
    FT_Glyph drawn;
    if (!master->second || FT_Glyph_Copy(master->second, &drawn)) return {};

    LetterShape shape;
    FT_Fixed scale = FT_Fixed(name.eighths * 8 * m.face->fit.size * 0x10000 / masterSize);
    FT_Matrix smaller{scale, 0, 0, scale};
    FT_Vector pen{name.quarters * 16, 0};
    FT_Glyph_Transform(drawn, &smaller, &pen);
    if (!FT_Glyph_To_Bitmap(&drawn, FT_RENDER_MODE_NORMAL, nullptr, true)) {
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
    ShapeName name{{&face, glyph, ring}, std::max(1, int(std::lround(pixels * 8))), quarters};
    auto [shape, isNew] = kept.shapes.try_emplace(name);
    if (isNew) {
        shape->second = rasterise(name);
        kept.bytes += shape->second.coverage.size();
    }
    return shape->second;
}

void Fonts::forgetOldShapes() {
    if (kept.bytes < mostKeptBytes) return;
    for (auto& [name, master] : kept.masters) FT_Done_Glyph(master);
    kept = {};
}

}  // namespace engine
