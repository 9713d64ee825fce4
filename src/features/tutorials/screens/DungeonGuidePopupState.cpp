#include "features/tutorials/screens/DungeonGuidePopupState.h"

#include "app/Game.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/controls/Area.h"
#include "engine/controls/Button.h"
#include "engine/controls/Scroller.h"
#include "engine/device/Screen.h"
#include "engine/view/Camera.h"
#include "features/chat/QFChatUI.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const PopupClass<DungeonGuidePopupState> registered("Popup_DungeonGuide");

constexpr std::string_view kTargetButton = "TargetButton", kAnywhereButton = "AnywhereButton";
constexpr float kDepth = -30, kLeastArea = 100, kFrameMargin = 18, kHandLength = 90, kHandOverlap = 18;
constexpr Vector2 defaultColliderSize{250, 200}, kPlaceSize{150, 150};

constexpr std::string_view kIndicators[] = {"Arrow",
                                            "CircleArrow",
                                            "TouchArrow",
                                            "PressArrow",
                                            "EllipseArrow",
                                            "Circle",
                                            "DragArrow",
                                            "MultiArrow1",
                                            "MultiArrow2",
                                            "MultiArrow3",
                                            "TutorialDragArrow01",
                                            "TutorialDragArrow02",
                                            "SkyCastleArrow",
                                            "Rune01",
                                            "Rune02",
                                            "CardCondition",
                                            "CardInven"};

// Where the hand comes from, and how far that turns it from above.
struct Side {
    Vector2 way;
    float turn;
};
constexpr Side kSides[] = {{{0, 1}, 0}, {{0, -1}, 180}, {{-1, 0}, 90}, {{1, 0}, -90}};

// What the player sees of the target, in the world, or a place beside it.
Rect AreaOf(const GameObject& target, Vector2 offset) {
    if (offset != Vector2{}) return Rect::Around(target.Position().XY() + offset, kPlaceSize);
    if (const auto* list = target.GetComponent<Scroller>()) return RectIn(nullptr, target, list->Window());
    Rect area;
    const auto include = [&area](const Graphic& graphic) {
        if (!graphic.IsShown()) return;
        const Rect place = Flat(graphic.WorldBounds());
        area = area.IsEmpty() ? place : area.Union(place);
    };
    if (const auto* picture = target.GetComponent<Sprite>())
        include(*picture);
    else
        target.ForEachInChildren<Graphic>(include);
    return area.width * area.height > kLeastArea ? area : Rect::Around(target.Position().XY(), defaultColliderSize);
}

Rect Display() {
    return Rect::Around(Game::guiCam->Object().Position().XY(), Screen::Room());
}

}  // namespace

// --- Opening

DungeonGuidePopupState& DungeonGuidePopupState::Open(GuideType type) {
    QFChatUI::CloseWindow();
    auto& guide = Game::Push<DungeonGuidePopupState>();
    TutorialManager::StepForPointer();
    guide.guideType = type;
    return guide;
}

bool DungeonGuidePopupState::IsMultiArrow(IndicatorType type) {
    return type >= IndicatorType::MultiArrow1 && type <= IndicatorType::MultiArrow3;
}

// Without a target there is nothing to tap, so a tap anywhere leads on.
void DungeonGuidePopupState::TargetClickGuide(GameObject* target, float offsetX, float offsetY, IndicatorType type) {
    if (!target || IsMultiArrow(type)) return ClickAnywhereGuide(target, offsetX, offsetY, type);
    DungeonGuidePopupState& guide = Open(GuideType::TargetClick);
    guide.PointAt(target, {offsetX, offsetY}, type);
}

void DungeonGuidePopupState::ClickAnywhereGuide(GameObject* target, float offsetX, float offsetY, IndicatorType type) {
    if (IsMultiArrow(type)) return MultiArrowClickGuide({target}, {Vector2{offsetX, offsetY}});
    Open(GuideType::ClickAnywhere).PointAt(target, {offsetX, offsetY}, type);
}

