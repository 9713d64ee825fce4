#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/setup/BattleInfo.h"
#include "engine/scene/Routine.h"
#include "features/parties/PartySet.h"
#include "features/parties/SimplePartySlot.h"
#include "ui/PopupState.h"

namespace gh {

class EnemyWaves;
class PartyDeck;
class QFUnitInstance;
class UnitScrollList;
struct BattlePrice;
struct UnitIconInfo;

// The party screen of a mode beside the story: the party, the player's heroes, the enemies, and the start. Its template
// begins with the style .mode-party. A mode derives from it, and says how it differs:
//
//     void SkyPartySelectPopupState::StartAction() {
//         if (!IsPartyValid() || !TryToPay(cost) || !TryToRepeat()) return SetUIEnable(true);
//         ShowCostAndStart(cost);
//     }
//
// The stage and its floor stand in BattleInfo before it opens.
class DungeonPartySelectPopupState : public PopupState {
public:
    using Hero = std::shared_ptr<QFUnitInstance>;
    using Type = PartySet::ServerParty::Type;
    using Repeat = BattleInfo::AutoRepeatPlayState;

    void Start() override;
    void OnTop() override { SetUI(); }
    void OnPressBackKey() override;
    void End() override;
    void UpdatePartyDB() override { SetUI(); }

    PartyDeck& Deck() const;
    virtual void SetUI();           // Draws all that depends on the party.
    void SetUIEnable(bool enable);  // Locked from the tap on start until it is refused or the battle loads.
    void StopAutoPlay();

protected:
    // --- What a mode says of itself

    std::string_view clickSound = kChoose;

    virtual Type PartyType() const = 0;
    virtual GAME_STATE StartState() const = 0;
    virtual const BattlePrice& Price() const = 0;
    virtual void StartAction() = 0;  // Ends in ShowCostAndStart, or unlocks the screen.

    virtual std::vector<Hero> ListedHeroes() const;                    // All of the player's.
    virtual bool Admits(const QFUnitInstance&) const { return true; }  // Tells the player why not.
    virtual void Mark(UnitIconInfo&) const {}
    virtual std::vector<SimplePartySlot> EnemiesOf(int32_t waveId) const;
    virtual size_t ShownWaves() const;  // All of the stage's.

    virtual bool OffersRepeat() const { return true; }      // Otherwise the plain start button shows.
    virtual bool IsRepeatUnlocked() const { return true; }  // Tells the player when it is not.
    virtual void BeforeRepeat() {}                          // For a party that is picked anew for each battle of a run.

    virtual Routine BeforeBattle();  // Between the saving of the party and the payment.
    virtual void OnClose();          // Saves the party.

    // --- For its own rules

    bool IsLocked() const { return isUILocked; }
    EnemyWaves& Enemies() const;
    UnitScrollList& Heroes() const;
    static void EndRepeat() { BattleInfo::Instance().SetAutoRepeatPlay(Repeat::None); }

    void ShowCost(int32_t cost) const;  // On the start button.

    // These tell the player what is missing.
    bool IsPartyValid() const;
    bool TryToPay(int32_t cost) const;  // Takes nothing yet.
    bool TryToRepeat() const;           // Takes the point of a repeated battle.
    void ShowCostAndStart(int32_t cost);

private:
    void BuildEnemies();
    void BuildHeroes();
    void BuildStart();
    std::string StartButton() const;
    void TryToStart();
    void StartRepeated();
    void OnAutoPlayButton();
    Routine StartBattle();

    bool isUILocked = false;
};

}  // namespace gh
