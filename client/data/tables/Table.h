#pragma once

/// All data tables, never changed once they are loaded.
class Table {
public:
    template <class SubTable> const SubTable& Get() const;
};
