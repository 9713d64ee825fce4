#pragma once

namespace gh {

// Loads the first scene. From here on the client only needs its frames stepped.
void StartClient();

}  // namespace gh
