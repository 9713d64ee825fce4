#include "features/equipment/screens/EquipPowerupDisplayPopupState.h"

#include <algorithm>
#include <cmath>

#include "core/UtilColor.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/animation/Animation.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/Toggle.h"
#include "engine/words/Says.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/requests/QFReqEquipmentPowerup.h"
#include "features/guild/GuildMissionManager.h"
#include "features/items/GearReplies.h"
#include "features/items/ItemIcon.h"
#include "features/items/ItemLooks.h"
#include "features/items/TakingOff.h"
#include "features/jewels/JewelIcon.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/ArtifactInfo.h"
#include "features/summons/SummonLimit.h"
#include "lobby/GameUIResourceBar.h"
#include "net/QFNetwork.h"
#include "player/GoodsRows.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/TextColors.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {
namespace forge {

const PopupClass<EquipPowerupDisplayPopupState> registered("Popup_EquipPowerupDisplay");

using Target = EquipPowerupDisplayPopupState::REPEAT_POWER_UP_TYPE;

struct TargetButton {
    Target target;
    std::string_view path, key;
};

constexpr TargetButton kTargets[] = {
    {Target::ONCE, "EquipInfo/OptionButtonList/Button1", "EquipPowerupDisplayPopupState_REPEAT_POWER_UP_TYPE_ONCE"},
    {Target::PLUS_TWO, "EquipInfo/OptionButtonList/Button2",
     "EquipPowerupDisplayPopupState_REPEAT_POWER_UP_TYPE_PLUS_TWO"},
    {Target::PLUS_FOUR, "EquipInfo/OptionButtonList/Button3",
     "EquipPowerupDisplayPopupState_REPEAT_POWER_UP_TYPE_PLUS_FOUR"},
    {Target::PLUS_SIX, "EquipInfo/OptionButtonList/Button4",
     "EquipPowerupDisplayPopupState_REPEAT_POWER_UP_TYPE_PLUS_SIX"},
    {Target::PLUS_EIGHT, "EquipInfo/OptionButtonList/Button5",
     "EquipPowerupDisplayPopupState_REPEAT_POWER_UP_TYPE_PLUS_EIGHT"},
    {Target::PLUS_TEN, "EquipInfo/OptionButtonList/Button6",
     "EquipPowerupDisplayPopupState_REPEAT_POWER_UP_TYPE_PLUS_TEN"},
};

constexpr std::string_view kHammer = "EquipPowerupDisplay/Hammer/Hammer";
constexpr Color kPoweredUp = Color::FromBytes(255, 235, 4), kTranscended = Color::FromBytes(0, 255, 0);
constexpr int32_t kOptionLines = 3, kSockets = 4;

void Toast(std::string_view key) {
    GameUI::ToastPopupMessegeWithTextID(key);
}

bool Refuse(std::string_view key) {
    Toast(key);
    return false;
}

int32_t Attempts() {
    return Game::RSC().general->equipment_powerup_repeat_count;
}

int32_t StonesFor(const QFEquipmentInstance& piece, int32_t level) {
    const Equipment* row = piece.RSC();
    const auto* stones =
        row ? Game::RSC().equipment_powerup_stone->GetStoneInfo(row->equipment_quality, level) : nullptr;
    return stones ? stones->powerup_stone_quantity : 0;
}

int32_t StonesFor(const QFEquipmentInstance& piece) {
    return StonesFor(piece, piece.powerup_lv);
}

int32_t Tickets() {
    return UserStat::MyStat().GetStateResourceCount(QFGoodsType::Type::EQUIPMENT_POWERUP_TICKET,
                                                    UserStat::EQUIPMENT_MAX_POWERUP);
}

std::string Needed(int32_t amount, bool isThere) {
    return Format("{0}x{1}", isThere ? "" : kTooLittle, amount);
}

std::string Amount(const EquipmentOption& option, double value) {
    return Format(EquipmentOption::IsOptionTypePercent(option.type) ? "+{0}%" : "+{0}", value);
}

// The first use on this device only explains the button.
bool ExplainOnce(auto& isKnown, std::string_view key) {
    if (isKnown()) return false;
    isKnown.Set(true);
    GameUI::OpenMessagePopup(LocalizedText::Get("Common_Notice"), LocalizedText::Get(key, Attempts()));
    return true;
}

}  // namespace forge
}  // namespace

using forge::Refuse;
using forge::Toast;

// --- Its life

