#include "features/jewels/QFJewelInstance.h"

#include <algorithm>
#include <iterator>
#include <string_view>

#include "battle/hero/QFUnitInstance.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "core/SaturatingCast.h"
#include "data/GeneralData.h"
#include "data/rows/EntryOfLevel.h"
#include "data/schema/SkillRows.h"
#include "engine/text/JSONObject.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/events/EventInstance.h"
#include "features/items/SellPrices.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/screens/JewelManagePopupState.h"
#include "features/runes/ArtifactInfo.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"
#include "ui/LocalizedText.h"

namespace gh {

std::shared_ptr<QFJewelInstance> QFJewelInstance::OfShape(Jewel::JEWEL_SHAPE shape, int32_t level) {
    constexpr int32_t kRowsOfShape = 100;
    auto jewel = std::make_shared<QFJewelInstance>();
    jewel->rsc_id = static_cast<int32_t>(shape) * kRowsOfShape;
    jewel->powerup_lv = level;
    return jewel;
}

const Jewel* QFJewelInstance::RSC() const {
    return FindGoodsRow(&GhRSC::jewel, rsc_id);
}

Jewel::JEWEL_SHAPE QFJewelInstance::Shape() const {
    const Jewel* row = RSC();
    return row ? row->Shape() : Jewel::JEWEL_SHAPE::NONE;
}

std::string QFJewelInstance::ShapeName() const {
    constexpr std::string_view kKeys[] = {
        "JewelManagementPopupState_CircleJewel", "JewelManagementPopupState_MarquiseJewel",
        "JewelManagementPopupState_SquareJewel", "JewelManagementPopupState_TriangleJewel",
        "JewelManagementPopupState_HearJewel"};
    const size_t index = static_cast<size_t>(Shape()) - 1;
    return index < std::size(kKeys) ? LocalizedText::Get(kKeys[index]) : "";
}

int32_t QFJewelInstance::GetImgID() const {
    constexpr int32_t kLegendImageOffset = 10;
    const Jewel* row = RSC();
    return row ? row->img_id + (IsLegend() ? kLegendImageOffset : 0) : 0;
}

void QFJewelInstance::Clear() {
    id = 0;
    rsc_id = 0;
    displayName.clear();
    parentEquip.reset();
    extra_option.Init();
}

void QFJewelInstance::Equip(const std::shared_ptr<QFEquipmentInstance>& equipment) {
    parentEquip = equipment;
    isMounted = true;
    RefreshWearer();
}

void QFJewelInstance::UnEquip() {
    isMounted = false;
    RefreshWearer();
    parentEquip.reset();
}

void QFJewelInstance::RefreshWearer() const {
    if (const auto wearer = Wearer()) wearer->SetLegendAwakendSkill();
}

std::shared_ptr<QFUnitInstance> QFJewelInstance::Wearer() const {
    const auto equipment = parentEquip.lock();
    return equipment && equipment->isMounted ? equipment->parentUnit.lock() : nullptr;
}

// --- Options

EquipmentOption QFJewelInstance::option() const {
    const Jewel* row = RSC();
    if (!row) return {};
    const float* value = EntryOfLevel(row->optionValueList, powerup_lv);
    return {.type = static_cast<OptionType>(row->option_type), .value = value ? *value : 0};
}

float QFJewelInstance::GetOptVal(OptionType type) const {
    const Jewel* row = RSC();
    return row && static_cast<OptionType>(row->option_type) == type ? option().value : 0;
}

const LegendEffect* QFJewelInstance::GetLegendEffect() const {
    return extend_skill_group_id != 0 ? FindGoodsRow(&GhRSC::legend_effect, extend_skill_group_id) : nullptr;
}

const AwakenedSkill* QFJewelInstance::GetLegendSKill() const {
    const LegendEffect* effect = GetLegendEffect();
    if (!effect || effect->awakenSkillList.empty()) return nullptr;
    if (const auto wearer = Wearer(); wearer && isMounted) return wearer->GetJewelLegend(effect);
    return AwakenedSkillSys::GetRSC(effect->awakenSkillList.front());
}

std::string QFJewelInstance::LegendEffectText() const {
    const LegendEffect* effect = GetLegendEffect();
    if (!effect || effect->awakenSkillList.empty()) return {};
    const AwakenedSkill* active = Wearer() && isMounted ? GetLegendSKill() : nullptr;
    const AwakenedSkill* named = active ? active : AwakenedSkillSys::GetRSC(effect->awakenSkillList.front());
    std::string text = "[#EF5642FF]" + (named ? named->field_name : "");
    for (int32_t step = 1; const int32_t id : effect->awakenSkillList) {
        const AwakenedSkill* skill = id != 0 ? AwakenedSkillSys::GetRSC(id) : nullptr;
        if (!skill) break;
        text += skill == active ? "\n[#FF9343FF]" : "\n[#9B9B9BFF]";
        text += LocalizedText::Get("Common_Amount", step++) + " " + skill->field_comment;
    }
    return text;
}

// --- Prices and growth

int32_t QFJewelInstance::sellPrice() const {
    return SellPrices::OfJewel(Game::RSC(), powerup_lv);
}

const JewelCost* QFJewelInstance::Costs() const {
    return EntryOfLevel(Game::RSC().jewel_cost->list, powerup_lv);
}

int32_t QFJewelInstance::powerupCost() const {
    const JewelCost* costs = Costs();
    return costs ? costs->powerup_cost : 0;
}

int32_t QFJewelInstance::unmountPrice() const {
    const JewelCost* costs = Costs();
    return EventInstance::ApplyEvent(EventInstance::EventType::SALE_JEWEL_UNMOUNT,
                                     ArtifactInfo::UnmountPrice(costs ? costs->unmount_cost : 0));
}

bool QFJewelInstance::morePowerUp() const {
    return powerup_lv < GeneralData::jewel_powerup_lv_max;
}

bool QFJewelInstance::canPowerUp() const {
    const auto* owned = JewelManager::GetJewelDic(UserStat::MyStat().Userid);
    if (!owned || !morePowerUp()) return false;
    const auto isMaterial = [this](const auto& held) { return TakesAsMaterial(*held.Value); };
    return std::ranges::count_if(*owned, isMaterial) >= JewelManagePopupState::PowerupJewelMaterialCount;
}

bool QFJewelInstance::TakesAsMaterial(const QFJewelInstance& other) const {
    if (other.id == id || other.isMounted || other.powerup_lv != powerup_lv) return false;
    const Jewel* row = other.RSC();
    return row && (row->Shape() == Shape() || row->Color() == Jewel::JEWEL_COLOR::RAINBOW);
}

// --- In the chat

void QFJewelInstance::GetChat(CommonChat::JewelData& data) const {
    data = {id, rsc_id, static_cast<uint8_t>(powerup_lv), extend_skill_group_id, extra_option.ToChat()};
}

void QFJewelInstance::SetChat(const CommonChat::JewelData& data) {
    id = data.id;
    rsc_id = data.rsc;
    powerup_lv = data.lv;
    extend_skill_group_id = data.skill;
    extra_option = EquipmentOption::FromChat(data.op1);
    UnEquip();
}

JSONObject QFJewelInstance::GetJSONForChatData() const {
    const EquipmentOption base = option();
    return JSONObject::Object({
        {"jewel_id", id},
        {"jewel_rsc_id", rsc_id},
        {"jewel_powerup_level", powerup_lv},
        {"jewel_mount_state", isMounted ? 1 : 0},
        {"jewel_extend_skill", extend_skill_group_id},
        {"jewel_base", JSONObject::Object({{"type", base.type}, {"capacity", SaturatingCast(base.value)}})},
    });
}

}  // namespace gh
