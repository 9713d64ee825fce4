#pragma once

#include <cstdint>

#include "engine/scene/Routine.h"
#include "features/guildbattle/GUILD_BATTLE_MAP_TYPE.h"
#include "features/guildbattle/GuildBattleBaseListData.h"
#include "features/guildbattle/screens/GuildBattleBaseMapUI.h"
#include "features/guildbattle/screens/GuildBattleCommonMapUI.h"
#include "ui/PopupState.h"

namespace gh {

class GuildBattleData;

// The guild battle's two maps: the bases to defend and those to attack. All that belongs to the guild battle opens over
// it. After each opening and each change of maps it checks what is to be presented first, one thing at a time: last
// season's reward, who fights whom, a victory, a further area.
class GuildBattleMapUIPopupState : public PopupState {
public:
    using GUILD_BATTLE_MAP_TYPE = gh::GUILD_BATTLE_MAP_TYPE;
    using Area = QFGuild::GUILD_BATTLE_OPEN_MAP;

    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_MAP_UI_POPUP_STATE;

    GUILD_BATTLE_MAP_TYPE GuildWarMap = GUILD_BATTLE_MAP_TYPE::NONE;
    GuildBattleBaseMapUI baseMapUI{*this};
    GuildBattleCommonMapUI commonMapUI{*this};

    static void Open();  // Unless the guild battle is closed, which the player is told.

    // --- For the popups over it. While it is not open, these do nothing.

    static void Redraw();
    static void GoOnWithCheck();  // What the check has opened must end in this, however it is closed.

    // --- Drawing

    void SetUI(GUILD_BATTLE_MAP_TYPE map);
    bool IsLoad() const { return !IsOpen(); }  // There is nothing to draw on yet.
    void UpdateBaseInfo() const { baseMapUI.UpdateBaseInfo(); }
    void UpdateAutoRegister() const { commonMapUI.UpdateAutoRegister(); }
    void SetDefenceGuildMarkUI() const { commonMapUI.SetGuildMarkUI(); }
    void SetActiveBaseViewBtn(bool active) const { commonMapUI.SetActiveBaseViewBtn(active); }

    // --- Questions

    bool IsBaseMapPartyActive() const { return baseMapUI.IsBasePartyActive(); }  // The panel of a base is open.
    // What every action asks first. These tell the player why not, and the first may close the map.
    bool IsValidGuildBattle();
    bool IsDataLoading() const;
    static void TellUnknown();  // What the server has not told, and that the player may ask again.

    bool LeadsToWorldMap() const { return isStackWorldMap; }

    // --- Changing maps

    void SwitchTo(GUILD_BATTLE_MAP_TYPE map);
    void AniCheck(bool isUIChange = false);

    float NoticeRoom() const override { return IsBaseMapPartyActive() ? 0 : 98; }
    void Start() override;
    void End() override;
    void OnTop() override { commonMapUI.Redraw(); }
    void GameLoop() override;
    void OnPressBackKey() override;
    void UpdateAmbrelUserDB() override { baseMapUI.UpdateThumbnail(); }
    void OnWindowSizeChanged(int, int) override { baseMapUI.FitToScreen(); }

private:
    Routine OpenUI();
    Routine Arrive();
    Routine RefreshUI();
    GUILD_BATTLE_MAP_TYPE ChooseMap() const;
    void ReopenWorldMap();

    bool IsGuildMember();
    bool RefreshCheck();
    bool IsBlockGuildBattle();
    bool IsCalculate();

    // --- What is to be presented (GuildBattleMapCheck.cpp)

    Routine Check(bool isUIChange);
    Routine AwaitData(GUILD_BATTLE_MAP_TYPE map);
    Routine AwaitAnswer(GuildBattleData& guild) const;
    Routine TakeSeasonReward();
    bool PresentAttack(bool isUIChange);
    void Reapply(bool isUIChange, bool movesBases);
    void Hold();
    void Release();

    bool isStackWorldMap = false;  // It leads back there.
    bool isAniCheck = false;       // Something is presented, or waits for its data.
    RoutineHandle openEnumerator, aniRoutine;
};

}  // namespace gh
