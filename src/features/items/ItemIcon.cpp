#include "features/items/ItemIcon.h"

#include <iterator>

#include "app/Game.h"
#include "core/UtilScene.h"
#include "core/UtilUI.h"
#include "data/schema/EquipmentRows.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteBatch.h"
#include "engine/text/Format.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/ItemLooks.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "player/GoodsRows.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

const TemplateComponent<ItemIcon> registered("ItemIcon");

// In the order of MarkType.
constexpr MarkRow<ItemIconInfo> kItemMarks[] = {
    {{"Prefabs/Mark/Mark_New", -2.3f, {}, "new"}, &ItemIconInfo::bNew},
    {{"Prefabs/Mark/Mark_Target", -2.6f, "Common_Target"}, &ItemIconInfo::bTarget},
    {{"Prefabs/Mark/Mark_Material", -2.6f, "Common_Material"}, &ItemIconInfo::bMaterial},
    {{"Prefabs/Mark/Mark_Using", -2.2f, {}, "worn"}, &ItemIconInfo::bUsing},
    {{"Prefabs/Mark/Mark_Select", -2.4f}, &ItemIconInfo::bSelect},
    {{"Prefabs/Mark/Mark_Select_3", -2.4f}, &ItemIconInfo::bMultiSelect},
    {{"Prefabs/Mark/Mark_Blind", -2.3f}},
    {{"Prefabs/Mark/Mark_Powerup", -2.1f}, &ItemIconInfo::bPowerup},
    {{"Prefabs/Mark/Mark_JewelLv", -2.1f}, &ItemIconInfo::bJewelLv},
    {{"Prefabs/Mark/Mark_JewelLv", -2.1f}, &ItemIconInfo::bRuneLv},
    {{"Prefabs/Mark/Mark_Check", -2.2f}},
    {{"Prefabs/Mark/Mark_Socket", -2.1f}, &ItemIconInfo::bSocket},
    {{"Prefabs/Mark/Mark_TraitEquip", -2.4f, {}, "👍 awakens a skill"}, &ItemIconInfo::bPossible},
    {{"Prefabs/Mark/Mark_ScrollQuality", -1.6f}, &ItemIconInfo::bScrollQuality},
    {{"Prefabs/Mark/Mark_ScrollLv", -1.6f}, &ItemIconInfo::bScrollLv},
    {{"Prefabs/Mark/Mark_Lock", -2.2f, {}, "locked"}, &ItemIconInfo::bLock},
    {{"Prefabs/Mark/Mark_EquipFrame", -0.6f}, &ItemIconInfo::bEquipFrame},
    {{"Prefabs/Mark/Mark_JewelFrame", -0.6f}, &ItemIconInfo::bJewelFrame},
    {{"Prefabs/Mark/Mark_CoreFrame", -0.6f}, &ItemIconInfo::bCoreFrame},
    {{"Prefabs/Mark/Mark_ScrollFragment", -2.2f}},
    {{"Prefabs/Mark/Mark_Add", -2.3f}, &ItemIconInfo::bAdd},
    {{"Prefabs/Mark/Mark_Quality", -2.1f}, &ItemIconInfo::bEquipmentQuality},
    {{"Prefabs/Mark/Mark_ConditionEquip", -2.0f}, &ItemIconInfo::bEquipmentType},
    {{"Prefabs/Mark/Mark_JewelOption", -2.0f, {}, "combined"}, &ItemIconInfo::bJewelOption},
    {{"Prefabs/Mark/Mark_JewelOption_2", -2.0f, {}, "combined"}, &ItemIconInfo::bJewelOptionInSlot},
    {{"Prefabs/Mark/Mark_Hologram_1", -2.3f}},
    {{"Prefabs/Mark/Mark_AssetAmount", -2.0f}},
    {{"Prefabs/Mark/Mark_Hero", -0.1f}},
    {{"Prefabs/Mark/Mark_CardUnit", -0.5f}, &ItemIconInfo::bCardUnit},
    {{"Prefabs/Mark/Mark_CardSkill", -1.0f}, &ItemIconInfo::bCardSkill},
    {{"Prefabs/Mark/Mark_CardStat", -1.1f}, &ItemIconInfo::bCardStat},
    {{"Prefabs/Mark/Mark_CardSelect", -2.4f}, &ItemIconInfo::bCardSelect},
    {{"Prefabs/Mark/Mark_CardSelectMulti", -2.5f}, &ItemIconInfo::bCardMultiSelect},
    {{"Prefabs/Mark/Mark_CardUnitBlind", -2.5f}, &ItemIconInfo::bCardUnitBlind},
};
static_assert(std::size(kItemMarks) == static_cast<size_t>(ItemIcon::MarkType::Mark_CountMax));

constexpr std::string_view kPartTemplate = "Prefabs/ZORSprite";
constexpr float kPictureDepth = -1, kFramedPictureDepth = -0.1f;