EquipPowerupDisplayPopupState::EquipPowerupDisplayPopupState() {
    bars = {.energy = false,
            .points = {GameUI::SetVisiblePowerupStoneUI, GameUI::SetVisibleEquipMaxPowerupUI},
            .frame = true,
            .titleKey = "EquipPowerupDisplayPopupState_PowerUpEquipment"};
}

void EquipPowerupDisplayPopupState::OpenPopup(const std::shared_ptr<QFEquipmentInstance>& piece) {
    Game::Push<EquipPowerupDisplayPopupState>({.equipment = piece});
}

void EquipPowerupDisplayPopupState::Start() {
    failures_ = 0;
    SetTextById("EquipInfo/03PowerUp_Successive_Button/Text", "EquipPowerupDisplay_RepeatPowerUpBtnText",
                forge::Attempts());
    BindClick(kOnce, &EquipPowerupDisplayPopupState::OnPowerupButton);
    BindClick(kRepeat, &EquipPowerupDisplayPopupState::OnPowerupRepeatButton);
    BindClick(kByTicket, &EquipPowerupDisplayPopupState::OnMaxPowerupButton);
    BindClick("EquipInfo/06Stop_Button", &EquipPowerupDisplayPopupState::OnStopButton);
    BindClick("EquipInfo/PowerUp_Option_Button", &EquipPowerupDisplayPopupState::OnOptionButton);
    BindClick(kCancel, &EquipPowerupDisplayPopupState::OnCancelButton);
    for (const auto& [target, path, key] : forge::kTargets) {
        BindClick(path, [this, target] { OnRepeatTypeButton(target); });
        SetTextById(std::string(path) + "/01Text", key);
    }
    for (const std::string_view caption : {kOnceCaption, kRepeatCaption})
        Says::On(Get(caption), [this, caption] { return PricedCaption(caption); });
    auto& stones = Get<Toggle>(kStoneToggle);
    auto& ticket = Get<Toggle>(kTicketToggle);
    stones.ShowOn(false);
    ticket.ShowOn(false);
    stones.onChange.Set(this, &EquipPowerupDisplayPopupState::OnUseStoneButton);
    ticket.onChange.Set(this, &EquipPowerupDisplayPopupState::OnUseMaxPowerupButton);

    current_repeat_type = Target::ONCE;
    Get<Animation>("EquipPowerupDisplay").Play("EquipEquipPowerup_Loop");
    SetUI(false);
    UpdatePowerUpState(Phases::INIT);
}

void EquipPowerupDisplayPopupState::End() {
    if (IsBusy()) GameUI::TopShopButtonLock = false;
    current_ani_type = Phases::INIT;
    GuildMissionManager::ClearMissionInfoInstance(QFGuild::MISSION_TYPE::EQUIPMENT_POWER_UP_SUCCESS);
    GuildMissionManager::ClearMissionInfoInstance(QFGuild::MISSION_TYPE::EQUIPMENT_POWER_UP_FAIL);
}

// Other popups would lie under the hammer.
void EquipPowerupDisplayPopupState::OnTop() {
    SetActive(forge::kHammer, true);
}

void EquipPowerupDisplayPopupState::OnNoTop() {
    SetActive(forge::kHammer, false);
}

void EquipPowerupDisplayPopupState::OnPressBackKey() {
    OnCancelButton();
}

void EquipPowerupDisplayPopupState::OnCancelButton() {
    if (IsBusy()) return;
    GearReplies::RunHallAction();
    Close(false);
}

// --- Prices

int32_t EquipPowerupDisplayPopupState::GetTotalCalcCost(int32_t level) const {
    const Equipment* row = Piece().RSC();
    const auto& grades = Game::RSC().equipment_powerup_cost->list;
    if (!row || row->equipment_quality < 1 || row->equipment_quality > std::ssize(grades)) return 0;
    const auto& costs = grades[row->equipment_quality - 1].list;
    if (level < 0 || level >= std::ssize(costs)) return 0;
    return costs[level] - Game::artifact().ShareOf(ArtifactInfo::Type::PowerUpCostReduce, costs[level]);
}

int32_t EquipPowerupDisplayPopupState::StoneLimit() {
    return Game::RSC().general->equip_normal_powerup_stone_limit;
}

bool EquipPowerupDisplayPopupState::NeedsBlessedStones() const {
    return Piece().powerup_lv >= StoneLimit();
}

QFGoodsType::Type EquipPowerupDisplayPopupState::Stones() const {
    return NeedsBlessedStones() ? QFGoodsType::Type::BLESSED_POWERUP_STONE : QFGoodsType::Type::POWERUP_STONE;
}

