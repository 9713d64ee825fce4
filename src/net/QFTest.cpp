#include "net/RequestKind.h"

namespace gh {

// The protocol's empty request, for trying a server by name.
struct QFTest : IProtocol {};

namespace {

const RegisteredRequest<QFTest> registered;

}  // namespace
}  // namespace gh
