// What the workshop does with equipment: powering up, transcending, extracting, and making it from cores.

#include <algorithm>
#include <map>
#include <vector>

#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/TicketRows.h"
#include "standin/player/Draws.h"
#include "standin/rules/Gear.h"
#include "standin/rules/UsageLimits.h"

namespace gh::StandIn {
namespace {
namespace workshop {

constexpr int32_t kMostSockets = 4, kMostOptions = 2, kMostCopies = 2;

const Equipment& RowOf(const Player& player, const OwnedEquipment& piece) {
    return player.tables.equipment->dic.At(piece.rsc_id);
}

bool HoldsJewel(const OwnedEquipment& piece) {
    return std::ranges::any_of(piece.sockets, [](const JewelSocket& socket) { return socket.jewel != 0; });
}

// --- Power-up

// From an odd level up to 11 a success also brings a socket or an option, or raises one that is there.
void Raise(Player& player, OwnedEquipment& piece) {
    constexpr int32_t kLastWithBonus = 11;
    const int32_t from = piece.powerup++;
    if (from % 2 == 0 || from > kLastWithBonus) return;

    std::vector<void (*)(Player&, OwnedEquipment&)> bonuses;
    if (std::ssize(piece.sockets) < kMostSockets) bonuses.push_back(AddSocket);
    if (std::ssize(piece.options) < kMostOptions) bonuses.push_back(AddOption);
    if (!piece.options.empty()) {
        bonuses.push_back([](Player& owner, OwnedEquipment& grown) {
            grown.options.at(owner.Roll(std::ssize(grown.options))).capacity += RowOf(owner, grown).equipment_quality;
        });
    }
    bonuses.at(player.Roll(std::ssize(bonuses)))(player, piece);
}

void PayForPowerUp(Player& player, const OwnedEquipment& piece, bool withStones) {
    const int32_t grade = RowOf(player, piece).equipment_quality;
    const int32_t gold = player.tables.equipment_powerup_cost->list.at(grade - 1).list.at(piece.powerup);
    PayReduced(player, {GOLD, gold}, Artifact::ArtifactType::PowerUpCostReduce);
    if (!withStones) return;
    const auto* stones = player.tables.equipment_powerup_stone->GetStoneInfo(grade, piece.powerup);
    Require(stones);
    player.Spend({GoodsType{stones->powerup_stone_type}, stones->powerup_stone_quantity});
}

bool Succeeds(Player& player, int32_t level, bool withStones) {
    return player.Roll(100) < 95 - 6 * level + (withStones ? 30 : 0);
}

const StandInReply powerUp("QFReqEquipmentPowerup", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    OwnedEquipment& piece = player.equipment.At(exchange.Id("equipment_id"));
    const bool withStones = exchange.Flag("stone_checked");
    const auto& general = *exchange.tables.general;
    Require(piece.powerup < general.equip_powerup_limit, Code::FAILURE_EQUIPMENT_ALREADY_MAX_LEVEL);
    Require(withStones || piece.powerup < general.equip_normal_powerup_stone_limit,
            Code::FAILURE_EQUIPMENT_MUST_USE_POWERUP_STONE);

    CountUse(exchange, VoradSummonLimit::ACTION_TYPE::EQUIPMENT_POWERUP);
    PayForPowerUp(player, piece, withStones);
    const bool success = Succeeds(player, piece.powerup, withStones);
    if (success) Raise(player, piece);
    exchange.Answer("success", success ? 1 : 0).AnswerThing("equipment", piece).AnswerGoods();
});

const StandInReply powerUpByTicket("QFReqEquipmentPowerupUseTicket", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    OwnedEquipment& piece = player.equipment.At(exchange.Id("equipment_id"));
    const int32_t ticket = exchange.reqdata["equipment_ticket_rsc_id"].Int32();
    const int32_t level = exchange.tables.equipment_powerup_ticket->tDic.At(ticket).powerup_lv;
    Require(piece.powerup < level, Code::FAILURE_EQUIPMENT_ALREADY_MAX_LEVEL);

    player.Spend({EQUIPMENT_POWERUP_TICKET, 1, ticket});
    while (piece.powerup < level) Raise(player, piece);
    exchange.Answer("success", 1).AnswerThing("equipment", piece).AnswerGoods();
});

// --- Transcendence

// What failures have added to the chance of each step. It belongs to the step, whichever piece takes it next.
struct SavedRates {
    static constexpr std::string_view kName = "equipment_transcendence";
    std::map<int32_t, int32_t> rates;
    void Fields(auto&& f) { f("rates", rates); }
};

JSONObject RateBlock(Player& player, int32_t step) {
    return JSONObject::Object({{"transcend_index", step}, {"save_rate", player.Of<SavedRates>().rates[step]}});
}

bool CanTranscend(const Player& player, const OwnedEquipment& piece) {
    return RowOf(player, piece).Rarity() >= Equipment::EQUIPMENT_RARITY::LEGEND &&
           piece.powerup == player.tables.general->equip_powerup_limit;
}

bool IsLike(const Player& player, const OwnedEquipment& piece, const OwnedEquipment& other) {
    const Equipment &row = RowOf(player, piece), &otherRow = RowOf(player, other);
    return piece.id != other.id && piece.transcends == other.transcends && row.Type() == otherRow.Type() &&
           row.equipment_quality == otherRow.equipment_quality && row.Rarity() == otherRow.Rarity() &&
           (row.Type() != Equipment::EQUIPMENT_TYPE::ACCESSORY || piece.base.type == other.base.type);
}

// Of the target's options, those whose kind the material has too.
int64_t Shared(const std::vector<Bonus>& target, const std::vector<Bonus>& material) {
    return std::ranges::count_if(target, [&](const Bonus& option) {
        return std::ranges::any_of(material, [&](const Bonus& other) {
            return other.type == option.type && other.attribute == option.attribute;
        });
    });
}

bool BringsNewOption(const OwnedEquipment& target, const OwnedEquipment& material) {
    return Shared(target.options, material.options) < kMostOptions &&
           (target.extra_options.empty() ||
            Shared(target.extra_options, material.extra_options) < std::ssize(target.extra_options));
}

// Rather one that the target lacks.
void CopyOption(OwnedEquipment& target, const OwnedEquipment& material) {
    if (std::ssize(target.transcend_options) >= kMostCopies || material.options.empty()) return;
    target.transcend_options.push_back(*std::ranges::min_element(material.options, {}, [&](const Bonus& option) {
        return Shared({option}, target.options) + Shared({option}, target.transcend_options);
    }));
}

const StandInReply transcend("QFReqEquipmentTranscend", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    OwnedEquipment& target = player.equipment.At(exchange.Id("original_equipment_id"));
    const OwnedEquipment material = player.equipment.At(exchange.Id("material_equipment_id"));
    Require(target.transcends < exchange.tables.general->equipment_transcend_limit,
            Code::FAILURE_EQUIPMENT_ALREADY_MAX_TRANSCEND);
    Require(CanTranscend(player, target) && CanTranscend(player, material),
            Code::FAILURE_EQUIPMENT_TRANSCEND_NEEDS_MAX_POWERUP);
    Require(!player.WearerOf(material.id), Code::FAILURE_EQUIPMENT_ALREADY_MOUNT_STATE);
    Require(!material.locked, Code::FAILURE_EQUIPMENT_MISSING_LOCK);
    Require(!HoldsJewel(material), Code::FAILURE_EQUIPMENT_EXIST_COMBINATION_JEWEL);
    Require(IsLike(player, target, material), Code::FAILURE_EQUIPMENT_TRANSCEND_MATERIAL_NEEDS_SAME_QUALITY);
    Require(BringsNewOption(target, material), Code::FAILURE_EQUIPMENT_TRANSCEND_MATERIAL_NEED_NEW_OPTION);

    const int32_t step = target.transcends + 1;
    const auto* cost = exchange.tables.equipment_transcend_cost->Get(step, RowOf(player, target).equipment_quality);
    Require(cost);
    const bool blessed = exchange.Flag("use_bless");
    player.Spend({GOLD, cost->gold_amount});
    player.Spend(blessed ? Goods{POWERUP_STONE_BREAKOUT, cost->bless_stone_amount, cost->bless_stone_rsc_id}
                         : Goods{POWERUP_STONE_BREAKOUT, cost->stone_amount, cost->stone_rsc_id});
    player.Discard(material.id);

    constexpr int32_t kCertain = 1'000'000;
    int32_t& saved = player.Of<SavedRates>().rates[step];
    const bool success = player.Roll(kCertain) < (blessed ? cost->bless_rate : cost->rate) + saved;
    if (success) {
        saved = 0;
        ++target.transcends;
        CopyOption(target, material);
    } else {
        saved += blessed ? cost->bless_save_rate : cost->save_rate;
    }
    exchange.Answer("success", success ? 1 : 0).Answer("delete_equipment_id", material.id);
    exchange.AnswerThing("equipment", target).Answer("equipment_transcend_info", RateBlock(player, step));
    exchange.AnswerGoods();
});

