// How a dynamic label measures texts and fits them to its line.

#include <algorithm>

#include "core/UtilLineBreak.h"
#include "engine/text/Utf.h"
#include "features/chat/Emoticon.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

constexpr float kSpacingStep = 0.5f;
constexpr float kScaleStep = 0.01f;
// Within less than this, a text that is too wide gets the least scale at once.
constexpr float kNarrowScaleRange = 0.1f;
constexpr int kEllipsisLength = 3;

// Stands for the blank of an emoticon while lines are broken: it ends a word as a blank does, and tells its own width.
constexpr char kEmoticonBlank = '\t';

std::u32string CodePoints(std::string_view text) {
    std::u32string characters;
    while (!text.empty()) characters += Utf::Take(text);
    return characters;
}

size_t PositionOf(std::string_view wanted, std::string_view text) {
    const size_t found = CodePoints(text).find(CodePoints(wanted));
    return found == std::u32string::npos ? 0 : found;
}

// Calls the visitor with each character and its position, in which line breaks do not count.
void ForEachCharacter(std::string_view text, auto&& visit) {
    for (int position = 0; !text.empty();) {
        const char32_t character = Utf::Take(text);
        visit(character, position);
        if (character != U'\n') ++position;
    }
}

}  // namespace

// --- Measures

int UIDynamicLabel::GetDisplayLineCount() const {
    return 1 + static_cast<int>(std::ranges::count(displayTxt, '\n'));
}

float UIDynamicLabel::WidthOf(const Glyph& glyph) const {
    const int ink = glyph.maxX - glyph.minX;
    return FontScaleValue() * static_cast<float>(isSpacedByFont && ink > 0 ? glyph.advance : ink);
}

float UIDynamicLabel::GlyphWidth(char32_t character) const {
    return CharSpacing + WidthOf(Font::GlyphOf(character, defaultfont, fontStyle));
}

float UIDynamicLabel::RoomFor(char32_t character, bool isEmoticon) const {
    if (character == U'\n' || GetAutoMataTextPos(character) != AUTOMATA_TEXT_POS::NONE) return 0;
    return GlyphWidth(character) + (character == U' ' ? FontScaleValue() * spaceMargin : 0) +
           (isEmoticon ? Emoticon::emoticonSize : 0);
}

float UIDynamicLabel::GetDynamicTextWidth(std::string_view text) const {
    float width = 0;
    ForEachCharacter(
        text, [&](char32_t character, int position) { width += RoomFor(character, emoticonTag.contains(position)); });
    return width * Object().localScale.x;
}

// Only what stands before the first added line break still matches, so this is the part on the first line.
float UIDynamicLabel::GetTextWidthFromMultiLine(std::string_view findStr) const {
    const std::u32string shown = CodePoints(displayTxt), wanted = CodePoints(findStr);
    const size_t start = PositionOf(findStr, resizeBeforeTxt);
    float width = 0;
    for (size_t i = 0; i < wanted.size() && start + i < shown.size(); ++i) {
        if (shown[start + i] == wanted[i] && wanted[i] != U'\n') width += GlyphWidth(wanted[i]);
    }
    return width * Object().localScale.x;
}

Vector3 UIDynamicLabel::GetDynamicTextStartPos(std::string_view findStr) const {
    return GetStartPostToStr(displayTxt, findStr);
}

Vector3 UIDynamicLabel::GetStartPosFromMutlineText(std::string_view findStr) const {
    return GetStartPostToStr(resizeBeforeTxt, findStr);
}

Vector3 UIDynamicLabel::GetStartPostToStr(std::string_view targetStr, std::string_view findStr) const {
    const size_t corner = 4 * PositionOf(findStr, targetStr);
    return corner < unclipped_.vertices.size() ? unclipped_.vertices[corner] : Vector3{};
}

// --- Fitting. Each way starts from its greatest value, so it only ever has to shrink.

