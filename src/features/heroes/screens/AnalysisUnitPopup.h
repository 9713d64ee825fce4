#pragma once

#include <functional>
#include <memory>

#include "data/schema/EquipmentRows.h"
#include "features/heroes/screens/sheet/CardWatch.h"
#include "features/heroes/screens/sheet/StatSheet.h"
#include "ui/ScreenPart.h"

namespace gh {

class HeroManageTabPanel;
class QFEquipmentInstance;
class QFJewelInstance;
class QFUnitInstance;

// What a piece of equipment or a jewel would do to the stats of the hero whom the hall shows. It is put on, read and
// taken off again within one call, so nobody else ever sees the hero with it.
//
//     Analysis   off .stat-comparison
class AnalysisUnitPopup : public ScreenComponent<> {
public:
    using Piece = std::shared_ptr<QFEquipmentInstance>;
    using Jewel = std::shared_ptr<QFJewelInstance>;

    void ShowPopup(HeroManageTabPanel& owner, const Piece& candidate, std::function<void()> onClosed);
    // In the socket of the worn piece of that type that it would take. There must be one.
    void ShowPopup(HeroManageTabPanel& owner, const Jewel& candidate, Equipment::EQUIPMENT_TYPE type,
                   std::function<void()> onClosed);
    void HidePopup();

    void LateUpdate() override;

    // --- The comparison, which leaves the hero as it was

    static StatSheet::Values StatsWith(QFUnitInstance& hero, const Piece& candidate);
    static StatSheet::Values StatsWith(QFUnitInstance& hero, Equipment::EQUIPMENT_TYPE type, const Jewel& candidate);

private:
    void Open(HeroManageTabPanel& owner, std::function<void()> onClosed);
    void SetUnit(const QFUnitInstance& hero) const;
    void SetUI(const StatSheet::Values& before, const StatSheet::Values& after);
    void ComparePiece();
    void OnCloseButton();
    QFUnitInstance* Hero() const;

    Ref<HeroManageTabPanel> parentTab;
    std::function<void()> m_closeCallback;
    Piece m_targetEquip;  // A copy.
    CardWatch card_;
};

}  // namespace gh
