#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "ui/PopupState.h"

namespace gh {

class ArtifactInfo;
class QFCardInstance;
class QFElementSO;
class QFRuneInstance;
class QFUnitInstance;

struct UnitTotalInfoOpening {
    std::shared_ptr<QFUnitInstance> hero;
    std::shared_ptr<const ArtifactInfo> artifact;
};

// All about one hero of any player on one page: growth, stats, and what it wears. A tap on a thing tells more about it.
class UnitTotalInfoPopupState : public PopupWith<UnitTotalInfoOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_TOTAL_INFO_POPUP_STATE;

    // Given artifacts count in place of the player's.
    static void OnOpen(const std::shared_ptr<QFUnitInstance>& hero, const ArtifactInfo* artifact);

    void Start() override;

private:
    void SetStat();
    void SetEquipment();
    void SetCard();
    void SetRune();
    void ShowSlot(const std::string& path, const std::shared_ptr<QFElementSO>& item, std::string_view lockedKey);

    // --- What a tap opens; at most one is shown, and none for an empty slot

    void Tell(const std::shared_ptr<QFElementSO>& item);
    void TellCard(const std::shared_ptr<QFCardInstance>& card);
    void TellRune(const QFRuneInstance& rune);
};

}  // namespace gh
