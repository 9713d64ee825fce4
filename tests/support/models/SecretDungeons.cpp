/*
 * Tells the player's own part in the secret dungeons and, in a second model, in the event ones.
 * TellParts does the work for both and adds to the object it is given, so several lists can go
 * into one model.
 */
#include "features/secret/EventSecretDungeonInfo.h"
#include "features/secret/SecretDB.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

// Others attack at any time, so only the player's own part can be compared.
void TellParts(JSONObject& told, const auto& dungeons) {
    // The player's record is dereferenced before any check, so each dungeon in these lists must
    // have one.
    for (const auto& dungeon : dungeons) {
        const SecretDungeonUserInfo& player = *dungeon->myInfo;
        // A dungeon not yet attacked is left out, and its party is not touched.
        if (player.AttackCount() == 0) continue;
        auto heroes = JSONObject::Array();
        for (const PartySlot& slot : player.DungeonParty()->partySlotList) heroes.Add(slot.unit_id);
        AddThing(told, dungeon->stage_id,
                 JSONObject::Object({{"boss", dungeon->boss_rsc_id},
                                     {"attacks", player.AttackCount()},
                                     {"damage", player.Damage()},
                                     {"rewarded", player.Rewarded()},
                                     {"heroes", heroes},
                                     {"pet", player.DungeonParty()->pet_id}}));
    }
}

// Both lists fill one object keyed by stage id, the player's own list first.
const ClientModel secretDungeons("secret dungeons", [] {
    auto told = JSONObject::Object();
    TellParts(told, SecretDB::Instance().myStageList);
    TellParts(told, SecretDB::Instance().stageList);
    return told;
});
const ClientModel secretEvents("secret events", [] {
    auto told = JSONObject::Object();
    TellParts(told, SecretDB::Instance().eventStageList);
    return told;
});

}  // namespace
}  // namespace gh