void DungeonGuidePopupState::MultiArrowClickGuide(const std::array<GameObject*, 3>& targets,
                                                  const std::array<Vector2, 3>& offsets) {
    DungeonGuidePopupState& guide = Open(GuideType::ClickAnywhere);
    guide.Get(kTargetButton).localPosition = {};
    guide.Get<Button>(kTargetButton).SetSize({});  // A tap anywhere goes on.
    for (size_t i = 0; i < targets.size(); ++i) {
        if (!targets[i]) continue;
        const auto type = static_cast<IndicatorType>(static_cast<size_t>(IndicatorType::MultiArrow1) + i);
        guide.marks_[i] = {&guide.ShowIndicator(type), targets[i], offsets[i]};
    }
    guide.PlaceMarks();
}

void DungeonGuidePopupState::NonClickGuide(float duration, GameObject* target, float offsetX, float offsetY,
                                           IndicatorType type) {
    if (IsMultiArrow(type)) return ClickAnywhereGuide(target, offsetX, offsetY, type);
    DungeonGuidePopupState& guide = Open(GuideType::NonClick);
    guide.PointAt(target, {offsetX, offsetY}, type);
    guide.m_duration = duration;
    if (duration <= 0) return;
    GameUI::LockInput();
    GameUI::DelayedAction(
        [] {
            GameUI::UnlockInput();
            TutorialManager::DungeonGuide_Step_Button();
        },
        duration);
}

void DungeonGuidePopupState::FinishNonClickGuide() {
    const auto& guide = Game::Popup<DungeonGuidePopupState>();
    if (guide.IsOpen() && guide.guideType == GuideType::NonClick) TutorialManager::DungeonGuide_Step_Button();
}

// --- The marks

GameObject& DungeonGuidePopupState::ShowIndicator(IndicatorType type) const {
    GameObject& indicator = Get(kTargetButton).Get(kIndicators[static_cast<size_t>(type)]);
    indicator.SetActive(true);
    for (ParticleSystem* particles : indicator.GetComponentsInChildren<ParticleSystem>(Inactive::Included))
        particles->Play();
    return indicator;
}

void DungeonGuidePopupState::PointAt(GameObject* target, Vector2 offset, IndicatorType type) {
    if (!target) return;
    if (type != IndicatorType::None) hand_ = ShowIndicator(type).FindOptional("Hand");
    target_ = {&Get(kTargetButton), target, offset};
    SetActive("Shade", true);
    SetActive("TargetButton/Frame", true);
    LightTarget();
}

// Shades all but the target, which keeps its place when a clip or another display moves it.
void DungeonGuidePopupState::LightTarget() {
    if (!target_.target) return;
    const Rect area = RectFromWorld(*RootObj(), AreaOf(*target_.target, target_.offset));
    if (area == std::exchange(lit_, area)) return;

    const Vector2 middle = area.Center(), margin{kFrameMargin, kFrameMargin};
    target_.object->localPosition = {middle.x, middle.y, kDepth};
    Get<Button>(kTargetButton).SetSize(area.Size());
    Get<Sprite>("TargetButton/Frame").SetSize(area.Size() + margin);

    const auto shade = [this](std::string_view path, const Rect& place) {
        auto& sprite = Get<Sprite>(path);
        sprite.SetSize(place.Size());
        sprite.Object().localPosition = {place.Center().x, place.Center().y};
    };
    constexpr float far = 3000;  // Beyond any display.
    shade("Shade/Left", {area.x - far, area.y, far, area.height});
    shade("Shade/Right", {area.Max().x, area.y, far, area.height});
    shade("Shade/Above", {middle.x - far, area.Max().y, 2 * far, far});
    shade("Shade/Below", {middle.x - far, area.y - far, 2 * far, far});
    if (hand_) TurnHand();
}

