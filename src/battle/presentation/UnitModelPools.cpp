/*
 * Keeps ready-made models for a battle in three pools, for heroes, enemies and summons, so that
 * they can be taken by image id when needed. FindModelPools has to come first, as the other
 * methods work on what it finds. AddHero and AddEnemy fill the pools with a unit and with the
 * creatures that SummonWalk says it may call. The Pick methods take models out, and Park brings
 * them back.
 */
#include "battle/presentation/UnitModelPools.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/SummonWalk.h"
#include "battle/presentation/UnitActor.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/Doppelgangers.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "features/heroes/UnitManager.h"
#include "player/UserStat.h"

namespace gh {

void UnitModelPools::FindModelPools(const GameObject& root) {
    heroUnitModelPool = {root.Find("HeroUnitModelPool"), kOffScreen};
    enemyUnitModelPool = {root.Find("EnemyUnitModelPool"), kOffScreen};
    summonUnitModelPool = {root.Find("SummonUnitModelPool"), kOffScreen};
}

GameObject* UnitModelPools::Pick_IDLE_BattleHeroModel(int32_t imageId) const {
    // Models are looked up by object name, which is the image id as text: 1234 is sought as
    // "1234".
    return heroUnitModelPool.Take(std::to_string(imageId));
}

GameObject* UnitModelPools::Pick_IDLE_BattleEnemyModel(int32_t imageId) const {
    return enemyUnitModelPool.Take(std::to_string(imageId));
}

GameObject* UnitModelPools::Pick_IDLE_BattleUnitSummonModel(int32_t imageId) const {
    return summonUnitModelPool.Take(std::to_string(imageId));
}

// A clip that went on would bring the model back into view.
void UnitModelPools::Park(const ScenePool& pool, GameObject& model) {
    if (auto* actor = model.GetComponent<UnitActor>()) actor->StopAnimation();
    pool.Put(model);
    // The turn from the last fight is cleared, so that the next user gets the model unturned.
    model.localRotation = {};
}

// --- Filling

void UnitModelPools::AddModel(const ScenePool& pool, int32_t imageId, ActorSetting setting,
                              const std::function<UnitActor*()>& make) {
    UnitActor* actor = nullptr;
    try {
        actor = make();
    } catch (const Error& error) {
        ReportMissingOnce(error.what());
        actor = QFUnitInstance::CreateUnitActor_Soul(setting);
        // The soul takes the name of the model it replaces. Without it the Pick methods would not
        // find it under that image id.
        actor->Object().name = std::to_string(imageId);
    }
    pool.Put(actor->Object());
}

// These souls keep the name they were made with. A count of 0 adds none.
void UnitModelPools::AddSouls(const ScenePool& pool, ActorSetting setting, int count) {
    for (int made = 0; made < count; ++made) pool.Put(QFUnitInstance::CreateUnitActor_Soul(setting)->Object());
}

void UnitModelPools::AddHeroModel(QFUnitInstance& hero) const {
    AddModel(heroUnitModelPool, hero.ImgId(), ActorSetting::BATTLE_HERO,
             [&] { return QFUnitInstance::CreateUnitActor_For_HeroInBattle(hero); });
}

void UnitModelPools::AddSummonModelInPool(const ScenePool& pool, int32_t unitRscId) {
    // The unit must be in the table: its image id is read before AddModel starts, so no soul
    // stands in for an unknown unit.
    AddModel(pool, Game::RSC().unit->dic.At(unitRscId).img_id, ActorSetting::BATTLE_ENEMY,
             [&] { return QFUnitInstance::CreateUnitActor_For_SummonInBattle(unitRscId); });
}

void UnitModelPools::AddHero(QFUnitInstance& hero) const {
    using SummonWalk::Source;
    SummonWalk::OfUnit(hero, SummonWalk::Awakened::OnlyAwake, [this](int32_t unitRscId, Source source) {
        if (source == Source::Buff) return AddSummonModelInPool(summonUnitModelPool, unitRscId);
        const auto creature = SummonWalk::StandIn(unitRscId);
        UnitManager::AddUnit(creature, UserStat::MyStat().Userid, true);  // Where the summoning looks for it.
        AddHeroModel(*creature);
    });
    AddHeroModel(hero);
}

void UnitModelPools::AddEnemy(const DungeonUnit& kind) const {
    using SummonWalk::Source;
    // The image id is handed over beside the unit's id, and the model is pooled under it.
    AddModel(enemyUnitModelPool, kind.img_id, ActorSetting::BATTLE_ENEMY,
             [&] { return QFUnitInstance::CreateUnitActor_For_EnemyInBattleByImgId(kind.unit_rsc_id, kind.img_id); });

    const auto addCreature = [this](int32_t unitRscId, Source source) {
        // Unlike a hero's creatures, those of an enemy that no buff calls share the enemy pool and
        // need no record.
        AddSummonModelInPool(source == Source::Buff ? summonUnitModelPool : enemyUnitModelPool, unitRscId);
    };
    if (!kind.isDoppelganger) {
        // A passing unit with nothing but its id set, made for the walk and dropped after it.
        QFUnitInstance enemy;
        enemy.SetRSC_ID(kind.unit_rsc_id);
        // A doppelganger skips this walk. Its creatures come from the floor's skill, and without
        // such a skill it brings none.
        SummonWalk::OfUnit(enemy, SummonWalk::Awakened::AllAndHidden, addCreature);
    } else if (const AwakenedSkill* skill = Doppelgangers::FloorSkill()) {
        SummonWalk::OfEntry(skill->awakened_skill_rsc_id, Source::AwakenedSkill, addCreature);
    }
}

}  // namespace gh
