/*
 * Delivers single pictures, from a file in the data folder or from a camera through Video4Linux.
 * MachineCamera opens the device at the first look that finds no file, keeps it for later looks
 * and closes it at Rest. VideoDevice agrees on a format, maps one buffer and then passes it back
 * and forth with the driver, turning each frame into RGBA.
 */
#include "client/platform/camera/DeviceCamera.h"

#include <algorithm>

#include <fcntl.h>
#include <linux/videodev2.h>
#include <sys/ioctl.h>
#include <sys/mman.h>
#include <unistd.h>

#include "engine/device/Application.h"
#include "engine/device/Files.h"
#include "engine/draw/Draw.h"

namespace {

/// A camera that streams pairs of pixels with a common colour, as nearly all can.
class VideoDevice {
public:
    explicit VideoDevice(const char* path) : _file(open(path, O_RDWR | O_CLOEXEC)) {
        _format.type = V4L2_BUF_TYPE_VIDEO_CAPTURE;
        // Size and format are only a request. The driver may change them and writes back what it
        // chose, so the format is checked afterwards and Take uses the returned size.
        _format.fmt.pix = {.width = 640, .height = 480, .pixelformat = V4L2_PIX_FMT_YUYV, .field = V4L2_FIELD_ANY};
        v4l2_requestbuffers request{
            .count = 1, .type = V4L2_BUF_TYPE_VIDEO_CAPTURE, .memory = V4L2_MEMORY_MMAP, .capabilities = 0};
        v4l2_buffer buffer = Buffer();
        // The order matters: format, then buffer, its place, the mapping, the queue and last the
        // stream. The first failure skips the rest and leaves _isReady false.
        _isReady = _file >= 0 && Tell(VIDIOC_S_FMT, &_format) && _format.fmt.pix.pixelformat == V4L2_PIX_FMT_YUYV &&
                   Tell(VIDIOC_REQBUFS, &request) && Tell(VIDIOC_QUERYBUF, &buffer) && Map(buffer) &&
                   Tell(VIDIOC_QBUF, &buffer) && Tell(VIDIOC_STREAMON, &buffer.type);
    }
    // A copy would unmap and close the same things a second time.
    VideoDevice(const VideoDevice&) = delete;
    ~VideoDevice() {
        // A mapping outlives the closing of its file, so it has to be undone separately.
        // MAP_FAILED, not null, marks that there is none.
        if (_frame != MAP_FAILED) munmap(_frame, _size);
        if (_file >= 0) close(_file);
    }

    Pixels Take() {
        v4l2_buffer buffer = Buffer();
        // Waits until the driver has filled the buffer, since the file was opened in blocking
        // mode.
        if (!_isReady || !Tell(VIDIOC_DQBUF, &buffer)) return {};
        const auto& shape = _format.fmt.pix;
        Pixels pixels{int32_t(shape.width), int32_t(shape.height), {}};
        pixels.colors.reserve(size_t(shape.width) * shape.height);
        for (uint32_t y = 0; y < shape.height; ++y) {
            // Rows may be padded, so step by bytesperline and not by twice the width.
            const auto* row = static_cast<const uint8_t*>(_frame) + size_t(y) * shape.bytesperline;
            // Two pixels share four bytes: light, blue, light, red. Pixel 5 is the second one of
            // the group that begins at byte 8.
            for (uint32_t x = 0; x < shape.width; ++x) pixels.colors.push_back(ColorAt(row + x / 2 * 4, x % 2));
        }
        // Returned only after every pixel is copied, since the driver may then overwrite it. If
        // this fails, the present picture is still good but later calls give empty ones.
        _isReady = Tell(VIDIOC_QBUF, &buffer);
        return pixels;
    }

private:
    static v4l2_buffer Buffer() {
        v4l2_buffer buffer{};
        buffer.type = V4L2_BUF_TYPE_VIDEO_CAPTURE;
        buffer.memory = V4L2_MEMORY_MMAP;
        return buffer;
    }
    bool Tell(unsigned long order, void* what) const { return ioctl(_file, order, what) == 0; }
    bool Map(const v4l2_buffer& buffer) {
        _size = buffer.length;
        _frame = mmap(nullptr, _size, PROT_READ | PROT_WRITE, MAP_SHARED, _file, buffer.m.offset);
        return _frame != MAP_FAILED;
    }
    // Blue and red are stored around 128. Light 100 with red byte 228 and blue byte 128 gives 240,
    // 28, 100. Light 200 would bring red to 340, which the clamp holds at 255.
    static Rgba ColorAt(const uint8_t* pair, uint32_t second) {
        const float light = pair[second * 2], blue = float(pair[1]) - 128, red = float(pair[3]) - 128;
        const auto part = [](float value) { return uint8_t(std::clamp(value, 0.f, 255.f)); };
        return {part(light + 1.402f * red), part(light - 0.344f * blue - 0.714f * red), part(light + 1.772f * blue),
                255};
    }

    int _file;
    v4l2_format _format{};
    void* _frame = MAP_FAILED;
    size_t _size = 0;
    bool _isReady = false;
};

class MachineCamera : public DeviceCamera {
public:
    Pixels Look() override {
        // Looked for each time, so the file can appear or change while the game runs, and it takes
        // precedence over an open camera.
        if (const auto file = Files::ReadText(Application::DataFolder() + "/camera.png")) {
            const Picture picture = Draw::Decode(*file);
            Pixels seen = Draw::Read(picture);
            Draw::Free(picture);
            return seen;
        }
        // A device that failed to open is kept too, so another attempt is made only after Rest.
        if (!_device) _device.emplace("/dev/video0");
        return _device->Take();
    }
    void Rest() override { _device.reset(); }

private:
    std::optional<VideoDevice> _device;
};

}  // namespace

DeviceCamera& DeviceCamera::Real() {
    static MachineCamera camera;
    return camera;
}
