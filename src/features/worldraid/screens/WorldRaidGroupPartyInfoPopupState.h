#pragma once

#include <cstdint>
#include <memory>

#include "features/worldraid/WorldRaidGroupInfoDB.h"
#include "ui/PopupState.h"

namespace gh {

class QFUnitInstance;

// The battles of a member of the player's group in this raid, with the parties, if that member lets the group see them.
// The player decides that here too.
class WorldRaidGroupPartyInfoPopupState : public PopupWith<std::shared_ptr<WorldRaidGroupMember>> {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_GROUP_PARTY_INFO_POPUP_STATE;

    static void OnOpen(int64_t userId, int32_t serverId);  // Asks the member's own server first.

    void Start() override;
    void End() override;
    void UpdateAmbrelUserDB() override { UpdateThumbnail(); }

    void OnUnitInfo(const std::shared_ptr<QFUnitInstance>& hero) const;  // Of the party that is shown.

private:
    bool IsMine() const;
    void ShowMember() const;
    void UpdateThumbnail() const;
    void ShowSharing() const;
    void OnSelect(const WorldRaidGroupMemberTryInfo& battle) const;
    bool IsChanged() const;
    void OnApply();
    void OnClose();
};

}  // namespace gh
