#include "battle/presentation/hud/BattleSkillGuide.h"

#include <vector>

#include "app/ContentsManager.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/HudObjects.h"
#include "battle/squads/BattleSquad.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/base/PerRun.h"
#include "engine/base/Time.h"
#include "engine/scene/Template.h"

namespace gh {

namespace {

struct GuideState {
    std::vector<Ref<GameObject>> anchors, touchArrowPool;  // One for each hero, in their order.
    bool bUseGuideUI = false, bStart = true, bHide = true;
    float checkTime = 0, baseTime = 0;
    float idleTime = 0;  // In real seconds.
};

GuideState& TheGuide() {
    return PerRun<GuideState>();
}

}  // namespace

void BattleSkillGuide::UseSkillGuideUI(bool use) {
    TheGuide().bUseGuideUI = use;
}

bool BattleSkillGuide::IsUseSkillGuideUI() {
    return TheGuide().bUseGuideUI;
}

void BattleSkillGuide::SetATBInfo(std::span<GameObject* const> anchors, float delay, BattleSquad& heroSquad,
                                  float baseTime) {
    GuideState& guide = TheGuide();
    guide.anchors.assign(anchors.begin(), anchors.begin() + std::min<size_t>(anchors.size(), heroSquad.SquadCount()));
    guide.checkTime = delay;
    guide.baseTime = baseTime;
}

void BattleSkillGuide::SetSkillGuide() {
    GuideState& guide = TheGuide();
    guide.bUseGuideUI = true;
    guide.touchArrowPool.clear();
    const auto original = ContentsManager::Load<Template>("Prefabs/UIEffect/Skill_guide");
    if (!original) return;
    for (GameObject* anchor : guide.anchors) {
        GameObject& arrow = original->Instantiate();
        arrow.name = "touchArrow";
        Hud::Attach(&arrow, anchor);
        guide.touchArrowPool.push_back(arrow);
    }
}

void BattleSkillGuide::UnsetSkillGuide() {
    UseSkillGuideUI(false);
    for (GameObject* arrow : std::exchange(TheGuide().touchArrowPool, {})) {
        if (arrow) arrow->Destroy();
    }
}

// --- The arrows

void BattleSkillGuide::Hide(bool hide) {
    if (!IsUseSkillGuideUI()) return;
    TheGuide().bHide = hide;
    for (GameObject* arrow : TheGuide().touchArrowPool) Hud::SetActive(arrow, !hide);
    if (hide) StopTime();
}

bool BattleSkillGuide::IsHide() {
    return TheGuide().bHide;
}

// When an arrow comes back all start over, so that they pulse in step.
void BattleSkillGuide::Refresh() {
    const auto& arrows = TheGuide().touchArrowPool;
    const Battle* battle = Battle::Instance();
    bool anyCameBack = false;
    for (int column = 0; battle && column < std::ssize(arrows); ++column) {
        const BattleSquadSlot* hero = battle->ATB.heroPanel.SlotOf(column);
        const bool canCast = hero && hero->IsLivingUnit() && !hero->buffDish.IsActiveSkillSealed();
        anyCameBack = anyCameBack || (canCast && arrows[column] && !arrows[column]->ActiveSelf());
        Hud::SetActive(arrows[column], canCast);
    }
    if (anyCameBack) std::ranges::for_each(arrows, Hud::RestartParticles);
}

void BattleSkillGuide::ChangeSpeed() {
    if (Time::TimeScale() <= 0) return;
    const float speed = TheGuide().baseTime / Time::TimeScale();
    for (const GameObject* arrow : TheGuide().touchArrowPool) {
        if (arrow)
            arrow->ForEachInChildren<ParticleSystem>([&](ParticleSystem& glow) { glow.simulationSpeed = speed; });
    }
}

// --- The wait

void BattleSkillGuide::StartTime() {
    TheGuide().idleTime = 0;
    TheGuide().bStart = IsUseSkillGuideUI();
}

void BattleSkillGuide::StopTime() {
    TheGuide().bStart = false;
}

bool BattleSkillGuide::IsStart() {
    return TheGuide().bStart;
}

void BattleSkillGuide::Update() {
    GuideState& guide = TheGuide();
    if (!guide.bUseGuideUI || !guide.bStart || Time::TimeScale() <= 0) return;
    guide.idleTime += Time::DeltaTime() / Time::TimeScale();
    if (guide.idleTime <= guide.checkTime) return;
    Hide(false);
    ChangeSpeed();
    Refresh();
    StopTime();
}

}  // namespace gh
