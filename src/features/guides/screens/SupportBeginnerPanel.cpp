/*
 * Lists the beginner packs with their level, reward and claim button, and keeps the village mark
 * in step with how many can be taken. update walks the pack table and gives each row a numbered
 * place, which ShowPack fills; taps then open the reward's description or send a request for the
 * pack. NameOf and UpdateStarterRewardMark are static, so the popup that presents a received pack
 * can use them without a panel.
 */
#include "features/guides/screens/SupportBeginnerPanel.h"

#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "engine/words/Says.h"
#include "features/events/requests/BeginnerPackRequests.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/items/GoodsInfo.h"
#include "features/items/screens/EtcPackageInfoPopupState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

QFGoodsType::Type TypeOf(const BeginnerPack& pack) {
    return static_cast<QFGoodsType::Type>(pack.reward1_type);
}

// A pack with several things tells of all.
void TellOfPack(const BeginnerPack& pack) {
    constexpr int32_t kBoxPicture = 41;
    // A single reward is described directly; from two on, a package popup opens under the pack's
    // name.
    if (pack.reward_count < 2) return GoodsInfo::Tell(TypeOf(pack), pack.reward1_rsc_id);
    EtcPackageInfoPopupState::OpenPopup(kBoxPicture, SupportBeginnerPanel::NameOf(pack),
                                        LocalizedText::Get("SupportBeginnerPanel_SummaryFor3Equipment"),
                                        PopupState::PopupPosition::CENTER, {}, {});
}

}  // namespace

std::string SupportBeginnerPanel::NameOf(const BeginnerPack& pack) {
    // The id picks the text and the first reward's quantity is passed in to fill it.
    return LocalizedText::Get(Format("BeginnerGuide_LevelUp_RewardTitle{0}", pack.id), pack.reward1_quantity);
}

// Once all are taken, the icon is gone.
void SupportBeginnerPanel::UpdateStarterRewardMark() {
    constexpr auto kPacks = BeginnerQuest::CATEGORY::SupportBeginner;
    if (BeginnerGuideManager::IsCompleted(kPacks)) return;
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::MisionnCollection,
        BeginnerGuideManager::RewardableCount(kPacks));
}

void SupportBeginnerPanel::update() {
    int number = 0;
    for (const auto& row : Game::RSC().beginner_pack->dic) {
        // number moves on even when the template lacks the place, so each pack keeps the number of
        // its position in the table.
        if (GameObject* place = RootObj()->FindOptional(Format("RewardList/Reward{0:00}", ++number)))
            ShowPack(ObjectPart(place), row.value);
    }
    // Goes on from the last pack: with 5 packs and 8 places, Reward06 to Reward08 are hidden and
    // the search ends at Reward09. The places must be numbered without a gap, as the first missing
    // one ends the loop.
    while (GameObject* spare = RootObj()->FindOptional(Format("RewardList/Reward{0:00}", ++number)))
        spare->SetActive(false);
}

void SupportBeginnerPanel::ShowPack(const ScreenPart& row, const BeginnerPack& pack) const {
    row.SetTextById("Text_Level", "BeginnerGuide_LevelUp_LockRewardButtonByLevel", pack.level);
    row.SetText("Text_RewardName", NameOf(pack));
    const bool isOne = pack.reward_count < 2 && pack.reward1_quantity == 1;
    Says::On(row.Get("Text_RewardName"), isOne ? " " : "");  // The icon names it more exactly.
    GoodsPicture::On(row.Get("RewardIcon/Icon")).Show(TypeOf(pack), pack.reward1_rsc_id);
    // This handler and the claim button's keep a reference to the table's row, so the row must
    // outlive the bindings.
    row.BindClick("RewardIcon/ItemFrame/EmptyButton", [&pack] { TellOfPack(pack); });
    row.SetActive("Check", pack.bGet);
    // A pack shows either the check or the button, depending on whether it has been taken.
    row.SetActive("Button_Get", !pack.bGet);
    row.BindClick("Button_Get/FrameButton_normal",
                  [&pack] { QFNetwork::RequestPacket<QFReqSupportBeginnerPackAction>(pack.id); });
    // Reaching the level exactly is enough: a pack for level 10 opens at level 10.
    const bool isReached = pack.level <= UserStat::MyStat().Level();
    row.CloseFor("Button_Get/FrameButton_normal",
                 isReached ? "" : LocalizedText::Get("BeginnerGuide_LevelUp_CannotReceiveReward"));
}

}  // namespace gh
