#pragma once

#include "engine/objects/GameObject.h"

/// Says "ClanPop.txt:2: " and what to write instead.
class TemplateError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// Builds a text in the language of LANGUAGE.md; the mere name of a class or of a template is a text, too. All fields
/// are set before the first OnAwake. A wrong text throws TemplateError and leaves nothing behind.
Ref<GameObject> BuildObject(std::string_view templateText, Ref<GameObject> parent = {});

/// The texts NAME.txt in the content's folder "templates", or in any folder below that.
struct Templates {
    static bool Has(std::string_view name);
    /// What `@Name` means: hidden, in no scene and never awake, to be copied by Instantiate. It lives until the World
    /// ends or it is dropped. Throws TemplateError for a text that is missing or wrong.
    static Ref<GameObject> Original(std::string_view name);
    /// Destroys the originals that were made before the content last changed, once nobody copies them any more.
    static void DropOutdated();
};
