/*
 * Shows a countdown on one of two faces below the counter. Init chooses the face and remembers the
 * skill, and pass and Reset then write to that face, so Init must come first. Each new number
 * starts a clip.
 */
#include "battle/presentation/SkillCounter.h"

#include "battle/loop/HudObjects.h"
#include "core/UtilUI.h"
#include "data/schema/SkillRows.h"
#include "engine/animation/Animation.h"

namespace gh {

namespace {

const TemplateComponent<SkillCounter> registered("SkillCounter");

}  // namespace

void ShowCount(const GameObject* face, int32_t count, std::string_view clip) {
    Util::SetUITextByText(face, "Counter", std::to_string(count));
    if (Hud::Play(face, clip)) face->GetComponent<Animation>()->PlayQueued("Counter_Loop");
}

void SkillCounter::Init(const ActiveSkill& skill, TYPE type) {
    skill_ = &skill;
    bc_counter_init = skill.cooltime;
    // NONE keeps the face that an earlier Init chose.
    if (type != TYPE::NONE) {
        Hud::SetActive(face_, false);
        face_ = Find(type == TYPE::BOMB ? "Bomb" : "Potion");
    }
    Hud::SetActive(face_, true);
    Object().localPosition = {};
    // A cooltime of 3 is written as 4 here, while Reset writes 3.
    ShowCount(face_, bc_counter_init + 1, "Counter_On");
}

void SkillCounter::pass(const ActiveSkill* skill, int32_t remainingTurns) {
    if (skill == skill_) ShowCount(face_, remainingTurns + 1, "Counter_Minus");
}

void SkillCounter::Reset() {
    Object().localPosition = {};
    ShowCount(face_, bc_counter_init, "Counter_On");
}

}  // namespace gh
