#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "features/pets/QFPetFileInfo.h"
#include "ui/PopupState.h"

namespace gh {

class PartyDeck;
class PetPartyController;
class QFPetInstance;

struct PetPartySelectOpening {
    std::vector<Ref<PartyDeck>> partyDecks;  // By their kind.
    bool isForGuild = false;
    std::function<void(int64_t petId)> m_closeCallback;
};

// Chooses the pet of one party, or those of a guild battle's parties, among which no pet serves twice. It edits the
// decks; saving them is their screen's business.
class PetPartySelectPopupState : public PopupWith<PetPartySelectOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::PET_PARTY_SELECT_POPUP_STATE;
    using PET_PARTY_SORT = QFPetFileInfo::PET_PARTY_SORT;
    using CloseCallback = std::function<void(int64_t petId)>;

    enum class BATTLE_TYPE { PET_3VS3, PET_4VS4, PET_5VS5, MAX };

    static void OnOpen(PartyDeck& deck, CloseCallback onClose);
    static void OnOpen(std::vector<Ref<PartyDeck>> decks, BATTLE_TYPE shown);  // The decks by their kind.

    int64_t GetCurrentPetId() const { return m_currentPetId; }  // The highlighted one, or 0.
    void SetCurrentPetId(int64_t petId);
    std::optional<std::string> NameOfPartyWith(int64_t petId) const;

    void Start() override;
    void OnTop() override { SetUI(); }
    void End() override;

private:
    PartyDeck* ShownDeck() const;
    int64_t ShownPetId() const;
    std::shared_ptr<QFPetInstance> HighlightedPet() const;
    PetPartyController& Controller() const;

    void BuildSortMenu();
    void BuildTabs();
    void ShowParty();
    void SetUI();
    void SetRelationUnitIcon(const QFPetInstance* pet) const;
    void UpdateTabBtn() const;
    void UpdateSetBtn() const;

    void OnTab(BATTLE_TYPE kind);
    void OnSort(PET_PARTY_SORT sort);
    void OnSelect();
    void OnCancel();
    void Announce(std::string key, size_t deckIndex, const QFPetInstance& pet) const;
    void OnClose() { Close(); }

    BATTLE_TYPE currentBattleType = BATTLE_TYPE::PET_3VS3;
    int64_t m_currentPetId = 0;
};

}  // namespace gh
