#pragma once

#include <cstdint>
#include <memory>
#include <variant>

#include "data/schema/QFGoodsType.h"
#include "features/items/screens/GoodsInfoPopupState.h"

namespace gh {

class QFElementSO;
struct BoostItem;
struct UnitFragment;

// Explains a reward or an offer that has no screen of its own: a ticket, a fragment, a booster, an amount of goods.
class EtcInfoPopupState : public GoodsInfoPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ETC_INFO_POPUP_STATE;
    using Item = std::shared_ptr<QFElementSO>;

    static void OpenPopup(Item item, PopupPosition position, CloseAction onClose, CloseAction onBuy);
    static void OpenPopup_NonTicketStat(Item item, PopupPosition position, CloseAction onClose, CloseAction onBuy);
    static void OpenPopup(const BoostItem& booster, PopupPosition position, CloseAction onClose, CloseAction onBuy);
    static void OpenPopup_YesNo(Item item, PopupPosition position, CloseAction onClose, CloseAction onBuy);
    static void OpenPopup_YesNo(const UnitFragment& fragment, PopupPosition position, CloseAction onClose,
                                CloseAction onBuy);
    static void OpenPopup_YesNo(const BoostItem& booster, PopupPosition position, CloseAction onClose,
                                CloseAction onBuy);
    static void OpenPopup_YesNo(QFGoodsType::Type type, int32_t count, PopupPosition position, CloseAction onClose,
                                CloseAction onBuy);
    static void OpenPopup_SummonNo(Item item, PopupPosition position, CloseAction onClose, CloseAction onBuy);
    void ObjectInit();

    void Start() override;

private:
    struct Amount {
        QFGoodsType::Type type;
        int32_t count;
    };
    using Subject = std::variant<Item, const UnitFragment*, const BoostItem*, Amount>;

    void ForgetOpening() override;
    static void Open(Subject subject, Opening opening, bool showsTicketMarks = true);
    void Show(const Item& item);
    void Show(const UnitFragment* fragment);
    void Show(const BoostItem* booster);
    void Show(Amount goods);
    template <class Kind>
    bool DescribeByRow(const QFElementSO& item);  // Answers whether it is of that kind.
    void ShowGoodsIcon(QFGoodsType::Type type, int32_t rscId, float size);

    Subject subject_;
    bool bTicketViewStat = true;
};

}  // namespace gh
