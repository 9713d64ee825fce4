#include "battle/squads/SlotRewardBar.h"

#include <string>

#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/UnitActor.h"
#include "battle/squads/BattleSquadSlot.h"
#include "core/UtilEffect.h"
#include "engine/animation/Animation.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/SpriteText.h"
#include "engine/text/Format.h"
#include "net/QFServerManager.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

void WriteOnRewardBar(const GameObject* bar, const char* label, std::string_view words, bool shown = true) {
    auto* text = bar ? bar->Find<SpriteText>(std::string("ExpGaugeUI/") + label) : nullptr;
    if (!text) return;
    text->hidden = !shown;
    text->SetText(words);
}

}  // namespace

void SlotRewardBar::SetRewardUI() {
    UnitActor* model = slot_.UA();
    if (!model || slot_.member_type != BattleSquadSlot::MEMBER_TYPE::MEMBER || slot_.OwnerSlot()) return;
    if (!sruiObject) sruiObject = slot_.Bundle().PickSRUI();
    if (!sruiObject) return;
    sruiObject->SetParent(model->Object().Parent());
    sruiObject->SetPosition(slot_.bar.OverUnit());
    Set_EXP_Gauge(slot_.Unit()->GetEXP_Rate());
    Set_Level_Text(slot_.Unit()->lv);
}

void SlotRewardBar::UnsetRewardUI() {
    if (sruiObject) slot_.Bundle().ReturnSRUI(*std::exchange(sruiObject, nullptr));
}

void SlotRewardBar::SRUI_visible(bool visible) {
    if (!sruiObject || !slot_.bar.bsuiObject) return;
    if (visible) {
        sruiObject->SetPosition(slot_.bar.OverUnit());
    } else {
        sruiObject->localPosition = SlotStatusBar::hideBSUIPosition;
    }
}

ProgressBar* SlotRewardBar::EXP_Gauge() const {
    return sruiObject ? sruiObject->Find<ProgressBar>("ExpGaugeUI/Gauge/GaugeBar") : nullptr;
}

std::string SlotRewardBar::InWords() const {
    if (!sruiObject || sruiObject->localPosition == SlotStatusBar::hideBSUIPosition) return {};
    const auto& label = sruiObject->Get<SpriteText>("ExpGaugeUI/Text_Exp");
    const std::string level = Format("Lv.{0}", slot_.Unit()->lv), gain = label.hidden ? "" : label.Text();
    return gain.empty() ? level : Format(gain.starts_with('+') ? "{0}, {1} experience" : "{0}, {1}", level, gain);
}

void SlotRewardBar::Set_EXP_Gauge(float share) {
    if (ProgressBar* gauge = EXP_Gauge()) gauge->value = share;
}

void SlotRewardBar::Set_Level_Text(int32_t level) {
    const bool inWords = QFServerManager::IsChinaServerAndLanguage();
    WriteOnRewardBar(sruiObject, "Text_Level", inWords ? "" : std::to_string(level));
    if (inWords) WriteOnRewardBar(sruiObject, "Text_Lv", LocalizedText::Get("Common_LevelForVorad", level));
}

void SlotRewardBar::Set_Add_Exp(int32_t gain) {
    WriteOnRewardBar(sruiObject, "Text_Exp", "+" + std::to_string(gain), gain > 0);
}

void SlotRewardBar::Set_Add_Max_Exp() {
    const bool translated = QFServerManager::IsChinaServerAndLanguage();
    WriteOnRewardBar(sruiObject, "Text_Exp", translated ? LocalizedText::Get("Common_MaxForVorad") : "Max");
}

void SlotRewardBar::PlayLevelup() {
    if (!sruiObject || !slot_.UA()) return;
    const char* banner =
        QFServerManager::IsChinaServerAndLanguage() ? "ExpGaugeUI/Levelup_Vorad" : "ExpGaugeUI/Levelup";
    if (auto* animation = sruiObject->Find<Animation>(banner)) animation->Play();
    if (const GameObject* effect = slot_.EF() ? slot_.EF()->Find("Effect_LevelUP") : nullptr) {
        Util::PlayAll_OfChildrenEffectAndViewObject(*effect);
    }
}

}  // namespace gh
