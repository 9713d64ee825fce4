/*
 * Holds a set of preferences together with nested records, such as dungeon records, seen costumes
 * and the automatic change of heroes, and turns them into one JSON text and back. Fields lists
 * each stored member once; GetJSONString runs it with a writer, and Read runs it with a reader.
 * The constructor creates the nested records and then reads an empty object, so first values and
 * stored values arrive by the same path. Reading itself saves nothing, while methods such as
 * AddCheckCostumeRscId save through UserDataManager after a change.
 */
#include "player/UserData.h"

#include <algorithm>
#include <tuple>

#include "engine/text/JSONObject.h"
#include "features/equipment/EquipBulkOption.h"
#include "features/growth/HeroPowerUpTabStateInfo.h"
#include "features/guides/GameGuideNoti.h"
#include "features/guildbattle/GuildBattleUserDataInfo.h"
#include "features/jewels/JewelBatchPowerUpUserDataInfo.h"
#include "features/packages/PackageCollectionInfo.h"
#include "features/shop/RefreshTimeController.h"
#include "features/social/BlockUserDataInfo.h"
#include "features/stages/DungeonRecord.h"
#include "player/PreferenceFields.h"
#include "player/ShowOnTodayController.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

// The normal list has its own first sort type, and Read also replaces a stored 1 there with 14.
constexpr int32_t kFirstSortType = 1, kFirstNormalSortType = 14;
constexpr int32_t kSummonEntriesCounted = 7;

// The seen costumes as a field of the record.
struct SeenCostumes {
    // Lets Fields treat the costume dictionary as a nested record. Text goes through the owner's
    // own methods, while ids is the same dictionary, held by reference so that Init can empty it
    // in place when the key is missing.
    UserData& owner;
    QFDictionary<int32_t, int32_t>& ids;

    JSONObject GetData() const { return owner.GetCostumeRscIDJson(); }
    void SetData(JSONRef stored) { owner.SetJsonCostumeRSCID(stored); }
    void Init() { ids.Clear(); }
};

// A number that is chosen again moves to the end.
void Choose(std::vector<int32_t>& chosen, int32_t number, bool choose) {
    // Erasing first keeps a number in the list at most once: choosing 2 in 2, 5 gives 5, 2, and
    // unchoosing it gives 5.
    std::erase(chosen, number);
    if (choose) chosen.push_back(number);
}

}  // namespace

