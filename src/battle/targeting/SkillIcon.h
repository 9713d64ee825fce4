#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/scene/Component.h"
#include "engine/words/Told.h"
#include "ui/icons/IPoolingObject.h"
#include "ui/icons/IconParts.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {

class QFUnitInstance;
struct ActiveSkill;
struct AwakenedSkill;

// The icon of an active or an awakened skill, with its marks. Show the skill first, then give the size, then the marks:
// another skill takes both away.
class SkillIcon : public Component, public IPoolingObject, public Told {
public:
    static constexpr ZORIconCreater::ZOR_TYPE SKILL_ICONS_ARRAY_BY_ZOR[] = {ZORIconCreater::SKILL,
                                                                            ZORIconCreater::SKILL2};

    static SkillIcon& Create(const ActiveSkill* skill);

    // --- The skill. The owner, who may be none, decides the mark of an enhanced one.

    void SetSkill(const ActiveSkill* skill, const QFUnitInstance* owner);
    void SetSkill(const AwakenedSkill* skill, const QFUnitInstance* owner);
    const ActiveSkill* GetActiveSkill() const { return activeSkill_; }  // None when it shows another kind.
    const AwakenedSkill* GetAwakenedSkill() const { return awakenedSkill_; }
    void Clear();
    std::string InWords() const override;  // Its name, and what its marks say.

    // --- Its look

    void SetSize(float width, float height);
    void SetSpriteZ(float z);
    void SetIconOn(bool on);  // Off is grey.
    void SetLayer(int layer);
    void SetLayer(std::string_view layerName);

    void MarkSelect(bool shown);
    void MarkLock(bool shown);
    void MarkConditionEquip(bool shown);  // The kind of equipment that an awakened skill needs.
    void MarkAwaken(bool shown);          // Dark for an awakened skill that is covered by then.
    void MarkEnhance(bool shown);
    void SetBlind(bool covered);
    bool IsBlinded() const { return m_blinded; }
    bool IsAwakend() const { return static_cast<bool>(marks_[Awaken]); }

    // --- Whether the marks are borrowed from the shared pool

    void SetUseObjectPool(bool use);
    void ReleaseObject() override;  // Gives them back.

    void OnAdded() override;

private:
    enum Mark { Lock, Select, ConditionEquip, Awaken, Blind, Enhance, kMarks };

    void RefreshSprite(int32_t iconId);
    void RefreshEnhance(const QFUnitInstance* owner);
    GameObject* SetMark(Mark mark, bool shown);  // The mark, when it was made just now.

    const ActiveSkill* activeSkill_ = nullptr;
    const AwakenedSkill* awakenedSkill_ = nullptr;
    Ref<GameObject> m_skillSprite;
    std::array<Ref<GameObject>, kMarks> marks_;
    Vector2 iconSize{IconParts::kBaseSize, IconParts::kBaseSize};
    bool m_blinded = false;
    bool bUseObjectPool = true;
};

}  // namespace gh
