#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/QFDictionary.h"
#include "engine/base/Ref.h"
#include "player/Preference.h"
#include "player/PushDoNotDisturb.h"
#include "player/PushSettingData.h"

namespace gh {

class BlockUserDataInfo;
class DungeonRecord;
class EquipAllExtractOption;
class EquipAllSellOption;
class GameGuideNoti;
class GuildBattleUserDataInfo;
class HeroPowerUpTabStateInfo;
class JewelBatchPowerUpUserDataInfo;
class JSONObject;
class JSONRef;
class PackageCollectionInfo;
class RefreshTimeController;
class ShowOnTodayController;

// What this device remembers for one account. A new preference is a line here and a line in Fields, which gives its
// key and its first value. Times are seconds on the server's clock; 0 is not set.
class UserData : public Referable {
public:
    enum class ShopPackageType : int32_t {
        PET,
        POWERUP_STONE,
        LIGHTDARK,
        GOLD,
        GROWTH,
        JEWEL,
        ELEMENTAL_SUMMON,
        PACKAGE_MAX_COUNT,
    };

    // How auto-repeat battles replace heroes. Changes reach the file with the next save.
    class AutomaticChangeSlotInfo {
    public:
        bool On = false;
        bool OrderType = false;
        bool ChangeTargetEnableSkillAI = false;
        bool PlayCantChangeUnit = false;

        void Init() { *this = {}; }

        void SetFixSlot(int32_t position, bool fix);
        bool GetFixSlot(int32_t position) const;
        int32_t GetFixSlotCount() const { return static_cast<int32_t>(fixSlotList.size()); }

        void SetSelectQuality(int32_t quality, bool select);
        bool GetSelectQuality(int32_t quality) const;
        int32_t GetSelectQualityCount() const { return static_cast<int32_t>(selectQualityList.size()); }

        JSONObject GetData() const;
        void SetData(JSONRef data);

    private:
        std::vector<int32_t> fixSlotList;
        std::vector<int32_t> selectQualityList{3, 4, 5, 6};
    };

    UserData();  // With every first value.
    ~UserData();

    std::string GetJSONString() const;
    // A key that is missing gives its first value; a text that is no JSON object changes nothing.
    void SetJSONString(std::string_view text);

    // --- Battles

    Preference<int32_t> battle_play_speed;
    // A Battle::AutoStartState for each kind of dungeon.
    Preference<uint8_t> auto_in_battle, auto_in_battle_acient, auto_in_battle_jewel, auto_in_battle_pet,
        auto_in_battle_tower, auto_in_battle_arena, auto_in_battle_guild, auto_in_battle_world_raid,
        auto_in_battle_boss, auto_in_battle_mythology_equipment, auto_in_battle_rune, auto_in_battle_event,
        auto_in_battle_unit_advance;
    Preference<bool, Saves::Later> enable_FriendSkill_Normal, enable_FriendSkill_Equipment, enable_FriendSkill_Jewel,
        enable_FriendSkill_Pet, enable_FriendSkill_Mythology_Equipment;
    Preference<std::string> friendly_match_party_json, guild_virtual_battle_json;
    AutomaticChangeSlotInfo automaticChangeSlotInfo;

    // --- Where the player was last

    Preference<int64_t> lastConnectTime;
    Preference<int32_t, Saves::AccountIfChanged> last_logged_channel, currentNormalMode, currentNormalDungeonId;
    Preference<int32_t> currentTowerMode, arena_tab_index, lastPlayFloor_Jewel, lastPlayFloor_Equip;

    // --- Orders and filters of lists

    Preference<int32_t> unitSortType, unitSortType_Normal, unitSortType_Tower, unitSortType_Secret, card_equip_sort;
    Preference<bool> IsCardFilter, isRuneOptionInfo, isRuneFilterMyUnit, awakenSkillPopupOn;

    bool fitUnits_AddMyUnits() const { return m_fitUnits_AddMyUnits; }
    bool fitUnits_AttackToggle() const { return m_fitUnits_AttackToggle; }
    bool fitUnits_DefenceToggle() const { return m_fitUnits_DefenceToggle; }
    bool fitUnits_SupportToggle() const { return m_fitUnits_SupportToggle; }
    void FitUnitsSaveValue(bool addMyUnits, bool attackToggle, bool defenceToggle, bool supportToggle);

    // --- Explanations and notices that were shown

    Preference<bool> isRuneSpaceOpenTuto, isSecretDungeonTuto, isTowerDungeonHellTuto, isTowerDungeonHellPartyTuto;
    Preference<int32_t> last_stage_tutorial;
    Preference<int32_t> shownEventNoticeWorldMap;     // 0 none due, 1 due, 2 shown.
    Preference<int64_t> showWorldRaidNoticeWorldMap;  // The start of the league whose notice was shown.
    Preference<bool> ArenaEventRuleConfirm;
    Preference<bool, Saves::AccountIfChanged> storeHouseNews;  // Since the player last looked into the storehouse.
    Preference<int64_t> ArenaEventRultConfirmTime, newGuildBoardConfirmTime, reviewTimeStamp;

