#pragma once

/// A reason to look into the shop.
class IShopAdAlarm {
public:
    virtual bool CheckEnabled() const = 0;

protected:
    ~IShopAdAlarm() = default;
};
