#pragma once

#include "features/collection/CollectionManager.h"
#include "ui/PopupState.h"

namespace gh {

// The books of heroes and pets to collect, those of events, and the missions that ask for summoned heroes.
class UnitCollectPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_COLLECTION_POPUP_STATE;
    using Category = CollectionManager::COLLECTION_CATEGORY;

    static void OnOpen();
    static void RefreshIfOpen();  // After the server has told of the books.

    void Start() override;
    void GameLoop() override;
    void OnTop() override;
    void OnNoTop() override { SetInfifnityScroll(false); }

    Category CurrentTab() const { return currentTab; }
    void SetUI() const;
    void LoadingUI(bool active) const;  // In place of the list.

private:
    void OnTab(Category tab);
    void SetUnitCollectCount() const;
    void SetInfifnityScroll(bool active) const;
    void UpdateTimes() const;

    Category currentTab = Category::SUMMON;
};

}  // namespace gh
