#include <vector>

#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "features/events/FloraEventData.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/PopupState.h"
#include "ui/TextColors.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

// What Flora wishes, how far the player is, and the roses for it.
class FloraEventHelpPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::FLORA_EVENT_HELP_POPUP_STATE;

    void Start() override;
};

const PopupClass<FloraEventHelpPopupState> floraHelpPopup("FloraEvent/Popup_FloraEvent_RewardPreview");

struct FloraWishRow : ScreenComponent<> {
    void Show(const MonthlyEventList* wish) const {
        constexpr int32_t kCurrencyFrom = 5000;  // So many are goods, not deeds.
        constexpr std::string_view kDone = "[#9BE07A]";
        const auto& counts = FloraEventData::Mine().challenge_count_array;
        const int32_t count = wish->mission_id <= std::ssize(counts) ? counts.at(wish->mission_id - 1) : 0;
        SetTextById("Text_Reward", wish->text_id);
        SetText("Text_Complet",
                std::string(count < wish->count ? kTooLittle : kDone) +
                    LocalizedText::Get(wish->count >= kCurrencyFrom ? "FloraEventHelpPopupState_CompleteCurrency"
                                                                    : "FloraEventHelpPopupState_CompleteCount",
                                       count, wish->count));
        SetText("IconFrame/Text_Num", QFGoodsTypeInstance::GetGoodsAmountDisplay(
                                          QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT, wish->reward_amount));
    }
};

void FloraEventHelpPopupState::Start() {
    std::vector<const MonthlyEventList*> wishes;
    for (const auto& [id, wish] : Game::RSC().monthly_event_list->tDic) wishes.push_back(&wish);
    Records<FloraWishRow>("04RewardList").Show(std::move(wishes));
}

}  // namespace
}  // namespace gh