// The stored text, in its order: key, field and first value.
template <class F>
void UserData::Fields(F&& f) {
    // Lives only for this call and refers to this object's dictionary, so what the reader puts in
    // stays after it is gone.
    SeenCostumes seenCostumes{*this, m_dicCostume};

    // Nested records are passed dereferenced, so their pointers must be set before Fields runs.
    f("equip_all_sell_option_detail", *equipAllSellOptionInfo);
    f("equip_all_extract_option_detail", *equipAllExtractOptionInfo);
    f("lastConnectTime", lastConnectTime, 0);
    f("last_logged_channel", last_logged_channel, 0);
    f("card_equip_sort", card_equip_sort, 0);
    f("battle_play_speed", battle_play_speed, 3);
    f("auto_in_battle", auto_in_battle, 0);
    f("auto_in_battle_acient", auto_in_battle_acient, 1);
    f("auto_in_battle_jewel", auto_in_battle_jewel, 1);
    f("auto_in_battle_pet", auto_in_battle_pet, 1);
    f("auto_in_battle_tower", auto_in_battle_tower, 1);
    f("auto_in_battle_arena", auto_in_battle_arena, 0);
    f("auto_in_battle_guild", auto_in_battle_guild, 0);
    f("auto_in_battle_boss", auto_in_battle_boss, 0);
    f("auto_in_battle_world_raid", auto_in_battle_world_raid, 0);
    f("auto_in_battle_mythology_equipment", auto_in_battle_mythology_equipment, 0);
    f("auto_in_battle_rune", auto_in_battle_rune, 1);
    f("auto_in_battle_event", auto_in_battle_event, 1);
    f("auto_in_battle_unit_advance", auto_in_battle_unit_advance, 0);
    f("isRuneOptionInfo", isRuneOptionInfo, true);
    f("isRuneFilterMyUnit", isRuneFilterMyUnit, false);
    f("isRuneSpaceOpenTuto", isRuneSpaceOpenTuto, false);
    f("isSecretDungeonTuto", isSecretDungeonTuto, false);
    f("isTowerDungeonHellTuto", isTowerDungeonHellTuto, false);
    f("isTowerDungeonHellPartyTuto", isTowerDungeonHellPartyTuto, false);
    f("shownEventNoticeWorldMap", shownEventNoticeWorldMap, 0);
    f("shownWorldRaidNoticeWorldMap", showWorldRaidNoticeWorldMap, 0);
    f("cardFilter", IsCardFilter, false);
    f("last_stage_tutorial", last_stage_tutorial, 0);
    f("arena_tab_index", arena_tab_index, 1);
    f("awakenSkillPopupOn", awakenSkillPopupOn, false);
    // This record has no Init, so a text without the key replaces it with a new one and drops its
    // marks, while a text with the key keeps the marks that it does not name.
    f("showOnToday", *showOnToday);
    f("today_shop_package", today_shop_package, ShopPackageType::PACKAGE_MAX_COUNT);
    f("refreshTime", *refreshTime);
    f("starterPackStart", StarterPackStartTime, 0);
    f("reviewTimeStamp", reviewTimeStamp, 0);
    f("equip_dungeon_record", *equip_dungeon_record);
    f("jewel_dungeon_record", *jewel_dungeon_record);
    f("pet_dungeon_record", *pet_dungeon_record);
    f("m_mythology_equipment_dungeon_record", *mythology_equipment_dungeon_record);
    f("levelupPackageCloseNotice", levelupPackageCloseNotice, false);
    f("levelUpPack1EndTime", LevelUpPack1EndTime, 0);
    f("levelUpPack2EndTime", LevelUpPack2EndTime, 0);
    f("current_normal_mode", currentNormalMode, -1);
    // The key must stay exactly as spelled: under another spelling, texts already stored would
    // count as lacking it and the value would go back to -1.
    f("current_noraml_dungeon_id", currentNormalDungeonId, -1);
    f("current_tower_mode", currentTowerMode, -1);
    f("unit_sort_type", unitSortType, kFirstSortType);
    f("unit_sort_type_normal", unitSortType_Normal, kFirstNormalSortType);
    f("unit_sort_type_tower", unitSortType_Tower, kFirstSortType);
    f("unit_sort_type_secret", unitSortType_Secret, 18);
    f("last_play_floor_jewel", lastPlayFloor_Jewel, 0);
    f("last_play_floor_equip", lastPlayFloor_Equip, 0);
    f("guild_battle_user_data_info", *guild_battle_user_data_info);
    f("block_user_data_info", *block_user_data_info);
    f("jewel_batch_powerup_user_info", *jewel_batch_powerup_user_info);
    f("fit_units_addmyunits", m_fitUnits_AddMyUnits, false);
    f("fit_units_attack_toggle", m_fitUnits_AttackToggle, true);
    f("fit_units_defence_toggle", m_fitUnits_DefenceToggle, true);
    f("fit_units_support_toggle", m_fitUnits_SupportToggle, true);
    f("newGuildBoardConfirmTime", newGuildBoardConfirmTime, 0);
    f("shop_summontap_entry_count", m_shopSummonTapEntryCount, 0);
    f("packageCollectionShowNew", *packageCollection_info);
    f("HeroPowerUpTabState", *heroPowerUpTabState_info);
    // The value is itself a JSON text, kept as a string inside the record. A text without the key
    // starts with ten zeros.
    f("friendly_match_party_json", friendly_match_party_json, "[0,0,0,0,0,0,0,0,0,0]");
    f("guild_virtual_battle_json", guild_virtual_battle_json, "");
    f("ArenaEventRuleConfirm", ArenaEventRuleConfirm, false);
    f("storeHouseNews", storeHouseNews, false);
    f("ArenaEventRultConfirmTime", ArenaEventRultConfirmTime, 0);
    f("enable_friendskill_normal", enable_FriendSkill_Normal, true);
    f("enable_friendskill_equipment", enable_FriendSkill_Equipment, true);
    f("enable_friendskill_jewel", enable_FriendSkill_Jewel, true);
    f("enable_friendskill_pet", enable_FriendSkill_Pet, true);
    f("enable_friendskill_mythology_equipment", enable_FriendSkill_Mythology_Equipment, true);
    f("costume_rsc_ids", seenCostumes);
    f("automatic_change_slot_info", automaticChangeSlotInfo);
    f("game_guide_noti", *gameGuideNoti);
}

