/*
 * Draws a single base on the guild battle's map and puts its state into words. Init gives it its
 * index and SetUI the side; with these two the other methods look up the current data at each call
 * and keep no copy. StateOf reduces the data to one state, which decides the part of the base that
 * is visible and whether it can be tapped. The details are filled in only for an open base. Photos
 * can be redrawn alone through UpdateThumbnail, and AddPhotos hands their ids to the map, which
 * asks for them.
 */
#include "features/guildbattle/screens/GuildBattleBaseUI.h"

#include <algorithm>

#include "data/schema/GuildBattleRows.h"
#include "engine/animation/Animation.h"
#include "engine/controls/Control.h"
#include "engine/controls/ProgressBar.h"
#include "engine/text/Strings.h"
#include "engine/words/Says.h"
#include "features/arena/ArenaRankIcon.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/GuildUtil.h"
#include "features/guildbattle/screens/GuildBattleFighter.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const TemplateComponent<GuildBattleBaseUI> registered("GuildBattleBaseUI");

// Not every base has these two places. Their users first look for the first one as optional and
// skip both if it is absent.
constexpr std::string_view kOccupants[] = {"base/Open/OccupationInfo/AmbrelPhoto_1",
                                           "base/Open/OccupationInfo/AmbrelPhoto_2"};

}  // namespace

void GuildBattleBaseUI::Init(int32_t battleIndex, std::function<void()> tapped) {
    battle_index = battleIndex;
    BindTap("base/Object_Button", [tapped = std::move(tapped)] { tapped(); });
    for (const std::string_view path : {"base", "base/Object_Button"})  // The button can be reached past a panel.
        Says::On(Get(path), [this] { return InWords(); });
    if (!Object().FindOptional(kOccupants[0])) return;
    for (size_t index = 0; index < std::size(kOccupants); ++index) {
        // Shared by the tap and the words. It looks up the occupants when it is called, since they
        // change after Init, and gives an empty text for a place without one.
        const auto tell = [this, index] {
            const std::vector<int64_t> occupants = Occupants();
            if (index >= occupants.size()) return std::string();
            return LocalizedText::Get("GuildBattleGateBaseAmbrelUI_UserNickName",
                                      Attacks().GetUserNickNameToPlatoformId(battle_index, occupants[index]));
        };
        BindTap(kOccupants[index], [tell] {
            // An empty place stays silent instead of showing an empty message.
            if (const std::string words = tell(); !words.empty()) GameUI::ToastPopupMessageFromDynamic(words);
        });
        Says::On(Get(kOccupants[index]), tell);
    }
}

QFGuild::GUILD_BATTLE_OPEN_MAP GuildBattleBaseUI::AreaOf() const {
    constexpr int32_t kBasesInArea = 4;
    // Integer division groups the bases by four: 1 to 4 give 0, 5 to 8 give 1 and 9 to 12 give 2.
    // Subtracting 1 keeps base 4 in the first group.
    return QFGuild::GUILD_BATTLE_OPEN_MAP{(battle_index - 1) / kBasesInArea};
}

const GuildBattleBaseListData& GuildBattleBaseUI::Bases() const {
    const GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    return map_ == GUILD_BATTLE_MAP_TYPE::ATTACK ? battle.guild_enemy_info.attackStageList
                                                 : battle.guild_my_info.defenceStageList;
}

const GuildBattleBaseScoreListData& GuildBattleBaseUI::Attacks() const {
    const GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    return map_ == GUILD_BATTLE_MAP_TYPE::ATTACK ? battle.guild_enemy_info.baseScoreList
                                                 : battle.guild_my_info.baseScoreList;
}

