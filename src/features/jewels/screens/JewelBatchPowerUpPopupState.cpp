#include "features/jewels/screens/JewelBatchPowerUpPopupState.h"

#include <string>
#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/Toggle.h"
#include "engine/words/Says.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/InventoryInfo.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/requests/QFReqEquipmentList.h"
#include "features/items/TakingOff.h"
#include "features/jewels/JewelBatchPowerUpUserDataInfo.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/requests/QFReqJewelList.h"
#include "features/jewels/requests/QFReqJewelPowerup.h"
#include "features/jewels/screens/JewelBatchInfoListItemContainer.h"
#include "features/jewels/screens/JewelBatchPowerUpGuidePoupState.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "player/UserCommonData.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/CurrencyText.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {
namespace jewelbatch {

const PopupClass<JewelBatchPowerUpPopupState> registered("Popup_JewelUIBatch", kFullScreen);

using Shape = Jewel::JEWEL_SHAPE;
using Color = Jewel::JEWEL_COLOR;

constexpr std::string_view kConfirm = "05AllUpgrade", kResults = "07ScrollList";
constexpr std::pair<Shape, std::string_view> kShapes[] = {{Shape::CIRCLE, "CIRCLE"},
                                                          {Shape::MARQUISE, "MARQUISE"},
                                                          {Shape::SQUARE, "SQUARE"},
                                                          {Shape::TRIANGLE, "TRIANGLE"},
                                                          {Shape::HEART, "HEART"}};
constexpr int32_t kLevels = GeneralData::jewel_powerup_lv_max - 1;

std::string_view NameOf(Shape shape) {
    return kShapes[static_cast<size_t>(shape) - 1].second;
}

std::string ChoiceOf(Shape shape) {
    return Format("03Choice/List/{0}", NameOf(shape));
}

std::string RainbowOf(Shape shape) {
    return Format("04Rainbowjewel/List/{0}", NameOf(shape));
}

std::string LevelOf(int32_t level) {
    return Format("02Level/List/{0}", level);
}

// One tap leads on; after the last colour the shape is left out.
Color After(Color color) {
    switch (color) {
        case Color::EMPTY: return Color::RUBY;
        case Color::RUBY: return Color::SAPPHIRE;
        case Color::SAPPHIRE: return Color::EMERALD;
        default: return Color::EMPTY;
    }
}

}  // namespace jewelbatch
}  // namespace

// --- Its life

JewelBatchPowerUpPopupState::JewelBatchPowerUpPopupState() {
    bars = {.energy = false, .frame = true, .titleKey = "JewelBatchPowerUpPopupState_Title"};
}

void JewelBatchPowerUpPopupState::OnOpen() {
    Game::PushSubGameState(kId);
}

JewelBatchPowerUpUserDataInfo& JewelBatchPowerUpPopupState::Settings() {
    return *UserDataManager::CurrentUserData()->jewel_batch_powerup_user_info;
}

void JewelBatchPowerUpPopupState::Start() {
    isAni = false;
    SetTextById("06Tip_box/Tip_TEXT", "JewelBatchPowerUpPopupState_Tip", Game::RSC().general->jewel_batch_max_count);
    BindClick("Close_Button", &JewelBatchPowerUpPopupState::OnClose);
    BindClick(jewelbatch::kConfirm, &JewelBatchPowerUpPopupState::OnConfirm);
    BindClick("HelpButton", &JewelBatchPowerUpPopupState::OnGuide);
    BindSettings();
    RefreshInventory();

    UserCommonData& device = UserDataManager::CommonData();
    if (device.IsJewelBatchPowerUpTutorial()) return;
    constexpr float kDelay = 0.1f;
    GameUI::DelayedAction(
        [] {
            if (!Game::IsStackedSubGameState(kId)) return;
            Game::PushSubGameState(JewelBatchPowerUpGuidePoupState::kId);
            UserDataManager::CommonData().IsJewelBatchPowerUpTutorial.Set(true);
        },
        kDelay);
}

void JewelBatchPowerUpPopupState::End() {
    SetAni(false);
    jewelPowerUpManger = {};
    UserDataManager::Save();
}

void JewelBatchPowerUpPopupState::OnClose() {
    if (!isAni) Close();
}

void JewelBatchPowerUpPopupState::OnGuide() {
    if (!isAni) Game::PushSubGameState(JewelBatchPowerUpGuidePoupState::kId);
}