bool EquipPowerupDisplayPopupState::IsUsablePowerupStone() const {
    const UserStat& stat = UserStat::MyStat();
    const int32_t owned = NeedsBlessedStones() ? stat.BlessedEquipPowerupStone() : stat.EquipPowerupStone();
    return owned > 0 && owned >= forge::StonesFor(Piece());
}

bool EquipPowerupDisplayPopupState::UsesStones() const {
    return Get<Toggle>(kStoneToggle).IsOn();
}

bool EquipPowerupDisplayPopupState::UsesTicket() const {
    return Get<Toggle>(kTicketToggle).IsOn();
}

// --- What is shown

void EquipPowerupDisplayPopupState::SetUI(bool withAnimate) {
    auto& icon = Get<ItemIcon>("EquipPowerupDisplay/05Equip/Equip");
    icon.SetItem(given.equipment);
    icon.MarkPowerupLv(false);
    icon.MarkSocket(false);
    ShowName();
    ShowBonus(withAnimate);
    ShowOptions();
    SetSocketInfo();
    SetPowerupStoneUI();
    SetMaxPowerupUI();
    ShowLimit();
}

void EquipPowerupDisplayPopupState::ShowName() {
    const QFEquipmentInstance& piece = Piece();
    std::string level;
    if (piece.transcend_count > 0 && !piece.canPowerUp())
        level = Format("{0}++{1} ", Util::GetColorTag(forge::kTranscended), piece.transcend_count);
    else if (piece.powerup_lv > 0)
        level = Format("{0}+{1} ", Util::GetColorTag(forge::kPoweredUp), piece.powerup_lv);
    SetText("EquipInfo/01EquipInfoBox/01Text_Name", level + Util::GetColorTag(piece.GetNameColor()) + piece.GetName());
}

void EquipPowerupDisplayPopupState::ShowOptions() {
    const QFEquipmentInstance& piece = Piece();
    for (int32_t line = 0; line < forge::kOptionLines; ++line) {
        const std::string path = Format("{0}02Text_Option0{1}", kSheet, line + 1);
        const bool isThere = line < std::ssize(piece.option);
        const EquipmentOption option = !isThere    ? EquipmentOption()
                                       : line == 0 ? piece.BaseOption()
                                                   : piece.option[line];
        SetText(path, isThere ? LocalizedText::Get(EquipmentOption::GetOptionFunctionTypeTextID(option.type)) : "");
        SetText(path + "_Number", isThere ? forge::Amount(option, option.value) : "");
    }

    std::string next;
    const bool canGrow = piece.canPowerUp();
    if (canGrow && !piece.option.empty()) {
        const double raise = double(RowOf(piece).base_powerup) * (piece.powerup_lv + 1);
        const double value = std::nearbyint(piece.option.front().value + raise);
        if (value >= 1) next = forge::Amount(piece.option.front(), value);
    }
    SetText(std::string(kSheet) + "02Text_Option01_After", next);
    SetActive(std::string(kSheet) + "Arrow", canGrow);
}

// The frame of a socket is drawn as a jewel of its shape that has no colour.
void EquipPowerupDisplayPopupState::SetSocketInfo() {
    constexpr float kFrameSize = 80, kJewelSize = 52;
    for (int32_t index = 0; index < forge::kSockets; ++index) {
        const auto jewel = Piece().GetJewel(index);
        QFJewelInstance frame;
        frame.rsc_id =
            static_cast<int32_t>(Piece().GetSocketShape(index)) * 100 + (jewel && jewel->IsLegend() ? 10 : 0);
        GameObject& socket = Get(Format("{0}EmptySocket{1}", kSheet, index + 1));
        GameObject& held = Get(Format("{0}Socket{1}", kSheet, index + 1));
        JewelIcon::SetJewelSprite(socket, index < Piece().SocketCount() ? &frame : nullptr, kFrameSize, kFrameSize);
        JewelIcon::SetJewelSprite(held, jewel.get(), kJewelSize, kJewelSize);
        Says::On(socket, "free " + frame.ShapeName());
        Says::On(held, jewel ? ItemLooks::NameOf(*jewel) : "");
    }
}

