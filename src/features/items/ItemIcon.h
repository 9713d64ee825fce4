#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "features/items/ItemIconInfo.h"
#include "ui/icons/ElementIcon.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {

class QFCardInstance;
class QFEquipmentInstance;
class Sprite;

// Shows any item with the marks of its kind: equipment, a jewel, a rune, a card, a ticket. It can also be added to any
// picture, only to carry marks.
//
//     Reward   .item                  Get<ItemIcon>("Reward").SetItem(item);
class ItemIcon : public ElementIcon {
public:
    using Item = std::shared_ptr<QFElementSO>;

    enum class MarkType {
        Mark_New,
        Mark_Target,
        Mark_Material,
        Mark_Using,
        Mark_Select,
        Mark_MultiSelect,
        Mark_Blind,
        Mark_Powerup,
        Mark_JewelLv,
        Mark_RuneLv,
        Mark_Check,
        Mark_Socket,
        Mark_Possible,
        Mark_ScrollQuality,
        Mark_ScrollLv,
        Mark_Lock,
        Mark_EquipFrame,
        Mark_JewelFrame,
        Mark_CoreFrame,
        Mark_TicketFragment,
        Mark_Add,
        Mark_Quality,
        Mark_EquipType,
        Mark_JewelOption,
        Mark_JewelOption2,
        Mark_Hologram_Common,
        Mark_AssetAmount,
        Mark_Hero,
        Mark_CardUnit,
        Mark_CardSkill,
        Mark_CardStat,
        Mark_CardSelect,
        Mark_CardMultiSelect,
        Mark_CardUnitBlind,
        Mark_CountMax,
    };

    // One character of the star font for each of its stars. Stars shine where the hologram is switched off.
    static std::string QualityStr(const QFEquipmentInstance* equip, bool isBlessEffectOff);

    // --- The item

    virtual void SetItem(const Item& item, bool isCustom = false);  // A custom hero ticket does not show its stars.
    void UpdateUI(ItemIconInfo& info);
    const Item& GetItem() const { return PreloadedOrShown(); }
    const Item& PreloadItem() const { return m_preload; }

    void SetSize(float x, float y) override;
    void MarkSize(float scale);  // For the icon of goods whose picture alone was resized.
    void RefreshSprite() override;
    void RefreshSpec() override;  // ItemIconMarks.cpp
    void RefreshSocket();
    void Clear() override;
    void ReleaseObject() override;

    // --- Its marks. RefreshSpec fills them in.

    void SetMark(MarkType type) { Mark(type, true); }
    void UnSetMark(MarkType type) { Mark(type, false); }
    bool IsSetMark(MarkType type) const { return MarkOf(type) != nullptr; }
    bool IsTarget() const override { return IsSetMark(MarkType::Mark_Target); }
    bool IsMaterial() const override { return IsSetMark(MarkType::Mark_Material); }
    bool IsUsing() const override { return IsSetMark(MarkType::Mark_Using); }
    bool IsSocket() const { return IsSetMark(MarkType::Mark_Socket); }

    void MarkNew(bool val) override { Mark(MarkType::Mark_New, val); }
    void MarkTarget(bool val) override { Mark(MarkType::Mark_Target, val); }
    void MarkMaterial(bool val) override { Mark(MarkType::Mark_Material, val); }
    void MarkUsing(bool val) override { Mark(MarkType::Mark_Using, val); }
    void MarkSelect(bool val) override { Mark(MarkType::Mark_Select, val); }
    void MarkMultiSelect(bool val) { Mark(MarkType::Mark_MultiSelect, val); }
    void MarkPowerupLv(bool val) { Mark(MarkType::Mark_Powerup, val); }
    void MarkJewelLv(bool val) { Mark(MarkType::Mark_JewelLv, val); }
    void MarkRuneLv(bool val) { Mark(MarkType::Mark_RuneLv, val); }
    void MarkSocket(bool val) { Mark(MarkType::Mark_Socket, val); }
    void MarkPossible(bool val) { Mark(MarkType::Mark_Possible, val); }
    void MarkSummonScrollQuality(bool val) { Mark(MarkType::Mark_ScrollQuality, val); }
    void MarkSummonScrollLv(bool val) { Mark(MarkType::Mark_ScrollLv, val); }
    void MarkLock(bool val) { Mark(MarkType::Mark_Lock, val); }
    void MarkEquipFrame(bool val) { Mark(MarkType::Mark_EquipFrame, val); }
    void MarkJewelFrame(bool val) { Mark(MarkType::Mark_JewelFrame, val); }
    void MarkCoreFrame(bool val) { Mark(MarkType::Mark_CoreFrame, val); }
    void MarkTicketFragment(bool val) { Mark(MarkType::Mark_TicketFragment, val); }
    void MarkAdd(bool val) { Mark(MarkType::Mark_Add, val); }
    void MarkEquipmentQuality(bool val) { Mark(MarkType::Mark_Quality, val); }
    void MarkEquipmentType(bool val) { Mark(MarkType::Mark_EquipType, val); }
    void MarkJewelOption(bool val) { Mark(MarkType::Mark_JewelOption, val); }
    void MarkJewelOption2(bool val) { Mark(MarkType::Mark_JewelOption2, val); }
    void MarkAmount(bool val) { Mark(MarkType::Mark_AssetAmount, val); }
    void MarkCardUnit(bool val) { Mark(MarkType::Mark_CardUnit, val); }
    void MarkCardSkill(bool val) { Mark(MarkType::Mark_CardSkill, val); }
    void MarkCardStat(bool val) { Mark(MarkType::Mark_CardStat, val); }
    void MarkCardSelect(bool val) { Mark(MarkType::Mark_CardSelect, val); }
    void MarkCardMultiSelect(bool val) { Mark(MarkType::Mark_CardMultiSelect, val); }
    void MarkCardUnitBlind(bool val) { Mark(MarkType::Mark_CardUnitBlind, val); }

