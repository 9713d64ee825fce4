#pragma once

#include <algorithm>
#include <concepts>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Time.h"
#include "engine/controls/RadioButton.h"
#include "engine/input/Input.h"
#include "ui/ScreenPart.h"
#include "ui/rows/RecordView.h"

namespace gh {

// A reply makes its records anew, and they are still about the same things, as `IsSameAs` tells.
template <class Record>
concept KnowsItsThing = requires(Record record) { record->IsSameAs(*record); };

template <class Record>
bool IsSameThing(const Record& one, const Record& other) {
    if constexpr (KnowsItsThing<Record>)
        return one == other || (one && other && one->IsSameAs(*other));
    else
        return one == other;
}

// The records that a RecordView shows. A row is a class that draws one of them; it needs no registration:
//
//     struct GoodsRow : ScreenComponent<> {
//         void Show(const Goods& goods) { SetText("Name", goods.name); }
//         void Clear();  // Only when the row must let go of more than its icons.
//     };
//     Records<GoodsRow>("Popup/Goods").Show(goods);
template <class Row, class Record>
class RecordList : public Component, private RecordView::Source {
public:
    // Draws them in place of the former ones. What the player looks at stays where it is, unless nothing of it is left.
    // Where the row has a child "Done", those who leave keep their places under it until others come or the list is
    // opened again: so the next tap means what the player sees there.
    void Show(std::vector<Record> records) {
        constexpr bool isShared = requires(Record record) { record.use_count(); };
        static_assert(!isShared || KnowsItsThing<Record>, "a reply may make these records anew");
        bool isAnew = false;
        if constexpr (std::equality_comparable<Record>) {
            std::vector<Record> all = records_, gone;
            auto next = records.begin();
            for (Record& record : all) {
                if (next != records.end() && IsSameThing(*next, record))
                    record = *next++;
                else
                    gone.push_back(record);
            }
            const bool someAreLeft = next == records.end() && !records.empty();
            if (std::exchange(isOpen_, true) && someAreLeft && Object().FindOptional("Row/Done")) {
                records_ = std::move(all);
                done_ = std::move(gone);
                return Refresh();
            }
            isAnew = !someAreLeft && std::ranges::none_of(View().Rows(), [&](const GameObject* row) {
                const Record& seen = records_[View().IndexOf(*row)];
                return std::ranges::any_of(records, [&](const Record& record) { return IsSameThing(record, seen); });
            });
        }
        Renew(std::move(records));
        if (isAnew) View().ScrollTo(0);
    }
    void Renew(std::vector<Record> records) {  // New records of the same things: the view stays in any case.
        records_ = std::move(records);
        done_.clear();
        Refresh();
    }
    void Refresh() { View().Open(*this, static_cast<int>(records_.size())); }  // After something else has changed.
    void ScrollTo(const Record& record, float seconds = 0) { View().ScrollTo(IndexOf(record), seconds); }
    void End() { View().ReleaseObject(); }
    void OnDisable() override { isOpen_ = false; }

    const std::vector<Record>& All() const { return records_; }
    RecordView& View() const { return Get<RecordView>(""); }
    Row* RowOf(const Record& record) const {  // None when no row shows it.
        GameObject* row = View().RowAt(IndexOf(record));
        return row ? row->GetComponent<Row>() : nullptr;
    }

    // For what changes by itself on the rows that show a record, such as a countdown. It may end with a new list.
    void ForEachRow(const std::invocable<Row&, const Record&> auto& change) const {
        for (GameObject* row : View().Rows()) {
            if (const int index = View().IndexOf(*row); index >= 0) change(*row->GetComponent<Row>(), records_[index]);
        }
    }

    // --- The chosen record, whose row is a radio button that is on, or shows its child "Select"

    void Select(std::optional<Record> record) {
        chosen_ = std::move(record);
        for (GameObject* row : View().Rows()) Mark(*row);
    }
    const std::optional<Record>& Selected() const { return chosen_; }

    // --- What the screen adds, once, before it shows them

