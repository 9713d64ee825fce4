#pragma once

#include <string_view>

#include "ui/ScreenPart.h"

namespace gh {

// A switch with its state in a sign and a coloured label. Its owner says what a tap does.
class GuildBattleAutoToggleUI : public ScreenComponent<> {
public:
    void Init(bool isOn, std::string_view label, Action onTap);
    void SetValue(bool isOn);
    bool GetAutoGuildBattle() const { return isCurrentAutoGuildBattle; }

private:
    void SetUI() const;

    bool isCurrentAutoGuildBattle = false;
};

}  // namespace gh
