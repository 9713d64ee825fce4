#pragma once

#include <string>
#include <string_view>

#include "battle/loop/HeldBattleSpeed.h"
#include "battle/setup/BattleInfo.h"
#include "engine/scene/Routine.h"
#include "features/parties/PartySet.h"
#include "ui/PopupState.h"

namespace gh {

enum class DUNGEON_CATEGORY;
class PartyDeck;
class RecordView;
class UnitScrollList;
class User;
struct UnitIconInfo;

// The screen on which the player chooses a party and starts a battle. PartySelectMode says how the battles differ.
class PartySelectUIPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::PARTY_SELECT_UI_POPUP_STATE;
    using Type = PartySet::ServerParty::Type;
    using ClientParty = PartySet::ClientParty;
    using Repeat = BattleInfo::AutoRepeatPlayState;

    static inline int32_t selectedArenaSubTabIndex = 0;
    float PrevNormalScrollPosition = 0;        // Of the story's list of heroes.
    Repeat AutoRepeatPlayFlag = Repeat::None;  // As it was opened.
    bool IsAgainGame = false;

    // The stage has been made the current one. The second also slows a battle behind it to the normal speed.
    static void OpenPopup(std::string_view title, Type type, Repeat autoRepeat, bool isAgainGame,
                          ClientParty::WorldBossType bossDeck = ClientParty::WorldBossType::None,
                          ClientParty::ArenaType arenaDeck = ClientParty::ArenaType::None);
    static void OpenPopup(std::string_view title, DUNGEON_CATEGORY category, Repeat autoRepeat, bool isAgainGame,
                          BattleInfo::EventDungeonType = BattleInfo::EventDungeonType::None);
    static Type GetServerPartyType(DUNGEON_CATEGORY category);
    static int32_t GetClientPartyType(DUNGEON_CATEGORY category);

    void SetUIText() override;
    void Start() override;
    void OnTop() override;
    void OnPressBackKey() override;
    void End() override;
    void OnWindowSizeChanged(int, int) override { PlaceHeroList(); }
    void UpdatePartyDB() override;
    void UpdateFriendDB() override;
    void UpdateRankDB_UserInfo(int32_t, const std::vector<int64_t>&) override { UpdateRankDB_RankInfo(); }
    void UpdateRankDB_RankInfo() override;

    PartyDeck& Deck() const;
    UnitScrollList& Heroes() const;  // Beside it.

    void SetNeedRefreshUnitList() { m_bNeedRefreshUnitList = true; }
    void OnUnitSlotExtend();
    void OnAutomaticChangeSwitched();

    GameObject& StartButton() const { return Get(StartButtonPath()); }
    void OnStartButton();
    void SetUIEnable(bool enable);

    static bool IsbViewableAutoRepeatPlay();
    static bool IsbUseableAutoPlay();
    void SetUIAutoPlay();
    void StopAutoPlay();

private:
    static void EndRepeat() { BattleInfo::Instance().SetAutoRepeatPlay(Repeat::None); }
    static bool Is(DUNGEON_CATEGORY category);
    static bool IsAgainstPlayer();
    static std::string StartButtonPath();
    bool IsFriendlyMatch() const;

    void BuildPanels();
    void BuildStartButton();
    void ShowBossTries();
    void ShowCost() const;
    void InitPopup();
    void InitParty();
    void UpdatePopup();
    void SetControlIsEnabled(bool enabled);
    void SetEditable(bool editable);
    void OnBackButton();

    // --- The player's heroes (PartySelectHeroes.cpp)

    void BuildHeroList();
    void PlaceHeroList() const;
    void BuildSortControls();
    void UpdateList();
    void ClearFilter();
    void BuildHeroTaps();
    void MarkBanned(UnitIconInfo& entry) const;
    void ShowSortDirection();
    void OnSortButton_Normal();
    void OnSortButton(int32_t sortType);
    void OnAddSlotButton();

    // --- The friends' heroes (PartySelectHelpers.cpp)

    RecordView& Helpers() const;
    void BuildFriendSkillSwitch(const std::string& path);
    void UpdateFriendList();
    void MarkSelectedHelper();
    void OnFriendButton(const User& lender);

    // --- The start (PartySelectStart.cpp)

    static int32_t StageCost();
    static bool HasNoTriesLeft();
    static bool IsAtMythologyPointLimit();
    void StartIfOpen();
    void StartAction();
    bool IsBattleOpen() const;
    bool TryToPay(int32_t cost);
    void AskBeforeStart(const std::string& question, int32_t cost);
    void ShowCostAndStart(int32_t cost);
    void StartLoadingBattle();
    Routine LoadBattle();

    // --- Auto-repeat (PartySelectRepeat.cpp)

    static std::string WhyNoRepeat();
    void OnAutoPlayButton();
    void AutoPlayStart();
    void ShowRepeatedStart() const;

    // --- The arena's decks, and the opponent (PartySelectArena.cpp)

    void BuildArenaSubTabs();
    void SetSubTabButtonState() const;
    void EnableArenaSubTabs(bool enabled) const;
    void OnArenaSubTabButton(int32_t index);
    void UpdateArenaSubTab(int32_t index);
    void ShowOpponent() const;
    void SetEnermyPartyInfo(const User* opponent) const;

    // --- The automatic change of heroes (PartySelectAutomatic.cpp)

    void ComputeAutomaticChangeSlot();
    void UpdateAutomatic() const;
    static void OnAutomaticChangeSlot();

    std::string str_title;
    Type partyType = Type::NormalDungeon;
    ClientParty::WorldBossType partyBossType = ClientParty::WorldBossType::None;
    ClientParty::ArenaType partyArenaType = ClientParty::ArenaType::None;
    HeldBattleSpeed m_prevGameSpeed;
    bool m_bNeedRefreshUnitList = false;
    bool playsAtPointLimit_ = false;  // The player has agreed, for as long as the battle is repeated.
};

}  // namespace gh
