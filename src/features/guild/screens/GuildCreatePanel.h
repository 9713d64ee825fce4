#pragma once

#include "features/guild/screens/GuildBasicPanel.h"

namespace gh {

class GuildForm;

// The form with which a player founds a guild. Each opening begins a new one.
class GuildCreatePanel : public GuildBasicPanel {
public:
    void init(PopupState& owner) override;
    bool IsFocusName() const;  // Otherwise the player writes the introduction.
    void InitJoinType();

protected:
    void SetUI() override;

private:
    GuildForm& Form() const;
    bool TakeName();
    void OnGuildCreate();
};

}  // namespace gh
