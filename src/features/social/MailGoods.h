#pragma once

#include <cstdint>
#include <vector>

#include "player/QFGoodsTypeInstance.h"

namespace gh {

struct PostMessage;

// What the player has taken out of the mailbox at once.
struct MailGoods {
    std::vector<QFGoodsTypeInstance> entries;

    int32_t Sum(QFGoodsType::Type type) const;
    void Tell(const PostMessage& letter) const;  // In one toast; pets are presented.
};

}  // namespace gh
