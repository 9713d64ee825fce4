#pragma once

#include <string_view>

#include "battle/loop/BattleMember.h"
#include "engine/scene/Routine.h"

namespace gh {

class Control;
class GameObject;
class ScreenPlacement;
class Sprite;
class SpriteText;
enum class BattleHUDKind;
struct ArenaBuffInfo;

// Builds the battle's HUD, the common layer and that of one kind, and holds the objects that the battle works with.
// BattleDisplay chooses the kind.
class BattleHUD : public BattleMember {
public:
    using BattleMember::BattleMember;

    void InitializeBattleHUDForCommon();
    void InitializeBattleHUDFor(BattleHUDKind kind);
    void ClearBattleHUD();

    void HideUpperHUD(BattleHUDKind kind, bool bHide);
    void HideBattlePresentation(BattleHUDKind kind, bool bHide);
    void HideBattleResultUI(BattleHUDKind kind, bool bHide);

    void SetTowerOfTreasureUpperHUD();
    void HideArenaDrawButton(bool bHide);
    void ShowDrawButtonForPVP();
    void PetEffect();  // Enters WAVE_READY_AWAKENEDSKILL at its end.

    // --- The common layer
    struct Booster {
        Ref<GameObject> object;
        Ref<SpriteText> time, ratio;
    };
    Ref<GameObject> startButton, startPrompt, skillInfoBoxObject;
    Ref<GameObject> WINObject, LOSEObject, DRAWObject, ContentsGuideObject;
    Ref<GameObject> configureButtons, speedX1, speedX2, speedX3, oFF, sAUTO, fAUTO;
    Ref<GameObject> autoRepeatObj, autoRepeatOnObj, autoRepeatOffObj;
    Ref<SpriteText> txtAutoRepeatP;
    Booster expBooster, goldBooster, efarmingBooster, jfarmingBooster;
    Ref<Sprite> pickedUnitInfoFrame, pickedPetInfoFrame;

    // --- Of some kinds only
    Ref<GameObject> secretDungeonOpenObj;
    Ref<GameObject> arenaBuffInfoBoxObject, propertyIcon1Trans, propertyIcon2Trans;
    Ref<ScreenPlacement> resultUIPlacement;

private:
    GameObject* Find(BattleHUDKind kind, std::string_view path) const;
    void FindConfigureButtons(GameObject* group);
    void OfferGuildSkip(Control* button);

    void SetArenaBuffs(const GameObject* group, bool withAttribute);
    void SetArenaBuffInfo(const ArenaBuffInfo* buff, GameObject* anchor);
    void ViewArenaBuffInfo(const ArenaBuffInfo& buff);
    void UnviewArenaBuffInfo();

    static bool IsTowerFloorSpent();  // It has no reward left to give.
    Routine PetEffectCoroutine();
};

}  // namespace gh
