#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "data/schema/QFGoodsType.h"

namespace gh {

class QFElementSO;

// Is told when a cache of server data has changed. A screen registers at the caches that it shows and overrides their
// hooks; all other notices pass it by.
class ViewObserver {
public:
    ViewObserver() = default;
    ViewObserver(const ViewObserver&) = delete;
    ViewObserver& operator=(const ViewObserver&) = delete;
    virtual ~ViewObserver() = default;

    virtual void UpdateUnitDB() {}
    virtual void UpdateTicketDB() {}
    virtual void UpdatePostDB() {}
    virtual void UpdatePartyDB() {}
    virtual void UpdateAmbrelUserDB() {}
    virtual void UpdateDungeonDB_MythologyEquipment() {}

    virtual void UpdateItemDB() {}
    // The item is none when the reply names one that the client does not know.
    virtual void UpdateItemDB_MountItem(bool /*mounted*/, QFElementSO* /*item*/) {}
    virtual void UpdateItemDB_ChangeStatus(QFElementSO* /*item*/) {}
    virtual void UpdateItemDB_SlotExpand(QFGoodsType::Type /*type*/) {}

    virtual void UpdateFriendDB() {}
    virtual void UpdateFriendDB_RecommendList() {}
    virtual void UpdateFriendDB_RequestRecvList() {}
    virtual void UpdateFriendDB_RequestSendList() {}

    virtual void UpdateExploreDB() {}
    virtual void UpdateExploreDB_List(const std::vector<int32_t>& /*ids*/) {}

    virtual void UpdateSecretDB_State() {}
    virtual void UpdateSecretDB_ListDetail() {}
    virtual void UpdateSecretDB_EventState() {}
    virtual void UpdateSecretDB_EventDetail() {}

    // The arena. Its ranking kinds are 0 top, 1 friends and 2 previous top.
    virtual void UpdateRankDB_State() {}
    virtual void UpdateRankDB_State_Noti() {}
    virtual void UpdateRankDB_MatchingList() {}
    virtual void UpdateRankDB_MatchingLogList() {}
    virtual void UpdateRankDB_Rank(int32_t /*rankingKind*/) {}
    virtual void UpdateRankDB_UserInfo(int32_t /*serverId*/, const std::vector<int64_t>& /*userIds*/) {}
    virtual void UpdateRankDB_RankInfo() {}

    // The world boss. Its ranking kinds are 0 top and 1 friends.
    virtual void UpdateBossDB_State() {}
    virtual void UpdateBossDB_State_Noti() {}
    virtual void UpdateBossDB_MatchList() {}
    virtual void UpdateBossDB_Rank(int32_t /*rankingKind*/) {}

private:
    friend class AbstractDB;

    // The caches watch this, so that an observer that is destroyed without removing itself is not called again.
    std::shared_ptr<ViewObserver> registration_;
};

}  // namespace gh
