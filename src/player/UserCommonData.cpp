/*
 * Holds the device's preferences and applies those that act at once on sound, sleep, frame sync
 * and Thai text. Fields is the single list of keys: GetJSONString runs it with a writer, while the
 * constructor and SetJSONString run it with a reader through Read. Read then hands the loaded
 * values to the engine without saving. The switch setters store, apply and, when asked, save
 * through UserDataManager.
 */
#include "player/UserCommonData.h"

#include <algorithm>
#include <functional>

#include "app/startup/DeviceFilePathManager.h"
#include "engine/controls/SpriteText.h"
#include "engine/device/Application.h"
#include "player/PreferenceFields.h"
#include "player/UserDataManager.h"
#include "ui/LanguageCode.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

using enum UserCommonData::GAME_SETTING;
using enum UserCommonData::SOUND_TYPE;

// A row's position is its enumerator's number, so an enumerator put in the middle needs its row at
// the same place.
struct Switch {
    std::string_view key;
    bool firstValue;
};

// In the order of their enumerations.
constexpr std::array<Switch, UserCommonData::kGameSettingCount> GAME_SETTING_STRING{{
    {"BATTLE_RESULT_VIBRATION", false},
    {"STAGE_STOP_BY_BONUS_MONSTER", false},
    {"BLESS_EFFECT_STOP_HERO_ICON", false},
    {"BLESS_EFFECT_STOP_HERO", false},
    {"NOT_SLEEP_DEVICE", true},
    {"DISPLAY_SKILL_RANGE", true},
    {"BATTERY_HEATING_DECREASE", false},
    {"AUTO_BATTLE_NOT_SECRET_NOTI", true},
    {"BLESS_EFFECT_STOP_EQUIPMENT_ICON", true},
    {"ACCEPT_FRIENDLY_MATCH", true},
    {"CONTINUE_AUTO_REPEAT_BATTLE", false},
    {"MYTHOLOGY_FARMING_POINT_LIMIT_NOTI", true},
}};
constexpr std::array<Switch, UserCommonData::kSoundTypeCount> SOUND_TYPE_STRING{{{"BGM", true}, {"SE", true}}};

constexpr int32_t kNoServer = -1;
constexpr std::string_view kMenuMusic = "3.MASTER_GLIMMERHOLD_Menu";

// The table's entry for a member of an enumeration; none for a number that is no member.
auto* EntryOf(auto& table, auto type) {
    // The cast turns a negative number into a huge one, so one comparison guards both ends: with
    // 12 rows, 11 gives the last row, while 12 and -1 give null.
    const auto index = static_cast<size_t>(type);
    return index < table.size() ? &table[index] : nullptr;
}

// The heroes whose review notice was shown, as a field of the record. Reading only adds to them.
struct ReviewedUnits {
    // A reference, so that reading fills the owner's list directly.
    std::vector<int32_t>& ids;

    JSONObject GetData() const { return ids; }
    void SetData(JSONRef stored) {
        for (const JSONRef id : stored) {
            // Skipping ids already held keeps the list free of duplicates: 5 and 8 held with 8 and
            // 9 stored gives 5, 8, 9.
            if (std::ranges::count(ids, id.Int32()) == 0) ids.push_back(id.Int32());
        }
    }
    // The reader calls this when the key is missing. Without it the reader would assign a new
    // record, which a struct with a reference member does not allow.
    void Init() { ids.clear(); }
};

// Names only the two values that a first start chooses for itself; every other key is missing and
// takes its first value from Fields. The language is the device's own when the game supports it,
// else the default one.
JSONObject FirstStart() {
    const std::string device = LanguageCode::GetGameLanguageCode();
    const bool isSpoken = LanguageCode::SupportedLanguage::IsSupportLanCode(device);
    return JSONObject::Object({{"LANGUAGE_CODE", isSpoken ? device : LanguageCode::GetDefaultLanCode()},
                               {"new_language_exception_ind_tha", ""}});
}

}  // namespace

// The stored text, in its order: key, field and the value for a text that lacks the key.
template <class F>
void UserCommonData::Fields(F&& f) {
    ReviewedUnits reviewedUnits{_dicReviewUnitGuide};

    f("IOS_GAMECENTER", IsIOSGameCenterLogin, false);
    f("AD_GAMECENTER", IsADGameCenterLogin, true);
    f("DEFAULT_SERVER", defaultServer, kNoServer);
    // The reader calls the function only when the key is missing, and the writer ignores it.
    f("LANGUAGE_CODE", currentLanguage, &LanguageCode::GetDefaultLanCode);
    f("CHAT_LINE", chatLine, _chatLineDefault);
    f("CHAT_DISPLAY", chatDisplay, false);
    f("new_language_exception_ind_tha", new_language_list, R"(["THA"])");
    f("PERSISTENT_DATA_PATH_KEY", currentPersistentDataPath, &DeviceFilePathManager::GetFirstPriorityBestPath);
    f("IOS_OPEN_WARNING", isIosOpenWarning, false);
    f("Equipment_PowerUp_Repeat_Btn", IsRepeatEquipmentPowerUpBtnNotice, false);
    f("Equipment_PowerUp_Option_Btn", IsRepeatEquipmentOptionBtnNotice, false);
    f("Jewel_Batch_PowerUp_Tutorial", IsJewelBatchPowerUpTutorial, false);
    f("Advances_Unit_Tutorial", IsAdvancesUnitTutorial, false);
    f("Automatic_Change_Unit_Tutorial", IsAutomaticChangeUnitTutorial, false);
    f("Equipment_Transcend_Tutorial", IsEquipmentTranscendTutorial, false);
    f("Bless_Unit_Guide_Tutorial", IsBlessUnitGuildTutorial, false);
    f("Unit_Auto_PowerUp_Tutorial", IsUnitAutoPowerUpTutorial, false);
    // The counter walks beside the table, so row 4 fills _dicGameSetting[4]. These are plain
    // bools, not Preferences, so changing one saves nothing by itself.
    for (size_t i = 0; const auto& [key, first] : GAME_SETTING_STRING) f(key, _dicGameSetting[i++], first);
    for (size_t i = 0; const auto& [key, first] : SOUND_TYPE_STRING) f(key, _dicSound[i++], first);
    f("review_unit_list", reviewedUnits);
}

