#pragma once

#include <memory>

#include "features/heroes/screens/sheet/CardWatch.h"
#include "features/heroes/screens/sheet/SkillBox.h"
#include "features/heroes/screens/sheet/SkillRows.h"
#include "features/heroes/screens/sheet/StatSheet.h"
#include "ui/PopupState.h"

namespace gh {

struct UnitInfoDetailOpening {
    std::shared_ptr<QFUnitInstance> unit;
    std::shared_ptr<const ArtifactInfo> artifactInfo;
};

// All stats and skills of any player's hero. A long press on a hero opens it.
class UnitInfoDetailPopupState : public PopupWith<UnitInfoDetailOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_INFO_DETAIL_POPUP_STATE;

    UnitInfoDetailPopupState() { bNotifyPopup = false; }

    // Nothing without a hero. Given artifacts count in place of the player's.
    static void OnOpen(std::shared_ptr<QFUnitInstance> hero, const ArtifactInfo* artifacts);

    void SetUIText() override;
    void Start() override;
    void GameLoop() override;

    void UpdateStat();

private:
    void ShowHero();
    void ShowSkills();
    void OnClose() { Close(false); }

    StatSheet stats_;
    SkillRows skills_;
    SkillBox skillBox_;
    CardWatch cardWatch_;
};

}  // namespace gh
