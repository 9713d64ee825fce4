#include "ui/NoticeBand.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <iterator>
#include <limits>
#include <utility>
#include <vector>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "engine/base/PerRun.h"
#include "engine/base/Time.h"
#include "engine/controls/Area.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/UIManager.h"
#include "engine/device/Screen.h"
#include "engine/display/Sight.h"
#include "engine/input/Input.h"
#include "engine/scene/FieldList.h"
#include "ui/ScreenUse.h"

namespace gh {
namespace {

const TemplateComponent<NoticeBand> registered("NoticeBand");

constexpr float kGap = 4;
constexpr float kWorthChanging = 300;  // So much better another place must be.
constexpr int kFramesToNextLook = 30;
constexpr float kNever = std::numeric_limits<float>::infinity();

bool IsFight() {
    const Battle* battle = Game::GameState == Game::BATTLE_STATE ? Battle::Instance() : nullptr;
    return battle && !battle->result.panel.RootObj();
}

Rect Widened(const Rect& area, float gap) {
    return Rect::Around(area.Center(), area.Size() + Vector2{gap, gap} * 2);
}

Rect Moved(const Rect& area, Vector2 way) {
    return Rect::Spanning(area.Min() + way, area.Max() + way);
}

}  // namespace

// Gives the bands their places, before somebody looks at a frame in which one shows something.
class NoticeRoom {
public:
    static NoticeRoom& Instance() { return PerRun<NoticeRoom>(); }

    // A way from home, which costs its length and what it leads the band to cover.
    struct Way {
        Vector2 step;
        float cost = kNever;
    };
    void LookAround();
    void Arrange();
    Way FindWay(const NoticeBand& band, const Rect& home) const;

    std::vector<NoticeBand*> bands;  // The most important first.

private:
    struct Obstacles {
        std::vector<Rect> firm, soft;  // A soft one may be covered, for want of a better place.

        Obstacles InRowOf(const Rect& place) const;  // Those that it may meet on its way along x.
    };

    struct Axis {
        float Rect::*start, Rect::*length;
    };

    void Settle(NoticeBand& band) const;
    void LookForControls();
    Obstacles ObstaclesFor(const NoticeBand& band) const;
    bool IsHeightAllowed(const Rect& place, float margin) const;
    std::vector<float> StepsAlong(Axis axis, const Rect& home, const Obstacles& obstacles) const;
    float CostOf(Vector2 step, const Rect& home, float margin, const Obstacles& obstacles) const;

