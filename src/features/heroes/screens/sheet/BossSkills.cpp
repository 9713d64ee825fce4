#include "features/heroes/screens/sheet/BossSkills.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/targeting/SkillIcon.h"
#include "engine/controls/Button.h"

namespace gh {

void BossSkills::Bind(GameObject& root, const Layout& layout) {
    root_ = ObjectPart(root);
    layout_ = layout;
    box_ = SkillBox(root.Get(layout.box));
    active_ = IconsOf(layout.active);
    awakened_ = IconsOf(layout.awakened);
    for (const auto* row : {&active_, &awakened_}) {
        for (const Ref<SkillIcon>& icon : *row)
            icon->Object().Get<Button>("").onInput.Set(
                [this, icon](const POINTER_INFO& pointer) { OnInput(*icon, pointer); });
    }
}

std::vector<Ref<SkillIcon>> BossSkills::IconsOf(std::string_view path) const {
    std::vector<Ref<SkillIcon>> icons;
    while (GameObject* place = root_.RootObj()->FindOptional(Format("{0}{1}", path, icons.size() + 1)))
        icons.emplace_back(place->GetOrAddComponent<SkillIcon>());
    return icons;
}

void BossSkills::Put(SkillIcon& icon, const auto* skill) const {
    icon.Clear();
    icon.Object().SetActive(skill != nullptr);
    if (!skill) return;
    icon.SetSkill(skill, nullptr);
    icon.SetSize(layout_.iconSize, layout_.iconSize);
}

void BossSkills::Show(std::shared_ptr<QFUnitInstance> enemy) {
    enemy_ = std::move(enemy);
    for (int32_t index = layout_.hasNormal ? -1 : 0; const Ref<SkillIcon>& icon : active_) {
        const ActiveSkill* skill = nullptr;
        if (enemy_ && index < enemy_->RealActiveSkillCount())
            skill = index < 0 ? enemy_->GetRealNormalSkill() : enemy_->GetRealActiveSkill(index, /*bSetCoolTime=*/true);
        Put(*icon, skill);
        ++index;
    }
    for (int32_t index = 0; const Ref<SkillIcon>& icon : awakened_) {
        const bool has = enemy_ && index < enemy_->RealAwakenedSkillCount();
        Put(*icon, has ? enemy_->GetRealAwakendSkill(index) : nullptr);
        ++index;
    }
}

void BossSkills::OnInput(SkillIcon& pressed, const POINTER_INFO& pointer) {
    SkillIcon* touched = &pressed;
    if (pointer.event == PointerEvent::DRAG && pointer.hit.collider) {
        if (auto* other = pointer.hit.collider->Object().GetComponent<SkillIcon>()) touched = other;
    }
    if (enemy_) box_.OnIconInput(*touched, pointer, *enemy_);
}

void BossSkills::Release() {
    for (const auto* row : {&active_, &awakened_}) {
        for (const Ref<SkillIcon>& icon : *row) {
            if (icon) icon->ReleaseObject();
        }
    }
    enemy_ = nullptr;
}

}  // namespace gh