void JewelBatchPowerUpPopupState::SetAni(bool busy) {
    if (isAni != busy) GameUI::TopShopButtonLock = busy;
    isAni = busy;
}

// --- The settings

void JewelBatchPowerUpPopupState::BindSettings() {
    for (const auto& [shape, name] : jewelbatch::kShapes) {
        BindClick(jewelbatch::ChoiceOf(shape), [this, shape = shape] { OnColorChoice(shape); });
        Get<Toggle>(jewelbatch::RainbowOf(shape)).onChange.Set([this, shape = shape](Control& changed) {
            Settings().rainbowUseShape = changed.As<Toggle>().IsOn() ? shape : Shape::NONE;
            UpdateState();
        });
    }
    for (int32_t level = 1; level <= jewelbatch::kLevels; ++level) {
        Get<Toggle>(jewelbatch::LevelOf(level)).onChange.Set([this, level](Control& changed) {
            Settings().SetLv(level, changed.As<Toggle>().IsOn() ? 1 : 0);
            UpdateState();
        });
    }
}

void JewelBatchPowerUpPopupState::OnColorChoice(Shape shape) {
    if (isAni) return;
    Settings().SetBatchColorOption(shape, jewelbatch::After(Settings().GetBatchColorOption(shape)));
    UpdateState();
}

void JewelBatchPowerUpPopupState::RefreshInventory() {
    SetAni(false);
    jewelPowerUpManger.inventoryJewelManager.SetInventoryJewel();
    UpdateState();
}

void JewelBatchPowerUpPopupState::UpdateState() {
    jewelPowerUpManger.ProcessJewelBatchPowerUpInfo();
    for (const auto& [shape, name] : jewelbatch::kShapes) {
        ShowColorChoice(shape);
        ShowRainbowSwitch(shape);
    }
    ShowLevelSwitches();
    ShowPlan();
}

void JewelBatchPowerUpPopupState::ShowColorChoice(Shape shape) const {
    constexpr float kIconSize = 56;
    const std::string path = jewelbatch::ChoiceOf(shape);
    const ObjectPart choice(Get(path));
    const InventoryJewelInfoManager& owned = jewelPowerUpManger.inventoryJewelManager;
    const auto& levels = Settings().levelList;
    const jewelbatch::Color color = Settings().GetBatchColorOption(shape);
    const bool isThere = owned.GetInventoryJewelCountToLevelList(shape, levels) > 0;
    const bool isChosen = color != jewelbatch::Color::EMPTY;
    const bool hasColor = isChosen && owned.GetInventoryJewelCountToLvAndColorList(shape, levels, color) > 0;

    ZORIconCreater::SetZORIcon(ZORIconCreater::JEWEL, &choice.Get("Icon"),
                               static_cast<int32_t>(shape) * 100 + static_cast<int32_t>(color), kIconSize, kIconSize);
    choice.SetActive("Icon", isThere && isChosen);
    choice.SetActive("Faded", isThere && isChosen && !hasColor);
    choice.SetActive("Chosen", isThere && isChosen);
    choice.SetText("Text", !isThere    ? LocalizedText::Get("JewelBatchPowerUpPopupState_NotJewel")
                           : !isChosen ? LocalizedText::Get("JewelBatchPowerUpPopupState_NotSelected")
                           : hasColor  ? JewelBatchPowerUpManager::GetJewelMainOptionText(shape, color)
                                       : LocalizedText::Get("JewelBatchPowerUpPopupState_EmptyColorJewel"));
    const std::string name = QFJewelInstance::OfShape(shape)->ShapeName();
    Says::On(choice.Get("Text"), isThere && hasColor ? "{0}" : name + ": {0}");
    Says::On(Get(jewelbatch::RainbowOf(shape)), "Rainbow jewels for " + name + " ones");
    CloseFor(path, isThere ? "" : LocalizedText::Get("JewelBatchPowerUpPopupState_NotJewel"));
}

