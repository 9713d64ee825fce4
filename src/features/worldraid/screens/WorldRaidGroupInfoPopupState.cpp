#include "features/worldraid/screens/WorldRaidGroupInfoPopupState.h"

#include "features/social/AmbrelUserDB.h"
#include "features/social/VillageVisit.h"
#include "features/worldraid/screens/RaidRankRows.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<WorldRaidGroupInfoPopupState> registered("WorldRaid/Popup_WorldRaidGroupInfo");

}  // namespace

void WorldRaidGroupInfoPopupState::Start() {
    auto& list = Records<WorldRaidGroupMemberListItem>("MemberList");
    list.OnTap("04Button", [](const auto& member) { VillageVisit::Go(member); });
    list.Show(given);
    Observe(AmbrelUserDB::Instance());
}

// Photos have come.
void WorldRaidGroupInfoPopupState::UpdateAmbrelUserDB() {
    Records<WorldRaidGroupMemberListItem>("MemberList").Refresh();
}

}  // namespace gh
