/*
 * Brings the player back from a battle to the screens that belong to its dungeon, chosen by the
 * category of BattleInfo::CurrentDungeon. Reopen first looks in kFloorScreens, whose dungeons
 * share one pattern of map button and data request, and then in a switch for categories with a way
 * of their own. Many of these ways push the world map and select the category's button, with a
 * direct route for when there is no button. Awaited requests hold Reopen back, so a wished-for
 * hero pub is pushed after them.
 */
#include "lobby/BattleReturn.h"

#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "features/arena/GameUIArena.h"
#include "features/dungeons/requests/FarmingStateRequests.h"
#include "features/dungeons/screens/EventDungeonPopupState.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/parties/PartyDB.h"
#include "features/social/QFSocial.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/FeatureScreen.h"
#include "features/stages/StoryPlace.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/stages/screens/buttons/UIGuildWarDungeon.h"
#include "features/worldboss/screens/BossRaidUIPopupState.h"
#include "features/worldboss/screens/WorldBossDungeonSelectPopupState.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/screens/WorldRaidUIPopupState.h"
#include "lobby/VillageRules.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

void SelectOnMap(const GameObject* button) {
    // A category without a button on the map gives null, which is passed over here so that callers
    // need not check.
    if (button) button->Get<UIDungeon>("").Select();
}

// Answers the category's button, or none.
GameObject* OpenMapAt(DUNGEON_CATEGORY category) {
    // The map is pushed even if no button turns up, so the player at least lands on it.
    auto& map = Game::Push<WorldMapUIPopupState>();
    GameObject* button = UIDungeon::GetGameObject(category, 0);
    if (button) map.MovePositionDungeon(button->GetComponent<UIDungeon>(), false);
    return button;
}

bool SelectCategory(DUNGEON_CATEGORY category) {
    // The answer tells whether there was a button to select, so that a caller can open the screen
    // another way if not.
    const GameObject* button = OpenMapAt(category);
    SelectOnMap(button);
    return button != nullptr;
}

// --- The tower and the farming dungeons

using Place = DUNGEON_CATEGORY;

// isOpenedByButton says that selecting the map button is enough to open the screen. The value of
// ask counts only when ReopenFloors has to open it itself.
struct FloorScreen {
    Place category;
    FeatureScreen::Ask ask;
    bool isOpenedByButton;
};

constexpr FloorScreen kFloorScreens[] = {
    {Place::TOWER_OF_TREASURE, FeatureScreen::Ask::WhenStale, true},
    {Place::EQUIPMENT, FeatureScreen::Ask::WhenMissing, false},
    {Place::JEWEL, FeatureScreen::Ask::WhenMissing, true},
    {Place::PET, FeatureScreen::Ask::WhenStale, true},
    {Place::RUNE, FeatureScreen::Ask::Always, true},
    {Place::ADVANCE, FeatureScreen::Ask::WhenMissing, false},
};

Routine ReopenFloors(FloorScreen screen) {
    // JEWEL with its button found needs nothing more. Without the button it is opened here, as
    // EQUIPMENT is in either case. When Open answers no request, there is nothing to wait for.
    if (!SelectCategory(screen.category) || !screen.isOpenedByButton) {
        if (const auto request = FeatureScreen::Of(screen.category).Open(screen.ask)) co_await request->Finished();
    }
}

// It has no button of its own, and its cache tells it of the reply.
Routine ReopenMythologyDungeon() {
    constexpr auto kPopup = Game::EQUIPMENT_DUNGEUN_SPECIAL_POPUP_STATE;
    SelectCategory(Place::EQUIPMENT);
    Game::PushSubGameState(kPopup);
    // With the data already cached no reply will come, so the popup is told to update by hand.
    // Otherwise it is already up when the reply arrives, and is popped again if the request fails.
    if (DungeonDB::Instance().IsbExist(DungeonDB::SubDB::MythologyEquipment)) {
        Game::GetSubGSO(kPopup)->UpdateDungeonDB_MythologyEquipment();
    } else {
        const auto request = QFNetwork::RequestPacket<QFReqFarmingMythologyEquipmentState>();
        co_await request->Finished();
        if (!request->isSucces) Game::PopSubGameState(kPopup, true);
    }
}

Routine ReopenEventDungeon() {
    SelectCategory(Place::EVENT);
    // The popup goes up only after the request, if there is one, has finished.
    if (const auto request = FeatureScreen::Of(Place::EVENT).Open()) co_await request->Finished();
    Game::Push<EventDungeonPopupState>();
}

// --- The others

void ReopenStory(int32_t dungeonId, const ShortCuts& wishes) {
    // The wish for the village wins over the one for the secret dungeon: no map is opened at all.
    if (wishes.isVillageShortCut) return;
    Game::PushSubGameState(Game::WORLD_MAP_UI_POPUP_STATE);
    SelectOnMap(wishes.isSecretDungeonShortCut
                    ? UIDungeon::GetGameObject(Place::SECRET, 0)
                    : UIDungeon::GetGameObject(Place::NORMAL, StoryPlace::Of(dungeonId).Index()));
}