void UIDynamicLabel::InitResize() {
    if (resizeType == AUTORESIZE_TYPE::FONTSIZE) fontSize = maxFontSize;
    if (resizeType == AUTORESIZE_TYPE::CHAR_SPACING) CharSpacing = maxCharSpacing;
    if (resizeType == AUTORESIZE_TYPE::XSCALE) Object().localScale.x = maxFontScale;
}

void UIDynamicLabel::AutoResize() {
    const auto excess = [this] { return GetDynamicTextWidth(displayTxt) - static_cast<float>(LineMaxWidth); };
    const auto shrink = [&](auto& value, auto least, auto step) {
        while (value > least && value - step < value && excess() > 0) value = std::max(value - step, least);
    };
    if (excess() == 0) return;

    switch (resizeType) {
        case AUTORESIZE_TYPE::NONE: return;
        case AUTORESIZE_TYPE::FONTSIZE: return shrink(fontSize, minFontSize, 1);
        case AUTORESIZE_TYPE::CHAR_SPACING: return shrink(CharSpacing, minCharSpacing, kSpacingStep);
        case AUTORESIZE_TYPE::XSCALE:
            return shrink(Object().localScale.x, minFontScale,
                          maxFontScale < minFontScale + kNarrowScaleRange ? kNarrowScaleRange : kScaleStep);
        case AUTORESIZE_TYPE::MULTILINE: return FitToLines();
        case AUTORESIZE_TYPE::ELIIPSIS: return CutWithEllipsis();
    }
}

void UIDynamicLabel::FitToLines() {
    const bool hasTwoSizes = lineMaxCount >= 1;
    if (hasTwoSizes) fontSize = lineOriginalFontSzie;
    BreakIntoLines();
    if (hasTwoSizes && GetDisplayLineCount() > lineMaxCount) {
        fontSize = lineMaxFontSzie;
        BreakIntoLines();
    }
}

// The line breaker measures pieces without telling where they stand, so emoticons are marked in the text itself.
void UIDynamicLabel::BreakIntoLines() {
    std::string marked;
    marked.reserve(resizeBeforeTxt.size());
    ForEachCharacter(resizeBeforeTxt, [&](char32_t character, int position) {
        const bool isEmoticon = character == U' ' && emoticonTag.contains(position);
        Utf::Append(marked, isEmoticon ? kEmoticonBlank : character);
    });
    const auto measure = [this](std::string_view piece) {
        float width = 0;
        ForEachCharacter(piece, [&](char32_t character, int) {
            width += character == kEmoticonBlank ? RoomFor(U' ', true) : RoomFor(character, false);
        });
        return width * Object().localScale.x;
    };
    const int wordLimit = PossibleLineSpaceCount - static_cast<int>(emoticonTag.size());
    displayTxt = Util::GetStringIncludeLineByWidthFeed(marked, static_cast<float>(LineMaxWidth), measure, wordLimit);
    std::ranges::replace(displayTxt, kEmoticonBlank, ' ');
}

// The dots take the places of the last three characters that fit. Three or fewer are shown without dots.
void UIDynamicLabel::CutWithEllipsis() {
    std::u32string fitting;
    float width = 0;
    bool isCut = false;
    ForEachCharacter(displayTxt, [&](char32_t character, int position) {
        width += RoomFor(character, emoticonTag.contains(position));
        isCut |= width * Object().localScale.x > static_cast<float>(LineMaxWidth);
        if (!isCut) fitting += character;
    });
    if (!isCut) return;

    const bool getsDots = std::ssize(fitting) > kEllipsisLength;
    if (getsDots) fitting.resize(fitting.size() - kEllipsisLength);
    const auto positions = static_cast<int>(std::ssize(fitting) - std::ranges::count(fitting, U'\n'));
    emoticonTag.erase(emoticonTag.lower_bound(positions), emoticonTag.end());
    displayTxt.clear();
    for (const char32_t character : fitting) Utf::Append(displayTxt, character);
    if (getsDots) displayTxt.append(kEllipsisLength, '.');
}

}  // namespace gh
