#pragma once

#include <cstdint>
#include <functional>

#include "cheat/EnemyStage.h"
#include "ui/ScreenPart.h"

namespace gh {

struct DragInfo;

// Edits a wave of enemies on its nine places: a tap takes an enemy out, and one that is dragged to another place
// changes with whoever stands there.
//
//     Enemies   use=Prefabs/Cheat/EnemyDeck
class EnemyDeck : public ScreenComponent<> {
public:
    using EnemyWave = EnemyStage::EnemyWave;
    using EnemySlot = EnemyStage::EnemySlot;

    static EnemyDeck* Instance() { return GameObject::FindComponentInScenes<EnemyDeck>(); }

    // The wave stays its caller's. UpdateParty draws it.
    void SetWave(EnemyWave* wave) { m_editWave = wave; }
    void SetDelSelectPosition(std::function<void()> emptied) { m_tapDelegate = std::move(emptied); }
    void UpdateParty();

    // Index 0 cannot be asked for: it takes the first free place, as -1 does. A full wave says so.
    void IncludeMember(int32_t rscId, int32_t level, int32_t index = -1);
    void IncludeMember(const QFUnitInstance& hero);  // As he is.
    void ExcludeMember(EnemySlot* slot);

    EnemySlot* GetPartySlotByIndex(int32_t index) const;
    EnemySlot* GetAvailableSlot() const;
    EnemySlot* GetAvailableSlotByIndex(int32_t index) const;
    int32_t EditPartyMemberCount() const { return m_editWave ? m_editWave->MemberCount() : 0; }
    bool CheckVaildParty() const;  // Tells the developer when nobody is there.

    void Awake() override;
    void OnDestroy() override;

private:
    static constexpr int32_t kSlots = 9;

    static std::string PlaceOf(int32_t index);
    bool IsFull() const { return EditPartyMemberCount() >= EnemyWave::kMostEnemies; }
    void DrawSlot(int32_t index);
    void Place(EnemySlot* slot, const std::function<void(EnemySlot&)>& fill);
    void OnPartySlot(int32_t index);
    void OnDragAndDrop(DragInfo& drag);

    EnemyWave* m_editWave = nullptr;
    std::function<void()> m_tapDelegate;
};

}  // namespace gh
