#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <utility>
#include <vector>

#include "features/items/screens/GearTabPanel.h"

namespace gh {

class AwakenedSkillView;
class ItemMiniPopup;
class QFEquipmentInstance;

// What the tabs for equipment and for jewels share beyond the grid: the three pieces that the hero wears, the skills
// that their jewels awaken, and what happens when a piece or a jewel has been put on or taken off.
class WornGearTabPanel : public GearTabPanel {
public:
    using Piece = std::shared_ptr<QFEquipmentInstance>;

    using GearTabPanel::init;
    void init(AbstractTabPanel& owner) override;
    void open() override;
    void hide() override;
    void destroy() override;

    int32_t GetEquipedIndex(const QFEquipmentInstance* piece) const;  // 0 to 2; -1 without a piece or a hero.
    void SelectWorn(const Piece& piece);                              // Of the shown hero; its mini popup opens.
    void DeselectEquipedItem();
    void UpdatePopups() const;
    void DeactivateSocketAnimation() const;
    // Shows the jewel of a socket that was tapped in one mini popup in the other one.
    void SelectEquiptedJewel(ItemMiniPopup& popup, const Piece& piece, int32_t socket);

    // Before gear is put on or off: the skills that this gains or loses are announced afterwards.
    void SetupPrevAwakenSkillState();
    void RefreshChangedAwakenSkill();

    void UpdateItemDB() override;
    void UpdateItemDB_MountItem(bool mounted, QFElementSO* item) override;
    void UnMountOtherUnit(const Piece& piece);  // It has come off another hero than the one that is shown.

protected:
    using GearTabPanel::GearTabPanel;

    virtual void SetNormal() = 0;
    virtual void ShowMiniPopups() = 0;

    void ShowSelection() override;
    float GridHeight() const override;
    bool IsShowingSkills() const;
    void ShowWornPopup(const Piece& piece, const Piece& target, std::function<void()> onClosed);
    void CloseSidesOf(ItemMiniPopup& popup) const;  // What it has opened beside itself.

private:
    AwakenedSkillView& Skills() const;
    void ShowSkills(bool shown);
    void ShowWornPieces() const;
    void OnEquipedButton(int32_t slot);
    void ExplainSkillsOnce() const;
    void OnPieceMounted(const Piece& piece);
    void OnPieceTakenOff(const Piece& piece);
    void OnJewelMoved();
    void RefreshAfterMount();
    bool TellLater(int32_t index, float seconds);
    void Tell(const QFUnitInstance& hero, int32_t index, bool wasAwake);

    std::vector<bool> prevAwakenSkillState;
    std::set<std::pair<const QFUnitInstance*, int32_t>> untoldSkills;  // Their toasts are due soon.
};

}  // namespace gh