const StandInReply transcendState("QFReqEquipmentTranscendState", [](StandInExchange& exchange) {
    JSONObject steps = JSONObject::Array();
    for (int32_t step = 1; step <= exchange.tables.general->equipment_transcend_limit; ++step)
        steps.Add(RateBlock(exchange.player, step));
    exchange.Answer("equipment_transcend_info_data_list", std::move(steps));
});

// --- Extraction

struct Yield {
    std::string_view block, key;
    GoodsType type;
    std::vector<int32_t> amounts;  // One for each piece that gave some.
};

void Extract(Player& player, int64_t id, int32_t times, std::vector<Yield>& yields) {
    const OwnedEquipment& piece = player.equipment.At(id);
    Require(!player.WearerOf(id), Code::FAILURE_EQUIPMENT_ALREADY_MOUNT_STATE);
    Require(!piece.locked, Code::FAILURE_EQUIPMENT_MISSING_LOCK);
    Require(!HoldsJewel(piece), Code::FAILURE_EQUIPMENT_EXIST_COMBINATION_JEWEL);
    const Equipment& row = RowOf(player, piece);
    const auto* extraction =
        player.tables.equipment_extraction_info->GetEquipExtractionInfo(row.equipment_quality, row.equipment_rarity);
    Require(extraction, Code::FAILURE_EQUIPMENT_NOT_EXTRACTION_QUALITY);

    std::map<GoodsType, int32_t> chances{{CORE_QUAD, extraction->quadcore_rate},
                                         {CORE_PENTA, extraction->pentacore_rate},
                                         {CORE_HEXA, extraction->hexacore_rate}};
    for (const int32_t index : {extraction->bonus_index, extraction->bonus_index_2}) {
        const auto* bonus = player.tables.equipment_extraction_bonus->dic.Find(index);
        if (!bonus) continue;
        for (const auto& [type, chance] : bonus->bonus_info) chances[GoodsType{type}] += chance;
    }
    for (Yield& yield : yields) {
        if (player.Roll(100) < chances[yield.type]) yield.amounts.push_back(times);
    }
    player.Discard(id);
}

