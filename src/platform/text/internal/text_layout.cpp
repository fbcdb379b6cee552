/*
 * Turns a tagged text into glyphs and icons with colours, sizes and places, shrinking or breaking
 * it to suit a room. Words chooses a font for each letter and shapes every paragraph once at the
 * style's full size; wrap() then fills the lines that size(), fit(), balance() and place() read,
 * so it has to run before them. Smaller sizes are tried by widening the room instead of shaping
 * again, and place() scales the result at the end. The current language is shared by all of this
 * and steers fonts, direction and line breaks, so it must be set before a text is laid out.
 */
#include "platform/text/internal/text_layout.h"

#include <fribidi.h>
#include <hb.h>
#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/uloc.h>
#include <unicode/uscript.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <limits>
#include <map>
#include <new>
#include <numeric>
#include <set>

#include "platform/text/by_language.h"
#include "platform/text/internal/fonts.h"
#include "platform/text/internal/text_tags.h"
#include "platform/text/text_fit.h"
#include "platform/text/writing.h"

namespace engine {

static int scriptOf(uint32_t letter) {
    UErrorCode error = U_ZERO_ERROR;
    return uscript_getScript(UChar32(letter), &error);
}

// Accents such as U+0301 have the script "inherited", and a soft hyphen is default ignorable. They
// take the font of the letter before them, because a change of font would end the run and part a
// mark from its letter.
bool joinsOneBefore(char32_t letter) {
    return scriptOf(letter) == USCRIPT_INHERITED ||
           u_hasBinaryProperty(UChar32(letter), UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
}

namespace {

// Shares of the size.
constexpr float iconShare = 1.2f;    // an icon's side
constexpr float capsMiddle = .36f;   // of a capital letter, above its foot
constexpr float inkHeight = .95f;    // from the top of the capitals to the end of the tails
constexpr float tallestLine = 1.4f;  // some fonts leave more room for marks that are hardly ever written

constexpr uint32_t unknownLetter = 0x25a1;  // an empty box, for what no font has
// Stands for a side of the room that is zero or less, which means no limit there.
constexpr float unbounded = std::numeric_limits<float>::infinity();

// Scripts that are mixed within one sentence are set in one font, and count as one.
int withItsKin(int script, bool japanese) {
    // In "食べる" the first letter is Han and the others are Hiragana: both become USCRIPT_JAPANESE,
    // so the word stays in one font and one run.
    switch (script) {
        case USCRIPT_HAN:
        case USCRIPT_BOPOMOFO:
        case USCRIPT_HIRAGANA:
        case USCRIPT_KATAKANA: return japanese ? USCRIPT_JAPANESE : USCRIPT_HAN;
        default: return script;
    }
}

// Worked out once when the language changes, as comparing a font with a whole alphabet is too much
// to do for each text.
struct Language {
    std::string code;
    bool rightToLeft;
    // Its scripts, where the main font has not all of its letters, and Latin with them: "VIP" is of one piece with the
    // words around it.
    std::map<Font, std::set<int>> lacking;

    explicit Language(const std::string& code) : code(code), rightToLeft(uloc_isRightToLeft(code.c_str())) {
        // A language with more scripts than fit here gives an error, and is then treated like one
        // whose letters the main font has. findScripts() still notices single letters that are
        // missing.
        UScriptCode scripts[8];
        UErrorCode error = U_ZERO_ERROR;
        int count = uscript_getCode(code.c_str(), scripts, std::size(scripts), &error);
        for (Font font : {Font::heading, Font::body}) {
            // Each font gets an entry, even an empty one, because findScripts() reads it with
            // at(), which throws when there is none.
            lacking[font] = {};
            if (U_FAILURE(error) || Fonts::mainCovers(font, code)) continue;
            lacking[font].insert(USCRIPT_LATIN);
            for (int i = 0; i < count; ++i) lacking[font].insert(withItsKin(scripts[i], code == "ja"));
        }
    }
};
// English until setTextLanguage() puts another in its place. The reference stays good, but what it
// holds changes with the language.
Language& language() {
    static Language current("en");
    return current;
}

bool isKana(uint32_t letter) { return letter >= 0x3041 && letter <= 0x30ff; }
// ICU doesn't count a no-break space as whitespace, so that one is neither trimmed from a line's
// end nor allowed to stick out.
bool isSpace(uint32_t letter) { return letter == '\n' || u_isWhitespace(UChar32(letter)); }

// A text shaped at its full size, and broken into lines.
class Words {
  public:
    // The arrays run parallel to the letters, and fonts must be chosen before shaping, since a run
    // ends where the font changes. A line feed belongs to no paragraph: its piece keeps no glyphs
    // and no width.
    Words(const std::string& text, const TextStyle& style) : style_(style), text_(readTags(text, style)) {
        pieces_.resize(count());
        chooseFonts();
        types_.resize(count());
        levels_.resize(count());
        for (int from = 0; from < count();) {
            int to = int(std::find(text_.letters.begin() + from, text_.letters.end(), '\n') - text_.letters.begin());
            shapeParagraph(from, to);
            from = to + 1;
        }
    }

    // False when a word had to be cut.
    bool wrap(float width) {
        // Starts afresh each time, so that shrink() and balance() can try one width after another.
        // Widths are those of the full size.
        lines_.clear();
        bool whole = true;
        int from = 0;
        // Goes one past the last letter to close the last paragraph. So even an empty text gets
        // one line, on which size() and place() rely, and "a" with a line feed after it gets two.
        for (int i = 0; i <= count(); ++i) {
            if (i < count() && text_.letters[i] != '\n') continue;
            whole &= wrapParagraph(from, i, width);
            from = i + 1;
        }
        return whole;
    }

    void balance();
    Vec2 size() const;
    bool fit(Vec2 room) const;
    TextLayout place(float factor, float room) const;
    std::vector<float> edges() const;

  private:
    // Lengths here and in the pieces and lines are those of the full size; place() multiplies them
    // by its factor.
    struct Glyph {
        uint32_t index;
        Vec2 offset;
        float advance;
    };
    // What one letter is drawn with. Letters that melt into one have their glyphs at the first.
    struct Piece {
        const Typeface* face = nullptr;
        int script = 0;
        // Where `glyphs` is 0, a width tells an icon; without one it is a line feed, a letter that
        // melted into another, or one whose glyph was left out.
        int firstGlyph = 0, glyphs = 0;
        float width = 0;
    };
    struct Line {
        // `to` is one past the last letter. Spaces trimmed from the end lie outside, and are not
        // placed.
        int from, to;
        float width, ascent, descent;
        float extra;  // kept free above it when another line stands there, for scripts with marks above and below
    };

    int count() const { return int(text_.letters.size()); }
    std::set<int> findScripts();
    void chooseFonts();
    void shapeParagraph(int from, int to);
    void shapeRun(int from, int to);
    void findBreaks();
    bool wrapParagraph(int from, int to, float width);
    void addLine(int from, int to);
    float step(const Line& line, const Line& next) const;
    std::vector<int> readingOrder(const Line& line) const;

    // Not a copy: the style has to live as long as the words do.
    const TextStyle& style_;
    TaggedText text_;
    std::vector<Piece> pieces_;  // for each letter
    std::vector<Glyph> glyphs_;
    std::vector<FriBidiCharType> types_;
    std::vector<FriBidiLevel> levels_;  // odd where it runs from right to left
    // Empty until a paragraph is too wide for its room; then it has one entry more than there are
    // letters, for the end of the text.
    std::vector<bool> mayStartLine_;
    std::vector<Line> lines_;
};

// Digits, marks and spaces go with the letters before them, at the start of a text with those after them. Returns the
// scripts that have letters here which the main font lacks.
std::set<int> Words::findScripts() {
    const Typeface& main = Fonts::main(style_.font);
    std::set<int> lacking = language().lacking.at(style_.font);
    // One kana anywhere is enough to set the Han letters of the text in the Japanese font,
    // whatever the language is.
    bool japanese = language().code == "ja" || std::any_of(text_.letters.begin(), text_.letters.end(), isKana);
    int script = USCRIPT_COMMON;
    for (int i = 0; i < count(); ++i) {
        int own = withItsKin(scriptOf(text_.letters[i]), japanese);
        if (own != USCRIPT_COMMON && own != USCRIPT_INHERITED) {
            script = own;
            // A single missing letter puts its whole script on the list, so that chooseFonts()
            // takes the neighbours from the other font too.
            if (!main.has(text_.letters[i])) lacking.insert(own);
        }
        pieces_[i].script = script;
    }
    // In "5 яблок" the digit and the space are still "common" here, and now become Cyrillic. A
    // text of digits alone stays "common".
    auto first = std::find_if(pieces_.begin(), pieces_.end(), [](auto& p) { return p.script != USCRIPT_COMMON; });
    if (first != pieces_.end()) std::for_each(pieces_.begin(), first, [&](Piece& p) { p.script = first->script; });
    return lacking;
}

// A word looks of one piece only when all of it comes from one font: where the main one lacks a letter of a script, all
// that goes with this script comes from another.
void Words::chooseFonts() {
    const Typeface& main = Fonts::main(style_.font);
    std::set<int> lacking = findScripts();
    const Typeface* before = &main;
    for (int i = 0; i < count(); ++i) {
        Piece& piece = pieces_[i];
        uint32_t& letter = text_.letters[i];
        if (letter == iconLetter || letter == '\n') {
            // Neither is drawn with it, but addLine() reads the face of every letter on a line,
            // icons included, so it must not be null.
            piece.face = &main;
        } else if (joinsOneBefore(letter)) {
            piece.face = before;
        } else if (main.has(letter) && !lacking.contains(piece.script)) {
            piece.face = &Fonts::main(style_.font, letter);
        } else {
            piece.face = &Fonts::fallback(style_.font, piece.script, letter);
            if (!piece.face->has(letter)) {
                // Replaced in the text itself before shaping, one letter for one, so that all
                // indices still match. The font is asked for again because the one found for the
                // lost letter may lack the box.
                letter = unknownLetter;
                piece.face = &Fonts::fallback(style_.font, piece.script, letter);
            }
        }
        before = piece.face;
    }
}

void Words::shapeParagraph(int from, int to) {
    int length = to - from;
    if (length == 0) return;
    std::vector<FriBidiBracketType> brackets(length);
    fribidi_get_bidi_types(&text_.letters[from], length, &types_[from]);
    fribidi_get_bracket_types(&text_.letters[from], length, &types_[from], brackets.data());
    // Usually the first word tells; a name in Latin letters must not turn an Arabic sentence round.
    bool turned = language().rightToLeft &&
                  std::any_of(&types_[from], &types_[from] + length, [](auto type) { return FRIBIDI_IS_RTL(type); });
    // FRIBIDI_PAR_ON lets the first letter with a direction decide.
    FriBidiParType direction = turned ? FRIBIDI_PAR_RTL : FRIBIDI_PAR_ON;
    bool known =
        fribidi_get_par_embedding_levels_ex(&types_[from], brackets.data(), length, &direction, &levels_[from]);
    // The result is the highest level plus one, so a plain left-to-right paragraph gives 1, and 0
    // means failure.
    if (!known) throw std::bad_alloc();

    // The shaper takes one font, script and direction at a time, and an icon is a run of its own.
    // Size doesn't matter here: shapeRun() scales each glyph by the size of its own letter.
    auto alike = [&](int a, int b) {
        return pieces_[a].face == pieces_[b].face && pieces_[a].script == pieces_[b].script &&
               levels_[a] == levels_[b] && text_.letters[a] != iconLetter && text_.letters[b] != iconLetter;
    };
    // Goes on to `to` itself, where nothing is compared, to shape the last run.
    for (int start = from, i = from + 1; i <= to; ++i) {
        if (i < to && alike(start, i)) continue;
        shapeRun(start, i);
        start = i;
    }
}

void Words::shapeRun(int from, int to) {
    if (text_.letters[from] == iconLetter) {
        pieces_[from].width = text_.look(from).size * iconShare;
        return;
    }
    // Reused for every run, so texts must be shaped one at a time.
    static hb_buffer_t* buffer = hb_buffer_create();
    hb_buffer_reset(buffer);
    // Gets the whole text, not just the run, so that Arabic letters take the right form where a
    // run ends. It also makes each cluster an index into the text, which the loop below uses to
    // find the piece.
    hb_buffer_add_codepoints(buffer, text_.letters.data(), count(), from, to - from);
    hb_buffer_set_direction(buffer, levels_[from] & 1 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_set_language(buffer, hb_language_from_string(language().code.c_str(), -1));
    // Fills in what is not set yet, which is the script; direction and language stay as given.
    hb_buffer_guess_segment_properties(buffer);
    const Typeface& face = *pieces_[from].face;
    hb_shape(face.shaper, buffer, nullptr, 0);

    unsigned length = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &length);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &length);
    for (unsigned i = 0; i < length; ++i) {
        if (infos[i].codepoint == 0) continue;  // a mark that this font can't set on a letter
        Piece& piece = pieces_[infos[i].cluster];
        // The shaper counts in shares of `em`: at size 32 an advance of 8192 becomes 8192 * 32 /
        // 16384 = 16. A face's own fit is already in its scale.
        float size = text_.look(infos[i].cluster).size, unit = size / Typeface::em;
        if (piece.glyphs++ == 0) piece.firstGlyph = int(glyphs_.size());
        float advance = places[i].x_advance * unit;
        // Thicker letters need more room: with a fit of .94 and a boldness of .03, 2.82 more at
        // size 100. Marks without an advance are left alone, or they would push the next letter
        // away.
        if (advance > 0) advance += face.fit.boldness * face.fit.size * size;
        piece.width += advance;
        glyphs_.push_back(
            {infos[i].codepoint, Vec2{float(places[i].x_offset), float(places[i].y_offset)} * unit, advance});
    }
}

// ICU counts in UTF-16 units, the rest here in letters. `letterAt` leads back: for "a😀b" it holds
// 0, 1, 1, 2 and, for the end, 3.
void Words::findBreaks() {
    mayStartLine_.assign(count() + 1, false);
    std::u16string text;
    std::vector<int> letterAt;
    for (int i = 0; i < count(); ++i) {
        char16_t units[2];
        int length = 0;
        U16_APPEND_UNSAFE(units, length, text_.letters[i]);
        text.append(units, length);
        letterAt.insert(letterAt.end(), length, i);
    }
    letterAt.push_back(count());

    // Japanese has no spaces, and reads better when its phrases stay whole.
    static const auto breaksOf = [](const char* locale) {
        UErrorCode error = U_ZERO_ERROR;
        return ubrk_open(UBRK_LINE, locale, nullptr, 0, &error);
    };
    static UBreakIterator *const usual = breaksOf(""), *const japanese = breaksOf("ja@lw=phrase");
    UBreakIterator* breaks = language().code == "ja" ? japanese : usual;
    // Without an iterator no break is known, and wrapParagraph() cuts words wherever the room
    // ends.
    if (!breaks) return;
    UErrorCode error = U_ZERO_ERROR;
    // The iterators outlive this call but the string does not, so the text must be set anew before
    // each use.
    ubrk_setText(breaks, text.data(), int(text.size()), &error);
    for (int at = ubrk_first(breaks); at != UBRK_DONE; at = ubrk_next(breaks)) mayStartLine_[letterAt[at]] = true;
    // Korean has spaces, and reads better when its words stay whole.
    for (int i = 1; i < count(); ++i)
        if (scriptOf(text_.letters[i - 1]) == USCRIPT_HANGUL && scriptOf(text_.letters[i]) == USCRIPT_HANGUL)
            mayStartLine_[i] = false;
}

bool Words::wrapParagraph(int from, int to, float room) {
    auto widthOf = [](float sum, const Piece& piece) { return sum + piece.width; };
    // The usual case, and the one for unbounded room: no breaks have to be looked for.
    if (std::accumulate(pieces_.begin() + from, pieces_.begin() + to, 0.f, widthOf) <= room) {
        addLine(from, to);
        return true;
    }
    // Breaks don't depend on the width, so they are found once, however many widths are tried.
    if (mayStartLine_.empty()) findBreaks();
    bool whole = true;
    int start = from, wordStart = from;
    float width = 0;
    // Fills each line as far as it goes, then returns to the last break. With letters 10 wide and
    // room for 45, "ab cdef" sticks out at "d": the line ends before "c", and "c" is measured
    // again at the start of the next.
    for (int i = from; i < to; ++i) {
        if (mayStartLine_[i]) wordStart = i;
        // Spaces may stick out, as addLine() trims them at the end, and so may letters without a
        // width, which belong to one before.
        bool sticksOut = width + pieces_[i].width > room && pieces_[i].width > 0 && !isSpace(text_.letters[i]);
        // The first letter of a line stays even when it is wider than the room; otherwise the loop
        // would never get past it.
        if (sticksOut && i > start) {
            // No break since the line began: the word is cut before this letter.
            if (wordStart == start) {
                whole = false;
                wordStart = i;
            }
            addLine(start, wordStart);
            start = i = wordStart;
            width = 0;
        }
        width += pieces_[i].width;
    }
    addLine(start, to);
    return whole;
}

// The same number of lines, but about equally long: no word stays alone on the last one.
void Words::balance() {
    // Needs the lines of an earlier wrap(), whose number it keeps.
    const size_t count = lines_.size();
    if (count < 2) return;
    float enough = size().x, tooNarrow = 0;
    // Halves the span between a width that is enough and one that is not. Seven times leave 1/128
    // of the longest line: 2 for one of 256.
    for (int tries = 0; tries < 7; ++tries) {
        const float width = (enough + tooNarrow) / 2;
        (wrap(width) && lines_.size() == count ? enough : tooNarrow) = width;
    }
    // The last width tried may have been too narrow, and its lines are still there.
    wrap(enough);
}

void Words::addLine(int from, int to) {
    while (to > from && isSpace(text_.letters[to - 1])) --to;
    const Typeface& main = Fonts::main(style_.font);
    // An empty line has no letter to give it a size, so it takes that of the text's last look.
    float width = 0, size = from < to ? 0 : text_.looks.back().size, needed = 0;
    for (int i = from; i < to; ++i) {
        const Typeface& face = *pieces_[i].face;
        width += pieces_[i].width;
        size = std::max(size, text_.look(i).size);
        needed = std::max(needed, std::min(face.ascent + face.descent, tallestLine) * text_.look(i).size);
    }
    float height = (main.ascent + main.descent) * size;
    // The line is as high as the main font makes it, and the rest is kept apart. If that font
    // takes 1.25 of the size and another 1.5, then at size 20 the line has 25, needs 1.4 * 20 =
    // 28, and `extra` is 3.
    lines_.push_back({from, to, width, main.ascent * size, main.descent * size, std::max(0.f, needed - height)});
}

// From the foot of a line to that of the next.
float Words::step(const Line& line, const Line& next) const {
    return (line.descent + next.extra + next.ascent) * style_.lineGap;
}

Vec2 Words::size() const {
    Vec2 size{0, lines_.front().ascent + lines_.back().descent};
    for (size_t i = 0; i < lines_.size(); ++i) {
        size.x = std::max(size.x, lines_[i].width);
        if (i > 0) size.y += step(lines_[i - 1], lines_[i]);
    }
    return size;
}

// What is blank above and below the words may stick out.
bool Words::fit(Vec2 room) const {
    Vec2 all = size();
    // For one line this is 0, so at size 20 it needs a height of 19, less than its ascent and
    // descent may add up to.
    float betweenFeet = all.y - lines_.front().ascent - lines_.back().descent;
    return all.x <= room.x && betweenFeet + style_.size * inkHeight <= room.y;
}

TextLayout Words::place(float factor, float room) const {
    TextLayout layout;
    layout.size = size() * factor;
    // Places are seen from the middle of the room, with y going up; each further line lowers the
    // foot.
    float foot = layout.size.y / 2 - lines_.front().ascent * factor;
    const Line* above = nullptr;
    for (const Line& line : lines_) {
        if (above) foot -= step(*above, line) * factor;
        above = &line;
        float spare = room - line.width * factor;
        Vec2 pen{-room / 2 + spare * (style_.align == Align::left ? 0 : style_.align == Align::right ? 1 : .5f), foot};
        for (int i : readingOrder(line)) {
            const TaggedText::Look& look = text_.look(i);
            const Piece& piece = pieces_[i];
            float size = look.size * factor;
            if (!look.icon.empty()) {
                Vec2 middle = pen + Vec2{piece.width * factor / 2, size * capsMiddle};
                layout.icons.push_back({look.icon, Rect::around(middle, Vec2{1, 1} * (size * iconShare))});
            }
            for (int g = piece.firstGlyph; g < piece.firstGlyph + piece.glyphs; ++g) {
                const Glyph& glyph = glyphs_[g];
                layout.letters.push_back({piece.face, glyph.index, size, look.color, pen + glyph.offset * factor});
                pen.x += glyph.advance * factor;
            }
            // Glyphs have moved the pen by their advances already; an icon has none, so its width
            // does it.
            if (!piece.glyphs) pen.x += piece.width * factor;
        }
    }
    return layout;
}

// On one line: where each letter begins, and the last one ends.
std::vector<float> Words::edges() const {
    std::vector<float> room(count()), edges(count() + 1);
    for (int from = 0, to; from < count(); from = to) {  // letters that have melted into one share its room
        for (to = from + 1; to < count() && !pieces_[to].glyphs && !pieces_[to].width;) ++to;
        // An "ffi" of one glyph 30 wide gives each of its letters 10, so a cursor can stand
        // between them.
        std::fill(room.begin() + from, room.begin() + to, pieces_[from].width / float(to - from));
    }
    float pen = 0;
    for (int i : readingOrder({0, count(), 0, 0, 0, 0})) {
        const float left = pen, right = pen += room[i];
        const bool turned = levels_[i] & 1;
        // A letter that reads from right to left begins at its right side.
        edges[i] = turned ? right : left;
        if (i + 1 == count()) edges.back() = turned ? left : right;
    }
    return edges;
}

// From left to right.
std::vector<int> Words::readingOrder(const Line& line) const {
    int length = line.to - line.from;
    std::vector<int> order(length);
    std::iota(order.begin(), order.end(), line.from);
    // A copy, because reordering may reset the levels of spaces at the end of the line, and the
    // same letters are ordered again for other lines.
    auto levels = std::vector(levels_.begin() + line.from, levels_.begin() + line.to);
    // Where nothing is turned, the order is right already. This also keeps an empty line at the
    // end of the text from reaching past `types_`.
    bool turned = std::any_of(levels.begin(), levels.end(), [](auto level) { return level > 0; });
    if (turned &&
        !fribidi_reorder_line(0, &types_[line.from], length, 0, FRIBIDI_PAR_LTR, levels.data(), nullptr, order.data()))
        throw std::bad_alloc();
    return order;
}

}  // namespace

void setTextLanguage(const std::string& code) {
    // Building a Language compares fonts with its alphabet, so setting the same one again is
    // skipped.
    if (code != language().code) language() = Language(code);
}
const std::string& textLanguage() { return language().code; }
bool readsRightToLeft() { return language().rightToLeft; }

// Leaves the words broken into the lines of that size.
static TextFit shrink(Words& words, const TextStyle& style, Vec2 room) {
    Vec2 bound{room.x > 0 ? room.x : unbounded, room.y > 0 ? room.y : unbounded};
    // Without a smallest size, or with one above the style's, just the full size is tried.
    float smallest = style.smallest > 0 ? std::min(style.smallest, style.size) : style.size;
    // Goes down by 1 and ends exactly on the smallest: from 20 to 17.5 it tries 20, 19, 18 and
    // 17.5. If that fails too, its lines stay and `fits` is false.
    for (float size = style.size;; size = std::max(size - 1, smallest)) {
        float factor = size / style.size;
        // Rather than shrinking the words, this widens the room: size 15 of 20 in a room of 150 is
        // wrapped at 200.
        bool fits = words.wrap(style.wrap ? bound.x / factor : unbounded) && words.fit(bound / factor);
        if (fits || size <= smallest) return {size, fits};
    }
}

// Small letters of the headings' font are mistaken for one another: "R" for "A", "Y" for "V".
static bool isTooSmall(const TextStyle& style, float size) {
    constexpr float legible = 16;
    return style.font == Font::heading && size < legible;
}
static TextStyle inBody(TextStyle style) {
    style.font = Font::body;
    return style;
}

static TextFit fitWhole(const std::string& text, const TextStyle& style, Vec2 room) {
    Words words(text, style);
    const TextFit fit = shrink(words, style, room);
    // Starts over in the body font from the full size. That happens once at most, as isTooSmall()
    // is never true for the body font.
    return isTooSmall(style, fit.size) ? fitWhole(text, inBody(style), room) : fit;
}

// Rather a part of it in good size than the whole in small letters.
static std::string inRoom(const std::string& text, const TextStyle& style, Vec2 room) {
    constexpr float goodShare = .8f, legible = 14;
    if (!hasSpare(text)) return text;
    const TextFit whole = fitWhole(text, style, room);
    // Size 20 may shrink to 16, size 15 to 14, and a style of 12 not at all, before the spare part
    // is left out.
    const float good = std::min(style.size, std::max(goodShare * style.size, legible));
    return whole.fits && whole.size >= good ? text : withoutSpare(text);
}

static TextLayout layOutWhole(const std::string& text, const TextStyle& style, Vec2 room) {
    Words words(text, style);
    const auto [size, fits] = shrink(words, style, room);
    // Balancing keeps the size and the number of lines. It is left out when the text doesn't fit,
    // as no narrower width would do either.
    if (fits && style.align == Align::middle) words.balance();
    return isTooSmall(style, size) ? layOutWhole(text, inBody(style), room) : words.place(size / style.size, room.x);
}

TextLayout layOut(const std::string& text, const TextStyle& style, Vec2 room) {
    return layOutWhole(inRoom(text, style, room), style, room);
}

// Takes the same steps as layOut(), so the size it tells is the one that the text is laid out in.
TextFit fitOf(const std::string& text, const TextStyle& style, Vec2 room) {
    return fitWhole(inRoom(text, style, room), style, room);
}

std::vector<TextInk> inksOf(const std::string& text, const TextStyle& style, Vec2 room) {
    std::vector<TextInk> inks;
    for (const TextLayout::Letter& letter : layOut(text, style, room).letters) {
        // An estimate from the pen's place, not the real shape: at size 20 a letter counts as 10
        // wide and 14.4 high.
        const Vec2 low = letter.at, high = low + Vec2{.5f, 2 * capsMiddle} * letter.size;
        auto ink = std::ranges::find(inks, letter.color, &TextInk::color);
        if (ink == inks.end()) {
            inks.push_back({letter.color, letter.size, {low, high - low}});
            continue;
        }
        Rect& all = ink->where;
        const Vec2 from{std::min(low.x, all.corner.x), std::min(low.y, all.corner.y)};
        const Vec2 to{std::max(high.x, all.end().x), std::max(high.y, all.end().y)};
        all = {from, to - from};
        // One entry for each colour, with the smallest size found in it.
        ink->size = std::min(ink->size, letter.size);
    }
    return inks;
}

std::vector<CursorPlace> cursorPlaces(const std::string& words, const TextStyle& style) {
    // The loop pairs the nth code point with the nth edge, so literally() has to give one letter
    // for each code point.
    const std::vector<float> edges = Words(literally(words), style).edges();
    std::vector<CursorPlace> places;
    size_t letter = 0;
    for (int at = 0, length = int(words.size()); at < length && letter < edges.size(); ++letter) {
        const int from = at;
        UChar32 code;
        // Moves `at` past the whole code point; broken bytes come out as U+FFFD.
        U8_NEXT_OR_FFFD(words.data(), at, length, code);
        const bool isMark = U_GET_GC_MASK(code) & U_GC_M_MASK || joinsOneBefore(char32_t(code));
        // No cursor goes between a letter and its mark: "e", U+0301 and "a" give the places 0, 3
        // and 4 in bytes. The start has one even when a mark stands there.
        if (from == 0 || !isMark) places.push_back({size_t(from), edges[letter]});
    }
    places.push_back({words.size(), edges.back()});
    return places;
}

bool canBeShown(char32_t letter) {
    const Typeface& main = Fonts::main(Font::body);
    // Asks in the order of chooseFonts(). Marks count as shown whatever the font, as they never
    // become an empty box: shapeRun() leaves out those that a font lacks.
    return joinsOneBefore(letter) || main.has(letter) ||
           Fonts::fallback(Font::body, scriptOf(letter), letter).has(letter);
}

}  // namespace engine
