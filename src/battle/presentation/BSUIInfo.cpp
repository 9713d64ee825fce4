#include "battle/presentation/BSUIInfo.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/loop/Battle.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/QFBattleDamage.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquadSlot.h"
#include "core/UtilEffect.h"
#include "engine/animation/Animation.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteBatch.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/MethodList.h"

namespace gh {
namespace {

const TemplateComponent<BSUIInfo> registered("BSUIInfo");

constexpr std::string_view INVOKE_FUN_NAME_EFFECTFONT = "PlayEffectFont", OBJ_NAME_FONT_EFFECT = "FontText";
constexpr std::array<float, 6> ftPos = {0, 30, 45, 50, 55, 60};  // How far below the first each text begins.

ParticleSystem* ParticlesUnder(const GameObject* object) {
    auto* particles = object ? object->GetComponentInChildren<ParticleSystem>(Inactive::Included) : nullptr;
    if (object && !particles) throw NullReferenceError(object->Path() + " has no particles");
    return particles;
}

}  // namespace

void BSUIInfo::Fields(FieldList& field) {
    field("skillCastTalkBoard", skillCastTalkBoard);
    field("skillCastTalkText", skillCastTalkText);
    field("skillCastObjct", skillCastObjct);
    field("skillIconEffect", skillIconEffect);
    field("effectFont", effectFont);
    field("damageFont", damageFont);
    field("buffIconCenterObjct", buffIconCenterObjct);
    field("buffIconPoolObjct", buffIconPoolObjct);
    field("effectFontYPos", effectFontYPos);
    field("initFontYPos", initFontYPos);
    field("initFontYPosBoss", initFontYPosBoss);
}

void BSUIInfo::Methods(MethodList& method) {
    method(INVOKE_FUN_NAME_EFFECTFONT, &BSUIInfo::PlayEffectFont);
}

void BSUIInfo::Awake() {
    skillCastEffect = ParticlesUnder(skillCastObjct);
    skillIconPS = ParticlesUnder(skillIconEffect);
    if (buffIconPoolObjct) {
        for (const GameObject* icon : buffIconPoolObjct->Children()) Util::StopBuffIcon(*icon);
    }
    if (effectFont) effectFont->ForEachInChildren<SpriteText>([](SpriteText& text) { text.SetText(""); });
    StopEffectFont();
    statUITransform = Object().FindOptional("Stat_UI");
    counter = Object().FindOptional("Counter");
    SetDrawLayer();
}

// --- Its parts

QFBattleDamage* BSUIInfo::BATTLE_DAMAGE() const {
    return damageFont;
}

ParticleSystem* BSUIInfo::SKILL_ICON_PS() const {
    return skillIconPS;
}

GameObject* BSUIInfo::SKILL_CAST_TRANS() const {
    return skillCastTalkBoard && skillCastObjct ? skillCastObjct->Parent() : nullptr;
}

GameObject* BSUIInfo::BUFF_ICON_TRANS() const {
    return buffIconCenterObjct ? buffIconCenterObjct->Parent() : nullptr;
}

GameObject* BSUIInfo::SkillCastHide(bool hide, std::string_view text) {
    if (!skillCastTalkBoard) return nullptr;
    skillCastTalkBoard->hidden = hide;
    if (skillCastTalkText) {
        skillCastTalkText->hidden = hide;
        skillCastTalkText->SetText(text);
    }
    if (auto* animation = skillCastTalkBoard->GetComponent<Animation>()) {
        animation->Stop();
        if (!hide) animation->Play();
    }
    if (skillCastEffect) hide ? skillCastEffect->Stop() : skillCastEffect->Play();
    return &skillCastTalkBoard->Object();
}

// --- Queueing effect texts

void BSUIInfo::AddEffectFont(InvocationType invocation, std::string_view clip) {
    if (invocation != InvocationType::NONE) AddEffectFont(static_cast<int32_t>(invocation), clip);
}

void BSUIInfo::AddEffectFont(int32_t pattern, std::string_view clip) {
    AddEffectFont(Game::RSC().skill_invocation->dic.Find(pattern), clip);
}

void BSUIInfo::AddEffectFont(const SkillInvocation* invocation, std::string_view clip) {
    if (!invocation) return;
    AddEffectFont(static_cast<FontAnimation>(invocation->pattern_effect_aninum), invocation->pattern_effect_txt,
                  static_cast<Timing>(invocation->timing), clip);
}

void BSUIInfo::AddEffectFont(FontAnimation animation, std::string_view text, Timing timing, std::string_view clip) {
    if (!effectFont || text.empty()) return;
    const Battle* battle = Battle::Instance();
    if (BattleLog* action = battle ? battle->logManager.GetCurLog() : nullptr; action && slot)
        action->texts.push_back({slot->unit_id, std::string(text)});
    QueueOf(timing).push_back({std::string(text), animation, std::string(clip)});
    if (timing == Timing::None) SetPlayEffectFont(timing);
}

auto BSUIInfo::QueueOf(Timing timing) -> std::vector<EffectFontInfo>& {
    if (timing != Timing::None && timing != Timing::BattleDamage) timing = Timing::Turn;
    return waiting_[static_cast<size_t>(timing)];
}

void BSUIInfo::Flush(Timing timing) {
    std::ranges::move(QueueOf(timing), std::back_inserter(effect_fontList_Play));
    QueueOf(timing).clear();
}

void BSUIInfo::SetPlayEffectFont(Timing timing) {
    Flush(timing);
    if (!effect_fontList_Play.empty() && !IsInvoking(INVOKE_FUN_NAME_EFFECTFONT)) PlayEffectFont();
}

void BSUIInfo::SetPlayEffectFontAll() {
    Flush(Timing::None);
    Flush(Timing::BattleDamage);
    SetPlayEffectFont(Timing::Turn);
}

// --- Playing them

void BSUIInfo::PlayEffectFont() {
    if (effect_fontList_Play.empty()) return;
    const int index = GetReadyEffectFont();
    // The next call is due first: showing a text may queue another.
    Invoke(INVOKE_FUN_NAME_EFFECTFONT, index < 0 ? 0.1f : 0.2f);
    if (index < 0) return;

    const EffectFontInfo info = std::move(effect_fontList_Play.front());
    effect_fontList_Play.pop_front();
    if (slot) {
        PlayImmunity(info.anim_type);
        StackUpdate(info.anim_type, SkillPatternInfo::DIVERSITY);
    }
    ShowEffectFont(index, info);
}

// -1 while all are in the air.
int BSUIInfo::GetReadyEffectFont() const {
    for (int index = 0; index < std::min<int>(effectFont->ChildCount(), ftPos.size()); ++index) {
        const auto* animation = effectFont->Child(index).GetComponent<Animation>();
        if (animation && !animation->IsPlaying()) return index;
    }
    return -1;
}

void BSUIInfo::ShowEffectFont(int index, const EffectFontInfo& info) {
    const GameObject& font = effectFont->Child(index);
    auto& text = font.Get<SpriteText>(OBJ_NAME_FONT_EFFECT);
    text.Object().localScale = Vector3::One();
    text.Object().localPosition.y = 30 - ftPos[index] + GetEffectFontPos();
    text.SetText(info.anim_type == FontAnimation::NONE ? "" : info.str);
    Util::PlayBattleFont(font, info.anim_name);
}

void BSUIInfo::PlayImmunity(FontAnimation animation) const {
    if (animation == FontAnimation::REGIST_CURE) slot->buffDish.CureImmuneSpell();
    if (animation == FontAnimation::REGIST_BUFF) slot->buffDish.BuffImmuneSpell();
    if (animation == FontAnimation::REGIST) slot->buffDish.ImmuneSpell();
}

// A buff that has used a stack shows that together with its text, and goes with its last.
void BSUIInfo::StackUpdate(FontAnimation animation, int32_t pattern) const {
    const SkillInvocation* text = Game::RSC().skill_invocation->dic.Find(pattern);
    if (!text || text->pattern_effect_aninum <= 0 || text->pattern_effect_aninum != static_cast<int>(animation)) return;
    BuffInstance* buff = slot->buffDish.GetBuff(pattern);
    if (!buff || buff->Row().stack_max <= 0) return;

    buff->UpdateDuration(1);
    if (buff->buffStack.StackCount() >= 1) return;
    slot->buffDish.RemoveBuff(*buff);
    slot->buffDish.StartUpdateBuffs();
}

void BSUIInfo::StopEffectFont() {
    if (!effectFont) return;
    for (auto& queue : waiting_) queue.clear();
    effect_fontList_Play.clear();
    for (int index = 0; index < effectFont->ChildCount(); ++index) Util::StopBattleFont(effectFont->Child(index));
    CancelInvoke(INVOKE_FUN_NAME_EFFECTFONT);
}

void BSUIInfo::SetEffectFontPos(int index, BattleSquadSlot* owner) {
    slotIndex = index;
    slot = owner;
}

// The texts of the middle line stand higher than those of its neighbours.
float BSUIInfo::GetEffectFontPos() const {
    return slotIndex >= 3 && slotIndex <= 5 ? effectFontYPos : -effectFontYPos;
}

// --- Draw layers

void BSUIInfo::SetDrawLayer() {
    layered_.clear();
    if (!statUITransform) return;
    statUITransform->ForEachInChildren<Sprite>([this](Sprite& part) { layered_.push_back({part, part.drawLayer}); },
                                               Inactive::Included);
}

void BSUIInfo::ChangeDrawLayer(int boardIndex) {
    constexpr std::array kOffsets = {100, 400, 700, 200, 500, 800, 300, 600, 900};
    if (boardIndex < 0 || boardIndex >= std::ssize(kOffsets)) return;
    for (const auto& [sprite, drawLayer] : layered_) sprite->drawLayer = kOffsets[boardIndex] + drawLayer;
    if (const Battle* battle = Battle::Instance(); battle && battle->bundle.battleHUDCommon)
        battle->bundle.battleHUDCommon->Sort();
}

}  // namespace gh
