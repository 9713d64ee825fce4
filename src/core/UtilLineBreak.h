#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace gh {
class SpriteText;
}

// Labels break lines only at line feeds; these put them in where a text must fit a width. With isColorCheck, colour
// tags take no room and lines keep a small margin.
namespace gh::Util {

// The drawn width of a text, in the units of totalWidth.
using GetStringWidthCallback = std::function<float(std::string_view)>;

// At characters in Japanese and Chinese and for a text of at most possibleLineCount words; otherwise at words.
std::string GetStringIncludeLineByWidthFeed(std::string_view originStr, float totalWidth,
                                            const GetStringWidthCallback& getWidth, int32_t possibleLineCount = 0,
                                            bool isColorCheck = false);
// At words. One that is wider than half a line is cut where the line ends.
std::string GetStringLineSpace(std::string_view originStr, float totalWidth, const GetStringWidthCallback& getWidth,
                               bool isColorCheck = false);
// At characters. An opening bracket or a blank does not end a line.
std::string GetStringNotLineSpace(std::string_view originStr, float totalWidth, const GetStringWidthCallback& getWidth,
                                  bool isColorCheck = false);

// At the words where the label would wrap by itself; the label is left empty. Japanese and Chinese stay as they are.
std::string GetStringIncludingLineFeedBySpriteText(SpriteText& spriteText, std::string_view originStr);

}  // namespace gh::Util
