#include "features/pets/screens/EggHatchPanel.h"

#include <algorithm>
#include <map>
#include <numeric>
#include <tuple>
#include <vector>

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "features/events/EventInstance.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/items/QFTicketManager.h"
#include "features/items/TicketDB.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/screens/PetEggItem.h"
#include "features/pets/screens/PetHatchItem.h"
#include "features/shop/GameUIShop.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

constexpr std::string_view kSlots = "ScrollList", kEggs = "EggList/ScrollList";
constexpr int32_t m_hatchItemScrollCount = 4;  // So many slots stand without scrolling.

}  // namespace

void EggHatchPanel::Init() {
    BindClick("EggList/Btn", GameUI::OpenShop_PetEggTab_Button);
    BindClick("EggList/HelpBtn", [] { HelpPopupState::OnOpen(HelpMenu::Pet_Hatch); });
    auto& slots = Records<PetHatchItem>(kSlots);
    slots.OnTap("FrameButton/FrameButton_normal", [&slots](int32_t slot) { slots.RowOf(slot)->OnHatch(); }, {});
    auto& eggs = Records<PetEggItem>(kEggs);
    eggs.OnTap("FrameButton", [&eggs](const auto& egg) { eggs.RowOf(egg)->OnEgg(); });
}

void EggHatchPanel::Open() {
    PetTabPanel::Open();
    Records<PetHatchItem>(kSlots).View().ScrollTo(0);
}

void EggHatchPanel::UpdateUI() {
    ShowSlots();
    ShowEggs();
    CheckEventUI();
}

void EggHatchPanel::ShowSlots() const {
    std::vector<int32_t> indexes(static_cast<size_t>(Game::petManager().MyHatchDB.GetHatchCount()));
    std::iota(indexes.begin(), indexes.end(), 1);
    auto& slots = Records<PetHatchItem>(kSlots);
    slots.Show(std::move(indexes));
    if (std::ssize(slots.All()) <= m_hatchItemScrollCount) slots.View().vertical = false;
}

// One row for each kind: the best first, and then those of which there are most.
void EggHatchPanel::ShowEggs() const {
    std::map<int32_t, std::shared_ptr<QFPetTicketInstance>> kinds;
    for (const auto& egg : TicketDB::Instance().petTicketInstanceDic) {
        if (egg.Value->RSC()) kinds.try_emplace(egg.Value->rsc_id, egg.Value);
    }
    std::vector<std::shared_ptr<QFPetTicketInstance>> eggs;
    for (const auto& [rscId, egg] : kinds) eggs.push_back(egg);
    std::ranges::stable_sort(eggs, {}, [](const auto& egg) {
        const TicketPet& row = *egg->RSC();
        return std::tuple(-row.rarity_max, -row.rarity_min, -QFTicketManager::GetPetTicketbyCount(egg->rsc_id));
    });
    Records<PetEggItem>(kEggs).Show(std::move(eggs));
}

GameObject* EggHatchPanel::FindEgg(int32_t rscId) const {
    auto& eggs = Records<PetEggItem>(kEggs);
    const auto egg = std::ranges::find(eggs.All(), rscId, &QFPetTicketInstance::rsc_id);
    if (egg == eggs.All().end()) return nullptr;
    eggs.ScrollTo(*egg);
    return &eggs.RowOf(*egg)->Object();
}

void EggHatchPanel::GameLoop() {
    UpdateSlots();
    CheckEventUI();
}

void EggHatchPanel::UpdateSlots() const {
    Records<PetHatchItem>(kSlots).ForEachRow([](auto& row, int32_t) { row.UpdateItem(); });
}

void EggHatchPanel::CheckEventUI() const {
    constexpr auto kEvent = EventInstance::EventType::GACHA_PET;
    const int32_t seconds = EventInstance::IsEventTime(kEvent) ? EventInstance::GetRemaintTime(kEvent) : 0;
    SetTextById("TipBox/02InfoTEXT", seconds > 0 ? "EggHatchPanel_EventGachaPet" : "PetManagePopupState_EggHatchTip");
    SetActive("EventTime", seconds > 0);
    if (seconds > 0)
        SetText("EventTime/Text_Time", Util::TimeStampToTimeString(seconds, true, eventLimitTime, "[#f00000]"));
}

}  // namespace gh
