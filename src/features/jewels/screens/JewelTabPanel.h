#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "data/schema/JewelRows.h"
#include "engine/base/PerRun.h"
#include "features/equipment/screens/WornGearTabPanel.h"
#include "features/items/ItemFilterEnum.h"

namespace gh {

class QFJewelInstance;

// The hero hall's tab for jewels: it sets them into the sockets of equipment, and shows which skills that awakens.
class JewelTabPanel : public WornGearTabPanel {
public:
    enum class JewelTabState {
        Normal,
        MountEquipment_Jewel,    // The list offers what fits the chosen socket.
        UnmountEquipment_Jewel,  // The jewel of a socket is shown.
    };

    static inline std::vector<ItemFilterEnum> tFilterList;  // The applied filter, until the tab is left.

    JewelTabState state = JewelTabState::Normal;  // Read when it opens.

    JewelTabPanel();

    // How many of the filters the jewel meets; 0 when it fails one. Only its extra option counts.
    static int32_t HaveFilterOptionListInJewel(std::span<const ItemFilterEnum> filters, const QFJewelInstance* jewel);
    static int32_t GetFirstFilterOption(const QFJewelInstance& jewel);

    using WornGearTabPanel::init;
    void init(AbstractTabPanel& owner) override;

    void ChooseJewelFor(Jewel::JEWEL_SHAPE socket);
    void SelectEquipedEquipment(int32_t slot);  // Where the hero wears nothing, all stays as it is.
    void OnModeCancelButton() override;

    bool IsFilterMode() const override;
    std::string FilterCaption() const override;
    void ClearFilterMode() override;

protected:
    Listing ListGear() const override;
    void Sort(ItemList& items) const override;
    bool TakesTaps() const override { return state != JewelTabState::UnmountEquipment_Jewel; }
    void OpenFilter() override;
    bool IsNormal() const override { return state == JewelTabState::Normal; }
    void SetNormal() override { state = JewelTabState::Normal; }
    void ShowSelection() override;
    void ShowMiniPopups() override;

private:
    void ShowItemPopup();
    void OnJewelEquipButton();
};

}  // namespace gh
