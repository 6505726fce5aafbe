#include "engine/Component.h"

/// Does nothing, for templates that name it.
class CommentExample : public Component {
    FIELDS(CommentExample);
};

COMPONENT(CommentExample);
