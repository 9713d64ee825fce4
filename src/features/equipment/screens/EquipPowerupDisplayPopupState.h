#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "app/Game.h"
#include "data/schema/ShopRows.h"
#include "engine/scene/Routine.h"
#include "ui/PopupState.h"

namespace gh {

class QFEquipmentInstance;

struct PowerupOpening {
    std::shared_ptr<QFEquipmentInstance> equipment;  // The player's own, which the replies fill anew.
};

// Powers a piece up: once, again and again up to a level, or by a ticket that leads there at once.
class EquipPowerupDisplayPopupState : public PopupWith<PowerupOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIP_POWERUP_DISPLAY_POPUP_STATE;

    // The level at which a repetition ends; ONCE is one more than there is.
    enum class REPEAT_POWER_UP_TYPE {
        ONCE = 1,
        PLUS_TWO = 2,
        PLUS_FOUR = 4,
        PLUS_SIX = 6,
        PLUS_EIGHT = 8,
        PLUS_TEN = 10
    };

    // Those up to WAIT are idle; in the others nothing but the stop button answers.
    enum class POWERUP_ANI_TYPE {
        INIT,
        WAIT,
        REPEAT_INIT,       // The first result of a repetition plays, or the second attempt is on its way.
        REPEAT_WAIT,       // The first attempt of a repetition is on its way.
        ONCE_WAIT,         // A single attempt is on its way.
        REPEAT_PROGRESS,   // A later result plays.
        REPEAT_COMPLETED,  // A later attempt is on its way.
        ONCE_PROGRESS,     // The result of a single attempt plays.
        STOP,              // The player has had enough: the attempt under way is the last.
    };

    static void OpenPopup(const std::shared_ptr<QFEquipmentInstance>& piece);

    EquipPowerupDisplayPopupState();

    void Start() override;
    void End() override;
    void OnTop() override;
    void OnNoTop() override;
    void OnPressBackKey() override;

    int32_t GetTotalCalcCost(int32_t level) const;  // Of one attempt from there, in gold. Nothing at the highest level.
    bool IsUsablePowerupStone() const;              // The player has the stones for the next attempt.

    // Plays what an attempt has brought, and then goes on with a repetition (EquipPowerupPlayback.cpp).
    void StartPowerup(const std::shared_ptr<QFEquipmentInstance>& after,
                      const std::shared_ptr<QFEquipmentInstance>& before, bool success);

    POWERUP_ANI_TYPE Phase() const { return current_ani_type; }

private:
    using Target = REPEAT_POWER_UP_TYPE;
    using Phases = POWERUP_ANI_TYPE;

    static constexpr std::string_view kStoneToggle = "EquipInfo/PowerUpStone/ToggleBtn",
                                      kTicketToggle = "EquipInfo/MaxPowerup/ToggleBtn",
                                      kCancel = "EquipInfo/02Cancel_Button", kOnce = "EquipInfo/03PowerUp_Button",
                                      kRepeat = "EquipInfo/03PowerUp_Successive_Button",
                                      kOnceCaption = "EquipInfo/03PowerUp_Button/Text",
                                      kRepeatCaption = "EquipInfo/03PowerUp_Successive_Button/OptionText",
                                      kByTicket = "EquipInfo/03PowerUp_Max_Button",
                                      kSheet = "EquipInfo/01EquipInfoBox/ExpectInfo/",
                                      kCannot = "EquipPowerupDisplayPopupState_CannotPowerUpEquipment",
                                      kTakesStones = "EquipPowerupDisplayPopupState_CannotPowerupByDontUseBlessedStone";
    static constexpr auto kLimit = VoradSummonLimit::ACTION_TYPE::EQUIPMENT_POWERUP;

    const QFEquipmentInstance& Piece() const { return *given.equipment; }
    bool IsBusy() const { return current_ani_type > Phases::WAIT; }
    static int32_t StoneLimit();  // The level from which on only blessed stones help.
    bool NeedsBlessedStones() const;
    QFGoodsType::Type Stones() const;
    bool UsesStones() const;
    bool UsesTicket() const;

    // --- What is shown

    void SetUI(bool withAnimate);
    void ShowName();
    void ShowOptions();
    void SetSocketInfo();
    void ShowBonus(bool withAnimate);
    void ShowBonusLine(std::string_view line, bool shown, bool withAnimate);
    void SetPowerupStoneUI();
    void SetMaxPowerupUI();
    void ShowLimit();
    void ShowPrices();
    std::string PricedCaption(std::string_view path) const;
    void SetOptionView(bool open);
    void SetOptionListRepeatType();
    void Choose(Target target);

    // --- What the player asks for

    void OnPowerupButton();
    void OnPowerupRepeatButton();
    void OnMaxPowerupButton();
    void OnStopButton();
    void OnOptionButton();
    void OnRepeatTypeButton(Target target);
    void OnCancelButton();
    void OnUseStoneButton();
    void OnUseMaxPowerupButton();
    void SetTicketMode(bool on);
    bool CanPay();
    bool CanUseStones(bool repeatedly);
    void Begin(Phases phase, int32_t purpose);
    int32_t PurposeOfTarget() const;
    Routine Attempt();
    Routine AttemptByItself();  // The next one of a repetition, unless it is stopped.

    // --- The playback

    void OnAnimationCompleted();
    void ReportToGuild();
    void ShowGains();
    void ShowNewSocket();
    void Continue();
    void EndRepetition(bool forgetStones);
    void Lock(bool locked);
    void UpdatePowerUpState(Phases phase);
    Routine UpdatePowerupAniCoroutine(Phases phase, Phases before);
    void ShowIdleButtons();
    void CloseIdleButtons() const;  // As long as they can do nothing.
    void HideIdleButtons();
    void ShowRunningButtons(bool shown);
    int32_t Paid() const;
    std::string_view ResultClip(std::string_view good, std::string_view bad) const;
    void PlayForge(std::string_view clip, float speed = 1);
    float PlayTransAni(std::string_view path, std::string_view clip);  // Answers its length.
    void Later(float seconds, std::function<void()> action);           // Unless it has closed by then.

    bool isSuccess = false;
    int32_t failures_ = 0;  // In a row.
    bool gotSocket_ = false;
    std::vector<int32_t> new_option_pos, increase_option_pos;
    Target current_repeat_type = Target::ONCE;
    Phases current_ani_type = Phases::INIT;
    bool isOptionOpen = false;
    int32_t repeat_count = 0;  // Further attempts of a repetition.
    int32_t purpose_lv = 0;
    RoutineHandle updateAniCoroutine;
};

}  // namespace gh
