#pragma once

#include <vector>

/// Something that may show a red dot.
class INotiItem {
public:
    virtual ~INotiItem() = default;
    virtual bool IsNotied() const = 0;
};

/// Borrows its items: each is taken out before it goes.
class INotiItemHolder {
public:
    virtual ~INotiItemHolder() = default;
    virtual std::vector<const INotiItem*>& INotiItem_List() = 0;
    virtual bool Is_AtLeastOneChild_Notied() const = 0;
    /// False when it was there already.
    virtual bool Add_to_iNotiItem_List(const INotiItem& item) = 0;
    /// False when it was not there.
    virtual bool Remove_from_iNotiItem_List(const INotiItem& item) = 0;
};

/// Lit when one of its items is. Groups nest, but none may contain itself.
class NotiGroup : public INotiItem, public INotiItemHolder {
public:
    bool IsNotied() const override { return Is_AtLeastOneChild_Notied(); }
    std::vector<const INotiItem*>& INotiItem_List() override { return _iNotiItem_List; }
    bool Is_AtLeastOneChild_Notied() const override;
    bool Add_to_iNotiItem_List(const INotiItem& item) override;
    bool Remove_from_iNotiItem_List(const INotiItem& item) override;
    bool RemoveAll_iNotiItem_List() {
        _iNotiItem_List.clear();
        return true;
    }

private:
    std::vector<const INotiItem*> _iNotiItem_List;
};

/// Something that may show the badge "new".
class INewItem {
public:
    virtual ~INewItem() = default;
    virtual bool IsNew() const = 0;
};

/// As INotiItemHolder, for these badges.
class INewItemHolder {
public:
    virtual ~INewItemHolder() = default;
    virtual std::vector<const INewItem*>& INewItem_List() = 0;
    virtual bool Is_AtLeastOneChild_NewItem() const = 0;
    virtual bool Add_to_iNewItem_List(const INewItem& item) = 0;
    virtual bool Remove_from_iNewItem_List(const INewItem& item) = 0;
};
