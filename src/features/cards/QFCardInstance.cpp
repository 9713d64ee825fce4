#include "features/cards/QFCardInstance.h"

#include <algorithm>
#include <utility>

#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "core/SaturatingCast.h"
#include "core/UtilColor.h"
#include "core/UtilTime.h"
#include "core/UtilTimeText.h"
#include "data/schema/CardRows.h"
#include "data/schema/SkillRows.h"
#include "engine/text/Format.h"
#include "features/items/RarityColors.h"
#include "features/runes/ArtifactInfo.h"
#include "player/GoodsRows.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

constexpr Color kWorkTimeColor = Color::FromBytes(192, 175, 151);

int32_t CardImage(QFCardInstance::CARD_IMAGE_INDEX index, QFCardInstance::CARD_RARITY grade) {
    const CardImgInfo* images = FindGoodsRow(&GhRSC::card_img_info, static_cast<int32_t>(index));
    if (!images) return 0;
    if (grade == QFCardInstance::CARD_RARITY::LEGEND) return images->legend;
    return grade == QFCardInstance::CARD_RARITY::RARE ? images->rare : images->normal;
}

const Unit* PrintedHero(int32_t rscId) {
    return rscId > 0 ? UnitSys::GetRSC(rscId) : nullptr;
}

}  // namespace

QFCardInstance::CARD_RARITY QFCardInstance::RarityByValue(int32_t rarity) {
    if (rarity < 1 || rarity > 6) return CARD_RARITY::NONE;
    return static_cast<CARD_RARITY>((rarity + 1) / 2);
}

void QFCardInstance::SetSkillRSCID(int32_t skillRscId) {
    m_skillRscId = skillRscId;
    CardRarity = RarityByValue(Rarity);
}

void QFCardInstance::Copy(const QFCardInstance& card) {
    std::string name = displayName;
    *this = card;
    displayName = std::move(name);
    CardRarity = RarityByValue(Rarity);
}

void QFCardInstance::Clear() {
    QFCardInstance blank;
    blank.Rarity = blank.StatRarity = 1;
    Copy(blank);
}

// --- Its wearer

bool QFCardInstance::IsFor(const QFUnitInstance& unit) const {
    return unit.rsc_id == UnitRSCID;
}

void QFCardInstance::Equip(const std::shared_ptr<QFUnitInstance>& unit) {
    parentUnit = unit;
    isMounted = true;
    RefreshWearer();
}

void QFCardInstance::UnEquip() {
    isMounted = false;
    RefreshWearer();
    parentUnit.reset();
}

void QFCardInstance::RefreshWearer() const {
    if (const auto wearer = parentUnit.lock()) wearer->UpdateAwakendSkill();
}

// --- Its work

int64_t QFCardInstance::RemainTime() const {
    return std::max<int64_t>(DateWorkFinish - Util::QuickServerTime(), 0);
}

bool QFCardInstance::IsNeedRepair() const {
    return DateWorkStart > 0 && RemainTime() < 1;
}

QFCardInstance::CARD_STATE QFCardInstance::CardState() const {
    if (isMounted) return RemainTime() < 1 ? CARD_STATE::EQUIP_END : CARD_STATE::EQUIP_USE;
    return IsNeedRepair() ? CARD_STATE::NEED_REPAIR : CARD_STATE::NOT_USE_CARD;
}

const AwakenedSkill* QFCardInstance::CardSkill() const {
    return IsNeedRepair() ? nullptr : PrintedSkill();
}

const AwakenedSkill* QFCardInstance::PrintedSkill() const {
    return m_skillRscId > 0 ? AwakenedSkillSys::GetRSC(m_skillRscId) : nullptr;
}

float QFCardInstance::GetTotalCardOptVal(EquipmentOption::OPTION_FUNCTION_TYPE type) const {
    float sum = 0;
    for (const EquipmentOption& option : StatList) {
        if (option.type == type) sum += option.value;
    }
    // Every stat asks, and most get nothing: the clock is read only for the others.
    return sum == 0 || IsNeedRepair() ? 0 : sum;
}

