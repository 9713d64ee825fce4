#include "ui/widgets/UIDynamicLabel.h"

#include <algorithm>

#include "core/UtilColor.h"
#include "engine/animation/Animation.h"
#include "engine/controls/UIManager.h"
#include "engine/scene/FieldList.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"
#include "features/chat/Emoticon.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

const TemplateComponent<UIDynamicLabel> registered("UIDynamicLabel");

constexpr std::string_view kUnsupportedCharacters = "\n\t\\";
constexpr float kLineHeight = 1.25f;  // In font sizes.
constexpr float kUnknownTextLetters = 8;
constexpr size_t kShortestTag = 9, kLongestTag = 11;  // "[#RRGGBB]", "[#RRGGBBAA]"

// The length of the colour tag that the text begins with, or 0.
size_t TagLength(std::string_view text) {
    if (!text.starts_with("[#")) return 0;
    const size_t end = text.substr(0, kLongestTag).find_first_not_of("0123456789abcdefABCDEF", 2);
    return end != std::string_view::npos && text[end] == ']' && end + 1 >= kShortestTag ? end + 1 : 0;
}

size_t TagLengthAtEnd(std::string_view text) {
    for (size_t length = kShortestTag; length <= std::min(kLongestTag, text.size()); ++length) {
        if (TagLength(text.substr(text.size() - length)) == length) return length;
    }
    return 0;
}

std::string_view Take(std::string_view& text, size_t length) {
    const std::string_view taken = text.substr(0, length);
    text.remove_prefix(length);
    return taken;
}

// The vowel "am" is written as its ring, which goes onto the letter before it, and the vowel "aa".
std::string NormaliseThai(std::string_view text) {
    return Strings::Replace(text, "\u0E33", "\u0E4D\u0E32");
}

}  // namespace

UIDynamicLabel::UIDynamicLabel() {
    mesh = std::make_shared<Mesh>();
}

// --- The text

void UIDynamicLabel::SetText(std::string_view text) {
    UpdateText(text, true, false);
}

void UIDynamicLabel::SetInputText(std::string_view text) {
    UpdateText(text, false, false);
}

void UIDynamicLabel::SetEmoticonText(std::string_view text) {
    isEmoticonTxt = true;
    UpdateText(text, true, true);
}

void UIDynamicLabel::UpdateText(std::string_view text, bool isColoTagCheck, bool isEmoticonCheck) {
    const std::shared_ptr<Font>& font = UIManager::Instance().sharedFont;
    if (IsDestroyed() || !font) return;
    if (!SharedMaterial() && !HasOwnMaterial()) SetSharedMaterial(font->material);

    originalTxt = NormaliseThai(Utf::Repair(text));
    parsesTags_ = isColoTagCheck;
    Parse(isColoTagCheck, isEmoticonCheck);
    resizeBeforeTxt = displayTxt;
    if (resizeType != AUTORESIZE_TYPE::NONE && LineMaxWidth > 0) {
        InitResize();
        AutoResize();
    }
    SetMeshInfo();
}

// Its mesh is still good, but its list may have moved meanwhile.
void UIDynamicLabel::OnEnable() {
    if (unclipped_.vertices.empty()) return Refresh();
    if (ClipRect) UpdateClipping(*ClipRect);
}

void UIDynamicLabel::Refresh() {
    if (originalTxt.empty()) return;
    UpdateText(originalTxt, parsesTags_, isEmoticonTxt);
    if (ClipRect) UpdateClipping(*ClipRect);
}

// Once a text holds a tag, all its glyphs have a colour of their own: those before the first one `textColor`.
void UIDynamicLabel::Parse(bool isColoTagCheck, bool isEmoticonCheck) {
    currentTxt.clear();
    displayTxt.clear();
    spokenTxt_.clear();
    colorTag.clear();
    emoticonTag.clear();

    Color pen = textColor;
    bool hasTag = false;
    int position = 0;
    for (std::string_view rest = originalTxt; !rest.empty();) {
        if (const size_t length = isColoTagCheck ? TagLength(rest) : 0) {
            const std::string_view tag = Take(rest, length);
            currentTxt += tag;
            pen = Util::HexToColorTag(tag);
            hasTag = true;
            continue;
        }
        const size_t code = isEmoticonCheck ? Emoticon::CodeLength(rest) : 0;
        if (code > 0) spokenTxt_ += emoticonTag[position] = Take(rest, code);
        char32_t character = code > 0 ? U' ' : Utf::Take(rest);
        if (character == U'\t') character = U' ';  // While lines are broken, a tab stands for an emoticon.
        Utf::Append(currentTxt, character);
        Utf::Append(displayTxt, character);
        if (code == 0) Utf::Append(spokenTxt_, character == U'\n' ? U' ' : character);
        if (character != U'\n') ++position;
        if (character != U'\n' && character != U' ') colorTag.push_back(pen);
    }
    if (!hasTag) colorTag.clear();
}

void UIDynamicLabel::StopAni() {
    for (Animation* animation : emoAni) {
        if (!animation) continue;
        animation->Stop();
        animation->playAutomatically = false;
        animation->Object().localScale = Vector3::One();
        animation->Object().localPosition = {};
    }
}

// --- Checking what players write

bool UIDynamicLabel::IsUnSupportCharacter(std::string_view text) {
    return ReplaceUnSupportCharacter(text, "") != text;
}

// Looking at the end of the result also finds a tag that comes together when another is taken out of its middle.
std::string UIDynamicLabel::ReplaceUnSupportCharacter(std::string_view text, std::string_view changeValue) {
    std::string clean;
    for (const char c : text) {
        clean += kUnsupportedCharacters.find(c) == std::string_view::npos ? c : '?';
        if (const size_t tag = TagLengthAtEnd(clean)) clean.replace(clean.size() - tag, tag, changeValue);
    }
    return clean;
}

