#include "features/worldraid/screens/RaidRankRows.h"

#include "features/social/UserDB.h"
#include "features/worldraid/WorldRaidRankInfoDB.h"
#include "player/UserStat.h"

namespace gh {

// Nobody has a medal for the place that all share before the first battle.
void WorldRaidGroupRankListItem::Show(const std::shared_ptr<WorldRaidGroupMember>& member) const {
    ShowStanding(*member, member->score, "LV.", /*mayHaveMedal=*/member->score > 0);
}

void WorldRaidRankListItem::Show(const std::shared_ptr<WorldRaidRankData>& group) const {
    User best;
    best.username = LocalizedText::Get("WorldRaidRankListItem_GroupName", group->groupName);
    best.platform_uid = group->groupPlatformUid;
    best.rankerInfo.rank = group->rank;
    ShowStanding(best, group->groupScore);
    SetText("01UserInfo/Text_Server", "");  // Its members come from several.
}

void WorldRaidGroupMemberListItem::Show(const std::shared_ptr<WorldRaidGroupMember>& member) const {
    WorldRaidGroupRankListItem::Show(member);
    SetActive("04Button", member->server_id == UserDB::MyServerId() && member->userid != UserStat::MyStat().Userid);
}

}  // namespace gh
