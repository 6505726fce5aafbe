#include <ranges>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/data/player/actions/SubPlayerData_Action.h"
#include "client/ui/views/CompGUIView.h"
#include "engine/values/Unicode.h"
#include "engine/widgets/Button.h"

namespace {

/// What the player did in the last seven days, newest first, in pages that end by their lines or by their length.
class CompGUIViewActionLog : public CompGUIView {
    using Line = SubPlayerData_Action::ActionLogInfo;
    using Page = std::vector<const Line*>;
    static constexpr size_t LinePerPage = 100;

    void OnAwake() override {
        prevButton->onClick.Add(this, [this] { Turn(-1); });
        nextButton->onClick.Add(this, [this] { Turn(1); });
    }
    void Turn(int32_t by) {
        _currentPage = std::max(_currentPage + by, 1);
        Refresh();
    }

    void Refresh() override {
        const auto& lines = MyPlayerData().Get<SubPlayerData_Action>().actionLogInfo_List;
        if (lines.empty()) return;
        const std::vector<Page> pages = Paginate(lines);
        _currentPage = std::min(_currentPage, int32_t(pages.size()));
        logText->text = TextOf(pages[size_t(_currentPage) - 1]);
        pageText->text = FormatValue(_currentPage);
        if (maxPageText) maxPageText->text = FormatValue(pages.size() - (pages.back().empty() ? 1 : 0));
    }

    /// The line that fills a page stays on it, and its length counts for the next one too. The last page may be empty.
    std::vector<Page> Paginate(const std::vector<Line>& lines) const {
        const DateTime oldest = JTimer::Instance()->Get_UTCNow() - TimeSpan::FromDays(7);
        std::vector<Page> pages(1);
        size_t length = 0;
        for (const Line& line : lines | std::views::reverse) {
            if (line.utcTime < oldest) break;
            pages.back().push_back(&line);
            const size_t lineLength = Utf16Length(line.log);
            length += lineLength;
            if (pages.back().size() < LinePerPage && length <= size_t(lengthLimitCount)) continue;
            length = lineLength;
            pages.emplace_back();
        }
        return pages;
    }

    static std::string TextOf(const Page& page) {
        std::string text;
        for (const Line* line : page) {
            text +=
                SubPlayerData_Action::Get_ActionLogString(Tables(), *line, MyPlayerData().createdServerUtcOffsetMin);
            text += '\n';
        }
        return text;
    }

    Ref<Label> logText, pageText, maxPageText;
    Ref<Button> prevButton, nextButton;
    int32_t lengthLimitCount = 60000;  // characters
    int32_t _currentPage = 1;
    FIELDS(CompGUIViewActionLog, logText, prevButton, nextButton, pageText, maxPageText, lengthLimitCount);
};
COMPONENT(CompGUIViewActionLog);

}  // namespace