    void SetBlind(bool blind) override;
    void MarkHologramCommon(bool val);            // Unless the player has switched it off.
    void MarkCheck(bool val, int32_t cValue);     // 0 is an empty box, 1 a ticked one.
    void Mark_Hero(bool val, int32_t unitImgId);  // Its wearer.

    // --- The layers of its picture, each made at its first use

    GameObject& ItemSpriteObj() { return PartObj(Part::Picture); }
    GameObject& EquipmentRairityObj() { return PartObj(Part::EquipmentRarity); }
    GameObject& RuneRairityObj() { return PartObj(Part::RuneRarity); }
    GameObject& RuneBlessObj() { return PartObj(Part::RuneBlessing); }
    Sprite& SpriteObj() { return SpriteOf(Part::Picture); }
    Sprite& EquipmentRairitySpriteObj() { return SpriteOf(Part::EquipmentRarity); }
    Sprite& RuneRairitySpriteObj() { return SpriteOf(Part::RuneRarity); }
    Sprite& RuneBlessSpriteObj() { return SpriteOf(Part::RuneBlessing); }

    void LateUpdate() override { ShowNeedOfRepair(); }

protected:
    // --- The steps that the icons of one kind share

    // Empties the icon and takes the item. Answers whether it is of that kind.
    template <class Kind>
    bool TakeItem(Item item) {
        Clear();
        m_element = std::move(item);
        return Shown<Kind>() != nullptr;
    }
    template <class Kind>
    const Kind* Shown() const {
        return dynamic_cast<const Kind*>(m_element.get());
    }
    // The item's picture at this share of the icon's size; without an image, nothing is shown.
    void ShowPicture(ZORIconCreater::ZOR_TYPE atlas, std::optional<int32_t> imgId, float share = 1);
    void FinishItem();  // Draws the picture and the marks, on the popups' layer and at the icon's size.

private:
    enum class Part { Picture, EquipmentRarity, RuneRarity, RuneBlessing, Count };

    static const MarkKind& KindOf(MarkType type);
    void Mark(MarkType type, bool show) { ShowMark(KindOf(type), show); }
    GameObject* MarkOf(MarkType type) const { return FindMark(KindOf(type)); }
    static bool IsBlessEffectOff();
    Vector2 MarkScale(const MarkKind& kind) const override;
    std::vector<std::string> ThingInWords() const override;  // ItemIconMarks.cpp
    void MarkByKind(bool isCustom);
    void LowerLevelMarks(float scale);

    GameObject& PartObj(Part part);
    Sprite& SpriteOf(Part part);
    GameObject& ShowPart(Part part);
    void HideParts();
    void ShowRarity(Part part, ZORIconCreater::ZOR_TYPE atlas, std::optional<int32_t> back);

    void RefreshCard(const QFCardInstance& card);
    void RefreshCardPicture(MarkType type, std::string_view path, ZORIconCreater::Types atlases, int32_t imgId);
    void RefreshCardStat(int32_t imgId);
    void ShowNeedOfRepair();
    void PlaceCornerMarks(bool isCard);
    void RefreshEquipment(const QFEquipmentInstance& piece);
    void RefreshLevels();
    void RefreshTicket();

    ItemIconInfo icon_info;
    std::array<Ref<GameObject>, static_cast<size_t>(Part::Count)> parts_;
};

}  // namespace gh
