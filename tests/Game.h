#pragma once

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/data/player/PlayerData.h"
#include "client/net/ContentsPacketUtil.h"
#include "engine/formats/Json.h"
#include "tests/RichPlayer.h"
#include "tests/support/Tables.h"
#include "tests/support/TestDevice.h"
#include "tests/support/WorldTest.h"

/// "2025-01-15 07:59:59"
DateTime Utc(std::string_view text);
/// The server has just said so.
void ServerTime(std::string_view utc);

/// The client on a telephone, in the game's words. Nothing of it runs until a test says how far it shall be.
class GameTest : public WorldTest {
protected:
    ~GameTest() override;

    /// The kernel with all its services and the start-up tables. The title's scene is an empty one.
    void StartServices();
    /// As the program does, up to the first frame of the title.
    void StartClient();
    /// Up to the first frame of the title again.
    void Reset();

    /// These texts in place of their tables, beside the built-in ones.
    static void UseTables(TextsLoader::Texts texts);

    /// In place of the game's own template of that name, wherever that lies.
    static void PutTemplate(const std::string& name, std::string text);

    /// A player of whom nothing is known yet.
    static void LogIn();

    /// Lines for the script door; answers what they print.
    std::string Do(std::string_view script);
    static bool IsShown(std::string_view path);
    /// On the sheet that the store shows before it sells.
    void AgreeToPay();
    /// Leaves NAME.png below build/pictures, for people to look at. What they would call a fault fails the test.
    void SavePicture(const std::string& name);
    /// SavePicture on a wide and on a high screen, too: NAME-wide and NAME-high.
    void SavePictures(const std::string& name);

    TestDevice device;
};

enum RealTables { kRealTables };

/// A player who has just logged in, and of whom nothing is known yet. Where the kernel's services don't run, he brings
/// a World with a JTimer, whose clock stands at 2025-01-15 12:00 UTC.
class TestPlayer {
public:
    /// With these texts as his only tables.
    explicit TestPlayer(TextsLoader::Texts texts = {}, PlayerIdentity identity = {.uid = 1});
    explicit TestPlayer(RealTables, PlayerIdentity identity = {.uid = 1});
    ~TestPlayer();

    PlayerData& operator*() const { return *_data; }
    PlayerData* operator->() const { return _data.get(); }
    template <class Store> Store& Get() const { return _data->Get<Store>(); }

    /// One frame of the World that he has brought.
    void Step() { _world.value().Step(0.02); }

    /// The server answers a request with this JSON. Include the header of the command's records.
    /// Without a `serverTime` the clock stays as it is.
    template <PacketEnum kPacket>
    void Receives(std::string_view json, const typename RecordsOf<kPacket>::Request& request = {}) const {
        typename RecordsOf<kPacket>::Answer answer;
        ASSERT_TRUE(FromJson(json, answer)) << json;
        ContentsPacketUtil::Apply<kPacket>(_data.get(), request, answer);
    }

private:
    void LogIn(PlayerIdentity identity, std::shared_ptr<const Table> table);

    std::optional<World> _world;
    std::shared_ptr<PlayerData> _data;
};

/// Counts an event as long as it lives, and keeps what it has carried.
template <class... Args> class Heard : public Tracked {
public:
    explicit Heard(const Event<Args...>& event) {
        event.Add(this, [this](Args... args) {
            ++times;
            carried.push_back({args...});
        });
    }
    Heard(const Heard&) = delete;

    using Values = std::tuple<std::remove_cvref_t<Args>...>;
    /// The value itself where there is only one.
    using Carried = std::tuple_element_t<sizeof...(Args) == 1, std::tuple<Values, std::remove_cvref_t<Args>...>>;

    int times = 0;
    std::vector<Carried> carried;
};