// In the order of Part.
constexpr struct {
    std::string_view name;
    float depth;
} kPictureParts[] = {{"Sprite", kPictureDepth},
                     {"EquipmentRairitySprite", -0.01f},
                     {"RuneRairitySprite", -0.01f},
                     {"RuneBlessSprite", -0.2f}};

std::optional<int32_t> IfBetween(int32_t value, int32_t least, int32_t most) {
    return value >= least && value <= most ? std::optional(value) : std::nullopt;
}

}  // namespace

// --- The item

void ItemIcon::SetItem(const Item& item, bool isCustom) {
    if (!TakeItem<QFElementSO>(item)) return;
    MarkByKind(isCustom);
    RefreshSocket();
    FinishItem();
}

void ItemIcon::MarkByKind(bool isCustom) {
    using enum MarkType;
    if (const auto* piece = Shown<QFEquipmentInstance>()) {
        for (const MarkType type : {Mark_Powerup, Mark_Socket, Mark_Quality, Mark_EquipFrame, Mark_EquipType})
            SetMark(type);
        MarkHologramCommon(ItemLooks::HasHologram(*piece));
    } else if (const auto* jewel = Shown<QFJewelInstance>()) {
        MarkJewelLv(true);
        MarkJewelOption(jewel->IsExistExtraOption());
    } else if (Shown<QFRuneInstance>()) {
        MarkRuneLv(true);
        MarkEquipFrame(true);
    } else if (const auto* card = Shown<QFCardInstance>()) {
        for (const MarkType type : {Mark_CardUnit, Mark_CardSkill, Mark_CardUnitBlind})
            Mark(type, card->CardType == QFCardInstance::CARD_TYPE::CARD);
        MarkCardStat(true);
    } else if (!isCustom || !Shown<QFUnitTicketInstance>()) {
        MarkSummonScrollQuality(ItemLooks::StarsOfTicket(m_element.get()).has_value());
        MarkSummonScrollLv(ItemLooks::LevelsOfTicket(m_element.get()).has_value());
    }
}

void ItemIcon::FinishItem() {
    Redraw(Game::modelessUILayer);
}

void ItemIcon::UpdateUI(ItemIconInfo& info) {
    info.Icon = this;
    if (icon_info.CompareTo(info)) return;
    if (!info.m_item) Clear();
    m_element = info.m_item;
    icon_info.CopyFrom(info);
    iconSize = info.iconSize;

    ShowFlaggedMarks(kItemMarks, info);
    SetBlind(info.bBlind);
    MarkCheck(info.nCheckState != 0, info.nCheckState - 1);
    Mark_Hero(info.bEquipHero, info.equipHeroImgId);
    MarkHologramCommon(info.bHologramCommon);
    RefreshSocket();
    Redraw(Object().layer);
}

void ItemIcon::Clear() {
    HideParts();
    ElementIcon::Clear();
    Util::UnClipChildAll_Sprite_Text(Object());
    icon_info.Init();
}

void ItemIcon::ReleaseObject() {
    if (!HoldsPooledParts()) return;
    ElementIcon::ReleaseObject();
    for (Ref<GameObject>& part : parts_) IconParts::GiveBack(kPartTemplate, std::exchange(part, nullptr), true);
}

// --- Its size

void ItemIcon::SetSize(float x, float y) {
    ElementIcon::SetSize(x, y);
    LowerLevelMarks(Scale().y);
    for (GameObject* part : parts_) IconParts::Scale(part, Scale().x, Scale().y);
    SizeHologram(MarkOf(MarkType::Mark_Hologram_Common));
}

// Levels keep the size of their letters.
Vector2 ItemIcon::MarkScale(const MarkKind& kind) const {
    if (&kind == &KindOf(MarkType::Mark_JewelLv) || &kind == &KindOf(MarkType::Mark_RuneLv)) return {1, 1};
    if (&kind == &KindOf(MarkType::Mark_CardStat))
        return {iconSize.x / ItemLooks::kCardSize.x, iconSize.y / ItemLooks::kCardSize.y};
    if (&kind == &KindOf(MarkType::Mark_Blind) && Shown<QFCardInstance>()) {
        constexpr Vector2 kCard = ItemLooks::kCardSize / IconParts::kBaseSize;
        return {Scale().x * kCard.x, Scale().y * kCard.y};
    }
    return Scale();
}

void ItemIcon::MarkSize(float scale) {
    LowerLevelMarks(scale);
    for (const MarkType type : {MarkType::Mark_ScrollQuality, MarkType::Mark_ScrollLv, MarkType::Mark_TicketFragment})
        IconParts::Scale(MarkOf(type), scale, scale);
}

void ItemIcon::LowerLevelMarks(float scale) {
    constexpr float kLevelY = -40;
    for (const MarkType type : {MarkType::Mark_JewelLv, MarkType::Mark_RuneLv}) {
        if (GameObject* mark = MarkOf(type)) mark->localPosition = {0, scale * kLevelY, KindOf(type).depth};
    }
}

// --- Its picture

