#include "features/guildbattle/screens/GuildBattleRewardPopupState.h"

#include "app/Game.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildEmblem.h"
#include "features/guildbattle/GuildUtil.h"
#include "features/guildbattle/screens/GuildBattleBonusRewardPopupState.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/guildbattle/screens/GuildLeagueLines.h"
#include "net/replies/GoodsLists.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/widgets/GainedGoods.h"

namespace gh {
namespace {

const PopupClass<GuildBattleRewardPopupState> registered("Guild/Popup_GBRewardGet");

}  // namespace

void GuildBattleRewardPopupState::Open(GuildSeasonReward reward) {
    Game::Push<GuildBattleRewardPopupState>(std::move(reward));
}

void GuildBattleRewardPopupState::Start() {
    Get<GainedGoods>("Popup/Reward").Show({given.reward_type, given.reward_quantity});
    SetActive("Popup/Info", given.rank_past.has_value());
    if (given.rank_past) ShowPastRecord(*given.rank_past);
    Present("Popup", "GBRewardGet");
    QFSound::PlaySE("General_PopUp_Good");
}

void GuildBattleRewardPopupState::ShowPastRecord(const GuildSeasonRecord& record) const {
    const int32_t mark = GuildDataManager::myGuildInfo().guildInfo.GuildMark();
    GuildEmblem::CreateGuildEmblem(Find("Popup/Info/GuildMark"), mark, record.league);
    SetText("Popup/Info/Text", GuildUtil::GetGuildLeagueName(record.league) + " " +
                                   LocalizedText::Get("Common_PreRanking", given.rank_league));
    GuildLeagueLines::Show(ObjectPart(Get("Popup/Info")), record.grade_up_rank, record.grade_down_rank);
}

// However it ends, the player gets what is in the box, and the map goes on.
void GuildBattleRewardPopupState::End() {
    GuildLeagueBox box{given.league};
    if (given.reward_bonus)
        CommonPacket::ParserSub__goods_itemlist(box.goods, *given.reward_bonus, /*isSummonMission=*/false);
    if (box.goods.empty()) return GuildBattleMapUIPopupState::GoOnWithCheck();
    GameUI::DelayedFrameAction([box = std::move(box)] {
        if (Game::IsStackedSubGameState(GuildBattleMapUIPopupState::kId))
            Game::Push<GuildBattleBonusRewardPopupState>(box);
    });
}

}  // namespace gh
