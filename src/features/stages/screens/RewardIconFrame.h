#pragma once

#include <cstddef>

#include "ui/ScreenPart.h"

namespace gh {

struct DungeonClearRewardItem;

// A frame that shows the first item of a clear reward, and how many items there are.
class RewardIconFrame final : public ScreenPart {
public:
    static constexpr float kIconSize = 100;

    RewardIconFrame(GameObject& parent, size_t itemCount);  // Makes an empty one, which its parent owns.

    GameObject* RootObj() const override { return frame_; }

    GameObject* AddIcon(const DungeonClearRewardItem& item) const;  // None for goods without an icon.
    void ShowAmount(const DungeonClearRewardItem& item, bool isShown) const;
    void ShowCheck(bool isReceived) const { SetActive("Check", isReceived); }

    // Lays a goods icon into any holder.
    static void Place(GameObject& icon, GameObject& holder);
    static void Resize(GameObject& icon, float size);  // Only the icons of heroes and items.

private:
    Ref<GameObject> frame_;
};

}  // namespace gh
