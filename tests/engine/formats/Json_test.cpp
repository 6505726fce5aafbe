/*
 * Reads JSON into plain structs and writes it back, mostly comparing whole texts, so that order,
 * number format and escapes are checked together. The structs list their members with FIELDS, and
 * Read is the shortcut for texts that must be read without an error. Texts that must fail go to
 * FromJson directly, whose result carries the error and the path to it. The last tests turn to
 * JsonTree, which holds JSON without a struct and answers a fallback instead of an error.
 */
#include "engine/formats/Json.h"

#include <cmath>

#include <gmock/gmock.h>

#include "engine/formats/JsonTree.h"
#include "engine/values/BigInt.h"
#include "engine/values/DateTime.h"

namespace {

using testing::ElementsAre;

// Written as its number by ToJson and as its name by JsonTree; reading takes either.
enum class Grade : uint8_t { Common, Rare, Epic };
NAMES(Grade, Common, Rare, Epic);

struct Pet {
    int level = 1;
    std::string name = "egg";
    FIELDS(Pet, level, name);
};

struct Answer {
    bool ok = false;
    int64_t uid = 0;
    BigInt gold;
    float speed = 0;
    double rate = 0;
    Grade grade = Grade::Common;
    std::string note;
    std::vector<Pet> pets;
    OrderedMap<int, std::vector<double>> stats;
    std::optional<Pet> leader;
    std::array<uint8_t, 2> pair{};
    FIELDS(Answer, ok, uid, gold, speed, rate, grade, note, pets, stats, leader, pair);
};

// The value is taken by copy and filled, so a caller can pass one that already has contents and
// see what reading leaves of them.
template <class T> T Read(std::string_view text, T value = {}) {
    EXPECT_EQ(FromJson(text, value).error, "") << text;
    return value;
}

TEST(Json, WritesEveryKindAsItWasRead) {
    // The limits matter here: uid is the smallest int64_t, gold has more digits than any built-in
    // integer, and speed must come back as 0.1 although a float only comes near it. The keys 7 and
    // -2 stay in the order they were read.
    const std::string text =
        R"({"ok":true,"uid":-9223372036854775808,"gold":123456789012345678901234567890,"speed":0.1,"rate":1e+300,)"
        R"("grade":2,"note":"용 \"\\\n\u0000\u001f","pets":[{"level":3,"name":""}],"stats":{"7":[0.5],"-2":[]},)"
        R"("leader":null,"pair":[1,255]})";
    EXPECT_EQ(ToJson(Read<Answer>(text)), text);
}

TEST(Json, WritesWhatJsonHasNoFormForAsText) {
    const std::string text = R"(["NaN","Infinity","-Infinity"])";
    EXPECT_EQ(ToJson(std::vector<float>{NAN, INFINITY, -INFINITY}), text);
    EXPECT_EQ(ToJson(Read<std::vector<double>>(text)), text);
    // Only the start is compared, which leaves open what is written after the seconds.
    EXPECT_THAT(ToJson(Read<DateTime>(R"("2024-03-01T20:30:00")")), testing::StartsWith(R"("2024-03-01T20:30:00)"));
    // The byte ec opens a sequence of three in UTF-8; the two that should follow are cut off, so
    // U+FFFD takes its place.
    EXPECT_EQ(ToJson(std::string("cut \xec")), "\"cut \uFFFD\"");
}

TEST(Json, MatchesKeysInAnyCaseAndPassesOverOthers) {
    // "levels" is not "level", and the level of 9 lies inside the unknown "x", so the field keeps
    // its default of 1.
    EXPECT_EQ(ToJson(Read<Pet>(R"({"x":[{"level":9}],"NAME":"a","levels":5})")), R"({"level":1,"name":"a"})");
    // The escape stands for "v": keys are unescaped before they are compared.
    EXPECT_EQ(Read<Pet>(R"({"le\u0076el":4})").level, 4);
}

struct Twins {
    int id = 0;
    int ID = 0;
    FIELDS(Twins, id, ID);
};

TEST(Json, KeepsFieldsApartThatDifferOnlyInCase) {
    // An exact match goes before one that ignores case, or both values would land in the same
    // field.
    EXPECT_EQ(ToJson(Read<Twins>(R"({"ID":2,"id":1})")), R"({"id":1,"ID":2})");
    EXPECT_EQ(ToJson(Read<Twins>(R"({"I\u0044":2})")), R"({"id":0,"ID":2})");
}

TEST(Json, TakesNumbersAndTextsForEachOther) {
    // A number read into a text keeps its digits as written, "1.50". An int takes 3.0 and 1e2
    // because they are whole, and 1e-60, too small for a float, is no error.
    const auto answer = Read<Answer>(R"({"uid":"12","gold":"99999999999999999999","note":1.50 ,"grade":"Rare",
                                         "speed":1e-60,"pets":[{"level":3.0},{"level":1e2}]})");
    EXPECT_EQ(answer.uid, 12);
    EXPECT_EQ(answer.gold.ToString(), "99999999999999999999");
    EXPECT_EQ(answer.note, "1.50");
    EXPECT_EQ(answer.grade, Grade::Rare);
    EXPECT_EQ(ToJson(answer.pets), R"([{"level":3,"name":"egg"},{"level":100,"name":"egg"}])");
}

