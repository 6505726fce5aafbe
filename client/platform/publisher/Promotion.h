#pragma once

enum class PromotionType { BANNERLEGACY = -1, BANNER, NEWS, NOTICE };

/// The publisher's own banners and news.
struct Promotion {
    static void showPromotion(PromotionType promotionType, bool isForced);
};