// Onto the target's edge, from the first side from which it is all on the display.
void DungeonGuidePopupState::TurnHand() const {
    const Vector2 middle = AreaOf(*target_.target, target_.offset).Center();
    const Rect view = Display();
    const auto distanceAt = [&](const Side& side) {
        return std::abs(side.way.x * lit_.width + side.way.y * lit_.height) / 2 + kHandLength / 2 - kHandOverlap;
    };
    const auto isSeenAt = [&](const Side& side) {
        return view.Contains(middle + side.way * (distanceAt(side) + kHandLength / 2));
    };
    const Side* side = std::ranges::find_if(kSides, isSeenAt);
    if (side == std::end(kSides)) side = kSides;
    hand_->localPosition = {0, distanceAt(*side)};
    hand_->Parent()->localRotation = Quaternion::Euler({0, 0, side->turn});
}

// Also beneath a page that explains them.
Routine DungeonGuidePopupState::FollowTargets() {
    for (;; co_await NextFrame()) {
        PlaceMarks();
        LightTarget();
    }
}

// A popup's root is smaller than the world beside a notch.
void DungeonGuidePopupState::PlaceMarks() const {
    for (const Mark& mark : marks_) {
        if (!mark.object || !mark.target) continue;
        const Vector3 place = mark.object->Parent()->WorldToLocal(mark.target->Position());
        mark.object->localPosition = {place.x + mark.offset.x, place.y + mark.offset.y, kDepth};
    }
}

float DungeonGuidePopupState::MarkedAreaIn(const Rect& place) const {
    if (!IsOpen()) return 0;
    float area = 0;
    for (const Sprite* mark : Get(kTargetButton).GetComponentsInChildren<Sprite>()) {
        const Rect covered = Flat(mark->WorldBounds()).Intersection(place);
        area += covered.width * covered.height;
    }
    return area;
}

// --- Hooks

void DungeonGuidePopupState::Start() {
    bNotifyPopup = false;  // The target must be seen.
    marks_ = {};
    target_ = {};
    lit_ = {};
    hand_ = nullptr;
    SetActive("Shade", false);
    SetActive("TargetButton/Frame", false);
    Get(kTargetButton).localPosition = {10000, 0, 0};
    for (const std::string_view indicator : kIndicators) Get(kTargetButton).Get(indicator).SetActive(false);
    BindTap(kTargetButton, &DungeonGuidePopupState::OnTargetButton);
    BindTap(kAnywhereButton, &DungeonGuidePopupState::OnAnywhereButton);
    GameUI::ShowTutorialSkipButton(true);
    StartRoutine(FollowTargets());
}

void DungeonGuidePopupState::End() {
    GameUI::ShowTutorialSkipButton(false);
}

void DungeonGuidePopupState::InputListener() {
    if (guideType == GuideType::NonClick && m_duration <= 0 && Game::GameState == Game::BATTLE_STATE)
        Game::CurrentGSO()->InputListener();
}

void DungeonGuidePopupState::OnTargetButton() {
    if (guideType != GuideType::NonClick) Finish(Get<Button>(kTargetButton));
}

// Nobody can tap what a later screen hides, or what has left the display.
bool DungeonGuidePopupState::IsTargetInSight() const {
    return target_.target && target_.target->ActiveInHierarchy() &&
           Display().Contains(AreaOf(*target_.target, target_.offset).Center());
}

void DungeonGuidePopupState::OnAnywhereButton() {
    if (guideType != GuideType::ClickAnywhere && guideType != GuideType::TargetClick) return;
    const bool mustTapTarget = guideType == GuideType::TargetClick && IsTargetInSight();
    if (!mustTapTarget) return Finish(Get<Button>(kAnywhereButton));
    QFSound::PlaySE(kClick);
    GameUI::ToastPopupMessegeWithTextID("DungeonGuidePopupState_TapWhatIsLit");
}

void DungeonGuidePopupState::Finish(Button& tapped) {
    tapped.SetControlIsEnabled(false);
    TutorialManager::DungeonGuide_Step_Button();
}

}  // namespace gh
