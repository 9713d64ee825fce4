#include "engine/words/Aside.h"

namespace gh {
namespace {

const TemplateComponent<Aside> registered("aside");

}  // namespace
}  // namespace gh
