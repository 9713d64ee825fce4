#include "features/secret/screens/SecretDungeonEventRewardPreviewPopupState.h"

#include "app/Game.h"
#include "features/secret/EventRankRewards.h"
#include "ui/rows/RecordList.h"

namespace gh {

namespace {

const PopupClass<SecretDungeonEventRewardPreviewPopupState> registered("SecretDungeon/Popup_EventDungeonRewardPreview");

// By its upper end.
std::string NameOfBracket(const SecretDungeonEventRank& bracket) {
    constexpr int32_t kByRank = 1;
    if (bracket.rank_max == 1) return LocalizedText::Get("Common_RankST", 1);
    if (bracket.rank_condition != kByRank) return Format("~{0}%", bracket.rank_max);
    return Format("~{0}", LocalizedText::Get("Common_RankTH", bracket.rank_max));
}

struct BracketRow : ScreenComponent<> {
    void Show(EventRankRewards::Bracket bracket) { SetText("Text_Rank", NameOfBracket(*bracket)); }
};

}  // namespace

void SecretDungeonEventRewardPreviewPopupState::Open(int32_t boss_rsc_id, int32_t rank, int32_t percentage) {
    Game::Push<SecretDungeonEventRewardPreviewPopupState>({boss_rsc_id, rank, percentage});
}

void SecretDungeonEventRewardPreviewPopupState::Start() {
    const bool holdsMyth = EventRankRewards::HoldsMyth(given.boss_rsc_id);
    auto& brackets = Records<BracketRow>("02Info01/Reward01");
    brackets.Decorate([holdsMyth](BracketRow& row, EventRankRewards::Bracket bracket) {
        row.SetActive("Icon_001", holdsMyth);
        row.SetActive("Icon_002", !holdsMyth);
        row.SetTextById("Text_RewardNumber",
                        holdsMyth ? "SecretDungeonEventRewardPreviewPopupState_ClearRewardGodBoxOfZeded"
                                  : "SecretDungeonEventRewardPreviewPopupState_ClearRewardLegendBoxOfZeded",
                        bracket->clear_reward_amount);
    });
    brackets.Show(EventRankRewards::BracketsOf(given.boss_rsc_id));
    if (given.rank > 0) {
        if (const auto own = EventRankRewards::BracketFor(given.boss_rsc_id, given.rank, given.percentage))
            brackets.Select(own);
    }
}

}  // namespace gh