    // For a control of the rows; "" is the row itself.
    void OnTap(std::string_view path, std::function<void(const Record&)> action,
               std::string_view sound = ScreenPart::kClick) {
        const auto onTap = [action = std::move(action)](const Record& record, const POINTER_INFO&) { action(record); };
        touches_.insert_or_assign(std::string(path), Touch{onTap, std::string(sound), /*isOnlyTap=*/true});
    }
    // For every pointer event.
    void OnInput(std::string_view path, std::function<void(const Record&, const POINTER_INFO&)> action) {
        touches_.insert_or_assign(std::string(path), Touch{std::move(action), {}, /*isOnlyTap=*/false});
    }
    // Runs after each Show of a row: for what depends on the screen.
    void Decorate(std::function<void(Row&, const Record&)> decorate) { decorate_ = std::move(decorate); }

private:
    struct Touch {
        std::function<void(const Record&, const POINTER_INFO&)> action;
        std::string sound;
        bool isOnlyTap;
    };

    struct Tap {
        int index;
        std::vector<Record> records;  // Another of them comes to that place when the tap removes the one there.
        double time;
    };

    int IndexOf(const Record& record) const {
        const auto found = std::ranges::find(records_, record);
        return found == records_.end() ? -1 : static_cast<int>(found - records_.begin());
    }

    void OnNewRow(GameObject& row) override {
        row.GetOrAddComponent<Row>();
        for (const auto& [path, touch] : touches_) {
            const auto run = [this, &row, &touch](const POINTER_INFO& pointer) { Run(touch, row, pointer); };
            touch.isOnlyTap ? ObjectPart(row).BindTap(path, run, touch.sound) : ObjectPart(row).BindInput(path, run);
        }
    }
    // The action may show other records, or close the screen.
    void Run(const Touch& touch, const GameObject& row, const POINTER_INFO& pointer) {
        const int index = View().IndexOf(row);
        if (index < 0 || (touch.isOnlyTap && IsMeantForAnother(records_[index]))) return;
        const Record record = records_[index];
        lastTap_.reset();
        if (touch.isOnlyTap) lastTap_ = {index, records_, Time::ExactRealtime()};
        if (const auto action = touch.action) action(record, pointer);
    }
    // The second half of a double tap, whose first half has brought this record to the place of another.
    bool IsMeantForAnother(const Record& record) const {
        constexpr double kDoubleTap = 0.4;
        if constexpr (std::equality_comparable<Record>) {
            if (!lastTap_ || !Input::IsRepeatedTouch() || Time::ExactRealtime() - lastTap_->time > kDoubleTap)
                return false;
            const auto& [index, records, time] = *lastTap_;
            const auto was = std::ranges::find_if(records, [&](const Record& r) { return IsSameThing(r, record); });
            return was != records.end() && was != records.begin() + index;
        }
        return false;
    }
    void ShowRow(GameObject& object, int index) override {
        Row& row = *object.GetComponent<Row>();
        row.Show(records_[index]);
        Mark(object);
        if (decorate_) decorate_(row, records_[index]);
    }
    void ClearRow(GameObject& object) override {
        if constexpr (requires(Row& row) { row.Clear(); }) object.GetComponent<Row>()->Clear();
    }
    void Forget() override {
        records_.clear();
        chosen_.reset();
        lastTap_.reset();
    }
    void Mark(GameObject& object) const {
        if constexpr (std::equality_comparable<Record>) {
            const Record& record = records_[View().IndexOf(object)];
            const bool isChosen = chosen_ && IsSameThing(*chosen_, record);
            if (GameObject* mark = object.FindOptional("Select")) mark->SetActive(isChosen);
            if (GameObject* mark = object.FindOptional("Done")) mark->SetActive(std::ranges::count(done_, record) > 0);
            if (auto* radio = object.GetComponent<RadioButton>()) radio->SetValue(isChosen);
        }
    }

    std::vector<Record> records_;
    std::vector<Record> done_;  // Those of them who have left.
    bool isOpen_ = false;
    std::optional<Record> chosen_;
    std::optional<Tap> lastTap_;
    std::map<std::string, Touch, std::less<>> touches_;
    std::function<void(Row&, const Record&)> decorate_;
};

// For ScreenPart::Records: the record is what the row's Show takes.
template <class Row>
class RecordListOf {
    template <class Taken>
    static std::remove_cvref_t<Taken> Record(void (Row::*)(Taken));
    template <class Taken>
    static std::remove_cvref_t<Taken> Record(void (Row::*)(Taken) const);

public:
    using List = RecordList<Row, decltype(Record(&Row::Show))>;

    static List& On(GameObject& object) { return object.GetOrAddComponent<List>(); }
};

}  // namespace gh
