/*
 * Asks the server to dress a hero and, when the reply comes, updates that hero and whatever shows
 * it. The reply is parsed into the player's hero first, and the open screens, the village and the
 * guild follow, since they are to show the new costume.
 */
#include "features/costumes/requests/QFReqCostumeWear.h"

#include "app/Game.h"
#include "features/costumes/screens/CostumeTapPanel.h"
#include "features/costumes/screens/HeroCostumePopupState.h"
#include "features/guild/GuildDataManager.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "lobby/VillageUnitManager.h"
#include "net/replies/Heroes.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"

namespace gh {

namespace {

// Redraws only what is open. The costume tab needs nothing more, so it returns at once; the
// managing tab also has the hall's list updated, and the costume popup is redrawn if it is
// stacked.
void ShowCostumeInHall() {
    if (!Game::IsStackedSubGameState(HeroPubUIPopupState::kId)) return;
    auto& hall = Game::Popup<HeroPubUIPopupState>();
    AbstractTabPanel* tab = hall.CurrentTabPanel();
    if (dynamic_cast<CostumeTapPanel*>(tab)) return tab->update();
    if (dynamic_cast<HeroManageTabPanel*>(tab)) {
        tab->update();
        hall.UpdateList();
    }
    if (Game::IsStackedSubGameState(HeroCostumePopupState::kId)) Game::Popup<HeroCostumePopupState>().SetUI();
}

// The village actors are loaded again only if the hero is among them. The guild's data is
// requested anew only for the hero who represents the player, and only if the player's guild state
// is not NONE.
void ShowCostumeInVillageAndGuild(int64_t unitId) {
    if (PlayerInfo::villageUnit.IsInVillageUnit(unitId))
        VillageUnitManager::LoadVillageUnitActors(PlayerInfo::villageUnit);
    MyGuildInfo& guild = GuildDataManager::myGuildInfo();
    if (UnitManager::IsRepresentUnit(unitId) && guild.userInfo.JoinState() != GuildState::GUILD_JOIN_STATE::NONE)
        guild.GuildPacketData.RequestPacket();
}

}  // namespace

void QFReqCostumeWear::MakePacket(JSONObject& json, int64_t unitId, int64_t costumeId) {
    json.AddField("unit_id", unitId);
    json.AddField("costume_id", costumeId);
}

void QFReqCostumeWear::ReceivePacket(JSONRef json, QFNetResult&) {
    const JSONRef record = json["unit_info"];
    const int64_t unitId = record["unit_id"].Int64();
    // A reply without a valid hero id changes no hero, but the hall is still redrawn below.
    if (auto hero = UnitManager::GetUnit(unitId, UserStat::MyStat().Userid); hero && unitId > 0)
        CommonPacket::ParserSub__unit_instance(record, hero, CommonPacket::GearSources::OfPlayer());

    ShowCostumeInHall();
    if (unitId > 0 && Game::GameState == Game::PLAY_STATE) ShowCostumeInVillageAndGuild(unitId);
}

}  // namespace gh
