#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "data/schema/HeroRows.h"
#include "engine/base/PerRun.h"
#include "features/equipment/screens/WornGearTabPanel.h"
#include "features/items/ItemFilterEnum.h"

namespace gh {

// The hero hall's tab for equipment: it dresses the hero, and in its two modes gives up what nobody needs.
class EquipmentTabPanel : public WornGearTabPanel {
public:
    enum class EquipmentTabState {
        Normal,
        Sell,
        Extraction,
        UnmountEquipment_Jewel,  // The jewel of a socket is shown.
    };

    static inline bool extractionAni = false;  // The result of an extraction is playing.

    // The applied filter. Only its popup writes it; the options last until the tab is left.
    static inline std::vector<ItemFilterEnum> tFilterList;
    static inline bool isShowEnableAwakenSkill = false;  // Only pieces whose sockets suit the hero's skills.

    EquipmentTabState state = EquipmentTabState::Normal;  // Read when it opens.

    EquipmentTabPanel();

    // How many of the filters the piece meets; 0 when these are too few. Of three filters a weapon or an armour needs
    // two, and an accessory may meet one of them several times.
    static int32_t HaveFilterOptionListInEquipment(std::span<const ItemFilterEnum> filters,
                                                   const QFEquipmentInstance* piece, Unit::AttributeType attribute);
    static int32_t GetFirstFilterOption(const QFEquipmentInstance& piece, Unit::AttributeType attribute);

    using WornGearTabPanel::init;
    void init(AbstractTabPanel& owner) override;

    bool IsFilterMode() const override;
    std::string FilterCaption() const override;
    void ClearFilterMode() override;

    void ClearExtractionList() { chosenItems.clear(); }

protected:
    const Choice* CurrentChoice() const override;
    void OnModeCancelButton() override;
    Listing ListGear() const override;
    void Sort(ItemList& items) const override;
    void Mark(ItemIconInfo& entry) const override;
    bool TakesTaps() const override;
    void OpenFilter() override;
    bool IsNormal() const override { return state == EquipmentTabState::Normal; }
    void SetNormal() override { state = EquipmentTabState::Normal; }
    void ShowMiniPopups() override;

private:
    bool Passes(const QFEquipmentInstance& piece) const;
    void ShowItemPopup();
    void OnSellButton();
    void OnExtractionButton();
};

}  // namespace gh
