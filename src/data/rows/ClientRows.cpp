/*
 * Looks up a function's setting by name; -1 means it has none.
 */
#include "data/schema/ClientRows.h"

namespace gh {

int32_t UpdateFunctionControlProtocol::GetFunctionValue(std::string_view func_name) const {
    const int32_t* setting = tDic.Find(func_name);
    return setting ? *setting : -1;
}

}  // namespace gh
