#pragma once

#include <cstdint>
#include <memory>

#include "data/schema/QFGoodsType.h"
#include "features/collection/SummonMissionPrice.h"
#include "ui/PopupState.h"

namespace gh {

class CollectionInfoInstance;

struct SummonResetOffer {
    std::shared_ptr<CollectionInfoInstance> data;  // The mission that stands for all others.
    int32_t leftSeconds = 0;
    SummonMissionPrice price;
};

// Offers new summon missions before their time, for diamonds or for crystals.
class SummonCollectionResetPopupState : public PopupWith<SummonResetOffer> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SUMMON_COLLECTION_RESET_POPUP_STATE;

    static void OnOpen(std::shared_ptr<CollectionInfoInstance> mission);

    void Start() override;
    void OnPressBackKey() override { Close(false); }

private:
    void OnResetByDiamond() const;
    void OnResetByCrystal();
    void AskToReset(QFGoodsType::Type currency, std::string_view nameKey, int32_t price) const;
    static void Reset(const CollectionInfoInstance& mission, QFGoodsType::Type currency);
};

}  // namespace gh
