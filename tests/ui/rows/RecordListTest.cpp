#include "ui/rows/RecordList.h"

#include <numeric>

#include "../widgets/WidgetTest.h"
#include "engine/controls/Sprite.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

int shows = 0, clears = 0;
const ResetAtRunEnd registered(shows, clears);

struct NumberRow : ScreenComponent<> {
    void Show(int number) {
        ++shows;
        SetText("Text", std::to_string(number));
    }
    void Clear() { ++clears; }
};

struct Letter {
    int id;
    std::string text;
    bool IsSameAs(const Letter& other) const { return id == other.id; }
};
struct LetterRow : ScreenComponent<> {
    void Show(const std::shared_ptr<Letter>& letter) { SetText("Text", letter->text); }
};

class RecordListTest : public WidgetTest {
protected:
    auto& ListOf(std::string_view words, std::string_view row = "button 100x60") {
        GameObject& list =
            Show(Format("List  stack records {0}\n  Row {1}\n    Text text\n  Empty text \"None\"", words, row));
        return ObjectPart(list).Records<NumberRow>("");
    }
    static std::vector<int> UpTo(int count) {
        std::vector<int> numbers(count);
        std::iota(numbers.begin(), numbers.end(), 0);
        return numbers;
    }
};

TEST_F(RecordListTest, AFewRowsShowAnyNumberOfRecords) {
    auto& list = ListOf("100x172 spacing=10");
    list.Show(UpTo(400));
    EXPECT_EQ(shows, 4);
    EXPECT_THAT(ScreenTexts(), ElementsAre("0", "1", "2"));

    Finger::Drag(list.Get("Rows/2"), {0, 150});
    EXPECT_THAT(ScreenTexts(), ElementsAre("2", "3", "4"));
    EXPECT_EQ(shows, 6);

    list.ScrollTo(399);
    EXPECT_THAT(ScreenTexts(), ElementsAre("397", "398", "399"));
    list.Show(UpTo(2));
    EXPECT_THAT(ScreenTexts(), ElementsAre("0", "1"));
    list.Show({});
    EXPECT_THAT(ScreenTexts(), ElementsAre("None"));
    EXPECT_EQ(clears, 4);
}

TEST_F(RecordListTest, AShortListDrawsEachRecordOnce) {
    auto& list = ListOf("100x172 spacing=10 keeps=20");
    list.Show(UpTo(20));
    for (const int end : {19, 0, 19, 0}) list.ScrollTo(end);
    EXPECT_EQ(shows, 4 + 3) << "Those at both ends.";
    EXPECT_THAT(ScreenTexts(), ElementsAre("0", "1", "2"));
    list.Refresh();
    EXPECT_EQ(shows, 7 + 4) << "What is out of view is drawn when it is seen.";
    list.ScrollTo(19);
    EXPECT_THAT(ScreenTexts(), ElementsAre("17", "18", "19"));
    list.End();
    EXPECT_EQ(clears, 3 + 7);

    list.Show(UpTo(20));
    shows = 0;
    list.Show(UpTo(400));
    EXPECT_EQ(shows, 4) << "A longer list takes no more rows than it shows.";
}

TEST_F(RecordListTest, WhatRenewsTheRowsMayEndWithANewList) {
    auto& list = ListOf("100x172 spacing=10");
    list.Show(UpTo(20));
    std::vector<int> renewed;
    list.ForEachRow([&](const auto&, int number) {
        renewed.push_back(number);
        list.Show({});
    });
    EXPECT_THAT(renewed, ElementsAre(0));
}

TEST_F(RecordListTest, WideRowsShareTheWidthWithThoseThatFitBesideThem) {
    struct Case {
        int width, lanes;
        float rowWidth;
    };
    for (const auto& [width, lanes, rowWidth] : {Case{90, 1, 90}, {199, 1, 199}, {210, 2, 100}, {301, 2, 145}}) {
        auto& list = ListOf(Format("{0}x172 spacing=10", width), "button wide minw=100 h=60");
        list.Show(UpTo(9));
        EXPECT_EQ(list.View().Lanes(), lanes) << width;
        EXPECT_EQ(list.Get<Sprite>("Rows/0").width, rowWidth) << width;
    }
}

