/*
 * Makes the icon object for a goods type and a static id. CreateGoodsIconSprite packs the caller's
 * wishes into an IconMaker, IconOf chooses the thing to show and the maker's method for it, and
 * that method fills and sizes a widget. Types without a thing of their own get a plain item
 * sprite. A missing thing travels through as null, from the lookup to the maker to the caller, so
 * no step in between has to report it.
 */
#include <memory>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/HeroRows.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/QFCardInstantInstance.h"
#include "features/costumes/CostumeManager.h"
#include "features/costumes/QFCostumeInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/QFEquipmentPowerupTicketInstance.h"
#include "features/equipment/QFEquipmentTranscendStoneInstance.h"
#include "features/growth/AdvancesSoulIcon.h"
#include "features/growth/QFAdvancesSoulBoxInstance.h"
#include "features/growth/QFAdvancesSoulInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/FixedObjectControl.h"
#include "features/items/ItemIcon.h"
#include "features/items/QFAdvancesSoulTicketInstance.h"
#include "features/items/QFBoosterInstance.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFJewelTicketInstance.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/items/QFRuneTicketInstance.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "player/GoodsRows.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

// Goes on the object's local scale and so comes on top of the size that the widget already has: a
// width of 100 shows as 75.
constexpr float kCustomScale = 0.75f;

// --- The things that icons show. They belong to the icon alone; none when the static data lacks their row.

template <class Thing>
std::shared_ptr<Thing> New(int32_t rscId) {
    // Looks nothing up, so the result is never null. An id without a row has to be caught before
    // this is called.
    auto thing = std::make_shared<Thing>();
    thing->rsc_id = rscId;
    return thing;
}

std::shared_ptr<QFUnitInstance> Hero(int32_t rscId) {
    auto hero = std::make_shared<QFUnitInstance>();
    hero->SetRSC_ID(rscId);
    return hero;
}

// The id is the costume's. The hero to draw follows from the costume's UnitRscId, so without the
// costume there is no hero either.
std::shared_ptr<QFUnitInstance> HeroInCostume(int32_t costumeId) {
    const auto costume = CostumeManager::GetCostumeInstanceByRscId(costumeId);
    if (!costume) return nullptr;
    auto hero = Hero(costume->UnitRscId());
    hero->costume = costume;
    return hero;
}

// Takes two lookups: the fragment's img_id is the static id of a hero, and that hero's row gives
// the quality. A fragment 7 with img_id 1203 shows hero 1203 in the quality of row 1203. The test
// of unit covers a missing fragment too, since unit is then null as well.
std::shared_ptr<QFUnitInstance> HeroOfFragment(int32_t fragmentId) {
    const UnitFragment* fragment = FindGoodsRow(&GhRSC::unit_fragment, fragmentId);
    const Unit* unit = fragment ? FindGoodsRow(&GhRSC::unit, fragment->img_id) : nullptr;
    if (!unit) return nullptr;
    auto hero = Hero(fragment->img_id);
    hero->quality_now = unit->quality;
    return hero;
}

// Here img_id is the static id of a hero ticket. Only the fragment's row is checked, not the
// ticket's.
std::shared_ptr<QFElementSO> TicketOfFragment(int32_t fragmentId) {
    const UnitTicketFragment* fragment = FindGoodsRow(&GhRSC::unit_ticket_fragment, fragmentId);
    return fragment ? New<QFUnitTicketInstance>(fragment->img_id) : nullptr;
}

// The pet ticket that these summon points buy.
std::shared_ptr<QFElementSO> TicketOfSummonPoints(int32_t pointId) {
    // Null for other points is no failure: IconOf then draws the item sprite of the type.
    switch (pointId) {
        case UserStat::SUMMON_PET_TICKET_LEGEND_MYTH_POINT_EVENT: return New<QFPetTicketInstance>(2001);
        case UserStat::SUMMON_PET_TICKET_LEGEND_MYTH_POINT: return New<QFPetTicketInstance>(2002);
        default: return nullptr;
    }
}

// --- The icons

enum class HeroMarks { Plain, Fragment, FixedReward };

