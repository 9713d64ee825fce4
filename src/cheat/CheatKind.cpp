/*
 * Turns rows of the static data into kinds that a developer can pick, level, show and put on an
 * enemy. AllOf lists them at a starting level, Raise moves the level within the limits of the
 * type, and Dress builds the chosen equipment, jewels and runes. A kind is only a type, an id and
 * a level, and the type decides in which table the id counts. Where a real rune is needed, as for
 * its name or highest level, MakeRune builds one for the moment.
 */
#include "cheat/CheatKind.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/HudObjects.h"
#include "data/GeneralData.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/JewelRows.h"
#include "data/schema/RuneRows.h"
#include "features/equipment/EquipmentSys.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

using Type = CheatKind::Type;

// For kinds of equipment only: the ids of the other types belong to other tables.
const Equipment& PieceRow(const CheatKind& kind) {
    return Game::RSC().equipment->dic.At(kind.rscId);
}

// Bosses with a screen of their own, and what is no fighter, have no place among others.
bool CanStandInWave(const Unit& row) {
    using enum Unit::PurposeType;
    constexpr Unit::PurposeType kFighters[] = {HERO_NORMAL,  HERO_LEGEND, HERO_GOD,        ENEMY_NORMAL,
                                               ENEMY_LEGEND, ENEMY_GOD,   TOWER_HELL_BOSS, MYTH_EQUIPMENT_BOSS};
    return std::ranges::count(kFighters, row.Purpose()) > 0;
}

std::shared_ptr<QFRuneInstance> MakeRune(const CheatKind& kind) {
    const auto rune = std::make_shared<QFRuneInstance>();
    // The kind's id is that of the blessing. The rune around it is the first row of the rune
    // table, which therefore must not be empty.
    rune->rsc_id = Game::RSC().rune->dic.begin()->key;
    rune->quality = 1;
    rune->blessing_id = kind.rscId;
    rune->blessing_lv = kind.level;
    rune->isMounted = true;
    return rune;
}

std::shared_ptr<QFEquipmentInstance> MakePiece(const CheatKind& kind) {
    const Equipment& row = PieceRow(kind);
    const auto piece = std::make_shared<QFEquipmentInstance>();
    piece->rsc_id = kind.rscId;
    piece->powerup_lv = kind.level;
    piece->option = {
        {.type = EquipmentOption::OPTION_FUNCTION_TYPE{row.base_type_}, .value = static_cast<float>(row.base_value)}};
    return piece;
}

void PutInSocket(const CheatKind& kind, const QFUnitInstance& enemy) {
    const auto jewel = std::make_shared<QFJewelInstance>();
    jewel->Set_RSC_ID(kind.rscId);
    jewel->powerup_lv = kind.level;
    for (QFEquipmentInstance* piece : enemy.WornPieces()) {
        // The first piece with room takes the jewel, so one piece is filled up before the next. If
        // none has room, the jewel is dropped.
        if (!piece || piece->SocketCount() >= EquipmentSys::MAX_SOCKET_COUNT) continue;
        // The socket, in the jewel's own shape, has to exist before it can be filled: with two
        // there already, the new one has the index 2.
        piece->AddSocket(Socket::SOCKET_STATE::OPEN, jewel->Shape(), 0, nullptr);
        return piece->EquipJewel(jewel, piece->SocketCount() - 1);
    }
}

int32_t HighestLevel(const CheatKind& kind) {
    switch (kind.type) {
        case Type::ENEMY: return GeneralData::GetGeneralData().unit_max_lv;
        case Type::EQUIPMENT: return EquipmentSys::powerup_lv_max;
        case Type::JEWEL: return GeneralData::jewel_powerup_lv_max;
        case Type::RUNE: return MakeRune(kind)->BlessSkillMaxLevel();
    }
    return 0;
}

void AddAll(std::vector<CheatKind>& kinds, Type type, const auto& table, int32_t level) {
    for (const auto& [id, row] : table->dic) kinds.push_back({type, id, level});
}

}  // namespace

