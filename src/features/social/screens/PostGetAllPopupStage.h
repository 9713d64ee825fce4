#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"
#include "features/social/MailGoods.h"
#include "ui/PopupState.h"

namespace gh {

// Shows in one row what the player has taken out of several letters.
class PostGetAllPopupStage : public PopupWith<MailGoods> {
public:
    static constexpr auto kId = SUB_GAME_STATE::POST_GET_ALL_POPUP;

    static void OpenPopup(const MailGoods& goods);  // Only points and materials are shown; without any it stays closed.

    void Start() override;

private:
    void AddItem(QFGoodsType::Type type, int32_t amount) const;
    void LineUp() const;
};

}  // namespace gh
