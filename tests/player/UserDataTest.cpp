/*
 * Checks the JSON text of an account's record: the first values it writes, that stored values
 * return by the rules of their fields, and that malformed text does no harm. Records are compared
 * through their text, parsed again by TextOf. The table of first values serves as the reference,
 * and the tests change one key or all keys of a fresh record's text and read the result back.
 * Marks of what was shown today have a check of their own, because they are merged and not
 * replaced.
 */
#include "player/UserData.h"

#include "engine/text/JSONObject.h"
#include "player/ShowOnTodayController.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using UserDataTest = EngineTest;

// What files on players' devices look like, with the nested records left empty.
constexpr std::string_view kFirstText = R"({
    "equip_all_sell_option_detail":{}, "equip_all_extract_option_detail":{}, "lastConnectTime":0,
    "last_logged_channel":0, "card_equip_sort":0, "battle_play_speed":3, "auto_in_battle":0,
    "auto_in_battle_acient":1, "auto_in_battle_jewel":1, "auto_in_battle_pet":1, "auto_in_battle_tower":1,
    "auto_in_battle_arena":0, "auto_in_battle_guild":0, "auto_in_battle_boss":0, "auto_in_battle_world_raid":0,
    "auto_in_battle_mythology_equipment":0, "auto_in_battle_rune":1, "auto_in_battle_event":1,
    "auto_in_battle_unit_advance":0, "isRuneOptionInfo":true, "isRuneFilterMyUnit":false,
    "isRuneSpaceOpenTuto":false, "isSecretDungeonTuto":false, "isTowerDungeonHellTuto":false,
    "isTowerDungeonHellPartyTuto":false, "shownEventNoticeWorldMap":0, "shownWorldRaidNoticeWorldMap":0,
    "cardFilter":false, "last_stage_tutorial":0, "arena_tab_index":1, "awakenSkillPopupOn":false,
    "showOnToday":{}, "today_shop_package":7, "refreshTime":{}, "starterPackStart":0, "reviewTimeStamp":0,
    "equip_dungeon_record":{}, "jewel_dungeon_record":{}, "pet_dungeon_record":{},
    "m_mythology_equipment_dungeon_record":{}, "levelupPackageCloseNotice":false, "levelUpPack1EndTime":0,
    "levelUpPack2EndTime":0, "current_normal_mode":-1, "current_noraml_dungeon_id":-1, "current_tower_mode":-1,
    "unit_sort_type":1, "unit_sort_type_normal":14, "unit_sort_type_tower":1, "unit_sort_type_secret":18,
    "last_play_floor_jewel":0, "last_play_floor_equip":0, "guild_battle_user_data_info":{},
    "block_user_data_info":{}, "jewel_batch_powerup_user_info":{}, "fit_units_addmyunits":false,
    "fit_units_attack_toggle":true, "fit_units_defence_toggle":true, "fit_units_support_toggle":true,
    "newGuildBoardConfirmTime":0, "shop_summontap_entry_count":0, "packageCollectionShowNew":{},
    "HeroPowerUpTabState":{}, "friendly_match_party_json":"[0,0,0,0,0,0,0,0,0,0]",
    "guild_virtual_battle_json":"", "ArenaEventRuleConfirm":false, "storeHouseNews":false,
    "ArenaEventRultConfirmTime":0,
    "enable_friendskill_normal":true, "enable_friendskill_equipment":true, "enable_friendskill_jewel":true,
    "enable_friendskill_pet":true, "enable_friendskill_mythology_equipment":true, "costume_rsc_ids":[],
    "automatic_change_slot_info":{}, "game_guide_noti":[]})";

JSONObject TextOf(const UserData& data) {
    return JSONObject::Parse(data.GetJSONString());
}

TEST_F(UserDataTest, ANewRecordWritesItsFirstValuesInTheirOrder) {
    auto written = TextOf(UserData());
    for (const std::string& key : written.Keys()) {
        // The nested records have contents of their own, which the reference leaves out. Lists and
        // plain values are still compared in full.
        if (written[key]->IsObject()) *written.GetField(key) = JSONObject::Object();
    }
    EXPECT_EQ(written, JSONObject::Parse(kFirstText));
}

TEST_F(UserDataTest, EveryPlainKeyHasAFieldOfItsOwn) {
    const auto first = TextOf(UserData());
    for (const auto [key, value] : first.Members()) {
        auto changed = first;
        // 100 is added because it fits even a field of one byte, and because 114 passes
        // unit_sort_type_normal, which refuses a stored 1. Objects and lists keep their first
        // values here.
        if (value.Type() == JSONType::Number) changed.SetField(key, value.Int64() + 100);
        if (value.Type() == JSONType::Bool) changed.SetField(key, !value.Bool());
        if (value.Type() == JSONType::String) changed.SetField(key, "[1]");
        UserData data;
        data.SetJSONString(changed.Print());
        EXPECT_EQ(TextOf(data)[key].Print(), changed[key].Print()) << key;
        // The whole text is compared as well, so two keys that shared one field, or a key that
        // altered its neighbour, would be found.
        EXPECT_TRUE(TextOf(data) == changed) << key;
    }
}

