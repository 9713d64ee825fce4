#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "data/AbstractDB.h"
#include "data/schema/QFGoodsType.h"
#include "engine/base/PerRun.h"

namespace gh {

struct PostMessage;

// The mailbox.
class PostDB : public AbstractDB {
public:
    enum class SubDB { Base, Max };
    using Letter = std::shared_ptr<PostMessage>;

    static PostDB& Instance() { return PerRun<PostDB>(); }

    PostDB();
    void Init() override;

    std::vector<Letter> postList;  // In the order that the mailbox shows.

    Letter Find(int64_t msgid) const;  // None that is gone.
    int32_t CountOf(QFGoodsType::Type type) const;
    void Sort(bool soonestEndFirst);  // Otherwise the newest first.

    // These tell the screens and the village, if anything has gone.
    void RemovePostMessage(int64_t msgid);
    void RemoveExpired();

private:
    void RemoveIf(auto isGone);
};

}  // namespace gh
