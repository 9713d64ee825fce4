/*
 * Holds both sides of a practice battle against a guild mate. OnBattle picks the mate, and
 * SetJsonToData then builds that mate's defence from the reply, so the order matters. The player's
 * own attack parties are separate: they are read from the user data on first use, cleared of
 * heroes who are gone, and written back as JSON.
 */
#include "features/guildbattle/GuildVirtualBattleData.h"

#include <algorithm>
#include <string>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/costumes/CostumeDB.h"
#include "features/guild/GuildDataManager.h"
#include "features/heroes/UnitManager.h"
#include "features/pets/QFPetManager.h"
#include "net/replies/Reading.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {

void GuildVirtualBattleData::Init() {
    *this = {};
}

// --- The opponent

bool GuildVirtualBattleData::OnBattle(int64_t userId) {
    if (userId <= 0) return false;
    const auto& mates = GuildDataManager::myGuildInfo().MemberList;
    const auto mate = std::ranges::find(mates, userId, [](const auto& member) { return member->userid; });
    // The mate is remembered even if the result is false because the party is not ready; an id
    // that is not in the guild clears the previous one.
    enemyMemberInfo = mate == mates.end() ? nullptr : *mate;
    return enemyMemberInfo && enemyMemberInfo->guild_battle_party_ok == 1;
}

void GuildVirtualBattleData::SetJsonToData(JSONRef json) {
    enemyDeckInfo.reset();
    artifact.Clear();
    const JSONRef waves = json["battle_enemy"];
    // ReadDefence dereferences enemyMemberInfo, so without a mate the deck stays empty.
    if (!enemyMemberInfo || waves.IsNull()) return;

    enemyDeckInfo.emplace();
    // Must come before the waves, since ReadDefence looks up their pets by id in this DB.
    Game::petManager().EnemyPetDB.SetJsonToData(json, "battle_enemy_pet_list");
    // The index of a wave becomes its deck type; waves beyond kParties are ignored.
    for (int32_t wave = 0; wave < std::min(waves.Count(), kParties); ++wave)
        ReadDefence(waves[wave], GuildBattleDefenceDeckInfoData::Type{wave});
    for (const JSONRef entry : CommonPacket::Elements(json["battle_enemy_artifact"]))
        artifact.SetCurrentArtifactLevel(entry["artifact_id"].Enum<ArtifactInfo::Type>(),
                                         entry["artifact_level"].Int32());
}

void GuildVirtualBattleData::ReadDefence(JSONRef json, GuildBattleDefenceDeckInfoData::Type type) {
    // The mate's costumes go into a DB of their own, filled before the heroes are read because
    // that step uses it.
    CostumeDB costumes;
    costumes.Init();
    costumes.SetJsonToData(json);
    const auto heroes = User::ReadHeroesApart(json, "unit_state_list", "{0}_list", &costumes);
    GuildBattleDefenceDeckInfoData::Slots slots;
    for (const JSONRef place : CommonPacket::Elements(json["unit_info_list"])) {
        SimplePartySlot& slot = slots.emplace_back();
        slot.user_id = enemyMemberInfo->userid;
        slot.unit_id = place["unit_id"].Int64();
        slot.unit_position = place["pos"].Int32();
        slot.SetUnit(heroes[slot.unit_id]);
    }
    enemyDeckInfo->SetSimplePartySlotList(type, std::move(slots));
    SimplePetSlot pet;
    pet.SetPet(Game::petManager().EnemyPetDB.GetQFPetInstanceById(json["battle_pet_id"].Int64()));
    enemyDeckInfo->SetSimplePet(type, std::move(pet));
}

// --- The player's parties

Party& GuildVirtualBattleData::GetVirtualBattleDeck(QFGuild::ATTACK_TYPE type) {
    // Loads once; Init resets the flag along with the rest, so the next call reads the saved text
    // again.
    if (!isLoaded_) LoadVirtualBattleDeck();
    Party& party = virtualBattleDeck.at(static_cast<size_t>(type));
    bool isChanged = false;
    for (PartySlot& slot : party.partySlotList) {
        // Empty slots are skipped. Only the requested party is checked, though a change saves all
        // of them.
        if (slot.unit_id <= 0 || UnitManager::IsExist(slot.unit_id, UserStat::MyStat().Userid)) continue;
        slot = {};
        isChanged = true;
    }
    if (isChanged) SaveVirtualBattleDeck();
    return party;
}

void GuildVirtualBattleData::LoadVirtualBattleDeck() {
    isLoaded_ = true;
    const JSONObject saved = JSONObject::Parse(UserDataManager::CurrentUserData()->guild_virtual_battle_json());
    // Parties are reset first, so one without a saved entry ends up with its initial slots.
    for (size_t type = 0; Party & party : virtualBattleDeck) {
        party = {};
        party.InitSlots();
        size_t position = 0;
        for (const JSONRef entry : CommonPacket::Elements(saved[std::to_string(type++)])) {
            // The pet has an entry of its own in the list. Entries without a pet_id keep the value
            // read so far.
            party.pet_id = entry["pet_id"].Int64Or(party.pet_id);
            // Skips instead of stopping, because the pet's entry comes after the heroes. From
            // unit_id 7, unit_id 0 and pet_id 9, the first two fill slots 0 and 1, and the last
            // takes no slot.
            if (!entry.HasField("unit_id") || position == party.partySlotList.size()) continue;
            PartySlot& slot = party.partySlotList[position++];
            slot.unit_id = std::max<int64_t>(entry["unit_id"].Int64(), 0);
            slot.rsc_id = slot.unit_id > 0 ? entry["rsc_id"].Int32() : 0;
        }
    }
}

void GuildVirtualBattleData::SaveVirtualBattleDeck() const {
    auto parties = JSONObject::Object();
    for (size_t type = 0; const Party& party : virtualBattleDeck) {
        JSONObject& list = parties.AddField(std::to_string(type++), JSONObject::Array());
        // Empty slots are written too, with unit_id 0: an entry's place in the list is the only
        // record of its position.
        for (const PartySlot& slot : party.partySlotList) {
            const auto hero = slot.GetUnit();
            list.Add(JSONObject::Object({{"unit_id", slot.unit_id}, {"rsc_id", hero ? hero->rsc_id : 0}}));
        }
        list.Add(JSONObject::Object({{"pet_id", party.pet_id}}));
    }
    UserDataManager::CurrentUserData()->guild_virtual_battle_json.Set(parties.Print());
}

bool GuildVirtualBattleData::IsInVirtualBattleParty(const QFUnitInstance* hero) const {
    // Searches the parties of every attack type as they are in memory and loads nothing. The id
    // must be above 0, as 0 marks an empty slot.
    return hero && hero->id > 0 &&
           std::ranges::any_of(virtualBattleDeck, [hero](const Party& party) { return party.IsExist(hero->id); });
}

}  // namespace gh
