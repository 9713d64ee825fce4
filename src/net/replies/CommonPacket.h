#pragma once

// CommonPacket reads the blocks that the replies of many requests share. It holds no state. Unless a reader says
// otherwise:
// - An absent block changes nothing, and a null element of a list is skipped.
// - A block that lacks a key which is always sent raises an error. What was read before stays applied.
// - The reader of one record fills the object that it is given, or makes one when it is given none. It puts the object
//   into no store, and an optional key that is absent keeps the object's value.
// - Instance ids have 64 bits; static ids, levels and counts are the low 32 bits of their numbers.

#include "net/replies/BattleEnemies.h"
#include "net/replies/BattleRewards.h"
#include "net/replies/Gear.h"
#include "net/replies/GoodsLists.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Heroes.h"
#include "net/replies/MarketGoods.h"
#include "net/replies/Packages.h"
#include "net/replies/Parties.h"
#include "net/replies/Rankers.h"
#include "net/replies/SmallStates.h"
