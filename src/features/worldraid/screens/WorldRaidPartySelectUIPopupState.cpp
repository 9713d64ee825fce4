#include "features/worldraid/screens/WorldRaidPartySelectUIPopupState.h"

#include <algorithm>
#include <set>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "core/UtilTimeText.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RaidRows.h"
#include "engine/animation/Animation.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/requests/QFReqPartyList.h"
#include "features/parties/screens/EnemyWaves.h"
#include "features/parties/screens/PartySelectMode.h"
#include "features/stages/DungeonDB.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/requests/RaidUserRequests.h"
#include "net/AskAgain.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {

namespace {

const PopupClass<WorldRaidPartySelectUIPopupState> registered("WorldRaid/Popup_WorldRaidPartySelectUI", kFullScreen);

constexpr BattlePrice kRaidTry{.type = CostEnergy::ENERGY_TYPE::WORLD_RAID_COUNT};

constexpr std::string_view kNotice = "PartySelectUI/04MissionNotice", kMissions = "PartySelectUI/05MissionInfo";

const GhRSCProtoBuff::WorldRaidMissionInfo* RaidMission(int32_t id) {
    return Game::RSC().world_raid_mission_info->tDic.Find(id);
}

}  // namespace

void WorldRaidPartySelectUIPopupState::OnOpen() {
    Dungeon& raid = *DungeonDB::Instance().dungeonSet.DungeonsOf(DUNGEON_CATEGORY::WORLD_RAID).front();
    BattleInfo::Instance().SetStageInfo(&raid.list.front());
    Game::PushSubGameState(kId);
}

GAME_STATE WorldRaidPartySelectUIPopupState::StartState() const {
    return Game::WORLD_RAID_BATTLE_START_STATE;
}

const BattlePrice& WorldRaidPartySelectUIPopupState::Price() const {
    return kRaidTry;
}

std::vector<SimplePartySlot> WorldRaidPartySelectUIPopupState::EnemiesOf(int32_t waveId) const {
    return Game::worldRaidManager().worldRaidDungeonInfo.EnemyInfo[waveId];
}

// --- Opening

void WorldRaidPartySelectUIPopupState::SetUIText() {
    const Dungeon* dungeon = BattleInfo::CurrentDungeon;
    SetText("PartySelectUI/02Party/Dungeon_Name/TitleText",
            Format("{0} {1}", dungeon ? dungeon->field_name : "", Battle::CurrentStage().field_name));
}

void WorldRaidPartySelectUIPopupState::Start() {
    DungeonPartySelectPopupState::Start();
    GameUI::ToastPopupMessege(LocalizedText::Get("WorldRaidPartySelectUIPopupState_NoticeGodUnitParty",
                                                 Deck().CurrentEditParty()->GetMaxGodUnit()));
    Deck().SetDelMovePosition([this] { SetMissionState(); });
    Enemies().BindTabs("02TapMenu");
    Enemies().mayTurn = [this] { return MayAct(); };
    BindTap(
        "PartySelectUI/02Party/MissionInfo",
        [this] {
            if (!IsLocked() && MayAct()) SetRewardInfo();
        },
        kChoose);
    if (PartyDB::Instance().IsbNeedUpdate(PartyDB::SubDB::Base) && !QFNetwork::IsExistPacketQueue<QFReqPartyList>())
        QFNetwork::RequestPacketByUnLock<QFReqPartyList>();
    Observe(PartyDB::Instance());
}

// --- While it is open

bool WorldRaidPartySelectUIPopupState::MayAct() const {
    return !Game::worldRaidManager().CheckLeagueEnd();
}

// A new day brings new battles. A server that is late with them is asked once a minute. The next raid has its own way
// in.
void WorldRaidPartySelectUIPopupState::GameLoop() {
    SetStartUI();
    if (IsLocked() || !MayAct() || !Game::worldRaidManager().worldRaidTimeDB.IsRefreshTime()) return;
    AskAgain::IfPassed<QFReqRaidUserState>(0);
}

void WorldRaidPartySelectUIPopupState::SetUI() {
    DungeonPartySelectPopupState::SetUI();
    SetStartUI();
    SetMissionState();
    SetActive(kMissions, false);
}

void WorldRaidPartySelectUIPopupState::SetStartUI() const {
    const WorldRaidUserInfo& me = Game::worldRaidManager().worldRaidUserInfo;
    SetText("PartySelectUI/Start_Default_Button/Text/Text_Chance",
            Format("{0}/{1}", me.BattlCount(), me.raid_battle_count_max_today));
    CloseFor("PartySelectUI/Start_Default_Button", WhyNoBattle());
}

// --- The missions

