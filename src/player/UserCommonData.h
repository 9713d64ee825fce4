#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "player/Preference.h"

namespace gh {

class JSONObject;

// The preferences of this device, whoever is logged in. A new one is a line here and a line in Fields, which gives its
// key and the value that it has when the file lacks it.
class UserCommonData {
public:
    enum class GAME_SETTING {
        BATTLE_RESULT_VIBRATION,
        STAGE_STOP_BY_BONUS_MONSTER,
        BLESS_EFFECT_STOP_HERO_ICON,
        BLESS_EFFECT_STOP_HERO,
        NOT_SLEEP_DEVICE,
        DISPLAY_SKILL_RANGE,
        BATTERY_HEATING_DECREASE,
        AUTO_BATTLE_NOT_SECRET_NOTI,
        BLESS_EFFECT_STOP_EQUIPMENT_ICON,
        ACCEPT_FRIENDLY_MATCH,
        CONTINUE_AUTO_REPEAT_BATTLE,
        MYTHOLOGY_FARMING_POINT_LIMIT_NOTI,
    };
    enum class SOUND_TYPE { BGM, SE };

    static constexpr int kGameSettingCount = 12, kSoundTypeCount = 2;
    static constexpr int32_t _chatLineDefault = 2, _chatLineMax = 3;

    template <class T>
    using Value = Preference<T, Saves::Device>;

    UserCommonData();  // As on the first start; display and sound are set to match.

    std::string GetJSONString() const;
    // Display and sound follow what is read, and nothing is saved. A text that is no JSON object changes nothing.
    void SetJSONString(std::string_view text);

    // --- Switches. One that does not exist reads as on.

    bool GetGameSetting(GAME_SETTING type) const;
    void SetGameSetting(GAME_SETTING type, bool value, bool isSave);
    bool IsAllGameSetting() const;
    void AllSetGameSetting(bool value);
    static std::string_view GetGameSettingString(GAME_SETTING type);

    bool GetSoundSetting(SOUND_TYPE type) const;
    void SetSoundSetting(SOUND_TYPE type, bool value, bool isSave);  // Saving also starts or stops the music.
    static std::string_view GetSoundTypeString(SOUND_TYPE type);

    // --- The installation

    Value<int32_t> defaultServer;  // A QFServerManager::SERVER_TYPE; -1 is none chosen.
    Value<std::string> currentLanguage;
    Value<std::string> new_language_list;          // A JSON array of the language codes that an update brought.
    Value<std::string> currentPersistentDataPath;  // Where the downloaded content lies.
    Value<bool> IsADGameCenterLogin;               // Sign in to the platform's game service at the start.
    Value<bool> IsIOSGameCenterLogin, isIosOpenWarning;

    // --- Chat notices

    Value<int32_t> chatLine;
    Value<bool> chatDisplay;  // The lines stay on the screen.

    // --- Guides and notices that were shown

    Value<bool> IsBlessUnitGuildTutorial, IsJewelBatchPowerUpTutorial, IsAutomaticChangeUnitTutorial,
        IsRepeatEquipmentPowerUpBtnNotice, IsRepeatEquipmentOptionBtnNotice, IsEquipmentTranscendTutorial,
        IsAdvancesUnitTutorial, IsUnitAutoPowerUpTutorial;

    bool IsReviewUnitByRscId(int32_t rscId) const;  // True while the hero's review notice is still to be shown.
    void AddReviewUnit(int32_t rscId);

private:
    template <class F>
    void Fields(F&& f);
    void Read(const JSONObject& stored);

    std::array<bool, kGameSettingCount> _dicGameSetting{};
    std::array<bool, kSoundTypeCount> _dicSound{};
    std::vector<int32_t> _dicReviewUnitGuide;
};

}  // namespace gh
