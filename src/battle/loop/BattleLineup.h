#pragma once

#include "battle/loop/BattleMember.h"
#include "features/parties/Party.h"

namespace gh {

class BattleSquad;
class BattleSquadSlot;
class GameObject;

// Brings the squads on to the field and takes them off: the party, the models and bars, the entrance, the revival.
class BattleLineup : public BattleMember {
public:
    using BattleMember::BattleMember;

    // --- The party
    Party& BattleParty() { return *battleParty; }
    void SetBattleParty(const Party& party);       // Takes over its heroes, its friend and its pet.
    static Party* StoredParty(int32_t waveIndex);  // The player's for this kind of battle, or none.
    void Apply_CurParty_To_BattleParty();

    // --- Setting up
    void LayOutCamps();
    Ref<GameObject> heroCampObject, enermyCampObject;

    void SeatHeroes(bool bStart);  // Fills their squad from the party, and hands it to the scheduler.
    void SetHeroBattleSquad();
    void SetEnemyBattleSquad();
    void BringInEnemies();  // Those of the current wave.

    // --- Coming and going
    void SummonSquad(BattleSquad& squad);
    void ReturnSquad(BattleSquad& squad);
    void ClearDiedEnemySlot();
    void ReleaseSquads();  // With their models.

    // --- After a continue
    void SetHeroRebirth();
    void SetEnemyRebirth();

private:
    void DressEnemy(BattleSquadSlot& slot);
    void SetPetBuffOpponentSquad();
    void SetPetBuffEffect();
    void AnnounceBoss(BattleSquadSlot& slot);

    Party ownParty_;
    Party* battleParty = &ownParty_;  // A world raid fights with the stored party itself.
};

}  // namespace gh
