// What players think of heroes: their grades and reviews. Most of the made-up players have an opinion of each hero.

#include "standin/rules/HeroBoard.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <optional>
#include <tuple>

#include "core/UtilText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/HeroRows.h"
#include "features/reviews/UnitGradeDataManager.h"
#include "features/reviews/requests/UnitReviewRequests.h"
#include "standin/StandInReply.h"
#include "standin/player/Draws.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/HeroBook.h"

namespace gh::StandIn {
namespace {

// The order matters as well as the values: kPraise is read by the position of a mode in this list.
constexpr auto& kModes = UnitGradeDataManager::gradeCategory;
constexpr int32_t kBestGrade = UnitGradeInfoData::averageGradeOrder;

// Refuses kinds that the unit table lacks, so the code after it may look up the row without asking
// again.
int32_t KindOf(const StandInExchange& exchange) {
    const int32_t kind = exchange.Number("unit_rsc_id", 1, INT32_MAX);
    Require(exchange.tables.unit->dic.Find(kind), Code::FAILURE_NOT_EXIST_UNIT);
    return kind;
}

// What the player has told of that kind of hero. Nothing is added by looking.
template <class Told>
Told Known(const std::map<int32_t, Told>& board, int32_t kind) {
    // The result is a copy. Changes have to go to the board itself.
    const auto found = board.find(kind);
    return found == board.end() ? Told() : found->second;
}

// --- What the others think

std::string About(std::string_view question, int32_t kind, int32_t mode = 0) {
    // Makes the text that a figure is asked by: "worth of", 12 and 3 give "worth of 12 3", and
    // without a mode the last number is 0. The opinions of made-up players are worked out anew for
    // each request, so the code counts on the same text giving the same figure. Another wording
    // here would change what they think.
    return std::string(question) + " " + std::to_string(kind) + " " + std::to_string(mode);
}

bool Knows(const Person& person, int32_t kind) {
    // Figures from 1 to 9 out of 10 mean yes.
    return person.Figure(About("knows", kind), 1, 10) < 10;
}

// They differ little about what a hero is worth.
int32_t GradeBy(const Person& person, int32_t kind, int32_t mode) {
    // The worth is asked in the name of everybody, so it is the same for each person, and only the
    // taste below is personal. With a best grade of 5, a worth of 5 and a taste of 1 make 6, which
    // is cut to 5; a worth of 2 and a taste of -1 make 1.
    const int32_t worth = Person::FigureOf("everybody", About("worth of", kind, mode), 2, kBestGrade);
    return std::clamp(worth + person.Figure(About("taste in", kind, mode), -1, 1), 1, kBestGrade);
}

// A review by anyone, in the form that lists and replies use. The writer is only pointed to and
// must outlive the review. The pointer also tells writers apart in listReviews.
struct Review {
    const Player* writer;
    std::string text;
    int64_t written = 0;
    bool revealed = false, recommended = false;
    int32_t likes = 0;
};

// By the kinds of battle, in their order.
constexpr std::array<std::string_view, kModes.size()> kPraise = {
    "Clears the adventure while I make tea.", "Wins me the arena.",
    "Climbs the tower without a scratch.",    "Every world boss hates this one.",
    "Brings home more gear than I can wear.", "Digs out jewels all day long.",
    "Pets just follow this hero home.",
};
// The number of texts sets the range of the draw in TextBy, so adding or removing one can give
// writers other texts than before.
constexpr std::string_view kAdvice[] = {
    "Give it speed first.",
    "Better with a healer behind it.",
    "Weak at first, but from level 30 on it flies.",
    "Keep the spare ones, you will need them to transcend!",
    "Not for beginners.",
    "My first hero, and still in my party.",
    "Looks good in the village, too.",
    "The skills take long to come back, so bring somebody who hits hard meanwhile.",
};
// For units that aren't heroes, which get no praise for a kind of battle.
constexpr std::string_view kAboutMaterial[] = {
    "Never sell these. I did, and had to wait for weeks.",
    "I always have one too few.",
    "Feed it to your best hero.",
    "Keep two for later.",
};

std::string TextBy(const Person& person, const Unit& row) {
    const int32_t kind = row.unit_rsc_id;
    const auto pick = [&](std::string_view question, const auto& texts) {
        // Both ends of the range can be drawn, hence the size less 1.
        return std::string(texts[person.Figure(About(question, kind), 0, static_cast<int32_t>(std::size(texts)) - 1)]);
    };
    if (!IsHero(row)) return pick("use", kAboutMaterial);
    // Praises the mode that this person grades highest, so that the text fits the grades. Among
    // equal grades the first mode wins.
    const auto best = std::ranges::max_element(kModes, {}, [&](int32_t mode) { return GradeBy(person, kind, mode); });
    // Praise is found by position. A mode added without its praise would still compile and give an
    // empty text here.
    return std::string(kPraise[best - kModes.begin()]) + " " + pick("advice", kAdvice);
}

// A player may own several heroes of a kind, and all their ids are returned. Callers also use an
// empty result to tell that there is none.
std::vector<int64_t> HeroesOfKind(const Player& owner, int32_t kind) {
    std::vector<int64_t> ids;
    for (const OwnedHero& hero : owner.heroes) {
        if (hero.rsc_id == kind) ids.push_back(hero.id);
    }
    return ids;
}

// Works out the review of a made-up player, or nothing if this person has none. Apart from the
// player's recommendations nothing of it is stored, so lists, recommendReview and showReviewedHero
// come to the same review by asking again.
std::optional<Review> ReviewBy(StandInExchange& exchange, const Person& person, int32_t kind) {
    constexpr int32_t kHours = 24 * 300, kMostLikes = 30;
    constexpr int64_t kSeconds = 3600;
    // Only those who know the hero can write about it, and of them those with a figure up to 8 out
    // of 10 do.
    if (!Knows(person, kind) || person.Figure(About("writes about", kind), 1, 10) > 8) return std::nullopt;
    const std::vector<int64_t> recommended = Known(exchange.player.Of<HeroBoard>().recommended, kind);
    Review review{.writer = &person.player, .text = TextBy(person, exchange.tables.unit->dic.At(kind))};
    // Between 1 and 7200 hours, or 300 days, before the player's account was made, so these
    // reviews are all older than the player.
    review.written = exchange.player.created - kSeconds * person.Figure(About("wrote about", kind), 1, kHours);
    // There must be a hero to show. Of those who have one, figures 2 to 4 out of 4 show it.
    review.revealed = !HeroesOfKind(person.player, kind).empty() && person.Figure(About("shows", kind), 1, 4) > 1;
    review.recommended = std::ranges::count(recommended, person.player.user_id) > 0;
    // The player's own recommendation is added on top of the drawn likes, which makes 31 the most
    // there can be.
    review.likes = person.Figure(About("likes for", kind), 0, kMostLikes) + (review.recommended ? 1 : 0);
    return review;
}

std::vector<Review> ReviewsByOthers(StandInExchange& exchange, int32_t kind) {
    std::vector<Review> reviews;
    for (const Person* person : exchange.people.All()) {
        if (auto review = ReviewBy(exchange, *person, kind)) reviews.push_back(std::move(*review));
    }
    return reviews;
}

std::optional<Review> OwnReviewOf(Player& player, int32_t kind) {
    const auto& reviews = player.Of<HeroBoard>().reviews;
    const auto own = reviews.find(kind);
    if (own == reviews.end()) return std::nullopt;
    // The names are bound by position, so they must follow the order of the members in OwnReview.
    const auto& [text, written, revealed, likes] = own->second;
    // The wish to reveal is kept with the review, but it counts only while the player still owns
    // such a hero. The player can't recommend this review, as recommendReview refuses it.
    return Review{.writer = &player,
                  .text = text,
                  .written = written,
                  .revealed = revealed && !HeroesOfKind(player, kind).empty(),
                  .recommended = false,
                  .likes = likes};
}

JSONObject ReviewBlock(const Review& review, int32_t kind) {
    // The text goes out in Base64, as it comes in through ReviewTextOf.
    return JSONObject::Object({{"unit_rsc_id", kind},
                               {"writer_id", review.writer->user_id},
                               {"writer_level", review.writer->Level()},
                               {"writer_nickname", review.writer->nickname},
                               {"comment", Util::Base64Encode(review.text)},
                               {"write_time", DateText(review.written)},
                               {"like", review.likes},
                               {"reveal_unit_info", review.revealed ? 1 : 0},
                               {"state_recommend", review.recommended ? 1 : 0}});
}

auto ByRecommendation(const Review& review) {
    // The sort is ascending, so the minus signs put the most likes first, then the latest. The
    // writer's id settles what is still equal, which keeps the order the same from one page
    // request to the next.
    return std::tuple(-review.likes, -review.written, review.writer->user_id);
}

auto ByDate(const Review& review) {
    return std::tuple(-review.written, -review.likes, review.writer->user_id);
}

// The player's own may be among them.
std::vector<Review> BestReviews(StandInExchange& exchange, int32_t kind) {
    constexpr size_t kBest = 3;
    std::vector<Review> reviews = ReviewsByOthers(exchange, kind);
    if (const auto own = OwnReviewOf(exchange.player, kind)) reviews.push_back(*own);
    // Reviews with too few likes go before the cut to three, so there may be fewer than three, or
    // none. Callers have to handle an empty result.
    std::erase_if(
        reviews, [&](const Review& review) { return review.likes < exchange.tables.general->best_review_point_limit; });
    std::ranges::sort(reviews, {}, ByRecommendation);
    if (reviews.size() > kBest) reviews.resize(kBest);
    return reviews;
}

// --- Grades

JSONObject GradeBlock(StandInExchange& exchange, int32_t kind, int32_t mode) {
    int32_t count = 0, sum = 0;
    const auto vote = [&](int32_t grade) {
        ++count;
        sum += grade;
    };
    // Each person who knows the hero has one vote in every mode, whether or not that person writes
    // a review. The player's grade, if there is one for this mode, counts like any other.
    for (const Person* person : exchange.people.All()) {
        if (Knows(*person, kind)) vote(GradeBy(*person, kind, mode));
    }
    const auto own = Known(exchange.player.Of<HeroBoard>().grades, kind);
    if (const auto grade = own.find(mode); grade != own.end()) vote(grade->second);
    // The average is in hundredths, rounded down: grades of 4, 4 and 5 give 13 * 100 / 3 = 433.
    // Without votes it is 0, which also avoids a division by zero.
    return JSONObject::Object({{"unit_rsc_id", kind},
                               {"battle_mode", mode},
                               {"count", count},
                               {"sum", sum},
                               {"average", count == 0 ? 0 : sum * 100 / count}});
}

void AnswerGrades(StandInExchange& exchange, int32_t kind) {
    auto grades = JSONObject::Array(), own = JSONObject::Object();
    for (const int32_t mode : kModes) grades.Add(GradeBlock(exchange, kind, mode));
    // Only modes that the player has graded get a field, so the object is empty before the first
    // grading.
    for (const auto& [mode, grade] : Known(exchange.player.Of<HeroBoard>().grades, kind))
        own.AddField("battle_mode_" + std::to_string(mode), grade);
    const auto best = BestReviews(exchange, kind);
    exchange.Answer("board_unit_grade_unit", grades)
        .Answer("board_unit_grade_user", own)
        .Answer("board_unit_review_top", best.empty() ? JSONObject::Object() : ReviewBlock(best.front(), kind));
}

const StandInReply tellGrades("QFReqBoardUnitGradeUnit",
                              [](StandInExchange& exchange) { AnswerGrades(exchange, KindOf(exchange)); });

const StandInReply grade("QFReqBoardUnitGradeWrite", [](StandInExchange& exchange) {
    const int32_t kind = KindOf(exchange);
    // HeroBookOf first enters the heroes that the player owns now, and the book keeps kinds whose
    // heroes are gone. Both may be graded.
    Require(std::ranges::count(HeroBookOf(exchange.player).collected, kind) > 0, Code::FAILURE_NOT_EXIST_UNIT);
    const JSONRef grades = exchange.reqdata["grade"];
    // Together with the look for each mode below, the count makes sure that the request grades
    // every mode and nothing else.
    Require(grades && grades.Count() == std::ssize(kModes), Code::FAILURE_BOARD_GRADE_INVALID_BATTLE_MODE);
    for (const int32_t mode : kModes) {
        const JSONRef stars = grades[std::to_string(mode)];
        Require(bool(stars), Code::FAILURE_BOARD_GRADE_INVALID_BATTLE_MODE);
        Require(stars.Int32() >= 1 && stars.Int32() <= kBestGrade, Code::FAILURE_BOARD_GRADE_INVALID_GRADE);
        // A new grade takes the place of the old one, so the player never has more than one vote
        // for a hero in a mode.
        exchange.player.Of<HeroBoard>().grades[kind][mode] = stars.Int32();
    }
    AnswerGrades(exchange, kind);
});

const StandInReply rank("QFReqBoardUnitGradeBattleModeTop", [](StandInExchange& exchange) {
    constexpr size_t kShown = 20;
    const int32_t mode = exchange.Number("battle_mode", 1, INT32_MAX);
    Require(std::ranges::count(kModes, mode) > 0, Code::FAILURE_BOARD_GRADE_INVALID_BATTLE_MODE);
    std::vector<JSONObject> heroes;
    for (const auto& [kind, row] : exchange.tables.unit->dic) {
        if (IsHero(row)) heroes.push_back(GradeBlock(exchange, kind, mode));
    }
    // By average, then by the number of votes, both from the top: 433 from 40 votes comes before
    // 433 from 38, and both before 420 from 90. What is equal in both keeps the order of the
    // table.
    std::ranges::stable_sort(heroes, std::greater(), [](const JSONObject& hero) {
        return std::tuple(hero["average"].Int32(), hero["count"].Int32());
    });
    if (heroes.size() > kShown) heroes.resize(kShown);
    exchange.Answer("grade_battle_mode_top", ToJSON(heroes));
});

// --- Reviews

JSONObject PageOf(std::vector<Review> reviews, int32_t kind, int32_t start, auto order) {
    constexpr int32_t kPage = 10;
    std::ranges::sort(reviews, {}, order);
    auto page = JSONObject::Array();
    // The start is the index of a review, not the number of a page: 10 gives the reviews at 10 to
    // 19. A start beyond the last review gives an empty page.
    for (int32_t i = start; i < std::ssize(reviews) && i < start + kPage; ++i) page.Add(ReviewBlock(reviews[i], kind));
    return page;
}

// The pages lack those who are among the best, and the player.
const StandInReply listReviews("QFReqBoardUnitReviewList", [](StandInExchange& exchange) {
    // Keeps the start far from the limit of int32_t, so adding the length of a page in PageOf
    // can't overflow.
    constexpr int32_t kFurthest = 1'000'000;
    const int32_t kind = KindOf(exchange);
    const std::vector<Review> best = BestReviews(exchange, kind);
    std::vector<Review> others = ReviewsByOthers(exchange, kind);
    // Comparing pointers works because both lists take their writers from the same people. The
    // player never is in this list, since ReviewsByOthers leaves out the own review.
    std::erase_if(others,
                  [&](const Review& review) { return std::ranges::count(best, review.writer, &Review::writer) > 0; });
    auto top = JSONObject::Array();
    for (const Review& review : best) top.Add(ReviewBlock(review, kind));
    // The own review is told here even if it is also among the best.
    const auto own = OwnReviewOf(exchange.player, kind);
    exchange.Answer("review_mine", own ? ReviewBlock(*own, kind) : JSONObject::Object())
        .Answer("review_list_top", top)
        .Answer("review_list_recently",
                PageOf(others, kind, exchange.Number("start_index_recently", 0, kFurthest), ByDate))
        .Answer("review_list_recommend",
                PageOf(others, kind, exchange.Number("start_index_recommend", 0, kFurthest), ByRecommendation));
});

// Masked words may make it a little longer than what the player may type.
std::string ReviewTextOf(const StandInExchange& exchange) {
    std::string text = Util::Base64Decode(exchange.Text("comment"));
    Require(!text.empty());
    return text;
}

bool RevealOf(const StandInExchange& exchange, int32_t kind) {
    const bool reveals = exchange.Flag("reveal_unit_info");
    // Only turning it on needs a hero of that kind. Hiding is allowed without one.
    Require(!reveals || !HeroesOfKind(exchange.player, kind).empty(), Code::FAILURE_BOARD_REVIEW_NOBODY_UNIT);
    return reveals;
}

const StandInReply writeReview("QFReqBoardUnitReviewWrite", [](StandInExchange& exchange) {
    const int32_t kind = KindOf(exchange);
    auto& reviews = exchange.player.Of<HeroBoard>().reviews;
    // One review for each kind. A second has to go through changeReview, or follow a deletion.
    Require(!reviews.contains(kind), Code::FAILURE_BOARD_REVIEW_ALREADY_WRITE);
    // The right side is worked out before reviews[kind] adds an entry, so a refused text or reveal
    // leaves no empty review behind.
    reviews[kind] = {
        .text = ReviewTextOf(exchange), .written = exchange.player.now, .revealed = RevealOf(exchange, kind)};
});

// Returns the stored review itself, so that changeReview can write to it. The check comes first
// because the brackets would add a missing one.
OwnReview& RequireReview(StandInExchange& exchange, int32_t kind) {
    auto& reviews = exchange.player.Of<HeroBoard>().reviews;
    Require(reviews.contains(kind), Code::FAILURE_BOARD_REVIEW_NOT_EXIST_REVIEW);
    return reviews[kind];
}

const StandInReply changeReview("QFReqBoardUnitReviewEdit", [](StandInExchange& exchange) {
    using Type = QFReqBoardUnitReviewEdit::REVIEW_MODIFY_TYPE;
    const int32_t kind = KindOf(exchange);
    OwnReview& review = RequireReview(exchange, kind);
    // An edit changes either the reveal or the text. The date and the likes stay as they were.
    if (Type{exchange.Number("edit_type", 0, 1)} == Type::REVEAL_UNIT)
        review.revealed = RevealOf(exchange, kind);
    else
        review.text = ReviewTextOf(exchange);
});

const StandInReply deleteReview("QFReqBoardUnitReviewDelete", [](StandInExchange& exchange) {
    const int32_t kind = KindOf(exchange);
    // Called for its check alone, so that deleting a review that isn't there is refused.
    RequireReview(exchange, kind);
    exchange.player.Of<HeroBoard>().reviews.erase(kind);
});

const StandInReply recommendReview("QFReqBoardUnitReviewRecommend", [](StandInExchange& exchange) {
    using Type = QFReqBoardUnitReviewRecommend::RECOMMEND_REVIEW_TYPE;
    const int32_t kind = KindOf(exchange);
    const int64_t writer = exchange.Id("write_user_id");
    Require(exchange.Id("recommend_state") == static_cast<int64_t>(Type::GOOD),
            Code::FAILURE_BOARD_REVIEW_WRONG_RECOMMEND_TYPE);
    Require(writer != exchange.player.user_id, Code::FAILURE_BOARD_REVIEW_WRITTEN_REVIEW_YOURS);
    const Person& person = exchange.people.At(writer);
    // Worked out before the recommendation is noted, so its likes don't include the new one.
    const auto before = ReviewBy(exchange, person, kind);
    Require(before.has_value(), Code::FAILURE_BOARD_REVIEW_NOT_EXIST_REVIEW);
    Require(!before->recommended, Code::FAILURE_BOARD_REVIEW_ALREADY_RECOMMEND);
    exchange.player.Of<HeroBoard>().recommended[kind].push_back(writer);
    // The 1 is what ReviewBy will add from now on: a review with 12 likes is answered with 13 here
    // and shows 13 in later lists.
    exchange.Answer("review_item_state", JSONObject::Object({{"writer_user_id", writer}, {"like", before->likes + 1}}))
        .Answer("review_recommend_state", JSONObject::Object({{"state_recommend", 1}}));
});

const StandInReply showReviewedHero("QFReqBoardUnitReviewUnitInfo", [](StandInExchange& exchange) {
    const int32_t kind = KindOf(exchange);
    const int64_t id = exchange.Id("target_user_id");
    const bool isMine = id == exchange.player.user_id;
    const auto review = isMine ? OwnReviewOf(exchange.player, kind) : ReviewBy(exchange, exchange.people.At(id), kind);
    Require(review.has_value(), Code::FAILURE_BOARD_REVIEW_NOT_EXIST_REVIEW);
    // For both kinds of writer this flag is set only if they own such a hero at this moment, not
    // just when the review was written.
    Require(review->revealed, Code::FAILURE_BOARD_REVIEW_IS_NOT_REVEALED);
    const Player& writer = *review->writer;
    const std::vector<int64_t> heroes = HeroesOfKind(writer, kind);
    Require(!heroes.empty(), Code::FAILURE_BOARD_REVIEW_NOBODY_UNIT);
    // Shows all heroes of that kind that the writer owns, as a review names a kind and not a
    // single hero.
    exchange.AnswerAll(HeroesBlock(writer, heroes))
        .Answer("target_user_info", JSONObject::Object({{"user_id", writer.user_id}, {"nickname", writer.nickname}}))
        .Answer("target_user_artifact", ArtifactsBlock(writer));
});

}  // namespace
}  // namespace gh::StandIn
