#pragma once

#include "battle/presentation/ZORCharAnimation.h"
#include "engine/scene/Component.h"

namespace gh {

class UnitActor;
class UnitEffect;

// Lets a hero's model live in the village: now and then it strolls, cheers or swings its weapon. It stands on the
// model's "core" and moves the whole model, one step a frame.
class CharTransition : public Component {
public:
    enum class RANDOM_CHARACTER_ANI { CHEER, ATTACK, MAX };

    static constexpr float kArrivalDistance = 16;
    static constexpr Vector2 kDirections[] = {{-1, -1}, {-1, 1}, {1, -1}, {1, 1}, {1, 0}, {0, 1}, {-1, 0}, {0, -1}};

    static inline int walkingCharCnt = 0;  // The strolls that are under way in the whole village.

    // --- Its timers

    void Init();
    void InitDirection();
    void InitSetCharacterActionWalk();
    void InitSetCharacterOtherAction();
    void AllClearAction();
    void Disable() { AllClearAction(); }
    void CancelHeroMove();  // It stands still, and its timers begin anew.
    void Suspend();
    void Resume();

    // --- Its place, in the space of the heroes' layer

    Vector2 GetPosition() const;
    void SetPosition(float x, float y);
    bool Translate();  // One step; false, and undone, when it leaves the ground.
    void TurnRight() { Turn(ActorFacing::F_LEFT_T_RIGHT); }
    void TurnLeft() { Turn(ActorFacing::F_RIGHT_T_LEFT); }
    static bool IsWalkByGround(Vector2 point);
    static bool IsWalkByUnit(Vector2 point);   // Nobody stands there.
    static bool IsNear(Vector2 a, Vector2 b);  // They would crowd each other.

    // --- Walks and actions

    void SetCharWalkAction();
    void SetCharWalkAsideAction();
    void SetForcedCharWalkAction(Vector3 position, float time);  // To its place in the line-up.
    void SetCharOtherAction();
    bool IsExistDestination() const { return _existDestination; }
    Vector2 purposePosition() const { return _purposePosition; }

    Vector2 RandomWalkLocalPos(int minX, int maxX, int minY, int maxY) const;  // The origin when nothing is found.
    Vector2 GetDirectionCheck(float dx, float dy) const;  // The least crowded of eight; zero when none will do.

    UnitActor& unitActor() const;
    ZORCharAnimation& charAni() const;
    UnitEffect* unitEffect() const;
    GameObject& charTrans() const;  // What moves.

    void Start() override { Init(); }
    void Fields(FieldList& field) override;
    void Methods(MethodList& method) override;

private:
    void Turn(ActorFacing facing);
    void FaceDirection();
    void AimAt(Vector2 destination);
    void BeginForcedWalk(bool attacksAtTheEnd);
    void CommonWalkAction();
    void EndStroll() const;
    int CrowdAround(Vector2 point) const;
    bool MustGoOn() const;  // It stands over others, or a button hides it.

    Routine UpdateCharacterAction();

    float _walkAniRanMinTime = 5, _walkAniRanMaxTime = 20;
    float _actionRanMinTime = 10, _actionRanMaxTime = 30;
    float _speed = 20;
    float _actionUpdateTime = 0.02f;
    int _walkRandomXMin = 60, _walkRandomXMax = 300, _walkRandomYMin = 50, _walkRandomYMax = 200;
    int _walkAsideRandomXMin = 70, _walkAsideRandomXMax = 140, _walkAsideRandomYMin = 50, _walkAsideRandomYMax = 100;
    int _maxWalkRandomCnt = 5;
    int maxWalkingCharCnt = 2;  // One more may still set out.

    bool _existDestination = false;
    bool _isForcedWalk = false;  // Aside, or to the line-up: it is not counted.
    bool _isLastAttackAction = false;
    Vector2 _purposePosition, _direction;
    CHAR_ANI_STATE _currentOtherAction = CHAR_ANI_STATE::CHAR_ANI_IDLE;
};

}  // namespace gh
