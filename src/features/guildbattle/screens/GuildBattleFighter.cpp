/*
 * Draws one player onto a part of a screen. Show combines photo, name, level and rank icon, while
 * ShowPhoto and LevelText also serve callers that have only that piece.
 */
#include "features/guildbattle/screens/GuildBattleFighter.h"

#include "features/arena/ArenaRankIcon.h"
#include "features/social/AmbrelUserDB.h"
#include "features/social/PlayerPhoto.h"
#include "lobby/VillageRules.h"
#include "net/QFServerManager.h"
#include "ui/ScreenPart.h"

namespace gh {

std::string GuildBattleFighter::LevelText(int32_t level) {
    return VillageRules::LevelText(level, QFServerManager::IsChinaServerAndLanguage());
}

// Guests have none.
void GuildBattleFighter::ShowPhoto(const ScreenPart& place, int64_t platformId) {
    AmbrelUserDB& profiles = AmbrelUserDB::Instance();
    // Ids of 0 or less and those above GUEST_START_UID fail before the database is searched.
    // GetUserInfo runs only for an id it contains.
    const bool isKnown = platformId > 0 && platformId <= SocialInfo::GUEST_START_UID && profiles.Contains(platformId);
    PlayerPhoto::Show(place.RootObj(), isKnown ? &profiles.GetUserInfo(platformId) : nullptr);
}

void GuildBattleFighter::Show(const ScreenPart& place) const {
    ShowPhoto(place, platformId);
    place.SetText("Text_UserID", name);
    place.SetText("Text_UserLevel", LevelText(level));
    ArenaRankIcon::CreateArenaRankIcon(place.Find("RankIcon"), grade, 1, raidWinner);
}

}  // namespace gh
