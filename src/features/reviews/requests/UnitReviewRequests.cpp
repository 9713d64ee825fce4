#include "features/reviews/requests/UnitReviewRequests.h"

#include <algorithm>
#include <tuple>
#include <vector>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/UtilText.h"
#include "features/guild/GuildMissionManager.h"
#include "features/heroes/UnitManager.h"
#include "features/reviews/screens/ReviewUnitInfoPopupState.h"
#include "features/reviews/screens/UnitReviewExtendPopupState.h"
#include "features/reviews/screens/UnitReviewTab.h"
#include "features/runes/ArtifactInfo.h"
#include "features/social/User.h"
#include "net/QFNetResult.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

using Review = UnitReviewTab::Review;

// None while the board is closed.
UnitReviewTab* OpenedTab() {
    constexpr auto kBoard = UnitReviewExtendPopupState::kId;
    return Game::IsStackedSubGameState(kBoard) ? &Game::Popup<UnitReviewExtendPopupState>().ReviewTab() : nullptr;
}

void RefreshBoard() {
    if (UnitReviewTab* tab = OpenedTab()) tab->RefreshList();
}

Review ReadReview(JSONRef json, bool asBest) {
    auto review = std::make_shared<UnitReviewUserData>();
    review->SetJsonToData(json, asBest);
    return review;
}

std::vector<Review> ReadReviews(JSONRef list, bool asBest) {
    std::vector<Review> reviews;
    for (const JSONRef json : CommonPacket::Elements(list)) {
        if (json.Count() > 0) reviews.push_back(ReadReview(json, asBest));
    }
    return reviews;
}

auto ByRecommendation(const Review& review) {
    return std::tuple(-review->like, -review->write_date, review->writer_user_id);
}

auto ByDate(const Review& review) {
    return std::tuple(-review->write_date, -review->like, review->writer_user_id);
}

}  // namespace

// --- The list

void QFReqBoardUnitReviewList::MakePacket(JSONObject& json, int32_t unitRscId, int32_t startRecently,
                                          int32_t startRecommend) {
    json.AddField("unit_rsc_id", unitRscId);
    json.AddField("start_index_recently", startRecently);
    json.AddField("start_index_recommend", startRecommend);
}

// The best come first, and nobody comes twice.
void QFReqBoardUnitReviewList::ReceivePacket(JSONRef json, QFNetResult&) {
    UnitReviewTab* tab = OpenedTab();
    if (!tab) return;
    const JSONRef mine = json["review_mine"];
    std::vector<Review> reviews = ReadReviews(json["review_list_top"], /*asBest=*/true);
    std::erase_if(reviews, [](const Review& review) { return !review->isBest; });
    std::ranges::sort(reviews, {}, ByRecommendation);

    const bool isByDate = tab->tabType == UnitReviewTab::REVIEW_TAB_TYPE::Recently;
    std::vector<Review> others =
        ReadReviews(json[isByDate ? "review_list_recently" : "review_list_recommend"], /*asBest=*/false);
    std::erase_if(others, [&](const Review& review) {
        return std::ranges::any_of(reviews,
                                   [&](const Review& best) { return best->writer_user_id == review->writer_user_id; });
    });
    isByDate ? std::ranges::sort(others, {}, ByDate) : std::ranges::sort(others, {}, ByRecommendation);
    reviews.insert(reviews.end(), others.begin(), others.end());
    tab->UpdateList(mine.Count() > 0 ? ReadReview(mine, /*asBest=*/false) : nullptr, std::move(reviews));
}

// --- The player's own review

void QFReqBoardUnitReviewWrite::MakePacket(JSONObject& json, int32_t unitRscId, std::string_view text, bool reveal) {
    json.AddField("unit_rsc_id", unitRscId);
    json.AddField("comment", Util::Base64Encode(text));
    json.AddField("reveal_unit_info", reveal ? 1 : 0);
}

void QFReqBoardUnitReviewWrite::ReceivePacket(JSONRef, QFNetResult&) {
    RefreshBoard();
}

void QFReqBoardUnitReviewEdit::MakePacket(JSONObject& json, int32_t unitRscId, std::string_view text, bool reveal,
                                          REVIEW_MODIFY_TYPE type) {
    QFReqBoardUnitReviewWrite::MakePacket(json, unitRscId, text, reveal);
    json.AddField("edit_type", type);
}

void QFReqBoardUnitReviewEdit::ReceivePacket(JSONRef, QFNetResult&) {
    RefreshBoard();
}

void QFReqBoardUnitReviewDelete::ReceivePacket(JSONRef, QFNetResult&) {
    RefreshBoard();
}

// --- Those of others

void QFReqBoardUnitReviewRecommend::MakePacket(JSONObject& json, int32_t unitRscId, int64_t writerId,
                                               RECOMMEND_REVIEW_TYPE type) {
    json.AddField("unit_rsc_id", unitRscId);
    json.AddField("write_user_id", writerId);
    json.AddField("recommend_state", type);
}

void QFReqBoardUnitReviewRecommend::ReceivePacket(JSONRef json, QFNetResult&) {
    UnitReviewTab* tab = OpenedTab();
    if (!tab) return;
    const JSONRef item = json["review_item_state"], state = json["review_recommend_state"];
    const Review review = tab->GetUserData(item["writer_user_id"].Int64());
    if (state["state_recommend"].Int32() == 1) GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::HERO_REVIEW);
    if (!review) return;
    ReadJSON(item["like"], review->like);
    if (state) ReadJSON(state["state_recommend"], AsFlag{review->state_remommend});
    tab->UpdateItem();
}

void QFReqBoardUnitReviewUnitInfo::MakePacket(JSONObject& json, int64_t writerId, int32_t unitRscId) {
    json.AddField("target_user_id", writerId);
    json.AddField("unit_rsc_id", unitRscId);
}

void QFReqBoardUnitReviewUnitInfo::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    const int32_t unitRscId = netResult.RequestJSONData()["reqdata"]["unit_rsc_id"].Int32();
    const JSONRef writer = json["target_user_info"];
    if (unitRscId < 1 || writer["user_id"].Int64() <= 0) return;

    std::vector<std::shared_ptr<QFUnitInstance>> ofThatKind;
    for (const auto& [id, hero] : User::ReadHeroesApart(json, "unit_list", "{0}_list")) {
        if (hero->rsc_id == unitRscId) ofThatKind.push_back(hero);
    }
    ArtifactInfo artifacts;
    for (const JSONRef artifact : CommonPacket::Elements(json["target_user_artifact"])) {
        artifacts.SetCurrentArtifactLevel(artifact["artifact_id"].Enum<Artifact::ArtifactType>(),
                                          artifact["artifact_level"].Int32());
    }
    ReviewUnitInfoPopupState::OnOpen(UnitManager::MostGrown(ofThatKind), writer["nickname"].Str(), artifacts);
}

}  // namespace gh