// Makes icons as one caller has asked for them. No thing, no icon.
struct IconMaker {
    // Counts only when width or height is 0. Otherwise those two decide the size.
    QFGoodsTypeInstance::ITEM_UISIZE_TYPE sizeType;
    float width, height;
    // Shrinks pets and the heroes of fixed rewards, and hides the quality of hero tickets. The
    // other icons made here come out the same with or without it.
    bool isCustom;

    // Icon can be a widget other than ItemIcon if it has the same SetItem, as AdvancesSoulIcon
    // does for souls.
    template <class Icon = ItemIcon>
    GameObject* ForItem(const std::shared_ptr<QFElementSO>& item, bool hidesQuality = false) const {
        if (!item) return nullptr;
        return &Widget<Icon>([&](Icon& icon) { icon.SetItem(item, hidesQuality); }).Object();
    }

    // The true passed to SetItem is fixed and does not follow the isCustom of the maker.
    GameObject* ForFragment(const std::shared_ptr<QFElementSO>& ticket) const {
        if (!ticket) return nullptr;
        auto& icon = Widget<ItemIcon>([&](ItemIcon& icon) {
            icon.SetItem(ticket, /*isCustom=*/true);
            icon.MarkTicketFragment(true);
        });
        return &icon.Object();
    }

    // The marks decide what is shown beside the hero. Fragment hides the level and sets the
    // fragment mark. FixedReward matters only together with isCustom: the icon then shows the
    // powerup level and shrinks to 0.75. A UNIT_APPOINT with isCustom is Plain, so it shows its
    // level at full scale.
    GameObject* ForHero(const std::shared_ptr<QFUnitInstance>& hero, HeroMarks marks = HeroMarks::Plain) const {
        if (!hero) return nullptr;
        auto& icon = Widget<UnitIcon>([&](UnitIcon& icon) { icon.SetUnit(hero); });
        const bool isCustomReward = marks == HeroMarks::FixedReward && isCustom;
        icon.MarkPowerupLv(isCustomReward);
        icon.MarkUnitLv(marks != HeroMarks::Fragment);
        icon.MarkCard(false);
        if (marks == HeroMarks::Fragment) icon.MarkFragment(true);
        if (isCustomReward) icon.Object().localScale = Vector3::One() * kCustomScale;
        return &icon.Object();
    }

    // Unlike a hero, a pet shrinks under isCustom whether it comes from a fixed reward or not.
    GameObject* ForPet(const std::shared_ptr<QFPetInstance>& pet) const {
        if (!pet) return nullptr;
        auto& icon = Widget<PetIcon>([&](PetIcon& icon) { icon.SetPet(pet); });
        icon.MarkPetLv(true);
        if (isCustom) icon.Object().localScale = Vector3::One() * kCustomScale;
        return &icon.Object();
    }

    GameObject* ItemSprite(QFGoodsType::Type type) const {
        return HasOwnSize() ? QFGoodsTypeInstance::CreateItemSprite_Custom(type, width, height)
                            : QFGoodsTypeInstance::CreateItemSprite_ByUISizeType(type, sizeType);
    }

    // Both must be given. A width of 120 with a height of 0 falls back to the size type.
    bool HasOwnSize() const { return width != 0 && height != 0; }

    template <class Icon>
    Icon& Widget(auto show) const {
        // The thing is shown before the icon is sized, because the size type multiplies whatever
        // size the picture has at that point. Filling the icon later could change the picture that
        // the factor was applied to.
        Icon& icon = GameObject::Create("sprite").AddComponent<Icon>();
        icon.SetUseObjectPool(false);  // So that the caller can destroy it like any other object.
        show(icon);
        if (HasOwnSize())
            icon.SetSize(width, height);
        else
            QFGoodsTypeInstance::ResizeIconType_BySizeType(icon.Object(), sizeType);
        icon.SetLayer(Game::modelessLayer);
        return icon;
    }
};

