/*
 * Shows what a recommendation would make of a piece of equipment and, on confirmation, walks a
 * chain of checks that ends in a mount request. The whole popup works on the JewelRecommendation
 * in `given`, moved in when it opens. CheckUnMount and CheckMagicSocket return true when they have
 * opened a question, which halts the chain until the answer's callback resumes it. After a removal
 * the chain starts again from the top; after the magic socket question it goes straight to
 * mounting.
 */
#include "features/jewels/screens/RecommendJewelPopupState.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/targeting/SkillIcon.h"
#include "data/schema/SkillRows.h"
#include "engine/controls/SpriteText.h"
#include "features/equipment/EquipmentSys.h"
#include "features/equipment/InventoryInfo.h"
#include "features/equipment/OptionText.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentLines.h"
#include "features/equipment/screens/WornGearTabPanel.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/heroes/screens/sheet/JewelConditions.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/JewelRemoval.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/requests/JewelMountRequests.h"
#include "features/jewels/screens/MagicSocketPopupState.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {
namespace {
namespace recommendpopup {

const PopupClass<RecommendJewelPopupState> registered("AutoEquip/Popup_AutoJewelEquip");

using Type = JewelRecommendation::RECOMMEND_TYPE;

constexpr float kPieceSize = 150, kJewelSize = 62, kSkillSize = 140;

std::shared_ptr<QFJewelInstance> JewelOf(int64_t id) {
    return JewelManager::GetJewel(id, kAnyOwner);
}

std::string_view NoticeKey(Type type) {
    if (type == Type::AWAKEND_ITEM_AND_ACTIVE) return "RecommendJewelPopupState_AwakendNotice";
    return type == Type::AWAKEND_ITEM_AND_NOT_ACITVE ? "RecommendJewelPopupState_AwakendNoticeRecommendJewelNotice"
                                                     : "RecommendJewelPopupState_RecommendJewelNotice";
}

}  // namespace recommendpopup
}  // namespace

void RecommendJewelPopupState::OnOpen(const std::shared_ptr<QFEquipmentInstance>& piece,
                                      const std::shared_ptr<QFUnitInstance>& hero) {
    JewelRecommendation recommendation(piece, hero);
    // Without a socket to change nothing is pushed, so the popup starts with at least one change
    // to offer.
    if (recommendation.ChangedSockets().empty())
        return GameUI::ToastPopupMessegeWithTextID("RecommendJewelPopupState_NotHaveRecommendJewel");
    Game::Push<RecommendJewelPopupState>(std::move(recommendation));
}

void RecommendJewelPopupState::Start() {
    SetTextById("Popup/Text_Notice", recommendpopup::NoticeKey(given.m_recommendType));
    ShowPiece();
    ShowSkill();
    ShowOptions();
    BindClick("Popup/Confirm_Button", &RecommendJewelPopupState::ConfirmProcess);
}

// --- What is shown

void RecommendJewelPopupState::ShowPiece() const {
    // The recommended jewels go onto a fresh instance filled from the piece, so the icon can show
    // the outcome while m_equip stays the piece that the requests name.
    const auto preview = std::make_shared<QFEquipmentInstance>();
    preview->CopyAndChangeJewel(*given.m_equip, given.m_recommendJewel);
    auto& icon = Get<ItemIcon>("Popup/Equip_Frame/Icon");
    icon.SetItem(preview);
    icon.SetSize(recommendpopup::kPieceSize, recommendpopup::kPieceSize);
}

void RecommendJewelPopupState::ShowSkill() const {
    const bool awakens = given.m_recommendType == recommendpopup::Type::AWAKEND_ITEM_AND_ACTIVE;
    SetActive("Popup/Skill", awakens);
    // The skill is dereferenced below without a null check, so the other recommendation types must
    // leave here.
    if (!awakens) return;
    const AwakenedSkill& skill = *given.GetAwakenedSkill();
    auto& icon = Get("Popup/Skill/Skill_Frame/icon/SkillIcon").GetOrAddComponent<SkillIcon>();
    icon.SetSkill(&skill, nullptr);
    icon.SetSize(recommendpopup::kSkillSize, recommendpopup::kSkillSize);
    SetText("Popup/Skill/SkillInfoBox/Text_SkillName", skill.field_name);
    SetText("Popup/Skill/SkillInfoBox/Text_SkillInfo", skill.field_comment);

    // The braces empty the places first, so those beyond the awakening jewels stay null. The
    // transform writes from the front without checking for room, and the plain pointers do not
    // keep the jewels alive.
    JewelConditions::Jewels jewels{};
    std::ranges::transform(given.m_awakendRecommnedJewel.Values(), jewels.begin(),
                           [](int64_t id) { return recommendpopup::JewelOf(id).get(); });
    JewelConditions::Show(ObjectPart(Get("Popup/Skill/Skill_Frame/icon")), jewels, skill);
}

