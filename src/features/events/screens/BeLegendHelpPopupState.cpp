/*
 * Lists the ways to earn points in the legend event, one row for each entry of the static table.
 */
#include <algorithm>
#include <vector>

#include "app/Game.h"
#include "data/schema/ArenaRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/Format.h"
#include "ui/PopupState.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

// What earns points in the legend event, and how many.
class BeLegendHelpPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::BELEGEND_HELP_POPUP_STATE;

    void Start() override;
};

const PopupClass<BeLegendHelpPopupState> legendHelpPopup("Popup_LegendHeroSummonEventInfo");

struct LegendPointRow : ScreenComponent<> {
    void Show(const BeLegendPoint* way) const {
        // The id is part of the text's key, so a way with id 3 needs a text that ends in
        // GetPointCase3.
        SetTextById("Text_Case", Format("Popup_LegendHeroSummonEventInfo_GetPointCase{0}", way->id));
        SetText("Text_Point", std::to_string(way->point));
    }
};

void BeLegendHelpPopupState::Start() {
    std::vector<const BeLegendPoint*> ways;
    // The rows keep pointers into the static table, so the loop must bind by reference; pointers
    // to copies would not outlive it.
    for (const auto& [id, way] : Game::RSC().belegend_point->dic) ways.push_back(&way);
    Records<LegendPointRow>("02List/Rows").Show(std::move(ways));
}

}  // namespace
}  // namespace gh
