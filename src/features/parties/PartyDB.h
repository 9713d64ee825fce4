/*
 * Keeps the one set of parties that the deck reads and edits, reached through Instance in each
 * run.
 */
#pragma once

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"
#include "features/parties/PartySet.h"

namespace gh {

// The player's parties.
class PartyDB : public AbstractDB {
public:
    enum class SubDB { Base, Max };

    static PartyDB& Instance() { return PerRun<PartyDB>(); }

    PartyDB();
    void Init() override;

    PartySet partySet;
};

}  // namespace gh
