#include "ui/widgets/InfiniteScroll.h"

#include "WidgetTest.h"
#include "core/QFObjectPoolManager.h"
#include "engine/assets/Resources.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "engine/scene/Template.h"
#include "ui/widgets/InfiniteScrollUsePool.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Numbers : public Component, public IInfiniteScrollInterface {
public:
    int count = 50;
    std::vector<int> filled;

    void OnPostSetupItems() override {
        auto& scroll = Get<InfiniteScroll>("");
        scroll.m_ItemCount = count;
        scroll.onUpdateItem.Add(this, &Numbers::OnUpdateItem);
        scroll.UpdateScroll(false);
    }
    void OnUpdateItem(int index, GameObject& row) override {
        filled.push_back(index);
        row.SetActive(index >= 0 && index < count);
        row.Get<Button>("Button").SetText(std::to_string(index));
    }
};

class InfiniteScrollTest : public WidgetTest {
protected:
    InfiniteScrollTest() { Step(); }

    std::vector<int> Filled() { return std::exchange(owner.filled, {}); }
    std::vector<int> FilledAt(float position) {
        Filled();
        scroll.SetScrollPosition2(position);
        scroll.Update();
        return Filled();
    }

    GameObject& view = Show(R"(
View        scrollview 400x300
  Content   rect 400x0 anchor=upper-center pivot=upper-center InfiniteScroll itemBase=Row rows=4
    Row     rect 400x100 anchor=upper-center pivot=upper-center
      Button  at=0,-50 button 380x90 "?")");
    InfiniteScroll& scroll = view.Get<InfiniteScroll>("Content");
    Numbers& owner = scroll.Object().AddComponent<Numbers>();
};

TEST_F(InfiniteScrollTest, AFingerScrollsThroughTheEntriesWithTheSameRows) {
    EXPECT_THAT(Filled(), ElementsAre(0, 1, 2, 3));
    EXPECT_THAT(ScreenTexts(), ElementsAre("0", "1", "2"));
    Finger::Drag(scroll.Get("2/Button"), {0, 205});
    EXPECT_THAT(ScreenTexts(), ElementsAre("2", "3", "4"));
    EXPECT_EQ(scroll.Object().ChildCount(), 5);

    scroll.SetIsScrollable(false);
    EXPECT_FALSE(scroll.IsScrollable());
    EXPECT_FALSE(scroll.Get<Button>("3/Button").controlIsEnabled());
}

TEST_F(InfiniteScrollTest, RecyclesRowByRowAlsoPastTheEnds) {
    EXPECT_THAT(FilledAt(100), IsEmpty());
    EXPECT_THAT(FilledAt(100.1f), ElementsAre(4));
    EXPECT_THAT(FilledAt(450), ElementsAre(5, 6, 7));
    EXPECT_FLOAT_EQ(scroll.ScrollPosition(), 7 / 50.f);
    EXPECT_THAT(FilledAt(-1), ElementsAre(3, 2, 1, 0, -1));
}

TEST_F(InfiniteScrollTest, ARefreshFillsTheRowsWhereTheyAre) {
    scroll.ScrollListTo(0.5f);
    Step();
    Filled();
    scroll.m_ItemCount = owner.count = 80;
    scroll.UpdateList2();
    EXPECT_THAT(Filled(), ElementsAre(24, 25, 26, 27));
    EXPECT_EQ(scroll.Get<LayoutRect>("").Size(), (Vector2{400, 8000}));
    EXPECT_EQ(scroll.ScrollPosition2(), 2500);
}

TEST_F(InfiniteScrollTest, UpdateListRunsPastTheFirstRowsAndComesBack) {
    Filled();
    scroll.UpdateList();
    EXPECT_THAT(Filled(), ElementsAre(4, 5, 6, 7, 8));
    Step();
    EXPECT_THAT(ScreenTexts(), ElementsAre("0", "1", "2"));
}

TEST_F(InfiniteScrollTest, TellsWhichRowsAreOutOfViewOnlyAfterAMove) {
    std::vector<int> states;
    scroll.onMoveItem.Add(this, [&](GameObject&, int state) { states.push_back(state); });
    scroll.SetScrollPosition2(50);
    Step(3);
    EXPECT_THAT(states, ElementsAre(-1, 0, 0, 1));
}

TEST_F(InfiniteScrollTest, ASecondStartUsesTheSameRowsAndListeners) {
    int cleared = 0;
    scroll.onClearItem.Add(this, [&](GameObject&) { ++cleared; });
    FilledAt(450);
    scroll.ClearList();
    EXPECT_EQ(cleared, 4);

    scroll.ForcedStart();
    EXPECT_EQ(scroll.Object().ChildCount(), 5);
    EXPECT_THAT(FilledAt(150), ElementsAre(4));
}

TEST_F(InfiniteScrollTest, PooledRowsRecycleOneLaterAndGoBack) {
    Resources::Provide("Prefabs/Cell", Template::Parse("Cell rect 100x80", "Cell"));
    auto& strip = Show(R"(
View        scrollview 200x80
  Content   rect 0x80 anchor=middle-left pivot=middle-left InfiniteScrollUsePool direction=horizontal itemSize=100x80)")
                      .Get<InfiniteScrollUsePool>("Content");
    std::vector<int> filled;
    strip.onUpdateItem.Add(this, [&](int index, GameObject&) { filled.push_back(index); });
    strip.m_ItemCount = 10;
    strip.SetListSetting("Prefabs/Cell", 4);
    strip.UpdateList2();
    Step();
    strip.ScrollListTo(0.25f);
    Step();
    EXPECT_EQ(strip.ScrollPosition2(), -250);
    EXPECT_THAT(filled, ElementsAre(0, 1, 2, 3, 4));

    strip.ClearList();
    EXPECT_EQ(QFObjectPoolManager::Instance().GetObjectCount("Prefabs/Cell"), 4);
}

}  // namespace
}  // namespace gh
