/*
 * Names the current party's friend and that friend's hero to the server, then writes the hero from
 * the reply into the friend's entry and adds it to the party. Both halves look the friend up by
 * the party's friend_userid, so the party must not change in between.
 */
#include "battle/setup/requests/QFReqBattleFriendSelect.h"

#include "features/parties/PartyDB.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "features/social/UserDB.h"
#include "net/replies/GoodsState.h"

namespace gh {

void QFReqBattleFriendSelect::MakePacket(JSONObject& json, int32_t stageId) {
    const auto lender = QFSocial::Instance().getByUID(PartyDB::Instance().partySet.CurParty().friend_userid);
    json.AddField("stage_id", stageId);
    // A friend who cannot be found is sent as 0, for the user and the unit alike.
    json.AddField("friend_user_id", lender ? lender->userid : 0);
    json.AddField("friend_unit_id", lender ? lender->representer.unit_id : 0);
}

void QFReqBattleFriendSelect::ReceivePacket(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);
    PartySet& parties = PartyDB::Instance().partySet;
    Party& party = parties.CurParty();
    const auto lender = QFSocial::Instance().getByUID(party.friend_userid);
    // The friend can have gone from the list since the request was made. The helper then leaves
    // the party and the friend list is marked for an update.
    if (!lender) {
        party.ExcludeHelperUI();
        UserDB::Instance().SetNeedUpdate(UserDB::SubDB::FriendList);
        return;
    }
    lender->SetGearByJSON(json);
    lender->SetUnitByJson(json["unit"], true);
    // The id is taken from the representer, so the hero in the reply has to be read first.
    party.IncludeHelperUI(lender->representer.unit_id);
    parties.BackupToPreviousPartyList(parties.currentType);  // The party screen drops whoever is not in it.
}

}  // namespace gh
