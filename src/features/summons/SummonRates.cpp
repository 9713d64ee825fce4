#include "features/summons/SummonRates.h"

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "platform/QFWebView.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

std::string RatePage() {
    constexpr std::pair<std::string_view, std::string (*)()> kPages[] = {
        {"KOR", QFNetwork::SummonRateInKoreanURL},  {"CHI", QFNetwork::SummonRateInChineseURL},
        {"DEU", QFNetwork::SummonRateInGermanyURL}, {"ENG", QFNetwork::SummonRateInEnglishURL},
        {"FRA", QFNetwork::SummonRateInFranceURL},  {"JPN", QFNetwork::SummonRateInJapaneseURL},
        {"THA", QFNetwork::SummonRateInThaiURL},    {"ZHO", QFNetwork::SummonRateInTaiwanURL},
    };
    if (QFServerManager::IsChinaUserAndLanguage()) return QFNetwork::SummonRateInChineseURL();
    if (!SummonRates::IsForAll()) return QFNetwork::SummonRateInKoreanURL();
    const std::string language = UserDataManager::CommonData().currentLanguage();
    const auto* page =
        std::ranges::find(kPages, std::string_view(language), &std::pair<std::string_view, std::string (*)()>::first);
    return page == std::end(kPages) ? "" : page->second();
}

}  // namespace

bool SummonRates::IsRequired() {
    return QFServerManager::IsKoreaUser() || QFServerManager::IsChinaUserAndLanguage();
}

bool SummonRates::IsForAll() {
    return Game::RSC().general->link_summon_rate_page_on_global == 1;
}

void SummonRates::Open() {
    QFWebView::Instance().OpenWithURLString(RatePage());
}

}  // namespace gh
