#pragma once

#include <cstdint>
#include <string>

#include "battle/hero/stats/StatUtil.h"
#include "data/QFElementSO.h"

namespace gh {

class QFUnitInstance;
struct CostumeInfo;

// A hero's costume. One that is only offered has the id 0; so has a hero's default, whose static id is the hero's.
// Without a static row its numbers read 0 and its texts are empty.
class QFCostumeInstance : public QFElementSO {
public:
    enum class COSTUME_OPEN_STATE { LOCK = 0, OPEN = 1 };  // Whether it can be bought.

    // How it can be bought now. An event sale lasts as long as its shop package.
    enum class COSTUME_STATE {
        NOT_PURCHASED = 0,  // It is never on sale.
        EVENT_END = 1,
        ONLY_EVENT_COSTUME_POINT = 2,
        ONLY_EVENT_CASH = 3,
        ONLY_EVENT_PACKAGE = 4,
        ONLY_COSTUME_POINT = 5,
        ONLY_CASH = 6,
        EVENT_COSTUME_POINT_AND_CASH = 7,
        EVENT_COSTUME_POINT_AND_PACKAGE = 8,
        COSTUME_POINT_AND_EVENT_CASH = 9,
        COSTUME_POINT_AND_EVENT_PACKAGE = 10,
        CASH_AND_EVENT_COSTUME_POINT = 11,
        COSTUME_POINT_AND_CASH = 12,
        PURCHASED = 101,
    };

    static constexpr int32_t m_eventLimitTime = 86400;  // The last seconds of a sale, which are shown in red.

    // --- The row

    const CostumeInfo* RSC() const;
    int32_t UnitRscId() const;
    int32_t ImgId() const;
    int32_t OrderId() const;
    const std::string& CostumeName() const;
    int32_t OpenConditionId() const;  // The achievement that opens it; -1 without a row.
    bool IsOpenCondition() const { return OpenConditionId() > 0; }

    // --- Owning

    bool IsOwn() const { return id > 0 || rsc_id == UnitRscId(); }
    COSTUME_OPEN_STATE OpenState() const { return m_state; }
    void SetOpenState(COSTUME_OPEN_STATE state) { m_state = IsOwn() ? COSTUME_OPEN_STATE::OPEN : state; }
    bool IsNewCostume() const;
    bool IsNewCostumeMark() const;  // New, and the player has not looked at it.

    // --- Its three sales: the package that limits each in time, and the shop row that prices it

    int32_t PointGoodsId() const;
    int32_t PointCurrencyId() const;
    int32_t CashGoodsId() const;
    int32_t CashCurrencyId() const;
    int32_t PackageId() const;
    int32_t PackageCurrencyId() const;

    int32_t CostumePointGoodsType() const;
    int32_t CostumePointAmount() const;
    std::string CashAmount() const;
    std::string PackageCashAmount() const;

    static int32_t RemainEventTimeByPackageId(int32_t packageId);  // Negative once it has passed.
    int32_t RemainEventTime() const;                               // Of the sale that lasts longest.
    bool IsEventCostume() const { return RemainEventTime() > 0; }
    COSTUME_STATE CostumeState(int32_t unitRscId) const;

    // The line below it: where it comes from, or how long it is on sale.
    std::string CostumeConditionSummaryByUnitRscId(int32_t unitRscId) const;
    std::string CostumeConditionSummaryByUnitId(int64_t unitId) const;  // For one of the player's heroes.

    // --- Its bonus

    StatUtil::STAT_OPTION_TYPE AddStat1() const;
    int32_t AddStatValue1() const;
    float CostumeAddStat(const QFUnitInstance* hero, StatUtil::STAT_OPTION_TYPE type) const;

private:
    const CostumeInfo& Row() const;  // An empty one in place of none.

    COSTUME_OPEN_STATE m_state = COSTUME_OPEN_STATE::LOCK;
};

}  // namespace gh
