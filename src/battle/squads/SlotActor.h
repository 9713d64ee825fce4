#pragma once

#include "engine/base/Ref.h"

namespace gh {

class BattleSquadSlot;
class GameObject;
class UnitActor;
class ZORCharAnimation;
enum class CHAR_ANI_STATE;

// Makes the object a child of the place, and stands it upright on it.
void SeatOn(GameObject& object, GameObject& place);

// The model that stands on a slot: the unit, or its soul. BattleSquadSlot::UA is the one that is shown.
class SlotActor {
public:
    explicit SlotActor(BattleSquadSlot& slot) : slot_(slot) {}

    UnitActor* UA_UI() const;  // Always its own, never a substitute's; or none.
    ZORCharAnimation* Driver() const;
    void SetAniState(CHAR_ANI_STATE state);
    void RestartSkeleton();  // With the clip of its state.

    // From the pools of its side; none when there is no such model.
    UnitActor* Pick_UA() const;
    UnitActor* Pick_SoulUA() const;
    void SetUA(UnitActor* model);  // Binds the unit to it and seats it on the slot's board.
    void ReturnUA();

    void UA_visible(bool visible);
    void UA_Ghost_visible(bool visible);
    void SetTopLayerUA();  // Back on its board.
    void SetSizeType();
    void SetRisenSize();  // Whoever rises again makes no entrance.
    void SetSortingOrder(int order);
    void CalculateSortingOrder();  // Those nearer to the camera cover the others.

private:
    BattleSquadSlot& slot_;
    Ref<UnitActor> ua;
};

}  // namespace gh
