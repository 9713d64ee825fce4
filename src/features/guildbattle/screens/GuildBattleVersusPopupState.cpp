#include "features/guildbattle/screens/GuildBattleVersusPopupState.h"

#include "battle/loop/HudObjects.h"
#include "battle/setup/BattleInfo.h"
#include "engine/words/Says.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildEmblem.h"
#include "features/guildbattle/screens/GuildBattleDecks.h"
#include "features/guildbattle/screens/GuildBattleSimplePartyUI.h"
#include "features/heroes/UnitScrollList.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {

void GuildBattlePartyUserinfoUI::Show(const ScreenPart& place) const {
    place.SetText("Text_MemberName", userName);
    place.SetText("Text_Level", userName.empty() ? "" : Hud::LevelText("Lv.", userLevel));
    GuildEmblem::CreateGuildEmblem(place.Find("GuildMark"), guildMark, league);
    Says::On(*place.RootObj(), userName.empty() ? "" : Format("{0}, {1}", userName, Hud::LevelText("Lv.", userLevel)));
}

GuildBattleDecks& GuildBattleVersusPopupState::Decks() const {
    return Get("PartySelectUI/02Right_Party/Attack_Party").GetOrAddComponent<GuildBattleDecks>();
}

GuildBattleSimplePartyUI& GuildBattleVersusPopupState::Defender() const {
    return Get<GuildBattleSimplePartyUI>("PartySelectUI/02Right_Party/Defence_Party");
}

UnitScrollList& GuildBattleVersusPopupState::Heroes() const {
    return Get<UnitScrollList>("PartySelectUI/03Left/01Left_Normal/04UnitList/Background/ScrollList");
}

void GuildBattleVersusPopupState::Introduce(std::string_view path, const GuildBattlePartyUserinfoUI& player) const {
    player.Show(ObjectPart(Get("PartySelectUI/02Right_Party/" + std::string(path))));
}

void GuildBattleVersusPopupState::Start() {
    bars = {.frame = true};
    isAlreadyBattle = false;
    GuildBattleDecks& decks = Decks();
    decks.Init(GuildBattleDecks::Side::ATTACK, MyParties(), Get("PartySelectUI/02Right_Party/Defence_Party/02TapMenu"));
    decks.changed = [this] { SetUI(); };

    Introduce("Profile_Left",
              {PlayerInfo::username, UserStat::MyStat().Level(), GuildDataManager::myGuildInfo().guildInfo.GuildMark(),
               GuildDataManager::guildBattleMyInfo().guild_battle_guild.league});
    Defender().Init(/*hideReady=*/true, /*inverse=*/true);
    ShowDefender();
    Defender().CallBackDefenceType = [&decks](GuildBattleSimplePartyUI::Type type) { decks.Show(type); };
    BindClick("PartySelectUI/Close_Button", &GuildBattleVersusPopupState::OnClose);
    BindClick("PartySelectUI/Start_Button", &GuildBattleVersusPopupState::OnStart);
}

void GuildBattleVersusPopupState::End() {
    if (RootObj()) {
        Decks().End(/*dropsUnsaved=*/!isAlreadyBattle);  // Those who are lent for the battle stand there by now.
        Defender().Destroy();
    }
}

void GuildBattleVersusPopupState::SetUI() {
    SetActive("Loading", IsLoading());
    Decks().SetUI();
    Decks().ShowHeroes(Heroes());
    CloseFor("PartySelectUI/Start_Button", Decks().WhatIsShort());
    SetActive("PartySelectUI/03Left/01Left_Normal/TextBlank", Heroes().GetUnitList()->things.empty());
}

bool GuildBattleVersusPopupState::AreDecksSound() {
    if (!GuildBattleParties::DropTwins(MyParties())) return true;
    GameUI::ToastPopupMessegeWithTextID("Common_GuildPartySettingError");
    Close();
    return false;
}

void GuildBattleVersusPopupState::OnStart() {
    if (isAlreadyBattle || !MayGoOn()) return;
    BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
    isAlreadyBattle = TryToStart();
    if (isAlreadyBattle) Decks().ControlIsEnabled(false);
}

void GuildBattleVersusPopupState::OnClose() {
    if (!isAlreadyBattle && MayGoOn()) Leave();
}

void GuildBattleVersusPopupState::OnPressBackKey() {
    OnClose();
}

}  // namespace gh
