#pragma once

#include <cstdint>

#include "cheat/CheatKind.h"
#include "cheat/EnemyStage.h"
#include "features/heroes/UnitIconInfo.h"
#include "ui/PopupState.h"

namespace gh {

class EnemyDeck;
class PartyDeck;

// Where a developer puts enemies together, wave by wave, and fights them without the server. Its three screens differ
// by a row of the .cpp file: any enemies in up to five waves, copies of the player's heroes, and four waves as in a
// raid.
class CheatBattlePopupState : public PopupState {
public:
    void Start() override;
    void End() override;

private:
    EnemyStage& LineUp() const;
    EnemyStage::EnemyWave* ShownWave() const;  // None while the own party is shown.
    PartyDeck& Party() const;
    EnemyDeck& Enemies() const;

    void Show(size_t tab);
    void SetUI();
    void ShowHeroes();
    void ShowKinds();
    void OnHero(UnitIconInfo& entry);
    void MarkHero(UnitIconInfo& entry) const;
    void OnKind(const CheatKind& kind);
    void OnLevel(const CheatKind& kind, int32_t steps);
    void OnStart();

    size_t tab_ = 0;  // The own party, and from 1 the waves.
    CheatKind::Type kinds_ = CheatKind::Type::ENEMY;
};

}  // namespace gh
