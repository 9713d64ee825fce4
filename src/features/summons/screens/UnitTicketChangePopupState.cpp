#include "features/summons/screens/UnitTicketChangePopupState.h"

#include <memory>

#include "core/UtilTimeText.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/items/TicketDB.h"
#include "features/summons/ScrollExchange.h"
#include "features/summons/SummonIcon.h"
#include "features/summons/screens/UnitTicketChangeResetPopupState.h"
#include "net/QFNetwork.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<UnitTicketChangePopupState> registered("Shop/Popup_ScrollExchange");

constexpr int32_t ContinualChangeCount = 5;
constexpr int64_t kResetEvery = 24 * 60 * 60;

struct ScrollPoolRow : ScreenComponent<> {
    void Show(const TicketChangeInfo* prize) {
        const auto scroll = std::make_shared<QFUnitTicketInstance>();
        scroll->rsc_id = prize->RSC_ID();
        Get<SummonIcon>("Icon").SetItem(scroll);
        SetText("Text_Reward", QFGoodsTypeInstance::GetGoodsName(QFGoodsType::Type::UNIT_TICKET, scroll->rsc_id));
        SetTextById("Text_RewardNumber", "UnitTicketChangePopupState_CurrentRemainCount",
                    prize->AllAmount() - prize->count);
        SetActive("Blessed", prize->BlessRate() > 0);
        SetText("Blessed/Text_Bless", Format("{0}\n{1}%", LocalizedText::Get("Common_Blessed"), prize->BlessRate()));
    }
};

void Explain(const TicketChangeInfo* prize) {
    if (const TicketUnit* scroll = FindGoodsRow(&GhRSC::ticket_unit, prize->RSC_ID()))
        GameUI::ToastPopupMessege(scroll->detail);
}

}  // namespace

void UnitTicketChangePopupState::Start() {
    BindClick("Button_Reset", OnResetButton);
    BindClick("Button_01", [] { ScrollExchange::Exchange(1); });
    BindClick("Button_02", [] { ScrollExchange::Exchange(ContinualChangeCount); });
    ScrollExchange::TellPrice(Get("Button_01/Text"), 1);
    ScrollExchange::TellPrice(Get("Button_02/Text"), ContinualChangeCount);
    Records<ScrollPoolRow>("Popup/02RewardInfo").OnTap("", Explain);
    UpdateInfo();
}

void UnitTicketChangePopupState::UpdateInfo() {
    std::vector<const TicketChangeInfo*> pool;
    for (const auto& prize : TicketDB::Instance().ticketChangeInfo) pool.push_back(&prize.Value);
    Records<ScrollPoolRow>("Popup/02RewardInfo").Show(std::move(pool));
    SetTextById("Popup/Points", "UnitTicketChangePopupState_Points", ScrollExchange::Points(), ScrollExchange::Price());
}

void UnitTicketChangePopupState::OnResetButton() {
    const int64_t left =
        TicketDB::Instance().ticket_change_update_time + kResetEvery - QFNetwork::EstimatedCurrentServerTime();
    if (left <= 0) {
        Game::Push<UnitTicketChangeResetPopupState>();
    } else {
        GameUI::ToastPopupMessege(LocalizedText::Get("UnitTicketChangePopupState_CannotResetIn24Hours",
                                                     Util::TimeStampToFullyTimeStringDay(left)));
    }
}

}  // namespace gh
