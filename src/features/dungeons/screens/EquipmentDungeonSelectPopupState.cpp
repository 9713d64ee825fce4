/*
 * Offers the two equipment dungeons, each with its own points and limit. UpdateAsset writes the
 * points and switches each button between its two looks whenever the popup comes to the top. The
 * normal branch goes through FeatureScreen, while the special one checks the points here, pushes
 * its screen and then fetches the progress if DungeonDB does not have it yet.
 */
#include "features/dungeons/screens/EquipmentDungeonSelectPopupState.h"

#include "app/Game.h"
#include "data/schema/DungeonRows.h"
#include "features/dungeons/requests/FarmingStateRequests.h"
#include "features/dungeons/screens/EquipmentDungeonSpecialPopupState.h"
#include "features/stages/FeatureScreen.h"
#include "lobby/GameUIResourceBar.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {

namespace {
const PopupClass<EquipmentDungeonSelectPopupState> registered("Popup_EquipDungeonSelect");
}

void EquipmentDungeonSelectPopupState::Start() {
    bars = {.points = {GameUI::SetVisibleFarmingPUI}};
    BindTap("CloseButton", [this] { Close(/*immediately=*/false); });
    // Both looks get the same handler, so a tap on the special Button_Off still reaches the check
    // that explains the refusal.
    for (const std::string_view look : {"Button_On", "Button_Off"}) {
        BindTap(Format("DungeonList/EquipDungeonListItem1/04Button/{0}", look), OnNormalButton);
        BindTap(Format("DungeonList/EquipDungeonListItem2/04Button/{0}", look), OnSpecialButton);
    }
}

void EquipmentDungeonSelectPopupState::UpdateAsset() const {
    const UserStat& stat = UserStat::MyStat();
    const std::tuple<int, int32_t, int32_t> branches[] = {
        {1, stat.FarmingP(), UserStat::FarmingPDefaultLimit()},
        {2, stat.MythorogyEfarmingP(), UserStat::MythologyEfarmingPLimit()}};
    // With 0 of 5 points the text is "0/5" and Button_Off shows; from 1 point on it is Button_On.
    for (const auto& [number, points, limit] : branches) {
        SetText(Format("Energy/EnergyGroup{0}/Text_Energy", number), Format("{0}/{1}", points, limit));
        const std::string button = Format("DungeonList/EquipDungeonListItem{0}/04Button", number);
        SetActive(button + "/Button_On", points > 0);
        SetActive(button + "/Button_Off", points < 1);
    }
}

void EquipmentDungeonSelectPopupState::OnNormalButton() {
    FeatureScreen::Of(DUNGEON_CATEGORY::EQUIPMENT).Open();
}

// The reply tells the open screen by itself.
void EquipmentDungeonSelectPopupState::OnSpecialButton() {
    if (UserStat::MyStat().MythorogyEfarmingP() < 1)
        return GameUI::ToastPopupMessegeWithTextID("EquipmentDungeonPopupState_NotEnter");
    auto& screen = Game::Push<EquipmentDungeonSpecialPopupState>();
    // Known progress fills the new screen at once. Otherwise it stays empty until the reply
    // arrives.
    if (DungeonDB::Instance().IsbExist(DungeonDB::SubDB::MythologyEquipment)) return screen.RefreshList();
    QFNetwork::RequestPacket<QFReqFarmingMythologyEquipmentState>()->delSuccessCallback = [](QFNetResult& result) {
        // A failed request would leave a screen without floors on top, so it is taken away again.
        if (!result.isSucces) Game::PopSubGameState(EquipmentDungeonSpecialPopupState::kId, true);
    };
}

}  // namespace gh
