/*
 * Packs parties into a request as ids, and reads the guild battle members out of the answer.
 */
#include "features/parties/requests/QFReqPartyListSetting.h"

#include "features/guild/GuildDataManager.h"
#include "features/parties/Party.h"

namespace gh {

void QFReqPartyListSetting::MakePacket(JSONObject& json, const std::vector<const Party*>& parties) {
    JSONObject& list = json.AddField("party", JSONObject::Array());
    for (const Party* party : parties) {
        // A null party is skipped, so "party" can hold fewer entries than the vector, or stay an
        // empty array.
        if (!party) continue;
        auto members = JSONObject::Array();
        for (const PartySlot& slot : party->partySlotList) members.Add(slot.unit_id);
        list.Add(JSONObject::Object({{"partyid", party->rsc_id},
                                     {"member", members},
                                     {"frd_idx", party->friend_slot},
                                     {"pet_id", party->pet_id}}));
    }
}

void QFReqPartyListSetting::ReceivePacket(JSONRef json, QFNetResult&) {
    // For a player without a guild the answer is ignored and the stored guild battle members stay
    // as they were.
    if (GuildDataManager::myGuildInfo().userInfo.JoinState() == GuildState::GUILD_JOIN_STATE::NONE) return;
    GuildDataManager::guildBattleInfo().guild_my_info.guild_battle_member.SetJsonToData(json, "guild_battle_member");
}

}  // namespace gh