// What the next success adds beside the level, where it adds something.
void EquipPowerupDisplayPopupState::ShowBonus(bool withAnimate) {
    const QFEquipmentInstance& piece = Piece();
    const bool hasBonus = piece.attachableMoreFunction();
    const std::string condition = std::string(kSheet) + "03Text_OptionCondition",
                      bonus = std::string(kSheet) + "03Text_OptionInfo";
    if (hasBonus || piece.canPowerUp()) ShowBonusLine(condition, hasBonus, withAnimate);
    ShowBonusLine(bonus, hasBonus, withAnimate);

    if (hasBonus) {
        std::string words;
        const auto add = [&](bool isPossible, std::string_view key) {
            if (isPossible) words += (words.empty() ? "" : ", ") + LocalizedText::Get(key);
        };
        add(piece.SocketCount() < forge::kSockets, "EquipPowerupDisplayPopupState_AddSocket");
        add(piece.option.size() <= 2, "EquipPowerupDisplayPopupState_AddOption");
        add(piece.option.size() > 1, "EquipPowerupDisplayPopupState_PowerUpOption");
        SetTextById(condition + "/Text", "EquipPowerupDisplayPopupState_PowerBonusInfo");
        SetText(bonus + "/Text", words);
    } else if (!piece.canPowerUp()) {
        SetText(condition + "/Text", "");
        SetTextById(bonus + "/Text", "Common_CompletedPowerUp");
    }
}

void EquipPowerupDisplayPopupState::ShowBonusLine(std::string_view line, bool shown, bool withAnimate) {
    constexpr float kAppears = 0.4f, kFades = 0.5f, kIsGone = 1.2f;
    if (!withAnimate || Get(line).ActiveSelf() == shown) return SetActive(line, shown);
    const std::string path(line);
    if (shown) {
        Later(kAppears, [this, path] {
            SetActive(path, true);
            PlayTransAni(path, "Equip_PowerUp");
        });
    } else {
        Later(kFades, [this, path] { PlayTransAni(path, "Artifact_Upgrade_Fade"); });
        Later(kIsGone, [this, path] { SetActive(path, Piece().attachableMoreFunction()); });
    }
}

void EquipPowerupDisplayPopupState::SetPowerupStoneUI() {
    SetTextById("EquipInfo/PowerUpStone/ToggleBtn/Text", Piece().canPowerUp() && NeedsBlessedStones()
                                                             ? "EquipPowerupDisplayPopupState_NeedPowerupStone"
                                                             : "EquipPowerupDisplayPopupState_UsePowerupStone");
    SetText("EquipInfo/PowerUpStone/Text_num", forge::Needed(forge::StonesFor(Piece()), IsUsablePowerupStone()));
    CurrencyText::TellOn(Get("EquipInfo/PowerUpStone/ToggleBtn/Text"), Stones(), forge::StonesFor(Piece()));
    SetActive("EquipInfo/PowerUpStone/Icon_1", !NeedsBlessedStones());
    SetActive("EquipInfo/PowerUpStone/Icon_2", NeedsBlessedStones());
}

void EquipPowerupDisplayPopupState::SetMaxPowerupUI() {
    SetText("EquipInfo/MaxPowerup/Text_num", forge::Needed(1, forge::Tickets() > 0));
    for (const std::string_view caption :
         {"EquipInfo/MaxPowerup/ToggleBtn/Text", "EquipInfo/03PowerUp_Max_Button/Text"})
        CurrencyText::TellOn(Get(caption), QFGoodsType::Type::EQUIPMENT_POWERUP_TICKET, 1,
                             UserStat::EQUIPMENT_MAX_POWERUP);
}

void EquipPowerupDisplayPopupState::ShowLimit() {
    SummonLimit::Show(*this, "EquipInfo/Text_Limit_vorad", kLimit, 0);
}

void EquipPowerupDisplayPopupState::ShowPrices() {
    const auto* chosen = std::ranges::find(forge::kTargets, current_repeat_type, &forge::TargetButton::target);
    SetTextById(std::string(kRepeat) + "/OptionText", chosen->key);
    Get<CurrencyText>(std::string(kOnce) + "/CurrencyText")
        .SetCost(QFGoodsType::Type::GOLD, GetTotalCalcCost(Piece().powerup_lv));
}

// A repetition shows no price, and no button that it takes stones.
std::string EquipPowerupDisplayPopupState::PricedCaption(std::string_view path) const {
    const bool isRepeated = path == kRepeatCaption;
    const int32_t first = Piece().powerup_lv, last = isRepeated ? PurposeOfTarget() - 1 : first;
    const auto price = [&](QFGoodsType::Type goods, auto amountAt) {
        const std::string least = QFGoodsTypeInstance::GetCountedName(goods, amountAt(first));
        return least + (amountAt(last) > amountAt(first) ? Format(" to x{0:N0}", amountAt(last)) : "");
    };
    std::string words = Get<SpriteText>(path).PlainText();
    if (isRepeated)
        words +=
            ", each time " + price(QFGoodsType::Type::GOLD, [this](int32_t level) { return GetTotalCalcCost(level); });
    if (UsesStones())
        words += ", " + price(Stones(), [this](int32_t level) { return forge::StonesFor(Piece(), level); });
    return words;
}

