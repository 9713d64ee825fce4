#include "battle/preview/PreviewBundle.h"

#include <algorithm>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/presentation/EffectPreloader.h"
#include "battle/presentation/SummonWalk.h"
#include "battle/presentation/UnitActor.h"
#include "battle/preview/SkillPreviewPopupState.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Battlefield.h"

namespace gh {

SkillPreviewPopupState& PreviewBundle::SkillPreview() {
    return Game::Popup<SkillPreviewPopupState>();
}

bool PreviewBundle::HasResurrection(const QFUnitInstance& hero) {
    return std::ranges::any_of(ActivePattern::kRevivals,
                               [&](int32_t pattern) { return hero.IsHaveActiveSkillPattern(pattern); });
}

void PreviewBundle::Init() {
    BindPools(Battlefield::PreviewRoot().Get("Popup/Battle"));
    ClearSquad();
}

void PreviewBundle::ClearSquad() {
    if (Battle* battle = Battle::Instance()) {
        battle->heroSquad.ClearSquad(false);
        battle->enemySquad.ClearSquad(false);
    }
}

void PreviewBundle::InitEffectAndUIs() {
    const QFUnitInstance& hero = SkillPreview().HeroUnit();
    const int heroes = (HasResurrection(hero) ? 2 : 1) + std::max(hero.GetSummonUnitCount(), 0);
    InitializeBSUIs("BSUI_ForPreview", heroes, SCARECROW_UNIT_MAX);
    InitializeEFs(heroes, SCARECROW_UNIT_MAX);
    InitBattleEF_Hero();
    ContentsManager::UnloadUnusedAssets();
}

void PreviewBundle::InitBattleEF_Hero() {
    const EffectPreloader preloader(*this, false);
    const auto load = [&](const QFUnitInstance& unit) {
        preloader.Add_Skill_Effect(unit);
        preloader.Add_Buff_Effect(SquadSide::HERO, unit);
    };
    for (const BattleSquadSlot* slot : SkillPreview().HeroSquad().Occupied()) {
        const QFUnitInstance* unit = slot->Unit();
        if (!unit) continue;
        load(*unit);
        SummonWalk::OfUnit(*unit, SummonWalk::Awakened::OnlyAwake,
                           [&](int32_t rscId, SummonWalk::Source) { load(*SummonWalk::StandIn(rscId)); });
    }
}

// --- Models

void PreviewBundle::AddPreviewModel(const ScenePool& pool, const Unit& row, ActorSetting setting) {
    AddModel(pool, row.img_id, setting,
             [&] { return QFUnitInstance::CreateUnitActor_For_HeroSkillPreview(row, setting); });
}

void PreviewBundle::AddHeroModelInPool() {
    constexpr ActorSetting kSetting = ActorSetting::PREVIEW_HERO;
    const QFUnitInstance& hero = SkillPreview().HeroUnit();
    AddModel(heroUnitModelPool, hero.ImgId(), kSetting,
             [&] { return QFUnitInstance::CreateUnitActor_For_HeroSkillPreivew_Costume(hero, kSetting); });

    QFUnitInstance plain;
    plain.SetRSC_ID(hero.Row().unit_rsc_id);
    SummonWalk::OfUnit(plain, SummonWalk::Awakened::All, [this](int32_t rscId, SummonWalk::Source source) {
        AddPreviewModel(source == SummonWalk::Source::Buff ? summonUnitModelPool : heroUnitModelPool,
                        Game::RSC().unit->dic.At(rscId), kSetting);
    });
}

void PreviewBundle::AddEnemyModelInPool() {
    for (int64_t id = -1; id >= -BattleSquad::BATTLE_SQUAD_TOTAL; --id) {
        if (const QFUnitInstance* dummy = SkillPreview().ScarecrowUnitWithId(id))
            AddPreviewModel(enemyUnitModelPool, dummy->Row(), ActorSetting::PREVIEW_ENEMY);
    }
}

void PreviewBundle::AddEXModelInPool() const {
    AddSouls(heroUnitModelPool, ActorSetting::PREVIEW_HERO, 2);
    if (const QFUnitInstance* ghost = SkillPreview().GhostUnit())
        AddPreviewModel(heroUnitModelPool, ghost->Row(), ActorSetting::PREVIEW_HERO);
}

}  // namespace gh
