#pragma once

#include <array>
#include <cstdint>
#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "data/schema/BuffRows.h"
#include "engine/scene/Component.h"

namespace gh {

class BattleSquadSlot;
class ParticleSystem;
class QFBattleDamage;
class Sprite;
class SpriteText;

// The root of a status bar: it knows the bar's parts and plays its effect texts.
class BSUIInfo : public Component {
public:
    using InvocationType = SkillInvocationProtocal::InvocationType;
    using Timing = SkillInvocationProtocal::Timing;
    using FontAnimation = Pattern::ACTION_FONT_ANIM;

    // --- Effect texts. One waits for its timing to be flushed, and then for its turn.

    float initFontYPos = 0, initFontYPosBoss = 0;
    float EffectFontFixedY = 0;

    void AddEffectFont(InvocationType invocation, std::string_view clip);
    void AddEffectFont(int32_t pattern, std::string_view clip);
    void AddEffectFont(const SkillInvocation* invocation, std::string_view clip);
    void AddEffectFont(FontAnimation animation, std::string_view text, Timing timing, std::string_view clip);
    void SetPlayEffectFont(Timing timing);
    void SetPlayEffectFontAll();
    void PlayEffectFont();
    void StopEffectFont();
    void SetEffectFontPos(int index, BattleSquadSlot* owner);
    float GetEffectFontPos() const;

    GameObject* SkillCastHide(bool hide, std::string_view text);  // Answers the board.

    // --- The bars of nearer units cover the others

    void SetDrawLayer();
    void ChangeDrawLayer(int boardIndex);

    // --- Its parts; each may be none

    QFBattleDamage* BATTLE_DAMAGE() const;
    ParticleSystem* SKILL_ICON_PS() const;
    GameObject* EFFECT_FONT_POOL() const { return effectFont; }
    GameObject* SKILL_ICON_TRANS() const { return skillIconEffect; }
    GameObject* SKILL_CAST_TRANS() const;
    GameObject* STAT_UI_TRANS() const { return statUITransform; }
    GameObject* COUNTER_ROOT() const { return counter; }
    GameObject* BUFF_ICON_TRANS() const;
    GameObject* BUFF_ICON_CENTER() const { return buffIconCenterObjct; }
    GameObject* BUFF_ICON_POOL() const { return buffIconPoolObjct; }

    void Awake() override;
    void Fields(FieldList& field) override;
    void Methods(MethodList& method) override;

private:
    struct EffectFontInfo {
        std::string str;
        FontAnimation anim_type;
        std::string anim_name;
    };

    struct LayeredSprite {
        Ref<Sprite> sprite;
        int drawLayer;
    };

    std::vector<EffectFontInfo>& QueueOf(Timing timing);
    void Flush(Timing timing);
    int GetReadyEffectFont() const;
    void ShowEffectFont(int index, const EffectFontInfo& info);
    void PlayImmunity(FontAnimation animation) const;
    void StackUpdate(FontAnimation animation, int32_t pattern) const;

    // From the template
    Ref<Sprite> skillCastTalkBoard;
    Ref<SpriteText> skillCastTalkText;
    Ref<QFBattleDamage> damageFont;
    Ref<GameObject> skillCastObjct, skillIconEffect, effectFont, buffIconCenterObjct, buffIconPoolObjct;
    float effectFontYPos = 0;

    Ref<ParticleSystem> skillCastEffect, skillIconPS;
    Ref<GameObject> statUITransform, counter;
    std::vector<LayeredSprite> layered_;

    Ref<BattleSquadSlot> slot;
    int slotIndex = 0;
    std::array<std::vector<EffectFontInfo>, 3> waiting_;  // By timing.
    std::deque<EffectFontInfo> effect_fontList_Play;
};

}  // namespace gh
