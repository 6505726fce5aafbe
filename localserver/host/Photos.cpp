/*
 * Draws the players' portraits itself and serves them as PNG. PhotoOf turns a file name into one
 * of a few pictures, which is drawn at its first request and then shared by all answers for as
 * long as the process runs. MovePhotosTo is separate from that: it rewrites the links that the
 * realm has kept, so that they lead to the address given.
 */
#include "localserver/host/Photos.h"

#include <algorithm>
#include <array>
#include <mutex>

#include "engine/draw/Png.h"
#include "engine/values/Numbers.h"
#include "engine/values/Regex.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr int32_t kSide = 256;
constexpr Rgba kHairs[] = {{122, 74, 46, 255}, {232, 184, 88, 255}, {59, 36, 64, 255}, {201, 90, 62, 255}};
constexpr Rgba kCoats[] = {{111, 211, 192, 255}, {232, 86, 107, 255}, {177, 150, 234, 255}, {255, 185, 56, 255}};
// Hair changes with each number and the coat with every second one, so 0 to 7 give eight different
// pairs; 8 is hair 0 and coat 0 again.
constexpr size_t kPhotos = 2 * std::size(kHairs);  // then they repeat

/// Somebody before a blue sky: the first shape that holds the point colours it.
Rgba ColorAt(float x, float y, size_t who) {
    const auto isIn = [=](float middleX, float middleY, float width, float height) {
        const float fromX = (x - middleX) / width, fromY = (y - middleY) / height;
        return fromX * fromX + fromY * fromY < 1;
    };
    const Rgba ink{59, 36, 64, 255}, skin{255, 217, 184, 255};
    // The order is that of the layers, front to back: the hair's ellipse also covers the face, so
    // skin must be asked first, and ink before skin.
    if (isIn(108, 122, 6, 8) || isIn(148, 122, 6, 8)) return ink;
    if (isIn(128, 142, 16, 10) && y > 144) return ink;
    if (isIn(128, 126, 50, 54) && y > 94) return skin;
    if (isIn(128, 112, 62, 62)) return kHairs[who % std::size(kHairs)];
    if (isIn(128, 262, 96, 84)) return kCoats[who / 2 % std::size(kCoats)];
    if (isIn(60, 290, 190, 100)) return {121, 197, 91, 255};
    return {169, 220, 247, 255};
}

std::shared_ptr<const std::string> Draw(size_t who) {
    Pixels photo{kSide, kSide, {}};
    for (int32_t i = 0; i < kSide * kSide; ++i)
        photo.colors.push_back(ColorAt(float(i % kSide), float(i / kSide), who));
    return std::make_shared<const std::string>(detail::EncodePng(photo));
}

}  // namespace

HttpHost::Answer PhotoOf(const std::string& file) {
    const auto who = file.ends_with(".png") ? ParseNumber<uint32_t>(file.substr(0, file.size() - 4)) : std::nullopt;
    if (!who) return HttpHost::NotFound();
    static std::array<std::once_flag, kPhotos> drawn;
    static std::array<std::shared_ptr<const std::string>, kPhotos> photos;
    // "1001.png" gives 1001 % 8 = 1, so it shares its picture with "1.png".
    const size_t one = *who % kPhotos;
    // Whoever asks while the picture is being drawn waits here; afterwards the pointer is only
    // read.
    std::call_once(drawn[one], [=] { photos[one] = Draw(one); });
    return {.contentType = "image/png", .sharedBody = photos[one]};
}

void MovePhotosTo(const std::string& address, Realm& realm) {
    // Any port matches, as the links may stem from an earlier start. The file name behind
    // "/photos/" is not part of the match and stays.
    static const Regex photos(R"(http://127\.0\.0\.1:\d+/photos/)");
    const std::string here = "http://" + address + "/photos/";
    const auto move = [&](std::string& text) { text = photos.Replace(text, here); };
    realm.Change([&] {
        for (const auto& [uid, known] : realm.accounts) {
            Account& account = *realm.accounts.Find(uid);
            move(account.profile.profileUrl);
            std::ranges::for_each(account.chat.whispers, move);
            for (PlunderLog& log : account.plunderLogs) {
                if (log.attackerProfile) move(log.attackerProfile->profileUrl);
            }
        }
        for (const auto& [name, known] : realm.channels) std::ranges::for_each(realm.channels.Find(name)->lines, move);
        return true;
    });
}
