#include "standin/chat/ChatNews.h"

#include <iterator>

namespace gh::StandIn {
namespace {

using News = std::unique_ptr<CommonChat>;

constexpr News (*kNews[])(const Person&) = {
    [](const Person&) { return News(); },
};

}  // namespace

std::unique_ptr<CommonChat> MakeChatNews(const Person& person, int turn) {
    return kNews[turn % std::size(kNews)](person);
}

}  // namespace gh::StandIn
