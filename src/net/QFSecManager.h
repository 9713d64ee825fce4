#pragma once

#include <string>

namespace gh {

// The three secrets of a deployment. They are empty until LoadKey has run, and never go to the log.
class QFSecManager {
public:
    // Reads the file that the setting "keys" names. Raises an error, and changes nothing, unless it holds all three.
    static void LoadKey();

    static inline std::string aes_key;    // of the packets
    static inline std::string FILES_KEY;  // of the local files, in hexadecimal digits
    static inline std::string FILES_IV;
};

}  // namespace gh
