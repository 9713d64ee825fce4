#include "features/jewels/screens/JewelManagePopupState.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "data/IdsOf.h"
#include "engine/animation/Animation.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/WornGearTabPanel.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/items/GearReplies.h"
#include "features/items/ItemDB.h"
#include "features/items/ItemIcon.h"
#include "features/items/ItemScrollList.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelAlchemyPage.h"
#include "features/jewels/screens/JewelCombinePage.h"
#include "features/jewels/screens/JewelPowerUpPage.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/ScreenEffect.h"
#include "ui/widgets/AniEvent.h"

namespace gh {
namespace {

const PopupClass<JewelManagePopupState> registered("Popup_jewelUI_1");

constexpr std::string_view kCircle = "JewelUI/01Left/01Magic", kGrid = "JewelUI/02Right_Jewel/01JewelInfoBox/ItemList";

// --- The slots: that of the target, then those of the materials

constexpr int kSlots = 1 + JewelManagePopupState::PowerupJewelMaterialCount;
constexpr float kTargetSize = 120, kMaterialSize = 110;
constexpr Vector2 kAround[] = {{0, -4}, {-162, 90}, {162, 90}, {0, -190}},
                  kAlchemy[] = {{0, -47}, {0, 138}, {-161, -137}, {161, -137}};

std::string SlotOf(int place) {
    return Format("JewelUI/01Left/02Material/{0}", place);
}

std::unique_ptr<JewelManagePage> MakePage(JewelManagePopupState& popup) {
    switch (popup.given.page) {
        case JewelManagePopupState::JEWEL_MANAGE_STATE_POWERUP: return std::make_unique<JewelPowerUpPage>(popup);
        case JewelManagePopupState::JEWEL_MANAGE_STATE_COMBINE: return std::make_unique<JewelCombinePage>(popup);
        case JewelManagePopupState::JEWEL_MANAGE_STATE_ALCHEMY: return std::make_unique<JewelAlchemyPage>(popup);
    }
    return nullptr;
}

bool IsWorn(const QFJewelInstance& jewel) {
    const auto piece = jewel.parentEquip.lock();
    return jewel.IsMounted() && piece && piece->IsMounted();
}

}  // namespace

JewelManagePopupState::JewelManagePopupState() = default;
JewelManagePopupState::~JewelManagePopupState() = default;

// --- Its life

void JewelManagePopupState::OnOpen(JEWEL_MANAGE_STATE page, const SharedJewel& target) {
    Game::Push<JewelManagePopupState>({page, target});
}

void JewelManagePopupState::Start() {
    m_page = MakePage(*this);
    const JewelManagePage::Words& words = m_page->GetWords();
    bars = {.energy = false, .frame = true, .titleKey = std::string(words.titleKey)};
    SetTextById("JewelUI/00BG/Text_Info", words.tipKey);
    SetTextById("JewelUI/ExpectInfo/00Text_selectJewel", words.targetKey);
    SetTextById("JewelUI/02Right_Jewel/03PowerUp_Button/Text", words.buttonKey);
    BindClick("JewelUI/02Right_Jewel/02Cancel_Button", &JewelManagePopupState::OnClose);
    PlaceSlots();
    m_page->Show();
    Update();
}

// The batch of power-ups may have used up what was listed.
void JewelManagePopupState::OnTop() {
    if (!m_isAni) ListJewels();
}

void JewelManagePopupState::OnClose() {
    if (!m_isAni) Close(false);
}

void JewelManagePopupState::End() {
    SetAni(false);
    m_isPlaying = false;
    m_page.reset();
    m_materialJewels.clear();
    const SharedJewel target = given.target;
    GearReplies::RunHallAction();
    auto* tab = ShownSubTab<WornGearTabPanel>();
    if (tab && target && IsWorn(*target)) tab->RefreshChangedAwakenSkill();
}

JewelManagePage* JewelManagePopupState::GetJewelManagePage(JEWEL_MANAGE_STATE state) const {
    return given.page == state ? m_page.get() : nullptr;
}

// --- The choice

std::vector<int64_t> JewelManagePopupState::MaterialIds() const {
    return IdsOf(m_materialJewels);
}

int32_t JewelManagePopupState::MissingMaterials() const {
    return PowerupJewelMaterialCount - static_cast<int32_t>(m_materialJewels.size());
}

void JewelManagePopupState::Update() {
    ShowSlots();
    m_page->Update();
    ListJewels();
}

void JewelManagePopupState::PlaceSlots() {
    const auto& places = given.page == JEWEL_MANAGE_STATE_ALCHEMY ? kAlchemy : kAround;
    for (int place = 0; place < kSlots; ++place) {
        GameObject& slot = Get(SlotOf(place));
        slot.localPosition = {places[place].x, places[place].y, slot.localPosition.z};
        BindClick(SlotOf(place), [this, place] {
            if (!m_isAni) place == 0 ? RemoveTargetJewel() : RemoveMaterialJewel(place - 1);
        });
    }
}

// An empty slot says what belongs there.
void JewelManagePopupState::ShowSlots() const {
    for (int place = 0; place < kSlots; ++place) {
        const ObjectPart slot(Get(SlotOf(place)));
        const size_t material = static_cast<size_t>(place) - 1;
        const SharedJewel jewel = place == 0                           ? given.target
                                  : material < m_materialJewels.size() ? m_materialJewels[material]
                                                                       : nullptr;
        const bool isWaiting = place == 0 || (given.target && m_page->TakesMaterials());
        slot.SetActive("Text", !jewel && isWaiting);
        auto& icon = slot.Get<ItemIcon>("Icon");
        icon.Clear();
        if (!jewel) continue;
        const float size = place == 0 ? kTargetSize : kMaterialSize;
        icon.SetItem(jewel);
        icon.SetSize(size, size);
        icon.MarkJewelOption(false);
        icon.MarkJewelOption2(jewel->IsExistExtraOption());
    }
}

void JewelManagePopupState::ListJewels() {
    constexpr int kFewestRows = 5;
    auto& grid = Get<ItemScrollList>(kGrid);
    const auto items = ItemList::Of(m_page->GetItemList(), kFewestRows * grid.ColumnCount());
    ItemScrollList::SortItemList(*items, ItemScrollList::ITEM_SORT_TYPE::ALL_TYPE);
    grid.Clear(false);
    grid.SetIconInfoTapDelegate({this, &JewelManagePopupState::OnItemSlot});
    grid.SetIconInfoFilterDelegate({this, &JewelManagePopupState::ItemListBaseFilter});
    grid.SetItemList(ItemScrollList::ITEM_SCROLL_TYPE::Jewel, items);

    const std::string_view emptyKey =
        given.target ? m_page->GetWords().noMaterialsKey : m_page->GetWords().noTargetsKey;
    const bool isLacking = items->Count() == 0 && (!given.target || m_page->TakesMaterials());
    SetActive("JewelUI/02Right_Jewel/01JewelInfoBox/02Text_Empty", isLacking);
    SetTextById("JewelUI/02Right_Jewel/01JewelInfoBox/02Text_Empty", emptyKey);
}

void JewelManagePopupState::ItemListBaseFilter(ItemIconInfo& entry) {
    if (!entry.m_item) return;
    entry.SetItem(entry.m_item);
    entry.bMultiSelect = std::ranges::count(m_materialJewels, entry.m_item) > 0;
    entry.bBlind = !entry.bMultiSelect && MissingMaterials() == 0;
    entry.bNew = ItemDB::Instance().IsNewExist(*entry.m_item);
}

// The first tap chooses the target, further ones its materials.
void JewelManagePopupState::OnItemSlot(ItemIconInfo& entry) {
    const auto jewel = std::dynamic_pointer_cast<QFJewelInstance>(entry.m_item);
    if (m_isAni || !jewel) return;
    QFSound::PlaySE(kClick);
    if (ItemDB::Instance().IsNewExist(*jewel)) ItemDB::Instance().RemoveNewItem(*jewel, /*needSave=*/false);
    if (!given.target) {
        given.target = jewel;
    } else if (std::erase(m_materialJewels, jewel) == 0) {
        if (MissingMaterials() == 0)
            return GameUI::ToastPopupMessegeWithTextID("JewelManagementPopupState_DoNotNeedToMaterial");
        m_materialJewels.push_back(jewel);
    }
    Update();
}

// The list shows the jewel again where it stands.
void JewelManagePopupState::RemoveTargetJewel() {
    const SharedJewel target = std::exchange(given.target, nullptr);
    if (!target) return;
    m_materialJewels.clear();
    Update();
    Get<ItemScrollList>(kGrid).SetPosition(target.get());
}

void JewelManagePopupState::RemoveMaterialJewel(size_t place) {
    if (place >= m_materialJewels.size()) return;
    m_materialJewels.erase(m_materialJewels.begin() + static_cast<std::ptrdiff_t>(place));
    Update();
}

// --- The work

void JewelManagePopupState::SetAni(bool busy) {
    if (m_isAni != busy) GameUI::TopShopButtonLock = busy;
    m_isAni = busy;
}

void JewelManagePopupState::Work(std::function<QFNetResultPtr()> send) {
    StartRoutine(SendAndWait(std::move(send)));
}

Routine JewelManagePopupState::SendAndWait(std::function<QFNetResultPtr()> send) {
    SetAni(true);
    co_await send()->Finished();
    if (!m_isPlaying) SetAni(false);  // It was refused.
}

void JewelManagePopupState::PlayResult(std::string_view clip, std::string_view effect, std::function<void()> onEnd) {
    m_isPlaying = true;
    PlayEffect(effect);
    Get<AniEvent>(kCircle).SetRoutine([this, onEnd = std::move(onEnd)] { FinishResult(onEnd); });
    Get<Animation>(kCircle).Play(clip);
    QFSound::PlaySE("request02");
}

void JewelManagePopupState::FinishResult(const std::function<void()>& onEnd) {
    m_isPlaying = false;
    SetAni(false);
    PlayEffect({});
    m_materialJewels.clear();
    Update();
    onEnd();
}

void JewelManagePopupState::PlayEffect(std::string_view name) {
    if (GameObject* last = std::exchange(m_effect, nullptr)) last->Destroy();
    if (name.empty()) return;
    m_effect = PlayScreenEffect(Get(kCircle), Format("Prefabs/UIEffect/Popup_jewelUI_{0}", name), -20);
}

}  // namespace gh
