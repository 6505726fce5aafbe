#include "engine/formats/Html.h"

#include <algorithm>
#include <charconv>
#include <optional>

#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"

namespace {

constexpr size_t kLongestReference = 10;

/// Each name with its sign.
constexpr std::string_view kNamed =
    " apos' quot\" amp& lt< gt> nbsp\u00a0 iexcl¡ cent¢ pound£ curren¤ yen¥ brvbar¦ sect§ uml¨ copy© ordfª"
    " laquo« not¬ shy\u00ad reg® macr¯ deg° plusmn± sup2² sup3³ acute´ microµ para¶ middot· cedil¸ sup1¹"
    " ordmº raquo» frac14¼ frac12½ frac34¾ iquest¿ AgraveÀ AacuteÁ AcircÂ AtildeÃ AumlÄ AringÅ AEligÆ CcedilÇ"
    " EgraveÈ EacuteÉ EcircÊ EumlË IgraveÌ IacuteÍ IcircÎ IumlÏ ETHÐ NtildeÑ OgraveÒ OacuteÓ OcircÔ OtildeÕ"
    " OumlÖ times× OslashØ UgraveÙ UacuteÚ UcircÛ UumlÜ YacuteÝ THORNÞ szligß agraveà aacuteá acircâ atildeã"
    " aumlä aringå aeligæ ccedilç egraveè eacuteé ecircê eumlë igraveì iacuteí icircî iumlï ethð ntildeñ"
    " ograveò oacuteó ocircô otildeõ oumlö divide÷ oslashø ugraveù uacuteú ucircû uumlü yacuteý thornþ yumlÿ"
    " OEligŒ oeligœ ScaronŠ scaronš YumlŸ fnofƒ circˆ tilde˜ AlphaΑ BetaΒ GammaΓ DeltaΔ EpsilonΕ ZetaΖ EtaΗ"
    " ThetaΘ IotaΙ KappaΚ LambdaΛ MuΜ NuΝ XiΞ OmicronΟ PiΠ RhoΡ SigmaΣ TauΤ UpsilonΥ PhiΦ ChiΧ PsiΨ OmegaΩ"
    " alphaα betaβ gammaγ deltaδ epsilonε zetaζ etaη thetaθ iotaι kappaκ lambdaλ muμ nuν xiξ omicronο piπ"
    " rhoρ sigmafς sigmaσ tauτ upsilonυ phiφ chiχ psiψ omegaω thetasymϑ upsihϒ pivϖ ensp\u2002 emsp\u2003"
    " thinsp\u2009 zwnj\u200c zwj\u200d lrm\u200e rlm\u200f ndash– mdash— lsquo‘ rsquo’ sbquo‚ ldquo“ rdquo”"
    " bdquo„ dagger† Dagger‡ bull• hellip… permil‰ prime′ Prime″ lsaquo‹ rsaquo› oline‾ frasl⁄ euro€ imageℑ"
    " weierp℘ realℜ trade™ alefsymℵ larr← uarr↑ rarr→ darr↓ harr↔ crarr↵ lArr⇐ uArr⇑ rArr⇒ dArr⇓ hArr⇔"
    " forall∀ part∂ exist∃ empty∅ nabla∇ isin∈ notin∉ ni∋ prod∏ sum∑ minus− lowast∗ radic√ prop∝ infin∞ ang∠"
    " and∧ or∨ cap∩ cup∪ int∫ there4∴ sim∼ cong≅ asymp≈ ne≠ equiv≡ le≤ ge≥ sub⊂ sup⊃ nsub⊄ sube⊆ supe⊇ oplus⊕"
    " otimes⊗ perp⊥ sdot⋅ lceil⌈ rceil⌉ lfloor⌊ rfloor⌋ lang〈 rang〉 loz◊ spades♠ clubs♣ hearts♥ diams♦";

std::optional<std::string> SignOfName(std::string_view name) {
    const auto isOfNames = [](char letter) { return IsAsciiLetter(letter) || IsAsciiDigit(letter); };
    if (!std::ranges::all_of(name, isOfNames)) return std::nullopt;
    for (size_t at = kNamed.find(name); at != kNamed.npos; at = kNamed.find(name, at + 1)) {
        const std::string_view sign = kNamed.substr(at + name.size(), kNamed.find(' ', at) - at - name.size());
        if (kNamed[at - 1] == ' ' && !isOfNames(sign[0])) return std::string(sign);
    }
    return std::nullopt;
}

std::optional<std::string> SignOfNumber(std::string_view digits) {
    const bool isHexadecimal = digits.starts_with('x') || digits.starts_with('X');
    if (isHexadecimal) digits.remove_prefix(1);
    uint32_t code = 0;
    const char* const end = digits.data() + digits.size();
    const auto [stop, error] = std::from_chars(digits.data(), end, code, isHexadecimal ? 16 : 10);
    const bool isSurrogate = code >= 0xd800 && code < 0xe000;
    if (stop != end || error != std::errc() || code == 0 || isSurrogate || code > 0x10ffff) return std::nullopt;
    std::string sign;
    AppendCodePoint(sign, code);
    return sign;
}

/// Of what stands between "&" and ";".
std::optional<std::string> SignOf(std::string_view reference) {
    if (reference.empty() || reference.size() > kLongestReference) return std::nullopt;
    return reference.starts_with('#') ? SignOfNumber(reference.substr(1)) : SignOfName(reference);
}

}  // namespace

std::string DecodeHtml(std::string_view text) {
    std::string plain;
    while (true) {
        const size_t start = text.find('&'), end = text.find_first_of(";&", start == text.npos ? start : start + 1);
        if (end == text.npos) return plain.append(text);
        const auto sign = text[end] == ';' ? SignOf(text.substr(start + 1, end - start - 1)) : std::nullopt;
        const size_t taken = text[end] == ';' ? end + 1 : end;
        plain.append(sign ? text.substr(0, start) : text.substr(0, taken)).append(sign.value_or(""));
        text.remove_prefix(taken);
    }
}