UserData::UserData()
    : equipAllSellOptionInfo(std::make_unique<EquipAllSellOption>()),
      equipAllExtractOptionInfo(std::make_unique<EquipAllExtractOption>()),
      showOnToday(std::make_unique<ShowOnTodayController>()),
      refreshTime(std::make_unique<RefreshTimeController>()),
      equip_dungeon_record(std::make_unique<DungeonRecord>()),
      jewel_dungeon_record(std::make_unique<DungeonRecord>()),
      pet_dungeon_record(std::make_unique<DungeonRecord>()),
      mythology_equipment_dungeon_record(std::make_unique<DungeonRecord>()),
      guild_battle_user_data_info(std::make_unique<GuildBattleUserDataInfo>()),
      block_user_data_info(std::make_unique<BlockUserDataInfo>()),
      jewel_batch_powerup_user_info(std::make_unique<JewelBatchPowerUpUserDataInfo>()),
      packageCollection_info(std::make_unique<PackageCollectionInfo>()),
      heroPowerUpTabState_info(std::make_unique<HeroPowerUpTabStateInfo>()),
      gameGuideNoti(std::make_unique<GameGuideNoti>()) {
    // An empty object lacks every key, so each field takes its first value and each nested record
    // is renewed. This has to come after the records above are created.
    Read(JSONObject::Object());
}

// Defined here because destroying a unique_ptr needs the complete type of what it holds, which the
// includes above supply.
UserData::~UserData() = default;

std::string UserData::GetJSONString() const {
    PreferenceWriter writer;
    const_cast<UserData*>(this)->Fields(writer);  // The one list serves both directions; the writer changes nothing.
    return writer.object.Print();
}

void UserData::SetJSONString(std::string_view text) {
    // A text that is no object leaves all values as they are. An object is different: each listed
    // key that it lacks goes back to its first value.
    if (const auto stored = JSONObject::Parse(text); stored.IsObject()) Read(stored);
}

void UserData::Read(const JSONObject& stored) {
    Fields(PreferenceReader{stored});
    // A stored 1 in the normal list becomes 14 on each read, though 1 stays valid for the other
    // lists. Unsaved makes the change without starting a save while reading.
    if (unitSortType_Normal() == kFirstSortType) unitSortType_Normal.Unsaved() = kFirstNormalSortType;
}

void UserData::FitUnitsSaveValue(bool addMyUnits, bool attackToggle, bool defenceToggle, bool supportToggle) {
    // The tuple holds references, so assigning to it below writes the four members themselves. Its
    // order must match that of the chosen tuple: a swapped pair would still compile and would
    // store one toggle in another's place.
    auto held =
        std::tie(m_fitUnits_AddMyUnits, m_fitUnits_AttackToggle, m_fitUnits_DefenceToggle, m_fitUnits_SupportToggle);
    const std::tuple chosen(addMyUnits, attackToggle, defenceToggle, supportToggle);
    // Confirming the same four choices again costs no save.
    if (held == chosen) return;
    held = chosen;
    UserDataManager::Save();
}

void UserData::SetShopSummonTapEntryCount(int32_t count) {
    // The held count stops at 7, so a count of 9 is kept as 7.
    m_shopSummonTapEntryCount = std::min(count, kSummonEntriesCounted);
    if (count < kSummonEntriesCounted) UserDataManager::Save();
}

// --- Costumes

bool UserData::IsNewCostumeByRscID(int32_t rscId) const {
    // An id of 0 or below is not new, whatever the dictionary holds.
    return rscId > 0 && !m_dicCostume.ContainsKey(rscId);
}

