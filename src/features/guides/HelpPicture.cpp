#include "features/guides/HelpPicture.h"

#include <memory>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/targeting/SkillIcon.h"
#include "data/schema/GhRSC.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/growth/QFAdvancesSoulInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/AssetIcon.h"
#include "features/items/ItemIcon.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "features/runes/QFRuneInstance.h"

namespace gh {
namespace {

constexpr int32_t kExampleBlessing = 60101;

std::shared_ptr<QFUnitInstance> HeroOf(const HelpPicture& picture) {
    constexpr int32_t kEnhancement = 10;
    auto hero = std::make_shared<QFUnitInstance>();
    hero->SetRSC_ID(picture.id);
    hero->quality_now = picture.quality;
    hero->lv = picture.level;
    hero->powerup_lv = picture.powerup;
    if (picture.marks & HelpPicture::kEnhanced) {
        hero->SetExtra_Skill1_Rate(kEnhancement);
        hero->SetExtra_Skill2_Rate(kEnhancement);
    }
    return hero;
}

template <class Item>
std::shared_ptr<Item> ItemOf(const HelpPicture& picture) {
    auto item = std::make_shared<Item>();
    item->rsc_id = picture.id;
    return item;
}

std::shared_ptr<QFElementSO> JewelOf(const HelpPicture& picture) {
    auto jewel = ItemOf<QFJewelInstance>(picture);
    jewel->powerup_lv = picture.powerup;
    jewel->extend_skill_group_id = picture.legendGroup;
    if (picture.marks & HelpPicture::kCombined) jewel->extra_option.type = EquipmentOption::OPTION_FUNCTION_TYPE::HP;
    return jewel;
}

std::shared_ptr<QFElementSO> RuneOf(const HelpPicture& picture) {
    auto rune = ItemOf<QFRuneInstance>(picture);
    rune->quality = picture.quality;
    rune->powerup_lv = picture.powerup;
    rune->blessing_id = kExampleBlessing;
    rune->blessing_lv = 1;
    return rune;
}

std::shared_ptr<QFElementSO> EquipmentOf(const HelpPicture& picture) {
    auto piece = ItemOf<QFEquipmentInstance>(picture);
    piece->powerup_lv = picture.powerup;
    return piece;
}

std::shared_ptr<QFElementSO> ElementOf(const HelpPicture& picture) {
    using Kind = HelpPicture::Kind;
    switch (picture.kind) {
        case Kind::Equipment: return EquipmentOf(picture);
        case Kind::Jewel: return JewelOf(picture);
        case Kind::Rune: return RuneOf(picture);
        case Kind::Egg: return ItemOf<QFPetTicketInstance>(picture);
        case Kind::HeroScroll: return ItemOf<QFUnitTicketInstance>(picture);
        default: return ItemOf<QFAdvancesSoulInstance>(picture);
    }
}

}  // namespace

void HelpPicture::ShowOn(GameObject& place) const {
    switch (kind) {
        case Kind::Hero: return ShowHero(place);
        case Kind::AdvancedHero:
            ZORIconCreater::SetForcedZORIcon(ZORIconCreater::HERO_ADVANCES, &place, id, size.x, size.y);
            return;
        case Kind::FirstSkill:
        case Kind::SecondSkill:
        case Kind::AdvancedSkill:
        case Kind::WeaponSkill:
        case Kind::ArmorSkill:
        case Kind::AccessorySkill: return ShowSkill(place);
        case Kind::Pet: return ShowPet(place);
        case Kind::Goods: return ShowGoods(place);
        default: return ShowItem(place);
    }
}

// Not all static data has these heroes.
void HelpPicture::ShowHero(GameObject& place) const {
    if (!Game::RSC().unit->dic.Find(id)) return;
    auto& icon = place.GetOrAddComponent<UnitIcon>();
    icon.SetUseObjectPool(false);
    icon.SetUnit(HeroOf(*this));
    icon.SetSize(size.x, size.y);
    if (Has(kNoStars)) icon.MarkUnitQuality(false);
    if (Has(kNoPowerup)) icon.MarkPowerupLv(false);
    if (Has(kNoCard)) icon.MarkCard(false);
    if (Has(kNoLevel) || Has(kMirrored)) icon.MarkUnitLv(false);
    if (Has(kMirrored) && !Has(kNoLevel)) icon.MarkInverseUnitLv(true);
    if (Has(kMirrored)) icon.SetInverse(true);
    if (Has(kBlessed)) icon.MarkHologramCommon(true);
    if (Has(kAwakened)) icon.MarkAdvance(true);
    if (Has(kBoss)) icon.MarkBoss(true);
    if (Has(kSelected)) icon.MarkSelect3(true);
    if (Has(kRuneChecked)) icon.MarkRuneCheck(true);
}

void HelpPicture::ShowSkill(GameObject& place) const {
    if (!Game::RSC().unit->dic.Find(id)) return;
    using enum Equipment::EQUIPMENT_TYPE;
    const auto hero = HeroOf(*this);
    const QFUnitInstance* owner = Has(kEnhanced) ? hero.get() : nullptr;
    auto& icon = place.GetOrAddComponent<SkillIcon>();
    icon.SetUseObjectPool(false);
    const auto showActive = [&](const ActiveSkill* skill) {
        if (skill) icon.SetSkill(skill, owner);
        icon.SetSize(size.x, size.y);
    };
    const auto showAwakened = [&](Equipment::EQUIPMENT_TYPE type) {
        if (const AwakenedSkill* skill = hero->GetAwakenedSkillByEquipmentType(type)) icon.SetSkill(skill, owner);
        icon.SetSize(size.x, size.y);
        icon.MarkConditionEquip(true);
    };
    switch (kind) {
        case Kind::SecondSkill: showActive(hero->GetRealActiveSkill(1, /*bSetCoolTime=*/true)); break;
        case Kind::WeaponSkill: showAwakened(WEAPON); break;
        case Kind::ArmorSkill: showAwakened(ARMOR); break;
        case Kind::AccessorySkill: showAwakened(ACCESSORY); break;
        case Kind::AdvancedSkill: {
            const auto skill = hero->GetAdvanceSkill(/*bSetCoolTime=*/true);
            const auto* active = std::get_if<ActiveSkill*>(&skill);
            showActive(active ? *active : nullptr);
            break;
        }
        default: showActive(hero->GetRealActiveSkill(0, /*bSetCoolTime=*/true));
    }
    if (Has(kAwakened)) icon.MarkAwaken(true);
    if (Has(kLocked)) icon.MarkLock(true);
}

void HelpPicture::ShowItem(GameObject& place) const {
    auto& icon = place.GetOrAddComponent<ItemIcon>();
    icon.SetUseObjectPool(false);
    icon.SetItem(ElementOf(*this));
    icon.SetSize(size.x, size.y);
    if (kind == Kind::Equipment) icon.MarkPowerupLv(!Has(kNoLevel));
    if (kind == Kind::Jewel) icon.MarkJewelLv(!Has(kNoLevel));
    if (kind == Kind::Rune) icon.MarkRuneLv(!Has(kNoLevel));
    if (kind == Kind::HeroScroll && Has(kNoStars)) icon.MarkSummonScrollQuality(false);
    if (kind == Kind::Equipment && Has(kNoStars)) icon.MarkEquipmentQuality(false);
    if (Has(kFramed)) icon.MarkJewelFrame(true);
}

void HelpPicture::ShowPet(GameObject& place) const {
    auto& icon = place.GetOrAddComponent<PetIcon>();
    icon.SetUseObjectPool(false);
    icon.SetPet(ItemOf<QFPetInstance>(*this));
    icon.SetSize(size.x, size.y);
    icon.MarkPetLv(!Has(kNoLevel));
    if (Has(kLeader)) icon.MarkRepresent(true);
}

void HelpPicture::ShowGoods(GameObject& place) const {
    auto& icon = place.GetOrAddComponent<AssetIcon>();
    icon.SetItem(QFGoodsType::Type{id}, amount);
    icon.SetAssetFrame(!Has(kNoFrame));
    icon.SetSize(size.x, size.y);
}

void HelpPicture::Clear(GameObject& place) {
    if (auto* icon = place.GetComponent<ElementIcon>()) icon->Clear();
    if (auto* icon = place.GetComponent<SkillIcon>()) icon->Clear();
    if (auto* icon = place.GetComponent<AssetIcon>()) icon->Clear();
}

}  // namespace gh
