// What the power-up screen plays once an attempt has been answered, and how a repetition goes on.

#include "engine/animation/Animation.h"
#include "engine/controls/Toggle.h"
#include "engine/words/Says.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipPowerupDisplayPopupState.h"
#include "features/guild/GuildMissionManager.h"
#include "features/items/TakingOff.h"
#include "features/summons/SummonLimit.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/ScreenEffect.h"
#include "ui/Undisturbed.h"
#include "ui/widgets/AniEvent.h"

namespace gh {
namespace {
namespace playback {

constexpr std::string_view kForge = "EquipPowerupDisplay", kStop = "EquipInfo/06Stop_Button",
                           kTargets = "EquipInfo/PowerUp_Option_Button", kCost = "EquipInfo/06SuccessivePowerUp_Cost",
                           kPaid = "EquipInfo/CostMoney", kLeft = "EquipPowerupDisplay/SuccessivePowerUp_Left",
                           kHighlight = "Equip_PowerUp";
constexpr float kPause = 0.2f;

Routine After(float seconds, std::function<void()> action) {
    co_await Seconds(seconds);
    action();
}

}  // namespace playback
}  // namespace

// --- The result

void EquipPowerupDisplayPopupState::StartPowerup(const std::shared_ptr<QFEquipmentInstance>& after,
                                                 const std::shared_ptr<QFEquipmentInstance>& before, bool success) {
    if (!IsOpen()) return;
    given.equipment = after;
    isSuccess = success;
    gotSocket_ = after->SocketCount() > before->SocketCount();
    new_option_pos.clear();
    increase_option_pos.clear();
    for (int32_t index = 1; index < std::ssize(after->option); ++index) {
        if (index >= std::ssize(before->option))
            new_option_pos.push_back(index);
        else if (after->option[index].value != before->option[index].value)
            increase_option_pos.push_back(index);
    }

    if (current_ani_type == Phases::ONCE_WAIT)
        UpdatePowerUpState(Phases::ONCE_PROGRESS);
    else if (current_ani_type == Phases::REPEAT_WAIT)
        UpdatePowerUpState(Phases::REPEAT_INIT);
    else if (current_ani_type != Phases::STOP)
        UpdatePowerUpState(Phases::REPEAT_PROGRESS);

    constexpr float kSpeed = 1.2f;
    SetTextById(success ? "EquipPowerupDisplay/Result/Text_Success" : "EquipPowerupDisplay/Result/Text_Failure",
                success ? "Common_PowerUpSuccess" : "Common_PowerUpFail");
    failures_ = success ? 0 : failures_ + 1;  // The very same words would be no news on the terminal.
    Says::On(Get("EquipPowerupDisplay/Result/Text_Failure"),
             failures_ > 1 ? "{0}, " + Format("{0} times in a row", failures_) : "");
    Get<AniEvent>(playback::kForge).SetRoutine([this] { OnAnimationCompleted(); });
    PlayForge(ResultClip("_on_Good", "_on_Bad"), kSpeed);
}

void EquipPowerupDisplayPopupState::OnAnimationCompleted() {
    QFSound::StopSE();
    ReportToGuild();
    ShowGains();
    SetUI(isSuccess);
    if (current_ani_type == Phases::REPEAT_PROGRESS) UpdatePowerUpState(Phases::REPEAT_COMPLETED);
    PlayForge(ResultClip("_Good", "_Bad"));
    QFSound::PlaySE(isSuccess ? "General_PopUp_Good" : "General_PopUp_Bad");
    if (UsesTicket()) Get<Toggle>(kTicketToggle).SetOn(false);

    if (current_ani_type != Phases::ONCE_PROGRESS && current_ani_type != Phases::STOP) return Continue();
    if (Piece().powerup_lv >= purpose_lv) current_repeat_type = Target::ONCE;
    Lock(false);
    EndRepetition(false);
}

void EquipPowerupDisplayPopupState::ReportToGuild() {
    using enum QFGuild::MISSION_TYPE;
    QFEquipmentInstance& piece = *given.equipment;
    GuildMissionManager::ClearMissionInfoInstance(isSuccess ? EQUIPMENT_POWER_UP_FAIL : EQUIPMENT_POWER_UP_SUCCESS);
    GuildMissionManager::ReportDeed(isSuccess ? EQUIPMENT_POWER_UP_SUCCESS : EQUIPMENT_POWER_UP_FAIL,
                                    {piece, {QFGuild::CONDITION_TYPE::EQUIP_POWERUP, 1}});
    if (gotSocket_) GuildMissionManager::ReportDeed(EQUIPMENT_POWER_UP_SOCKET, {piece});

    QFChatUI* chat = isSuccess && piece.powerup_lv >= StoneLimit() ? QFChatUI::Instance() : nullptr;
    if (chat)
        chat->TriggerNotify(piece.powerup_lv == StoneLimit() ? QFChatUI::GotType::Powerup
                                                             : QFChatUI::GotType::BlessedPowerup);
}

// What has grown is pointed out: the level's value, the options that are new or higher, and a new socket.
void EquipPowerupDisplayPopupState::ShowGains() {
    const auto highlight = [this](float delay, std::string path) {
        Later(delay, [this, path = std::string(kSheet) + path] { PlayTransAni(path, playback::kHighlight); });
    };
    if (isSuccess) {
        highlight(0, "02Text_Option01_Number");
        highlight(0.1f, "02Text_Option01_After");
    }
    constexpr int32_t kLines = 3;
    for (const int32_t index : new_option_pos) {
        if (index >= kLines) continue;
        highlight(0.2f, Format("02Text_Option0{0}", index + 1));
        highlight(0.3f, Format("02Text_Option0{0}_Number", index + 1));
    }
    for (const int32_t index : increase_option_pos) {
        if (index < kLines) highlight(0.2f, Format("02Text_Option0{0}_Number", index + 1));
    }
    if (gotSocket_) ShowNewSocket();
}

void EquipPowerupDisplayPopupState::ShowNewSocket() {
    constexpr float kLasts = 1;
    GameObject& socket = Get(Format("{0}EmptySocket{1}", kSheet, Piece().SocketCount()));
    const Ref<GameObject> effect = PlayScreenEffect(socket, "Prefabs/UIEffect/SoketActive");
    Later(kLasts, [effect] {
        if (effect) effect->Destroy();
    });
}

// --- A repetition

void EquipPowerupDisplayPopupState::Continue() {
    const auto end = [this](std::string_view reason, bool forgetStones = false) {
        Lock(false);
        if (!reason.empty()) GameUI::ToastPopupMessegeWithTextID(reason);
        EndRepetition(forgetStones);
    };
    const int32_t level = Piece().powerup_lv;
    if (!Piece().canPowerUp()) return end(kCannot, true);
    if (isSuccess && level == StoneLimit()) {
        current_repeat_type = Target::ONCE;
        return end("EquipPowerupDisplayPopupState_AchieveTo10Level", true);
    }
    if (!TakingOff::HasGold(GetTotalCalcCost(level))) return end("");
    if (level >= purpose_lv) {
        current_repeat_type = Target::ONCE;
        return end("EquipPowerupDisplayPopupState_PurposeCompleted");
    }
    if (--repeat_count < 0) return end("EquipPowerupDisplayPopupState_RepeatCountZero");
    if (UsesStones() && !IsUsablePowerupStone()) return end("EquipPowerupDisplayPopupState_NotEnoughStone", true);
    if (SummonLimit::IsReached(kLimit, 0)) return end("Common_PowerupLimited_ForVorad");
    StartRoutine(AttemptByItself());
}

Routine EquipPowerupDisplayPopupState::AttemptByItself() {
    SetText(std::string(playback::kCost) + "/Text_num", std::to_string(GetTotalCalcCost(Piece().powerup_lv)));
    co_await Until(Undisturbed(0, this, [this] { return current_ani_type != Phases::STOP; }));
    if (current_ani_type == Phases::STOP) {
        Lock(false);
        EndRepetition(false);
    } else {
        StartRoutine(Attempt());
    }
}

void EquipPowerupDisplayPopupState::EndRepetition(bool forgetStones) {
    UpdatePowerUpState(Phases::WAIT);
    if (forgetStones || !IsUsablePowerupStone()) Get<Toggle>(kStoneToggle).SetOn(false);
}

void EquipPowerupDisplayPopupState::Lock(bool locked) {
    GameUI::TopShopButtonLock = locked;
    for (const std::string_view control : {kStoneToggle, kTicketToggle, kCancel})
        Get<Control>(control).SetControlIsEnabled(!locked);
}

// --- The controls of each phase

void EquipPowerupDisplayPopupState::UpdatePowerUpState(Phases phase) {
    updateAniCoroutine.Stop();
    const Phases before = std::exchange(current_ani_type, phase);
    updateAniCoroutine = StartRoutine(UpdatePowerupAniCoroutine(phase, before));
}

Routine EquipPowerupDisplayPopupState::UpdatePowerupAniCoroutine(Phases phase, Phases before) {
    switch (phase) {
        case Phases::INIT:
            purpose_lv = 0;
            SetOptionView(false);
            ShowIdleButtons();
            break;
        case Phases::WAIT:
            ShowPrices();
            if (before != Phases::ONCE_PROGRESS) {
                PlayTransAni(playback::kLeft, "Equip_PowerUpLeft_Off");
                co_await Seconds(PlayTransAni(playback::kStop, "Equip_PowerUpBT_Off4") + playback::kPause);
            }
            // The notice of a refusal hides the screen, where no clip could bring the buttons back.
            co_await Until([this] { return RootObj()->ActiveInHierarchy(); });
            ShowIdleButtons();
            PlayTransAni(playback::kTargets, "Equip_PowerUpBT_On1");
            PlayTransAni(kRepeat, "Equip_PowerUpBT_On2");
            PlayTransAni(kOnce, "Equip_PowerUpBT_On3");
            break;
        case Phases::REPEAT_INIT:
            HideIdleButtons();
            co_await Seconds(PlayTransAni(kOnce, "Equip_PowerUpBT_Off3") + playback::kPause);
            ShowRunningButtons(true);
            PlayTransAni(playback::kLeft, "Equip_PowerUpLeft_On");
            PlayTransAni(playback::kStop, "Equip_PowerUpBT_On4");
            [[fallthrough]];
        case Phases::REPEAT_PROGRESS:
            SetTextById(std::string(playback::kLeft) + "/Text", "EquipPowerupDisplay_RetryPowerUpCount", repeat_count);
            SetText(std::string(playback::kCost) + "/Text_num", std::to_string(Paid()));
            SetText(std::string(playback::kPaid) + "/CostText", std::to_string(Paid()));
            SetActive(playback::kPaid, true);
            co_await Seconds(PlayTransAni(playback::kPaid, "Equip_PowerUpCost"));
            SetActive(playback::kPaid, false);
            break;
        case Phases::ONCE_PROGRESS:
            HideIdleButtons();
            PlayTransAni(kOnce, "Equip_PowerUpBT_Off3");
            SetActive(kByTicket, false);
            SetActive(std::string(kOnce) + "/Disable", false);
            break;
        case Phases::REPEAT_COMPLETED:
        case Phases::REPEAT_WAIT:
        case Phases::ONCE_WAIT:
        case Phases::STOP: break;
    }
}

void EquipPowerupDisplayPopupState::ShowIdleButtons() {
    ShowPrices();
    ShowRunningButtons(false);
    SetActive(playback::kPaid, false);
    SetActive(kByTicket, false);
    SetActive(std::string(kOnce) + "/Disable", false);
    CloseIdleButtons();
}

void EquipPowerupDisplayPopupState::CloseIdleButtons() const {
    const std::string_view reason = !Piece().canPowerUp()                   ? kCannot
                                    : NeedsBlessedStones() && !UsesStones() ? kTakesStones
                                                                            : "";
    for (const std::string_view button : {kRepeat, kOnce})
        CloseFor(button, reason.empty() ? "" : LocalizedText::Get(reason));
    CloseFor(kTicketToggle,
             NeedsBlessedStones() ? LocalizedText::Get("EquipPowerupDisplayPopupState_CannotCheckByMaxPoweruped") : "");
}

void EquipPowerupDisplayPopupState::HideIdleButtons() {
    PlayTransAni(playback::kTargets, "Equip_PowerUpBT_Off1");
    PlayTransAni(kRepeat, "Equip_PowerUpBT_Off2");
}

void EquipPowerupDisplayPopupState::ShowRunningButtons(bool shown) {
    for (const std::string_view part : {playback::kStop, playback::kCost, playback::kLeft}) SetActive(part, shown);
    for (const std::string_view idle : {playback::kTargets, kRepeat, kOnce}) SetActive(idle, !shown);
    SetActive(std::string(playback::kStop) + "/Outline", false);
}

// The price of the attempt whose result is shown.
int32_t EquipPowerupDisplayPopupState::Paid() const {
    return GetTotalCalcCost(Piece().powerup_lv - (isSuccess ? 1 : 0));
}

// --- Clips

std::string_view EquipPowerupDisplayPopupState::ResultClip(std::string_view good, std::string_view bad) const {
    return isSuccess ? good : bad;
}

// With stones the fire burns in another colour.
void EquipPowerupDisplayPopupState::PlayForge(std::string_view clip, float speed) {
    auto& forge = Get<Animation>(playback::kForge);
    const std::string name = (UsesStones() ? "EquipEquipPowerup2" : "EquipEquipPowerup") + std::string(clip);
    if (AnimationState* state = forge.State(name)) state->speed = speed;
    forge.Play(name);
}

float EquipPowerupDisplayPopupState::PlayTransAni(std::string_view path, std::string_view clip) {
    auto* player = Find<Animation>(path);
    if (!player || !player->Object().ActiveInHierarchy()) return 0;
    player->Play(clip);
    const AnimationState* state = player->State(clip);
    return state ? state->Length() : 0;
}

void EquipPowerupDisplayPopupState::Later(float seconds, std::function<void()> action) {
    StartRoutine(playback::After(seconds, std::move(action)));
}

}  // namespace gh
