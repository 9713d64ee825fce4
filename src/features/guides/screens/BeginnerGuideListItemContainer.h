#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "features/guides/HelpMenu.h"
#include "features/guides/IGuideInstance.h"
#include "ui/ScreenPart.h"

namespace gh {

// One quest in the list: how far the player has come, what it pays, and a button that takes the reward or leads to
// where the quest is done.
class BeginnerGuideListItemContainer : public ScreenComponent<> {
public:
    static constexpr std::string_view kRewards[] = {"02Reward/Reward_1", "02Reward/Reward_2"};

    static std::optional<HelpMenu> HelpPageOf(const IGuideInstance& quest);

    void Show(const std::shared_ptr<IGuideInstance>& quest);
};

}  // namespace gh
