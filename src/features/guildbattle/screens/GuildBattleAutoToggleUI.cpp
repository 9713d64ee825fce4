#include "features/guildbattle/screens/GuildBattleAutoToggleUI.h"

#include "engine/controls/SpriteText.h"
#include "ui/AlignCenterObjects.h"

namespace gh {

void GuildBattleAutoToggleUI::Init(bool isOn, std::string_view label, Action onTap) {
    Get<AlignCenterObjects>("").isForcedStop = true;
    BindTap("", std::move(onTap));
    SetText("Text", label);
    SetValue(isOn);
}

void GuildBattleAutoToggleUI::SetValue(bool isOn) {
    isCurrentAutoGuildBattle = isOn;
    SetUI();
}

void GuildBattleAutoToggleUI::SetUI() const {
    constexpr Color kOn{72 / 255.f, 225 / 255.f, 11 / 255.f}, kOff{238 / 255.f, 74 / 255.f, 62 / 255.f};
    SetActive("Toggle_ListItem/On", isCurrentAutoGuildBattle);
    SetActive("Toggle_ListItem/Off", !isCurrentAutoGuildBattle);
    Get<SpriteText>("Text").color = isCurrentAutoGuildBattle ? kOn : kOff;

    auto& row = Get<AlignCenterObjects>("");
    row.ClearList();
    row.AddObject(&Get(isCurrentAutoGuildBattle ? "Toggle_ListItem/On" : "Toggle_ListItem/Off"));
    row.AddObject(&Get("Text"));
    row.UpdatePosition(AlignCenterObjects::HideType::All);
}

}  // namespace gh