// A shape that is left out, or that there is none of, has no use for rainbow jewels: its switch looks off until then.
void JewelBatchPowerUpPopupState::ShowRainbowSwitch(Shape shape) const {
    const bool isThere =
        jewelPowerUpManger.inventoryJewelManager.GetInventoryJewelCountToLevelList(shape, Settings().levelList) > 0;
    const bool isChosen = Settings().GetBatchColorOption(shape) != jewelbatch::Color::EMPTY;
    Get<Toggle>(jewelbatch::RainbowOf(shape)).ShowOn(isThere && isChosen && Settings().rainbowUseShape == shape);
    CloseFor(jewelbatch::RainbowOf(shape), !isThere    ? LocalizedText::Get("JewelBatchPowerUpPopupState_NotJewel")
                                           : !isChosen ? LocalizedText::Get("JewelBatchPowerUpPopupState_NotSelected")
                                                       : "");
}

void JewelBatchPowerUpPopupState::ShowLevelSwitches() const {
    for (int32_t level = 1; level <= jewelbatch::kLevels; ++level) {
        const std::string path = jewelbatch::LevelOf(level);
        SetActive(path, level <= Game::RSC().general->jewel_batch_power_up_lv_max);
        Get<Toggle>(path).ShowOn(Settings().GetLv(level));
        SetText(path + "/Text", QFServerManager::IsChinaServer() ? LocalizedText::Get("Common_LevelForVorad", level)
                                                                 : Format("Lv.{0}", level));
    }
}

void JewelBatchPowerUpPopupState::ShowPlan() {
    const JewelBatchInfoManager& plan = jewelPowerUpManger.jewelBatchInfoManger;
    Get<CurrencyText>("05AllUpgrade/CurrencyText").SetCost(QFGoodsType::Type::GOLD, plan.GetCost());
    CloseFor(jewelbatch::kConfirm,
             plan.GetCount() > 0 ? "" : LocalizedText::Get("JewelBatchPowerUpPopupState_BatchNotEmptyJewel"));
    Records<JewelBatchInfoListItemContainer>(jewelbatch::kResults).Show(plan.GetCompltedCountInfo());
}

// --- The batch

void JewelBatchPowerUpPopupState::OnConfirm() {
    const int32_t cost = jewelPowerUpManger.jewelBatchInfoManger.GetCost();
    if (isAni || !TakingOff::HasGold(cost)) return;
    GameUI::OpenMessageTwoButtonPopup(
        LocalizedText::Get("Common_Notice"), LocalizedText::Get("JewelBatchPowerUpPopupState_ConfirmInfo", cost),
        LocalizedText::Get("Common_Cancel"), LocalizedText::Get("Common_Confirm"), GameUI::Final([this] {
            if (IsOpen()) StartRoutine(Send());
        }));
}

// The result has a popup of its own, which ends the wait.
Routine JewelBatchPowerUpPopupState::Send() {
    SetAni(true);
    QFReqJewelPowerup::powerUpType = QFReqJewelPowerup::JEWEL_POWERUP_TYPE::BATCH;
    const auto request =
        QFNetwork::RequestPacket<QFReqJewelPowerup>(jewelPowerUpManger.jewelBatchInfoManger.completedJewelList);
    co_await request->Finished();
    if (!request->isSucces) SetAni(false);
}

void JewelBatchPowerUpPopupState::ErrorRoutine() {
    StartRoutine(ReadGearAnew());
}

// The lists bring new objects for all gear, and do not tell who wears it. What can't be read stays as it was.
Routine JewelBatchPowerUpPopupState::ReadGearAnew() {
    const int64_t player = UserStat::MyStat().Userid;
    auto& jewels = *JewelManager::GetJewelDic(player);
    const auto oldJewels = std::exchange(jewels, {});
    const auto jewelList = QFNetwork::RequestPacket<QFReqJewelList>();
    co_await jewelList->Finished();
    if (!jewelList->isSucces) {
        jewels = oldJewels;
        co_return;
    }
    auto& pieces = *EquipmentManager::GetEquipmentDic(player);
    const auto oldPieces = std::exchange(pieces, {});
    const auto equipmentList = QFNetwork::RequestPacket<QFReqEquipmentList>();
    co_await equipmentList->Finished();
    if (!equipmentList->isSucces) {
        jewels = oldJewels;
        pieces = oldPieces;
        co_return;
    }
    for (const auto& old : oldPieces.Values()) {
        const auto wearer = old->IsMounted() ? old->parentUnit.lock() : nullptr;
        if (const auto piece = pieces[old->id]; wearer && piece) wearer->SetEquipment(piece, /*isMount=*/true);
    }
    InventoryInfo::Instance().Init();
    Close();
}

}  // namespace gh
