/*
 * Shows the guild's battle records on four tabs that draw on one shared set of data. Open clears
 * that set, requests it and pushes the popup. Start binds buttons and rows, then calls SetUI,
 * which shows only the tabs and a loading sign until the data is complete and therefore has to run
 * again afterwards. currentHistory steers the rest: the visible list, the attack list that
 * ShownAttacks picks, and the side on which the own guild fights. Tapping a tab or the order
 * button changes the state and draws everything anew.
 */
#include "features/guildbattle/screens/GuildBattleHistoryPopupState.h"

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "engine/controls/RadioButton.h"
#include "engine/words/Says.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/QFReqOpenGuildManageState.h"
#include "features/guildbattle/screens/GuildBattleFighter.h"
#include "features/guildbattle/screens/GuildBattleGuard.h"
#include "features/guildbattle/screens/GuildFace.h"
#include "features/social/AmbrelUserDB.h"
#include "features/social/PlayerPhoto.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {
namespace history {

const PopupClass<GuildBattleHistoryPopupState> registered("Guild/Popup_GBscore1", kFullScreen);

using Type = GuildBattleHistoryPopupState::HISTORY_TYPE;
using DetailState = QFGuild::GUILD_BATTLE_DETAIL_STATE;

// Start binds the taps and SetUI sets the radio buttons from this one table. Each name must match
// a button below 02Top_TapMenu.
constexpr std::pair<Type, std::string_view> kTabs[] = {
    {Type::RECORD, "RECORD"}, {Type::DEFENCE, "DEFENCE"}, {Type::ATTACK, "ATTACK"}, {Type::SUMMARY, "SUMMARY"}};

// A reference into the guild battle's own data, not a copy: what Open clears and OnOrder sorts is
// what the lists show.
GuildBattleRecordInfoData& Records() {
    return GuildDataManager::guildBattleInfo().record_Info;
}

// The enemy may live on another server, so the request goes to the server in the record. infoType
// is static and is set before the request is made.
void OpenGuild(const GuildBattleRecordData& day) {
    QFReqOpenGuildManageState::infoType = GUILD_INFO_TYPE::GUILD_BATTLE_RECORD;
    QFNetwork::RequestPacketByServerId<QFReqOpenGuildManageState>(
        QFServerManager::ConvertServerTypeToClientType(static_cast<GS_SEVER_TYPE>(day.enemy_server_id)),
        day.enemy_guild_id);
}

}  // namespace history

// How a day has ended on one of the maps.
struct GBScoreListItemContainner : ScreenComponent<> {
    void Show(const GuildBattleRecordData& day) const {
        const bool isAttack = day.log_type == GuildBattleRecordData::RECORD_LOG_TYPE::ATTACK;
        const bool isWon = day.battle_result == GuildBattleRecordData::RECORD_BATTLE_RESULT::WIN;
        // An id of 0 or less stands for a dissolved guild. Its row loses the info button too, so
        // OpenGuild is not reached with an id that names no guild.
        const bool isThere = day.enemy_guild_id > 0;
        SetTextById("Text_Time", "Common_DailyCount", day.daily_id);
        SetActive("Attack", isAttack);
        SetActive("Defense", !isAttack);
        // Flags are gained by attacking and lost by defending: a count of 3 reads "+3" on an
        // attack day and "-3" on a defence day.
        SetText("Flag/Text_Flag", Format(isAttack ? "+{0}" : "-{0}", day.flag_count));
        SetActive("Result/Win", isWon);
        SetActive("Result/Lose", !isWon);
        SetActive("Button_Info", isThere);
        const GuildFace enemy = GuildFace::Of(day.enemy_guild_name, day.enemy_guild_mark, day.league,
                                              static_cast<GS_SEVER_TYPE>(day.enemy_server_id));
        (isThere ? enemy : GuildFace::Dissolved()).Show(*this);
    }
};

