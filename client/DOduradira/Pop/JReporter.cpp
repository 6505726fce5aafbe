#include "client/DOduradira/Pop/JReporter.h"

#include "engine/widgets/Label.h"

COMPONENT(JReporter);

void JReporter::Add(const std::string& error) {
    logText->text = logText->text.empty() ? error : error + "\n\n" + logText->text;
}
