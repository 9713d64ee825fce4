/*
 * Shows the player's running boosters as a row of icons without gaps, each with its ratio and
 * remaining time. Bind must come first: it finds the icons and hides them, and Update then decides
 * at each call which of them to show.
 */
#include "features/stages/screens/BoosterStrip.h"

#include <algorithm>

#include "engine/controls/SpriteText.h"
#include "engine/scene/GameObject.h"
#include "engine/text/Format.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// In the order in which they take their places.
constexpr std::pair<std::string_view, QFGoodsType::Type> kBoosters[] = {
    {"GoldBoosterIcon", QFGoodsType::Type::BOOSTER_GOLD},
    {"ExpBoosterIcon", QFGoodsType::Type::BOOSTER_EXPERIENCE},
    {"EquipmentBoosterIcon", QFGoodsType::Type::BOOSTER_EFARMING},
    {"JewelBoosterIcon", QFGoodsType::Type::BOOSTER_JFARMING},
};

// Places belong to the order of the visible icons, not to a booster: if only experience and jewels
// run, they stand at 411 and 526.
constexpr Vector3 offsetBoosterButtonPos[] = {{411, 48, 0}, {526, 48, 0}, {641, 48, 0}, {756, 48, 0}};
constexpr int32_t kPlainRatio = 10;  // Ratios are tenths.
constexpr int64_t kEndsSoonSeconds = 600;

// 3725 seconds give 01:02:05 in white, and 599 give 00:09:59 in red. Hours are not folded into
// days.
std::string BoosterTimeText(int64_t seconds) {
    return Format("{0}{1:00}:{2:00}:{3:00}", seconds < kEndsSoonSeconds ? "[#f00000]" : "[#ffffff]", seconds / 3600,
                  seconds % 3600 / 60, seconds % 60);
}

}  // namespace

void BoosterStrip::Bind(const GameObject& holder) {
    for (size_t i = 0; i < icons_.size(); ++i) {
        GameObject* icon = holder.Find(kBoosters[i].first);
        // The entry stays empty, and Update then leaves the whole strip alone.
        if (!icon) continue;
        icons_[i] = {icon, &icon->Get<SpriteText>("Button/Text_Time"), &icon->Get<SpriteText>("Button/Text_Ratio")};
        icon->SetActive(false);
    }
}

void BoosterStrip::Update(bool isShown) const {
    if (std::ranges::any_of(icons_, [](const Icon& icon) { return !icon.object; })) return;
    UserStat& stat = UserStat::MyStat();
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    const Vector3* freePlace = offsetBoosterButtonPos;
    for (size_t i = 0; i < icons_.size(); ++i) {
        const int64_t remaining = stat.GetBoosterFinishTimeFinal(kBoosters[i].second) - now;
        const int32_t ratio = stat.GetBoosterRatioFinal(kBoosters[i].second);
        const Icon& icon = icons_[i];
        // A ratio of 10 is the plain rate of 1, so such a booster stays hidden even while its time
        // runs.
        icon.object->SetActive(isShown && remaining > 0 && ratio > kPlainRatio);
        if (!icon.object->ActiveSelf()) continue;
        // Only a visible icon uses up a place, which closes the gaps.
        icon.object->localPosition = *freePlace++;
        // 15 becomes X1.5 and 20 becomes X2.
        icon.ratio->SetText(Format("X{0:0.#}", ratio / double{kPlainRatio}));
        icon.time->SetText(BoosterTimeText(remaining));
    }
}

}  // namespace gh