// True only the first time an id is added, and only then does it save, so a caller can act once on
// a newly seen costume.
bool UserData::AddCheckCostumeRscId(int32_t rscId) {
    if (m_dicCostume.ContainsKey(rscId)) return false;
    m_dicCostume.Add(rscId, rscId);
    UserDataManager::Save();
    return true;
}

void UserData::AddCheckCostumeRscIdByDic(const QFDictionary<int32_t, int32_t>& rscIdsAsValues) {
    // The ids are the values of the given dictionary; its keys are ignored. Each is entered as
    // both key and value, as in AddCheckCostumeRscId, and one save after the loop covers them all.
    for (const auto& entry : rscIdsAsValues) m_dicCostume.Add(entry.Value, entry.Value);
    UserDataManager::Save();
}

JSONObject UserData::GetCostumeRscIDJson() const {
    // Key and value are the same id, so the keys alone are enough for SetJsonCostumeRSCID to
    // rebuild the entries.
    return m_dicCostume.Keys();
}

void UserData::SetJsonCostumeRSCID(JSONRef rscIds) {
    // Adds without clearing: 11 held and 12 stored gives both. Only a record without the key
    // empties the dictionary, through SeenCostumes::Init. Nothing is saved, since this runs while
    // a record is being read.
    for (const JSONRef id : rscIds) m_dicCostume.Add(id.Int32(), id.Int32());
}

// --- The automatic change of heroes

void UserData::AutomaticChangeSlotInfo::SetFixSlot(int32_t position, bool fix) {
    // Changes the list alone; saving is left to the caller. SetSelectQuality works the same way.
    Choose(fixSlotList, position, fix);
}

bool UserData::AutomaticChangeSlotInfo::GetFixSlot(int32_t position) const {
    return std::ranges::count(fixSlotList, position) > 0;
}

void UserData::AutomaticChangeSlotInfo::SetSelectQuality(int32_t quality, bool select) {
    Choose(selectQualityList, quality, select);
}

bool UserData::AutomaticChangeSlotInfo::GetSelectQuality(int32_t quality) const {
    return std::ranges::count(selectQualityList, quality) > 0;
}

JSONObject UserData::AutomaticChangeSlotInfo::GetData() const {
    auto data = JSONObject::Object({{"b_on", On}});
    // An empty list leaves its key out, and SetData then gives that list the contents it has in a
    // new record.
    if (!fixSlotList.empty()) data.AddField("fix_slot_list", fixSlotList);
    if (!selectQualityList.empty()) data.AddField("select_quality_list", selectQualityList);
    data.AddField("order_type", OrderType);
    data.AddField("change_target_enable_skill_ai", ChangeTargetEnableSkillAI);
    data.AddField("play_cant_change_unit", PlayCantChangeUnit);
    return data;
}

void UserData::AutomaticChangeSlotInfo::SetData(JSONRef data) {
    // Filled apart and moved over this object at the end, so a list whose key is missing ends as
    // in a new record, not as it was held. The old positions must be copied out before that move.
    AutomaticChangeSlotInfo read;
    if (const JSONRef positions = data["fix_slot_list"]) {
        // Stored positions join the held ones, and a repeated one moves to the end: 1 held with 3,
        // 1 stored gives 3, 1.
        read.fixSlotList = fixSlotList;
        for (const JSONRef position : positions) read.SetFixSlot(position.Int32(), true);
    }
    if (const JSONRef qualities = data["select_quality_list"]) {
        // Removes whatever a new record starts with, so only the stored qualities remain. They
        // replace the held ones instead of joining them, unlike the positions above.
        read.selectQualityList.clear();
        for (const JSONRef quality : qualities) read.SetSelectQuality(quality.Int32(), true);
    }
    // The four flags are taken without asking whether their keys exist, so the values that a new
    // record gives them do not survive here.
    read.On = data["b_on"].Bool();
    read.OrderType = data["order_type"].Bool();
    read.ChangeTargetEnableSkillAI = data["change_target_enable_skill_ai"].Bool();
    read.PlayCantChangeUnit = data["play_cant_change_unit"].Bool();
    *this = std::move(read);
}

}  // namespace gh