std::string UIDynamicLabel::IsEmoticonMaxStr(std::string_view text) {
    std::string kept;
    int count = 0;
    while (!text.empty()) {
        const size_t code = Emoticon::CodeLength(text);
        const std::string_view piece = Take(text, std::max<size_t>(code, 1));
        if (code == 0 || ++count <= emoticonMax) kept += piece;
    }
    if (count > emoticonMax) GameUI::ToastPopupMessege(LocalizedText::Get("UIDynamicLabel_MaxEmoticon", emoticonMax));
    return kept;
}

UIDynamicLabel::AUTOMATA_TEXT_POS UIDynamicLabel::GetAutoMataTextPos(char32_t character) {
    using enum AUTOMATA_TEXT_POS;
    const auto within = [character](char32_t first, char32_t last) { return character >= first && character <= last; };
    if (within(0x0E34, 0x0E37) || character == 0x0E47 || character == 0x0E4A) return TOP_CENTER;
    if (character == 0x0E31 || within(0x0E48, 0x0E4E)) return TOP_RIGHT;
    return within(0x0E38, 0x0E3A) ? BOTTOM_RIGHT : NONE;
}

bool UIDynamicLabel::IsAutoMataText(std::string_view text) {
    while (!text.empty()) {
        if (const char32_t character = Utf::Take(text); character >= 0x0E31 && character <= 0x0E5B) return true;
    }
    return false;
}

// --- The component

// A label that has never woken is one of a template, which keeps room for the text to come.
Bounds UIDynamicLabel::LocalBounds() const {
    if (IsAwake() || !displayTxt.empty()) return drawn_;
    const float size = static_cast<float>(fontSize);
    const float guess = originalTxt.empty() ? size * kUnknownTextLetters : GetDynamicTextWidth(originalTxt);
    const float width = LineMaxWidth > 0 ? static_cast<float>(LineMaxWidth) : guess;
    const float furtherLines = resizeType == AUTORESIZE_TYPE::MULTILINE ? 2 * size * kLineHeight : 0;
    const auto side = [](auto place) { return static_cast<float>(place) - 1; };
    return {{-side(anchor) * width / 2, side(align) * furtherLines / 2, 0}, {width, size + furtherLines, 0}};
}

void UIDynamicLabel::OnApplicationPause(bool paused) {
    if (!paused) Refresh();
}

// Its words are known only later, so it asks for the room of a name, on three lines if it wraps.
LayoutShape UIDynamicLabel::Shape() const {
    const auto letter = static_cast<float>(fontSize);
    const Vector2 size{LineMaxWidth > 0 ? static_cast<float>(LineMaxWidth) : 6 * letter,
                       resizeType == AUTORESIZE_TYPE::MULTILINE ? 3 * kLineHeight * letter : letter};
    const Vector2 side{static_cast<float>(anchor) - 1, 1 - static_cast<float>(align)};
    return {LayoutShape::Kind::Label, size, LineMaxWidth > 0, side};
}

void UIDynamicLabel::FitInto(Vector2 size) {
    LineMaxWidth = static_cast<int>(size.x);
    if (IsAwake()) Refresh();  // The screen is open, and its window has changed.
}

// A copy builds a mesh of its own, so MeshRenderer's is not listed.
void UIDynamicLabel::Fields(FieldList& field) {
    Renderer::Fields(field);
    field("textColor", textColor);
    field("isGradation", isGradation);
    field("startColor", startColor);
    field("endColor", endColor);
    field("gradationAlign", gradationAlign, {"left-to-right", "top-to-bottom"});
    field("fontSize", fontSize);
    field("fontStyle", fontStyle, {"normal", "bold", "italic", "bold-italic"});
    field("anchor", anchor, {"left", "center", "right"});
    field("align", align, {"top", "center", "bottom"});
    field("CharSpacing", CharSpacing);
    field("isSpacedByFont", isSpacedByFont);
    field("LineSpace", LineSpace);
    field("resizeType", resizeType, {"none", "fontsize", "multiline", "char-spacing", "xscale", "ellipsis"});
    field("LineMaxWidth", LineMaxWidth);
    field("minFontSize", minFontSize);
    field("maxFontSize", maxFontSize);
    field("minCharSpacing", minCharSpacing);
    field("maxCharSpacing", maxCharSpacing);
    field("minFontScale", minFontScale);
    field("maxFontScale", maxFontScale);
    field("PossibleLineSpaceCount", PossibleLineSpaceCount);
    field("lineMaxCount", lineMaxCount);
    field("lineOriginalFontSzie", lineOriginalFontSzie);
    field("lineMaxFontSzie", lineMaxFontSzie);
    field.Copied(originalTxt);
    field.Copied(isEmoticonTxt);
    field.Copied(parsesTags_);
    field.Copied(placedEmoticons_);
    field.Copied(emoAni);
}

void UIDynamicLabel::ReadWords(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        if (word.IsText()) {
            originalTxt = word.value;
        } else if (word.key == "size") {
            ReadValue(word.value, fontSize);
            maxFontSize = fontSize;
            isSpacedByFont = true;
            CharSpacing = 0;
            KeepLinesApart();
        } else if (!ReadMaterialWord(word)) {
            word.Refuse();
        }
    }
}

// Centred lines get their LineSpace twice.
void UIDynamicLabel::KeepLinesApart() {
    const float missing = static_cast<float>(fontSize) * (kLineHeight - FontScaleValue());
    LineSpace = align == TEXT_ALIGN::CENTER ? missing / 2 : missing;
}

}  // namespace gh
