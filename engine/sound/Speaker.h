#pragma once

#include <cstdint>
#include <memory>

class Mixer;

/// While it lives, voices are heard on the machine's audio device. Without a device it says so once and does nothing.
class Speaker {
public:
    Speaker();
    ~Speaker();

    bool HasDevice() const { return _device != 0; }

private:
    std::unique_ptr<Mixer> _mixer;
    uint32_t _device = 0;
    bool _hasDriver = false;
};
