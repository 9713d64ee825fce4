/*
 * Ties the player's pet databases together: it resets them, passes on the tick to the hatching
 * slots, and answers what needs more than one of them. The marks of what is new are drawn from the
 * slots and from MyPetFileData, first on the open pet screen and then on the village menu. The
 * rest counts pets, experience and spare copies, and keeps the leader ids of a visited friend.
 */
#include "features/pets/QFPetManager.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/PetRows.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/replies/Reading.h"
#include "player/GoodsRows.h"

namespace gh {

void QFPetManager::Init() {
    // Clear() leaves no hatching slots and keeps the backup of the leaders. The two calls after it
    // build the locked slots and drop that backup, so they must follow it.
    Clear();
    MyHatchDB.Init();
    MyRepresentPet.Init();
}

void QFPetManager::Clear() {
    MyPetDB.Clear();
    MyPetFileData.Clear();
    MyHatchDB.Clear();
    MyRepresentPet.Clear();
    EnemyPetDB.Clear();
    m_friendRepresent.clear();
    CombineDB.Clear();
    newPetHatchCount = 0;
}

void QFPetManager::Update() {
    // In other game states the slots aren't updated.
    if (Game::GameState == Game::PLAY_STATE || Game::GameState == Game::BATTLE_STATE) MyHatchDB.Update();
}

// The order matters: new pets are looked for before either mark is drawn, and the screen may take
// back the new ticket, which IsMainMenuNoti() reads for the menu.
void QFPetManager::SetMarkPet() {
    MyPetFileData.CheckNewPet();
    SetMarkPetPopupMenu();
    SetMarkPetMenu();
}

void QFPetManager::SetMarkPetPopupMenu() {
    // The screen is fetched only when it is on the stack, since there are no icons to renew
    // otherwise.
    if (!Game::IsStackedSubGameState(PetManagePopupState::kId)) return;
    auto& screen = Game::Popup<PetManagePopupState>();
    // The player who looks at the eggs has seen the new one.
    if (screen.CurrentPopupState() == PetManagePopupState::PET_MANAGE_POPUP_STATE::EGG_HATCH)
        MyPetFileData.SetPetNewTicket(false);
    screen.SetMenuNewIcon();
}

void QFPetManager::SetMarkPetMenu() const {
    if (Game::GameState != Game::PLAY_STATE) return;
    VillageNotificationMarkCenter::Instance().SetMarkByType(VillageNotificationMarkCenter::NotificationType::PetManage,
                                                            IsMainMenuNoti());
}

bool QFPetManager::IsMainMenuNoti() const {
    return MyHatchDB.GetFinishedHatch() || MyPetFileData.GetIsNewPetTicket() || MyPetFileData.IsNewPetMenu();
}

int32_t QFPetManager::GetOwnPetCountByRarity(QFPetEnum::PET_RARITY rarity) const {
    return static_cast<int32_t>(MyPetDB.GetOwnPetInstanceArrayByRarity(rarity).size());
}

int32_t QFPetManager::GetPetCountByRarity(QFPetEnum::PET_RARITY rarity) {
    return static_cast<int32_t>(std::ranges::count_if(Game::RSC().pet_info->dic, [rarity](const auto& row) {
        return rarity == QFPetEnum::PET_RARITY::ALL || QFPetEnum::PET_RARITY{row.value.rarity} == rarity;
    }));
}

int32_t QFPetManager::GetTotalExperienceByLv(QFPetEnum::PET_RARITY rarity, int32_t level) {
    const auto* steps = FindGoodsRow(&GhRSC::pet_level_up, static_cast<int32_t>(rarity));
    if (!steps) return 0;
    int32_t total = 0;
    for (const PetLevelUp& step : *steps) {
        // A step holds what it takes to leave its level, so the step of the wanted level doesn't
        // count. With 10, 20 and 40 for levels 1 to 3, reaching level 3 takes 30, and level 1
        // takes 0.
        if (step.powerup_level < level) total += step.pet_quantity;
    }
    return total;
}

bool QFPetManager::IsPetCombineExistByRarity(QFPetEnum::PET_RARITY rarity) const {
    const auto& candidates = MyPetDB.GetOwnPetInstanceCombineTargetDic();
    // Tested first because at() throws for a rarity without candidates.
    if (!candidates.contains(rarity)) return false;
    int64_t copies = 0;
    // Copies of different pets add up within a rarity: 3 of one and 2 of another satisfy a
    // required count of 5.
    for (const auto& pet : candidates.at(rarity)) copies += pet->ExceedCount();
    return copies >= Game::RSC().general->pet_combination_count;
}

bool QFPetManager::IsPetCombineExist() const {
    // Each rarity has to reach the count by itself; copies of two rarities are never added
    // together.
    return std::ranges::any_of(MyPetDB.GetOwnPetInstanceCombineTargetDic(),
                               [this](const auto& ofRarity) { return IsPetCombineExistByRarity(ofRarity.first); });
}

void QFPetManager::SetJsonToFriendRepresent(JSONRef json) {
    // Emptied before the null test, so the leaders of the friend visited before don't remain after
    // a null reply.
    m_friendRepresent.clear();
    if (json.IsNull()) return;
    for (const JSONRef leader : CommonPacket::ElementsWith("pet_id", json["pet_boss_list"]))
        m_friendRepresent.push_back(leader["pet_id"].Int64());
}

int32_t QFPetManager::GetFriendRepresentPetCount() const {
    // The list keeps 0 for an empty slot so that positions hold; {7, 0, 9} has three entries but
    // counts as 2.
    return static_cast<int32_t>(std::ranges::count_if(m_friendRepresent, [](int64_t id) { return id > 0; }));
}

}  // namespace gh