void RecommendJewelPopupState::ShowOptions() const {
    const auto colorOf = [this](const EquipmentOption& option) {
        return given.IsFilterOptionByJewel(option) ? QFEquipmentInstance::GetRecommendOptionColor()
                                                   : QFEquipmentInstance::GetNoneRecommendOptionColor();
    };
    // Rows follow the order of the values, not the socket numbers: with two jewels, Jewel_0 and
    // Jewel_1 are filled and later rows are hidden.
    const auto jewels = given.m_recommendJewel.Values();
    for (size_t row = 0; row < EquipmentSys::MAX_SOCKET_COUNT; ++row) {
        const std::string path = Format("Popup/Equip_Frame/Jewel_{0}", row);
        SetActive(path, row < jewels.size());
        if (row >= jewels.size()) continue;
        const auto jewel = recommendpopup::JewelOf(jewels[row]);
        const ObjectPart line(Get(path));
        auto& icon = line.Get<ItemIcon>("Icon");
        icon.SetItem(jewel);
        icon.SetSize(recommendpopup::kJewelSize, recommendpopup::kJewelSize);
        EquipmentLines::ShowOption(line, "Stat", jewel->option(), colorOf(jewel->option()));
        // Without an extra option the line shows a fixed text in red, and extra_option is not
        // read.
        const bool hasExtra = jewel->IsExistExtraOption();
        line.SetText("Option", hasExtra ? "(" + OptionText(jewel->extra_option) + ")"
                                        : LocalizedText::Get("RecommendJewelPopupState_JewelNotStat"));
        line.Get<SpriteText>("Option").color = hasExtra ? colorOf(jewel->extra_option) : Color::Red();
    }
}

// --- Setting them in

void RecommendJewelPopupState::ConfirmProcess() {
    // The short circuit keeps the order: while the removal question is open the magic socket
    // question is not asked, and mounting needs both checks to return false.
    if (!CheckUnMount() && !CheckMagicSocket()) JewelMountProcess();
}

bool RecommendJewelPopupState::CheckUnMount() {
    // Gathers what has to come out of the sockets that would change. If the list is still empty
    // after the loop, false lets the chain go on without a question.
    JewelRemoval removal{given.m_equip, {}};
    for (const int32_t socket : given.ChangedSockets()) removal.Add(socket);
    if (removal.jewels.empty()) return false;
    GameUI::OpenMessageTwoButtonPopup(
        LocalizedText::Get("Common_Warning"), LocalizedText::Get("Common_AlertUnmountJewel", removal.Price()),
        LocalizedText::Get("Common_No"), LocalizedText::Get("Common_Yes"), [this, removal] {
            // The answer comes later, when the local removal is gone, hence the copy in the
            // capture. By then the popup may have closed or the removal may have become
            // impossible, so both are tested again.
            if (IsOpen() && removal.IsPossible()) StartRoutine(TakeOut(removal));
        });
    return true;
}

// Takes the removal by value because the routine outlives the callback that started it. When the
// request succeeds, the chain runs again from the top, so the magic socket question can still
// follow. When it fails, nothing is mounted and the popup stays open.
Routine RecommendJewelPopupState::TakeOut(JewelRemoval removal) {
    PrepareTab();
    const auto request = removal.Send();
    co_await request->Finished();
    if (request->isSucces) ConfirmProcess();
}

bool RecommendJewelPopupState::CheckMagicSocket() {
    std::vector<std::shared_ptr<QFJewelInstance>> jewels;
    for (const auto& [socket, id] : given.m_recommendJewel) {
        // The recommendation's keys count sockets from 1 and GetSocketShape counts from 0, so key
        // 1 asks for shape 0.
        if (given.m_equip->GetSocketShape(socket - 1) == Jewel::JEWEL_SHAPE::RAINBOW)
            jewels.push_back(recommendpopup::JewelOf(id));
    }
    if (jewels.empty()) return false;
    // Goes straight to mounting, since running the chain again would ask the same question again.
    MagicSocketPopupState::OpenPopup(std::move(jewels), [this] {
        if (IsOpen()) JewelMountProcess();
    });
    return true;
}

void RecommendJewelPopupState::JewelMountProcess() {
    // The two lists run in parallel: for sockets 1 and 3, ids holds the jewel for 1 and then the
    // one for 3. Both must keep the same order and length.
    const std::vector<int32_t> sockets = given.ChangedSockets();
    std::vector<int64_t> ids;
    for (const int32_t socket : sockets) ids.push_back(given.m_recommendJewel[socket]);
    // The tab has to note its state before the request goes out. The popup then closes without
    // waiting for the reply.
    PrepareTab();
    QFNetwork::RequestPacket<QFReqJewelMount>(given.m_equip->id, sockets, ids);
    Close();
}

// The tab announces the skills that this gains or loses, and goes on showing a piece that nobody wears.
void RecommendJewelPopupState::PrepareTab() const {
    // If no such tab is being shown, there is nothing to prepare and the request goes ahead
    // without it.
    auto* tab = ShownSubTab<WornGearTabPanel>();
    if (!tab) return;
    if (!given.m_equip->IsMounted()) InventoryInfo::Instance().Target_Equipment_By_Jewel = given.m_equip;
    // Must run before the jewels change, because the tab needs the earlier skills to compare with.
    tab->SetupPrevAwakenSkillState();
}

}  // namespace gh
