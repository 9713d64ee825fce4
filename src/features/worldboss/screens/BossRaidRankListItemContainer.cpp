/*
 * Fills one row of a world boss ranking with the place, player, score and photo.
 */
#include "features/worldboss/screens/BossRaidRankListItemContainer.h"

#include "battle/loop/HudObjects.h"
#include "features/social/PlayerPhoto.h"
#include "features/worldboss/BossRaidUserInfo.h"
#include "player/UserStat.h"

namespace gh {

void BossRaidRankListItemContainer::Show(const std::shared_ptr<BossRaidUserInfo>& ranker) const {
    constexpr int32_t kMedals = 3;
    const int32_t rank = ranker->Rank();
    // Each medal is set on or off, so a reused row keeps none from before. Rank 2 shows NO2 alone;
    // rank 4 shows no medal but its number; rank 0 shows neither.
    for (int32_t place = 1; place <= kMedals; ++place) SetActive(Format("02Top3/NO{0}", place), rank == place);
    SetActive("03Rank", rank > kMedals);
    SetText("03Rank/Text_Rank", std::to_string(rank));
    SetText("01UserInfo/Text_ID", ranker->username);
    SetText("01UserInfo/Text_Level", Hud::LevelText("LV.", ranker->UserLevel()));
    SetTextById("01UserInfo/Text_BossRaidPoint_Number", "Common_ScoreFormat", ranker->score);
    PlayerPhoto::Show(Find("01UserInfo"), ranker->Avatar_Url(), ranker->platform_uid);
    // The button is hidden on the player's own row.
    SetActive("04Button", ranker->userid != UserStat::MyStat().Userid);
}

}  // namespace gh
