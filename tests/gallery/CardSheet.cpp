#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/ui/summon/CompGUIDragonSummon.h"
#include "tests/gallery/Samples.h"

namespace {

/// The playing cards of dragons in each of their states, as the summon deals them, as wishes, and on a ticket.
class CardSheet : public Component {
public:
    void OnStart() override {
        const std::vector great = GreatLines();
        for (size_t i = 0; i < card.size(); ++i) {
            DataEvolutionSet& line = *great.at(5 * i);
            if (i < std::size(kLives)) kLives[i].Begin(line);
            card[i]->SetUI(NumberOf(line), NameOf(line.RarityId()), {.isGet = i == 3, .percent = 5 * int32_t(i + 1)});
            card[i]->OnClickMultiple(i < 3 ? int32_t(i) + 2 : 1);
        }
        card[5]->SetLit(true);
        card[6]->SetLit(false);
        card[7]->ShowTaken();
        card[8]->TurnToBack();
        for (size_t i = 0; i < wish.size(); ++i)
            wish[i]->SetUI(NumberOf(*great[i + 1]), NameOf(great[i + 1]->RarityId()), i == 0, {});
        ticket->Set(NumberOf(*great[4]), NameOf(great[4]->RarityId()), {});
    }

private:
    struct Life {
        bool isHave;
        int32_t evolution, awaken, count;

        void Begin(DataEvolutionSet& line) const {
            line.isHave = isHave;
            line.evolution = evolution;
            line.count = count;
            for (line.awaken = 0; line.awaken < awaken && !line.IsMaxAwaken();) ++line.awaken;
        }
    };
    /// New, ready for a star, ready to awaken, fully awakened, and with nothing to do.
    static constexpr Life kLives[] = {
        {false, 1, 0, 0}, {true, 2, 0, 40}, {true, 7, 1, 90}, {true, 7, 99, 3}, {true, 3, 0, 1}};

    static int32_t NumberOf(const DataEvolutionSet& line) { return int32_t(line.SubTableItem().evolutionSetNum); }

    std::vector<Ref<CompGUIDragonSummon>> card, wish;
    Ref<CompGUIDragonCardSelectTicket> ticket;

    FIELDS(CardSheet, card, wish, ticket);
};
COMPONENT(CardSheet);

}  // namespace
