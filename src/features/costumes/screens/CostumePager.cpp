/*
 * Pages through the costumes of one hero and draws the chosen one with its name, bonus, place in
 * the row and figure. Bind must come first, since the other steps work on the page it stores.
 * SetHero then fetches the list, picks a page and makes one marker for each costume; Show and
 * ShowOffer draw the result. Choosing and drawing are separate, so the owner has to draw after
 * each change. The index may point at nothing when the list is empty, which Costume reports as
 * null.
 */
#include "features/costumes/screens/CostumePager.h"

#include <algorithm>
#include <utility>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/UnitActor.h"
#include "data/schema/GhRSC.h"
#include "data/schema/QuestRows.h"
#include "engine/scene/Template.h"
#include "features/costumes/CostumeManager.h"
#include "features/costumes/requests/QFReqCostumeWear.h"
#include "features/costumes/screens/CostumeFigure.h"
#include "net/QFNetwork.h"
#include "ui/AlignCenterObjects.h"

namespace gh {
namespace {

constexpr std::string_view m_pageCirclePath = "Prefabs/PageCircle";
constexpr float m_pageCircleX = 40;

}  // namespace

// The click handlers keep a pointer to this pager, so it must not move or die while the page can
// still be clicked. Turning draws nothing itself: onTurned is where the owner redraws, and it is
// not called at either end of the list.
void CostumePager::Bind(GameObject& page, std::function<void()> onTurned) {
    page_ = ObjectPart(page);
    for (const auto& [arrow, step] : {std::pair("Arrow_Left", -1), std::pair("Arrow_Right", 1)}) {
        page_.BindClick(arrow, [this, step, onTurned] {
            if (Turn(step)) onTurned();
        });
    }
    page_.BindClick("SkillPreview", [this] { OnSkillPreview(); });
}

// --- Choosing a page

void CostumePager::SetHero(Hero hero, Page whenWornIsUnlisted) {
    hero_ = std::move(hero);
    m_costumeList = hero_ ? Game::costumeManager().GetHaveCostumeListByUnitRscId(hero_->rsc_id) : Costumes();
    // The last costume is the starting choice. An empty list gives -1, for which Costume returns
    // null.
    m_costumeIndex = Count() - 1;
    MakeMarkers();
    // A hero in its own look has no costume id to search for, so the last page stands.
    if (!hero_ || hero_->CostumeId() <= 0) return;

    const auto worn = std::ranges::find(m_costumeList, hero_->CostumeId(), &QFCostumeInstance::id);
    if (worn != m_costumeList.end()) {
        m_costumeIndex = static_cast<int>(worn - m_costumeList.begin());
    } else if (whenWornIsUnlisted == Page::First) {
        // With Page::Last the index set above simply stays.
        m_costumeIndex = 0;
    }
}

// If no costume has this id, the page stays as it was.
void CostumePager::TurnTo(int32_t costumeRscId) {
    for (int index = 0; index < Count(); ++index) {
        if (m_costumeList[index]->rsc_id == costumeRscId) m_costumeIndex = index;
    }
}

// Stops at the ends and does not wrap round: with three costumes, a step of 1 from index 2 gives 3
// and is refused.
bool CostumePager::Turn(int step) {
    const int next = m_costumeIndex + step;
    if (next < 0 || next >= Count()) return false;
    m_costumeIndex = next;
    return true;
}

void CostumePager::Clear() {
    // Without a hero the list becomes empty and its markers go; the page argument has no effect
    // here.
    SetHero(nullptr, Page::First);
    model_.Clear();
}

void CostumePager::MakeMarkers() const {
    GameObject* row = page_.Find("PageCircle");
    if (!row) return;
    // ShowPlace matches markers to costumes by their order in the row, so old ones must be gone
    // before new ones are added.
    for (GameObject* old : row->Children()) old->DestroyImmediate();
    const auto model = ContentsManager::Load<Template>(m_pageCirclePath);
    for (int index = 0; model && index < Count(); ++index) {
        GameObject& marker = model->Instantiate(row);
        // Centres the row on 0: three markers stand at -40, 0 and 40, four at -60, -20, 20 and 60.
        marker.localPosition = {m_pageCircleX * (static_cast<float>(index) - static_cast<float>(Count() - 1) / 2), 0,
                                -1};
    }
}

// --- What it is turned to

const QFCostumeInstance* CostumePager::Costume() const {
    // The list owns the costume, so the pointer should not be kept past the next SetHero or Clear.
    return m_costumeIndex >= 0 && m_costumeIndex < Count() ? m_costumeList[m_costumeIndex].get() : nullptr;
}

QFCostumeInstance::COSTUME_STATE CostumePager::PurchaseState() const {
    return Costume()->CostumeState(hero_->rsc_id);
}

bool CostumePager::IsLocked() const {
    return Costume()->OpenState() == QFCostumeInstance::COSTUME_OPEN_STATE::LOCK;
}

bool CostumePager::IsWorn() const {
    // Both the default and a merely offered costume have the id 0, so for a hero in its own look
    // the static id must match as well.
    if (hero_->CostumeId() > 0) return hero_->CostumeId() == Costume()->id;
    return Costume()->id <= 0 && Costume()->rsc_id == hero_->rsc_id;
}

// --- Drawing

void CostumePager::Show() {
    const QFCostumeInstance* costume = Costume();
    for (const std::string_view part : {"Arrow_Left", "Arrow_Right", "SkillPreview", "Text_CostumeName", "Text"})
        page_.SetActive(part, costume != nullptr);
    // With nothing to show, the old figure must go too, and the steps below need a costume.
    if (!costume) return model_.Clear();
    page_.SetText("Text_CostumeName", costume->CostumeName());
    ShowPlace();
    ShowBonus(*costume);
    ShowModel(*costume);
}

void CostumePager::ShowOffer(std::string_view condition) const {
    const QFCostumeInstance* costume = Costume();
    const bool isEvent = costume && costume->IsEventCostume();
    page_.SetActive("Flag_EVENT", isEvent);
    // An event sale takes precedence, so the two flags are never shown together.
    page_.SetActive("Flag_NEW", costume && !isEvent && costume->IsNewCostume());
    page_.SetText("Text/Text", condition);
}

void CostumePager::ShowPlace() const {
    // The black arrow marks an end of the list, where Turn would refuse the step.
    page_.SetActive("Arrow_Left/Arrow_Black", m_costumeIndex < 1);
    page_.SetActive("Arrow_Right/Arrow_Black", m_costumeIndex >= Count() - 1);
    int index = 0;
    for (GameObject* object : page_.Get("PageCircle").Children()) {
        const ObjectPart marker(object);
        const bool isShown = index++ == m_costumeIndex;
        marker.SetActive("Yellow", isShown);
        marker.SetActive("Black", !isShown);
    }
}

// Only the first of its bonuses is told.
void CostumePager::ShowBonus(const QFCostumeInstance& costume) const {
    const ObjectPart bonus(page_.Get("Text/Stat"));
    if (costume.rsc_id == hero_->rsc_id) {
        bonus.SetTextById("Text", "Common_DefaultConstume");
        bonus.SetText("Text_num", "");
        // The default costume has no number beside its label, so the label goes to the middle by
        // itself; for the others the two are aligned together below.
        bonus.Get("Text").localPosition = {};
        return;
    }
    bonus.SetText("Text", StatUtil::GetOptionText(costume.AddStat1()));
    bonus.SetText("Text_num", StatUtil::GetOptionValueText(costume.AddStat1(), costume.AddStatValue1()));
    bonus.Get<AlignCenterObjects>("").UpdatePosition(AlignCenterObjects::HideType::All);
}

void CostumePager::ShowModel(const QFCostumeInstance& costume) {
    CostumeFigure::Show(model_, *hero_, costume, ActorSetting::COSTUME_UI, page_.Get("HeroModel"));
}

// --- Acting

void CostumePager::OnSkillPreview() const {
    if (Costume()) CostumeFigure::PreviewSkill(*hero_, *Costume());
}

void CostumePager::Wear() const {
    // Costume is tested first because PurchaseState and IsWorn need one. The default costume
    // passes as purchased and sends the id 0, which takes off the worn one.
    if (Costume() && PurchaseState() == QFCostumeInstance::COSTUME_STATE::PURCHASED && !IsWorn())
        QFNetwork::RequestPacket<QFReqCostumeWear>(hero_->id, Costume()->id);
}

// Returns a text key, whereas WhyNotForSale returns the finished text.
std::string_view CostumePager::NotForSaleLabel() const {
    using enum QFCostumeInstance::COSTUME_STATE;
    if (PurchaseState() == NOT_PURCHASED) return "CostumeTapPanel_NotPurchasedSpecial";
    return PurchaseState() == EVENT_END ? "CostumeTapPanel_DisableCostume" : "";
}

std::string CostumePager::WhyNotForSale() const {
    using enum QFCostumeInstance::COSTUME_STATE;
    if (PurchaseState() == NOT_PURCHASED) return LocalizedText::Get("CostumeTapPanel_NotPurchasedSpecial");
    if (PurchaseState() == EVENT_END) return LocalizedText::Get("CostumeTapPanel_DisableSummary");
    // The lock is looked at only after the sales, so a costume whose sale has ended gives that as
    // the reason even if it is locked too.
    if (!IsLocked()) return "";
    const Achievement* feat = Game::RSC().achievement->dic.Find(Costume()->OpenConditionId());
    // If the achievement has no row, the sentence is still shown, with an empty name.
    return LocalizedText::Get("CostumeTapPanel_NotCondition", feat ? feat->achievement_name : "");
}

}  // namespace gh
