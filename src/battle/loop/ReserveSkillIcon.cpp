/*
 * Moves pooled skill icons through three stages on a unit's status bar: appear, loop, and leave.
 * The animation's completion callback leads from one stage to the next, and the last callback
 * gives the icon back to its pool. The icons lie under one anchor beside a permanent edge object,
 * so code that walks the anchor's children has to pass over that edge.
 */
#include "battle/loop/ReserveSkillIcon.h"

#include "battle/loop/Battle.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/squads/BattleSquadSlot.h"
#include "data/schema/SkillRows.h"
#include "engine/animation/ParticleSystem.h"
#include "ui/widgets/AniEvent.h"

namespace gh {

namespace {

constexpr std::string_view kIconEdge = "SkillEdge_Loop";  // The one child of the anchor that is no icon.

void StopSkillIconParticle(ParticleSystem* particles) {
    if (!particles) return;
    particles->loop = false;
    particles->Stop();
    particles->Clear();
}

void PlaySkillIconParticle(ParticleSystem* particles) {
    if (!particles) return;
    StopSkillIconParticle(particles);
    particles->loop = true;
    particles->Play();
}

}  // namespace

void ReserveSkillIcon::StartReserveSkillIconUnit(BSUIInfo& statusBar, const ActiveSkill* skill) {
    Battle* battle = Battle::Instance();
    if (!battle || !skill || !statusBar.SKILL_ICON_TRANS()) return;
    GameObject* icon = battle->bundle.PopSkillIcon_FromPool(skill->icon_id);
    if (!icon) return;

    Hud::Attach(icon, statusBar.SKILL_ICON_TRANS());
    icon->localScale = Vector3::One();
    // The bar is looked up when the animation ends, through the icon's parent at that moment, so
    // an icon that has left its bar starts no particles.
    Hud::WhenCompleted(icon, [icon] {
        Hud::Play(icon, "SkillIcon_loop");
        if (const auto* bar = icon->GetComponentInParent<BSUIInfo>()) PlaySkillIconParticle(bar->SKILL_ICON_PS());
    });
    Hud::Play(icon, "SkillIcon_on");
}

void ReserveSkillIcon::DoReserveSkillIconUnit(BattleSquadSlot* slot) {
    const BSUIInfo* bar = slot ? slot->BSUI_INFO() : nullptr;
    if (!bar || !bar->SKILL_ICON_TRANS()) return;

    const std::vector<GameObject*> children = bar->SKILL_ICON_TRANS()->Children();
    for (GameObject* icon : children) {
        // An icon already flying off is passed over, so two casts in quick succession send off two
        // different icons.
        if (icon->name == kIconEdge || Hud::IsPlaying(icon, "SkillIcon_off")) continue;
        Hud::WhenCompleted(icon, [icon] { StopReserveSkillIconUnit(icon); });
        slot->Bundle().ChangeMapSkillOn();
        Hud::Play(icon, "SkillIcon_off");
        // The edge counts as a child: with it and this icon the size is 2 and the particles stop,
        // while a second icon makes it 3 and they go on.
        if (children.size() < 3) StopSkillIconParticle(bar->SKILL_ICON_PS());
        return;
    }
}

void ReserveSkillIcon::StopReserveSkillIconUnit(GameObject* icon) {
    Battle* battle = Battle::Instance();
    if (!icon || !battle) return;
    Hud::Stop(icon);
    if (auto* events = icon->GetComponent<AniEvent>()) events->FinishColorChange();
    battle->bundle.PushSkillIcon_IntoPool(*icon);
}

void ReserveSkillIcon::StopReserveSkillIconUnitAll(BSUIInfo& statusBar) {
    if (!statusBar.SKILL_ICON_TRANS()) return;
    StopSkillIconParticle(statusBar.SKILL_ICON_PS());
    for (GameObject* icon : statusBar.SKILL_ICON_TRANS()->Children()) {
        if (icon->name != kIconEdge) StopReserveSkillIconUnit(icon);
    }
}

}  // namespace gh