// The cases pass their thing on without testing it, because the maker's methods turn a null thing
// into a null icon. In the default case the id plays no part, as the sprite depends on the type
// alone.
GameObject* IconOf(QFGoodsType::Type type, int32_t id, const IconMaker& make) {
    using Fixed = FixedObjectControl;
    switch (type) {
        case UNIT:
        case UNIT_APPOINT: return make.ForHero(Hero(id));
        // For the FIXED types the id names a fixed reward and not the thing itself, so
        // FixedObjectControl makes the thing from it.
        case UNIT_APPOINT_FIXED: return make.ForHero(Fixed::MakeUnit(id), HeroMarks::FixedReward);
        case UNIT_FRAGMENT: return make.ForHero(HeroOfFragment(id), HeroMarks::Fragment);
        case COSTUME_APPOINT: return make.ForHero(HeroInCostume(id));

        case PET_APPOINT: return make.ForPet(New<QFPetInstance>(id));
        case PET_APPOINT_FIXED: return make.ForPet(Fixed::MakePet(id));

        case EQUIPMENT_APPOINT: return make.ForItem(New<QFEquipmentInstance>(id));
        case JEWEL_APPOINT: return make.ForItem(New<QFJewelInstance>(id));
        case RUNE_APPOINT: return make.ForItem(New<QFRuneInstance>(id));
        case EQUIPMENT_APPOINT_FIXED: return make.ForItem(Fixed::MakeEquipment(id));
        case JEWEL_APPOINT_FIXED: return make.ForItem(Fixed::MakeJewel(id));
        case RUNE_FIXED: return make.ForItem(Fixed::MakeRune(id));
        case CARD_FIXED: return make.ForItem(Fixed::MakeCard(id));

        case UNIT_TICKET: return make.ForItem(New<QFUnitTicketInstance>(id), /*hidesQuality=*/make.isCustom);
        case UNIT_TICKET_FRAGMENT: return make.ForFragment(TicketOfFragment(id));
        case EQUIPMENT_TICKET: return make.ForItem(New<QFEquipmentTicketInstance>(id));
        case JEWEL_TICKET: return make.ForItem(New<QFJewelTicketInstance>(id));
        case RUNE_TICKET: return make.ForItem(New<QFRuneTicketInstance>(id));
        case PET_TICKET: return make.ForItem(New<QFPetTicketInstance>(id));
        case ADVANCES_SOUL_TICKET: return make.ForItem(New<QFAdvancesSoulTicketInstance>(id));

        case BOOSTER_EFARMING:
        case BOOSTER_JFARMING:
        case BOOSTER_EXPERIENCE:
        case BOOSTER_GOLD: return make.ForItem(New<QFBoosterInstance>(id));
        case POWERUP_STONE_BREAKOUT: return make.ForItem(New<QFEquipmentTranscendStoneInstance>(id));
        case EQUIPMENT_POWERUP_TICKET: return make.ForItem(New<QFEquipmentPowerupTicketInstance>(id));
        case ADVANCES_SOUL:
        case ADVANCES_SOUL_APPOINT: return make.ForItem<AdvancesSoulIcon>(New<QFAdvancesSoulInstance>(id));
        case ADVANCES_SOUL_BOX: return make.ForItem(New<QFAdvancesSoulBoxInstance>(id));
        case CARD_INSTANT: return make.ForItem(New<QFCardInstantInstance>(id));

        // Summon points that stand for a pet ticket show that ticket. Points with another id fall
        // through to the sprite of GACHA_POINT, so this case must stay directly above the default.
        case GACHA_POINT:
            if (const auto ticket = TicketOfSummonPoints(id)) return make.ForItem(ticket);
            [[fallthrough]];
        default: return make.ItemSprite(type);
    }
}

}  // namespace

// The braces fill IconMaker in the order of its fields, so reordering those would mix up width,
// height and the rest. The glow is set here once for each kind of icon. The result can be null,
// and callers have to expect that.
GameObject* QFGoodsTypeInstance::CreateGoodsIconSprite(QFGoodsType::Type type, ITEM_UISIZE_TYPE size_type,
                                                       int32_t rsc_id, float icon_w, float icon_h, bool isGlow,
                                                       bool isCustom) {
    GameObject* icon = IconOf(type, rsc_id, {size_type, icon_w, icon_h, isCustom});
    if (icon) SetGlow(*icon, isGlow);
    return icon;
}

}  // namespace gh