// Single values first. 9007199254740993 is 2 to the 53rd plus 1, which a double cannot hold. 258
// returns as 2, the rest after 256. A text where a number belongs gives 0 and a number where a
// switch belongs gives false, and not the first values 3 and true. A stored 1 for
// unit_sort_type_normal becomes 14.
TEST_F(UserDataTest, StoredValuesComeBackByTheirRules) {
    const struct {
        // Lists and nested records have rules of their own. Costumes keep the first of two equal
        // ids, so 7,3,7 becomes 7,3, while fix_slot_list keeps the last, so 2,5,2 becomes 5,2.
        // Marks drop a key that is no number, refreshTime drops the key 2, and a blocked user
        // without name and time is dropped whole. A partial slot record is filled up with its
        // defaults.
        std::string_view key, stored, comesBack;  // Empty: as it was stored.
    } cases[] = {
        {"lastConnectTime", "9007199254740993"},
        {"auto_in_battle", "258", "2"},
        {"battle_play_speed", R"("fast")", "0"},
        {"isRuneOptionInfo", "1", "false"},
        {"unit_sort_type_normal", "1", "14"},
        {"costume_rsc_ids", "[7,3,7]", "[7,3]"},
        {"game_guide_noti", "[4,2]"},
        {"showOnToday", R"({"18":20000,"x":1,"500":0})", R"({"18":20000,"500":0})"},
        {"refreshTime", R"({"0":5,"1":6,"2":7})", R"({"0":5,"1":6})"},
        {"pet_dungeon_record", R"({"2":130,"1":9223372036854775807})"},
        {"block_user_data_info", R"({"UserID_0":9,"NickName_0":"Moss","BlockTime_0":5,"UserID_1":8})",
         R"({"UserID_0":9,"NickName_0":"Moss","BlockTime_0":5})"},
        {"packageCollectionShowNew", R"({"0":{"id":7,"type":4,"isShow":1,"isNew":0,"showTime":480000}})"},
        {"automatic_change_slot_info", R"({"b_on":true,"fix_slot_list":[2,5,2]})",
         R"({"b_on":true,"fix_slot_list":[5,2],"select_quality_list":[3,4,5,6],"order_type":false,)"
         R"("change_target_enable_skill_ai":false,"play_cant_change_unit":false})"},
    };
    for (const auto& [key, stored, comesBack] : cases) {
        UserData data;
        data.SetJSONString(JSONObject::Object({{key, JSONObject::Parse(stored)}}).Print());
        EXPECT_EQ(TextOf(data)[key].Print(), comesBack.empty() ? stored : comesBack) << key;

        // An empty object puts a used record back to its first values, so nothing of an earlier
        // text lingers.
        data.SetJSONString("{}");
        EXPECT_TRUE(TextOf(data) == TextOf(UserData())) << key;
    }
}

TEST_F(UserDataTest, NoTextOfAWrongShapeBreaksTheRecord) {
    const auto first = TextOf(UserData());
    for (const std::string_view value : {"null", "7", R"("x")", "[[],null,{}]", R"({"0":null,"1":[]})"}) {
        auto stored = first;
        // The wrong value goes under every key at once, nested records and lists included. The
        // values that result are not checked, just that nothing is thrown.
        for (const std::string& key : first.Keys()) stored.SetField(key, JSONObject::Parse(value));
        EXPECT_NO_THROW(UserData().SetJSONString(stored.Print())) << value;
    }

    UserData data;
    data.SetJSONString(R"({"arena_tab_index":2})");
    // Text that does not parse, or is no object, is ignored as a whole and the held values stay.
    // This differs from an empty object, which resets them.
    for (const std::string_view broken : {"", "{", "[]"}) data.SetJSONString(broken);
    EXPECT_EQ(data.arena_tab_index(), 2);
}

TEST_F(UserDataTest, MarksAreLaidOverThoseThatAreHeld) {
    ShowOnTodayController marks;
    marks.SetByJSON(JSONObject::Parse(R"({"18":19999,"3":19990})"));
    marks.SetByJSON(JSONObject::Parse(R"({"18":20000})"));
    EXPECT_EQ(marks.GetByID(3), 19990);
    // Asking for an unknown mark gives 0 and also adds it, so the text below has an entry for 500.
    EXPECT_EQ(marks.GetByID(500), 0);
    // The second text replaced the mark for 18 and left 3 alone, as it did not mention it.
    EXPECT_EQ(marks.GetJSON().Print(), R"({"18":20000,"3":19990,"500":0})");
}

}  // namespace
}  // namespace gh
