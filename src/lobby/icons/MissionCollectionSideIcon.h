/*
 * Adapts CollectionSideIcon to the mission icons: the overrides supply the count, the open flag
 * and the new mark, while the private builders fill the representative and the list from within
 * UpdateState.
 */
#pragma once

#include "lobby/icons/CollectionSideIcon.h"

namespace gh {

// Gathers the player's long-running goals.
class MissionCollectionSideIcon : public CollectionSideIcon {
public:
    MissionCollectionSideIcon()
        : CollectionSideIcon(
              {.opensToTheLeft = true, .clipPrefix = "RightSideIcon", .openPause = 0, .closePause = 0.2f}) {}

    void UpdateState() override;
    bool IsShowNewIcon() const override;

private:
    int32_t Count() const override;
    bool& IsListOpen() const override;
    void OnSlide(bool opens) override;
    void BuildRepresentative();
    void BuildList();
    GameObject& Layout() const;
};

}  // namespace gh
