#include "features/items/screens/SummonUnitListPopup.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GhRSC.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitScrollList.h"
#include "features/items/QFTicketManager.h"
#include "features/items/screens/SummonUnitListConfirmPopup.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const TemplateComponent<SummonUnitListPopup> registered("SummonUnitListPopup");

constexpr std::string_view kHeroes = "04UnitList", kTarget = "09UnitInfo/Hero_Icon";

std::shared_ptr<QFUnitInstance> Portrayed(int32_t heroRscId) {
    const auto hero = std::make_shared<QFUnitInstance>();
    hero->id = heroRscId;
    hero->SetRSC_ID(heroRscId);
    hero->lv = 1;
    return hero;
}

bool Contains(const std::vector<int32_t>& ids, int32_t id) {
    return std::ranges::count(ids, id) > 0;
}

}  // namespace

void SummonUnitListPopup::UpdateUI(int32_t ticketRscId) {
    Hide();
    m_ticketRscID = ticketRscId;
    for (const std::string_view button : {"06Button_Select", "11Button_Select"})
        BindClick(button, &SummonUnitListPopup::OnSelect);
    BindClick("12Button_Cancel", [this] { SetChanging(false); });
    BindClick("13Button_Change", &SummonUnitListPopup::OnChangeView);
    UpdateList();
    SetUI();
}

void SummonUnitListPopup::Hide() {
    m_ticketRscID = m_selectUnitRscID = 0;
    m_bResetTargetUnit = false;
    ObjectPart(Object().Parent()).CloseFor("03Button_Buy", "");
}

const TicketInfo* SummonUnitListPopup::Choice() const {
    return QFTicketManager::GetUnitTicketInfo(m_ticketRscID);
}

bool SummonUnitListPopup::IsChoosing() const {
    return m_bResetTargetUnit || !Choice() || Choice()->ticket_select_rsc_id.empty();
}

// --- The heroes

void SummonUnitListPopup::UpdateList() {
    std::vector<std::shared_ptr<QFUnitInstance>> heroes;
    if (const TicketInfo* choice = Choice()) {
        for (const auto& [id, _] : Game::RSC().unit->dic) {
            if (Contains(choice->summon_target_rsc_ids, id)) heroes.push_back(Portrayed(id));
        }
    }
    m_listedCount = std::ssize(heroes);
    SetActive("04UnitList", !heroes.empty());
    if (heroes.empty()) return;
    const auto sorted = UnitList::Of(std::move(heroes));
    UnitScrollList::SortUnitList(*sorted, UnitScrollList::UNIT_SORT_TYPE::RATING_TYPE);
    auto& list = Get<UnitScrollList>(kHeroes);
    list.Clear(false);
    list.SetIconInfoFilterDelegate({this, &SummonUnitListPopup::MarkEntry});
    list.SetIconInfoTapDelegate({this, [this](UnitIconInfo& entry) { OnUnitSlot(entry); }});
    list.SetUnitList(sorted);
}

void SummonUnitListPopup::MarkEntry(UnitIconInfo& entry) const {
    if (!entry.m_unit) return;
    entry.bPowerup = entry.bLv = entry.bQuality = false;
    entry.bSelect = entry.m_unit->rsc_id == m_selectUnitRscID;
    entry.bSummonCheck = entry.bBlind = Choice() && Contains(Choice()->summon_rsc_ids, entry.m_unit->rsc_id);
}

void SummonUnitListPopup::OnUnitSlot(const UnitIconInfo& entry) {
    if (!entry.m_unit) return;
    const int32_t hero = entry.m_unit->rsc_id;
    if (!IsChoosing()) {
        m_selectUnitRscID = 0;
    } else if (Choice() && Contains(Choice()->summon_rsc_ids, hero)) {
        GameUI::ToastPopupMessegeWithTextID("SummonUnitListPopup_CannotSelectBySummonedUnit");
    } else {
        m_selectUnitRscID = hero;
    }
    SetUI();
}

// --- The chosen one

void SummonUnitListPopup::SetUI() {
    const TicketInfo* choice = Choice();
    const bool isChoosing = IsChoosing();
    const int32_t shown = isChoosing ? m_selectUnitRscID : choice->ticket_select_rsc_id.front();
    SetActive(kTarget, shown != 0);
    SetActive("09UnitInfo/Empty_Icon", shown == 0);
    if (shown != 0) {
        auto& icon = Get<UnitIcon>(kTarget);
        icon.SetPlainUnit(Portrayed(shown));
        icon.UnSetMark(UnitIcon::MarkType::Mark_Quality);
    }
    SetTextById("09UnitInfo/Text",
                isChoosing ? "SummonUnitListPopup_SelectUnitInfo" : "SummonUnitListPopup_SelectUnitAddTip");
    SetActive("07UnitCount", !isChoosing || m_bResetTargetUnit);
    SetTextById("07UnitCount", "SummonUnitListPopup_SelectUnitListCount", choice ? choice->summon_rsc_ids.size() : 0,
                m_listedCount);
    SetActive("06Button_Select", isChoosing && !m_bResetTargetUnit);
    SetActive("11Button_Select", m_bResetTargetUnit);
    SetActive("12Button_Cancel", m_bResetTargetUnit);
    SetActive("13Button_Change", !isChoosing);
    if (choice) Get<UnitScrollList>(kHeroes).ResetIconInfoFilterDelegate({this, &SummonUnitListPopup::MarkEntry});
}

void SummonUnitListPopup::SetChanging(bool isChanging) {
    m_bResetTargetUnit = isChanging;
    m_selectUnitRscID = 0;
    ObjectPart(Object().Parent())
        .CloseFor("03Button_Buy", isChanging ? LocalizedText::Get("SummonUnitListPopup_SelectUnitInfo") : "");
    SetUI();
}

void SummonUnitListPopup::OnChangeView() {
    if (Choice()->target_change_count >= SummonUnitListConfirmPopup::kMostChoices)
        return GameUI::ToastPopupMessegeWithTextID("SummonUnitListPopup_CannotSelectByLimitedResetCount");
    SetChanging(true);
}

void SummonUnitListPopup::OnSelect() {
    const TicketInfo* choice = Choice();
    const std::string_view reason = m_selectUnitRscID == 0 || !choice ? "SummonUnitListPopup_NeedSelectUnit"
                                    : choice->target_change_count >= SummonUnitListConfirmPopup::kMostChoices
                                        ? "SummonUnitListPopup_CannotSelectByLimitedResetCount"
                                    : Contains(choice->ticket_select_rsc_id, m_selectUnitRscID)
                                        ? "SummonUnitListPopup_CannotSelectByEqualUnit"
                                        : "";
    if (!reason.empty()) return GameUI::ToastPopupMessegeWithTextID(reason);
    SummonUnitListConfirmPopup::OnOpen(m_ticketRscID, m_selectUnitRscID);
    if (m_bResetTargetUnit) SetChanging(false);
}

}  // namespace gh
