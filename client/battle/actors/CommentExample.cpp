#include "engine/Component.h"

/// Does nothing. Only templates name it.
class CommentExample : public Component {
    FIELDS(CommentExample);
};

COMPONENT(CommentExample);
