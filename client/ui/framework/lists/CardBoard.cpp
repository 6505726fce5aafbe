#include "client/ui/framework/lists/CardBoard.h"

#include "engine/objects/GameObject.h"
#include "engine/widgets/Stack.h"

void SetCards(Stack& board, int32_t columns, Vector2 size) {
    board.columns = columns;
    for (const auto& card : board.Object().OwnedChildren()) {
        Layout layout = card->GetLayout();
        layout.size = size;
        card->SetLayout(layout);
    }
}
