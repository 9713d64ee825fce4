#include "ui/PostableText.h"

#include "app/Game.h"
#include "core/UtilText.h"
#include "engine/text/Strings.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {

std::string PostableText(std::string_view typed, int32_t mostBytes, std::string_view tooLongKey) {
    std::string text(Strings::Trim(typed));
    if (UIDynamicLabel::IsUnSupportCharacter(text)) {
        GameUI::ToastPopupMessegeWithTextID("Common_InculdeUnsupportedCharacter");
        text = UIDynamicLabel::ReplaceUnSupportCharacter(text, "?");
    }
    if (Util::GetUnicodeStringLength(text) > mostBytes) {
        GameUI::ToastPopupMessege(LocalizedText::Get(tooLongKey, mostBytes / 2));
        text = Util::GetStringWithinUnicodeLength(text, mostBytes);
    }
    return Game::GetFilteredStringWithChatProhibitedWord(text);
}

}  // namespace gh
