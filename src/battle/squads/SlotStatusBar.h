#pragma once

#include "engine/base/Math.h"
#include "engine/base/Ref.h"

namespace gh {

class BattleSquadSlot;
class BSUIInfo;
class Camera;
class DelayGauge;
class GameObject;
class SpriteText;

// The bar above a unit, with its gauges. Without a bar, all but the set-up does nothing.
class SlotStatusBar {
public:
    static constexpr Vector3 hideBSUIPosition{30000, 30000, 0};  // Where hidden bars and their parts wait.

    explicit SlotStatusBar(BattleSquadSlot& slot) : slot_(slot) {}

    Ref<GameObject> bsuiObject;
    Ref<BSUIInfo> bsuiInfo;
    Ref<DelayGauge> hpDelayGauge, spDelayGauge, sdDelayGauge;  // Hit points, action speed, shield.

    // --- Taking and giving back. In battle a new bar is hidden.

    void SetBattleUI();
    void SetBattleUI_ForWorldBoss();  // Its gauge is on the HUD.
    void UnsetBattleUI();
    void ClearStateUIGauge();

    // --- Showing

    void BSUI_visible(bool visible, bool forced = false);  // That of the dead shows only when forced.
    void HideExceptDamageFontInBSUI(bool hide);
    void Follow(const Camera& guiCamera, const Camera& mapCamera);  // A shown bar keeps to its unit.

    // --- The gauges

    void ShowHP(bool trailing);
    void ShowShield();
    void ShowShieldTrailing();  // The shield's buff ends when the gauge has run out.
    void ShowActionSpeed();
    void ShieldGaugeOn();
    void ShieldGaugeOff();
    void StartActionSpeedGaugeAni();
    void StopActionSpeedGaugeAni();
    void BossGaugeAni();

    Vector3 OverUnit() const;  // The place on the interface that lies over the unit's head.

private:
    Vector3 OverField(Vector3 point) const;
    void SetBattleUI_ForBattle();
    void SetBattleUI_ForPreview();
    bool Adopt(GameObject* object);
    void MountOnBoard();
    void PlaceEffectTexts(float height);
    void ShowAttributeAndLevel();
    void BindToSlot();
    void SetStateUIGauge();
    void StopTrailing();
    void EndSpentShield();

    BattleSquadSlot& slot_;
    Ref<GameObject> spGaugeFilledObject;
    Ref<SpriteText> hpTextForWorldBoss;
    bool shieldRunsOut_ = false;
};

}  // namespace gh