    // --- The shop

    Preference<ShopPackageType> today_shop_package;
    Preference<int64_t> StarterPackStartTime, LevelUpPack1EndTime, LevelUpPack2EndTime;
    Preference<bool> levelupPackageCloseNotice;

    int32_t ShopSummonTapEntryCount() const { return m_shopSummonTapEntryCount; }
    void SetShopSummonTapEntryCount(int32_t count);  // Stops at 7, and is no longer saved from there on.

    // --- Costumes that the player has seen

    bool IsNewCostumeByRscID(int32_t rscId) const;
    bool AddCheckCostumeRscId(int32_t rscId);  // Answers whether it was new.
    void AddCheckCostumeRscIdByDic(const QFDictionary<int32_t, int32_t>& rscIdsAsValues);
    JSONObject GetCostumeRscIDJson() const;
    void SetJsonCostumeRSCID(JSONRef rscIds);

    // --- Records that features keep here. Each stays at its address as long as this one.

    const std::unique_ptr<EquipAllSellOption> equipAllSellOptionInfo;
    const std::unique_ptr<EquipAllExtractOption> equipAllExtractOptionInfo;
    const std::unique_ptr<ShowOnTodayController> showOnToday;
    const std::unique_ptr<RefreshTimeController> refreshTime;
    const std::unique_ptr<DungeonRecord> equip_dungeon_record, jewel_dungeon_record, pet_dungeon_record,
        mythology_equipment_dungeon_record;
    const std::unique_ptr<GuildBattleUserDataInfo> guild_battle_user_data_info;
    const std::unique_ptr<BlockUserDataInfo> block_user_data_info;
    const std::unique_ptr<JewelBatchPowerUpUserDataInfo> jewel_batch_powerup_user_info;
    const std::unique_ptr<PackageCollectionInfo> packageCollection_info;
    const std::unique_ptr<HeroPowerUpTabStateInfo> heroPowerUpTabState_info;
    const std::unique_ptr<GameGuideNoti> gameGuideNoti;

    // --- Notifications (UserDataPush.cpp). The game server keeps these settings; the file does not.

    static constexpr int32_t defaultHour = 23, defaultInterval = 8;  // The quiet hours until the player chooses.

    bool IsPushDoNotDisturb() const { return _pushDoNotDisturb.dnd_on; }
    void SetIsPushDoNotDisturb(bool on) { _pushDoNotDisturb.dnd_on = on; }
    int32_t pushDoNotDisturbStartTime() const { return _pushDoNotDisturb.startTime; }
    void SetPushDoNotDisturbStartTime(int32_t seconds) { _pushDoNotDisturb.startTime = seconds; }
    int32_t pushDoNotDisturbInterval() const { return _pushDoNotDisturb.interval; }
    void SetPushDoNotDisturbInterval(int32_t seconds) { _pushDoNotDisturb.interval = seconds; }
    bool IsFirstPushData() const { return _pushDoNotDisturb.startTime == PushDoNotDisturb::kNeverChosen; }

    bool IsPushAllOnOff() const { return _pushAllOnOff; }  // True when all are off.
    bool isPushOn(PushSettingData::PUSH_TYPE type) const;
    void AddPushData(PushSettingData::PUSH_TYPE type, int32_t on);

    void SetPushData(JSONRef json);                   // Takes the server's settings.
    JSONObject& GetPushData(JSONObject& json) const;  // Adds them to a request.
    // Tell the push module, after the server's settings and after the player's changes.
    void SetServerPushData();
    void UpdatePushData();
    // Schedule anew what the player wants: all local notifications, or those of full energy and battle points.
    void RescheduleLocalPushes() const;
    void RescheduleRechargePushes() const;

private:
    template <class F>
    void Fields(F&& f);
    void Read(const JSONObject& stored);

    void RecomputePushes();
    void CancelUnwantedPushes() const;

    int32_t m_shopSummonTapEntryCount = 0;
    bool m_fitUnits_AddMyUnits = false, m_fitUnits_AttackToggle = false, m_fitUnits_DefenceToggle = false,
         m_fitUnits_SupportToggle = false;
    QFDictionary<int32_t, int32_t> m_dicCostume;

    PushDoNotDisturb _pushDoNotDisturb;
    QFDictionary<PushSettingData::PUSH_TYPE, PushSettingData> _pushSettingData;
    bool _pushAllOnOff = false;
};

}  // namespace gh
