#include "features/runes/screens/RuneSpaceOpenPopupState.h"

#include <algorithm>
#include <tuple>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/IdsOf.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RuneRows.h"
#include "features/growth/UsedUpHeroes.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/heroes/screens/sheet/GrowthTexts.h"
#include "features/items/GearReplies.h"
#include "features/runes/requests/QFReqUnitRuneSpaceOpen.h"
#include "features/runes/screens/RuneSpaceOpenResultPopupState.h"
#include "features/runes/screens/RuneSpaceOpenTutoPopupState.h"
#include "features/runes/screens/RuneSpaceUnitOpenPopupState.h"
#include "net/QFNetwork.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/AbstractTabPanel.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/ScreenEffect.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {
namespace runespace {

const PopupClass<RuneSpaceOpenPopupState> registered("Popup_RuneSpace");

constexpr std::string_view kSlots = "Popup_Hero/03UnitIcon", kHeroes = "Popup_List/04UnitList",
                           kAuto = "Popup_List/03Button/Btn_Auto", kSend = "Popup_List/03Button/Btn_Ok";

using Hero = std::shared_ptr<QFUnitInstance>;

Hero HeroOfKind(int32_t rscId) {
    const auto hero = std::make_shared<QFUnitInstance>();
    hero->SetRSC_ID(rscId);
    return hero;
}

std::vector<int32_t> ConditionsOf(const QFUnitInstance& hero) {
    std::vector<int32_t> conditions;
    for (const UnitRuneSpaceOpenCondition& condition : Game::RSC().unit_rune_space_open->dic.At(hero.rsc_id).list)
        conditions.push_back(condition.idx);
    return conditions;
}

bool IsMaterial(const QFUnitInstance& hero) {
    using enum Unit::PurposeType;
    const Unit::PurposeType purpose = hero.Purpose();
    return (purpose == HERO_NORMAL || purpose == HERO_LEGEND || purpose == HERO_GOD) && hero.Bless_Cnt() > 0 &&
           hero.CanDestroyByRestriction(UnitAction::RUNE_SPACE_OPEN, /*disableUI=*/false);
}

// What the player loses least by.
auto WorthOf(const QFUnitInstance& hero) {
    return std::tuple(hero.quality_now, hero.powerup_lv, hero.lv, hero.TotalBreakOutAcitveCount(), hero.Bless_Cnt());
}

}  // namespace runespace
}  // namespace

// --- A condition

void RuneSpaceOpenPopupState::RuneSpaceUnitUI::SetUI(const Hero& hero, RUNE_SPACE_UNIT_STATE state) const {
    constexpr float kSize = 100;
    using enum RUNE_SPACE_UNIT_STATE;
    const bool isChosen = state == OWN_UNIT_SELECT;
    auto& icon = Get<UnitIcon>("UnitIcon");
    icon.SetUnit(hero);
    icon.SetSize(kSize, kSize);
    if (!isChosen) {
        icon.MarkUnitLv(false);
        icon.MarkCard(false);
        icon.MarkPowerupLv(false);
        icon.MarkUnitQuality(false);
    }
    icon.SetBlind(state == CONDITION_UNIT);
    icon.MarkSelect3(state == OWN_UNIT);
    icon.MarkRuneCheck(isChosen);
    SetActive("Completed", state == COMPLETED_UNIT);
}

void RuneSpaceOpenPopupState::RuneSpaceUnitUI::SetEffect() {
    constexpr float kSeconds = 1;
    const Ref<GameObject> effect = PlayScreenEffect(Object(), "Prefabs/UIEffect/RuneSpace_Herokeep_once");
    QFSound::PlaySE("UI_chosen_hero_light");
    GameUI::DelayedAction(
        [effect] {
            if (effect) effect->Destroy();
        },
        kSeconds);
}

// --- Its life

void RuneSpaceOpenPopupState::OnOpen(int64_t heroId) {
    const auto hero = heroId > 0 ? UnitManager::GetUnit(heroId, UserStat::MyStat().Userid) : nullptr;
    const QFRuneSpace* space =
        hero ? hero->RuneSpaces().GetRuneSpaceByInfo(QFRuneSpace::RUNE_SPACE_INFO::UNIT_OPEN) : nullptr;
    if (space && !space->RemainMaterialUnitRscIds().empty()) Game::Push<RuneSpaceOpenPopupState>({hero});
}