// --- The list of targets

void EquipPowerupDisplayPopupState::SetOptionView(bool open) {
    isOptionOpen = open;
    SetActive("EquipInfo/OptionButtonList", open);
    SetActive("EquipInfo/PowerUp_Option_Button/BK", open);
    SetActive("EquipInfo/PowerUp_Option_Button/Icon_Arrow_Down", open);
    SetActive("EquipInfo/PowerUp_Option_Button/Icon_Arrow_Up", !open);
    if (!open) return;
    PlayTransAni("EquipInfo/OptionButtonList", "EquipPowerUpOption_ButtonAni_On");
    SetOptionListRepeatType();
}

void EquipPowerupDisplayPopupState::SetOptionListRepeatType() {
    const bool canGrow = Piece().canPowerUp();
    for (const auto& [target, path, _] : forge::kTargets) {
        const bool isPassed = target != Target::ONCE && Piece().powerup_lv >= static_cast<int32_t>(target);
        SetActive(std::string(path) + "/Button_on", canGrow && target == current_repeat_type);
        SetActive(std::string(path) + "/Button_bk", !canGrow || isPassed);
    }
}

void EquipPowerupDisplayPopupState::Choose(Target target) {
    current_repeat_type = target;
    ShowPrices();
    SetOptionListRepeatType();
}

void EquipPowerupDisplayPopupState::OnRepeatTypeButton(Target target) {
    if (IsBusy() || !Piece().canPowerUp()) return;
    if (target == Target::ONCE || Piece().powerup_lv < static_cast<int32_t>(target)) Choose(target);
}

void EquipPowerupDisplayPopupState::OnOptionButton() {
    if (IsBusy()) return;
    if (UsesTicket()) return Toast("EquipPowerupDisplayPopupState_CannotChangeRepeatByMaxChecked");
    if (!Piece().canPowerUp()) return Toast(kCannot);
    if (NeedsBlessedStones()) return Toast("EquipPowerupDisplayPopupState_CannotChangeRepeatOption");
    forge::ExplainOnce(UserDataManager::CommonData().IsRepeatEquipmentOptionBtnNotice,
                       "EquipPowerUpDisplayPopupState_RepeatOptionBtnNotice");
    SetOptionView(!isOptionOpen);
}

// --- Stones and tickets. These answer changes, which also come when code moves the toggle.

void EquipPowerupDisplayPopupState::OnUseStoneButton() {
    CloseIdleButtons();
    if (!UsesStones()) return;
    if (!IsUsablePowerupStone()) {
        Get<Toggle>(kStoneToggle).SetOn(false);
        return Toast("EquipPowerupDisplayPopupState_NotEnoughStone");
    }
    Get<Toggle>(kTicketToggle).SetOn(false);
    Toast("EquipPowerupDisplayPopupState_ExplainUsePowerupStone");
}

void EquipPowerupDisplayPopupState::OnUseMaxPowerupButton() {
    if (!UsesTicket()) return SetTicketMode(false);
    const auto refuse = [this](std::string_view key) {
        Get<Toggle>(kTicketToggle).SetOn(false);
        Toast(key);
    };
    if (forge::Tickets() < 1) return refuse("EquipPowerupDisplayPopupState_NotEnoughMaxPowerup");
    if (Piece().powerup_lv == 0) return SetTicketMode(true);
    GameUI::OpenMessageTwoButtonPopupWithTextID(
        "EquipPowerupDisplayPopupState_TitleUseMaxPowerup", "EquipPowerupDisplayPopupState_AskUseMaxPowerup",
        "Common_No", "Common_Yes", [this] { SetTicketMode(true); },
        [this] { Get<Toggle>(kTicketToggle).SetOn(false); });
}

void EquipPowerupDisplayPopupState::SetTicketMode(bool on) {
    SetActive(std::string(kOnce) + "/Disable", on);
    if (on) {
        Get<Toggle>(kStoneToggle).SetOn(false);
        SetOptionView(false);
    }
    const bool wasHidden = !Get(kRepeat).ActiveSelf();
    SetActive(kRepeat, !on);
    SetActive(kByTicket, on);
    if (!on && wasHidden) PlayTransAni(kRepeat, "Equip_PowerUpBT_On2");
}

