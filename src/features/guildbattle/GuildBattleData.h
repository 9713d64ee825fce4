#pragma once

#include "engine/base/Pending.h"
#include "features/guildbattle/GuildBattleSimpleData.h"

namespace gh {

// A block that the player may refresh by hand.
class GuildBattleData : public GuildBattleSimpleData {
public:
    void RefreshTimeInit() { Pending("GuildBattleData::RefreshTimeInit"); }
    virtual void ForcedPacket() { Pending("GuildBattleData::ForcedPacket"); }
    void InitData() { Pending("GuildBattleData::InitData"); }
};

}  // namespace gh