void RuneSpaceOpenPopupState::Start() {
    bars = {.energy = false, .frame = true, .titleKey = "RuneSpaceOpenPopupState_Title"};
    BindClick("Popup_List/HelpButton", [] { RuneSpaceOpenTutoPopupState::OnOpen(); });
    BindClick(runespace::kAuto, &RuneSpaceOpenPopupState::OnAutoSelect);
    BindClick(runespace::kSend, &RuneSpaceOpenPopupState::OnOpenRuneSpace);
    Records<RuneSpaceUnitUI>(runespace::kSlots).Decorate([this](RuneSpaceUnitUI& slot, int32_t) {
        SetUnitSlotUI(slot);
    });
    SetUnitInfo();
    if (UserDataManager::CurrentUserData()->isRuneSpaceOpenTuto()) return;
    constexpr float kGuideDelay = 0.1f;
    GameUI::DelayedAction(
        [] {
            if (Game::IsStackedSubGameState(kId)) RuneSpaceOpenTutoPopupState::OnOpen();
        },
        kGuideDelay);
}

// Those who were sacrificed leave the hall's list.
void RuneSpaceOpenPopupState::End() {
    m_currentUnitList.clear();
    m_selectedUnitList.clear();
    if (!Game::IsStackedSubGameState(HeroPubUIPopupState::kId)) return;
    GearReplies::RunHallAction();
    auto& hall = Game::Popup<HeroPubUIPopupState>();
    hall.UpdateList();
    if (AbstractTabPanel* tab = hall.GetTabPanelByIndex(HeroPubUIPopupState::TAB_PANEL_TYPE::HERO_PANEL)) tab->update();
}

const QFRuneSpace& RuneSpaceOpenPopupState::Space() const {
    return *given.hero->RuneSpaces().GetRuneSpaceByInfo(QFRuneSpace::RUNE_SPACE_INFO::UNIT_OPEN);
}

// --- What it shows

void RuneSpaceOpenPopupState::SetUnitInfo() const {
    const QFUnitInstance& hero = *given.hero;
    Get<UnitIcon>("Popup_Hero/01HeroInfo/Hero_Icon").SetUnit(given.hero);
    SetText("Popup_Hero/01HeroInfo/Name_Text", hero.GetName());
    SetText("Popup_Hero/01HeroInfo/Level_Num_Text", GrowthTexts::Level(hero));
    SetText("Popup_Hero/01HeroInfo/Transcend_Num_Text", GrowthTexts::Transcendence(hero));
}

void RuneSpaceOpenPopupState::SetUI() {
    SetText("Popup_Hero/02Text/Text_num", Format("{0}/{1}", Space().CompletedUnitListCount(), Space().UnitListCount()));
    SetUnitScrollList();
    Records<RuneSpaceUnitUI>(runespace::kSlots).Show(runespace::ConditionsOf(*given.hero));
    CloseFor(runespace::kSend,
             m_selectedUnitList.empty() ? LocalizedText::Get("RuneSpaceOpenPopupState_OpenWarning") : "");
}

void RuneSpaceOpenPopupState::SetUnitSlotUI(const RuneSpaceUnitUI& slot) const {
    using enum RuneSpaceUnitUI::RUNE_SPACE_UNIT_STATE;
    const int32_t kind = Space().GetMaterialUnitRscIdByIdx(slot.m_idx);
    const Hero anyone = runespace::HeroOfKind(kind);
    if (Space().IsCompletedUnitByIdx(slot.m_idx)) return slot.SetUI(anyone, COMPLETED_UNIT);
    if (const Hero chosen = ChosenOf(kind)) return slot.SetUI(chosen, OWN_UNIT_SELECT);
    const bool hasOne = std::ranges::count(m_currentUnitList, kind, &QFUnitInstance::rsc_id) > 0;
    slot.SetUI(anyone, hasOne ? OWN_UNIT : CONDITION_UNIT);
}

// --- Who can be chosen

std::vector<RuneSpaceOpenPopupState::Hero> RuneSpaceOpenPopupState::Candidates() const {
    const std::vector<int32_t> wanted = Space().RemainMaterialUnitRscIds();
    std::vector<Hero> heroes;
    for (const auto& hero : UnitManager::GetUnitDic(UserStat::MyStat().Userid)->Values()) {
        if (hero != given.hero && std::ranges::count(wanted, hero->rsc_id) > 0 && runespace::IsMaterial(*hero))
            heroes.push_back(hero);
    }
    return heroes;
}

void RuneSpaceOpenPopupState::SetUnitScrollList() {
    const auto heroes = UnitList::Of(Candidates());
    UnitScrollList::SortUnitList(*heroes, UnitScrollList::UNIT_SORT_TYPE::RATING_TYPE);
    m_currentUnitList = heroes->things;
    const bool hasAny = !m_currentUnitList.empty();
    SetActive("Popup_List/05EmptyText", !hasAny);
    SetActive(runespace::kHeroes, hasAny);
    CloseFor(runespace::kAuto, hasAny ? "" : LocalizedText::Get("RuneSpaceOpenPopupState_EmptyUnitList"));
    if (!hasAny) return;
    auto& list = Get<UnitScrollList>(runespace::kHeroes);
    list.SetIconInfoTapDelegate({this, &RuneSpaceOpenPopupState::OnUnitSlot});
    list.SetUnitList(heroes);
    list.ResetIconInfoFilterDelegate({this, &RuneSpaceOpenPopupState::UnitListBaseFilter});
}

