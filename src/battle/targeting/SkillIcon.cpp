#include "battle/targeting/SkillIcon.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/SkillInfoBox.h"
#include "core/UtilScene.h"
#include "core/UtilUI.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/SkillRows.h"
#include "engine/controls/Sprite.h"
#include "ui/ScreenPart.h"
#include "ui/icons/MarkKind.h"
#include "ui/widgets/ZOR_SMSprite_Connector.h"

namespace gh {
namespace {

// In the order of SkillIcon::Mark.
constexpr struct {
    MarkKind kind;
    bool isPoolable = true;
} kSkillMarks[] = {
    {{"Prefabs/SkillLockMark", -3}, false}, {{"Prefabs/IconSelect", -6}, false}, {{"Prefabs/ConditionEquipMark", -4}},
    {{"Prefabs/AwakenMark", -5}},           {{"Prefabs/HeroBlack", -3}},         {{"Prefabs/Mark/Mark_Enhance", -5}},
};

constexpr struct {
    std::string_view mark, words;
} kPieces[] = {{"weapon", "weapon"}, {"armor", "armour"}, {"accessory", "accessory"}};

const auto& PieceFor(const AwakenedSkill& skill) {
    using enum Equipment::EQUIPMENT_TYPE;
    const auto needed = skill.Condition_Equipment();
    return kPieces[needed == WEAPON ? 0 : needed == ARMOR ? 1 : 2];
}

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
    RefreshEnhance(owner);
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

void SkillIcon::RefreshEnhance(const QFUnitInstance* owner) {
    if (!owner || !owner->RSC() || owner->GetEnhanceSkillRate(activeSkill_->active_skill_rsc_id, true) <= 0) return;
    SkillInfoBox::SetSkillEnhancedIcon(*SetMark(Enhance, true), *owner, *activeSkill_);
}

void SkillIcon::Clear() {
    m_skillSprite->SetActive(false);
    for (int mark = 0; mark < kMarks; ++mark) SetMark(static_cast<Mark>(mark), false);
    SetIconOn(true);
    m_blinded = false;
    activeSkill_ = nullptr;
    awakenedSkill_ = nullptr;
    iconSize = {IconParts::kBaseSize, IconParts::kBaseSize};
}

std::string SkillIcon::InWords() const {
    if (!activeSkill_ && !awakenedSkill_) return {};
    std::string words = activeSkill_ ? activeSkill_->field_name : awakenedSkill_->field_name;
    if (marks_[ConditionEquip]) words += Format(", for the {0}", PieceFor(*awakenedSkill_).words);
    if (marks_[Awaken]) words += ", advanced";
    if (marks_[Enhance]) words += ", enhanced";
    return words;
}

// --- Its look

void SkillIcon::SetSize(float width, float height) {
    iconSize = {width, height};
    const float x = width / IconParts::kBaseSize, y = height / IconParts::kBaseSize;
    IconParts::Scale(m_skillSprite, x, y);
    for (GameObject* mark : marks_) IconParts::Scale(mark, x, y);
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
    const auto& [kind, isPoolable] = kSkillMarks[mark];
    const bool isPooled = bUseObjectPool && isPoolable;
    if (!shown) {
        IconParts::GiveBack(kind.path, std::exchange(marks_[mark], nullptr), isPooled);
        return nullptr;
    }

    GameObject& made = IconParts::Take(kind.path, Object(), isPooled);
    marks_[mark] = made;
    made.localPosition.z = kind.depth;
    Util::SetLayer_ChildrenObjects(made, m_skillSprite->layer);
    SetSize(iconSize.x, iconSize.y);
    return &made;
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
    for (const auto& piece : kPieces) mark.SetActive(piece.mark, &piece == &PieceFor(*awakenedSkill_));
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
