#pragma once

#include <cstdint>
#include <memory>

#include "ui/PopupState.h"

namespace gh {

class SecretDungeonInfo;

// The secret dungeons that are open to the player, and those that still pay. The caches' notices draw it, so whoever
// opens it asks for the lists.
class SecretDungeonUIPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SECRET_DUNGEON_UI_POPUP_STATE;
    using Dungeon = std::shared_ptr<SecretDungeonInfo>;
    enum class TAB_TYPE { CHALLENGE = 1, COMPLETED = 2 };

    // Chosen again by its id after each new list, also at the next opening.
    Dungeon selectedDungeon;
    static void Deselect();  // If it is open: the dungeon has changed.

    void Start() override;
    void GameLoop() override;
    void UpdateSecretDB_State() override;
    void UpdateSecretDB_ListDetail() override;
    void UpdateSecretDB_EventState() override { UpdateSecretDB_State(); }
    void UpdateSecretDB_EventDetail() override;
    void UpdateAmbrelUserDB() override { UpdateThumbnail(); }

protected:
    // --- The lists (SecretDungeonUIPopupState.cpp)

    void OnTabButton(TAB_TYPE tab);
    void UpdateTipText() const;
    void SetLeftListUI();
    void OnDungeonSelected(const Dungeon& dungeon);
    Dungeon ShownDungeon() const;  // In the list, or none.
    void SetRightUserListUI() const;
    void ShowBoss() const;
    void ShowButtons() const;
    void SetRestartCurrency() const;
    void UpdateThumbnail() const;
    void UpdateDungeonTimer() const;
    void UpdateDungeonOpenCooltimeTimer() const;
    void OnRefreshButton();

    // A dungeon that has changed by itself asks for its list, but no sooner than after half a minute.
    bool IsStale(const SecretDungeonInfo& dungeon) const;
    void RequestRefresh(const SecretDungeonInfo& dungeon);

    // --- What can be done about the chosen one (SecretDungeonActions.cpp)

    void BindActions();
    void OnRewardInfoButton() const;
    void OnRankInfoButton() const;
    void OnGoToPartyButton();
    void OnRewardButton();
    void OnRestartButton();
    void AskForLists(bool withEvents);

private:
    TAB_TYPE current_tab = TAB_TYPE::CHALLENGE;
    bool isRefreshButtonPressed = false;  // A moment ago.
    int64_t drawnAt_ = 0;                 // The list, on the server's clock.
    int64_t askedForList_ = 0, askedForEvents_ = 0;
};

}  // namespace gh
