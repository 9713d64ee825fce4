/*
 * Writes the player's own parties as waves of enemies in JSON. AsWave walks the slots of a party,
 * AddHero writes a hero and passes on the worn pieces, and AddPiece writes a piece and passes on
 * its jewels. The lists of heroes, pieces and jewels lie side by side in the wave rather than
 * inside each other, and ids tie them together: a hero names its pieces, a piece its jewels.
 */
#include "cheat/OwnDecks.h"

#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/parties/Party.h"
#include "player/UserStat.h"

namespace gh::OwnDecks {
namespace {

constexpr int32_t kLine = 3;

struct Wave {
    JSONObject places = JSONObject::Array(), heroes = JSONObject::Array(), equipment = JSONObject::Array(),
               jewels = JSONObject::Array();
};

// The chat's record of a piece tells nothing of its jewels and its transcendence.
void AddPiece(const QFEquipmentInstance& piece, Wave& wave) {
    JSONObject& json = wave.equipment.Add(piece.GetJSONForChatData());
    json.AddField("equipment_transcend", piece.transcend_count);
    json.AddField("equipment_mission_lock", piece.isLock ? 1 : 0);
    json.AddField("user_id", UserStat::MyStat().Userid);
    for (int32_t index = 0; index < piece.SocketCount(); ++index) {
        const auto jewel = piece.GetJewel(index);
        if (!jewel) continue;
        // Sockets are numbered from 1, and an empty one is skipped without closing the gap: jewels
        // at 0 and 2 give socket1 and socket3.
        json.SetField(Format("socket{0}", index + 1),
                      JSONObject::Object({{"mount_state", Socket::SOCKET_STATE::EQUIPPED},
                                          {"jewel_shape", piece.GetSocketShape(index)},
                                          {"jewel_id", jewel->id}}));
        wave.jewels.Add(jewel->GetJSONForChatData()).AddField("user_id", UserStat::MyStat().Userid);
    }
}

void AddHero(const QFUnitInstance& hero, Wave& wave) {
    // This reference into heroes is used until the end of the method, so nothing called from here
    // may add to that list. AddPiece adds to equipment and jewels only.
    JSONObject& json = wave.heroes.Add(hero.GetJSONForChatData());
    const std::pair<std::string_view, int64_t> values[] = {{"unit_id", hero.id},
                                                           {"user_id", UserStat::MyStat().Userid},
                                                           {"unit_rsc_id", hero.rsc_id},
                                                           {"exp", hero.exp},
                                                           {"quality_now", hero.quality_now},
                                                           {"level_now", hero.lv},
                                                           {"level_max", hero.max_lv},
                                                           {"powerup_lv", hero.powerup_lv},
                                                           {"powerup_bonus_rate", 0},
                                                           {"breakout_cnt", hero.Breakout_Cnt()},
                                                           {"awaken", hero.IsAdvanced()},
                                                           {"missing_lock", hero.isLock},
                                                           {"working_state", static_cast<int64_t>(hero.working_state)}};
    for (const auto& [key, value] : values) json.AddField(key, value);

    // Must stand in the order of WornPieces, because one index picks both the key and the piece.
    constexpr std::string_view kSlots[] = {"atk", "def", "acc"};
    const auto pieces = hero.WornPieces();
    for (size_t slot = 0; slot < std::size(kSlots); ++slot) {
        // Both keys are written for an empty slot too, each as 0.
        json.AddField(Format("{0}_mount_state", kSlots[slot]), pieces[slot] ? 1 : 0);
        json.AddField(Format("{0}_equipment_id", kSlots[slot]), pieces[slot] ? pieces[slot]->id : 0);
        if (pieces[slot]) AddPiece(*pieces[slot], wave);
    }
}

JSONObject AsWave(const Party& party) {
    Wave wave;
    for (int32_t index = 0; index < std::ssize(party.partySlotList); ++index) {
        const auto hero = party.partySlotList[index].GetUnit();
        // An empty place is left out, but index still counts it, so the others keep their
        // positions.
        if (!hero) continue;
        wave.places.Add(JSONObject::Object({{"unit_id", hero->id},
                                            {"size", 1},
                                            {"pos", GetUnitInversePos(index)},
                                            {"bonus_type", 0},
                                            {"bonus_num", 0}}));
        AddHero(*hero, wave);
    }
    return JSONObject::Object({{"wave_id", 1},
                               {"name", "enemy"},
                               {"unit_info_list", wave.places},
                               {"unit_state_list", wave.heroes},
                               {"equipment_list", wave.equipment},
                               {"jewel_list", wave.jewels}});
}

}  // namespace

int32_t GetUnitInversePos(int32_t index) {
    // Outside the party nothing is mirrored, only counted from 1: the formula below would give a
    // line that does not exist.
    if (index < 0 || index >= Party::party_slot_max) return index + 1;
    const int32_t line = kLine - 1 - index / kLine;
    return line * kLine + index % kLine + 1;
}

JSONObject AsWaves(std::span<const Party> parties) {
    // No parties give an empty array. A party without heroes still gives a wave, whose lists are
    // empty.
    auto waves = JSONObject::Array();
    for (const Party& party : parties) waves.Add(AsWave(party));
    return waves;
}

}  // namespace gh::OwnDecks
