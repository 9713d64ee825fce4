#include "features/parties/screens/PartySelectUIPopupState.h"

#include "app/AtLogout.h"
#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/Button.h"
#include "features/arena/RankData.h"
#include "features/events/EventDB.h"
#include "features/events/requests/QFReqFixedEventStateInfo.h"
#include "features/guides/screens/GameGuidePopupState.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/DeckHeroes.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/requests/QFReqPartyList.h"
#include "features/parties/screens/PartySelectMode.h"
#include "features/social/QFSocial.h"
#include "features/social/UserDB.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/EventEntries.h"
#include "features/tutorials/TutorialManager.h"
#include "features/worldboss/screens/BossRaidUIPopupState.h"
#include "net/QFNetwork.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordView.h"

namespace gh {

namespace {

const PopupClass<PartySelectUIPopupState> registered("Popup_PartySelectUI", kFullScreen);
const AtLogout forgotten(PartySelectUIPopupState::selectedArenaSubTabIndex);

template <class Request>
void FetchIfStale(const AbstractDB& cache, AbstractDB::Index part) {
    if (cache.IsbNeedUpdate(part) && !QFNetwork::IsExistPacketQueue<Request>())
        QFNetwork::RequestPacketByUnLock<Request>();
}

}  // namespace

// --- Opening

void PartySelectUIPopupState::OpenPopup(std::string_view title, Type type, Repeat autoRepeat, bool isAgainGame,
                                        ClientParty::WorldBossType bossDeck, ClientParty::ArenaType arenaDeck) {
    auto& screen = Game::Popup<PartySelectUIPopupState>();
    screen.str_title = title;
    screen.partyType = type;
    screen.partyBossType = bossDeck;
    screen.partyArenaType = arenaDeck;
    screen.m_prevGameSpeed.Forget();
    screen.IsAgainGame = isAgainGame;
    screen.AutoRepeatPlayFlag = PartySelectMode::RepeatsWith(type) ? autoRepeat : Repeat::None;
    Game::PushSubGameState(kId);
}

void PartySelectUIPopupState::OpenPopup(std::string_view title, DUNGEON_CATEGORY category, Repeat autoRepeat,
                                        bool isAgainGame, BattleInfo::EventDungeonType) {
    HeldBattleSpeed speed;
    speed.Hold();
    const int32_t deck = GetClientPartyType(category);
    OpenPopup(title, GetServerPartyType(category), autoRepeat, isAgainGame, ClientParty::WorldBossType{deck},
              ClientParty::ArenaType{deck});
    Game::Popup<PartySelectUIPopupState>().m_prevGameSpeed = speed;
}

PartySelectUIPopupState::Type PartySelectUIPopupState::GetServerPartyType(DUNGEON_CATEGORY category) {
    const PartySelectMode* mode = PartySelectMode::Find(category);
    return mode && category != DUNGEON_CATEGORY::VIRTUAL_PVP ? mode->party : Type::None;
}

int32_t PartySelectUIPopupState::GetClientPartyType(DUNGEON_CATEGORY category) {
    if (category == DUNGEON_CATEGORY::PVP) return selectedArenaSubTabIndex;
    return category == DUNGEON_CATEGORY::WORLD_BOSS ? BossRaidUIPopupState::BossIndex - 1 : -1;
}

bool PartySelectUIPopupState::Is(DUNGEON_CATEGORY category) {
    return PartySelectMode::Current().category == category;
}

bool PartySelectUIPopupState::IsAgainstPlayer() {
    return Is(DUNGEON_CATEGORY::PVP) || Is(DUNGEON_CATEGORY::VIRTUAL_PVP);
}

bool PartySelectUIPopupState::IsFriendlyMatch() const {
    return partyType == Type::Arena_Attack && !QFSocial::isHome;
}

PartyDeck& PartySelectUIPopupState::Deck() const {
    return Get<PartyDeck>("PartySelectUI/02Right_Party/PartyDeck");
}

std::string PartySelectUIPopupState::StartButtonPath() {
    return IsbViewableAutoRepeatPlay() ? "PartySelectUI/Start_Button" : "PartySelectUI/Start_Button2";
}

// --- Building

// The texts that never change stand in the template.
void PartySelectUIPopupState::SetUIText() {
    SetTextById("PartySelectUI/03Left/04InfoHero/Info_TEXT",
                Is(DUNGEON_CATEGORY::EVENT) ? "PartySelectUIPopupState_GuideEventDungeon"
                : Is(DUNGEON_CATEGORY::PVP) ? "PartySelectUIPopupState_GuideArenaBuff"
                                            : "PartySelectUIPopupState_Guide5Party");
    SetText("PartySelectUI/02Right_Party/PartyDeck/01Title/01Text", str_title);
}

void PartySelectUIPopupState::Start() {
    isRootObjFromPopupPool = true;
    bars = {.frame = true};
    if (const BattlePrice* price = PartySelectMode::Current().price; price && price->showInBar)
        bars->points = {price->showInBar};
    PartyDB::Instance().partySet.BackupToPreviousPartyList();
    BattleInfo::Instance().SetAutoRepeatPlay(AutoRepeatPlayFlag);
    BuildArenaSubTabs();
    BuildHeroList();
    BuildSortControls();
    BuildPanels();
    BuildStartButton();
    BindTap("PartySelectUI/Close_Button", &PartySelectUIPopupState::OnBackButton, kChoose);
    Deck().SetDelSelectPosition([this](PartySlot&, int64_t) { UpdatePopup(); });
    InitPopup();
    Heroes().scrollList().SetScrollPosition2(partyType == Type::NormalDungeon ? PrevNormalScrollPosition : 0);

    if (IsAgainGame) ComputeAutomaticChangeSlot();
    SetUIAutoPlay();
    AutoPlayStart();

    FetchIfStale<QFReqPartyList>(PartyDB::Instance(), PartyDB::SubDB::Base);
    FetchIfStale<QFReqFixedEventStateInfo>(EventDB::Instance(), EventDB::SubDB::FixEvent);
    QFSound::PlayBGM("4.MASTER_GLIMMERHOLD_Lobby");
    HelpPopupState::SetHelpBtn(RootObj(), "PartySelectUI/02Right_Party/HelpButton", HelpMenu::BattleRule_AttackGauge);
    Observe(RankData::Instance());
    Observe(PartyDB::Instance());
    Observe(UserDB::Instance());
    Observe(DungeonDB::Instance());
    Observe(EventDB::Instance());
}

void PartySelectUIPopupState::BuildPanels() {
    using enum DUNGEON_CATEGORY;
    const bool lends = PartySelectMode::Current().LendsHeroes();
    const bool showsOpponent = IsAgainstPlayer() && BattleInfo::Instance().CurrentPVPRevengeIDX == 0;
    const ObjectPart left(Get("PartySelectUI/03Left"));
    left.SetActive("03InfoBox", !lends && !showsOpponent);
    left.SetActive("04InfoHero", !lends && !showsOpponent);
    left.SetActive("06PartyInfo", showsOpponent);
    left.SetActive("07SkillBtn", lends && !Is(NORMAL));
    left.SetActive("08Automatic", Is(NORMAL));
    if (showsOpponent) ShowOpponent();
    if (lends) BuildFriendSkillSwitch(Is(NORMAL) ? "08Automatic/ToggleBtn" : "07SkillBtn/ToggleBtn");
    if (Is(NORMAL)) {
        left.BindTap("08Automatic/Automatic_Button", OnAutomaticChangeSlot);
        UpdateAutomatic();
    }

    // The arena's decks and an event's entries take the place of the deck's hint.
    SetActive("PartySelectUI/02Right_Party/PartyDeck/Text_Hint", !Is(PVP) && !Is(EVENT));
    SetActive("PartySelectUI/ChanceLeft", Is(EVENT));
    if (const auto entries = EventEntries::Current(); entries && Is(EVENT))
        SetTextById("PartySelectUI/ChanceLeft/Text_Energy", "PetDungeonPopupState_ChallengeCount", entries->left,
                    entries->limit);
}

void PartySelectUIPopupState::BuildStartButton() {
    const bool repeats = IsbViewableAutoRepeatPlay();
    const ObjectPart screen(Get("PartySelectUI")), button(Get(StartButtonPath()));
    screen.SetActive("Start_Button", repeats);
    screen.SetActive("Start_Button2", !repeats);
    screen.SetActive("Auto_Button_on", false);
    screen.SetActive("Auto_Button_off", repeats);
    screen.SetActive("Start_Button/Frame_Black", HasNoTriesLeft());
    screen.SetActive("Auto_Button_off/Frame_Black", HasNoTriesLeft());
    screen.BindTap("Auto_Button_on", EndRepeat, "UI_Button_Final");
    screen.BindTap("Auto_Button_off", [this] { OnAutoPlayButton(); }, "UI_Button_Final");
    BindTap(StartButtonPath(), [this] { OnStartButton(); });

    const BattlePrice* price = PartySelectMode::Current().price;
    for (const std::string_view icon :
         {"Text_BossCount", "BattlePoint", "Energy", "Icon_Fpoint", "Icon_EquipSpecial", "Icon_AdvanceFpoint"})
        button.SetActive(icon, price && price->icon == icon);
    button.SetActive("Text_Count", price && !Is(DUNGEON_CATEGORY::WORLD_BOSS));
    ShowBossTries();
}

void PartySelectUIPopupState::ShowCost() const {
    const bool isFree = Is(DUNGEON_CATEGORY::NORMAL) && PlayerInfo::isTutorial();
    if (const BattlePrice* price = PartySelectMode::Current().price)
        SetText(StartButtonPath() + "/Text_Count", price->TextOf(isFree ? 0 : StageCost()));
}

void PartySelectUIPopupState::ShowBossTries() {
    const GeneralData& general = GeneralData::GetGeneralData();
    SetText(StartButtonPath() + "/Text_BossCount",
            Format("{0}/{1}", general.worldbossInfo.RemainBossTryCount, general.world_boss_max_try_count));
}

void PartySelectUIPopupState::InitPopup() {
    InitParty();
    UpdateList();
    UpdateFriendList();
    UpdatePopup();
}

void PartySelectUIPopupState::InitParty() {
    if (partyType == Type::WorldBoss)
        Deck().SetClientBossParty(partyBossType);
    else if (IsFriendlyMatch())
        Deck().SetServerParty(QFSocial::Friendly_match_party());
    else if (partyType == Type::Arena_Attack)
        Deck().SetClientArenaParty(partyArenaType);
    else
        Deck().SetServerParty(partyType);
    PartyDB::Instance().partySet.ExcludeHelperToAllParty();
    SetEditable(!PartyDB::Instance().IsbNeedUpdate(PartyDB::SubDB::Base));
}

// --- While it is open

void PartySelectUIPopupState::UpdatePopup() {
    Deck().UpdateParty(Party::active_member_max_count);
    ClearFilter();
    ShowCost();
    if (IsbViewableAutoRepeatPlay()) CloseFor("PartySelectUI/Auto_Button_off", WhyNoRepeat());
    UserStat::MyStat().UpdateFarmingPUI();
}

void PartySelectUIPopupState::SetControlIsEnabled(bool enabled) {
    Get<Button>(StartButtonPath()).SetControlIsEnabled(enabled);
    Get<Button>("PartySelectUI/Auto_Button_on").SetControlIsEnabled(enabled);
    Get<Button>("PartySelectUI/Auto_Button_off").SetControlIsEnabled(enabled);
    Get<Button>("PartySelectUI/Close_Button").SetControlIsEnabled(true);
    EnableArenaSubTabs(enabled);
}

void PartySelectUIPopupState::SetEditable(bool editable) {
    SetControlIsEnabled(editable);
    Heroes().scrollList().SetIsScrollable(editable);
    Deck().ControlIsEnabled(editable);
}

void PartySelectUIPopupState::OnTop() {
    UpdateList();
    UpdatePopup();
    if (Is(DUNGEON_CATEGORY::NORMAL) && BattleInfo::Instance().AutoRepeatPlay() == Repeat::None)
        GameGuidePopupState::OnNotiGameGuide(DUNGEON_CATEGORY::NORMAL);
}

void PartySelectUIPopupState::UpdatePartyDB() {
    SetEditable(true);
    UpdateList();
    UpdatePopup();
}

// --- Closing

// A lesson about the party would lose its screen.
void PartySelectUIPopupState::OnPressBackKey() {
    if (!Get<Button>("PartySelectUI/Close_Button").controlIsEnabled() || TutorialManager::IsTutorialPlaying()) return;
    QFSound::PlaySE(kChoose);
    OnBackButton();
}

void PartySelectUIPopupState::OnBackButton() {
    m_prevGameSpeed.Restore();
    EndRepeat();
    if (Game::GameState == Game::BATTLE_STATE) BattleInfo::Instance().ReturnToPreviousStage();
    PartyDB::Instance().partySet.ExcludeHelperToAllParty();
    Deck().SendPartySetting();
    Close();
}

void PartySelectUIPopupState::End() {
    BattleInfo::Instance().towerReplay = false;
    GameUI::TopShopButtonLock = false;
    if (RootObj()) {
        if (partyType == Type::NormalDungeon) PrevNormalScrollPosition = Heroes().scrollList().ScrollPosition2();
        SetEditable(true);
        DeckHeroes::Of(Deck()).chosen = 0;
        Deck().DropUnsaved();
        Deck().Clear();
        Helpers().SetControlIsEnabled(true);
    }
}

}  // namespace gh
