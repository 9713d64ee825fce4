#include "features/chat/ChatText.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/Utf.h"

namespace gh::ChatText {

std::string Shortened(std::string_view text) {
    constexpr std::string_view kMore = "...";
    const auto limit = static_cast<size_t>(std::max(Game::RSC().general->limit_letter_chat, 0));
    if (Utf::Length(text) <= limit) return std::string(text);
    return Utf::Left(text, limit - std::min(limit, kMore.size())).append(kMore);
}

}  // namespace gh::ChatText
