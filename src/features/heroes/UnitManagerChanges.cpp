#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/targeting/AwakenedSkillBattleControl.h"
#include "data/GeneralData.h"
#include "features/achievements/AchievementManager.h"
#include "features/exploration/ExploreDB.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guild/GuildDataManager.h"
#include "features/heroes/UnitDB.h"
#include "features/heroes/UnitLog.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/HeroInfoTabPanel.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/requests/LockRequests.h"
#include "features/parties/PartyDB.h"
#include "features/secret/SecretDB.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "player/requests/QFReqUnitBossSetting.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

// The screen that shows the new hero goes first.
void ReportAchievementSoon(Achievement::PURPOSE_TYPE purpose) {
    constexpr float kSeconds = 3;
    GameUI::DelayedAction([purpose] { AchievementManager::DoAchievement(purpose, 1); }, kSeconds);
}

void CountTowardsAchievements(const QFUnitInstance& hero) {
    using enum Achievement::PURPOSE_TYPE;
    if (hero.Purpose() == Unit::PurposeType::HERO_LEGEND) ReportAchievementSoon(EARNING_7STAR_HERO);
    if (hero.quality_now == 4) ReportAchievementSoon(EARNING_4STAR_HERO);
    if (hero.quality_now == 5) ReportAchievementSoon(EARNING_5STAR_HERO);
    if (hero.quality_now == 6) ReportAchievementSoon(EARNING_6STAR_HERO);
}

void AddOnce(std::vector<UnitManager::Hero>& heroes, const UnitManager::Hero& hero) {
    if (std::ranges::find(heroes, hero) == heroes.end()) heroes.push_back(hero);
}

void Welcome(const UnitManager::Hero& hero) {
    UnitManager::AddUnitLog(*hero);
    CountTowardsAchievements(*hero);
    BeginnerGuideManager::DoQuestOf(*hero, BeginnerQuest::CATEGORY::HeroGrowing,
                                    {BeginnerQuest::QUEST_TYPE::GOT_FERMATA, BeginnerQuest::QUEST_TYPE::GOT_FALCON});
    AddOnce(UnitDB::Instance().newUnitSet, hero);
    if (UnitManager::IsNewCollectUnit(hero->rsc_id)) AddOnce(UnitDB::Instance().newUnitSetForCollection, hero);
    AwakenedSkillBattleControl::SetupAwakenedSkill(*hero);
}

// Nobody can look at a replaced record any more, so a mark left on it would keep the hall's badge lit.
void PassOnNewMark(const UnitManager::Hero& hero) {
    std::ranges::replace_if(
        UnitDB::Instance().newUnitSet, [&](const auto& marked) { return marked->id == hero->id; }, hero);
}

// A hero who is gone cannot be looked at any more, and must not keep the hall's badge lit.
bool DropOwnHero(int64_t unit_id) {
    UnitDB& store = UnitDB::Instance();
    std::erase_if(store.newUnitSet, [unit_id](const auto& hero) { return hero->id == unit_id; });
    return store.unitInstanceDic.Remove(unit_id, UserStat::MyStat().Userid);
}

void DropOwnHeroes(const auto& goes) {
    for (const auto& hero : UnitDB::Instance().unitInstanceDic.All()[UserStat::MyStat().Userid].Values()) {
        if (goes(*hero)) DropOwnHero(hero->id);
    }
}

void ShowNewRepresentativeInHall() {
    if (!Game::IsStackedSubGameState(HeroPubUIPopupState::kId)) return;
    auto& hall = Game::Popup<HeroPubUIPopupState>();
    hall.ResetDefaultTabAndFilterDelegate();
    auto* heroTab = dynamic_cast<HeroManageTabPanel*>(hall.CurrentTabPanel());
    if (auto* info = heroTab ? dynamic_cast<HeroInfoTabPanel*>(heroTab->CurrentSubTabPanel()) : nullptr) {
        GameUI::ToastPopupMessegeWithTextID("HeroInfoTabPanel_RepresentUnit");
        info->SetSellBtnActive();
    }
}

}  // namespace

// --- Adding and removing

void UnitManager::AddUnit(const Hero& unit, int64_t user_id, bool isTemporary) {
    if (!unit) return;
    const bool isNew = UnitDB::Instance().unitInstanceDic.Put(unit, user_id);
    if (user_id != UserStat::MyStat().Userid) return;
    if (!isNew) return PassOnNewMark(unit);
    if (!isTemporary && !Game::isFirstLoading) Welcome(unit);
}

// The screens free a hero before they use it up, but for what defends or is out exploring.
void UnitManager::RemoveUnit(int64_t unit_id) {
    if (!DropOwnHero(unit_id)) return;
    DeleteUnitLog(unit_id);
    PartyDB::Instance().partySet.ForgetUnit(unit_id);
    ExploreDB::Instance().exploreSet.ForgetUnit(unit_id);
    SecretDB::Instance().ForgetUnit(unit_id);
}

void UnitManager::ClearUnits() {
    DropOwnHeroes([](const QFUnitInstance&) { return true; });
    UnitDB::Instance().unitLogDic.Clear();
}

void UnitManager::ClearSummonUnit() {
    DropOwnHeroes([](const QFUnitInstance& hero) { return hero.Purpose() == Unit::PurposeType::SUMMON; });
}

void UnitManager::ClearTutorialHeroes() {
    const GeneralData& general = GeneralData::GetGeneralData();
    const int32_t kinds[] = {general.tutorial_unit_fire, general.tutorial_unit_water, general.tutorial_unit_wood,
                             general.tutorial_unit_dark, general.tutorial_unit_light};
    DropOwnHeroes([&](const QFUnitInstance& hero) { return std::ranges::count(kinds, hero.rsc_id) > 0; });
}

// --- Telling the server

void UnitManager::SetRepresentUnit(int64_t unit_id) {
    if (IsRepresentUnit(unit_id)) return;
    const auto request =
        QFNetwork::RequestPacket<QFReqUnitBossSetting>(VillageUnitManager::BOSS_SETTING_TYPE::REPRESENTATIVE, unit_id);
    request->delSuccessCallback = [](QFNetResult& result) {
        if (!result.isSucces) return;
        GuildDataManager::myGuildInfo().GuildPacketData.RequestPacket();
        ShowNewRepresentativeInHall();
    };
}

void UnitManager::SetLockUnit(int64_t unit_id, bool isLock) {
    const Hero hero = GetUnit(unit_id, kAnyOwner);
    if (!hero) return;
    hero->isLock = isLock;
    QFNetwork::RequestPacket<QFReqUnitMissLockSetting>(unit_id, isLock ? 1 : 0);
}

// --- The logs

void UnitManager::AddUnitLog(const QFUnitInstance& unit) {
    if (!IsExistLog(unit.id)) UnitDB::Instance().unitLogDic.Add(unit.id, std::make_shared<UnitLog>())->Init(unit);
}

void UnitManager::UpdateUnitLog(const QFUnitInstance& unit) {
    if (const auto log = UnitDB::Instance().unitLogDic[unit.id]) Game::Instance()->StartRoutine(log->UpdateLog());
}

void UnitManager::DeleteUnitLog(int64_t unit_id) {
    if (const auto log = UnitDB::Instance().unitLogDic[unit_id]) Game::Instance()->StartRoutine(log->DeleteLog());
}

void UnitManager::RemoveUnitLog(int64_t unit_id) {
    UnitDB::Instance().unitLogDic.Remove(unit_id);
}

bool UnitManager::IsExistLog(int64_t unit_id) {
    return UnitDB::Instance().unitLogDic.ContainsKey(unit_id);
}

}  // namespace gh