// One attack. Code shows its two players by who of them is the guild's own member.
struct GBScoreLogListItemContainner : ScreenComponent<> {
    void Show(const GuildBattleBaseScoreData& attack) const {
        // Both times are the server's. The age is worked out once per Show, so the text stands
        // still until the row is shown again.
        const int64_t age = QFNetwork::EstimatedCurrentServerTime() - attack.date_add_time;
        SetTextById("03Result/Text_Time", "Common_Before", Util::TimeStampToTimeStringTruncate(age));
        // Each star is set either way, so a row that is shown again keeps none from its previous
        // attack. With opened_wave at 2, stars 1 and 2 light up and star 3 goes out.
        for (int32_t star = 1; star <= 3; ++star)
            SetActive(Format("03Result/Star/star_{0}", star), star <= attack.opened_wave);
        Says::On(Get("03Result"),
                 Format("{0} of 3 parties beaten, {1}", attack.opened_wave,
                        LocalizedText::Get("Common_Before", Util::TimeStampToTimeStringTruncate(age))));
    }
    // The own member always goes to 02DefenseProfile and the opponent to 04AttackProfile, whatever
    // the parts are called. On an own attack that puts the offence player in 02DefenseProfile; on
    // an enemy attack it is the defence player.
    void ShowPlayers(const GuildBattleBaseScoreData& attack, bool isOwnAttack) const {
        ShowPlayer(isOwnAttack ? "02DefenseProfile" : "04AttackProfile", attack.offence_nickname, attack.offence_level);
        ShowPlayer(isOwnAttack ? "04AttackProfile" : "02DefenseProfile", attack.defence_nickname, attack.defence_level);
    }

private:
    void ShowPlayer(std::string_view path, const std::string& name, int32_t level) const {
        const ObjectPart place(Get(path));
        place.SetText("Text_MemberName", name);
        place.SetText("Text_Level", GuildBattleFighter::LevelText(level));
    }
};

// What a member has done.
struct GBScoreSummaryListItemContainner : ScreenComponent<> {
    void Show(const GuildBattleRecordMemberInfoData& member) const {
        // The values are matched to GuildBattleFighter's fields by position, so a change in the
        // order of those fields must be repeated here.
        GuildBattleFighter{member.platformId, member.userName, member.userLevel, member.userRank, member.raid_winner}
            .Show(*this);
        SetText("Text_AttackChance", std::to_string(member.GetOffenceCount()));
        SetText("02Result/Text_Attack_Num", member.GetAttRecordStr());
        SetText("02Result/Text_Defence_Num", member.GetDefRecordStr());
        SetText("Text_GuildPoint", std::to_string(member.contribution));
        SetActive("03Info/Icon_Base", member.isJoinEntry > 0);
        SetActive("03Info/Icon_DefenseSetting", member.isJoinCheck > 0);
    }
};

}  // namespace

// The old records are cleared before the request, so the popup does not start out with those of an
// earlier opening.
void GuildBattleHistoryPopupState::Open() {
    history::Records().InitData();
    history::Records().SendPacketByUnLock();
    Game::PushSubGameState(kId);
}

void GuildBattleHistoryPopupState::Start() {
    bars = {.frame = true};
    // Set on each start, so that the tab of an earlier visit does not carry over.
    currentHistory = HISTORY_TYPE::SUMMARY;
    for (const auto& [type, name] : history::kTabs)
        BindTap(Format("02Top_TapMenu/{0}", name), [this, type] { OnHistoryButton(type); }, kChoose);
    BindTap("02Top_TapMenu/ArrangeButton", &GuildBattleHistoryPopupState::OnOrder, kChoose);
    BindTap("Close_Button", &GuildBattleHistoryPopupState::OnClose, kChoose);
    Records<GBScoreListItemContainner>("02GuildList/Days").OnTap("Button_Info", history::OpenGuild, kChoose);
    // One list serves both attack tabs, and an attack does not say which side is the own one. The
    // popup adds the players from currentHistory when a row is decorated.
    Records<GBScoreLogListItemContainner>("02GuildList/Attacks")
        .Decorate([this](GBScoreLogListItemContainner& row, const GuildBattleBaseScoreData& attack) {
            row.ShowPlayers(attack, currentHistory == HISTORY_TYPE::ATTACK);
        });
    Observe(AmbrelUserDB::Instance());
    SetUI();
}

// The pointer leads into the shared records, which lets OnOrder sort them in place. Callers also
// take null as the sign that no attack tab is open.
GuildBattleRecordDataList* GuildBattleHistoryPopupState::ShownAttacks() const {
    if (currentHistory == HISTORY_TYPE::DEFENCE) return &history::Records().defenceListData;
    return currentHistory == HISTORY_TYPE::ATTACK ? &history::Records().attackListData : nullptr;
}

void GuildBattleHistoryPopupState::SetUI() {
    const bool isKnown = history::Records().IsDataCompleted();
    const GuildBattleRecordDataList* attacks = ShownAttacks();
    for (const auto& [type, name] : history::kTabs)
        Get<RadioButton>(Format("02Top_TapMenu/{0}", name)).SetValue(type == currentHistory);
    SetActive("Loading", !isKnown);
    SetActive("02GuildList", isKnown);
    SetActive("02GuildList/Days", currentHistory == HISTORY_TYPE::RECORD);
    SetActive("02GuildList/Attacks", attacks != nullptr);
    SetActive("02GuildList/Members", currentHistory == HISTORY_TYPE::SUMMARY);
    SetActive("02Top_TapMenu/ArrangeButton", isKnown && attacks);
    // Hidden on each redraw. SetMyGuildInfo brings it back only when there is an opponent to name,
    // so the heading of another tab cannot linger.
    SetActive("02GuildList/ListTop_GuildName", false);
    if (!isKnown) return;
    if (attacks) {
        // The button names the order in force, not the one that a tap would bring.
        const bool isByTime = attacks->SortType() == GuildBattleRecordDataList::RECORD_SORT_TYPE::TIME;
        SetTextById("02Top_TapMenu/ArrangeButton/Text", isByTime ? "Common_OrderByTime" : "Common_OriderByUser");
        SetMyGuildInfo();
    }
    ShowRecords();
}