void ReopenArena() {
    // Selecting the button is enough where there is one; the direct call is only the way round a
    // missing button.
    if (!SelectCategory(Place::PVP)) GameUI::OpenArenaOrTellDeadline();
}

void SendDispatchedHeroesHome() {
    using enum PartySet::ServerParty::Type;
    for (const auto type : {GuildBattle_Attack1, GuildBattle_Attack2, GuildBattle_Attack3})
        PartyDB::Instance().partySet.GetPartyByPartyType(type).ExcludeGuildDispatchUnit();
}

void ReopenGuildBattle() {
    // The button is only fetched here and selected further down, so that its asset key and the
    // battle data are renewed before the selection acts on them.
    const GameObject* button = OpenMapAt(Place::GUILD);
    if (button) button->Get<UIGuildWarDungeon>("").UpdateAssetKey();
    GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    // For a guild member only the two sides' data is reset, and the rest of the battle data, such
    // as guild_virtual_battle, is not touched here. Without a guild all of it is initialised.
    if (VillageRules::IsInGuild()) {
        battle.guild_enemy_info.InitData();
        battle.guild_my_info.InitData();
    } else {
        battle.Init();
    }
    if (button) return SelectOnMap(button);
    // From here on there is no map button. A player without a guild is offered the guild screen,
    // and a member goes straight to the battle map after the stage info has been unset.
    if (!VillageRules::IsInGuild()) return UIGuildWarDungeon::OfferGuildScreen();
    BattleInfo::UnsetStageInfo();
    GuildBattleMapUIPopupState::Open();
}

void ReopenGuildPractice() {
    using enum GuildVirtualBattleData::GUILD_VIRTUAL_BATTLE_TYPE;
    // The type is copied first, because ReopenGuildBattle can reinitialise the very data it is
    // read from, and the second test still needs the old value.
    const auto from = GuildDataManager::guildBattleInfo().guild_virtual_battle.virtualBattleType;
    if (from == GUILD_BATTLE_MAP) ReopenGuildBattle();
    if (from == GUILD_POPUP && VillageRules::IsInGuild()) Game::PushSubGameState(Game::GUILD_UI_POPUP_STATE);
}

void ReopenFriendlyMatch() {
    // This is a reference, so the None written at the end lands in QFSocial itself. It is written
    // only on the way back to a friend; the guild's way leaves the value as it is.
    QFSocial::FriendType& opponent = QFSocial::Instance().friendly_match_available;
    if (opponent != QFSocial::FriendType::Friend) return Game::PushSubGameState(Game::GUILD_UI_POPUP_STATE);
    Game::PushSubGameState(Game::SOCIAL_POPUP_STATE);
    opponent = QFSocial::FriendType::None;
}

void ReopenWorldRaid() {
    const WorldRaidManager& raid = Game::worldRaidManager();
    // Both conditions must hold: once the league is over, or for a player who has not joined, the
    // way leads to the boss selection instead.
    if (raid.worldRaidTimeDB.State() == WorldRaidTimeDB::WORLD_RAID_STATE::IN_LEAGUE && raid.worldRaidUserInfo.IsJoin())
        return WorldRaidUIPopupState::OnOpen();
    WorldBossDungeonSelectPopupState::OnOpen();
}

}  // namespace

Routine BattleReturn::Reopen(ShortCuts wishes) {
    const Dungeon* dungeon = BattleInfo::CurrentDungeon;
    // Without a current dungeon nothing is opened, not even a wished-for hero pub.
    if (!dungeon) co_return;
    const Place category = dungeon->DungeonCategory();
    // The categories in this table have no case in the switch below and end in its default, so no
    // screen is opened twice.
    for (const FloorScreen& screen : kFloorScreens) {
        if (screen.category == category) co_await ReopenFloors(screen);
    }
    switch (category) {
        case Place::NORMAL: ReopenStory(dungeon->dungeon_id, wishes); break;
        case Place::PVP: ReopenArena(); break;
        // This runs as a routine of its own and is not awaited, so Reopen goes on at once.
        case Place::WORLD_BOSS: Game::Instance()->StartRoutine(BossRaidUIPopupState::CreateCoroutine()); break;
        case Place::GUILD:
            SendDispatchedHeroesHome();
            ReopenGuildBattle();
            break;
        case Place::VIRTUAL_PVP: ReopenFriendlyMatch(); break;
        case Place::VIRTUAL_GUILD: ReopenGuildPractice(); break;
        case Place::GOD_EQUIPMENT: co_await ReopenMythologyDungeon(); break;
        case Place::EVENT: co_await ReopenEventDungeon(); break;
        case Place::WORLD_RAID: ReopenWorldRaid(); break;
        default: break;
    }
    if (wishes.isHeroPubShortCut) Game::PushSubGameState(Game::HERO_PUB_UI_POPUP_STATE);
}

}  // namespace gh
