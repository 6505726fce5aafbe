/*
 * Loads windows, switches between them and remembers the way back. Every switch goes through a
 * queue, so that one begun from inside another waits until that is finished. A switch lets the old
 * window leave, the new one arrive, and then updates the history, the current id and the
 * listeners. Loaded windows sit in a list ordered by when they were last shown, from whose front
 * the surplus is unloaded. The id Empty stands for the state without a full-screen window, and has
 * a window object of its own.
 */
#include "client/ui/framework/CompGUIWindowManager.h"

#include <algorithm>

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Util/Device/FirebaseUtil.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/windows/CompGUIGetBossReward.h"
#include "client/ui/windows/CompGUIJPopWindowItem_Reward.h"

COMPONENT(CompGUIWindowManager);

namespace {

constexpr std::string_view kRayLabel = "CompGUIWindowManager";

PerWorld<Ref<CompGUIWindowManager>> instance;

}  // namespace

void CompGUIWindowManager::History::Add(WindowId id) {
    if (id == WindowId::Empty) return;
    // A window that is already in the history moves to its end: A, B, C and then A again gives B,
    // C, A. Going back thus meets each window once.
    std::erase(_historyItem_List, id);
    _historyItem_List.push_back(id);
}

WindowId CompGUIWindowManager::History::Pop() {
    if (_historyItem_List.empty()) return WindowId::Empty;
    const WindowId last = _historyItem_List.back();
    _historyItem_List.pop_back();
    return last;
}

// Its life

void CompGUIWindowManager::Create() {
    if (!Instance()) JResources::Instance()->Load("GUIWindowManager");
}

Ref<CompGUIWindowManager> CompGUIWindowManager::Instance() { return *instance; }

void CompGUIWindowManager::OnAwake() {
    *instance = this;
    JKernel::Instance()->DontDestroyOnLoad(Object());
    // Loads them at once, still inactive; EvictFor spares them later.
    for (const WindowId id : preloadWindowIds) Get_Window(id);
}

void CompGUIWindowManager::OnStart() {
    if (IsShow() || CurrentWindow()->Object().IsActive()) return;  // somebody was quicker than its first frame
    // Called directly, because Change would find Empty already current and only call ReEnter.
    CurrentWindow()->Arrive(WindowId::Empty, false);
    Hide(ingameCover);
}

// Changing

Ref<CompGUIWindow> CompGUIWindowManager::Change_Window(WindowId next, bool isAddHistory, bool isBack) {
    // What is loaded is taken as it is, even from a special path. Get_Window alone would replace
    // it by the usual template.
    const Ref<CompGUIWindow> window = Loaded(next) ? Loaded(next) : Get_Window(next);
    if (window) InTurn([=, this] { Change(next, isAddHistory, isBack); });
    return window;
}

Ref<CompGUIWindow> CompGUIWindowManager::Change_Window(WindowId next, const std::string& resourcePath,
                                                       bool isAddHistory, bool isBack) {
    if (resourcePath.empty()) return Change_Window(next, isAddHistory, isBack);
    InTurn([=, this] {
        // Get_Window never replaces the window that is shown. To show the same id from another
        // template, the old one must first leave and be unloaded, and the current id must become
        // Empty.
        const bool replacesShown =
            next == _currentWindowId && Loaded(next) && GetManagedWindowItem(next)->resourcePath != resourcePath;
        if (replacesShown) {
            Loaded(next)->Leave(false);
            Unload(next);
            _currentWindowId = WindowId::Empty;
        }
        // If the new template fails after the old window has gone, Change still runs and tries the
        // usual path instead.
        if (Get_Window(next, resourcePath) || replacesShown) Change(next, isAddHistory, isBack);
    });
    // If the change has to wait for its turn, this is what is loaded at the moment of the call.
    return Loaded(next);
}

void CompGUIWindowManager::Back_Window() {
    InTurn([this] {
        if (StepBack() != WindowId::Empty) return;
        // Runs from the end, because Unload erases the entry at i and those before it keep their
        // places.
        for (auto i = _window_List.size(); i-- > 0;) {
            const WindowId id = _window_List[i].windowId;
            if (id != WindowId::Empty && !IsPreloaded(id)) Unload(id);
        }
    });
}

void CompGUIWindowManager::Close_Window() {
    InTurn([this] {
        // Each window on the way really arrives and leaves again. The loop ends because every step
        // takes one entry from the history and adds none.
        while (StepBack() != WindowId::Empty) {
        }
    });
}

