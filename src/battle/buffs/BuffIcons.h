#pragma once

#include <memory>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/scene/Routine.h"

namespace gh {

class BuffDish;
class BuffInstance;
class GameObject;

// The icons of a slot's buffs on its status bar, and the routine that runs after every change: it lets the icons close
// up, has the queued buffs applied and drops those that do not fit. The battle waits for it.
class BuffIcons : public Referable {
public:
    enum class BUFF_ICONS_STATE { NONE, OFF_ANI_WAIT, ADD, REPOSITION, MOVE_LEFT, REMOVE_LIMITED, FINISH };

    explicit BuffIcons(BuffDish& dish);

    void SetBuffIconObjectPath();  // Once the slot has its bar.
    void ReturnAll();              // Before it gives the bar back.
    void ResetCenter();

    void PlayIconOn(BuffInstance& buff);  // For the newest entry.
    void PlayIconOff(BuffInstance& buff, bool immediately);
    static void UpdateDurationSoon(BuffInstance& buff);

    void StartUpdateBuffs();
    void StopUpdateBuffs();
    bool IsIdle() const { return buffListState == BUFF_ICONS_STATE::NONE; }

private:
    Routine UpdateBuffs();
    void Step();
    void RepositionBuffIcons();
    void RemoveOldest();
    bool CheckMoveBuffIcons();
    bool IsOFFAnimatingBuffIcon() const;
    bool IsONAnimatingBuffIcon() const;

    BuffDish& dish_;
    BUFF_ICONS_STATE buffListState = BUFF_ICONS_STATE::NONE;
    std::vector<std::shared_ptr<BuffInstance>> buffMoveList;  // Those whose icons slide.
    RoutineHandle run_;
    Ref<GameObject> buffIconCenter, buffIconPool;
};

}  // namespace gh
