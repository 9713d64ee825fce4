#pragma once

#include <memory>
#include <string>

#include "features/heroes/screens/sheet/CardWatch.h"
#include "ui/PopupState.h"

namespace gh {

class ArtifactInfo;
class QFElementSO;
class QFUnitInstance;

struct ReviewedHeroOpening {
    std::shared_ptr<QFUnitInstance> unitInfo;
    std::string userName;
    std::shared_ptr<const ArtifactInfo> artifact;
};

// The hero whom the writer of a review lets others look at, with its stats and its equipment.
class ReviewUnitInfoPopupState : public PopupWith<ReviewedHeroOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_REVIEW_UNIT_DETAIL_INFO_POPUP_STATE;

    // Without a hero it only says so. The writer's artifacts count in place of the player's.
    static void OnOpen(const std::shared_ptr<QFUnitInstance>& hero, std::string userName, const ArtifactInfo& artifact);

    void Start() override;
    void GameLoop() override;

private:
    void SetUI();
    void OnEquip(const std::shared_ptr<QFElementSO>& piece);

    CardWatch cardWatch_;
};

}  // namespace gh
