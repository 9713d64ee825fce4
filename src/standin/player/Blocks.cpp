#include "standin/player/Blocks.h"

#include <string>
#include <utility>

#include "standin/player/ServerClock.h"

namespace gh::StandIn {
namespace {

constexpr int32_t kFirstSkillOption = 100, kSecondSkillOption = 101;

constexpr std::pair<std::string_view, GoodsType> kGrowthTimes[] = {
    {"last_energy_update_time", ACTION_POINT},
    {"last_bp_update_time", BATTLE_POINT},
    {"last_auto_start_update_time", AUTO_PLAY},
    {"last_fp_update_time", FARMING_POINT},
};

// Flags travel as numbers.
int32_t Bit(bool flag) {
    return flag ? 1 : 0;
}

// "option1", "option2" ...
void AddBonuses(JSONObject& block, const std::string& stem, const std::vector<Bonus>& bonuses) {
    for (int number = 1; const Bonus& bonus : bonuses) block.AddField(stem + std::to_string(number++), ToJSON(bonus));
}

void AddDate(JSONObject& block, std::string_view key, int64_t time) {
    if (time != 0) block.AddField(key, DateText(time));
}

}  // namespace

// clang-format off
JSONObject Block(const Player& player, const OwnedHero& hero) {
    auto block = JSONObject::Object({
        {"unit_id", hero.id}, {"unit_rsc_id", hero.rsc_id}, {"quality_now", hero.quality},
        {"exp", hero.exp}, {"level_now", hero.level}, {"level_max", player.MaxLevel(hero)},
        {"powerup_lv", hero.powerup}, {"powerup_bonus_rate", hero.powerup_bonus_rate}, {"breakout_cnt", hero.breakouts},
        {"awaken", Bit(hero.advanced)}, {"bless", hero.bless}, {"bless_active", hero.bless_active},
        {"missing_lock", Bit(hero.locked)}, {"working_state", hero.working_state},
        {"extra_option1_type", kFirstSkillOption}, {"extra_option1_capacity", hero.skill1_rate},
        {"extra_option2_type", kSecondSkillOption}, {"extra_option2_capacity", hero.skill2_rate},
        {"atk_mount_state", Bit(hero.weapon)}, {"atk_equipment_id", hero.weapon},
        {"def_mount_state", Bit(hero.armor)}, {"def_equipment_id", hero.armor},
        {"acc_mount_state", Bit(hero.accessory)}, {"acc_equipment_id", hero.accessory},
        {"card_mount_state", Bit(hero.card)}, {"card_id", hero.card}, {"costume_id", hero.costume},
        {"rune_space1_state", 1}, {"rune_space1_id", hero.rune1},
        {"rune_space2_state", Bit(hero.rune2_open)}, {"rune_space2_id", hero.rune2},
        {"rune_space2_condition", hero.rune2_conditions}});
    AddDate(block, "date_secret_cooltime", hero.secret_cooltime);
    return block;
}

JSONObject Block(const Player&, const OwnedEquipment& piece) {
    auto block = JSONObject::Object({
        {"equipment_id", piece.id}, {"equipment_rsc_id", piece.rsc_id}, {"equipment_powerup_level", piece.powerup},
        {"equipment_transcend", piece.transcends}, {"equipment_missing_lock", Bit(piece.locked)},
        {"base", ToJSON(piece.base)}, {"equipment_socket_count", piece.sockets.size()}});
    AddBonuses(block, "option", piece.options);
    AddBonuses(block, "extra_option", piece.extra_options);
    AddBonuses(block, "copy_option", piece.transcend_options);
    for (int number = 1; const auto& [shape, jewel] : piece.sockets) {
        block.AddField("socket" + std::to_string(number++),
                       JSONObject::Object({{"mount_state", Bit(jewel)}, {"jewel_shape", shape}, {"jewel_id", jewel}}));
    }
    return block;
}

JSONObject Block(const Player&, const OwnedJewel& jewel) {
    return JSONObject::Object({
        {"jewel_id", jewel.id}, {"jewel_rsc_id", jewel.rsc_id}, {"jewel_powerup_level", jewel.level},
        {"jewel_extend_skill", jewel.legend_skill}, {"jewel_option1", ToJSON(jewel.option)}});
}

JSONObject Block(const Player& player, const OwnedRune& rune) {
    return JSONObject::Object({
        {"rune_id", rune.id}, {"rune_rsc_id", rune.rsc_id}, {"user_id", player.user_id}, {"rune_quality", rune.rarity},
        {"rune_powerup_level", rune.level}, {"rune_experience", rune.exp},
        {"rune_mount_state", Bit(player.WearerOf(rune.id))}, {"rune_missing_lock", Bit(rune.locked)},
        {"blessing1", ToJSON(rune.blessing)}, {"curse1", ToJSON(rune.curse)}});
}

JSONObject Block(const Player& player, const OwnedCard& card) {
    auto block = JSONObject::Object({
        {"card_id", card.id}, {"user_id", player.user_id}, {"unit_rsc_id", card.rsc_id}, {"rarity", card.rarity},
        {"awakened_skill", card.skill}, {"mount_state", Bit(player.WearerOf(card.id))},
        {"missing_lock", Bit(card.locked)},
        {"repair_card_fragment", card.repair_fragments}, {"repair_card_kit", card.repair_kits}});
    AddBonuses(block, "option", card.options);
    AddDate(block, "date_work_start", card.work_start);
    AddDate(block, "date_work_finish", card.work_finish);
    return block;
}

JSONObject Block(const Player&, const OwnedPet& pet) {
    auto block = JSONObject::Object({
        {"pet_id", pet.id}, {"pet_rsc_id", pet.rsc_id}, {"level", pet.level}, {"experience", pet.exp},
        {"exceed_count", pet.exceeds}});
    AddDate(block, "date_secret_cooltime", pet.secret_cooltime);
    return block;
}

JSONObject UserBlock(const Player& player) {
    const OwnedHero* representative = player.heroes.Find(player.representative);
    return JSONObject::Object({
        {"user_id", player.user_id}, {"nickname", player.nickname}, {"user_exp", player.exp}, {"level", player.Level()},
        {"appstore_review", Bit(player.reviewed)}, {"reset_time", DateText(player.last_reset)},
        {"cur_unit_total_slot", player.slots.heroes}, {"cur_equipment_total_slot", player.slots.equipment},
        {"cur_jewel_total_slot", player.slots.jewels}, {"cur_rune_total_slot", player.slots.runes},
        {"cur_card_total_slot", player.slots.cards}, {"cur_frd_total_slot", player.slots.friends},
        {"jewel_alchemy_bonus_rate", player.alchemy_bonus_rate},
        {"boss_unit", representative ? Block(player, *representative) : JSONObject::Object()}});
}
// clang-format on

JSONObject Block(const Player&, const OwnedCostume& costume) {
    return JSONObject::Object({{"costume_id", costume.id}, {"costume_rsc_id", costume.rsc_id}});
}

JSONObject Block(const Player&, const OwnedTicket& ticket) {
    return JSONObject::Object(
        {{"ticket_id", ticket.id}, {"ticket_type", ticket.type}, {"ticket_rsc_id", ticket.rsc_id}});
}

JSONObject HeroesBlock(const Player& owner, std::span<const int64_t> heroIds) {
    auto block = JSONObject::Object();
    for (const std::string_view list :
         {"unit_list", "equipment_list", "jewel_list", "rune_list", "card_list", "costume_list"})
        block.AddField(list, JSONObject::Array());
    const auto add = [&](std::string_view list, const auto& things, int64_t id) {
        const auto* thing = things.Find(id);
        if (thing) block.GetField(list)->Add(Block(owner, *thing));
        return thing;
    };
    for (const int64_t id : heroIds) {
        const OwnedHero& hero = owner.heroes.At(id);
        add("unit_list", owner.heroes, id);
        for (const int64_t pieceId : {hero.weapon, hero.armor, hero.accessory}) {
            const OwnedEquipment* piece = add("equipment_list", owner.equipment, pieceId);
            if (!piece) continue;
            for (const JewelSocket& socket : piece->sockets) add("jewel_list", owner.jewels, socket.jewel);
        }
        for (const int64_t runeId : {hero.rune1, hero.rune2}) add("rune_list", owner.runes, runeId);
        add("card_list", owner.cards, hero.card);
        add("costume_list", owner.costumes, hero.costume);
    }
    return block;
}

JSONObject PartyLooksBlock(const Player& owner, int32_t partyId) {
    auto heroes = JSONObject::Array();
    const auto party = owner.parties.find(partyId);
    if (party == owner.parties.end()) return heroes;
    for (int32_t position = 1; const int64_t id : party->second.members) {
        const int32_t place = position++;
        const OwnedHero* hero = owner.heroes.Find(id);
        if (!hero) continue;
        const OwnedCostume* costume = owner.costumes.Find(hero->costume);
        heroes.Add(JSONObject::Object({{"user_id", owner.user_id},
                                       {"unit_position", place},
                                       {"unit_rsc_id", hero->rsc_id},
                                       {"unit_quality", hero->quality},
                                       {"unit_level", hero->level},
                                       {"unit_awaken", hero->advanced ? 1 : 0},
                                       {"unit_powerup_level", hero->powerup},
                                       {"unit_bless", hero->bless},
                                       {"unit_bless_active", hero->bless_active},
                                       {"costume_rsc_id", costume ? costume->rsc_id : 0}}));
    }
    return heroes;
}

JSONObject IdListBlock(std::string_view key, std::span<const int64_t> ids) {
    auto list = JSONObject::Array();
    for (const int64_t id : ids) list.Add(JSONObject::Object({{key, id}}));
    return list;
}

// The stand-in does not tell bought crystals from free ones, and nothing pays in stars.
JSONObject GoodsStateBlock(const Player& player) {
    auto block = JSONObject::Object({{"crystal_cash", 0}, {"star", 0}});
    for (const Currency& currency : Currency::All()) block.AddField(currency.key, player.Amount(currency.type));
    for (const auto& [key, type] : kGrowthTimes)
        block.AddField(key, DateText(player.growing_since.at(std::string(Currency::Of(type)->key))));
    return block;
}

JSONObject ResourceStateBlock(const Player& player) {
    auto list = JSONObject::Array();
    for (const Goods& stock : player.stocks) {
        if (IsFragment(stock.type) || stock.type == ADVANCES_SOUL) continue;
        list.Add(JSONObject::Object({{"goods_type", stock.type}, {"rsc_id", stock.rsc_id}, {"count", stock.amount}}));
    }
    return list;
}

JSONObject SoulsBlock(const Player& player) {
    auto list = JSONObject::Array();
    for (const Goods& stock : player.stocks) {
        if (stock.type == ADVANCES_SOUL)
            list.Add(JSONObject::Object({{"rsc_id", stock.rsc_id}, {"count", stock.amount}}));
    }
    return list;
}

JSONObject ArtifactsBlock(const Player& player) {
    auto list = JSONObject::Array();
    for (const auto& [type, level] : player.artifacts)
        list.Add(JSONObject::Object({{"artifact_id", type}, {"artifact_level", level}}));
    return list;
}

JSONObject BoostersBlock(const Player& player) {
    auto list = JSONObject::Array();
    for (const auto& [type, booster] : player.boosters) {
        list.Add(JSONObject::Object({{"booster_type", type},
                                     {"booster_size", booster.tenths},
                                     {"booster_finish_time", DateText(booster.finish)}}));
    }
    return list;
}

JSONObject FragmentBlock(const Goods& fragments) {
    return JSONObject::Object({{"fragment_type", fragments.type},
                               {"fragment_rsc_id", fragments.rsc_id},
                               {"fragment_count", fragments.amount}});
}

JSONObject PartyBlock(int32_t partyId, const SavedParty& party) {
    return JSONObject::Object({{"partyid", partyId}, {"member", party.members}, {"pet_id", party.pet}});
}

}  // namespace gh::StandIn