void RuneSpaceOpenPopupState::UnitListBaseFilter(UnitIconInfo& entry) const {
    if (!entry.m_unit) return;
    entry.bMaterial = std::ranges::count(m_selectedUnitList, entry.m_unit) > 0;
    entry.SetEquip(entry.m_unit->IsEquipEquipment());
}

RuneSpaceOpenPopupState::Hero RuneSpaceOpenPopupState::ChosenOf(int32_t rscId) const {
    const auto chosen = std::ranges::find(m_selectedUnitList, rscId, &QFUnitInstance::rsc_id);
    return chosen == m_selectedUnitList.end() ? nullptr : *chosen;
}

void RuneSpaceOpenPopupState::Choose(const Hero& hero) {
    std::erase_if(m_selectedUnitList, [&](const Hero& chosen) { return chosen->rsc_id == hero->rsc_id; });
    m_selectedUnitList.push_back(hero);
    UsedUpHeroes::TellOfParty(*hero);
}

// One who would take gear along is only chosen after a warning, but the former one of that kind is given back.
void RuneSpaceOpenPopupState::OnUnitSlot(UnitIconInfo& entry) {
    const Hero hero = entry.m_unit;
    if (!hero) return;
    QFSound::PlaySE(kClick);
    if (std::erase(m_selectedUnitList, hero) == 0) {
        std::erase_if(m_selectedUnitList, [&](const Hero& chosen) { return chosen->rsc_id == hero->rsc_id; });
        UnitDestroyPopupState::AskIfNeeded({.items = {hero},
                                            .tType = UnitDestroyPopupState::DestroyType::Unit_RuneSpaceOpen,
                                            .onCallBack = [this, hero] {
                                                if (!IsOpen()) return;
                                                Choose(hero);
                                                SetUI();
                                            }});
    }
    SetUI();
}

// For each condition the least of those who wear nothing; a dearer one who was chosen is given back.
void RuneSpaceOpenPopupState::OnAutoSelect() {
    if (std::ranges::none_of(m_currentUnitList, [&](const Hero& hero) { return !ChosenOf(hero->rsc_id); }))
        return GameUI::ToastPopupMessegeWithTextID("RuneSpaceOpenPopupState_AutoSelectFull");
    const size_t before = m_selectedUnitList.size();
    for (const Hero& hero : m_currentUnitList) {
        if (UnitDestroyPopupState::IsNeedView(*hero)) continue;
        const Hero chosen = ChosenOf(hero->rsc_id);
        if (!chosen || runespace::WorthOf(*hero) < runespace::WorthOf(*chosen)) Choose(hero);
    }
    if (m_selectedUnitList.size() == before)
        GameUI::ToastPopupMessegeWithTextID("RuneSpaceOpenPopupState_AutoSelectEmpty");
    SetUI();
}

// --- The sacrifice

void RuneSpaceOpenPopupState::OnOpenRuneSpace() {
    RuneSpaceUnitOpenPopupState::OnOpen(m_selectedUnitList, [this] { OnExcuteOpenRuneSpace(); });
}

// They leave the parties first, and then this runs again.
void RuneSpaceOpenPopupState::OnExcuteOpenRuneSpace() {
    if (!IsOpen() || m_selectedUnitList.empty()) return;
    if (!HeroPubUIPopupState::DestroyUnitExcludeParty(m_selectedUnitList, [this] { OnExcuteOpenRuneSpace(); })) return;
    QFNetwork::RequestPacket<QFReqUnitRuneSpaceOpen>(given.hero->id, IdsOf(m_selectedUnitList));
}

void RuneSpaceOpenPopupState::SetUnitOpen(bool isOpen, const std::vector<int32_t>& materialUnitRscIds) {
    m_selectedUnitList.clear();
    SetUI();
    if (isOpen) return RuneSpaceOpenResultPopupState::OnOpen(given.hero);
    StartRoutine(UnitSlotOpen(materialUnitRscIds));
}

Routine RuneSpaceOpenPopupState::UnitSlotOpen(std::vector<int32_t> materialUnitRscIds) {
    constexpr float m_aniTime = 0.1f;
    const std::vector<int32_t> conditions = Records<RuneSpaceUnitUI>(runespace::kSlots).All();
    for (const int32_t idx : conditions) {
        if (std::ranges::count(materialUnitRscIds, Space().GetMaterialUnitRscIdByIdx(idx)) == 0) continue;
        if (auto* slot = Records<RuneSpaceUnitUI>(runespace::kSlots).RowOf(idx)) slot->SetEffect();
        co_await Seconds(m_aniTime);
    }
}

}  // namespace gh
