#include <algorithm>
#include <map>
#include <vector>

#include "Life.h"
#include "Worth.h"
#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/JewelRows.h"
#include "features/cards/CardMakeDB.h"
#include "features/cards/CardMakePlan.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/tutorials/TutorialManager.h"
#include "player/UserStat.h"

namespace gh {

namespace {

using namespace LifeWorth;
using StandIn::JewelSocket;
using StandIn::OwnedCard;
using StandIn::OwnedEquipment;
using StandIn::OwnedHero;
using StandIn::OwnedJewel;
using StandIn::OwnedRune;
using StandIn::PlayerRecord;

int64_t PieceOf(const OwnedHero& hero, Equipment::EQUIPMENT_TYPE type) {
    switch (type) {
        case Equipment::EQUIPMENT_TYPE::WEAPON: return hero.weapon;
        case Equipment::EQUIPMENT_TYPE::ARMOR: return hero.armor;
        case Equipment::EQUIPMENT_TYPE::ACCESSORY: return hero.accessory;
    }
    return 0;
}

bool IsWorn(const PlayerRecord& me, int64_t id) {
    return std::ranges::any_of(me.heroes, [id](const OwnedHero& hero) {
        const int64_t worn[] = {hero.weapon, hero.armor, hero.accessory, hero.card, hero.rune1, hero.rune2};
        return std::ranges::count(worn, id) > 0;
    });
}

template <class T>
std::vector<const T*> LooseOf(const PlayerRecord& me, const StandIn::Belongings<T>& things) {
    auto loose = BestFirst(things);
    std::erase_if(loose, [&](const T* thing) { return IsWorn(me, thing->id); });
    return loose;
}

// The best of that type which nobody wears, if it is better than what the hero wears.
const OwnedEquipment* BetterPiece(const PlayerRecord& me, const OwnedHero& hero, Equipment::EQUIPMENT_TYPE type) {
    const OwnedEquipment* worn = me.equipment.Find(PieceOf(hero, type));
    for (const OwnedEquipment* piece : LooseOf(me, me.equipment)) {
        if (RowOf(*piece).Type() == type) return !worn || Worth(*piece) > Worth(*worn) ? piece : nullptr;
    }
    return nullptr;
}

// --- Jewels

bool IsHeld(const PlayerRecord& me, int64_t jewel) {
    return std::ranges::any_of(me.equipment, [jewel](const OwnedEquipment& piece) {
        return std::ranges::count(piece.sockets, jewel, &JewelSocket::jewel) > 0;
    });
}

std::vector<const OwnedJewel*> LooseJewels(const PlayerRecord& me) {
    auto loose = BestFirst(me.jewels);
    std::erase_if(loose, [&](const OwnedJewel* jewel) { return IsHeld(me, jewel->id); });
    return loose;
}

// By the numbers of their sockets, as requests name them.
JSONObject JewelsIn(const OwnedEquipment& piece) {
    auto jewels = JSONObject::Object();
    for (size_t i = 0; i < piece.sockets.size(); ++i) {
        if (piece.sockets[i].jewel != 0) jewels.AddField(std::to_string(i + 1), piece.sockets[i].jewel);
    }
    return jewels;
}

JSONObject JewelsFor(const PlayerRecord& me, const OwnedEquipment& piece) {
    auto chosen = JSONObject::Object();
    auto loose = LooseJewels(me);
    for (size_t i = 0; i < piece.sockets.size(); ++i) {
        if (piece.sockets[i].jewel != 0) continue;
        const auto fits = [&](const OwnedJewel* jewel) { return RowOf(*jewel).shape_type == piece.sockets[i].shape; };
        const auto jewel = std::ranges::find_if(loose, fits);
        if (jewel == loose.end()) continue;
        chosen.AddField(std::to_string(i + 1), (*jewel)->id);
        loose.erase(jewel);
    }
    return chosen;
}

// Three loose ones of the same shape and level.
std::vector<int64_t> MaterialsFor(const PlayerRecord& me, const OwnedJewel& target) {
    constexpr size_t kNeeded = 3;
    std::vector<int64_t> materials;
    for (const OwnedJewel* jewel : LooseJewels(me)) {
        const bool fits = jewel->id != target.id && jewel->level == target.level &&
                          (RowOf(*jewel).shape_type == RowOf(target).shape_type || IsRainbow(*jewel));
        if (fits && materials.size() < kNeeded) materials.push_back(jewel->id);
    }
    return materials.size() == kNeeded ? materials : std::vector<int64_t>();
}

}  // namespace

void Life::UseGear() {
    Equip();
    PowerUpGear();
    PowerUpJewels();
    SetJewels();
    UseRunes();
    if (TutorialManager::IsStartLevelReached(TutorialType::Card)) {
        MakeCards();
        WearCards();
    }
    GiveUpGear();
}

// --- Equipment

void Life::Equip() {
    using enum Equipment::EQUIPMENT_TYPE;
    const PlayerRecord before = Mine();
    for (const auto type : {WEAPON, ARMOR, ACCESSORY}) {
        for (const OwnedHero* member : Team(before)) {
            const PlayerRecord me = Mine();
            const OwnedHero& hero = me.heroes.At(member->id);
            const OwnedEquipment* piece = BetterPiece(me, hero, type);
            if (!piece) continue;
            const OwnedEquipment* worn = me.equipment.Find(PieceOf(hero, type));
            if (worn && JewelsIn(*worn).Count() > 0)  // They would go with it.
                Ask("QFReqJewelUNMount",
                    JSONObject::Object({{"equipment_id", worn->id}, {"jewel_id_list", JewelsIn(*worn)}}));
            Ask("QFReqEquipmentMount", JSONObject::Object({{"unit_id", member->id}, {"equipment_id", piece->id}}));
        }
    }
}

// With stones as long as there are some. The last levels need them.
void Life::PowerUpGear() {
    constexpr int32_t kReserve = 20'000, kTries = 5;
    const GeneralProtocol& general = *Game::RSC().general;
    const PlayerRecord me = Mine();
    for (const OwnedHero* hero : Team(me)) {
        for (const int64_t id : {hero->weapon, hero->armor, hero->accessory}) {
            for (int tries = 0; id != 0 && tries < kTries; ++tries) {
                const OwnedEquipment piece = Mine().equipment.At(id);
                if (piece.powerup >= general.equip_powerup_limit) break;
                const auto* stones =
                    Game::RSC().equipment_powerup_stone->GetStoneInfo(RowOf(piece).equipment_quality, piece.powerup);
                const auto type = static_cast<QFGoodsType::Type>(stones->powerup_stone_type);
                const bool hasStones = AmountOf(type) >= stones->powerup_stone_quantity;
                if (!hasStones && piece.powerup >= general.equip_normal_powerup_stone_limit) break;
                if (UserStat::MyStat().Gold() < kReserve) return;
                Ask("QFReqEquipmentPowerup",
                    JSONObject::Object({{"equipment_id", id}, {"stone_checked", hasStones ? 1 : 0}}));
            }
        }
    }
}

// What nobody of the party will wear is taken apart for cores, of which better pieces are made, or else sold.
void Life::GiveUpGear() {
    constexpr size_t kKept = 10;
    const PlayerRecord me = Mine();
    const auto loose = LooseOf(me, me.equipment);
    auto sold = JSONObject::Array();
    std::vector<int64_t> extracted;
    for (size_t place = kKept; place < loose.size(); ++place) {
        const OwnedEquipment& piece = *loose[place];
        if (JewelsIn(piece).Count() > 0) continue;
        const Equipment& row = RowOf(piece);
        if (Game::RSC().equipment_extraction_info->GetEquipExtractionInfo(row.equipment_quality, row.equipment_rarity))
            extracted.push_back(piece.id);
        else
            sold.Add(
                JSONObject::Object({{"goods_type", QFGoodsType::Type::EQUIPMENT_APPOINT}, {"goods_id", piece.id}}));
    }
    if (!extracted.empty()) Ask("QFReqEquipmentExtraction", JSONObject::Object({{"equipment_list", extracted}}));
    if (sold.Count() > 0) Ask("QFReqGoodsSale", JSONObject::Object({{"sale_goods_list", sold}}));
    if (!TutorialManager::IsStartLevelReached(TutorialType::EquipmentCreation)) return;
    for (const auto& [index, recipe] : Game::RSC().equipment_create_legendary_info->dic) {
        const auto isThere = [this](const auto& material) {
            return AmountOf(static_cast<QFGoodsType::Type>(material.cost_type)) >= material.cost_amount;
        };
        while (std::ranges::all_of(recipe.material_info, isThere)) {
            if (!Ask("QFReqEquipmentProduction", JSONObject::Object({{"create_index", index}}))) return;
        }
    }
}

// --- Jewels

void Life::SetJewels() {
    const PlayerRecord before = Mine();
    for (const OwnedHero* hero : Team(before)) {
        for (const int64_t id : {hero->weapon, hero->armor, hero->accessory}) {
            if (id == 0) continue;
            const PlayerRecord me = Mine();
            const JSONObject jewels = JewelsFor(me, me.equipment.At(id));
            if (jewels.Count() > 0)
                Ask("QFReqJewelMount", JSONObject::Object({{"equipment_id", id}, {"jewel_id_list", jewels}}));
        }
    }
}

// The worn ones first.
void Life::PowerUpJewels() {
    constexpr int32_t kHighest = 7, kReserve = 50'000;
    const PlayerRecord before = Mine();
    for (const bool isHeld : {true, false}) {
        for (const OwnedJewel* jewel : BestFirst(before.jewels)) {
            while (UserStat::MyStat().Gold() > kReserve) {
                const PlayerRecord me = Mine();
                const OwnedJewel* target = me.jewels.Find(jewel->id);
                if (!target || IsRainbow(*target) || target->level >= kHighest || IsHeld(me, target->id) != isHeld)
                    break;
                const auto materials = MaterialsFor(me, *target);
                if (materials.empty()) break;
                const auto step = JSONObject::Object({{"jewel_id_base", target->id}, {"jewel_id_material", materials}});
                if (!Ask("QFReqJewelPowerup", JSONObject::Object({{"jewel_info_list", JSONObject::Array({step})}})))
                    return;
            }
        }
    }
}

// --- Runes. The others feed those that are worn.

void Life::UseRunes() {
    constexpr int32_t kHighest = 5, kReserve = 50'000;
    constexpr size_t kMeal = 6;
    const PlayerRecord before = Mine();
    for (const OwnedHero* member : Team(before)) {
        const PlayerRecord me = Mine();
        const auto loose = LooseOf(me, me.runes);
        const OwnedRune* worn = me.runes.Find(me.heroes.At(member->id).rune1);
        if (!loose.empty() && (!worn || Worth(*loose.front()) > Worth(*worn)))
            Ask("QFReqRuneMount", JSONObject::Object({{"unit_id", member->id}, {"rune_id", loose.front()->id}}));
    }
    for (const OwnedHero* member : Team(before)) {
        const PlayerRecord me = Mine();
        const auto loose = LooseOf(me, me.runes);
        const OwnedRune* worn = me.runes.Find(me.heroes.At(member->id).rune1);
        if (!worn || worn->level >= kHighest || loose.size() < kMeal || UserStat::MyStat().Gold() < kReserve) continue;
        std::vector<int64_t> meal;
        for (size_t place = loose.size() - kMeal; place < loose.size(); ++place) meal.push_back(loose[place]->id);
        Ask("QFReqRunePowerup",
            JSONObject::Object(
                {{"original_rune_id", worn->id}, {"material_rune_id_list", meal}, {"stone_checked", 0}}));
    }
}

// --- Cards

// Each slot gets the gear that the card maker's screen marks as useful.
void Life::MakeCards() {
    constexpr int32_t kReserve = 200'000;
    constexpr size_t kPieces = 5;
    Ask("QFReqCardMakerState");
    for (int32_t index = 1; index <= std::ssize(Game::cardMakeDB().cardMakeInfos); ++index) {
        const auto slot = [index] { return Game::cardMakeDB().GetCardMakeInfo(index); };
        if (slot()->CardMakeState() != QFCardMakeInfo::CARD_MAKE_STATE::READY) continue;
        std::set<CardMakePlan::Stat> stats;
        for (const auto& condition : slot()->CardMakeConditions) stats.insert(condition.type);
        CardMakePlan plan;
        auto pieces = CardMakePlan::PiecesWith(stats, /*rareFirst=*/false);
        std::ranges::reverse(pieces);
        for (const auto& piece : pieces) {
            if (plan.chosen.size() < kPieces && plan.IsUseful(*slot(), *piece)) plan.chosen.push_back(piece);
        }
        if (!plan.chosen.empty() && UserStat::MyStat().Gold() > plan.GetCost() + kReserve)
            Ask("QFReqCardMakerSave",
                JSONObject::Object({{"maker_index", index}, {"equipment_id_list", plan.ChosenIds()}}));
        const PlayerRecord me = Mine();
        if (slot()->IsMainCondition() && std::ssize(me.cards) < me.slots.cards)
            Ask("QFReqCardMakerMake", JSONObject::Object({{"maker_index", index}, {"card_instant_rsc_id", 0}}));
    }
}

// Heroes wear only cards of themselves. The others become cores, which repair those that are worn.
void Life::WearCards() {
    const PlayerRecord before = Mine();
    for (const OwnedHero* member : Team(before)) {
        const PlayerRecord me = Mine();
        int64_t now = 0;
        server.WithPlayer([&](const StandIn::Player& player) { now = player.now; });
        const OwnedCard* worn = me.cards.Find(me.heroes.At(member->id).card);
        if (worn && worn->work_finish < now) {
            Ask("QFReqCardRepair", JSONObject::Object({{"card_id", worn->id}, {"use_card_repair", 0}}));
            continue;
        }
        for (const OwnedCard* card : LooseOf(me, me.cards)) {
            if (card->rsc_id != member->rsc_id || (worn && Worth(*card) <= Worth(*worn))) continue;
            Ask("QFReqCardMount", JSONObject::Object({{"unit_id", member->id}, {"card_id", card->id}}));
            break;
        }
    }
    const PlayerRecord me = Mine();
    std::vector<int64_t> useless;
    for (const OwnedCard* card : LooseOf(me, me.cards)) useless.push_back(card->id);
    if (!useless.empty())
        Ask("QFReqCardExtraction", JSONObject::Object({{"card_list", useless}, {"unit_list", JSONObject::Array()}}));
}

}  // namespace gh
