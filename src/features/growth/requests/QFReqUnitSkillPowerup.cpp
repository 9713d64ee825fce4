#include "features/growth/requests/QFReqUnitSkillPowerup.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/skills/EnhancedActiveSkillSys.h"
#include "features/chat/QFChatUI.h"
#include "features/growth/SkillEnhancement.h"
#include "features/growth/UsedUpHeroes.h"
#include "features/growth/screens/SkillEnhanceDisplayPopupState.h"
#include "features/items/GearReplies.h"
#include "net/replies/GoodsState.h"

namespace gh {
namespace {

void Announce(const SkillGain& skill) {
    const ActiveSkill* row = skill.hero->GetRealActiveSkill(skill.order, /*bSetCoolTime=*/true);
    const auto* enhanced = row ? EnhancedActiveSkillSys::RSC(row->active_skill_rsc_id) : nullptr;
    if (!enhanced) return;
    const bool isFull = skill.hero->enhancedActiveSkill.GetValue(skill.order) >= SkillEnhancement::kFull;
    if (QFChatUI* chat = QFChatUI::Instance()) {
        chat->SendSkillEnhancedNotify(skill.hero, enhanced->active_skill_rsc_id,
                                      isFull ? QFChatUI::GotType::MaxEnhancedSkill : QFChatUI::GotType::EnhancedSkill);
    }
}

// When both skills have risen, the first is shown, and the last announced.
SkillGain ReadGain(JSONRef json, const std::shared_ptr<QFUnitInstance>& hero) {
    SkillGain shown{.hero = hero}, last;
    if (!hero) return shown;
    for (const int32_t entry : {1, 2}) {
        const auto field = [&](std::string_view name) { return json[Format("extra_option{0}_{1}", entry, name)]; };
        if (!field("type") || !field("capacity")) continue;
        const int32_t order = field("type").Int32() - SkillEnhancement::kFirstOption, rate = field("capacity").Int32();
        const int32_t gain = rate - hero->enhancedActiveSkill.GetValue(order);
        if (order < 0 || order > 1 || gain < 1) continue;
        hero->enhancedActiveSkill.SetValue(order, rate);
        last = {hero, order, gain, field("revision") ? field("revision").Int32() : 0};
        if (shown.gain == 0 || order <= shown.order) shown = last;
    }
    if (last.hero) Announce(last);
    return shown;
}

}  // namespace

void QFReqUnitSkillPowerup::MakePacket(JSONObject& json, int64_t target, int64_t material) {
    json.AddField("original_unit_id", target);
    json.AddField("material_unit_id", material);
}

void QFReqUnitSkillPowerup::ReceivePacket(JSONRef json, QFNetResult&) {
    UsedUpHeroes::Remove(json["material_unit_id"].Int64());
    if (const JSONRef lost = json["deleted_goods_list"]; !lost.IsNull()) UsedUpHeroes::RemoveGear(lost);
    const SkillGain skill = ReadGain(json["powerup_unit"], GearReplies::OwnHero(json["original_unit_id"].Int64()));
    CommonPacket::ReadGoodsState(json);
    GearReplies::RunHallAction(skill.hero ? std::any(skill) : std::any());
}

void QFReqUnitSkillPowerupRevision::MakePacket(JSONObject& json, int64_t hero, int32_t option, int32_t points) {
    json.AddField("unit_id", hero);
    json.AddField("extra_option_type", option);
    json.AddField("revision_rate", points);
}

void QFReqUnitSkillPowerupRevision::ReceivePacket(JSONRef json, QFNetResult&) {
    const SkillGain skill = ReadGain(json["powerup_unit"], GearReplies::OwnHero(json["unit_id"].Int64()));
    CommonPacket::ReadGoodsState(json);
    SkillEnhanceDisplayPopupState::OpenPopup(skill);
}

}  // namespace gh
