#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/PerRun.h"
#include "features/items/screens/GearTabPanel.h"
#include "features/runes/QFRuneSpace.h"
#include "features/runes/RuneFilter.h"

namespace gh {

class QFRuneInstance;
class RuneMiniPopup;

// The hero hall's tab for runes: what the hero wears in its two rune spaces, the loose runes, and their sale.
class RuneTabPanel : public GearTabPanel {
public:
    enum class RuneTabState { Normal, Sell };

    // The applied filter, until the tab is left.
    static inline std::vector<RuneFilterInfo> tFilterList;
    static inline RuneFilter::FilterType tFilterType = RuneFilter::FilterType::Blessing;

    RuneTabState state = RuneTabState::Normal;  // Read when it opens.

    RuneTabPanel();

    // The lower kind of its two options, for the order of a filtered list. Without a blessing it is REMOVE.
    static int32_t GetFirstFilterOption(const QFRuneInstance& rune);

    using GearTabPanel::init;
    void init(AbstractTabPanel& owner) override;
    void open() override;
    void hide() override;

    RuneMiniPopup* GetRunePopup() const;

    bool IsFilterMode() const override;
    std::string FilterCaption() const override;
    void ClearFilterMode() override;

    void UpdateItemDB_MountItem(bool mounted, QFElementSO* item) override;

protected:
    const Choice* CurrentChoice() const override;
    void OnModeCancelButton() override;
    Listing ListGear() const override;
    void Sort(ItemList& items) const override;
    void Mark(ItemIconInfo& entry) const override;
    void ShowSelection() override;
    void OpenFilter() override;

private:
    using Space = QFRuneSpace::RUNE_SPACE_INFO;

    void ShowRuneSpace(Space info) const;
    void ShowConditions(const QFRuneSpace* space) const;
    void OnRuneSpaceButton(Space info);
    void OnSellButton();
};

}  // namespace gh
