#include "engine/formats/Rijndael.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>
#include <cstring>

#include <openssl/crypto.h>

namespace {

// A column of the state is one word, with its first row in the lowest byte.
static_assert(std::endian::native == std::endian::little);

constexpr uint8_t Row(uint32_t column, int row) { return uint8_t(column >> 8 * row); }

/// In the cipher's field of 256 elements.
constexpr uint8_t Multiply(uint8_t a, uint8_t b) {
    uint8_t product = 0;
    for (; b != 0; b >>= 1) {
        if (b & 1) product ^= a;
        a = uint8_t(a << 1 ^ (a & 0x80 ? 0x1b : 0));
    }
    return product;
}

using Box = std::array<uint8_t, 256>;

constexpr Box kBox = [] {
    Box box{0x63};
    // The powers of 3 are all other elements, and 0xf6 is the inverse of 3.
    uint8_t element = 1;
    uint8_t inverse = 1;
    do {
        box[element] = 0x63;
        for (int turn = 0; turn < 5; ++turn) box[element] ^= std::rotl(inverse, turn);
        element = Multiply(element, 3);
        inverse = Multiply(inverse, 0xf6);
    } while (element != 1);
    return box;
}();

constexpr Box kInverseBox = [] {
    Box inverse{};
    for (int byte = 0; byte < 256; ++byte) inverse[kBox[byte]] = uint8_t(byte);
    return inverse;
}();

/// What a byte in each row adds to its column in one round: substitution and mixing at once.
using RoundTable = std::array<std::array<uint32_t, 256>, 4>;

constexpr RoundTable MakeRoundTable(const Box& box, uint32_t mixing) {
    RoundTable table{};
    for (int byte = 0; byte < 256; ++byte) {
        uint32_t column = 0;
        for (int row = 0; row < 4; ++row) column |= uint32_t{Multiply(box[byte], Row(mixing, row))} << 8 * row;
        for (int row = 0; row < 4; ++row) table[row][byte] = std::rotl(column, 8 * row);
    }
    return table;
}

constexpr RoundTable kRound = MakeRoundTable(kBox, 0x03010102);
constexpr RoundTable kLastRound = MakeRoundTable(kBox, 1);
constexpr RoundTable kInverseRound = MakeRoundTable(kInverseBox, 0x0b0d090e);
constexpr RoundTable kLastInverseRound = MakeRoundTable(kInverseBox, 1);

uint32_t Mix(const RoundTable& table, uint32_t column) {
    return table[0][Row(column, 0)] ^ table[1][Row(column, 1)] ^ table[2][Row(column, 2)] ^ table[3][Row(column, 3)];
}

uint32_t Substitute(uint32_t column) { return Mix(kLastRound, column); }

/// The cipher with one key, in one direction.
template <int kColumns, bool kDecrypts> class BlockCipher {
public:
    using Block = std::array<uint32_t, kColumns>;

    explicit BlockCipher(std::string_view key) : _rounds(std::max(kColumns, int(key.size() / 4)) + 6) {
        ExpandKey(key);
        if (kDecrypts) InvertKeys();
    }
    ~BlockCipher() { OPENSSL_cleanse(_keys, sizeof _keys); }

    /// In place.
    void RunChained(std::string& blocks, std::string_view vector) const {
        Block previous = Load(vector.data());
        for (size_t at = 0; at < blocks.size(); at += sizeof(Block)) {
            const Block input = Load(&blocks[at]);
            const Block output = kDecrypts ? Xor(Run(input), previous) : Run(Xor(input, previous));
            previous = kDecrypts ? input : output;
            std::memcpy(&blocks[at], &output, sizeof output);
        }
    }

private:
    static constexpr int kMostRounds = 14;
    static constexpr std::array<int, 4> kShifts = kColumns == 8 ? std::array{0, 1, 3, 4} : std::array{0, 1, 2, 3};

    static Block Load(const char* bytes) {
        Block block;
        std::memcpy(&block, bytes, sizeof block);
        return block;
    }

    static Block Xor(Block block, const Block& other) {
        for (int column = 0; column < kColumns; ++column) block[column] ^= other[column];
        return block;
    }

    [[gnu::always_inline]] static Block Round(const Block& state, const RoundTable& table, const Block& key) {
        Block next = key;
#pragma unroll
        for (int column = 0; column < kColumns; ++column) {
#pragma unroll
            for (int row = 0; row < 4; ++row) {
                const int source = (column + (kDecrypts ? kColumns - kShifts[row] : kShifts[row])) % kColumns;
                next[column] ^= table[row][Row(state[source], row)];
            }
        }
        return next;
    }

    Block Run(const Block& input) const {
        Block state = Xor(input, _keys[0]);
        for (int round = 1; round < _rounds; ++round) {
            state = Round(state, kDecrypts ? kInverseRound : kRound, _keys[round]);
        }
        return Round(state, kDecrypts ? kLastInverseRound : kLastRound, _keys[_rounds]);
    }

    uint32_t& KeyWord(int index) { return _keys[index / kColumns][index % kColumns]; }

    void ExpandKey(std::string_view key) {
        const int keyWords = int(key.size() / 4);
        std::memcpy(_keys, key.data(), key.size());
        uint8_t constant = 1;
        for (int index = keyWords; index < (_rounds + 1) * kColumns; ++index) {
            uint32_t word = KeyWord(index - 1);
            if (index % keyWords == 0) {
                word = Substitute(std::rotr(word, 8)) ^ constant;
                constant = Multiply(constant, 2);
            } else if (keyWords > 6 && index % keyWords == 4) {
                word = Substitute(word);
            }
            KeyWord(index) = KeyWord(index - keyWords) ^ word;
        }
    }

    /// With the inner keys unmixed, decrypting takes the same steps as encrypting.
    void InvertKeys() {
        std::reverse(_keys, _keys + _rounds + 1);
        for (int round = 1; round < _rounds; ++round) {
            for (uint32_t& word : _keys[round]) word = Mix(kInverseRound, Substitute(word));
        }
    }

    int _rounds;
    Block _keys[kMostRounds + 1];
};

bool HaveKnownSizes(std::string_view key, std::string_view vector) {
    return (key.size() == 16 || key.size() == 24 || key.size() == 32) && (vector.size() == 16 || vector.size() == 32);
}

template <bool kDecrypts> void RunChained(std::string& blocks, std::string_view key, std::string_view vector) {
    if (vector.size() == 32) {
        BlockCipher<8, kDecrypts>(key).RunChained(blocks, vector);
    } else {
        BlockCipher<4, kDecrypts>(key).RunChained(blocks, vector);
    }
}

}  // namespace

std::optional<std::string> Rijndael::Encrypt(std::string blocks, std::string_view key, std::string_view vector) {
    if (!HaveKnownSizes(key, vector)) return std::nullopt;
    const size_t padding = vector.size() - blocks.size() % vector.size();
    blocks.append(padding, char(padding));
    RunChained<false>(blocks, key, vector);
    return blocks;
}

std::optional<std::string> Rijndael::Decrypt(std::string blocks, std::string_view key, std::string_view vector) {
    if (!HaveKnownSizes(key, vector) || blocks.empty() || blocks.size() % vector.size() != 0) return std::nullopt;
    RunChained<true>(blocks, key, vector);
    const size_t padding = uint8_t(blocks.back());
    if (padding == 0 || padding > vector.size()) return std::nullopt;
    if (blocks.find_first_not_of(blocks.back(), blocks.size() - padding) != std::string::npos) return std::nullopt;
    blocks.resize(blocks.size() - padding);
    return blocks;
}
