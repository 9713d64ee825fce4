#include "battle/targeting/SkillIcon.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/SkillInfoBox.h"
#include "core/QFObjectPoolManager.h"
#include "core/UtilScene.h"
#include "core/UtilUI.h"
#include "data/schema/SkillRows.h"
#include "engine/controls/Sprite.h"
#include "ui/ScreenPart.h"
#include "ui/widgets/ZORIconCreater.h"
#include "ui/widgets/ZOR_SMSprite_Connector.h"

namespace gh {
namespace {

constexpr ZORIconCreater::ZOR_TYPE SKILL_ICONS_ARRAY_BY_ZOR[] = {ZORIconCreater::SKILL, ZORIconCreater::SKILL2};

struct SkillMark {
    std::string_view path;
    float z;
    bool isPoolable;
};

constexpr SkillMark kSkillMarks[] = {
    {"Prefabs/SkillLockMark", -3, false}, {"Prefabs/IconSelect", -6, false}, {"Prefabs/ConditionEquipMark", -4, true},
    {"Prefabs/AwakenMark", -5, true},     {"Prefabs/HeroBlack", -3, true},   {"Prefabs/Mark/Mark_Enhance", -5, true},
};

}  // namespace

SkillIcon& SkillIcon::Create(const ActiveSkill* skill) {
    auto& icon = GameObject::Create("Skill Icon").AddComponent<SkillIcon>();
    icon.SetSkill(skill, nullptr);
    return icon;
}

void SkillIcon::OnAdded() {
    m_skillSprite = GameObject::Create("icon", &Object());
    m_skillSprite->localPosition = {0, 0, -1};
    m_skillSprite->AddComponent<Sprite>().SetSize(iconSize);
    m_skillSprite->AddComponent<ZOR_SMSprite_Connector>();
    m_skillSprite->SetActive(false);
}

// --- The skill

void SkillIcon::SetSkill(const ActiveSkill* skill, const QFUnitInstance* owner) {
    if (skill && skill == activeSkill_) return;
    Clear();
    if (!skill) return;
    activeSkill_ = skill;
    if (owner && owner->RSC() && owner->GetEnhanceSkillRate(skill->active_skill_rsc_id, true) > 0) {
        if (GameObject* mark = SetMark(Enhance, true)) SkillInfoBox::SetSkillEnhancedIcon(*mark, *owner, *skill);
    }
    RefreshSprite(skill->icon_id);
}

void SkillIcon::SetSkill(const AwakenedSkill* skill, const QFUnitInstance*) {
    if (skill && skill == awakenedSkill_) return;
    Clear();
    awakenedSkill_ = skill;
    if (skill) RefreshSprite(skill->icon_id);
}

void SkillIcon::RefreshSprite(int32_t iconId) {
    m_skillSprite->SetActive(true);
    ZORIconCreater::SetZORArrayIcon(SKILL_ICONS_ARRAY_BY_ZOR, m_skillSprite, iconId, iconSize.x, iconSize.y);
    Util::SetLayer_UI_Stuff(Object(), Game::modelessLayer);
    Object().layer = Game::modelessUILayer;
}

void SkillIcon::Clear() {
    m_skillSprite->SetActive(false);
    for (int mark = 0; mark < kMarks; ++mark) SetMark(static_cast<Mark>(mark), false);
    SetIconOn(true);
    m_blinded = false;
    activeSkill_ = nullptr;
    awakenedSkill_ = nullptr;
    iconSize = {kBaseSize, kBaseSize};
}

// --- Its look

void SkillIcon::SetSize(float width, float height) {
    iconSize = {width, height};
    const Vector3 scale{width / kBaseSize, height / kBaseSize, 1};
    m_skillSprite->localScale = scale;
    for (GameObject* mark : marks_) {
        if (mark) mark->localScale = scale;
    }
}

void SkillIcon::SetSpriteZ(float z) {
    m_skillSprite->localPosition.z = z;
}

void SkillIcon::SetIconOn(bool on) {
    const float shade = on ? 1 : 150 / 255.f;
    m_skillSprite->GetComponent<Sprite>()->color = {shade, shade, shade, 1};
}

void SkillIcon::SetLayer(int layer) {
    Util::SetLayer_ChildrenObjects(Object(), layer);
}

void SkillIcon::SetLayer(std::string_view layerName) {
    SetLayer(NameToLayer(layerName));
}

GameObject* SkillIcon::SetMark(Mark mark, bool shown) {
    if (shown == static_cast<bool>(marks_[mark])) return nullptr;
    const SkillMark& kind = kSkillMarks[mark];
    const bool isPooled = bUseObjectPool && kind.isPoolable;
    if (!shown) {
        GameObject* old = std::exchange(marks_[mark], nullptr);
        isPooled ? QFObjectPoolManager::Instance().Release(kind.path, old, false) : old->DestroyImmediate();
        return nullptr;
    }

    GameObject* made = isPooled ? QFObjectPoolManager::Instance().GetGameObject(kind.path)
                                : QFObjectPoolManager::Instance().CreateObject(kind.path);
    if (!made) return nullptr;
    marks_[mark] = made;
    made->SetParentKeepLocal(&Object());
    made->localPosition = {0, 0, kind.z};
    made->SetActive(true);
    Util::SetLayer_ChildrenObjects(*made, m_skillSprite->layer);
    SetSize(iconSize.x, iconSize.y);
    return made;
}

void SkillIcon::MarkSelect(bool shown) {
    SetMark(Select, shown);
}

void SkillIcon::MarkLock(bool shown) {
    SetIconOn(!shown);
    SetMark(Lock, shown);
}

void SkillIcon::MarkConditionEquip(bool shown) {
    const ObjectPart mark(SetMark(ConditionEquip, shown && awakenedSkill_));
    if (!mark.RootObj()) return;
    const bool isWeapon = awakenedSkill_->condition_equip == 1, isArmor = awakenedSkill_->condition_equip == 2;
    mark.SetActive("weapon", isWeapon);
    mark.SetActive("armor", isArmor);
    mark.SetActive("accessory", !isWeapon && !isArmor);
}

void SkillIcon::MarkAwaken(bool shown) {
    const ObjectPart mark(SetMark(Awaken, shown));
    const bool isDark = awakenedSkill_ && m_blinded;
    mark.SetActive("on", !isDark);
    mark.SetActive("off", isDark);
}

void SkillIcon::MarkEnhance(bool shown) {
    SetMark(Enhance, shown);
}

void SkillIcon::SetBlind(bool covered) {
    m_blinded = covered;
    SetMark(Blind, covered);
}

// --- The pool

void SkillIcon::SetUseObjectPool(bool use) {
    if (bUseObjectPool || use) Clear();
    bUseObjectPool = use;
}

void SkillIcon::ReleaseObject() {
    if (bUseObjectPool) Clear();
}

}  // namespace gh
