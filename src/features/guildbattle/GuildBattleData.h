#pragma once

#include <cstdint>

#include "features/guildbattle/GuildBattleSimpleData.h"

namespace gh {

// A block that grows old: it is due again after a while, and a little later than the last reply the player may also
// fetch it by hand. Times are those of the server's zone.
class GuildBattleData : public GuildBattleSimpleData {
public:
    bool isNeedUpdate = false;  // A day or a week has been settled since the last reply.

    void Init(SERVER_TYPE server = SERVER_TYPE::DEFAULT_SERVER) override;
    bool IsKnown() const override;  // What was told yesterday says nothing of today.
    bool IsRefresh() const override;
    void AutoRefreshTimeInit() { auto_refresh_time = 0; }  // It is due.
    int64_t AutoRefreshTime() const { return auto_refresh_time; }

    // --- By hand

    void RefreshTimeInit() { refreshTime = 0; }  // The player may at once.
    int32_t GetRefreshTime() const;              // The seconds until the player may.
    bool IsForcedRefresh() const;
    void ForcedPacket();  // Tells the player when it is too early.

protected:
    void SetJsonToData(JSONRef json) override;

private:
    int64_t auto_refresh_time = 0, refreshTime = 0;
    int64_t endOfDay_ = 0;  // For which it is known.
};

}  // namespace gh