GuildBattleBaseUI::BASE_STATE GuildBattleBaseUI::StateOf(const GuildBattleBaseData* data) const {
    const GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    const bool isAttack = map_ == GUILD_BATTLE_MAP_TYPE::ATTACK;
    const bool isLoaded = isAttack ? battle.guild_enemy_info.IsDataCompleted() : battle.guild_my_info.IsDataCompleted();
    // The tests run in a fixed order. With null ruled out here, Lock, NoBattle and Open guarantee
    // that there is data, and SetUI and InWords use it on that ground.
    if (!data) return BASE_STATE::Loading;
    // Comes before the test for loaded data, so a closed base shows its lock even while the rest
    // is loading. The guild's own bases are not locked.
    if (isAttack && Bases().GetBaseState(battle_index) == QFGuild::GUILD_BATTLE_BASE_STATE::LOCK)
        return BASE_STATE::Lock;
    if (!isLoaded) return BASE_STATE::Loading;
    return QFGuild::IsMatched(battle.GuildBattleDetailState(map_)) ? BASE_STATE::Open : BASE_STATE::NoBattle;
}

void GuildBattleBaseUI::SetUI(GUILD_BATTLE_MAP_TYPE map) {
    // Stored first, because Bases and StateOf below choose their side by it.
    map_ = map;
    const GuildBattleBaseData* data = Bases().GetBaseData(battle_index);
    const BASE_STATE state = StateOf(data);
    // Only a closed base loses its button. While loading or without a battle it can still be
    // tapped, and the map then tells the player why nothing opens.
    Get<Control>("base/Object_Button").SetControlIsEnabled(state != BASE_STATE::Lock);
    // All four parts are set each time, so that the one for the previous state disappears.
    SetActive("base/Lock", state == BASE_STATE::Lock);
    SetActive("base/Loading", state == BASE_STATE::Loading);
    SetActive("base/NoBattle", state == BASE_STATE::NoBattle);
    SetActive("base/Open", state == BASE_STATE::Open);
    if (state == BASE_STATE::Open) ShowOpen(*data);
}

void GuildBattleBaseUI::ShowOpen(const GuildBattleBaseData& data) const {
    const GuildBattleMemberData& me = GuildDataManager::guildBattleMyInfo().guild_battle_member;
    const bool isAttack = map_ == GUILD_BATTLE_MAP_TYPE::ATTACK, isDefended = data.defence_userId > 0;
    SetLife(data.GetLife());
    SetText("base/Open/Flag/FlagText", GuildUtil::FlagText(data.stageInfo->flag_count, data.IsOccupied()));
    SetActive("base/Open/Fallen", data.IsOccupied());
    // InWords reads this switch and the next one back from the scene, so a change to their
    // conditions changes the spoken state as well.
    SetActive("base/Open/Battle_Progress", isAttack && data.battle_noti_count() > 0);
    SetActive("base/Open/Attack_Done", isAttack && me.IsAttacked(battle_index));

    const ObjectPart defender(Get("base/Open/MemberInfo"));
    defender.SetText("Text_ID",
                     isDefended ? data.user_info.nickName : LocalizedText::Get("Common_GuildBattleBaseUserEmpty"));
    defender.SetActive("RankIcon", isDefended);
    // The icon is built only for a defender, whose data it needs; for an empty base it was
    // switched off just above.
    if (isDefended)
        ArenaRankIcon::CreateArenaRankIcon(defender.Find("RankIcon"), data.user_info.past_group, 1,
                                           data.user_info.is_world_raid_reward);
    // Called here too, so that a full redraw and a later one for photos alone follow the same
    // rules.
    UpdateThumbnail();
}

// One bar for every ten points.
void GuildBattleBaseUI::SetLife(int32_t life) const {
    constexpr int32_t kBars = 3, kPerBar = 10;
    // Picks the bar that holds the last point. Life 25 gives 24 / 10 = 2, the third bar. Life 20
    // gives 19 / 10 = 1, a full second bar, where plain division would pick the third one empty.
    // Life above 30 stays on the third bar.
    const int32_t shown = std::clamp((life - 1) / kPerBar, 0, kBars - 1);
    for (int32_t index = 0; index < kBars; ++index) {
        auto& bar = Get<ProgressBar>(Format("base/Open/ProgressBar/Bar_{0}", index + 1));
        // Only the picked bar is visible. At life 0 the index would still be 0, so the test for
        // life hides that one too.
        bar.Object().SetActive(life > 0 && index == shown);
        // What is left for this bar after the ones below it: at life 25 the third gets (25 - 20) /
        // 10 = 0.5. The clamp keeps full bars at 1 and those not reached at 0.
        bar.value = Clamp01(static_cast<float>(life - index * kPerBar) / kPerBar);
    }
    SetText("base/Open/ProgressBar/Text", std::to_string(life));
}

