#include "features/pets/screens/PetGetPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "app/TexturesManager.h"
#include "core/SaturatingAdd.h"
#include "engine/animation/Animation.h"
#include "engine/controls/ProgressBar.h"
#include "features/achievements/AchievementManager.h"
#include "features/chat/QFChatUI.h"
#include "features/collection/CollectionManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/items/ItemIcon.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/pets/QFPetActor.h"
#include "features/pets/QFPetAnimation.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "features/pets/screens/PetRelationView.h"
#include "lobby/FollowUps.h"
#include "lobby/VillageUnitManager.h"
#include "net/QFServerManager.h"
#include "ui/QFSound.h"
#include "ui/widgets/AniEvent.h"

namespace gh {
namespace {

const PopupClass<PetGetPopupState> registered("Popup_PetGet");

using enum PetGetPopupState::ANI_STATE;
using PetRarity = QFPetEnum::PET_RARITY;

constexpr PetRelationView::Icons kNewPetHeroIcons{"PetGet_Display/06UI/PetInfoUI/03Unit/Unit/0{0}Frame/HeroIcon", 1,
                                                  115};
constexpr std::string_view kStage = "PetGet_Display", kBackground = "PetGet_Display/01Background/Background",
                           kBackgroundTexture = "Textures/Back_Petget", kGauge = "PetGet_Display/06UI/Level/GaugeBar";
constexpr std::string_view m_upColorTag = "[#FFF200FF]", m_defaultColorTag = "[#FFFFFFFF]";
constexpr float m_levelAniTime = 0.3f, m_levelUpAniDiff = 0.01f;

std::shared_ptr<QFPetInstance> CopyOf(const QFPetInstance& pet) {
    auto copy = std::make_shared<QFPetInstance>();
    copy->Copy(&pet);
    return copy;
}

// From the first level on.
int32_t TotalExperience(const QFPetInstance& pet) {
    return SaturatingAdd(QFPetManager::GetTotalExperienceByLv(pet.Rarity(), pet.LV()), pet.Exp);
}

}  // namespace

// --- Opening

PetGetPopupState::PetGetPopupState() {
    bars = {.goods = false, .frame = true};
}

void PetGetPopupState::OnOpen(PET_GET_STATE state, const std::shared_ptr<QFPetInstance>& pet, PetRarity rarity) {
    if (pet) Present({.m_currentState = state, .m_petInfo = pet, .m_materialRarity = rarity});
}

void PetGetPopupState::OnOpen(PET_GET_STATE state, JSONRef json) {
    if (json.IsNull()) return;
    auto pet = std::make_shared<QFPetInstance>();
    pet->SetJsonData(json["pet_info"]);
    Present({.m_currentState = state, .m_petInfo = pet, .m_eggRscId = json["pet_ticket_rsc_id"].Int32()});
}

void PetGetPopupState::Present(PetGetOpening opening) {
    const auto pet = opening.m_petInfo;
    if (pet->id <= 0) return;
    QFPetDB& pets = Game::petManager().MyPetDB;
    const auto known = pets.GetQFPetInstanceById(pet->id);
    opening.m_isNew = !known;
    opening.m_beforeInfo = known ? CopyOf(*known) : QFPetInstance::OfKind(pet->rsc_id, 1);
    opening.m_petInfo = CopyOf(*pet);
    pets.SetQFPetInstanceToQFPetInstance(pet);
    pets.SetOwnPetAbility();
    pets.SetOwnPetCombineTarget();
    ReportLevel(*pet);
    if (Game::GameState == Game::PLAY_STATE) VillageUnitManager::UpdatePetActorsLevel();
    Game::Push<PetGetPopupState>(std::move(opening));
}

void PetGetPopupState::ReportLevel(const QFPetInstance& pet) {
    using Purpose = AchievementManager::Purpose;
    constexpr std::pair<PetRarity, Purpose> kPurposes[] = {{PetRarity::HIGH, Purpose::ACHIEVE_PET_LEVEL_HIGH},
                                                           {PetRarity::RARE, Purpose::ACHIEVE_PET_LEVEL_RARE},
                                                           {PetRarity::LEGEND, Purpose::ACHIEVE_PET_LEVEL_LEGEND},
                                                           {PetRarity::GOD, Purpose::ACHIEVE_PET_LEVEL_GOD}};
    const auto purpose = std::ranges::find(kPurposes, pet.Rarity(), &std::pair<PetRarity, Purpose>::first);
    if (purpose == std::end(kPurposes)) return;
    const AchievementInstance* open = AchievementManager::GetAchievementByType(purpose->second);
    if (open && pet.LV() > open->do_cnt) AchievementManager::DoAchievement(purpose->second, pet.LV() - open->do_cnt);
}

void PetGetPopupState::LoadTexture() {
    TexturesManager::Show(*this, kBackground, kBackgroundTexture);
}

void PetGetPopupState::UnLoadTexture() {
    TexturesManager::Hide(*this, kBackground, kBackgroundTexture);
}

void PetGetPopupState::Start() {
    if (!given.m_petInfo) return;
    const QFPetInstance& pet = *given.m_petInfo;
    ShowRelation();

    BindTap("PetGet_Display/06UI/Btn_Pet_management", &PetGetPopupState::OnPetManage);
    BindTap("PetGet_Display/00Close_Button", &PetGetPopupState::OnClose);
    BindTap("PetGet_Display/01Background/SKIP_Button", &PetGetPopupState::OnCommonSkip);
    SetTextById("PetGet_Display/06UI/Btn_Pet_management/Text",
                CanCombine() ? "PetGetPopupState_GoToPetCombine" : "PetGetPopupState_GoToPetManage");

    const bool isFirst = given.m_isNew || (pet.LV() == 1 && pet.Exp == 0);
    SetActive("PetGet_Display/06UI/Btn_Pet_management/New", isFirst);
    if (isFirst) AchievementManager::DoAchievement(AchievementManager::Purpose::COLLECT_PET, 1);

    QFSound::PlaySE("Pet_Summon");
    PlayOpening();
}

void PetGetPopupState::ShowRelation() const {
    SetText("PetGet_Display/06UI/PetInfoUI/02SkillInfo/01InfoText", given.m_petInfo->PetSkillDetail());
    PetRelationView::ShowHeroes(
        *this, kNewPetHeroIcons, given.m_petInfo.get(), [](int32_t) { return true; }, PetRelationView::OpenHero);
}

// --- The show

// An egg hatches, or the copies melt together. A pet from elsewhere is simply there.
void PetGetPopupState::PlayOpening() {
    const bool isEgg = given.m_currentState == PET_GET_STATE::EGG;
    if (!isEgg && given.m_currentState != PET_GET_STATE::COMBINE) return ShowPet();

    m_currentAni = isEgg ? EGG_HATCHING : COMBINE_HATCHING;
    SetTextById("PetGet_Display/02Title/Text_Name",
                isEgg ? "PetGetPopupState_EggHatch" : "PetGetPopupState_PetCombine");
    SetActive(isEgg ? "PetGet_Display/Particle_once" : "PetGet_Display/Particle_petmix_once", true);
    SetActive("PetGet_Display/04Egg", isEgg);
    if (isEgg && given.m_eggRscId > 0) {
        const auto egg = std::make_shared<QFPetTicketInstance>();
        egg->rsc_id = given.m_eggRscId;
        auto& icon = Get<ItemIcon>("PetGet_Display/04Egg");
        icon.SetItem(egg);
        icon.SetSize(200, 200);
    }
    Get<AniEvent>(kStage).SetRoutine([this] {
        if (m_currentAni == EGG_HATCHING || m_currentAni == COMBINE_HATCHING) ShowPet();
    });
    Get<Animation>(kStage).Play("PetGet_Display");
}

void PetGetPopupState::ShowPet() {
    m_currentAni = PET_APPEAR_LOOP;
    QFSound::StopSE();
    QFSound::PlaySE("Summons02");
    for (const char* part : {"04Egg", "Particle_once", "Particle_petmix_once"})
        SetActive(std::string("PetGet_Display/") + part, false);
    for (const char* part : {"03Pet_Model", "05Pet_Shadow", "Particle_loop", "06UI"})
        SetActive(std::string("PetGet_Display/") + part, true);
    SetTextById("PetGet_Display/02Title/Text_Name", "PetGetPopupState_GetPetTitle", given.m_petInfo->ColorName());
    ShowFigure();
    Get<Animation>(kStage).Play("PetGet_Display_skip");

    if (given.m_beforeInfo->IsMax()) return SetLevelInfo(*given.m_petInfo);
    SetLevelInfo(*given.m_beforeInfo);
    StartRoutine(LevelUpAni());
}

void PetGetPopupState::ShowFigure() const {
    QFPetActor& figure =
        *given.m_petInfo->CreatePetActor(QFPetActor::FLIP_TYPE::F_LEFT_T_RIGHT, QFPetActor::PET_SETTING_TYPE::SUMMON);
    figure.Object().SetParentKeepLocal(&Get("PetGet_Display/03Pet_Model"));
    figure.Object().localPosition = {0, 0, -10};
    figure.Resume();
    figure.PlayAnimationByAniState(PET_ANI_STATE::PET_ANI_SUMMON);
}

bool PetGetPopupState::IsLevelUp() const {
    return !given.m_isNew && given.m_beforeInfo->LV() < given.m_petInfo->LV();
}

// The gauge runs from the former experience to the present one, level by level.
Routine PetGetPopupState::LevelUpAni() {
    const auto shown = CopyOf(*given.m_beforeInfo);
    const auto start = static_cast<float>(TotalExperience(*shown));
    const float gain = static_cast<float>(TotalExperience(*given.m_petInfo)) - start;
    for (float time = 0; time < m_levelAniTime; time += m_levelUpAniDiff) {
        const float total = start + gain * time / m_levelAniTime;
        const auto levelStart = [&] {
            return static_cast<float>(QFPetManager::GetTotalExperienceByLv(shown->Rarity(), shown->LV()));
        };
        while (shown->LV() < given.m_petInfo->LV() && total >= levelStart() + static_cast<float>(shown->MaxExp())) {
            shown->SetLV(shown->LV() + 1);
            shown->Exp = 0;
            SetLeveupPlay();
            SetLevelInfo(*shown);
        }
        const auto needed = static_cast<float>(std::max(shown->MaxExp(), 1));
        Get<ProgressBar>(kGauge).value = std::clamp((total - levelStart()) / needed, 0.f, 1.f);
        co_await Seconds(m_levelUpAniDiff);
    }
    if (shown->LV() < given.m_petInfo->LV()) SetLeveupPlay();
    SetLevelInfo(*given.m_petInfo);
}

void PetGetPopupState::SetLevelInfo(const QFPetInstance& pet) const {
    SetText("PetGet_Display/06UI/Level/Text_Lv", (IsLevelUp() ? std::string(m_upColorTag) : "") + pet.LvText());
    std::string experience = pet.ExpText();
    if (pet.IsMax() && pet.ExceedCount() > 0) {
        experience += Format(" {0}{1}", m_upColorTag, pet.ExceedCount());
    } else if (!pet.IsMax() && (pet.Exp > 0 || pet.LV() > 1)) {
        experience = Format("{0}{1}{2}/{3}", m_upColorTag, pet.Exp, m_defaultColorTag, pet.MaxExp());
    }
    SetText("PetGet_Display/06UI/Level/GaugeBar/EXP_TextNum", experience);
    Get<ProgressBar>(kGauge).value = pet.ExpProgressValue();
}

void PetGetPopupState::SetLeveupPlay() const {
    if (!IsLevelUp()) return;
    const std::string sign = QFServerManager::IsChinaServer() ? "Levelup_Vorad" : "Levelup";
    for (const std::string& part : {"PetGet_Display/06UI/" + sign, std::string("PetGet_Display/06LevelUp")}) {
        SetActive(part, false);  // It plays whenever it is switched on.
        SetActive(part, true);
    }
}

// --- Taps

// The first shows the pet at once, the second closes.
void PetGetPopupState::OnCommonSkip() {
    if (m_currentAni == EGG_HATCHING || m_currentAni == COMBINE_HATCHING) return ShowPet();
    if (m_currentAni != PET_APPEAR_LOOP) return;
    m_currentAni = PET_ANI_END;
    OnClose();
}

void PetGetPopupState::OnClose() {
    QFSound::PlaySE(kClick);
    Close();
}

bool PetGetPopupState::CanCombine() const {
    return given.m_petInfo->IsCombinePossible() && given.m_petInfo->ExceedCount() > 0;
}

// Clearing the stack ends this popup too, which forgets the pet.
void PetGetPopupState::OnPetManage() {
    using Tab = PetManagePopupState::PET_MANAGE_POPUP_STATE;
    QFSound::PlaySE(kClick);
    const bool canCombine = CanCombine();
    const int64_t petId = given.m_petInfo->id;
    FollowUps::LeaveAllScreens();
    canCombine ? PetManagePopupState::OnOpen(Tab::PET_COMBINE, 0) : PetManagePopupState::OnOpen(Tab::PET_MANAGE, petId);
}

// --- Closing

void PetGetPopupState::End() {
    Game::petManager().SetMarkPet();
    if (given.m_petInfo) {
        Game::collectionManager().AddPet(given.m_petInfo);
        ReportExperience();
        AnnounceInChat();
    }
    m_currentAni = EGG_APPEAR;
}

void PetGetPopupState::ReportExperience() const {
    const int32_t gained = TotalExperience(*given.m_petInfo) - TotalExperience(*given.m_beforeInfo);
    if (gained > 0)  // Every report is told to the player as progress.
        GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::PET_EXPERIENCE,
                                        {{QFGuild::CONDITION_TYPE::NONE, gained}});
}

// Only rare pets are worth a line, and only if a combination has made a rarer one.
void PetGetPopupState::AnnounceInChat() const {
    const PetRarity rarity = given.m_petInfo->Rarity();
    QFChatUI* chat = rarity == PetRarity::LEGEND || rarity == PetRarity::GOD ? QFChatUI::Instance() : nullptr;
    if (!chat) return;
    switch (given.m_currentState) {
        case PET_GET_STATE::EGG:
            return chat->SendPetNotify_V2(ChatType::EggToPetNotify_V2, given.m_petInfo, given.m_eggRscId);
        case PET_GET_STATE::SHOP: return chat->SendPetNotify_V2(ChatType::ShopToPetNotify_V2, given.m_petInfo, 0);
        case PET_GET_STATE::MAIL: return chat->SendPetNotify_V2(ChatType::MailToPetNotify_V2, given.m_petInfo, 0);
        case PET_GET_STATE::COMBINE:
            if (given.m_materialRarity < rarity)
                chat->SendPetNotify_V2(ChatType::CombineToPetNotify_V2, given.m_petInfo,
                                       static_cast<int32_t>(given.m_materialRarity));
    }
}

}  // namespace gh
