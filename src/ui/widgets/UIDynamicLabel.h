#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/controls/ListItem.h"
#include "engine/layout/Fitted.h"
#include "engine/view/Font.h"
#include "engine/view/MeshRenderer.h"

namespace gh {

class Animation;

// A label for names, chat lines and whatever else players write in any script. It builds a mesh with one quad for each
// character. "[#RRGGBB]" or "[#RRGGBBAA]" colours what follows. Positions in its texts count code points.
//
//     Name     UIDynamicLabel size=26 anchor=center resizeType=ellipsis LineMaxWidth=240
//     Notice   UIDynamicLabel "Welcome" size=24 resizeType=multiline LineMaxWidth=600
//
// `size=` stands for `fontSize`, `maxFontSize`, `isSpacedByFont` and a `LineSpace` that keeps the lines apart.
class UIDynamicLabel : public MeshRenderer, public Clippable, public Fitted {
public:
    enum class GRADATION_ALIGN { LEFT_TO_RIGHT, TOP_TO_BOTTOM };
    enum class TEXT_ANCHOR { LEFT, CENTER, RIGHT };  // Where the object lies on each line.
    enum class TEXT_ALIGN { TOP, CENTER, BOTTOM };   // Whether the first, the middle or the last line lies on it.
    enum class AUTORESIZE_TYPE { NONE, FONTSIZE, MULTILINE, CHAR_SPACING, XSCALE, ELIIPSIS };
    enum class AUTOMATA_TEXT_POS { NONE, TOP_CENTER, TOP_RIGHT, BOTTOM_RIGHT };  // Of a Thai mark on its letter.

    static constexpr int defaultfont = 40;  // The size at which all glyphs are measured.
    static constexpr int emoticonMax = 5;

    // --- Settings. They show with the next text.
    Color textColor;
    bool isGradation = false;
    Color startColor, endColor;
    GRADATION_ALIGN gradationAlign = GRADATION_ALIGN::LEFT_TO_RIGHT;
    int fontSize = 20;
    FontStyle fontStyle = FontStyle::Normal;
    TEXT_ANCHOR anchor = TEXT_ANCHOR::LEFT;
    TEXT_ALIGN align = TEXT_ALIGN::TOP;
    float CharSpacing = 3;        // Between the ink of two letters,
    bool isSpacedByFont = false;  // or beyond the room that the font gives each.
    float LineSpace = 1;

    // --- Fitting to a line. It changes `fontSize`, `CharSpacing`, the object's x scale or the shown text.
    AUTORESIZE_TYPE resizeType = AUTORESIZE_TYPE::NONE;
    int LineMaxWidth = 0;  // In the units of the object's parent; 0 for none.
    int minFontSize = 1, maxFontSize = 20;
    float minCharSpacing = 0, maxCharSpacing = 1;
    float minFontScale = 0.1f, maxFontScale = 1;
    int PossibleLineSpaceCount = 0;  // A text of at most so many words is broken at characters.
    // A text that has `lineMaxCount` breaks in the size `lineOriginalFontSzie` gets the size `lineMaxFontSzie`.
    int lineMaxCount = 0, lineOriginalFontSzie = 0, lineMaxFontSzie = 0;

    std::string currentTxt;  // The text as it was given, with a blank for each emoticon.

    UIDynamicLabel();

    // --- The text
    const std::string& Text() const { return displayTxt; }  // As it is shown: without tags, wrapped or cut.
    const std::string& InputText() const { return displayTxt; }
    const std::string& EmoticonText() const { return displayTxt; }
    const std::string& SpokenText() const { return spokenTxt_; }  // On one line, with the codes of its emoticons.
    void SetText(std::string_view text);
    void SetInputText(std::string_view text);     // What a player types: a tag stays as it is.
    void SetEmoticonText(std::string_view text);  // Also shows the codes of emoticons as their pictures.
    void UpdateText(std::string_view text, bool isColoTagCheck, bool isEmoticonCheck);
    void StopAni();  // Freezes the emoticons.

    // --- Measures. A text that is searched for and not found counts as standing at the start.
    float FontScaleValue() const { return static_cast<float>(fontSize) / defaultfont; }
    float GetHeight() const { return unclippedTL.y - unclippedBR.y; }
    Vector3 UnclippedTopLeft() const { return unclippedTL; }
    Vector3 UnclippedBottomRight() const { return unclippedBR; }
    int GetDisplayLineCount() const;
    float GetDynamicTextWidth(std::string_view text) const;  // On one line, in the units of the object's parent.
    float GetTextWidthFromMultiLine(std::string_view findStr) const;
    // The lower left corner of the first character: as found in the shown text, in that before fitting, or in any.
    Vector3 GetDynamicTextStartPos(std::string_view findStr) const;
    Vector3 GetStartPosFromMutlineText(std::string_view findStr) const;
    Vector3 GetStartPostToStr(std::string_view targetStr, std::string_view findStr) const;

    // --- Clipping. A list row does this for the labels that it has collected.
    void UpdateClipping(const Rect& world) override;
    void UnClip();  // Until the label is next enabled.
    Bounds UnclippedBounds() const override;

    // --- Checking what players write
    static bool IsUnSupportCharacter(std::string_view text);  // A line break, a tab, a backslash or a colour tag.
    // A tag becomes changeValue, the others "?".
    static std::string ReplaceUnSupportCharacter(std::string_view text, std::string_view changeValue);
    // Drops the emoticons beyond the limit, and says so in a toast.
    static std::string IsEmoticonMaxStr(std::string_view text);
    static AUTOMATA_TEXT_POS GetAutoMataTextPos(char32_t character);
    static bool IsAutoMataText(std::string_view text);  // Whether it has Thai vowels, marks or digits.

    Bounds LocalBounds() const override;
    LayoutShape Shape() const override;
    void FitInto(Vector2 size) override;
    void OnEnable() override;
    void Start() override { OnEnable(); }
    void OnApplicationPause(bool paused) override;
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;

private:
    class Layout;

    static constexpr float spaceMargin = 15;  // The width of a blank at the default size.

    // --- From the given text to the shown one (UIDynamicLabel.cpp)
    void Refresh();
    void Parse(bool isColoTagCheck, bool isEmoticonCheck);
    void KeepLinesApart();

    // --- Measuring and fitting (UIDynamicLabelFitting.cpp)
    float WidthOf(const Glyph& glyph) const;  // Without the spacing.
    float GlyphWidth(char32_t character) const;
    float RoomFor(char32_t character, bool isEmoticon) const;
    void InitResize();
    void AutoResize();
    void FitToLines();
    void BreakIntoLines();
    void CutWithEllipsis();

    // --- The mesh (UIDynamicLabelMesh.cpp)
    void SetMeshInfo();
    void RemoveOldEmoticons();
    void PlaceEmoticon(int position, Vector3 left);
    void SetClipping(const std::optional<Rect>& localClipRect);

    std::string originalTxt, displayTxt, spokenTxt_, resizeBeforeTxt;
    bool isEmoticonTxt = false;
    bool parsesTags_ = true;
    std::vector<Color> colorTag;             // Of each glyph; empty for a text without tags.
    std::map<int, std::string> emoticonTag;  // Codes by the place of their blanks, in which line breaks do not count.
    std::map<int, std::string> placedEmoticons_;
    std::vector<Ref<Animation>> emoAni;

    Mesh unclipped_;
    Vector3 unclippedTL, unclippedBR;
    Bounds drawn_;
    std::optional<Rect> ClipRect;  // In the world.
};

}  // namespace gh