// --- The buttons

bool EquipPowerupDisplayPopupState::CanPay() {
    return TakingOff::HasGold(GetTotalCalcCost(Piece().powerup_lv)) && (Piece().canPowerUp() || Refuse(kCannot));
}

bool EquipPowerupDisplayPopupState::CanUseStones(bool repeatedly) {
    if (!UsesStones()) return true;
    if (!IsUsablePowerupStone()) {
        Get<Toggle>(kStoneToggle).SetOn(false);
        return Refuse("EquipPowerupDisplayPopupState_NotEnoughStone");
    }
    if (repeatedly) Toast("EquipPowerupDisplayPopupState_WillUseContinuous");
    return true;
}

int32_t EquipPowerupDisplayPopupState::PurposeOfTarget() const {
    if (current_repeat_type != Target::ONCE) return static_cast<int32_t>(current_repeat_type);
    return std::min(Piece().powerup_lv + 1, Game::RSC().general->equip_powerup_limit);
}

void EquipPowerupDisplayPopupState::OnPowerupButton() {
    if (UsesTicket()) return Toast("EquipPowerupDisplayPopupState_CannotPowerUpEquipmentByMaxChecked");
    if (SummonLimit::IsReached(kLimit, 0)) return Toast("Common_PowerupLimited_ForVorad");
    if (IsBusy() || !CanPay() || !CanUseStones(false)) return;
    Begin(Phases::ONCE_WAIT, PurposeOfTarget());
}

void EquipPowerupDisplayPopupState::OnPowerupRepeatButton() {
    if (UsesTicket()) return Toast("EquipPowerupDisplayPopupState_CannotPowerUpEquipmentByMaxChecked");
    if (IsBusy() || forge::ExplainOnce(UserDataManager::CommonData().IsRepeatEquipmentPowerUpBtnNotice,
                                       "EquipPowerUpDisplayPopupState_RepeatPowerUpBtnNotice"))
        return;
    if (!CanPay() || !CanUseStones(true)) return;
    if (SummonLimit::IsReached(kLimit, 0)) return Toast("Common_PowerupLimited_ForVorad");
    repeat_count = forge::Attempts() - 1;
    Begin(Phases::REPEAT_WAIT, PurposeOfTarget());
}

void EquipPowerupDisplayPopupState::OnMaxPowerupButton() {
    if (!UsesTicket()) return Toast("EquipPowerupDisplayPopupState_CannotPowerUpEquipmentByMaxNotChecked");
    if (SummonLimit::IsReached(kLimit, 0)) return Toast("Common_PowerupLimited_ForVorad");
    if (IsBusy()) return;
    if (!Piece().canPowerUp()) return Toast(kCannot);
    if (NeedsBlessedStones()) return Toast("EquipPowerupDisplayPopupState_CannotCheckByMaxPoweruped");
    Begin(Phases::ONCE_WAIT, StoneLimit());
}

void EquipPowerupDisplayPopupState::OnStopButton() {
    if (current_ani_type == Phases::WAIT || current_ani_type == Phases::STOP) return;
    SetActive("EquipInfo/06Stop_Button/Outline", true);
    UpdatePowerUpState(Phases::STOP);
}

void EquipPowerupDisplayPopupState::Begin(Phases phase, int32_t purpose) {
    purpose_lv = purpose;
    SetOptionView(false);
    UpdatePowerUpState(phase);
    Lock(true);
    StartRoutine(Attempt());
}

// The reply starts the playback. After a refusal the player may try again.
Routine EquipPowerupDisplayPopupState::Attempt() {
    const int64_t id = Piece().id;
    const auto request =
        UsesTicket() ? QFNetwork::RequestPacket<QFReqEquipmentPowerupUseTicket>(id, UserStat::EQUIPMENT_MAX_POWERUP)
                     : QFNetwork::RequestPacket<QFReqEquipmentPowerup>(id, UsesStones() ? 1 : 0);
    co_await request->Finished();
    if (request->isSucces) co_return;
    Lock(false);
    const bool isRepetition = current_ani_type != Phases::ONCE_WAIT && current_ani_type != Phases::REPEAT_WAIT;
    if (isRepetition)
        EndRepetition(false);
    else
        UpdatePowerUpState(Phases::INIT);
}

}  // namespace gh
