/*
 * Checks the preferences that belong to the device and not to an account: how they are read from
 * JSON text, how reading them changes display, sound and text drawing, and which changes reach the
 * disk. The effects land in static state of Application, QFSound and SpriteText. Restart then
 * stands for the next run, in which only what was saved is left.
 */
#include "player/UserCommonData.h"

#include "data/GameCachePath.h"
#include "engine/controls/SpriteText.h"
#include "engine/device/Application.h"
#include "engine/io/Files.h"
#include "engine/text/JSONObject.h"
#include "player/UserDataManager.h"
#include "support/EngineTest.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

using enum UserCommonData::GAME_SETTING;
using UserCommonDataTest = EngineTest;

TEST_F(UserCommonDataTest, ATextWithoutKeysGivesTheValuesOfAnOlderFile) {
    UserCommonData data;
    EXPECT_EQ(data.new_language_list(), "");
    // A key that is absent takes its own default, which is not the same for all switches. A stored
    // DEFAULT_SERVER of 0 becomes -1, and the repeated 4 in the list is dropped while its first
    // place is kept.
    data.SetJSONString(R"({"PERSISTENT_DATA_PATH_KEY":"/card", "DEFAULT_SERVER":0, "review_unit_list":[4,2,4]})");
    EXPECT_EQ(JSONObject::Parse(data.GetJSONString()), JSONObject::Parse(R"({
        "IOS_GAMECENTER":false, "AD_GAMECENTER":true, "DEFAULT_SERVER":-1, "LANGUAGE_CODE":"ENG", "CHAT_LINE":2,
        "CHAT_DISPLAY":false, "new_language_exception_ind_tha":"[\"THA\"]", "PERSISTENT_DATA_PATH_KEY":"/card",
        "IOS_OPEN_WARNING":false, "Equipment_PowerUp_Repeat_Btn":false, "Equipment_PowerUp_Option_Btn":false,
        "Jewel_Batch_PowerUp_Tutorial":false, "Advances_Unit_Tutorial":false, "Automatic_Change_Unit_Tutorial":false,
        "Equipment_Transcend_Tutorial":false, "Bless_Unit_Guide_Tutorial":false, "Unit_Auto_PowerUp_Tutorial":false,
        "BATTLE_RESULT_VIBRATION":false, "STAGE_STOP_BY_BONUS_MONSTER":false, "BLESS_EFFECT_STOP_HERO_ICON":false,
        "BLESS_EFFECT_STOP_HERO":false, "NOT_SLEEP_DEVICE":true, "DISPLAY_SKILL_RANGE":true,
        "BATTERY_HEATING_DECREASE":false, "AUTO_BATTLE_NOT_SECRET_NOTI":true, "BLESS_EFFECT_STOP_EQUIPMENT_ICON":true,
        "ACCEPT_FRIENDLY_MATCH":true, "CONTINUE_AUTO_REPEAT_BATTLE":false, "MYTHOLOGY_FARMING_POINT_LIMIT_NOTI":true,
        "BGM":true, "SE":true, "review_unit_list":[4,2]})"));
}

TEST_F(UserCommonDataTest, DisplayAndSoundFollowWhatIsLoadedAndNothingIsWritten) {
    UserCommonData& data = UserDataManager::CommonData();
    // Checked before any text is loaded: the default of NOT_SLEEP_DEVICE is already in force once
    // CommonData has been asked for. The change below is therefore visible.
    EXPECT_EQ(Application::GetSleepTimeout(), Application::SleepTimeout::NeverSleep);

    data.SetJSONString(R"({"BATTERY_HEATING_DECREASE":true, "NOT_SLEEP_DEVICE":false, "BGM":false,
                           "LANGUAGE_CODE":"THA", "review_unit_list":[1]})");
    EXPECT_EQ(Application::VSyncCount(), 2);
    EXPECT_EQ(Application::GetSleepTimeout(), Application::SleepTimeout::SystemSetting);
    EXPECT_FALSE(QFSound::BGM_ON);
    // SE was absent from the text, so it is on although BGM was switched off.
    EXPECT_TRUE(QFSound::SE_ON);
    EXPECT_TRUE(SpriteText::thaiComposition);
    // Reading a text applies it but must not save it, so no file has appeared.
    EXPECT_FALSE(Files::Exists(GameCachePath::GameCachePath_CommonData()));
}

TEST_F(UserCommonDataTest, SavedSwitchesAndNoticesOutliveTheRun) {
    UserDataManager::CommonData().AllSetGameSetting(true);
    UserDataManager::CommonData().AddReviewUnit(1001);
    UserDataManager::CommonData().SetSoundSetting(UserCommonData::SOUND_TYPE::SE, false, true);
    // The last argument is false, so this change stays in memory. It makes IsAllGameSetting false
    // now, and after the restart the saved state with everything on is back.
    UserDataManager::CommonData().SetGameSetting(DISPLAY_SKILL_RANGE, false, false);
    EXPECT_FALSE(UserDataManager::CommonData().IsAllGameSetting());

    Restart();
    const UserCommonData& data = UserDataManager::CommonData();
    EXPECT_TRUE(data.IsAllGameSetting());
    EXPECT_FALSE(QFSound::SE_ON);
    // The answer is true for units that have not been added yet, so adding 1001 turns it false for
    // that id and leaves 1002 alone.
    EXPECT_FALSE(data.IsReviewUnitByRscId(1001));
    EXPECT_TRUE(data.IsReviewUnitByRscId(1002));
}

}  // namespace
}  // namespace gh
