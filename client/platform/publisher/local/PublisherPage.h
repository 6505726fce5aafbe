#pragma once

#include "client/platform/publisher/local/PublisherScreen.h"

class Label;

/// A page of the publisher's site. It also opens for the site's addresses.
class PublisherPage : public PublisherScreen {
public:
    enum class Kind { News, Community, Support, Terms, Privacy, Odds, Review };

    static void Open(Kind kind, Answer onClose = {});

private:
    Ref<Label> titleText, bodyText;

    FIELDS(PublisherPage, titleText, bodyText);
};
