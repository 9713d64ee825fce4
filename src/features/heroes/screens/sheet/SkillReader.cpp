/*
 * Ties the rows of skill icons to the box that explains one skill. Bind must come first; Show then
 * fills the icons for a hero and picks a skill itself, and taps pick others through the same
 * Choose. Of the two selected indices at most one is 0 or more, and it names the skill last chosen
 * outside the advanced place.
 */
#include "features/heroes/screens/sheet/SkillReader.h"

#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/preview/SkillPreviewPopupState.h"
#include "battle/targeting/SkillIcon.h"
#include "ui/QFSound.h"

namespace gh {

void SkillReader::Bind(GameObject& root, const Layout& layout) {
    layout_ = layout;
    root_ = ObjectPart(root);
    page_.Bind(root.Get(layout.box), layout.page);
    skills_.Bind(root, layout.rows, [this](const SkillRows::Slot& slot, const POINTER_INFO& pointer) {
        if (pointer.IsTap()) Choose(slot);
    });
    root_.BindTap(layout.preview, [this] { OnSkillPreviewButton(); });
}

void SkillReader::Show(std::shared_ptr<QFUnitInstance> hero, HeroFrom from) {
    hero_ = std::move(hero);
    from_ = from;
    // With both at -1, Choose sees a change of row, so the pick made below plays "Silence" and not
    // a click.
    selectedNormalSkillIdx = selectedAwakenSkillIdx = -1;
    root_.SetActive(layout_.preview, true);
    page_.Clear();
    if (!hero_) return skills_.Clear();

    skills_.Show(*hero_);
    if (const auto& first = skills_.Active().front(); first.icon->GetActiveSkill()) Choose(first);
    const auto& gift = skills_.Awakened().front();
    // This comes second so that a material monster opens on its awakened skill even if it has an
    // active one.
    if (SkillRows::IsMaterialMonster(*hero_) && gift.icon->GetAwakenedSkill()) Choose(gift);
}

void SkillReader::Release() {
    // Before Bind there is no root, and nothing to give back.
    if (!root_.RootObj()) return;
    page_.Release();
    skills_.Clear();
    hero_ = nullptr;
}

void SkillReader::Choose(const SkillRows::Slot& slot) {
    using enum SkillRows::Row;
    // From active 0 to active 1 stays in the row; from active 0 to awakened 0 does not.
    const bool staysInRow = (slot.row == Active ? selectedNormalSkillIdx : selectedAwakenSkillIdx) >= 0;
    QFSound::PlaySE(slot.row == Advanced || staysInRow ? ScreenPart::kClick : "Silence");
    if (slot.row != Advanced) {
        selectedNormalSkillIdx = slot.row == Active ? slot.index : -1;
        selectedAwakenSkillIdx = slot.row == Awakened ? slot.index : -1;
    }

    skills_.MarkOnly(slot);
    root_.SetActive(layout_.preview, slot.row == Active);
    if (const ActiveSkill* skill = slot.icon->GetActiveSkill()) page_.Show(*skill, *hero_, from_);
    if (const AwakenedSkill* skill = slot.icon->GetAwakenedSkill()) page_.Show(*skill, *hero_);
}

void SkillReader::OnSkillPreviewButton() const {
    if (!hero_ || selectedNormalSkillIdx < 0) return;
    // The popup is given the place counted from 1, so index 0 goes out as 1.
    Game::Popup<SkillPreviewPopupState>().OpenSkillPreview(*hero_, selectedNormalSkillIdx + 1, hero_->IsAdvanced());
}

}  // namespace gh
