#include "features/items/TicketInfo.h"

#include "ui/LocalizedText.h"

namespace gh {

std::string TicketInfo::GetNoticeText() {
    return LocalizedText::Get("Common_SummonUnitCompleted");
}

}  // namespace gh
