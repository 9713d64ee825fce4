#include "features/secret/screens/SecretDungeonTutoPopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/ProgressBar.h"
#include "features/heroes/UnitIcon.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "features/secret/SecretBoss.h"
#include "player/PlayerInfo.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {

namespace {

const PopupClass<SecretDungeonTutoPopupState> registered("SecretDungeon/Popup_SecretDungeon_UI_Tuto", kFullScreen);

constexpr std::string_view kPages[] = {"01_SecretDungeon_UI", "02_RewardPopup", "03_PartySelectUI"};
constexpr int32_t kBoss = 542451, kFragment = 70110, kPet = 42001, kMissionHeroes[] = {463445, 473245};

struct SampleHero {
    int32_t rscId, level, grade;
};
constexpr SampleHero kParty[] = {{472202, 40, 6}, {472489, 38, 6}, {572406, 34, 6}, {463445, 40, 6}};
constexpr SampleHero kHeroes[] = {{141437, 40, 6}, {472202, 40, 6}, {472489, 38, 6}, {572406, 34, 6},
                                  {463445, 40, 6}, {363294, 30, 5}, {532106, 30, 3}};
constexpr std::string_view kShares[] = {"20.314%", "11.123%", "8.753%", "4.539%"};

void ShowHeroes(const ObjectPart& places, std::span<const SampleHero> heroes) {
    for (int32_t number = 1; const SampleHero& sample : heroes) {
        const auto hero = SecretBoss::Hero(sample.rscId);
        hero->lv = sample.level;
        hero->quality_now = sample.grade;
        places.Get<UnitIcon>(Format("{0}/HeroIcon", number++)).SetUnit(hero);
    }
}

}  // namespace

void SecretDungeonTutoPopupState::Open() {
    UserDataManager::CurrentUserData()->isSecretDungeonTuto.Set(true);
    Game::Push<SecretDungeonTutoPopupState>();
}

void SecretDungeonTutoPopupState::Start() {
    bars = {.goods = false, .energy = false};
    current_page = PAGE_STATE::DUNGEON_UI;
    SetPageOne();
    SetPageTwo();
    SetPageThree();
    BindClick("00Btn", &SecretDungeonTutoPopupState::OnNextPage);
    UpdatePage();
}

void SecretDungeonTutoPopupState::UpdatePage() {
    for (int32_t page = 0; const std::string_view root : kPages) SetActive(root, PAGE_STATE{page++} == current_page);
    SetTextById("00Btn/Text", current_page == PAGE_STATE::PARTY_INFO ? "Common_Confirm"
                                                                     : "GuildBattlePartySelectPopupState_NextParty");
}

void SecretDungeonTutoPopupState::OnNextPage() {
    current_page = PAGE_STATE{static_cast<int>(current_page) + 1};
    current_page == PAGE_STATE::PAGE_COUNT ? Close(/*immediately=*/false) : UpdatePage();
}

// The list, and who has dealt how much.
void SecretDungeonTutoPopupState::SetPageOne() const {
    const ObjectPart page(Get(kPages[0]));
    const auto boss = SecretBoss::Hero(kBoss);
    page.Get<UnitIcon>("SecretDungeon_ListItem/HeroEmblems").SetUnit(boss);
    page.SetText("SecretDungeon_ListItem/Text_DungeonName", PlayerInfo::username);
    page.SetText("SecretDungeon_ListItem/Time/Text_RemainTime", "00:59:54");
    page.Get<ProgressBar>("Middle_Right/01Title/04Gauge/GaugeBar").value = 0.447f;
    page.SetText("Middle_Right/01Title/02Text_Dungeon", boss->GetName());
    page.SetText("Middle_Right/01Title/04Gauge/Text", "44.729%");
    page.SetTextById("Middle_Right/02Friends/frame/Text", "SecretDungeonUIPopupState_ContributionTitle", 4, 4);
    for (int32_t rank = 1; const std::string_view share : kShares) {
        const ObjectPart row(page.Get(Format("SecretDungeon_FriendRankList0{0}", rank)));
        row.SetTextById("Text_Ranking", "Common_PreRanking", rank);
        row.SetText("Text_ID", rank == std::ssize(kShares)
                                   ? PlayerInfo::username
                                   : LocalizedText::Get(Format("SecretDungeonTutoPopupState_Id{0}", rank)));
        row.SetText("Text_Percent", share);
        ++rank;
    }
}

void SecretDungeonTutoPopupState::SetPageTwo() const {
    using enum QFGoodsType::Type;
    const QFGoodsTypeInstance rewards[] = {{UNIT_APPOINT, 1, kBoss},
                                           {UNIT_TICKET_FRAGMENT, 1, kFragment},
                                           {GOLD, 1},
                                           {UNIT_TICKET_FRAGMENT, 1, kFragment}};
    for (int32_t number = 1; const QFGoodsTypeInstance& reward : rewards)
        Get<GoodsLine>(Format("{0}/02RewardList/0{1}", kPages[1], number++)).Show(reward);
}

// The second mission hero is not in the party.
void SecretDungeonTutoPopupState::SetPageThree() const {
    const ObjectPart page(Get(kPages[2]));
    ShowHeroes(ObjectPart(page.Get("Party")), kParty);
    ShowHeroes(ObjectPart(page.Get("HeroIcon")), kHeroes);
    for (int32_t number = 1; const int32_t hero : kMissionHeroes)
        page.Get<UnitIcon>(Format("Mission/{0}/HeroIcon", number++)).SetUnit(SecretBoss::Hero(hero));
    page.Get<UnitIcon>("Mission/2/HeroIcon").SetBlind(true);
    page.Get<PetIcon>("PetUnit").SetPet(QFPetInstance::OfKind(kPet, 1));
}

}  // namespace gh
