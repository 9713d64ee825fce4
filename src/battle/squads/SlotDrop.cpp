#include "battle/squads/SlotDrop.h"

#include "battle/loop/Battle.h"
#include "battle/loop/BattleLootFrames.h"
#include "battle/presentation/BonusMobCounter.h"
#include "battle/setup/BattleLoot.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/squads/Battlefield.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/HeroRows.h"
#include "engine/animation/Animation.h"
#include "engine/controls/Graphic.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

bool EnemiesDropItems() {
    using enum DUNGEON_CATEGORY;
    return Battlefield::IsIn(NORMAL) || Battlefield::IsIn(SECRET) || Battlefield::IsIn(SPECIAL);
}

const char* FallingSound(BattleLoot::DROP_TYPE type) {
    using enum BattleLoot::DROP_TYPE;
    if (type == JEWEL || type == ENERGY_BOX || type == CRYSTAL_BOX) return "Battle_Item_JewelFall";
    return type == GOLD_BOX ? "Battle_Item_CoinFall" : "Battle_Item_etc.Fall";
}

}  // namespace

BattleLoot* SlotDrop::Loot() const {
    if (!slot_.IsExistUnit() || slot_.IsHeroSide() || slot_.use_type != SquadUse::FOR_BATTLE) return nullptr;
    if (!EnemiesDropItems() || slot_.IsUnit(&Unit::IsWorldBoss) || slot_.IsSummonPurpose()) return nullptr;
    return Battlefield::Running().loot.GetYetNoLooted(slot_.unit_id);
}

void SlotDrop::SetDropItem() {
    UnsetDropItem();
    const BattleLoot* loot = Loot();
    GameObject* holder = loot && slot_.effects.sdefObject ? slot_.effects.sdefObject->Find("ItemDrop/Item") : nullptr;
    if (GameObject* sprite = holder ? loot->CreateSpriteForBattle() : nullptr) {
        SeatOn(*sprite, *holder);
        sprite->localPosition.z = -1;
    }
}

void SlotDrop::UnsetDropItem() {
    falling_ = nullptr;
    const GameObject* effects = slot_.effects.sdefObject;
    if (GameObject* sprite = effects ? effects->FindOptional("ItemDrop/Item/sprite") : nullptr)
        sprite->DestroyImmediate();
}

void SlotDrop::DropItem() {
    BattleLoot* loot = Loot();
    if (!loot) return;
    if (loot->type == BattleLoot::DROP_TYPE::UNIT) {
        const BonusMobCounter* counter = slot_.counters.BMUI();
        loot->bonus_clear_value = counter ? counter->GetRemainCount() : 0;
    }
    falling_ = slot_.effects.sdefObject ? slot_.effects.sdefObject->Find<Animation>("ItemDrop") : nullptr;
    if (falling_) {
        falling_->Object().ForEachInChildren<Graphic>([](Graphic& graphic) { graphic.hidden = false; });
        falling_->Play("ItemDrop");
    }
    loot->SetIsLooted(true);
    QFSound::PlaySE(FallingSound(loot->type));
}

bool SlotDrop::IsPlayingDropItem() const {
    return falling_ && falling_->IsPlaying();
}

}  // namespace gh
