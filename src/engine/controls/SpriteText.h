#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/controls/Graphic.h"

namespace gh {

// A label. "[#RRGGBB]" or "[#RRGGBBAA]" in its text colours what follows and takes no room. Its measures are in its
// own units and hold at once after any change, also on an inactive object.
//
//     Title   text "Hello" size=32 color=#FFE080
//     Tip     text key=Shop_Tip maxWidth=400 multiline anchor=upper-left align=left
class SpriteText : public Graphic {
public:
    struct Run {
        std::string_view text;  // Good until the label's text changes.
        Color color;
    };
    struct Line {
        std::vector<Run> runs;
        float width = 0;
    };

    // Thai vowel and tone marks are drawn onto their letters. They never count in a measure.
    static inline bool thaiComposition = false;

    // The key of the text that it shows. One from the template is translated until code sets a text.
    std::string localizedTextKey;
    float characterSize = 24;
    float maxWidth = 0;      // 0 for none. A longer line is squeezed to it, unless the label is multi-line.
    bool multiline = false;  // Breaks lines at the maximum width.
    float maxHeight = 0;     // 0 for none. Lines that would be higher get smaller letters.
    int maxLineCount = 0;    // For those who size a box by the label; 0 for none.
    TextAlignment alignment = TextAlignment::Center;
    float lineSpacing = 1, characterSpacing = 1;
    Color outlineColor = Color::Clear();
    Color groundColor = Color::Clear();  // Of a plate behind the words, for labels that lie on pictures.
    bool bold = false;
    bool asksForTouch = false;  // It says that a touch anywhere on the screen goes on.
    bool stars = false;         // In the star font, whose digits are stars of ten kinds.
    bool isCode = false;  // To be copied or typed. All other numbers are drawn with separators, whoever made the text.

    const std::string& Text() const { return text_; }  // As it was set, tags included.
    void SetText(std::string_view text);
    void Translate();               // Reads the words of its template's key again.
    std::string PlainText() const;  // As it is seen: without the tags, and with stars or separators.

    float TotalWidth() const;                    // Of the widest line, before squeezing.
    float ShownWidth() const;                    // No more than the maximum width.
    float WidthOf(std::string_view text) const;  // The sum of all its characters, those of tags too.
    int DisplayLineCount() const;                // At least 1.
    float BaseLineHeight() const;                // The size of its letters as they are shown.
    std::vector<Line> Lines() const;  // For drawing; each lies BaseLineHeight() * lineSpacing below the last.

    static bool IsTextWord(const TemplateWord& word);  // A quoted text, or `key=`.

    Bounds LocalBounds() const override;
    void OnEnable() override { Translate(); }
    void Start() override { Translate(); }
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;

private:
    // A line as it stands in the text, and the width of what it shows.
    struct Span {
        std::string_view text;
        float width = 0;
    };

    void Take(std::string_view text);
    const std::string& Drawn() const { return stars || isCode || grouped_.empty() ? text_ : grouped_; }
    float Advance(char32_t character, float size) const;
    Span TakeLine(std::string_view& paragraph, float size) const;
    int LineCountAt(float size) const;
    float HeightOfLines(int count, float size) const;
    template <class Visitor>
    void ForEachLine(float size, Visitor&& visit) const;

    std::string text_, grouped_;  // With separators, if they make a difference.
    bool setByCode_ = false;
};

}  // namespace gh
