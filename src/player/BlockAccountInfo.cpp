#include "player/BlockAccountInfo.h"

#include "engine/text/Format.h"
#include "ui/TitleText.h"

namespace gh {

std::string BlockAccountInfo::GetStringBlockReason() const {
    return TitleText::Get(Format("BlockAccountInfoPopupState_blockReason_{0}", block_reason));
}

}  // namespace gh
