/*
 * Fits chat lines to their readers: one function cuts a text to the limit of the static data, the
 * other turns leading bracketed tags into a plain sentence.
 */
#include "features/chat/ChatText.h"

#include <algorithm>
#include <vector>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"

namespace gh::ChatText {

std::string Shortened(std::string_view text) {
    constexpr std::string_view kMore = "...";
    const auto limit = static_cast<size_t>(std::max(Game::RSC().general->limit_letter_chat, 0));
    if (Utf::Length(text) <= limit) return std::string(text);
    // With a limit of 10, a text of 12 keeps 7 before the dots. The inner min stops the unsigned
    // subtraction from wrapping when the limit is below 3.
    return Utf::Left(text, limit - std::min(limit, kMore.size())).append(kMore);
}

std::string InWords(std::string_view line) {
    std::vector<std::string> names;
    for (size_t end = 0; line.starts_with('[') && (end = line.find(']')) != line.npos; line.remove_prefix(end + 1))
        names.emplace_back(line.substr(1, end - 1));
    if (names.empty()) return std::string(line);
    // A line of tags alone finds npos here, which min turns into the whole rest.
    line.remove_prefix(std::min(line.find_first_not_of(" :"), line.size()));
    return Format("{0}: \"{1}\"", Strings::Join(names, ", "), line);
}

}  // namespace gh::ChatText
