#include "ui/ScreenNotice.h"

#include <algorithm>
#include <functional>
#include <limits>
#include <optional>
#include <vector>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleKind.h"
#include "battle/result/BattleResult.h"
#include "engine/base/PerRun.h"
#include "engine/controls/Area.h"
#include "engine/controls/Sprite.h"
#include "engine/device/Screen.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/Frame.h"
#include "engine/view/Camera.h"
#include "features/chat/QFChatUI.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

const TemplateComponent<ScreenNotice> registered("ScreenNotice");

constexpr float kGap = 3;

// The chat's window lies over all but the upper edge.
float RoomBelowBar() {
    if (QFChatUI::IsWindowOpen()) return 0;
    const GameStateObject* screen = Game::SubGameStateOBJECT();
    if (!screen) screen = Game::CurrentGSO();
    return screen ? screen->NoticeRoom() : 0;
}

// It needs the player's eyes. So does what a battle for points or against a player tells up there, still when it is
// over.
bool IsFight() {
    const Battle* battle = Game::GameState == Game::BATTLE_STATE ? Battle::Instance() : nullptr;
    return battle && (!battle->result.panel.RootObj() || battle->Kind().IsScored() || battle->Kind().IsAgainstPlayer());
}

Rect SafeView() {
    const Rect pixels = Screen::SafeArea();
    const auto project = [](Vector2 point) { return Game::guiCam->ScreenToWorldPoint({point.x, point.y, 0}).XY(); };
    return Rect::Spanning(project(pixels.Min()), project(pixels.Max()));
}

// A dialog or the chat lies over title and goods, as over all else.
bool HasTitle() {
    const PopupState* top = Game::SubGameStateOBJECT();
    return top && top->FillsDisplay() && !QFChatUI::IsWindowOpen() && RoomBelowBar() == 0;
}

}  // namespace

class NoticeLane {
public:
    static NoticeLane& Instance() { return PerRun<NoticeLane>(); }
    NoticeLane() {
        AddFrameHook(FramePhase::End, [this] { Arrange(); });
    }

    float StartOfGoods();
    // Whether the notice may be of that size in what is left of the lane.
    bool HasRoom(const Rect& left, const ScreenNotice& notice, Vector2 size);
    // One alone hides a title.
    static void Take(Rect& left, const Rect& shown) { left.height -= HasTitle() ? left.height : shown.height + kGap; }

    std::vector<ScreenNotice*> notices;  // The most important first.

private:
    void Arrange();

    Ref<GameObject> goodsBar_;
};

float NoticeLane::StartOfGoods() {
    if (!goodsBar_) goodsBar_ = GameUI::uiCommonUI()->Find("InfoUIGroup/IconGroup");
    float start = std::numeric_limits<float>::max();
    goodsBar_->ForEachInChildren<Sprite>([&start](const Sprite& sprite) {
        if (sprite.IsShown()) start = std::min(start, Flat(sprite.WorldBounds()).x);
    });
    return start;
}

bool NoticeLane::HasRoom(const Rect& left, const ScreenNotice& notice, Vector2 size) {
    const bool liesOverGoods = HasTitle() && left.Max().x > StartOfGoods();
    return size.x <= left.width && size.y <= left.height && (notice.isAnswer || !liesOverGoods);
}

void NoticeLane::Arrange() {
    constexpr Vector2 kAway{0, 9000};
    const bool hasTitle = HasTitle();
    std::optional<Rect> left;  // Of the lane.
    for (ScreenNotice* notice : notices) {
        const Rect shown = notice->Extent();
        notice->hasRoom_ = true;
        if (shown.IsEmpty()) continue;
        if (!left) left = ScreenNotice::Lane();
        notice->hasRoom_ = HasRoom(*left, *notice, shown.Size());
        const Vector2 place = hasTitle ? Vector2{left->x + shown.width / 2, left->Center().y}
                                       : Vector2{left->Center().x, left->Max().y - shown.height / 2};
        const Vector2 way = (notice->IsSeen() ? place : kAway) - shown.Center();
        notice->Object().localPosition += Vector3{way.x, way.y, 0};
        if (notice->IsSeen()) Take(*left, shown);
    }
}

bool ScreenNotice::HasRoomFor(Vector2 size) const {
    NoticeLane& lane = NoticeLane::Instance();
    Rect left = Lane();
    for (const ScreenNotice* notice : lane.notices) {
        if (notice == this) break;
        if (const Rect shown = notice->Extent(); !shown.IsEmpty() && notice->IsSeen()) lane.Take(left, shown);
    }
    return lane.HasRoom(left, *this, size);
}

Rect ScreenNotice::Lane() {
    constexpr float kWidth = 680, kTitleWidth = 590, kLeastWidth = 200, kBar = 86, kEdge = 4, kTitle = 88;
    const Rect view = SafeView();
    const float top = view.Max().y, x = view.Center().x - kWidth / 2, room = RoomBelowBar();
    if (room > 0) return {x, top - kBar - room, kWidth, room};
    if (!HasTitle()) return {x, top - kEdge - kTitle, kWidth, kTitle};
    const float left = view.x + kEdge, width = NoticeLane::Instance().StartOfGoods() - kEdge - left;
    // Where many goods leave no room, answers lie over them.
    return {left, top - kTitle, width < kLeastWidth ? kTitleWidth : std::min(kTitleWidth, width), kTitle};
}

Rect ScreenNotice::Extent() const {
    Rect extent;
    if (Object().localScale.y == 0) return extent;  // Folded up.
    Object().ForEachInChildren<Sprite>([&extent](const Sprite& sprite) {
        if (!sprite.IsShown() || sprite.color.a == 0) return;
        const Rect area = Flat(sprite.WorldBounds());
        if (!area.IsEmpty()) extent = extent.IsEmpty() ? area : extent.Union(area);
    });
    return extent;
}

bool ScreenNotice::MayStand() const {
    if (isAnswer || QFChatUI::IsWindowOpen()) return isAnswer;
    const PopupState* top = Game::SubGameStateOBJECT();
    return top ? top->FillsDisplay() : !IsFight();
}

void ScreenNotice::OnEnable() {
    auto& notices = NoticeLane::Instance().notices;
    notices.insert(std::ranges::upper_bound(notices, importance, std::greater(), &ScreenNotice::importance), this);
}

void ScreenNotice::OnDisable() {
    std::erase(NoticeLane::Instance().notices, this);
}

void ScreenNotice::Fields(FieldList& field) {
    field("importance", importance);
    field("answer", isAnswer);
}

}  // namespace gh
