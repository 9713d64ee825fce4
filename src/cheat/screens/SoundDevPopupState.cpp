/*
 * Shows the effects of one active skill and plays them on demand. Open stores the skill's id
 * before it pushes the state, because Start reads it to select a row. UnitSet then hangs the
 * effects under effectObject, and OnPlayButton starts whatever it finds there. Opening the popup
 * only loads the effects, while a tap on a skill also plays them.
 */
#include "cheat/screens/SoundDevPopupState.h"

#include "app/Game.h"
#include "battle/presentation/BattleEffectPool.h"
#include "battle/presentation/BattleShootingHandler.h"
#include "battle/presentation/Bolt.h"
#include "battle/skills/ActiveSkillSys.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SkillRows.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<SoundDevPopupState> registered("Popup_SoundDev");

struct SkillChoiceRow : ScreenComponent<> {
    void Show(int32_t id) { SetText("Name", Game::RSC().active_skill->dic.At(id).field_name); }
};

}  // namespace

void SoundDevPopupState::Open(const ActiveSkill& shown) {
    Game::Popup<SoundDevPopupState>().skill = shown.active_skill_rsc_id;
    Game::PushSubGameState(kId);
}

void SoundDevPopupState::Start() {
    effectObject = Get("Popup/01Effect");
    BindClick("Popup/02Button_Play", &SoundDevPopupState::OnPlayButton);

    std::vector<int32_t> all;
    for (const auto& [id, row] : Game::RSC().active_skill->dic) all.push_back(id);
    // 0 means that no skill was chosen yet. With an empty table it stays 0, and UnitSet finds no
    // row and loads nothing.
    if (skill == 0 && !all.empty()) skill = all.front();
    auto& skills = Records<SkillChoiceRow>("Popup/Skills");
    skills.OnTap("", [this, &skills](int32_t chosen) {
        skills.Select(chosen);
        // Stored before UnitSet, which takes the skill from the field and not from an argument.
        skill = chosen;
        UnitSet();
        OnPlayButton();
    });
    skills.Show(std::move(all));
    skills.Select(skill);
    skills.ScrollTo(skill);
    UnitSet();
}

void SoundDevPopupState::UnitSet() {
    using enum EffectCategory;
    // Only the effects go; the parts stay, since new effects look them up by name below. This
    // comes before the early return, so a skill without effects leaves the parts empty instead of
    // showing the last one's.
    for (GameObject* part : effectObject->Children()) {
        for (GameObject* effect : part->Children()) effect->Destroy();
    }
    const ActiveSkill* row = Game::RSC().active_skill->dic.Find(skill);
    const SkillEffect* effects = row ? ActiveSkillSys::GetEffect(*row) : nullptr;
    if (!effects) return;
    BattleEffectPool pool;
    for (const auto& [category, effectId] : {std::pair{A, effects->attack_effect_id},
                                             {B, effects->bolt_effect_id},
                                             {M, effects->main_effect_id},
                                             {T, effects->target_effect_id}}) {
        GameObject* effect = pool.LoadEF(category, effectId);
        if (!effect) continue;
        // The category gives the name of the part, so the bolt effect hangs under "B". The
        // position is then zeroed to put the effect right on its part.
        effect->SetParentKeepLocal(&effectObject->Get(BattleEffectPool::ef_category_str(category)));
        effect->localPosition = {};
    }
}

void SoundDevPopupState::OnPlayButton() const {
    effectObject->ForEachInChildren<BattleEffectHandler>([](BattleEffectHandler& effect) { effect.EffectStart(0); });
    // One bolt is enough to hear the shot, so the first one found flies and others stay. It starts
    // at its own parent, and effectObject serves as the target because there is no enemy here.
    Bolt* first = nullptr;
    effectObject->ForEachInChildren<Bolt>([&](Bolt& bolt) {
        if (!first) first = &bolt;
    });
    if (first)
        first->Leave({.target = effectObject, .multipleDelay = 0.1f, .index = 1, .start = first->Object().Parent()});
}

}  // namespace gh
