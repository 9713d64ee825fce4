#include "features/guildbattle/screens/GuildBattleDefenceSettingUniPopupState.h"

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildBattleRows.h"
#include "engine/controls/RadioButton.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/guildbattle/screens/GuildBattleDecks.h"
#include "features/guildbattle/screens/GuildBattleGuard.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/guildbattle/screens/SettingTip.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartySaving.h"
#include "features/parties/requests/QFReqPartyList.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {
namespace {
namespace defence {

const PopupClass<GuildBattleDefenceSettingUniPopupState> registered("Guild/Popup_GBDefenceSetting1", kFullScreen);

constexpr std::pair<std::string_view, GuildBattleDecks::Type> kTabs[] = {
    {"Tab_DEFENCE_3VS3", GuildBattleDecks::Type::DEFENCE_3VS3},
    {"Tab_DEFENCE_4VS4", GuildBattleDecks::Type::DEFENCE_4VS4},
    {"Tab_DEFENCE_5VS5", GuildBattleDecks::Type::DEFENCE_5VS5},
    {"Tab_DEFENCE_DISPATCH", GuildBattleDecks::Type::DEFENCE_DISPATCH},
};

PartySet& Stored() {
    return PartyDB::Instance().partySet;
}

bool IsSettled() {
    return GuildDataManager::guildBattleInfo().GuildBattleStateTime() == QFGuild::GUILD_BATTLE_STATE::CALCULATE;
}

}  // namespace defence
}  // namespace

GuildBattleParties::Parties GuildBattleDefenceSettingUniPopupState::All() {
    auto parties = GuildBattleParties::OfDefence();
    parties.push_back(&GuildBattleParties::ToLend());
    return parties;
}

void GuildBattleDefenceSettingUniPopupState::OnOpen() {
    GuildBattleParties::Mend(GuildBattleParties::OfDefence(), &GuildBattleParties::ToLend(),
                             [] { Game::PushSubGameState(kId); });
}

GuildBattleDecks& GuildBattleDefenceSettingUniPopupState::Decks() const {
    return Get("02Right_Party").GetOrAddComponent<GuildBattleDecks>();
}

UnitScrollList& GuildBattleDefenceSettingUniPopupState::Heroes() const {
    return Get<UnitScrollList>("03Left/04UnitList/Background/ScrollList");
}

// What a tutorial opens has not been mended yet.
void GuildBattleDefenceSettingUniPopupState::Start() {
    bars = {.frame = true};
    defence::Stored().BackupToPreviousPartyList();
    GuildBattleParties::DropTwins(GuildBattleParties::OfDefence(), &GuildBattleParties::ToLend());

    GuildBattleDecks& decks = Decks();
    decks.Init(GuildBattleDecks::Side::DEFENCE, All(), Get("02Right_Party/02TapMenu"));
    decks.changed = [this] { SetUI(); };
    decks.mayChange = [] {
        if (defence::IsSettled()) GameUI::ToastPopupMessegeWithTextID("GuildBattleDefenceParty_NotSetting");
        return !defence::IsSettled();
    };
    for (const auto& [tab, type] : defence::kTabs) {
        BindTap(Format("02Right_Party/02TapMenu/{0}", tab), [this, type] { Decks().Show(type); });
    }
    BindClick("Close_Button", &GuildBattleDefenceSettingUniPopupState::OnClose);
    BindClick("Button", &GuildBattleDefenceSettingUniPopupState::OnSave);
    SetText("02Right_Party/Lend/Text_3/Text_Num",
            std::to_string(Game::RSC().guild_battle_info->guild_battle_dispatch_reward));

    PartyDB& parties = PartyDB::Instance();
    Observe(parties);
    isPartyLoad = parties.IsbNeedUpdate(PartyDB::SubDB::Base);
    if (isPartyLoad) QFNetwork::RequestPacketByUnLock<QFReqPartyList>();
}

void GuildBattleDefenceSettingUniPopupState::UpdatePartyDB() {
    isPartyLoad = false;
    SetUI();
}

void GuildBattleDefenceSettingUniPopupState::End() {
    if (RootObj()) Decks().End(/*dropsUnsaved=*/true);
}

void GuildBattleDefenceSettingUniPopupState::SetUI() {
    const GuildBattleDecks::Type shown = Decks().CurrentType();
    for (const auto& [tab, type] : defence::kTabs)
        Get<RadioButton>(Format("02Right_Party/02TapMenu/{0}", tab)).SetValue(type == shown);
    SetActive("Loading", isPartyLoad);
    Decks().SetUI();
    Decks().ShowHeroes(Heroes());
    SetActive("03Left/TextBlank", Heroes().GetUnitList()->things.empty());
    SetActive("02Right_Party/Lend", shown == GuildBattleDecks::Type::DEFENCE_DISPATCH);
    RefreshText();
}

void GuildBattleDefenceSettingUniPopupState::RefreshText() const {
    const bool isToLend = Decks().CurrentType() == GuildBattleDecks::Type::DEFENCE_DISPATCH;
    SettingTip::Show(*this, "01Top/01Title/Title/Text_MemberReady",
                     isToLend ? "GuildBattleDefenceSettingPopupState_DispatchSettingTip"
                              : "GuildBattleDefenceSettingPopupState_SettingTip",
                     isToLend ? Decks().CountOf(GuildBattleDecks::Type::DEFENCE_DISPATCH) : Decks().DeckUnitCount(),
                     isToLend ? GuildBattleDecks::kLeast : GuildBattleDecks::MaxDeckUnitCount());
}

// --- Saving and closing

void GuildBattleDefenceSettingUniPopupState::OnSave() {
    if (!GuildBattleGuard::MayGoOn(*this)) return;
    if (GuildBattleParties::DropTwins(GuildBattleParties::OfDefence(), &GuildBattleParties::ToLend())) {
        GameUI::ToastPopupMessegeWithTextID("Common_GuildPartySettingError");
        Close();
        QFNetwork::RequestPacket<QFReqPartyList>();
        return;
    }
    if (defence::Stored().GetChangedPartyListCompareToPreviousList().empty())
        return GameUI::ToastPopupMessegeWithTextID("GuildBattleDefenceSettingUniPopupState_NotChangedUnitNotSave");
    SaveChangedParties([this](bool isSaved) {
        if (!isSaved) return Close();
        constexpr int32_t kAll = GuildBattleDecks::MaxDeckUnitCount();
        if (Decks().DeckUnitCount() >= kAll)
            return GameUI::ToastPopupMessegeWithTextID("GuildBattleDefenceSettingUniPopupState_SaveCompleted");
        GameUI::ToastPopupMessege(LocalizedText::Get("GuildBattleDefenceSettingUniPopupState_SaveIncomplete", kAll));
    });
}

void GuildBattleDefenceSettingUniPopupState::OnClose() {
    if (!GuildBattleGuard::MayGoOn(*this))
        return GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GUILD_DEFENCE_SETTING);
    if (defence::Stored().GetChangedPartyListCompareToPreviousList().empty()) return Leave();
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice",
                                                "GuildBattleDefenceSettingUniPopupState_ChangeDefenceSetting",
                                                "Common_Cancel", "Common_Confirm", [this] { Leave(); });
}

void GuildBattleDefenceSettingUniPopupState::Leave() {
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GUILD_DEFENCE_SETTING);
    Close(/*immediately=*/false);
    GuildBattleMapUIPopupState::Redraw();
}

}  // namespace gh
