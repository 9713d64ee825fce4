#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "features/parties/SimplePartySlot.h"
#include "features/parties/SimplePosInfo.h"
#include "ui/ScreenPart.h"

namespace gh {

// Shows a party that the player cannot edit. Its screen calls Init, then SetSimplePartyList and SetUI for each party,
// and Destory when it ends.
//
//     Enemies   use=Prefabs/Common/SimpleParty
class SimplePartyUI : public ScreenComponent<> {
public:
    static constexpr int32_t posMaxCount = 9;

    Vector2 heroIconSize{132, 132};

    void Init(bool hideReady, bool inverse);  // An inverse party faces left. Only the first call counts.
    // Without heroes the party is a secret. Without a list the pet stays.
    void SetSimplePartyList(std::optional<std::vector<SimplePartySlot>> slots, SimplePetSlot pet = {});
    void SetUI();
    void SetUILock(bool locked);
    void SetCallBack(const std::function<void()>& tapped);
    void Destory();

    std::vector<std::shared_ptr<QFUnitInstance>> GetUnitList() const;
    const SimplePosInfo* GetBossUnitPosInfo() const;

private:
    int32_t PositionOf(const SimplePartySlot& slot) const;
    void DrawPosition(int32_t position);
    void SetPetUI() const;
    bool ShowsPet() const;
    void OnPetButton() const;

    std::vector<SimplePartySlot> simplePartySlotList;
    SimplePetSlot petSlot;
    std::deque<SimplePosInfo> simplePosTransList;  // Empty before Init.
    bool isHideReady = false, isInverse = false, petIsLock = false;
};

}  // namespace gh
