/*
 * Lays out a label: wraps its text, shrinks the letters to fit a height and splits lines into
 * coloured runs. ForEachLine cuts the text at line breaks and has TakeLine cut each paragraph to
 * the width; line counts, widths, bounds and Lines all come from running it anew, as no layout is
 * stored. BaseLineHeight chooses the letter size that they measure with. Text enters through Take,
 * and after SetText a translation no longer replaces it.
 */
#include "engine/controls/SpriteText.h"

#include <algorithm>
#include <cctype>

#include "engine/base/PerRun.h"
#include "engine/controls/UIManager.h"
#include "engine/scene/FieldList.h"
#include "engine/text/Format.h"
#include "engine/text/Utf.h"
#include "engine/view/Font.h"

namespace gh {
namespace {

const TemplateComponent<SpriteText> registered("text");
const ResetAtRunEnd resetSpriteText(SpriteText::thaiComposition);

// Sums of widths are not exact, and a text that just fits must not break.
constexpr float kWidthTolerance = 0.01f;

// Letters shrink to about half their size at most.
constexpr float kShrinkStep = 0.9f;
constexpr int kMostShrinkSteps = 6;

// The length of the colour tag that the text begins with, or 0.
size_t TagLength(std::string_view text) {
    if (!text.starts_with("[#")) return 0;
    size_t end = 2;
    while (end < text.size() && std::isxdigit(static_cast<unsigned char>(text[end]))) ++end;
    // Six or eight digits put the bracket at 8 or 10, so "[#ff0000]" gives 9. Anything else, such
    // as "[#fff]", is plain text.
    return (end == 8 || end == 10) && text.substr(end).starts_with(']') ? end + 1 : 0;
}

// Takes off what stands before the next colour tag.
std::string_view TakeUntagged(std::string_view& text) {
    size_t end = 0;
    while (end < text.size() && TagLength(text.substr(end)) == 0) ++end;
    const std::string_view taken = text.substr(0, end);
    text.remove_prefix(end);
    return taken;
}

}  // namespace

void SpriteText::Take(std::string_view text) {
    text_ = text;
    grouped_ = GroupDigits(text_);
    // Empty means that grouping changed nothing.
    if (grouped_ == text_) grouped_.clear();
}

void SpriteText::SetText(std::string_view text) {
    Take(text);
    setByCode_ = true;
}

std::string SpriteText::PlainText() const {
    std::string plain;
    // Each round takes the text before a tag and then drops the tag. After the last piece the
    // length is 0 and the rest is empty.
    for (std::string_view rest = Drawn(); !rest.empty(); rest.remove_prefix(TagLength(rest)))
        plain += TakeUntagged(rest);
    if (!stars) return plain;
    std::string seen;
    // Bytes of longer UTF-8 characters are never ASCII digits, so copying them one by one keeps
    // the characters whole.
    for (const char letter : plain) seen += letter >= '0' && letter <= '9' ? "★" : std::string(1, letter);
    return seen;
}

void SpriteText::Translate() {
    if (setByCode_ || localizedTextKey.empty()) return;
    // Without a translator the present text stays.
    if (const auto& translate = UIManager::Instance().translate) Take(translate(localizedTextKey));
}

float SpriteText::Advance(char32_t character, float size) const {
    // The spacing is a factor on the width, not a distance added to it.
    return Font::Advance(character, size, bold ? FontStyle::Bold : FontStyle::Normal) * characterSpacing;
}

// Breaks after the last blank that fits, or else within the word. Blanks at a break take no room, and a line holds at
// least one character.
SpriteText::Span SpriteText::TakeLine(std::string_view& paragraph, float size) const {
    const bool wraps = multiline && maxWidth > 0;
    // The line so far, and the line as it would be if broken after its last blank.
    Span line, atBlank;
    float inkWidth = 0;
    std::string_view rest = paragraph;
    while (!rest.empty()) {
        if (const size_t tag = TagLength(rest)) {
            rest.remove_prefix(tag);
        } else {
            const char32_t character = Utf::Take(rest);
            const float advance = Advance(character, size);
            // A character without width never overflows, so a combining mark stays with its
            // letter.
            const bool overflows = wraps && advance > 0 && line.width + advance > maxWidth + kWidthTolerance;
            // Requiring ink before a break guarantees progress: a character wider than the whole
            // line is still taken, and ForEachLine comes to an end.
            if (overflows && character != ' ' && inkWidth > 0) {
                // With a width of 50 and 10 for each character, "abc def" overflows at the e and
                // goes back to "abc " with width 30; "def" is left for the next line. Without a
                // blank the line ends before the overflowing letter.
                if (!atBlank.text.empty()) line = atBlank;
                break;
            }
            if (!overflows || character != ' ') line.width += advance;
            if (character != ' ') inkWidth = line.width;
            // Blanks before the first ink are no place to break, or an indented line could come
            // out empty.
            if (character == ' ' && inkWidth > 0)
                atBlank = {paragraph.substr(0, paragraph.size() - rest.size()), inkWidth};
        }
        line.text = paragraph.substr(0, paragraph.size() - rest.size());
    }
    paragraph.remove_prefix(line.text.size());
    return line;
}

template <class Visitor>
void SpriteText::ForEachLine(float size, Visitor&& visit) const {
    const std::string_view text = Drawn();
    // Includes the position after the last character, so an empty text has one line and "a\n" has
    // two.
    for (size_t start = 0; start <= text.size();) {
        const size_t end = std::min(text.find('\n', start), text.size());
        std::string_view paragraph = text.substr(start, end - start);
        // Runs at least once, so that an empty paragraph still counts as a line.
        do {
            visit(TakeLine(paragraph, size));
        } while (!paragraph.empty());
        start = end + 1;
    }
}

float SpriteText::TotalWidth() const {
    float widest = 0;
    ForEachLine(BaseLineHeight(), [&](const Span& line) { widest = std::max(widest, line.width); });
    return widest;
}

float SpriteText::ShownWidth() const {
    // A text that does not wrap may be wider than maxWidth.
    return maxWidth > 0 ? std::min(TotalWidth(), maxWidth) : TotalWidth();
}

float SpriteText::WidthOf(std::string_view text) const {
    float width = 0;
    const float size = BaseLineHeight();
    while (!text.empty()) width += Advance(Utf::Take(text), size);
    return width;
}

int SpriteText::LineCountAt(float size) const {
    int count = 0;
    ForEachLine(size, [&](const Span&) { ++count; });
    return count;
}

int SpriteText::DisplayLineCount() const {
    return LineCountAt(BaseLineHeight());
}

float SpriteText::HeightOfLines(int count, float size) const {
    // The first line takes the plain size: three lines of 20 with a spacing of 1.2 take 20 * (1 +
    // 2.4) = 68.
    return size * (1 + lineSpacing * static_cast<float>(count - 1));
}

float SpriteText::BaseLineHeight() const {
    float size = characterSize;
    for (int step = 0; maxHeight > 0 && step < kMostShrinkSteps; ++step, size *= kShrinkStep) {
        // Lines are counted anew for each size, because smaller letters may wrap into fewer. The
        // size is passed along, since DisplayLineCount would call back into this method. After six
        // failures, 40 has come down to about 21.3 and is used whether it fits or not.
        if (HeightOfLines(LineCountAt(size), size) <= maxHeight + kWidthTolerance) break;
    }
    return size;
}

// The label's alpha also fades what is tagged.
std::vector<SpriteText::Line> SpriteText::Lines() const {
    std::vector<Line> lines;
    // Declared outside the visitor, so a colour carries on into the following lines until the next
    // tag.
    Color pen = color;
    ForEachLine(BaseLineHeight(), [&](const Span& span) {
        Line& line = lines.emplace_back(Line{{}, span.width});
        for (std::string_view rest = span.text; !rest.empty();) {
            if (const size_t tag = TagLength(rest)) {
                // Leaves out the brackets: of the 9 characters in "[#ff0000]" it reads the 7 in
                // "#ff0000".
                ReadValue(rest.substr(1, tag - 2), pen);
                pen.a *= color.a;
                rest.remove_prefix(tag);
            } else {
                line.runs.push_back({TakeUntagged(rest), pen});
            }
        }
    });
    return lines;
}

Bounds SpriteText::LocalBounds() const {
    const Vector2 size{ShownWidth(), HeightOfLines(DisplayLineCount(), BaseLineHeight())};
    const Vector2 center = -AnchorPoint(anchor, size);
    return {{center.x, center.y, 0}, {size.x, size.y, 0}};
}

void SpriteText::Fields(FieldList& field) {
    Graphic::Fields(field);
    field("size", characterSize);
    field("maxWidth", maxWidth);
    field("maxHeight", maxHeight);
    field("multiline", multiline);
    field("maxLines", maxLineCount);
    field("align", alignment, {"left", "center", "right"});
    field("lineSpacing", lineSpacing);
    field("characterSpacing", characterSpacing);
    field("outline", outlineColor);
    field("ground", groundColor);
    field("bold", bold);
    field("asksForTouch", asksForTouch);
    field("stars", stars);
    field("code", isCode);
    field.Copied(localizedTextKey);
    field.Copied(text_);
    field.Copied(grouped_);
    field.Copied(setByCode_);
}

bool SpriteText::IsTextWord(const TemplateWord& word) {
    // SpriteControl asks this too, to send such words to its caption.
    return word.IsText() || word.key == "key" || word.key == "localizedTextKey";
}

// Until it is translated, a key stands for its text.
void SpriteText::ReadWords(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        if (IsTextWord(word)) {
            Take(word.value);
            // A literal text clears the key, which makes Translate leave it alone. Of several text
            // words the last one counts.
            localizedTextKey = word.IsText() ? "" : word.value;
        } else if (!ReadMaterialWord(word)) {
            word.Refuse();
        }
    }
}

}  // namespace gh
