/*
 * Checks that the hint for a text field depends on the popup opened last and, within the guild
 * options, on the field that has the focus.
 */
#include "core/UtilUI.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/TextField.h"
#include "engine/controls/UIManager.h"
#include "features/guild/screens/GuildOptionPopupState.h"
#include "features/heroes/UnitManager.h"
#include "features/reviews/screens/UnitReviewExtendPopupState.h"
#include "support/PlayerTest.h"

namespace gh::Util {
namespace {

using testing::HasSubstr;
using UtilPlaceHolderTest = SeasonedTest;

TEST_F(UtilPlaceHolderTest, FollowsTheTopPopup) {
    EXPECT_EQ(GetPlaceHolderByPopupState(), "Type here");

    UnitReviewExtendPopupState::OnOpen(UnitManager::GetUnitByRSC(10001));
    EXPECT_THAT(GetPlaceHolderByPopupState(),
                HasSubstr(Format("up to {0} ", Game::RSC().general->limit_byte_review / 2)));

    // This opens above the review popup, so its hint wins.
    auto& options = Game::Push<GuildOptionPopupState>();
    EXPECT_THAT(GetPlaceHolderByPopupState(), HasSubstr("notice"));
    // Without focus the popup answers with its notice hint; focusing the introduction switches it.
    UIManager::Instance().SetFocus(&options.Get<TextField>("Popup/Introduction/Field"));
    EXPECT_THAT(GetPlaceHolderByPopupState(), HasSubstr("about your guild"));
}

}  // namespace
}  // namespace gh::Util
