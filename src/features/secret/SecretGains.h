#pragma once

namespace gh {

class QFGoodsTypeInstance;

// The chat tells of the rarest gains from secret dungeons.
namespace SecretGains {

void AnnounceHero(const QFGoodsTypeInstance& gain);   // A legend or a myth, at once.
void AnnounceLater(const QFGoodsTypeInstance& gain);  // Also the scrolls of such heroes, once Announce is called.
void Announce();

}  // namespace SecretGains
}  // namespace gh