UserCommonData::UserCommonData() {
    // Uses the same path as a stored text, so first values and engine settings are made in one
    // place.
    Read(FirstStart());
}

std::string UserCommonData::GetJSONString() const {
    PreferenceWriter writer;
    const_cast<UserCommonData*>(this)->Fields(writer);  // The one list serves both ways; the writer changes nothing.
    return writer.object.Print();
}

void UserCommonData::SetJSONString(std::string_view text) {
    if (const auto stored = JSONObject::Parse(text); stored.IsObject()) Read(stored);
}

void UserCommonData::Read(const JSONObject& stored) {
    Fields(PreferenceReader{stored});
    // Any number below 1 means no server: a value of the wrong kind reads as 0 and becomes -1
    // here. Unsaved is used because Set would save in the middle of reading.
    if (defaultServer() < 1) defaultServer.Unsaved() = kNoServer;

    SpriteText::thaiComposition = currentLanguage() == "THA";
    // Sets each switch to the value it already holds, for the side effect of passing it to the
    // engine. Only these two game settings have such an effect; one that gains an effect in
    // SetGameSetting belongs in this list too.
    for (const auto type : {NOT_SLEEP_DEVICE, BATTERY_HEATING_DECREASE})
        SetGameSetting(type, GetGameSetting(type), /*isSave=*/false);
    for (const auto type : {BGM, SE}) SetSoundSetting(type, GetSoundSetting(type), /*isSave=*/false);
}

// --- Switches

bool UserCommonData::GetGameSetting(GAME_SETTING type) const {
    const bool* setting = EntryOf(_dicGameSetting, type);
    return !setting || *setting;
}

// Only the table write depends on the type being a member; a number that is none changes no
// switch, but with isSave it still saves.
void UserCommonData::SetGameSetting(GAME_SETTING type, bool value, bool isSave) {
    using enum Application::SleepTimeout;
    if (bool* setting = EntryOf(_dicGameSetting, type)) *setting = value;
    if (type == BATTERY_HEATING_DECREASE) Application::SetVSyncCount(value ? 2 : 0);
    if (type == NOT_SLEEP_DEVICE) Application::SetSleepTimeout(value ? NeverSleep : SystemSetting);
    if (isSave) UserDataManager::SaveCommonData();
}

bool UserCommonData::IsAllGameSetting() const {
    return std::ranges::all_of(_dicGameSetting, std::identity());
}

void UserCommonData::AllSetGameSetting(bool value) {
    // Saving is held back in the loop, so twelve changes cost one save. The display effects still
    // run for each switch that has one.
    for (int type = 0; type < kGameSettingCount; ++type) SetGameSetting(GAME_SETTING{type}, value, /*isSave=*/false);
    UserDataManager::SaveCommonData();
}

std::string_view UserCommonData::GetGameSettingString(GAME_SETTING type) {
    const Switch* setting = EntryOf(GAME_SETTING_STRING, type);
    return setting ? setting->key : "";
}

bool UserCommonData::GetSoundSetting(SOUND_TYPE type) const {
    const bool* setting = EntryOf(_dicSound, type);
    return !setting || *setting;
}

void UserCommonData::SetSoundSetting(SOUND_TYPE type, bool value, bool isSave) {
    if (bool* setting = EntryOf(_dicSound, type)) *setting = value;
    if (type == SE) QFSound::SE_ON = value;
    if (type == BGM) QFSound::BGM_ON = value;
    // Loading ends here: the flags are set, but no music starts or stops and nothing is saved.
    if (!isSave) return;

    // Switching music on asks for the menu track, whatever was playing before it was switched off.
    // Effects have nothing to start again, so they are only stopped.
    if (type == BGM && value) QFSound::PlayBGM(kMenuMusic);
    if (type == BGM && !value) QFSound::StopBGM();
    if (type == SE && !value) QFSound::StopSE();
    UserDataManager::SaveCommonData();
}

std::string_view UserCommonData::GetSoundTypeString(SOUND_TYPE type) {
    const Switch* setting = EntryOf(SOUND_TYPE_STRING, type);
    return setting ? setting->key : "";
}

// --- Review notices

bool UserCommonData::IsReviewUnitByRscId(int32_t rscId) const {
    return std::ranges::count(_dicReviewUnitGuide, rscId) == 0;
}

void UserCommonData::AddReviewUnit(int32_t rscId) {
    // An id already listed returns early, which avoids both a duplicate and a needless save.
    if (!IsReviewUnitByRscId(rscId)) return;
    _dicReviewUnitGuide.push_back(rscId);
    UserDataManager::SaveCommonData();
}

}  // namespace gh
