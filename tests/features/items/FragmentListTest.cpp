/*
 * Shows hero fragments in a list view and checks their counts, their marks and what a tap on them
 * opens. The view takes no items as an argument: the tests fill the game's own item list, call
 * SetItemList on the view and Step before they read the screen.
 */
#include "app/ContentsManager.h"
#include "data/RowTexts.h"
#include "data/schema/GhRSC.h"
#include "engine/scene/Template.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/items/StoreHouseInfoList.h"
#include "features/items/screens/FragmentUIItemList.h"
#include "player/UserStat.h"
#include "support/IconTest.h"

namespace gh {
namespace {

class FragmentListTest : public IconTest {
protected:
    using enum QFGoodsType::Type;

    FragmentListTest() {
        // The view's markup holds no row, so one is made from the prefab here, before any test
        // hands over items.
        GameObject& row = ContentsManager::Load<Template>("Prefabs/StoreHouse/02FragmentListItemContainer")
                              ->Instantiate(&view.Object());
        row.name = "Row";
        Util::SetLayer_ChildrenObjects(row, Game::modelessUILayer);
    }

    void Show(int fragments) {
        // The items only point to the fixture's fragment, which therefore has to outlive their
        // use.
        items.assign(fragments, {.TYPE = UNIT_FRAGMENT,
                                 .RSC_ID = 1,
                                 .UNIT_FRAGMENT_RSC = &fragment,
                                 .UNIT_RSC = Game::RSC().unit->dic.Find(fragment.img_id)});
        // A fragment of another type stands in front, so the list must pass over it for the counts
        // and cell numbers below to hold.
        items.insert(items.begin(), {.TYPE = UNIT_TICKET_FRAGMENT});
        view.SetItemList();
        Step();
    }

    const UnitFragment fragment{.unit_fragment_rsc_id = 1, .img_id = 10008, .quantity = 50};
    std::vector<StoreHouseItem>& items = Game::storeHouseInfoList().itemList;
    FragmentUIItemList& view = Place(".records w=560 h=600 FragmentUIItemList").Get<FragmentUIItemList>("");
};

TEST_F(FragmentListTest, ShowsHeroFragmentsFourToARowAndTellsOfTheirHero) {
    FillRowTexts(Game::RSC(), "ENG");
    UserStat::MyStat().SetFragment(UNIT_FRAGMENT, 1, 12);
    // Eight fill two rows of four, none must clear them again, and nine begin a third row.
    for (const int fragments : {8, 0, 9}) {
        Show(fragments);
        EXPECT_EQ(std::ranges::count(ScreenTexts(), "12 / 50"), fragments);
    }
    // Cells count from 0, so cell 8 is the ninth hero fragment and belongs to the last item.
    EXPECT_TRUE(view.Get("Rows/8").Get<UnitIcon>("Icon/sprite").IsSetMark(UnitIcon::MarkType::Mark_Fragment));
    Tap("8/Button");
    EXPECT_EQ(TopPopup(), UnitInfoPopupState::kId);
    EXPECT_THAT(ScreenText(), testing::HasSubstr(items.back().UNIT_RSC->field_name));
}

TEST_F(FragmentListTest, ShowsWhatItKnowsOfAFragmentWithoutAHero) {
    const UnitFragment unknown{.quantity = 30};
    // The first item has no fragment row and adds no text. The second has a row but no hero, so it
    // shows 0 / 30 and a tap opens nothing.
    items = {{.TYPE = UNIT_FRAGMENT}, {.TYPE = UNIT_FRAGMENT, .RSC_ID = 9, .UNIT_FRAGMENT_RSC = &unknown}};
    view.SetItemList();
    Step();
    EXPECT_THAT(ScreenTexts(), testing::ElementsAre("0 / 30"));
    Tap("0/Button");
    EXPECT_EQ(Game::CountSubGameStateStack(), 0);
}

}  // namespace
}  // namespace gh
