#include "ui/widgets/Closes.h"

namespace gh {
namespace {

const TemplateComponent<Closes> registered("closes");

}  // namespace
}  // namespace gh
