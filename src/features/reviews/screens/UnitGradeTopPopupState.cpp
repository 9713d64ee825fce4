#include "features/reviews/screens/UnitGradeTopPopupState.h"

#include <vector>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "engine/controls/ProgressBar.h"
#include "features/heroes/UnitIcon.h"
#include "features/reviews/UnitGradeInfoData.h"
#include "features/reviews/requests/UnitGradeRequests.h"
#include "features/reviews/screens/UnitReviewExtendPopupState.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {
namespace topgrades {

const PopupClass<UnitGradeTopPopupState> registered("Popup_ReviewRank");

struct RankedHero {
    int32_t rank;
    UnitGradeInfoData grade;
};

}  // namespace topgrades

struct UnitGradeTopListItemContainer : ScreenComponent<> {
    void Show(const topgrades::RankedHero& ranked) {
        const auto hero = ranked.grade.GetUnitInstance();
        SetText("Text_Rank", std::to_string(ranked.rank));
        SetText("Text_HeroName", hero->GetName());
        SetText("Text_Grade", Format("{0}", ranked.grade.average));
        Get<ProgressBar>("ProgressBar").value = ranked.grade.AverageUI();
        auto& icon = Get<UnitIcon>("HeroIcon");
        icon.SetPlainUnit(hero);
    }
};

}  // namespace

void UnitGradeTopPopupState::OnOpen(int32_t battleMode) {
    if (!Game::IsStackedSubGameState(kId)) Game::Push<UnitGradeTopPopupState>({battleMode});
}

void UnitGradeTopPopupState::Start() {
    SetText("Popup/Text_Title", UnitGradeInfoData::NameOf(given.battle_mode));
    Records<UnitGradeTopListItemContainer>("Popup/ScrollList")
        .OnTap("Review_Button", [this](const topgrades::RankedHero& ranked) {
            UnitReviewExtendPopupState::OnOpen(ranked.grade.GetUnitInstance());
            Close(/*immediately=*/false);
        });
    QFNetwork::RequestPacket<QFReqBoardUnitGradeBattleModeTop>(given.battle_mode);
}

// The server has ranked them.
void UnitGradeTopPopupState::SetUnitGradeData(JSONRef reply) {
    std::vector<topgrades::RankedHero> heroes;
    for (const JSONRef entry : CommonPacket::Elements(reply["grade_battle_mode_top"])) {
        UnitGradeInfoData grade;
        ReadJSON(entry, grade);
        if (Game::RSC().unit->dic.Find(grade.unit_rsc_id))
            heroes.push_back({static_cast<int32_t>(heroes.size()) + 1, grade});
    }
    SetActive("Popup/Loading", false);
    SetActive("Popup/ScrollList", true);
    Records<UnitGradeTopListItemContainer>("Popup/ScrollList").Show(std::move(heroes));
}

}  // namespace gh