WindowId CompGUIWindowManager::StepBack() {
    const WindowId id = _history.Pop();
    // The window that is left is not added to the history, or going back would lead to it again.
    // With A, B in the history and C shown, B arrives and only A remains.
    Change(id, false, true);
    return id;
}

void CompGUIWindowManager::InTurn(std::function<void()> change) {
    _changes.push_back(std::move(change));
    // The change under way keeps its place at the front until it is done. More than one entry
    // therefore means that an outer call is already running the loop and will get to this one.
    if (_changes.size() > 1) return;
    for (; !_changes.empty(); _changes.erase(_changes.begin())) {
        try {
            // The function is moved out before it runs, since a change that it asks for may make
            // the vector grow and move its elements. The emptied entry stays and marks the queue
            // as busy.
            std::exchange(_changes.front(), {})();
        } catch (...) {
            Log::Caught("[CompGUIWindowManager]");
        }
    }
}

void CompGUIWindowManager::Change(WindowId next, bool isAddHistory, bool isBack) {
    // Looks again, because the window may have been unloaded while the change was waiting.
    const Ref<CompGUIWindow> window = Loaded(next) ? Loaded(next) : Get_Window(next);
    if (!window) return;
    const WindowId previous = _currentWindowId;
    // Nothing else happens then: popups stay open and the history stays as it is.
    if (next == previous) return window->ReEnter();

    FirebaseUtil::AddCrashlyticsCustomKey("CurWindow", NameOf(next));
    const auto item = std::ranges::find(_window_List, next, &ManagedWindowItem::windowId);
    // Moves the window to the end of the list: A, B, C becomes B, C, A when A is shown.
    std::rotate(item, item + 1, _window_List.end());  // first, so that nothing that the two load evicts it
    // A window that goes into the history may stay active unseen, so Leave is told. Going back
    // passes false, and the window is switched off.
    if (const Ref<CompGUIWindow> left = Loaded(previous)) left->Leave(isAddHistory);
    window->Arrive(next, isBack);

    // At Empty there is nothing left to go back to. Opening A from Empty adds nothing either, as
    // Add ignores Empty; B opened from A then adds A.
    if (next == WindowId::Empty)
        _history.Clear();
    else if (isAddHistory)
        _history.Add(previous);
    // Set only after Arrive, so that until then EvictFor still spares the window that was left.
    _currentWindowId = next;
    // From one window to another nothing is told; only the first opening and the last closing
    // count.
    if (previous == WindowId::Empty || next == WindowId::Empty) TellShown(IsShow());
    const Ref<JTouchInput> input = JTouchInput::Instance();
    IsShow() ? input->Add_DisallowRayInputLabel(kRayLabel) : input->Remove_DisallowRayInputLabel(kRayLabel);
}

void CompGUIWindowManager::TellShown(bool isShown) {
    OnShowStateChanged.RaiseGuarded(isShown);
    Show(ingameCover, isShown);
    (isShown ? OnShow : OnHide).RaiseGuarded();
}

// Loading

std::string CompGUIWindowManager::Get_WindowPrefabPath(WindowId id) {
    return "GUIWindow_" + std::string(NameOf(id)) + "_Prefab";
}

const CompGUIWindowManager::ManagedWindowItem* CompGUIWindowManager::GetManagedWindowItem(WindowId id) const {
    const auto found = std::ranges::find(_window_List, id, &ManagedWindowItem::windowId);
    return found != _window_List.end() ? &*found : nullptr;
}

Ref<CompGUIWindow> CompGUIWindowManager::Loaded(WindowId id) const {
    const ManagedWindowItem* item = GetManagedWindowItem(id);
    return item ? item->window : nullptr;
}

Ref<CompGUIWindow> CompGUIWindowManager::Get_Window(WindowId id, std::string resourcePath) {
    if (resourcePath.empty()) resourcePath = Get_WindowPrefabPath(id);
    const ManagedWindowItem* item = GetManagedWindowItem(id);
    // The shown window is given back whatever path is asked for, as unloading it here would skip
    // its Leave.
    if (item && item->window && (item->resourcePath == resourcePath || id == _currentWindowId)) return item->window;
    // Also drops an entry whose window no longer exists, so that an id is never listed twice.
    Unload(id);
    return LoadAndAdd_Window(id, resourcePath);
}

