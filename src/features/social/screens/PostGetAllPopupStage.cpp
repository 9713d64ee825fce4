/*
 * Adds up the goods of several letters and shows a picture with an amount for each kind. OpenPopup
 * stays closed unless at least one shown kind has a positive sum. Start then adds the items in
 * table order and only afterwards lines them up, because scale and places depend on how many there
 * are.
 */
#include "features/social/screens/PostGetAllPopupStage.h"

#include <algorithm>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Template.h"
#include "engine/words/Says.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

const PopupClass<PostGetAllPopupStage> registered("Popup_PostGetAll");

// In the order of the row.
constexpr QFGoodsType::Type kShownGoods[] = {
    GOLD,
    CRYSTAL,
    DIAMOND,
    FRIEND_POINT,
    ACTION_POINT,
    BATTLE_POINT,
    HONORS_POINT,
    FARMING_POINT,
    GUILD_POINT,
    CORE_QUAD,
    CORE_HEXA,
    CORE_PENTA,
    CORE_MYTH,
    POWERUP_STONE,
    BLESSED_POWERUP_STONE,
    COSTUME_POINT,
    MYTHOLOGY_EQUIPMENT_FARMING,
};

constexpr float kItemWidth = 180, kPictureSize = 120;

// Many items shrink the whole row: 6 keep full size, 7 or 8 get 0.8, and 9 or more get 0.6.
float ScaleFor(size_t items) {
    return items >= 9 ? 0.6f : items >= 7 ? 0.8f : 1;
}

}  // namespace

void PostGetAllPopupStage::OpenPopup(const MailGoods& goods) {
    if (std::ranges::any_of(kShownGoods, [&](QFGoodsType::Type type) { return goods.Sum(type) > 0; }))
        Game::Push<PostGetAllPopupStage>(goods);
}

void PostGetAllPopupStage::Start() {
    bNotifyPopup = true;
    for (const QFGoodsType::Type type : kShownGoods) AddItem(type, given.Sum(type));
    LineUp();
    BindTap("Button_OK", [this] { Close(false); });
}

void PostGetAllPopupStage::AddItem(QFGoodsType::Type type, int32_t amount) const {
    const auto prefab = ContentsManager::Load<Template>("Prefabs/GotPostItem");
    // A kind with nothing received adds no child, so it leaves no gap in the row.
    if (!prefab || amount < 1) return;
    const ObjectPart item(prefab->Instantiate(&Get("Frame")));
    GoodsPicture::On(item.Get("Frame")).Show(type, 0, kPictureSize);
    item.SetText("Text", std::to_string(amount));
    Says::On(*item.RootObj(), QFGoodsTypeInstance::GetCountedName(type, amount));
}

// They come up one after another.
void PostGetAllPopupStage::LineUp() const {
    GameObject& row = Get("Frame");
    const auto& items = row.Children();
    // Scales width and height only; the second vector puts depth back to 1.
    row.localScale = Vector3{1, 1, 0} * ScaleFor(items.size()) + Vector3{0, 0, 1};
    // Centres the row around 0. With 3 items the middle is 1, so they stand at -180, 0 and 180,
    // before the row's own scale.
    const float middle = static_cast<float>(items.size() - 1) / 2;
    for (float place = 0; GameObject * item : items) {
        item->localPosition.x = kItemWidth * (place - middle);
        // Each item grows from nothing to its present scale, starting a third of a second after
        // the one before it. The position above must be set first, as place moves on here.
        Tween::Scale(*item, {}, item->localScale, {.duration = 0.5f, .delay = place++ / 3, .easing = Easing::OutBack});
    }
}

}  // namespace gh
