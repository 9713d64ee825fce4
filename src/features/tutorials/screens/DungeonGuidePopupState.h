#pragma once

#include <array>

#include "ui/PopupState.h"

namespace gh {

class Button;

// The pointer with which a tutorial shows the player where to look or tap. While it is open, nothing else takes
// touches, and the tap never reaches the control behind it: it runs the tutorial's next step, which does what that one
// would do.
class DungeonGuidePopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::DUNGEON_GUIDE_POPUP;

    enum class GuideType { TargetClick, ClickAnywhere, NonClick, MultipleTargetClick, TYPE_MAX };
    enum class IndicatorType {
        Arrow,
        CircleArrow,
        TouchArrow,
        PressArrow,
        EllipseArrow,
        Circle,
        DragArrow,
        MultiArrow1,
        MultiArrow2,
        MultiArrow3,
        DragPosition1,
        DragPosition2,
        SkyCastleArrow,
        RuneBox,
        RuneInvenBox,
        CardCondition,
        CardInven,
        None
    };

    // Each advances the running tutorial by one step as it appears. The offset counts from the target's middle.
    static void TargetClickGuide(GameObject* target, float offsetX, float offsetY, IndicatorType type);
    static void ClickAnywhereGuide(GameObject* target, float offsetX, float offsetY, IndicatorType type);
    static void MultiArrowClickGuide(const std::array<GameObject*, 3>& targets, const std::array<Vector2, 3>& offsets);
    // Takes no tap. After 0 seconds it waits for FinishNonClickGuide, and the battle goes on taking touches.
    static void NonClickGuide(float duration, GameObject* target, float offsetX, float offsetY, IndicatorType type);
    static void FinishNonClickGuide();

    const GameObject* Target() const { return target_.target; }  // What is lit up, or none.
    float MarkedAreaIn(const Rect& place) const;  // How much of what it marks lies in that part of the world.

    void Start() override;
    void End() override;
    void InputListener() override;
    void OnPressBackKey() override {}

private:
    // Something that stands at a target, and goes along when that moves.
    struct Mark {
        Ref<GameObject> object, target;
        Vector2 offset;
    };

    static DungeonGuidePopupState& Open(GuideType type);
    static bool IsMultiArrow(IndicatorType type);
    GameObject& ShowIndicator(IndicatorType type) const;
    void PointAt(GameObject* target, Vector2 offset, IndicatorType type);
    Routine FollowTargets();
    void PlaceMarks() const;
    void LightTarget();
    void TurnHand() const;
    bool IsTargetInSight() const;
    void OnTargetButton();
    void OnAnywhereButton();
    void Finish(Button& tapped);

    GuideType guideType = GuideType::TargetClick;
    float m_duration = 0;
    std::array<Mark, 3> marks_;
    Mark target_;           // Of a single indicator: its button stands there, and all else lies in the shade.
    Rect lit_;              // In the popup.
    Ref<GameObject> hand_;  // None for an indicator without one.
};

}  // namespace gh