Ref<CompGUIWindow> CompGUIWindowManager::LoadAndAdd_Window(WindowId id, const std::string& resourcePath) {
    // Empty is a valid id with a template of its own, while Length only marks the end.
    if (id < WindowId::Empty || id >= WindowId::Length) return nullptr;
    const Ref<GameObject> object = JResources::Instance()->LoadIfThere(resourcePath, windowContainer);
    const Ref<CompGUIWindow> window = object ? object->GetComponent<CompGUIWindow>() : nullptr;
    if (!window) {
        Log::Error("[CompGUIWindowManager] " + resourcePath + " is no template of a window");
        JResources::Instance()->Unload(object);
        return nullptr;
    }
    // Stays hidden until Arrive switches it on.
    object->SetActive(false);
    // The Empty window gets no layout, HUD setter or listener for missed days.
    if (id != WindowId::Empty) window->Furnish();
    _window_List.push_back({id, window, resourcePath});
    EvictFor(id);
    return window;
}

void CompGUIWindowManager::EvictFor(WindowId added) {
    // With 3 preloaded windows and a limit of 10, 13 may stay, and the 14th pushes one out.
    if (std::ssize(_window_List) <= std::ssize(preloadWindowIds) + maxLoadedWindowCount) return;
    // The list runs from the longest unseen to the latest, so the first match is the one to go. It
    // may still be in the history; going back then loads it afresh, without its former state.
    const auto oldest = std::ranges::find_if(_window_List, [&](const ManagedWindowItem& item) {
        return item.windowId != added && item.windowId != _currentWindowId && !IsPreloaded(item.windowId);
    });
    if (oldest != _window_List.end()) Unload(oldest->windowId);
}

void CompGUIWindowManager::Unload(WindowId id) {
    // Must come before the entry is erased, since Loaded finds the window through it.
    if (const Ref<CompGUIWindow> window = Loaded(id)) JResources::Instance()->Unload(window->Object());
    std::erase_if(_window_List, [id](const ManagedWindowItem& item) { return item.windowId == id; });
}

bool CompGUIWindowManager::IsPreloaded(WindowId id) const { return std::ranges::count(preloadWindowIds, id) > 0; }

// For those who open windows

bool CompGUIWindowManager::Check_ContentUnlock(std::string_view contentId) {
    const auto& info = MyPlayerData().Get<SubPlayerData_GameInfo>();
    if (info.IsOpenContent(contentId)) return true;
    const int32_t stars = info.GetOpenEnablePoint(contentId);
    // Below one star there is no number to name, so the text without one is used.
    Toast(stars < 1 ? Text(StringId::Str_UI_Campaign_Star_Require_Temp)
                    : Text(StringId::Str_UI_Campaign_Star_Require, stars),
          ToastLook::Fail);
    return false;
}

Ref<GameObject> CompGUIWindowManager::PopGetReward(RewardWindow window) {
    return GetRewardCreate(std::move(window), ResourceManager::GetPrefabPath_GUIJPopWindowItem_GetReward());
}

Ref<GameObject> CompGUIWindowManager::GetRewardCreate(RewardWindow window, std::string_view prefabPath) {
    const Ref<GameObject> object = JResources::Instance()->LoadIfThere(prefabPath);
    const auto view = object ? object->GetComponent<CompGUIJPopWindowItem_Reward>() : nullptr;
    if (view) {
        view->mainAsset_List = std::move(window.rewards);
        // The texts are used here before the request below moves them away.
        view->SetTexts(window.title, window.description);
        view->Init();
    }
    JPopWindow::Request request{.title = std::move(window.title),
                                .message = std::move(window.description),
                                .confirmButtonText = Text(StringId::Str_Word_Confirm),
                                .onConfirm = window.onConfirm,
                                .lifeTime = window.lifeTime,
                                .customItem = view};
    if (!window.roomName.empty()) {
        // The second button takes over the usual text and callback, and the main one leads to the
        // room. With the room name "Shop", the main button says Shop and runs onRoom, while the
        // other says Confirm and runs onConfirm.
        request.subButtonText = std::exchange(request.confirmButtonText, std::move(window.roomName));
        request.onSub = std::exchange(request.onConfirm, window.onRoom);
        // Keeps the default on the plain confirmation, which now sits on the second button.
        request.defaultIsConfirmButton = false;
    }
    JPop::Instance()->PopWindow(std::move(request));
    return object;
}

Vector3 CompGUIWindowManager::GetViewPortToPosition(Vector3 viewPortPos) const {
    // One shared point is moved and then read, so each call shifts it for whoever else uses it. It
    // keeps its size.
    GameObject& point = *popGetBossReward->createPoint;
    point.SetLayout({.anchors{viewPortPos.x, viewPortPos.y, 0, 0}, .size = point.GetLayout().size});
    return point.Position();
}
