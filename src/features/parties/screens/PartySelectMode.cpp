#include "features/parties/screens/PartySelectMode.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "features/shop/GameUIShop.h"
#include "lobby/GameUIResourceBar.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/TextColors.h"

namespace gh {

using Goods = CostEnergy::ENERGY_TYPE;

const BattlePrice BattlePrice::kEnergy{
    .type = Goods::ENERGY,
    .icon = "Energy",
    .held = &UserStat::Energy,
    .tellShortage = [] { GameUI::OfferShop("Common_GuideNeedEnergy", GameUI::OpenShop_EnergyTap_Button); },
};
const BattlePrice BattlePrice::kFarmingPoints{
    .type = Goods::FARMING_POINT,
    .icon = "Icon_Fpoint",
    .held = &UserStat::FarmingP,
    .setHeld = &UserStat::SetFarmingP,
    .showInBar = GameUI::SetVisibleFarmingPUI,
    .tellShortage = [] { GameUI::OfferShop("Common_NeedMoreFarmingP", GameUI::OpenShop_FarmingPointTap_Button); },
};

namespace {

constexpr BattlePrice kBattlePoints{.type = Goods::BATTLE_POINT, .icon = "BattlePoint"};
constexpr BattlePrice kBossTry{.type = Goods::BOSS_COUNT, .icon = "Text_BossCount"};
constexpr BattlePrice kMythologyPoints{
    .type = Goods::MYTHOLOGY_EFARMING_POINT,
    .icon = "Icon_EquipSpecial",
    .held = &UserStat::MythorogyEfarmingP,
    .setHeld = &UserStat::SetMythorogyEfarmingP,
    .showInBar = GameUI::SetVisibleGodEquipFarmingPUI,
    .tellShortage = [] { GameUI::ToastPopupMessegeWithTextID("Common_NeedMoreMythologyEFarmingP"); },
    .shortageEndsRepeat = false,
};
constexpr BattlePrice kAdvancePoints{
    .type = Goods::UNIT_ADVANCE_FARMING_POINT,
    .icon = "Icon_AdvanceFpoint",
    .held = &UserStat::UnitAdvanceFarmingP,
    .setHeld = &UserStat::SetUnitAdvanceFarmingP,
    .showInBar = GameUI::SetVisibleAdvancesFarmingP,
    .tellShortage = [] { GameUI::OpenMessagePopupWithTextID("Common_Notice", "Common_GuideNeedUnitAdvanceFarmingP"); },
};

std::span<const PartySelectMode> PartySelectModes() {
    using enum DUNGEON_CATEGORY;
    using enum GAME_STATE;
    using Type = PartySet::ServerParty::Type;
    static constexpr PartySelectMode kModes[] = {
        {NORMAL, Type::NormalDungeon, BATTLE_START_STATE, &BattlePrice::kEnergy, true,
         &UserData::enable_FriendSkill_Normal},
        {PVP, Type::Arena_Attack, PVP_BATTLE_START_STATE, &kBattlePoints},
        {WORLD_BOSS, Type::WorldBoss, WORLD_BATTLE_START_STATE, &kBossTry, true},
        {EQUIPMENT, Type::Equipment, EQUIPMENT_BATTLE_START_STATE, &BattlePrice::kFarmingPoints, true,
         &UserData::enable_FriendSkill_Equipment},
        {JEWEL, Type::Jewel, JEWEL_BATTLE_START_STATE, &BattlePrice::kFarmingPoints, true,
         &UserData::enable_FriendSkill_Jewel},
        {VIRTUAL_PVP, Type::Arena_Attack, PVP_BATTLE_START_STATE, nullptr},
        {PET, Type::PetDungeon, PET_BATTLE_START_STATE, &BattlePrice::kFarmingPoints, true,
         &UserData::enable_FriendSkill_Pet},
        {GOD_EQUIPMENT, Type::MytologyEquipment, MYTHOLOGY_EQUIPMENT_BATTLE_START_STATE, &kMythologyPoints, true,
         &UserData::enable_FriendSkill_Mythology_Equipment},
        {EVENT, Type::Event, EVENT_BATTLE_START_STATE, &BattlePrice::kEnergy, true},
        {ADVANCE, Type::Advance, UNIT_ADVANCE_BATTLE_START_STATE, &kAdvancePoints, true},
        {WORLD_RAID, Type::WorldRaid, BATTLE_START_STATE, &BattlePrice::kEnergy},
    };
    return kModes;
}

}  // namespace

bool BattlePrice::IsAffordable(int32_t amount) const {
    return !held || (UserStat::MyStat().*held)() >= amount;
}

std::string BattlePrice::TextOf(int32_t amount) const {
    using Goods = QFGoodsTypeInstance;
    return std::string(IsAffordable(amount) ? "" : kTooLittle) +
           Goods::GetGoodsAmountDisplay(Goods::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT, amount);
}

const PartySelectMode* PartySelectMode::Find(DUNGEON_CATEGORY category) {
    const auto mode = std::ranges::find(PartySelectModes(), category, &PartySelectMode::category);
    return mode == PartySelectModes().end() ? nullptr : &*mode;
}

const PartySelectMode& PartySelectMode::Current() {
    const Dungeon* dungeon = BattleInfo::CurrentDungeon;
    const PartySelectMode* mode = dungeon ? Find(dungeon->DungeonCategory()) : nullptr;
    return mode ? *mode : PartySelectModes().front();
}

bool PartySelectMode::RepeatsWith(PartySet::ServerParty::Type party) {
    return std::ranges::any_of(PartySelectModes(),
                               [=](const PartySelectMode& mode) { return mode.party == party && mode.offersRepeat; });
}

void PartySelectMode::OfferRepeatPoints() {
    GameUI::OfferShop("Common_NeedMoreAutoRepeatPoint", GameUI::OpenShop_AutoRepeatPlayPointTap_Button);
}

}  // namespace gh