TEST_F(RecordListTest, RowsThatWereHiddenFromANarrowerWindowFitIt) {
    auto& list = ListOf("100x172 spacing=10");
    list.Show(UpTo(2));
    list.Object().SetActive(false);
    list.View().FitInto({80, 172});
    list.Get<Sprite>("Row").SetSize({80, 60});
    list.Object().SetActive(true);
    list.Show(UpTo(2));
    Step();
    EXPECT_EQ(list.RowOf(0)->Get<Sprite>("").width, 80);
}

TEST_F(RecordListTest, RowsShareAWindowThatHasBecomeWiderAlsoAfterItsLanesWereCounted) {
    auto& list = ListOf("100x172 spacing=10");
    list.Show(UpTo(9));
    list.View().FitInto({330, 172});
    EXPECT_EQ(list.View().Lanes(), 3);
    Step();
    EXPECT_GT(list.View().RowAt(2)->localPosition.x, list.View().RowAt(1)->localPosition.x);
}

TEST_F(RecordListTest, GlidesToARecordUntilAFingerHoldsIt) {
    auto& list = ListOf("100x172 spacing=10");
    list.Show(UpTo(400));
    list.ScrollTo(300, 1);
    EXPECT_THAT(ScreenTexts(), ElementsAre("0", "1", "2"));
    RunFor(0.2);
    EXPECT_FALSE(list.RowOf(0) || list.RowOf(300));
    RunFor(1);
    EXPECT_THAT(ScreenTexts(), ElementsAre("300", "301", "302"));

    list.ScrollTo(0, 1);
    RunFor(0.1);
    Finger::Drag(list.Object(), {0, 100});
    RunFor(2);
    EXPECT_FALSE(list.RowOf(0));
}

TEST_F(RecordListTest, RowsThatFitStandSideBySide) {
    auto& grid = ListOf("350x120 spacing=10");
    grid.Show(UpTo(8));
    EXPECT_EQ(grid.View().Lanes(), 3);
    EXPECT_THAT(ScreenTexts(), ElementsAre("0", "1", "2", "3", "4", "5"));
    EXPECT_EQ(grid.RowOf(4)->Object().localPosition.XY(), (Vector2{175, -100}));
    grid.ScrollTo(7);
    EXPECT_THAT(ScreenTexts(), ElementsAre("3", "4", "5", "6", "7"));

    auto& strip = ListOf("250x60 horizontal spacing=0");
    strip.Show(UpTo(30));
    strip.ScrollTo(10);
    EXPECT_TRUE(strip.RowOf(12) && !strip.RowOf(9));
}

TEST_F(RecordListTest, TellsTheScreenWhichRecordIsTapped) {
    auto& list = ListOf("100x200", "button 100x60\n    Select off sprite");
    std::vector<int> tapped;
    list.OnTap("", [&](int number) {
        tapped.push_back(number);
        list.Select(number);
    });
    list.Decorate([](NumberRow& row, int number) { row.SetActive("Text", number % 2 == 0); });
    list.Show(UpTo(50));
    EXPECT_THAT(ScreenTexts(), ElementsAre("0", "2"));

    list.ScrollTo(20);
    Step();
    Finger::Tap(list.RowOf(21)->Object());
    EXPECT_THAT(tapped, ElementsAre(21));
    EXPECT_TRUE(list.RowOf(21)->Get("Select").ActiveSelf());
    list.ScrollTo(0);
    list.ScrollTo(21);
    EXPECT_TRUE(list.RowOf(21)->Get("Select").ActiveSelf());
    EXPECT_FALSE(list.RowOf(22)->Get("Select").ActiveSelf());

    list.End();
    EXPECT_THAT(ScreenTexts(), IsEmpty());
}