const StandInReply extract("QFReqEquipmentExtraction", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const std::vector<int64_t> ids = exchange.Ids("equipment_list");
    Require(!ids.empty());
    std::vector<Yield> yields{{"take_goods_basic", "core_quad_list", CORE_QUAD, {}},
                              {"take_goods_basic", "core_penta_list", CORE_PENTA, {}},
                              {"take_goods_basic", "core_hexa_list", CORE_HEXA, {}},
                              {"take_goods_bonus", "powerup_stone_list", POWERUP_STONE, {}},
                              {"take_goods_bonus", "powerup_stone_blessed_list", BLESSED_POWERUP_STONE, {}},
                              {"take_goods_bonus", "core_myth_list", CORE_MYTH, {}}};
    const bool isDouble = player.Roll(10) == 0;
    for (const int64_t id : ids) Extract(player, id, isDouble ? 2 : 1, yields);

    if (const int32_t more = ArtifactEffect(player, Artifact::ArtifactType::CoreUp); more > 0)
        yields.front().amounts.insert(yields.front().amounts.end(), ids.size(), more);
    std::map<std::string_view, JSONObject> blocks;
    for (const Yield& yield : yields) {
        for (const int32_t amount : yield.amounts) player.Grant({yield.type, amount});
        blocks[yield.block].AddField(yield.key, yield.amounts);
    }
    exchange.Answer("equipment_list", ids).Answer("success_double", isDouble ? 1 : 0);
    for (auto& [key, block] : blocks) exchange.Answer(key, std::move(block));
    exchange.AnswerGoods();
});

// --- Production

const StandInReply produce("QFReqEquipmentProduction", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const auto& recipe =
        exchange.tables.equipment_create_legendary_info->dic.At(exchange.reqdata["create_index"].Int32());
    for (const auto& material : recipe.material_info)  // The client tells of no other price.
        player.Spend({GoodsType{material.cost_type}, material.cost_amount});

    const TicketEquipment& kind = exchange.tables.ticket_equipment->dic.At(recipe.ticket_equipment_id);
    const int64_t id = DrawEquipment(player, kind.quality_min, kind.quality_max);
    RequireRoom(player, player.equipment, player.slots.equipment, Code::FAILURE_EQUIPMENT_SLOT_ALREADY_FULL);
    exchange.AnswerThing("created_equipment", player.equipment.At(id)).AnswerGoods();
});

}  // namespace workshop
}  // namespace

void RaiseEquipment(Player& player, OwnedEquipment& piece) {
    workshop::Raise(player, piece);
}

}  // namespace gh::StandIn