    Rect screen_;
    ScreenUse use_;  // What the finger drags counts as a control.
    std::vector<Rect> lastControls_;
    Vector2 pressedAt_;
    int64_t nextLook_ = 0;  // The frame.
};

const BeforeSight arranged([] { NoticeRoom::Instance().Arrange(); });

void NoticeRoom::LookForControls() {
    constexpr Vector2 kInHand{160, 220};
    screen_ = Widened(ScreenUse::OnPlane(Screen::SafeArea()), -kGap);
    use_.LookForControls();
    const Vector2 finger = Input::PointerPosition();
    if (Input::PrimaryWentDown()) pressedAt_ = finger;
    if (Input::PrimaryHeld() && (finger - pressedAt_).Length() > UIManager::Instance().tapDistance)
        use_.controls.push_back(Rect::Around(ScreenUse::OnPlane({finger.x, finger.y, 0, 0}).Min(), kInHand));
}

void NoticeRoom::LookAround() {
    LookForControls();
    use_.LookForSights();
}

void NoticeRoom::Arrange() {
    bool isShowing = false, hasChanged = false;
    for (NoticeBand* band : bands) {
        hasChanged |= band->Measure();
        isShowing |= !band->extent_.IsEmpty();
    }
    if (!isShowing) return;
    LookForControls();
    const bool isTimeToLook = Time::FrameCount() >= nextLook_;  // Texts come without controls, too.
    if (!hasChanged && !isTimeToLook && use_.controls == lastControls_) return;
    nextLook_ = Time::FrameCount() + kFramesToNextLook;
    lastControls_ = use_.controls;
    use_.LookForSights();
    for (NoticeBand* band : bands) Settle(*band);
}

// Once it stands, it stays there until something comes below it that must not be covered.
void NoticeRoom::Settle(NoticeBand& band) const {
    if (band.extent_.IsEmpty()) return band.Move({});
    if (!band.MayStand() || use_.IsBehindCover(band.Object())) return band.Move(NoticeBand::kAway);
    const float cost = CostOf(band.way_, band.extent_, band.margin, ObstaclesFor(band));
    if (cost == (band.isNew_ ? 0 : band.way_.Length())) return;  // It covers nothing.
    const Way best = FindWay(band, band.extent_);
    if (best.cost == kNever) return band.Move(NoticeBand::kAway);
    if (cost > best.cost + (band.isNew_ ? 0 : kWorthChanging)) band.Move(best.step);
}

NoticeRoom::Obstacles NoticeRoom::ObstaclesFor(const NoticeBand& band) const {
    Obstacles obstacles{use_.controls, {}};
    if (band.isNew_) obstacles.soft = use_.figures;  // Later they may walk below it.
    std::vector<Rect>& withTexts = band.isAnswer ? obstacles.soft : obstacles.firm;
    withTexts.insert(withTexts.end(), use_.texts.begin(), use_.texts.end());
    bool isMoreImportant = true;
    for (const NoticeBand* other : bands) {
        const Rect place = Moved(other->extent_, other->way_);
        if (other == &band) {
            isMoreImportant = false;
        } else if (isMoreImportant) {
            obstacles.firm.push_back(place);
        } else if (!band.isAnswer) {
            obstacles.soft.push_back(place);
        }
    }
    return obstacles;
}

NoticeRoom::Obstacles NoticeRoom::Obstacles::InRowOf(const Rect& place) const {
    const Rect row = Widened(place, kGap);
    const auto isInRow = [&](const Rect& other) { return other.y < row.Max().y && other.Max().y > row.y; };
    Obstacles met;
    std::ranges::copy_if(firm, std::back_inserter(met.firm), isInRow);
    std::ranges::copy_if(soft, std::back_inserter(met.soft), isInRow);
    return met;
}

bool NoticeRoom::IsHeightAllowed(const Rect& place, float margin) const {
    const float low = screen_.y, high = screen_.Max().y;
    if (place.y < low || place.Max().y > high) return false;
    return margin <= 0 || place.y >= high - margin || place.Max().y <= low + margin;
}

float NoticeRoom::CostOf(Vector2 step, const Rect& home, float margin, const Obstacles& obstacles) const {
    constexpr float kCoveredPerUnit = 3;
    const Rect place = Moved(home, step), room = Widened(place, kGap);
    if (place.x < screen_.x || place.Max().x > screen_.Max().x || !IsHeightAllowed(place, margin)) return kNever;
    const auto isMet = [&](const Rect& other) { return !room.Intersection(other).IsEmpty(); };
    if (std::ranges::any_of(obstacles.firm, isMet)) return kNever;
    float cost = step.Length();
    for (const Rect& other : obstacles.soft) {
        const Rect covered = room.Intersection(other);
        if (!covered.IsEmpty()) cost += covered.width * covered.height / kCoveredPerUnit;
    }
    return cost;
}

// As far as home, to the screen's edges and beside each obstacle, the shortest first.
std::vector<float> NoticeRoom::StepsAlong(Axis axis, const Rect& home, const Obstacles& obstacles) const {
    constexpr float kRounding = 0.1f, kBeside = kGap + kRounding;
    const auto start = [&](const Rect& area) { return area.*axis.start; };
    const auto end = [&](const Rect& area) { return area.*axis.start + area.*axis.length; };
    const float toStart = start(screen_) - start(home), toEnd = end(screen_) - end(home);
    std::vector<float> steps{0, toStart + kRounding, toEnd - kRounding};
    for (const std::vector<Rect>& kind : {std::cref(obstacles.firm), std::cref(obstacles.soft)}) {
        for (const Rect& other : kind) {
            steps.push_back(start(other) - end(home) - kBeside);
            steps.push_back(end(other) - start(home) + kBeside);
        }
    }
    std::erase_if(steps, [&](float step) { return step < toStart || step > toEnd; });
    std::ranges::sort(steps, {}, [](float step) { return std::pair(std::abs(step), step); });
    steps.erase(std::ranges::unique(steps).begin(), steps.end());
    return steps;
}

NoticeRoom::Way NoticeRoom::FindWay(const NoticeBand& band, const Rect& home) const {
    const Obstacles obstacles = ObstaclesFor(band);
    Way best{{}, CostOf({}, home, band.margin, obstacles)};
    for (const float y : StepsAlong({&Rect::y, &Rect::height}, home, obstacles)) {
        if (std::abs(y) >= best.cost) break;
        const Rect row = Moved(home, {0, y});
        if (!IsHeightAllowed(row, band.margin)) continue;
        const Obstacles inRow = obstacles.InRowOf(row);
        for (const float x : StepsAlong({&Rect::x, &Rect::width}, home, inRow)) {
            if (Vector2{x, y}.Length() >= best.cost) break;
            const float cost = CostOf({x, y}, home, band.margin, inRow);
            if (cost < best.cost) best = {{x, y}, cost};
        }
    }
    return best;
}

// --- The band

std::optional<size_t> NoticeBand::FindRoom(std::span<const Vector2> sizes) const {
    if (!MayStand()) return std::nullopt;
    NoticeRoom& room = NoticeRoom::Instance();
    room.LookAround();
    std::optional<size_t> best;
    float least = kNever;
    for (size_t i = 0; i < sizes.size(); ++i) {
        const float cost = room.FindWay(*this, Rect::Around(Object().Position().XY() - way_, sizes[i])).cost;
        if (cost + (best ? kWorthChanging : 0) < least) best = i, least = cost;
    }
    return best;
}

bool NoticeBand::MayStand() const {
    return isAnswer || !IsFight();
}

bool NoticeBand::Measure() {
    std::optional<Rect> shown;
    Object().ForEachInChildren<Sprite>([&](const Sprite& sprite) {
        if (!sprite.IsShown() || sprite.color.a == 0) return;
        const Rect area = Flat(sprite.WorldBounds());
        if (!area.IsEmpty()) shown = shown ? shown->Union(area) : area;
    });
    const Rect former = std::exchange(extent_, shown ? Moved(*shown, -way_) : Rect{});
    const bool hasChanged = former != extent_;
    isNew_ = former.IsEmpty() || (isNew_ && hasChanged);
    return hasChanged;
}

void NoticeBand::Move(Vector2 way) {
    const Vector2 step = way - std::exchange(way_, way);
    Object().localPosition += Vector3{step.x, step.y, 0};
}

void NoticeBand::OnEnable() {
    auto& bands = NoticeRoom::Instance().bands;
    bands.insert(std::ranges::upper_bound(bands, importance, std::greater(), &NoticeBand::importance), this);
}

void NoticeBand::OnDisable() {
    std::erase(NoticeRoom::Instance().bands, this);
}

void NoticeBand::Fields(FieldList& field) {
    field("importance", importance);
    field("margin", margin);
    field("answer", isAnswer);
}

}  // namespace gh
