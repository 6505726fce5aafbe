/*
 * Walks the template folders and gathers what can be built, folder by folder.
 */
#include "tests/support/AllTemplates.h"

#include "engine/content/Content.h"
#include "engine/templates/Templates.h"

std::vector<Ref<GameObject>> AllTemplates(const std::string& folder) {
    std::vector<Ref<GameObject>> all;
    for (const std::string& entry : Content::List(folder)) {
        // An entry without the ending is taken for a folder.
        if (!entry.ends_with(".txt")) {
            std::ranges::copy(AllTemplates(folder + '/' + entry), std::back_inserter(all));
            continue;
        }
        try {
            // Templates are asked for by bare name, without folder or ending.
            all.push_back(Templates::Original(entry.substr(0, entry.size() - 4)));
        } catch (const TemplateError&) {
        }
    }
    return all;
}
