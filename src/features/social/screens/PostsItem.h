#pragma once

#include <memory>

#include "ui/ScreenPart.h"

namespace gh {

struct PostMessage;

// One letter of the mailbox.
struct PostsItem : ScreenComponent<> {
    void Show(const std::shared_ptr<PostMessage>& letter);
};

}  // namespace gh
