#pragma once

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"

namespace gh {

struct PostMessage;

// The mailbox.
class PostDB : public AbstractDB {
public:
    enum class SubDB { Base, Max };

    static PostDB& Instance() { return PerRun<PostDB>(); }

    PostDB();
    std::vector<std::shared_ptr<PostMessage>> postList;
};

}  // namespace gh
