#pragma once

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"
#include "features/exploration/ExploreSet.h"

namespace gh {

// The heroes that are out exploring. Its observers hear of every change in an area, too.
class ExploreDB : public AbstractDB {
public:
    enum class SubDB { Base, Max };

    static ExploreDB& Instance() { return PerRun<ExploreDB>(); }

    ExploreDB();
    void Init() override;

    ExploreSet exploreSet;
};

}  // namespace gh