GameObject& ItemIcon::PartObj(Part part) {
    Ref<GameObject>& object = parts_[static_cast<size_t>(part)];
    const auto& [name, depth] = kPictureParts[static_cast<size_t>(part)];
    if (!object) object = Object().FindOptional(name);
    if (object) return *object;

    object = IconParts::Take(kPartTemplate, Object(), bUseObjectPool);
    object->name = name;
    object->localPosition.z = depth;
    object->layer = Object().layer;
    return *object;
}

Sprite& ItemIcon::SpriteOf(Part part) {
    return PartObj(part).Get<Sprite>("");
}

GameObject& ItemIcon::ShowPart(Part part) {
    GameObject& object = PartObj(part);
    object.SetActive(true);
    if (auto* sprite = object.GetComponent<Sprite>()) {
        sprite->hidden = false;
        SpriteBatch::Release(*sprite);
    }
    if (GameObject* glow = object.FindOptional("glow")) glow->SetActive(false);  // It was an earlier item's.
    return object;
}

void ItemIcon::HideParts() {
    for (GameObject* part : parts_) {
        if (part) part->SetActive(false);
    }
}

void ItemIcon::ShowRarity(Part part, ZORIconCreater::ZOR_TYPE atlas, std::optional<int32_t> back) {
    ItemSpriteObj().localPosition.z = kFramedPictureDepth;
    GameObject& frame = ShowPart(part);
    if (back) ZORIconCreater::SetZORIcon(atlas, &frame, Format("Back_{0}", *back), kBaseSize.x, kBaseSize.y);
}

void ItemIcon::RefreshSprite() {
    HideParts();
    if (!m_element) return;
    GameObject& sprite = ShowPart(Part::Picture);
    sprite.localPosition = {0, 0, kPictureDepth};
    const auto picture = ItemLooks::PictureOf(*m_element);
    if (!picture) return;
    ZORIconCreater::SetZORIcon(picture->atlas, &sprite, picture->imgId, picture->size.x, picture->size.y);

    if (const auto* piece = Shown<QFEquipmentInstance>()) {
        const int32_t rarity = RowOf(*piece).equipment_rarity;
        ShowRarity(Part::EquipmentRarity, picture->atlas, IfBetween(rarity, 1, 5));
    } else if (const auto* rune = Shown<QFRuneInstance>()) {
        ShowRarity(Part::RuneRarity, picture->atlas, IfBetween(rune->quality + 1, 2, 5));
        ZORIconCreater::SetZORIcon(picture->atlas, &ShowPart(Part::RuneBlessing), rune->GetBlessingImgID(), kBaseSize.x,
                                   kBaseSize.y);
    } else if (picture->glows) {
        ZORIconCreater::CreateGlow(static_cast<ZORIconCreater::GLOW_TYPE>(picture->imgId % 5), &sprite);
        sprite.Get("glow").SetActive(true);
    }
}

void ItemIcon::ShowPicture(ZORIconCreater::ZOR_TYPE atlas, std::optional<int32_t> imgId, float share) {
    HideParts();
    if (!imgId) return;
    ZORIconCreater::SetZORIcon(atlas, &ShowPart(Part::Picture), *imgId, iconSize.x * share, iconSize.y * share);
}

// --- Marks

const MarkKind& ItemIcon::KindOf(MarkType type) {
    return kItemMarks[static_cast<size_t>(type)].kind;
}

bool ItemIcon::IsBlessEffectOff() {
    return UserDataManager::CommonData().GetGameSetting(UserCommonData::GAME_SETTING::BLESS_EFFECT_STOP_EQUIPMENT_ICON);
}

void ItemIcon::SetBlind(bool blind) {
    m_blinded = blind;
    Mark(MarkType::Mark_Blind, blind);
    const Vector2 scale = MarkScale(KindOf(MarkType::Mark_Blind));
    IconParts::Scale(MarkOf(MarkType::Mark_Blind), scale.x, scale.y);
}

void ItemIcon::MarkHologramCommon(bool val) {
    Mark(MarkType::Mark_Hologram_Common, val && !IsBlessEffectOff());
}

void ItemIcon::MarkCheck(bool val, int32_t cValue) {
    Mark(MarkType::Mark_Check, val);
    if (!val) return;
    const GameObject& mark = *MarkOf(MarkType::Mark_Check);
    mark.Get("ON").SetActive(cValue == 1);
    mark.Get("OFF").SetActive(cValue == 0);
}

void ItemIcon::Mark_Hero(bool val, int32_t unitImgId) {
    Mark(MarkType::Mark_Hero, val);
    auto* face = Util::GetFindObject<Sprite>(MarkOf(MarkType::Mark_Hero), "Frame/HeroIcon");
    if (!face) return;
    face->Object().layer = Game::modelessLayer;
    ZORIconCreater::SetZORArrayIcon(UnitIcon::HERO_ICONS_ARRAY_BY_ZOR, &face->Object(), unitImgId, face->width,
                                    face->height);
}

}  // namespace gh
