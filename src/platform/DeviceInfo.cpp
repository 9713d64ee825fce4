#include "platform/DeviceInfo.h"

#include "engine/base/PerRun.h"

namespace gh {
namespace {

const ResetAtRunEnd resetDeviceInfo(DeviceInfo::sessionkey, DeviceInfo::vid, DeviceInfo::did, DeviceInfo::prevSize,
                                    DeviceInfo::prevOrientation);

}  // namespace
}  // namespace gh