TEST(Json, ReplacesWhatWasThereAndEmptiesItForNull) {
    const Answer full{.note = "a", .pets = {{5, "a"}, {6, "b"}}, .stats = {{1, {}}}, .leader = Pet{7, "c"}};
    EXPECT_EQ(ToJson(Read(R"({"note":null,"pets":null,"stats":null,"leader":null})", full)), ToJson(Answer()));
    // The note is absent here and so keeps its "a". The list is replaced, not added to, and its
    // new item and the leader start from a fresh Pet, not from the old values.
    EXPECT_EQ(ToJson(Read(R"({"pets":[{}],"stats":{},"leader":{}})", full)),
              ToJson(Answer{.note = "a", .pets = {Pet()}, .leader = Pet()}));
}

TEST(Json, SucceedsWithNoRecordForAnEmptyText) {
    for (const char* text : {"", " \n", "null", "\uFEFF"}) {
        auto pet = std::make_unique<Pet>();
        const ReadResult read = FromJson(text, pet);
        EXPECT_TRUE(read && read.isEmpty && !pet) << text;
    }
    Pet pet;
    EXPECT_FALSE(FromJson("{}", pet).isEmpty);
}

// Hides the level of Pet with its own, so two fields share one name across base and derived.
struct Dragon : Pet {
    int level = 0;
    std::string detail;
    Pet parent;

    // Starts a second read while the outer one may still be under way; the detail is itself JSON
    // inside a text.
    void OnRead() { parent = Read<Pet>(detail); }
    FIELDS(Dragon, level, detail);
};

TEST(Json, FillsTheDerivedOfTwoFieldsWithOneName) {
    const auto dragon = Read<Dragon>(R"({"level":8})");
    EXPECT_EQ(dragon.Pet::level, 1);
    // The fields of the base come first, without the hidden level, which keeps its default.
    EXPECT_EQ(ToJson(dragon), R"({"name":"egg","level":8,"detail":""})");
}

TEST(Json, CallsOnReadWhichMayReadJsonItself) {
    // The second item shows that the read inside OnRead leaves the outer one undisturbed.
    const auto dragons = Read<std::vector<Dragon>>(R"([{"detail":"{\"level\":5}"},{"name":"second"}])");
    EXPECT_EQ(dragons.at(0).parent.level, 5);
    EXPECT_EQ(dragons.at(1).name, "second");
}

TEST(Json, SaysWhereAValueDoesNotFit) {
    // The numbers lie just past the limits: 2147483648 is one more than an int holds,
    // 9223372036854775808 one more than an int64_t. Positions in a path count from 0, so pair[2]
    // is the third item for an array of two.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"pets":[{},{"level":2147483648}]})", "pets[1].level: expected int"},
        {R"({"pets":[{"level":1.5}]})", "pets[0].level: expected int"},
        {R"({"uid":9223372036854775808})", "uid: expected long"},
        {R"({"ok":null})", "ok: expected bool"},
        {R"({"speed":1e39})", "speed: expected float"},
        {R"({"note":{}})", "note: expected a text"},
        {R"({"stats":{"x":[]}})", "stats.x: expected a key of int"},
        {R"({"stats":{"1":2}})", "stats.1: expected a list"},
        {R"({"pair":[1,2,3]})", "pair[2]: too many items"},
        {"[]", "expected an object"},
    };
    for (const auto& [text, error] : cases) {
        Answer answer;
        EXPECT_EQ(FromJson(text, answer).error, error);
    }
}

