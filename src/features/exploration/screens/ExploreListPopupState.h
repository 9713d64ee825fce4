#pragma once

#include <memory>
#include <span>
#include <vector>

#include "features/exploration/Expeditions.h"
#include "ui/PopupState.h"

namespace gh {

class ExploreDeck;
class QFUnitInstance;
class UnitScrollList;
struct UnitIconInfo;

// The areas to explore, beside the player's heroes. With an area chosen, a tap on a hero sends that hero there.
class ExploreListPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EXPLORE_LIST_POPUP_STATE;
    using Hero = std::shared_ptr<QFUnitInstance>;

    static void OpenPopup(std::span<const Hero> listedFirst);

    void Start() override;
    void OnTop() override { UpdateUnitList(); }  // The shop may have brought heroes.
    void GameLoop() override;
    void UpdateExploreDB() override { UpdateList(); }
    void UpdatePartyDB() override { UpdateList(); }
    void End() override;

    UnitScrollList& Heroes() const;
    Explore* CurrentItem() const;  // The chosen area, or none.
    Explore* FirstItem() const;
    GameObject* GetFirstItemCon() const;  // Its row.
    void OnClick_ListItem(Explore& area);
    void OnClick_Start(Explore& area);

private:
    void UpdateList();
    void UpdateUnitList();
    void ShowSpread();
    void UpdateRewardCount() const;
    void WarnOfIncompleteDecks() const;
    void SetSelected(Explore* area);

    const ExploreDeck* DeckToFill() const;
    void ExploreDefaultFilterUnitList(UnitIconInfo& entry) const;
    void ExploreDefaultTapDelegate(UnitIconInfo& entry);
    Routine AddExploreMemberRoutine(Hero hero);

    void OnClick_Stop(Explore& area);
    void OnClick_UnitBtn(Explore& area, int32_t position);
    void GoReward(Explore& area);
    void OnRewardAndStartButton();
    void StartAction();
    void OnSortButton(int sortType);

    std::vector<Hero> target_units;
    int m_sortType = 6;    // By level.
    bool isBusy_ = false;  // All chests are being opened.
};

}  // namespace gh