std::string GuildBattleBaseUI::InWords() const {
    const GuildBattleBaseData* data = Bases().GetBaseData(battle_index);
    const BASE_STATE state = StateOf(data);
    // Without data the base is called by its number alone and not as a gate. While it is loading,
    // nothing is added to that.
    std::vector<std::string> words{Format(data && data->isGate ? "Gate {0}" : "Base {0}", battle_index)};
    if (state == BASE_STATE::Lock) words.push_back("closed");
    if (state == BASE_STATE::NoBattle) words.push_back("no battle");
    if (state == BASE_STATE::Open) {
        // The switches read below are set by ShowOpen, so they show what was last drawn, while the
        // other words come from the current data.
        const ObjectPart open(Get("base/Open"));
        words.push_back(data->defence_userId > 0 ? data->user_info.nickName
                                                 : LocalizedText::Get("Common_GuildBattleBaseUserEmpty"));
        words.push_back(Format(data->stageInfo->flag_count == 1 ? "1 flag" : "{0} flags", data->stageInfo->flag_count));
        words.push_back(data->IsOccupied() ? "fallen" : Format("strength {0}", data->GetLife()));
        if (open.Get("Battle_Progress").ActiveSelf()) words.push_back("a guild mate attacks it");
        if (open.Get("Attack_Done").ActiveSelf()) words.push_back("you have attacked it");
    }
    return Strings::Join(words, ", ");
}

// --- Photos

std::vector<int64_t> GuildBattleBaseUI::Occupants() const {
    // Outside a matched battle the list is empty, so no occupant is shown, named or asked for.
    const bool isFought = QFGuild::IsMatched(GuildDataManager::guildBattleInfo().GuildBattleDetailState(map_));
    return isFought ? Attacks().GetAmbrelPlatformId(battle_index) : std::vector<int64_t>();
}

void GuildBattleBaseUI::UpdateThumbnail() const {
    // Looked up again and tested for null, because the map calls this for all its bases, whatever
    // their state.
    const GuildBattleBaseData* data = Bases().GetBaseData(battle_index);
    const bool isDefended = data && data->defence_userId > 0;
    SetActive("base/Open/MemberInfo/PhotoDefault", isDefended);
    if (isDefended)
        GuildBattleFighter::ShowPhoto(ObjectPart(Get("base/Open/MemberInfo")), data->user_info.platform_uid);
    if (!Object().FindOptional(kOccupants[0])) return;
    const std::vector<int64_t> occupants = Occupants();
    // Places without an occupant are hidden, and occupants beyond the second have no place. With a
    // single one, the first photo is shown and the second switched off.
    for (size_t index = 0; index < std::size(kOccupants); ++index) {
        SetActive(kOccupants[index], index < occupants.size());
        if (index < occupants.size())
            GuildBattleFighter::ShowPhoto(ObjectPart(Get(kOccupants[index])), occupants[index]);
    }
}

void GuildBattleBaseUI::AddPhotos(std::vector<int64_t>& platformIds) const {
    const GuildBattleBaseData* data = Bases().GetBaseData(battle_index);
    // Adds to the vector without clearing it, as the map passes the same one through all bases.
    // Occupants are added even if this base has no places for their photos.
    if (data && data->defence_userId > 0) platformIds.push_back(data->user_info.platform_uid);
    for (const int64_t occupant : Occupants()) platformIds.push_back(occupant);
}

// --- Clips

void GuildBattleBaseUI::SetSelected(bool selected) const {
    SetActive("base/Select", selected);
}

void GuildBattleBaseUI::PlayOpening() const {
    // The map calls SetUI on the base just before, so the clip runs on parts that are already
    // filled.
    Get<Animation>("base").Play("GBbase001_MemberInfo_Open");
}

}  // namespace gh