// --- Prices

int32_t QFCardInstance::UnMountPrice() const {
    const CardUndressInfo* undress = FindGoodsRow(&GhRSC::card_undress_info, Rarity);
    return ArtifactInfo::UnmountPrice(undress ? undress->cost : 0);
}

int32_t QFCardInstance::CardRepairCardCorePrice() const {
    const CardRepairInfo* row = FindGoodsRow(&GhRSC::card_repair_info, Rarity);
    return row ? row->repair : 0;
}

// --- How it is shown

int32_t QFCardInstance::ImgId() const {
    return CardImage(CardType == CARD_TYPE::CARD ? CARD_IMAGE_INDEX::CARD : CARD_IMAGE_INDEX::CARD_RULLET, CardRarity);
}

int32_t QFCardInstance::StatImgId() const {
    // Two options are framed like a rare card, three like a legend.
    return CardImage(CARD_IMAGE_INDEX::CARD_STAR, static_cast<CARD_RARITY>(StatRarity));
}

int32_t QFCardInstance::UnitImgID() const {
    const Unit* hero = PrintedHero(UnitRSCID);
    return hero ? hero->img_id : 0;
}

int32_t QFCardInstance::SkillImgID() const {
    const AwakenedSkill* skill = PrintedSkill();
    return skill ? skill->icon_id : 0;
}

std::string QFCardInstance::UnitName() const {
    const Unit* hero = PrintedHero(UnitRSCID);
    return hero ? hero->field_name : "";
}

std::string QFCardInstance::SkillName() const {
    const AwakenedSkill* skill = PrintedSkill();
    return skill ? skill->field_name : "";
}

std::string QFCardInstance::SkillComments() const {
    const AwakenedSkill* skill = PrintedSkill();
    return skill ? skill->field_comment : "";
}

std::string QFCardInstance::Name() const {
    return Format("{0}:{1}", UnitName(), SkillName());
}

std::string QFCardInstance::GetName() const {
    return LocalizedText::Get("Common_CardName", GetRarityColorTag(CardRarity), UnitName(), SkillName());
}

std::string QFCardInstance::GetRarityColorTag(CARD_RARITY grade) {
    if (grade == CARD_RARITY::LEGEND) return Util::GetColorTag(RarityColor::kLegend);
    return Util::GetColorTag(grade == CARD_RARITY::RARE ? RarityColor::kRare : Color::White());
}

std::string QFCardInstance::RemainTimeText() const {
    const int32_t seconds = SaturatingCast(static_cast<double>(RemainTime()));
    return Util::GetColorTag(seconds >= 1 ? kWorkTimeColor : Color::Red()) + Util::RemainTimeDaysAndTime(seconds);
}

std::string QFCardInstance::WorkTimeText() const {
    const CardRarityInfo* row = FindGoodsRow(&GhRSC::card_rarity_info, Rarity);
    return Util::GetColorTag(kWorkTimeColor) + Util::RemainTimeDaysAndTime(row ? row->card_work_time : 0);
}

// --- In the chat

void QFCardInstance::GetChat(CommonChat::CardData& data) const {
    data = {id, rsc_id, Rarity, UnitRSCID, m_skillRscId, StatRarity, {}};
    for (const EquipmentOption& option : StatList) data.stat_list.push_back(option.ToChat());
}

void QFCardInstance::SetChat(const CommonChat::CardData& data) {
    id = data.id;
    rsc_id = data.rsc_id;
    Rarity = data.rarity;
    UnitRSCID = data.unit_rsc_id;
    SetSkillRSCID(data.skill_rsc_id);
    StatRarity = data.stat_rarity;
    StatList.clear();
    for (const CommonChat::EquipmentOption& sent : data.stat_list) AddOption(EquipmentOption::FromChat(sent));
}

}  // namespace gh
