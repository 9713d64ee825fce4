#pragma once

namespace gh {

class GuildBattleMapUIPopupState;

// All on the guild battle's screen but the map itself: the guild that is shown and how it stands, the way to the other
// map and back, and the buttons of the guild battle's other screens.
class GuildBattleCommonMapUI {
public:
    explicit GuildBattleCommonMapUI(GuildBattleMapUIPopupState& map) : map_(map) {}

    void Init();  // Binds the buttons.
    void SetUI() const;
    void Redraw() const;    // What other screens may have changed.
    void GameLoop() const;  // What changes by the second.
    void SetGuildMarkUI() const;
    void UpdateAutoRegister() const;
    void SetActiveBaseViewBtn(bool active) const;  // The panel of a base takes the place of the way to the other map.

    void AniPlay(bool isSwitchingAni) const;  // The banner tells which map it is now.
    bool IsSwitchingAni() const;

private:
    void BindButtons();
    void ShowGuild() const;
    void ShowTimes() const;
    void OnRankButton() const;
    void OnRefresh() const;
    void OnRegist() const;
    void OnDefenceSetting() const;
    void OnGoToDefence() const;
    void OnGoToAttack() const;
    bool MayAct() const;

    GuildBattleMapUIPopupState& map_;
};

}  // namespace gh
