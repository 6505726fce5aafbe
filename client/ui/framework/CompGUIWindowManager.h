#pragma once

#include <functional>

#include "client/data/player/goods/ItemInfo.h"
#include "client/ui/framework/CompGUIWindow.h"

class CompGUIGetBossReward;

/// Shows one full-screen window at a time, keeps the latest ones loaded, and knows the way back. Screens say
/// ShowWindow. It outlives scenes, but not a reset.
class CompGUIWindowManager : public Component {
public:
    struct ManagedWindowItem {
        WindowId windowId = WindowId::Empty;
        Ref<CompGUIWindow> window;
        std::string resourcePath;
    };

    /// The windows to go back to, each once, and never Empty.
    class History {
    public:
        void Add(WindowId id);
        /// Empty at its bottom.
        WindowId Pop();
        void Clear() { _historyItem_List.clear(); }
        int32_t ItemCount() const { return int32_t(_historyItem_List.size()); }

    private:
        std::vector<WindowId> _historyItem_List;
    };

    /// Once.
    static void Create();
    /// Empty before Create.
    static Ref<CompGUIWindowManager> Instance();

    // Between Empty and any window
    Event<bool> OnShowStateChanged;
    Event<> OnShow, OnHide;

    bool IsShow() const { return _currentWindowId != WindowId::Empty; }
    WindowId CurrentWindowId() const { return _currentWindowId; }
    Ref<CompGUIWindow> CurrentWindow() { return Get_Window(_currentWindowId); }

    // A path names another template than the usual one, such as an event's. Any change that is asked for while another
    // is under way, from Enter for instance, follows when that is done.

    /// Closes all popups. When the window can't be loaded, that is logged, nothing changes, and the result is empty.
    Ref<CompGUIWindow> Change_Window(WindowId next, bool isAddHistory = true, bool isBack = false);
    Ref<CompGUIWindow> Change_Window(WindowId next, const std::string& resourcePath, bool isAddHistory, bool isBack);
    /// At the bottom it unloads all that were not preloaded.
    void Back_Window();
    /// Back through every window of the history.
    void Close_Window();

    /// Loads it without showing it. One that is loaded from another path is replaced, unless it is being shown.
    Ref<CompGUIWindow> Get_Window(WindowId id, std::string resourcePath = {});
    template <class T> Ref<T> Get_Window(WindowId id, std::string resourcePath = {}) {
        return Get_Window(id, std::move(resourcePath)).As<T>();
    }
    /// Null when it is not loaded; good until the next load or change.
    const ManagedWindowItem* GetManagedWindowItem(WindowId id) const;
    static std::string Get_WindowPrefabPath(WindowId id);

    /// When it is locked, a toast tells the player what opens it.
    static bool Check_ContentUnlock(std::string_view contentId);

    struct RewardWindow {
        std::string title, description;
        std::vector<ItemInfo> rewards;
        Callback<> onConfirm;
        float lifeTime = 0;    // real seconds after which it confirms itself; 0: never
        std::string roomName;  // without one there is no second button, which leads there
        Callback<> onRoom;
    };
    /// A message window with the rewards. Both give its view; without that template it opens plain, and they give none.
    static Ref<GameObject> PopGetReward(RewardWindow window);
    static Ref<GameObject> GetRewardCreate(RewardWindow window, std::string_view prefabPath);

    Ref<CompGUIGetBossReward> popGetBossReward;
    /// From shares of the screen to its units.
    Vector3 GetViewPortToPosition(Vector3 viewPortPos) const;

    void OnAwake() override;
    void OnStart() override;

private:
    /// Does it now, or when the change that is under way is done.
    void InTurn(std::function<void()> change);
    void Change(WindowId next, bool isAddHistory, bool isBack);
    void TellShown(bool isShown);
    WindowId StepBack();

    Ref<CompGUIWindow> Loaded(WindowId id) const;
    Ref<CompGUIWindow> LoadAndAdd_Window(WindowId id, const std::string& resourcePath);
    void EvictFor(WindowId added);
    void Unload(WindowId id);
    bool IsPreloaded(WindowId id) const;

    Ref<GameObject> windowContainer, ingameCover;
    std::vector<WindowId> preloadWindowIds;
    int32_t maxLoadedWindowCount = 10;  // besides the preloaded ones

    WindowId _currentWindowId = WindowId::Empty;
    History _history;
    std::vector<ManagedWindowItem> _window_List;  // the one that was shown last at the end
    std::vector<std::function<void()>> _changes;  // the first is under way

    FIELDS(CompGUIWindowManager, windowContainer, ingameCover, preloadWindowIds, popGetBossReward,
           maxLoadedWindowCount);
};
