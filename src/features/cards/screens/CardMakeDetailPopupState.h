#pragma once

#include <cstdint>
#include <set>
#include <vector>

#include "features/cards/CardMakePlan.h"
#include "features/cards/QFCardMakeInfo.h"
#include "ui/PopupState.h"

namespace gh {

struct ItemIconInfo;

struct CardMakeSlot {
    int32_t m_makerIndex = 0;
};

// One slot of the card maker. The player gives it equipment until it has the stats that it asks for, and lets it make a
// card; or a sealed card makes one at once.
class CardMakeDetailPopupState : public PopupWith<CardMakeSlot> {
public:
    static constexpr auto kId = SUB_GAME_STATE::CARD_MAKER_DETAIL_POPUP_STATE;

    CardMakeDetailPopupState();

    static void OnOpen(int32_t makerIndex);

    // After equipment has gone into the slot. The conditions that have grown light up.
    void Refresh(const std::vector<QFCardMakeInfo::CardMakeCondition>& before);

    void Start() override;
    void OnTop() override;
    void End() override;
    void UpdateItemDB_ChangeStatus(QFElementSO* item) override;

private:
    using Condition = QFCardMakeInfo::CardMakeCondition;
    using Piece = CardMakePlan::Piece;

    const QFCardMakeInfo* Slot() const;  // Or none.
    std::vector<Condition> Conditions() const;

    // --- What is shown

    void SetUI();
    void ShowCondition(const Condition& condition) const;
    void ShowButtons() const;
    void ShowPiece();

    // --- The equipment

    void CreateItemScrollList();
    void ForgetChoice();
    void ItemListBaseFilter(ItemIconInfo& entry);
    void OnItemSlot(ItemIconInfo& entry);
    void OnToggle(int32_t index);
    void OnSort();
    void OnLock() const;
    void OnPowerUp() const;

    // --- What the player asks for

    void OnSelect();
    void OnMake();
    void OnInstant();
    bool HasRoom() const;
    void Make(int32_t cardInstantRscId);

    CardMakePlan plan_;
    Piece shownPiece_;               // The last one that was chosen.
    std::set<int32_t> switchedOff_;  // Conditions for which no equipment is listed.
};

}  // namespace gh
