#include "features/tutorials/screens/DungeonGuidePopupState.h"

#include "app/Game.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/controls/Area.h"
#include "engine/controls/Button.h"
#include "engine/controls/Scroller.h"
#include "engine/device/Screen.h"
#include "engine/view/BoxCollider.h"
#include "engine/view/Camera.h"
#include "features/chat/GameUIChat.h"
#include "features/chat/QFChatUI.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const PopupClass<DungeonGuidePopupState> registered;

constexpr std::string_view kTargetButton = "TargetButton", kAnywhereButton = "AnywhereButton";
constexpr float kDepth = -30, kLeastArea = 100, kBoxMargin = 18, kHandReach = 44;
constexpr Vector2 defaultColliderSize{250, 200};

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

bool IsBox(DungeonGuidePopupState::IndicatorType type) {
    using enum DungeonGuidePopupState::IndicatorType;
    return type >= RuneBox && type <= CardInven;
}

Vector2 SizeOf(const GameObject& target) {
    if (const auto* list = target.GetComponent<Scroller>()) return list->Window().Size();
    const auto* picture = target.GetComponentInChildren<Sprite>();
    return picture ? picture->Size() : Vector2();
}

}  // namespace

// --- Opening

DungeonGuidePopupState& DungeonGuidePopupState::Open(GuideType type) {
    if (QFChatUI::IsWindowOpen()) GameUI::ChattingButton();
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
    guide.FitButtonTo(*target);
}

void DungeonGuidePopupState::ClickAnywhereGuide(GameObject* target, float offsetX, float offsetY, IndicatorType type) {
    if (IsMultiArrow(type)) return MultiArrowClickGuide({target}, {Vector2{offsetX, offsetY}});
    Open(GuideType::ClickAnywhere).PointAt(target, {offsetX, offsetY}, type);
}

void DungeonGuidePopupState::MultiArrowClickGuide(const std::array<GameObject*, 3>& targets,
                                                  const std::array<Vector2, 3>& offsets) {
    DungeonGuidePopupState& guide = Open(GuideType::ClickAnywhere);
    guide.Get(kTargetButton).localPosition = {};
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
    if (type != IndicatorType::None) {
        GameObject& indicator = ShowIndicator(type);
        hand_ = indicator.FindOptional("Hand");
        if (hand_) handHeight_ = hand_->localPosition.y;
        if (IsBox(type)) indicator.Get<Sprite>("Frame").SetSize(SizeOf(*target) + Vector2{kBoxMargin, kBoxMargin});
    }
    marks_.front() = {&Get(kTargetButton), target, offset};
    PlaceMarks();
}

void DungeonGuidePopupState::FitButtonTo(const GameObject& target) const {
    Vector2 size = SizeOf(target);
    if (size.x * size.y <= kLeastArea) size = defaultColliderSize;
    Get<Button>(kTargetButton).SetSize(size);
}

// A popup's root is smaller than the world beside a notch.
void DungeonGuidePopupState::PlaceMarks() const {
    for (const Mark& mark : marks_) {
        if (!mark.object || !mark.target) continue;
        const Vector3 place = mark.object->Parent()->WorldToLocal(mark.target->Position());
        mark.object->localPosition = {place.x + mark.offset.x, place.y + mark.offset.y, kDepth};
    }
    if (hand_) KeepHandInView();
}

// At the display's upper or lower edge it comes from the other side. Its clip moves it, so its resting place counts.
void DungeonGuidePopupState::KeepHandInView() const {
    GameObject& indicator = *hand_->Parent();
    const float unitsPerPixel = Game::guiCam->WorldUnitsPerPixel();
    const float height = Game::guiCam->WorldToScreenPoint(indicator.Position()).y + handHeight_ / unitsPerPixel;
    const float reach = kHandReach / unitsPerPixel;
    indicator.localScale.y = height < reach || height + reach > Screen::Height() ? -1 : 1;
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
    hand_ = nullptr;
    Get(kTargetButton).localPosition = {10000, 0, 0};
    for (const std::string_view indicator : kIndicators) Get(kTargetButton).Get(indicator).SetActive(false);
    BindTap(kTargetButton, &DungeonGuidePopupState::OnTargetButton);
    BindTap(kAnywhereButton, &DungeonGuidePopupState::OnAnywhereButton);
    GameUI::ShowTutorialSkipButton(true);
}

void DungeonGuidePopupState::End() {
    GameUI::ShowTutorialSkipButton(false);
}

void DungeonGuidePopupState::InputListener() {
    PlaceMarks();
    if (guideType == GuideType::NonClick && m_duration <= 0 && Game::GameState == Game::BATTLE_STATE)
        Game::CurrentGSO()->InputListener();
}

void DungeonGuidePopupState::OnTargetButton() {
    if (guideType != GuideType::NonClick) Finish(Get<Button>(kTargetButton));
}

void DungeonGuidePopupState::OnAnywhereButton() {
    if (guideType == GuideType::ClickAnywhere) Finish(Get<Button>(kAnywhereButton));
}

void DungeonGuidePopupState::Finish(Button& tapped) {
    tapped.SetControlIsEnabled(false);
    TutorialManager::DungeonGuide_Step_Button();
}

}  // namespace gh
