#include "core/UtilLineBreak.h"

#include <algorithm>
#include <concepts>
#include <utility>

#include "engine/controls/SpriteText.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"
#include "ui/LanguageCode.h"
#include "ui/LocalizedText.h"

namespace gh::Util {
namespace {

constexpr std::string_view kTagStart = "[#";
constexpr float kWordMargin = 20;
constexpr float kCharacterMargin = 30;

bool IsWrittenWithoutBlanks(std::string_view language) {
    return language == "JPN" || language == "ZHO" || language == "CHI";
}

bool EndsWord(char c) {
    return std::string_view("\t ,.!?:").find(c) != std::string_view::npos;
}

bool MayEndLine(std::string_view character) {
    constexpr std::string_view kOpeners[] = {"「", "(", "{", "[", "<", " ", "\t"};
    return std::ranges::count(kOpeners, character) == 0;
}

std::string_view TakeCharacter(std::string_view& text) {
    const char* start = text.data();
    Utf::Take(text);
    return {start, text.data()};
}

// Where the last character of a text begins; 0 for the empty text.
size_t LastCharacterStart(std::string_view text) {
    size_t start = text.empty() ? 0 : text.size() - 1;
    while (start > 0 && (text[start] & 0xC0) == 0x80) --start;
    return start;
}

// The finished lines and the one that is being filled.
class Lines {
public:
    explicit Lines(const GetStringWidthCallback& getWidth) : getWidth_(getWidth) {}

    const std::string& Current() const { return line_; }
    std::string Take() { return std::move(finished_ += line_); }
    bool Fits(std::string_view addition, float width) {
        const size_t length = line_.size();
        const bool fits = WidthOf(line_ += addition) <= width;
        line_.resize(length);
        return fits;
    }

    void Append(std::string_view text) { line_ += text; }
    void AppendTag(std::string_view tag) {
        line_ += tag;
        tagWidth_ += getWidth_(tag);
    }

    // Ends the line; what stands from `cut` on begins the next one.
    void Break(size_t cut = std::string::npos) {
        finished_.append(line_, 0, cut) += '\n';
        line_.erase(0, cut);
        tagWidth_ = 0;
    }

    // Breaks as often as the line is too wide. A character that is too wide by itself stays alone on its line.
    void BreakAtCharacters(float width) {
        while (true) {
            const size_t end = EndOfWhatFits(width);
            if (end == line_.size()) return;
            Break(end);
        }
    }

private:
    float WidthOf(std::string_view line) const { return getWidth_(line) - tagWidth_; }

    // From the start on, because a word from outside may be far longer than a line.
    size_t EndOfWhatFits(float width) const {
        size_t fitting = 0;
        for (std::string_view rest = line_; !rest.empty();) {
            TakeCharacter(rest);
            const size_t end = line_.size() - rest.size();
            if (fitting > 0 && WidthOf(std::string_view(line_).substr(0, end)) > width) return fitting;
            fitting = end;
        }
        return fitting;
    }

    const GetStringWidthCallback& getWidth_;
    std::string finished_, line_;
    float tagWidth_ = 0;
};

// Visits words with the separator behind them, line feeds and, when asked for, colour tags.
void ForEachToken(std::string_view text, bool isColorCheck, const std::invocable<std::string_view> auto& visit) {
    size_t start = 0;
    const auto closeBefore = [&](size_t end) {
        visit(text.substr(start, end - start));
        start = end;
    };
    bool inTag = false;
    for (size_t i = 0; i < text.size(); ++i) {
        if (isColorCheck && text.substr(i).starts_with(kTagStart)) {
            closeBefore(i);
            inTag = true;
        } else if (EndsWord(text[i])) {
            closeBefore(i + 1);
        } else if (inTag && text[i] == ']') {
            closeBefore(i + 1);
            inTag = false;
        } else if (text[i] == '\n') {
            if (i > start) closeBefore(i);
            closeBefore(i + 1);
        }
    }
    if (start < text.size()) closeBefore(text.size());
}

}  // namespace

std::string GetStringIncludeLineByWidthFeed(std::string_view originStr, float totalWidth,
                                            const GetStringWidthCallback& getWidth, int32_t possibleLineCount,
                                            bool isColorCheck) {
    const auto words = std::ranges::count(originStr, ' ') + 1;
    if (IsWrittenWithoutBlanks(LocalizedText::GetLanguageCode()) || words <= possibleLineCount) {
        return GetStringNotLineSpace(originStr, totalWidth, getWidth, isColorCheck);
    }
    return GetStringLineSpace(originStr, totalWidth, getWidth, isColorCheck);
}

std::string GetStringLineSpace(std::string_view originStr, float totalWidth, const GetStringWidthCallback& getWidth,
                               bool isColorCheck) {
    const float room = totalWidth - (isColorCheck ? kWordMargin : 0);
    Lines lines(getWidth);
    ForEachToken(originStr, isColorCheck, [&](std::string_view token) {
        if (token == "\n") {
            lines.Break();
        } else if (isColorCheck && Strings::Contains(token, kTagStart)) {
            lines.AppendTag(token);
        } else if (token == " " || lines.Fits(token, room)) {  // A line may end with a blank, but not begin with one.
            lines.Append(token);
        } else if (getWidth(token) <= totalWidth * 0.5f) {
            lines.Break();
            lines.Append(token);
        } else {
            lines.Append(token);
            lines.BreakAtCharacters(totalWidth);
        }
    });
    return lines.Take();
}

std::string GetStringNotLineSpace(std::string_view originStr, float totalWidth, const GetStringWidthCallback& getWidth,
                                  bool isColorCheck) {
    const float room = totalWidth - (isColorCheck ? kCharacterMargin : 0);
    Lines lines(getWidth);
    bool inTag = false;
    for (std::string_view rest = originStr; !rest.empty();) {
        inTag |= isColorCheck && rest.starts_with(kTagStart);
        const std::string_view character = TakeCharacter(rest);
        if (inTag) {
            lines.AppendTag(character);
            inTag = character != "]";
        } else if (!lines.Fits(character, room)) {
            const size_t last = LastCharacterStart(lines.Current());
            lines.Break(MayEndLine(lines.Current().substr(last)) ? std::string::npos : last);
            lines.Append(character);
        } else if (character == "\n") {
            lines.Break();
        } else {
            lines.Append(character);
        }
    }
    return lines.Take();
}

std::string GetStringIncludingLineFeedBySpriteText(SpriteText& spriteText, std::string_view originStr) {
    if (IsWrittenWithoutBlanks(LanguageCode::GetGameLanguageCode())) return std::string(originStr);
    std::string result, word;
    int lineCount = 1;
    for (const char c : originStr) {
        word += c;
        if (c == '\n') {
            ++lineCount;
        } else if (EndsWord(c)) {
            spriteText.SetText(result + word);
            if (spriteText.DisplayLineCount() > lineCount) {
                result += '\n';
                ++lineCount;
            }
        } else {
            continue;
        }
        result += word;
        word.clear();
    }
    spriteText.SetText("");
    return result + word;
}

}  // namespace gh::Util