TEST_F(RecordListTest, ADoubleTapDoesNotMeanTheRecordThatComesUpUnderTheFinger) {
    auto& list = ListOf("100x200");
    std::vector<int> left = UpTo(5);
    list.OnTap("", [&](int number) {
        std::erase(left, number);
        list.Show(left);
    });
    list.Show(left);
    for (int taps = 0; taps < 2; ++taps) Finger::Tap(list.Get("Rows/0"));
    EXPECT_THAT(left, ElementsAre(1, 2, 3, 4));
    RunFor(0.5);
    list.ScrollTo(4);
    const Vector2 end = *Finger::Look(list.RowOf(4)->Object()).point;
    for (int taps = 0; taps < 2; ++taps) Finger::TapAt(end);
    EXPECT_THAT(left, ElementsAre(1, 2, 3));
    RunFor(0.5);
    Finger::TapAt(end);
    EXPECT_THAT(left, ElementsAre(1, 2));
}

TEST_F(RecordListTest, WhoIsDoneWithKeepsThePlaceUntilTheListIsOpenedAnew) {
    auto& list = ListOf("100x300", "button 100x60\n    Done off cover button 100x60 color=#00000000");
    std::vector<int> left = UpTo(4);
    list.OnTap("", [&](int number) {
        std::erase(left, number);
        list.Show(left);
    });
    list.Show(left);
    for (const int row : {1, 2}) Finger::Tap(list.Get(Format("Rows/{0}", row)));
    EXPECT_THAT(left, ElementsAre(0, 3));
    EXPECT_THAT(ScreenTexts(), ElementsAre("0", "1", "2", "3"));

    list.Object().SetActive(false);
    list.Object().SetActive(true);
    list.Show(left);
    EXPECT_THAT(ScreenTexts(), ElementsAre("0", "3"));
    EXPECT_FALSE(list.RowOf(3)->Get("Done").ActiveSelf());
    left = {};
    list.Show(left);
    EXPECT_THAT(ScreenTexts(), ElementsAre("None"));
}

TEST_F(RecordListTest, OtherRecordsBeginAtTheStart) {
    auto& list = ListOf("100x172 spacing=10");
    list.Show(UpTo(50));
    list.ScrollTo(20);
    list.Show(UpTo(40));
    EXPECT_TRUE(list.RowOf(20));
    list.Show({60, 61, 62, 63, 64, 65});
    EXPECT_THAT(ScreenTexts(), ElementsAre("60", "61", "62"));
}

TEST_F(RecordListTest, WhatAReplyHasMadeAnewStaysInView) {
    const auto reply = [](const char* text) {
        std::vector<std::shared_ptr<Letter>> letters;
        for (const int id : UpTo(50)) letters.push_back(std::make_shared<Letter>(id, Format("{0} {1}", text, id)));
        return letters;
    };
    for (const char* done : {"", "\n    Done off sprite 20x20"}) {
        GameObject& object =
            Show(Format("List  stack records 100x172 spacing=10\n  Row button 100x60\n    Text text{0}", done));
        auto& list = ObjectPart(object).Records<LetterRow>("");
        list.Show(reply("old"));
        list.View().ScrollTo(20);
        list.Show(reply("new"));
        EXPECT_THAT(ScreenTexts(), ElementsAre("new 20", "new 21", "new 22")) << done;
        object.DestroyImmediate();
    }
}

TEST_F(RecordListTest, ARecordThatChangesInItsPlaceIsTappedAsFastAsOneLikes) {
    auto& list = ListOf("100x200");
    std::vector<int> counts{10, 20};
    list.OnTap("", [&](int) {
        ++counts[0];
        list.Show(counts);
    });
    list.Show(counts);
    for (int taps = 0; taps < 3; ++taps) Finger::Tap(list.Get("Rows/0"));
    EXPECT_EQ(counts[0], 13);
}

}  // namespace
}  // namespace gh
