/*
 * Writes a player's photo, name, level and server into the 01UserInfo part of a row, which must
 * already have those parts.
 */
#include "features/social/screens/PlayerLine.h"

#include "battle/loop/HudObjects.h"
#include "features/social/PlayerPhoto.h"
#include "features/social/User.h"
#include "net/QFServerManager.h"
#include "ui/ScreenPart.h"

namespace gh {

void PlayerLine::Show(const ScreenPart& row, User& player, std::string_view levelPrefix) {
    PlayerPhoto::Show(row.Find("01UserInfo"), player.GetSocialInfo());
    row.SetText("01UserInfo/Text_ID", player.username);
    // Level 0 gives an empty text, so a player not yet known does not appear as level 0.
    row.SetText("01UserInfo/Text_Level", player.user_level == 0 ? "" : Hud::LevelText(levelPrefix, player.UserLevel()));
    row.SetText("01UserInfo/Text_Server",
                QFServerManager::GetGuildServerNameByGSServerType(static_cast<GS_SEVER_TYPE>(player.server_id)));
}

}  // namespace gh
