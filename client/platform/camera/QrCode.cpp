/*
 * Finds a QR code by turning the picture to grey and handing it to ZBar, then returns the text of
 * the first symbol.
 */
#include "client/platform/camera/QrCode.h"

#include <zbar.h>

std::string ReadQrCode(const Pixels& picture) {
    std::vector<uint8_t> grey;
    grey.reserve(picture.colors.size());
    // The weights add up to 256, so the shift by 8 keeps white at 255.
    for (const Rgba color : picture.colors) grey.push_back(uint8_t((color.r * 77 + color.g * 150 + color.b * 29) >> 8));
    zbar::ImageScanner scanner;
    // Switches every kind of code off before the next line allows QR codes; in the reverse order
    // those would be off as well.
    scanner.set_config(zbar::ZBAR_NONE, zbar::ZBAR_CFG_ENABLE, 0);
    scanner.set_config(zbar::ZBAR_QRCODE, zbar::ZBAR_CFG_ENABLE, 1);
    zbar::Image image(unsigned(picture.width), unsigned(picture.height), "Y800", grey.data(), grey.size());
    // An empty picture is never scanned. ZBar answers 0 for no symbol and a negative number for an
    // error.
    if (grey.empty() || scanner.scan(image) <= 0) return {};
    return image.symbol_begin()->get_data();
}