bool WorldRaidPartySelectUIPopupState::CanFulfil(int32_t wave, int32_t mission) const {
    using enum WorldRaidMissionInfo::MISSION_TYPE;
    constexpr size_t kWantedAttributes = 5;
    switch (WorldRaidMissionInfo::MISSION_TYPE{mission}) {
        case NOT_DIE_HERO:
        case NOT_REBIRTH_HERO:
        case UNDER_25_TURN:
        case NOT_DAMAGED_ONE: return true;
        case FIVE_ATTRIBUTE: {
            std::set<int32_t> attributes;
            for (const Hero& hero : Deck().GetUnitList()) {
                if (hero && hero->RSC()) attributes.insert(hero->RSC()->attribute);
            }
            return attributes.size() >= kWantedAttributes;
        }
        case NOT_SAME_POS: {
            const std::vector<SimplePartySlot> enemies = EnemiesOf(wave);
            return !enemies.empty() && std::ranges::none_of(enemies, [this](const SimplePartySlot& enemy) {
                return Deck().IsUnitByPosition(enemy.unit_position);
            });
        }
    }
    return false;
}

// Names the first mission that is still to be done and that this party can fulfil.
void WorldRaidPartySelectUIPopupState::SetMissionState() const {
    const WorldRaidManager& raid = Game::worldRaidManager();
    const GhRSCProtoBuff::WorldRaidMissionInfo* named = nullptr;
    for (const auto& mission : raid.worldRaidDungeonInfo.MissionStateServer) {
        const bool isDone = raid.worldRaidUserInfo.MissionState.ContainsKey(mission.Key);
        if (!named && !isDone && CanFulfil(mission.Key, mission.Value)) named = RaidMission(mission.Value);
    }
    const bool isNamed = named && Deck().EditPartyMemberCount() > 0;
    SetActive(kNotice, isNamed);
    SetActive("PartySelectUI/NoMission", !isNamed);
    if (!isNamed) return;
    SetText(Format("{0}/Text", kNotice), named->field_name);
    Get<Animation>(kNotice).Play();
}

void WorldRaidPartySelectUIPopupState::SetRewardInfo() const {
    const WorldRaidManager& raid = Game::worldRaidManager();
    const auto& missions = raid.worldRaidDungeonInfo.MissionStateServer;
    SetActive(kMissions, true);
    auto mission = missions.begin();
    const auto nextKnown = [&] {
        while (mission != missions.end() && !RaidMission(mission->Value)) ++mission;
        return mission != missions.end();
    };
    for (GameObject* place : Get(Format("{0}/Missions", kMissions)).Children()) {
        const bool isUsed = nextKnown();
        place->SetActive(isUsed);
        if (!isUsed) continue;
        const auto* reward = RaidMission(mission->Value);
        const int32_t wave = (mission++)->Key;
        const bool isDone = raid.worldRaidUserInfo.MissionState.ContainsKey(wave);
        const ObjectPart row(*place);
        row.SetText("Info_TEXT", Format("{0}: {1}", LocalizedText::Get(Format("WorldRaidMissioWave_{0}", wave)),
                                        reward->field_name));
        row.SetActive("Check_icon", isDone);
        row.SetActive("Info_TEXT/Underline", isDone);
        row.Get<Sprite>("Info_TEXT/Underline").SetSize({row.Get<SpriteText>("Info_TEXT").ShownWidth(), 3});
        row.SetActive("Reward", !isDone);
        row.Get<CurrencyText>("Reward").SetGain(QFGoodsType::Type{reward->reward_type}, reward->reward_qty);
    }
}

// --- The start

std::string WorldRaidPartySelectUIPopupState::WhyNoBattle() {
    const WorldRaidManager& raid = Game::worldRaidManager();
    constexpr int32_t kDaysWithANextOne = 6;
    const WorldRaidUserInfo& me = raid.worldRaidUserInfo;
    if (me.BattlCount() > 0) return "";
    if (me.RemainBossCount() <= 0 || me.raid_week_today > kDaysWithANextOne)
        return LocalizedText::Get("WorldRaidPartySelectUIPopupState_NoBattleCount");
    return LocalizedText::Get("WorldRaidPartySelectUIPopupState_NoBattleCountTimeInfo",
                              Util::TimeStampToFullyTimeString(raid.worldRaidTimeDB.NextInitRemainTime()));
}

void WorldRaidPartySelectUIPopupState::StartAction() {
    if (!MayAct()) return;
    SetActive(kMissions, false);
    if (!IsPartyValid()) return SetUIEnable(true);
    ShowCostAndStart(1);
}

// --- Closing

void WorldRaidPartySelectUIPopupState::OnClose() {
    if (IsLocked()) return;
    EndRepeat();
    DungeonPartySelectPopupState::OnClose();
}

}  // namespace gh
