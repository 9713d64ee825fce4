/*
 * Opens one popup after another with full bags, scrolls the lists in it and gathers a line of text
 * for each list that allocates; the benchmark fails at the end with all these lines at once. Tabs
 * are tapped one by one through Finger, and the lists are measured again after each tap. A second
 * benchmark times scrolling through a chat history filled with 100 lines and then puts it to the
 * same test.
 */
#include <benchmark/benchmark.h>

#include "app/PopupTable.h"
#include "engine/controls/RadioButton.h"
#include "engine/controls/ScrollList.h"
#include "engine/input/Finger.h"
#include "engine/scene/Frame.h"
#include "engine/text/Format.h"
#include "support/Allocations.h"
#include "support/ChatTest.h"
#include "support/FullBags.h"
#include "support/PopupOpener.h"
#include "support/Times.h"
#include "ui/PopupState.h"
#include "ui/rows/RecordView.h"

// Scrolling through any list allocates nothing once all of it has been seen.
namespace gh {
namespace {

// Visits the records in turn and goes back to the top, so the next pass covers the same way.
void ScrollThrough(RecordView& list) {
    for (int record = 0; record < list.Count(); ++record) list.ScrollTo(record);
    list.ScrollTo(0);
}

void ScrollThrough(ScrollList& list) {
    for (int row = 0; row < list.Count(); ++row) list.ScrollToItem(row, 0);
    list.SetScrollPosition(0);
}

// A line for each list that allocates.
template <class List>
std::string Blame(const GameObject& root) {
    std::string lines;
    for (List* list : root.GetComponentsInChildren<List>()) {
        for (int look = 0; look < 2; ++look) {
            ScrollThrough(*list);
            StepFrame();  // Rows that were never there for a whole frame wait for their start.
        }
        // No frame is stepped between the two readings, so only the scrolling itself is counted.
        const size_t before = AllocationCount();
        ScrollThrough(*list);
        const size_t allocated = AllocationCount() - before;
        if (allocated > 0)
            lines +=
                Format("\n{0} of {1}: {2} times for {3}", list->Object().name, root.name, allocated, list->Count());
    }
    return lines;
}

const GameObject* TopPopup() {
    return Game::SubGameStateOBJECT() ? Game::SubGameStateOBJECT()->RootObj() : nullptr;
}

std::string BlameTopPopup() {
    const GameObject* popup = TopPopup();
    return popup ? Blame<RecordView>(*popup) + Blame<ScrollList>(*popup) : "";
}

// Each popup as it opens, and on each of its tabs.
void EveryListScrolling(benchmark::State& state) {
    PopupOpener player;
    player.ChangePlayer(FillTheBags);
    std::string blamed;
    for (auto _ : state) {
        const std::vector<SUB_GAME_STATE> ids = PopupTable::IdsWithClass();
        // With BENCH_ONCE set, Times gives 1 and just the first popup is opened.
        for (const SUB_GAME_STATE id : std::span(ids).first(Times(ids.size()))) {
            player.Open(id);
            blamed += BlameTopPopup();
            const GameObject* popup = TopPopup();
            const size_t tabs = popup ? popup->GetComponentsInChildren<RadioButton>().size() : 0;
            // A tap may close the popup or open another over it; the comparison then ends the loop
            // before the pointer is used again.
            for (size_t tab = 0; tab < tabs && TopPopup() == popup; ++tab) {
                // Fetched anew, as a tap can change which buttons exist; hence also the check of
                // the index.
                const auto buttons = popup->GetComponentsInChildren<RadioButton>();
                if (tab >= buttons.size() || !Finger::Look(*buttons[tab]).point) continue;
                Finger::Tap(*buttons[tab]);
                player.Settle();
                blamed += BlameTopPopup();
            }
            player.Close();
        }
    }
    if (!blamed.empty()) state.SkipWithError(("scrolling allocates in" + blamed).c_str());
}
BENCHMARK(EveryListScrolling)->Iterations(1)->Unit(benchmark::kSecond);

class Talker : public ChatTest {
public:
    Talker() {
        OpenWindow();
        for (int line = 0; line < 100; ++line)
            Chat().AddMessageForLight(Format("I have drawn {0} heroes today.", line));
        Step(10);
    }
    using ChatTest::Chat;

private:
    void TestBody() override {}
};

void ChatScrolling(benchmark::State& state) {
    Talker player;
    auto& history = player.Chat().Get<ScrollList>("Body/ChatHistory");
    for (auto _ : state) ScrollThrough(history);
    // Blame makes its own warming passes, so the check also holds when the timing loop ran just
    // once.
    if (const std::string blamed = Blame<ScrollList>(history.Object()); !blamed.empty())
        state.SkipWithError(("scrolling allocates in" + blamed).c_str());
}
BENCHMARK(ChatScrolling)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gh
