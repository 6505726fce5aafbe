#pragma once

#include "client/data/player/goods/AssetCountable.h"
#include "client/ui/views/CompGUIView.h"

/// Keeps an asset of this kind. With none, or one of another kind, it stays as it was drawn last.
template <class Kind> class AssetView : public CompGUIView, public ISet<SharedAsset> {
public:
    void Set(SharedAsset asset) override {
        _asset = std::dynamic_pointer_cast<const Kind>(std::move(asset));
        Refresh();
    }
    void Refresh() override {
        if (_asset) Draw(*_asset);
    }

private:
    virtual void Draw(const Kind& asset) = 0;

    std::shared_ptr<const Kind> _asset;
};

/// A count in words, which follows the listener only when its template asks for that. It passes over a null.
class CompGUIViewCountText : public AssetView<AssetCountable>, public IDataEventAssetCountable_CountChanged {
    void Set(SharedAsset asset) override {
        if (asset) AssetView::Set(std::move(asset));
    }
    void OnAssetCountableChanged(SharedCountable) override {
        if (receiveEvent) Refresh();
    }

    bool receiveEvent = false;
    FIELDS(CompGUIViewCountText, receiveEvent);
};
