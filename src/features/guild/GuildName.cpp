/*
 * Checks a guild name and tells the player about the first rule that it breaks. CheckGuildName
 * tests the lengths first and shows a toast for them, then WhyUnfit looks at the content and its
 * reason opens a popup.
 */
#include "features/guild/GuildName.h"

#include "app/Game.h"
#include "core/UtilText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/Utf.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

// Returns the text ID of the first objection, or an empty view if there is none.
std::string_view WhyUnfit(std::string_view name) {
    if (GameUI::IsContainUnsupportedCharacterEx(name)) return "Common_InculdeUnsupportedCharacter";
    if (Game::hasNickProhibitedWord(name)) return "Common_HasProhibitedWord";
    if (Util::IsContainSpecialChar(name)) return "Common_ContainSpecialChar";
    return {};
}

}  // namespace

// Korean, Japanese and Chinese characters count twice.
GuildNameFault CheckGuildName(std::string_view name) {
    const GeneralProtocol& general = *Game::RSC().general;
    // The minimum counts characters, the maximum counts width. With limits of 4 and 12, a name
    // needs 2 characters and may have 12 narrow or 6 wide ones.
    const int32_t shortest = general.guild_limit_byte_min_name / 2, widest = general.guild_limit_byte_max_name;
    if (static_cast<int32_t>(Utf::Length(name)) < shortest) {
        GameUI::ToastPopupMessege(LocalizedText::Get("Common_GuildNameMinimumLengthFixed", shortest));
        return GuildNameFault::TooShort;
    }
    if (Util::GetByteCountByLanguageCode(name) > widest) {
        GameUI::ToastPopupMessege(LocalizedText::Get("Common_GuildNameMaxLengthFixed", shortest, widest / 2, widest));
        return GuildNameFault::Unfit;
    }
    const std::string_view reason = WhyUnfit(name);
    if (reason.empty()) return GuildNameFault::None;
    GameUI::OpenMessagePopupWithTextID("Common_Notice", reason);
    return GuildNameFault::Unfit;
}

}  // namespace gh
