#pragma once

#include <memory>
#include <string_view>
#include <vector>

/// The classes derived from Base that can be made by name. Each adds itself by one line in its own source:
/// `static const Registry<Step>::Add<LogIn> kLogIn("LogIn", 3);`
template <class Base> class Registry {
public:
    struct Entry {
        std::string_view name;
        int order;
        std::unique_ptr<Base> (*make)();
    };

    template <class T> struct Add {
        explicit Add(std::string_view name, int order = 0) {
            Insert({name, order, []() -> std::unique_ptr<Base> { return std::make_unique<T>(); }});
        }
    };

    /// By order, then by name, however the program was linked.
    static const std::vector<Entry>& All() { return Entries(); }

    /// Null when there is no such class.
    static std::unique_ptr<Base> Make(std::string_view name) {
        for (const Entry& entry : All()) {
            if (entry.name == name) return entry.make();
        }
        return nullptr;
    }

private:
    static std::vector<Entry>& Entries() {
        static std::vector<Entry> entries;
        return entries;
    }

    static void Insert(const Entry& entry) {
        auto place = Entries().begin();
        while (place != Entries().end() && std::pair(place->order, place->name) < std::pair(entry.order, entry.name))
            ++place;
        Entries().insert(place, entry);
    }
};