std::vector<CheatKind> CheatKind::AllOf(Type type) {
    constexpr int32_t kEnemyLevel = 30;
    const GhRSC& tables = Game::RSC();
    std::vector<CheatKind> kinds;
    switch (type) {
        case Type::ENEMY:
            AddAll(kinds, type, tables.unit, kEnemyLevel);
            std::erase_if(kinds,
                          [&](const CheatKind& kind) { return !CanStandInWave(tables.unit->dic.At(kind.rscId)); });
            break;
        case Type::EQUIPMENT: AddAll(kinds, type, tables.equipment, 0); break;
        case Type::JEWEL: AddAll(kinds, type, tables.jewel, 1); break;
        case Type::RUNE: AddAll(kinds, type, tables.rune_option, 1); break;
    }
    return kinds;
}

void CheatKind::Raise(int32_t steps) {
    constexpr int32_t kEnemyStep = 5;
    const int32_t lowest = type == Type::EQUIPMENT ? 0 : 1;
    // An enemy moves by 5 a step: from 30, six steps down ask for 0 and give 1, and one step up
    // from there asks for 6. The upper bound is held at or above the lower, since std::clamp is
    // undefined otherwise.
    level = std::clamp(level + steps * (type == Type::ENEMY ? kEnemyStep : 1), lowest,
                       std::max(HighestLevel(*this), lowest));
}

std::string CheatKind::Name() const {
    switch (type) {
        case Type::ENEMY: return Game::RSC().unit->dic.At(rscId).field_name;
        case Type::EQUIPMENT: return PieceRow(*this).field_name;
        case Type::JEWEL: return Game::RSC().jewel->dic.At(rscId).field_name;
        case Type::RUNE: break;
    }
    // A rune goes by the name of its blessing; the id stands in if there is none.
    const AwakenedSkill* blessing = MakeRune(*this)->Blessing();
    return blessing ? blessing->field_name : std::to_string(rscId);
}

std::string CheatKind::LevelText() const {
    return type == Type::ENEMY ? Hud::LevelText("LV.", level) : Format("+ {0}", level);
}

void CheatKind::ShowOn(GameObject& icon) const {
    using enum QFGoodsType::Type;
    GoodsPicture& picture = GoodsPicture::On(icon);
    if (type == Type::ENEMY) return void(picture.Show(UNIT_APPOINT, rscId));
    if (type == Type::EQUIPMENT) return void(picture.Show(EQUIPMENT_APPOINT, rscId));
    // Runes are shown by the id of the rune that MakeRune builds, not by that of the blessing, so
    // the picture does not tell them apart.
    const GameObject* gear =
        type == Type::JEWEL ? picture.Show(JEWEL_APPOINT, rscId) : picture.Show(RUNE_APPOINT, MakeRune(*this)->rsc_id);
    if (auto* item = gear ? gear->GetComponent<ItemIcon>() : nullptr) {
        item->MarkJewelLv(false);  // The level stands beside it.
        item->MarkRuneLv(false);
    }
}

bool CheatKind::TakesPlaceOf(const CheatKind& other) const {
    // The types are compared first, since PieceRow would look for a jewel's id among the
    // equipment. Jewels and runes replace nothing and add up.
    return type == Type::EQUIPMENT && other.type == type && PieceRow(*this).Type() == PieceRow(other).Type();
}

void Dress(const std::shared_ptr<QFUnitInstance>& enemy, const std::vector<CheatKind>& gear) {
    // Equipment goes on in a round before the jewels: a jewel may stand ahead of its piece in the
    // list, and PutInSocket needs the pieces to be worn. Kinds of type ENEMY are passed over.
    for (const CheatKind& kind : gear) {
        if (kind.type == Type::EQUIPMENT) enemy->SetEquipment(MakePiece(kind), /*isMount=*/true);
        if (kind.type == Type::RUNE) enemy->equipedRuneList.push_back(MakeRune(kind));
    }
    for (const CheatKind& kind : gear) {
        if (kind.type == Type::JEWEL) PutInSocket(kind, *enemy);
    }
    enemy->SetLegendAwakendSkill();
}

}  // namespace gh
