#pragma once

#include "data/schema/QFGoodsType.h"
#include "features/growth/screens/GrowthSubTabPanel.h"

namespace gh {

struct UnitSealInfo;

// Turns a spare hero into fragments, for crystals or for diamonds. Another of its kind must stay behind.
class SealTabPanel : public GrowthSubTabPanel {
public:
    SealTabPanel();

    using GrowthSubTabPanel::init;
    void init(AbstractTabPanel& owner) override;
    bool IsCandidate(const QFUnitInstance& hero, const QFUnitInstance* target, bool tellsWhy) const override;
    std::string Tip() const override;

protected:
    int32_t Cost() const override { return 0; }  // It takes no gold.
    void ShowInfo() override;
    void AskToGrow() override;
    QFNetResultPtr SendRequest() override;
    void ShowResult(const std::any& result) override;

private:
    const UnitSealInfo* Row() const;  // None without a target.
    int32_t Steps() const;            // What multiplies price and yield.
    int32_t SealCost(QFGoodsType::Type goods) const;
    void OnSeal(QFGoodsType::Type goods);

    QFGoodsType::Type goodsType_ = QFGoodsType::Type::CRYSTAL;
};

}  // namespace gh
