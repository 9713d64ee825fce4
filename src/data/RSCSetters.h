#pragma once

namespace gh {

// Hands a block of freshly loaded static data to the objects that the features read. The setters are named like
// requests but send nothing, and running one again changes nothing.
class IRSCSetter {
public:
    virtual ~IRSCSetter() = default;
    virtual void SetDataFromRSC() = 0;
};

// The balance values. Also starts the regeneration of the player's energy.
struct QFReqGetRscGeneral : IRSCSetter {
    void SetDataFromRSC() override;
};

// The dungeon tree.
struct QFReqGetRscDungeon : IRSCSetter {
    void SetDataFromRSC() override;
};

// The jewel rows that stand for empty sockets.
struct QFReqGetRscJewel : IRSCSetter {
    void SetDataFromRSC() override;
};

// All that must follow a load of the static data into Game::ghRSC: the setters, then the periods of the caches.
void TakeOverStaticData();

}  // namespace gh
