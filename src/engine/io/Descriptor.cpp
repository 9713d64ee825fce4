/*
 * Closes the number it owns; a negative one, as after a move, owns nothing.
 */
#include "engine/io/Descriptor.h"

#include <unistd.h>

namespace gh {

Descriptor::~Descriptor() {
    if (number_ >= 0) close(number_);
}

}  // namespace gh