TEST(Json, RefusesDamageAlsoWhereNobodyLooks) {
    std::vector<std::string> texts = {"{", "{}}", "{},{}", "{} {}", "{}] [", "{}]", "<html>", R"({"a":1,})", "{1:2}"};
    for (const char* value : {"01", "1.", "-", "1e", "1x", "1 2", "tru", "nul", "nulll", "[1,]", "[1}", "NaN", "",
                              R"("\q")", "\"\xff\"", R"({"a"})"}) {
        // Under "unknown" no field takes the value, yet it has to be checked as strictly as under
        // the keys that belong to fields.
        for (const char* key : {"unknown", "uid", "rate", "note"}) {
            texts.push_back(std::string("{\"") + key + "\":" + value + "}");
        }
    }
    // Each bracket is closed, so the depth of 100,000 is the only reason to refuse it; a reader
    // that recursed without a limit could run out of stack.
    texts.push_back(R"({"a":)" + std::string(100'000, '[') + std::string(100'000, ']') + "}");
    for (const std::string& text : texts) {
        Answer answer;
        JsonTree tree;
        EXPECT_FALSE(FromJson(text, answer)) << text.substr(0, 40);
        EXPECT_FALSE(FromJson(text, tree)) << text.substr(0, 40);
    }
}

TEST(JsonTree, BuildsExactText) {
    JsonTree call = JsonTree::Object({{"method", "signIn"}, {"grade", Grade::Epic}, {"none", nullptr}});
    // Setting "method" again replaces its value but keeps its place at the front. Add turns an
    // empty tree into a list.
    call.Set("ids", std::vector<int64_t>{1, 2}).Set("texts", JsonTree().Add("1")).Set("method", true);
    call.Set("pet", JsonTree::From(Pet())).Set("more", JsonTree::List({0.1f, JsonTree::Object(), JsonTree::List()}));
    EXPECT_EQ(call.ToString(), R"({"method":true,"grade":"Epic","none":null,"ids":[1,2],"texts":["1"],)"
                               R"("pet":{"level":1,"name":"egg"},"more":[0.1,{},[]]})");
    EXPECT_EQ(JsonTree::Parse(call.ToString()), call);
}

TEST(JsonTree, AnswersTheFallbackForWhatIsMissingOrOfAnotherKind) {
    const JsonTree tree = JsonTree::Parse(R"({"a":[-3.9,9007199254740993,"Rare",false,1e30],"b":null})");
    const JsonTree& a = tree["a"];
    // -3.9 is cut towards zero. 7 comes back for a number too large for an int, for a text, and
    // for a key looked up in an item that does not exist.
    EXPECT_THAT((std::array{a[0].AsInt(7), a[1].AsInt(7), a[2].AsInt(7), a[4].AsInt(7), a[9]["x"].AsInt(7)}),
                ElementsAre(-3, 7, 7, 7, 7));
    // This is 2^53 + 1, which a double cannot hold, so the number must not pass through one.
    EXPECT_EQ(a[1].AsInt64(), 9007199254740993);
    EXPECT_EQ(a[0].AsText("none"), "none");
    EXPECT_EQ(a[2].AsEnum(Grade::Common), Grade::Rare);
    EXPECT_FALSE(a[3].AsFlag(true));
    // A key whose value is null is still there.
    EXPECT_TRUE(tree.Has("b") && !tree.Has("c"));
    EXPECT_THAT((std::array{a[2].ToString(), a[2].Flattened(), a[3].Flattened(), a[4].Flattened()}),
                ElementsAre("\"Rare\"", "Rare", "False", "1e30"));
    EXPECT_TRUE(JsonTree::Parse(R"({"a":1,)").IsNull());
}

}  // namespace