void GuildBattleHistoryPopupState::ShowRecords() const {
    const GuildBattleRecordInfoData& records = history::Records();
    // Generic because the three lists have different row types. Scrolling to 0 matters since a
    // list keeps its place in the layout while its content is replaced.
    const auto showFromStart = [](auto& list, const auto& shown) {
        list.Show(shown);
        list.View().ScrollTo(0);
    };
    if (const GuildBattleRecordDataList* attacks = ShownAttacks())
        return showFromStart(Records<GBScoreLogListItemContainner>("02GuildList/Attacks"), attacks->recordList);
    if (currentHistory == HISTORY_TYPE::RECORD)
        return showFromStart(Records<GBScoreListItemContainner>("02GuildList/Days"), records.recordListData);
    // Only the summary is left here. Its rows are the only ones with photos, so they are drawn
    // first with what is known, and UpdateAmbrelUserDB refreshes them when profiles arrive.
    showFromStart(Records<GBScoreSummaryListItemContainner>("02GuildList/Members"), records.memberDataList);
    std::vector<int64_t> photos;
    for (const GuildBattleRecordMemberInfoData& member : records.memberDataList) photos.push_back(member.platformId);
    PlayerPhoto::AskFor(std::move(photos));
}

// Whom the guild fights on that map today.
void GuildBattleHistoryPopupState::SetMyGuildInfo() const {
    const bool isAttack = currentHistory == HISTORY_TYPE::ATTACK;
    // The two infos are named by the guild's part in the battle. On the ATTACK tab the own guild
    // attacks, so its opponent is the defending one.
    const GuildBattleInfo& enemy =
        isAttack ? history::Records().defence_guild_info : history::Records().offence_guild_info;
    const auto state = GuildDataManager::guildBattleInfo().GuildBattleDetailState(
        isAttack ? GUILD_BATTLE_MAP_TYPE::ATTACK : GUILD_BATTLE_MAP_TYPE::DEFENCE);
    // An id below 1 has two meanings. With DELETE_BATTLE the opponent has been dissolved and is
    // shown as such; with any other state there is nobody to show, and the heading stays hidden.
    const bool isDissolved = enemy.guild_id < 1 && state == history::DetailState::DELETE_BATTLE;
    if (QFGuild::IsNotMatched(state) || (enemy.guild_id < 1 && !isDissolved)) return;

    SetActive("02GuildList/ListTop_GuildName", true);
    const auto showSide = [this](std::string_view path, const GuildFace& guild, bool attacks) {
        const ObjectPart side(Get(Format("02GuildList/ListTop_GuildName/{0}", path)));
        guild.Show(side);
        side.SetActive("Attack", attacks);
        side.SetActive("Defense", !attacks);
    };
    // The own guild stays on the left on both tabs; only the attack and defence marks change
    // sides.
    showSide("01LeftGuild", GuildFace::Mine(), isAttack);
    showSide("02RightGuild", isDissolved ? GuildFace::Dissolved() : GuildFace::Of(enemy), !isAttack);
}

void GuildBattleHistoryPopupState::UpdateAmbrelUserDB() {
    if (currentHistory == HISTORY_TYPE::SUMMARY)
        Records<GBScoreSummaryListItemContainner>("02GuildList/Members").Refresh();
}

void GuildBattleHistoryPopupState::OnHistoryButton(HISTORY_TYPE type) {
    // exchange stores the new tab and returns the old one. Tapping the open tab therefore redraws
    // nothing and keeps the scroll position.
    if (std::exchange(currentHistory, type) != type) SetUI();
}

void GuildBattleHistoryPopupState::OnOrder() {
    using enum GuildBattleRecordDataList::RECORD_SORT_TYPE;
    GuildBattleRecordDataList* attacks = ShownAttacks();
    // Sorting waits for complete data, and tabs without attacks have nothing to sort.
    if (!attacks || !history::Records().IsDataCompleted()) return;
    attacks->SortRecord(attacks->SortType() == TIME ? USER : TIME);
    SetUI();
}

void GuildBattleHistoryPopupState::OnClose() {
    // When the guard says no, it has already closed this popup, so Close is called only on a yes.
    if (GuildBattleGuard::MayGoOn(*this)) Close();
}

}  // namespace gh
