#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "engine/scene/Routine.h"
#include "features/parties/Party.h"
#include "ui/PopupState.h"

namespace gh {

class EventSecretDungeonInfo;
class PartyDeck;
class SecretDungeonInfo;
class UnitScrollList;
struct SecretAttack;

struct SecretPartyOpening {
    std::shared_ptr<SecretDungeonInfo> dungeonInfo;
};

// Chooses the party for a secret dungeon, and attacks with it. It edits a party of its own, because new lists replace
// the dungeon's record at any time; a party that has not attacked goes back there.
class SecretPartySelectPopupState : public PopupWith<SecretPartyOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SECRET_DUNGEON_PARTY_SELECT_POPUP_STATE;

    static void Open(std::shared_ptr<SecretDungeonInfo> dungeon);

    // Its dungeon is an event's, for which heroes and pets need no rest.
    bool IsZededDungeon() const { return Event() != nullptr; }

    void SetUIText() override;
    void Start() override;
    void OnTop() override;
    void OnPressBackKey() override;
    void End() override;

private:
    const EventSecretDungeonInfo* Event() const;  // Or none.
    PartyDeck& Deck() const;
    UnitScrollList& Heroes() const;
    Unit::AttributeType BossAttribute() const;
    std::span<const int32_t> MissionHeroes() const;
    int32_t TurnBonus() const;
    int32_t Cost() const;  // Energy. Always that of the first attack.

    void TakeFormerParty();
    void ShowMissionHeroes() const;
    void UpdateUncryptedBattleValue() const;
    void BuildHeroList();
    void UpdateList() const;
    void UpdateParty() const;
    void OnSortButton(int32_t sortType) const;
    void OnAutoSelectButton() const;
    void OnInitCooltimeButton();
    static void OnAddSlotButton();

    void SetUIEnable(bool isEnable);  // Locked from the tap on start until it is refused or the attack is over.
    void OnStartButton();
    void StartAction();
    bool TellsRefusal();
    SecretAttack ChosenAttack() const;
    Routine StartLoadingBattle();
    void KeepParty() const;

    Party party_;
    bool isUILocked_ = false, hasAttacked_ = false;
};

}  // namespace gh
