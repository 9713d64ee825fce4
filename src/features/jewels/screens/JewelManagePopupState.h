#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "net/QFNetResult.h"
#include "ui/PopupState.h"

namespace gh {

class JewelManagePage;
class QFJewelInstance;
struct ItemIconInfo;

struct JewelWork {
    enum class JEWEL_MANAGE_STATE {
        JEWEL_MANAGE_STATE_POWERUP,
        JEWEL_MANAGE_STATE_COMBINE,
        JEWEL_MANAGE_STATE_ALCHEMY
    };

    JEWEL_MANAGE_STATE page = JEWEL_MANAGE_STATE::JEWEL_MANAGE_STATE_POWERUP;
    std::shared_ptr<QFJewelInstance> target = nullptr;  // May be none: the player chooses it.
};

// The workshop for jewels: the player chooses one and three materials, and the page says what comes of them.
class JewelManagePopupState : public PopupWith<JewelWork> {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_MANAGEMENT_POPUP_STATE;
    static constexpr int32_t PowerupJewelMaterialCount = 3;
    using JEWEL_MANAGE_STATE = JewelWork::JEWEL_MANAGE_STATE;
    using enum JewelWork::JEWEL_MANAGE_STATE;
    using SharedJewel = std::shared_ptr<QFJewelInstance>;

    JewelManagePopupState();
    ~JewelManagePopupState() override;

    static void OnOpen(JEWEL_MANAGE_STATE page, const SharedJewel& target);

    void Start() override;
    void OnTop() override;
    void OnPressBackKey() override { OnClose(); }
    void End() override;

    JewelManagePage* GetJewelManagePage(JEWEL_MANAGE_STATE state) const;  // None unless it is shown.

    // --- The choice

    const SharedJewel& TargetJewel() const { return given.target; }
    const std::vector<SharedJewel>& MaterialJewels() const { return m_materialJewels; }
    std::vector<int64_t> MaterialIds() const;
    int32_t MissingMaterials() const;
    void Update();  // Draws all that depends on it.

    // --- The work. Meanwhile nothing answers, the back key and the shop in the goods bar included.

    bool IsAni() const { return m_isAni; }
    void Work(std::function<QFNetResultPtr()> send);  // The reply's reader calls PlayResult on a success.
    // Plays a clip of the magic circle with an effect. At its end the materials are gone, and onEnd runs.
    void PlayResult(std::string_view clip, std::string_view effect, std::function<void()> onEnd);
    void PlayEffect(std::string_view name);  // In place of the last one; without a name there is none.

private:
    void SetAni(bool busy);
    Routine SendAndWait(std::function<QFNetResultPtr()> send);
    void FinishResult(const std::function<void()>& onEnd);
    void OnClose();

    void PlaceSlots();
    void ShowSlots() const;
    void ListJewels();
    void OnItemSlot(ItemIconInfo& entry);
    void ItemListBaseFilter(ItemIconInfo& entry);
    void RemoveTargetJewel();
    void RemoveMaterialJewel(size_t place);

    std::unique_ptr<JewelManagePage> m_page;
    std::vector<SharedJewel> m_materialJewels;
    Ref<GameObject> m_effect;
    bool m_isAni = false, m_isPlaying = false;
};

}  // namespace gh
