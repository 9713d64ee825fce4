#pragma once

#include <string_view>

#include "battle/loop/BattleMember.h"
#include "engine/base/Math.h"

namespace gh {

class BattleSquadSlot;
class GameObject;
class UnitActor;

// The nine boards on which the heroes stand. While a wave waits, the player drags heroes from board to board, and
// presses any unit or pet to read about it.
class BoardPicking : public BattleMember {
public:
    using BattleMember::BattleMember;

    bool IsAllowed() const;  // Against other players the heroes stay where the party has them.
    void SetEnableGroundColliders(bool enable);

    void HideHeroCampBoards(bool bHide);
    void HideHeroCampBoardsAniStart(bool bHide);
    bool ArePlaying(std::string_view clip) const;

    void Update();  // One frame of the standby.
    GameObject* GetNearestBoardObject(Vector3 point) const;
    void SwapBoard(BattleSquadSlot& pickedSlot, BattleSquadSlot& hitSlot);
    void FinishPicking();

private:
    int NearestIndex(Vector3 point) const;
    bool IsHeroPicked() const;
    void Press(Vector2 point);
    void Drag(Vector2 point);
    void Release();
    void DecideBoard();

    void SetDestinationBoard(GameObject& board);
    void UnsetBoard(Ref<GameObject>& board);
    void SendHome(UnitActor* actor);
    void ShowBarOf(const UnitActor& actor);
    void PlayHeroCampAni();

    Ref<GameObject> originBoard_GO, destinationBoard_GO;
    Vector3 prevHitPos;
};

}  // namespace gh
