// The forms in which the chat's history may come, and the languages of countries.

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Text.h"
#include "client/ui/chat/ChatController.h"
#include "engine/formats/Json.h"
#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"

namespace {

constexpr int32_t kMostWrappings = 4;

/// Also without signs that have no width.
std::string_view Unpadded(std::string_view text) {
    constexpr std::string_view kUnseen[] = {"\ufeff", "\u200b", "\u200c", "\u200d"};
    // Repeats until a round removes nothing, since trimming can lay bare another unseen sign and
    // the reverse. For a space, a zero-width space, a space and "{", the first round takes the
    // first two, the second the last space, and the third finds no change.
    for (size_t before = text.npos; before != text.size();) {
        before = text.size();
        text = Trim(text);
        for (const std::string_view sign : kUnseen) {
            if (text.starts_with(sign)) text.remove_prefix(sign.size());
            if (text.ends_with(sign)) text.remove_suffix(sign.size());
        }
    }
    return text;
}

// The size test matters for a lone quote, which would otherwise be both the opening and the
// closing one.
bool IsWrapped(std::string_view text) { return text.size() > 1 && text.starts_with('"') && text.ends_with('"'); }

/// A country's codes with two and three letters, and the language that most people there speak.
struct Country {
    std::string_view two, three, language;
};

std::optional<Country> FindCountry(std::string_view code) {
    // Each entry is two letters, three letters, the language and a space: "KRKORko " reads as KR,
    // KOR and ko. An entry of another length would shift all that follow it, and the last one
    // needs its space, too.
    constexpr size_t kLength = 8;
    constexpr std::string_view kCountries =
        "ADANDca AEAREar AFAFGfa AGATGen AIAIAen ALALBsq AMARMhy AOAGOpt ARARGes ASASMsm ATAUTde AUAUSen "
        "AWABWnl AXALAsv AZAZEaz BABIHbs BBBRBen BDBGDbn BEBELnl BFBFAfr BGBGRbg BHBHRar BIBDIrn BJBENfr "
        "BLBLMfr BMBMUen BNBRNms BOBOLes BRBRApt BSBHSen BTBTNdz BWBWAen BYBLRbe BZBLZen CACANen CCCCKen "
        "CDCODsw CFCAFfr CGCOGfr CHCHEde CICIVfr CKCOKen CLCHLes CMCMRfr CNCHNzh COCOLes CRCRIes CUCUBes "
        "CVCPVpt CXCXRen CYCYPel CZCZEcs DEDEUde DGDGAen DJDJIaa DKDNKda DMDMAen DODOMes DZDZAar EAXEAes "
        "ECECUes EEESTet EGEGYar EHESHar ERERIti ESESPes ETETHam FIFINfi FJFJIen FKFLKen FMFSMen FOFROfo "
        "FRFRAfr GAGABfr GBGBRen GDGRDen GEGEOka GFGUFfr GGGGYen GHGHAak GIGIBen GLGRLkl GMGMBen GNGINfr "
        "GPGLPfr GQGNQes GRGRCel GTGTMes GUGUMen GWGNBpt GYGUYen HKHKGzh HNHNDes HRHRVhr HTHTIht HUHUNhu "
        "ICXICes IDIDNid IEIRLen ILISRhe IMIMNen ININDhi IOIOTen IQIRQar IRIRNfa ISISLis ITITAit JEJEYen "
        "JMJAMen JOJORar JPJPNja KEKENsw KGKGZky KHKHMkm KIKIRen KMCOMar KNKNAen KPPRKko KRKORko KWKWTar "
        "KYCYMen KZKAZru LALAOlo LBLBNar LCLCAen LILIEde LKLKAsi LRLBRen LSLSOst LTLTUlt LULUXfr LVLVAlv "
        "LYLBYar MAMARar MCMCOfr MDMDAro MEMNEsr MFMAFfr MGMDGmg MHMHLen MKMKDmk MLMLIbm MMMMRmy MNMNGmn "
        "MOMACzh MPMNPen MQMTQfr MRMRTar MSMSRen MTMLTmt MVMDVdv MWMWIen MXMEXes MYMYSms MZMOZpt NANAMaf "
        "NCNCLfr NENERha NFNFKen NGNGAen NINICes NLNLDnl NONORnb NPNPLne NRNRUen NUNIUen NZNZLen OMOMNar "
        "PAPANes PEPERes PFPYFfr PKPAKur PLPOLpl PMSPMfr PNPCNen PRPRIes PSPSEar PTPRTpt PYPRYgn QAQATar "
        "REREUfr ROROUro RSSRBsr RURUSru RWRWArw SASAUar SBSLBen SCSYCfr SDSDNar SESWEsv SGSGPen SHSHNen "
        "SISVNsl SJSJMnb SKSVKsk SLSLEen SMSMRit SNSENfr SOSOMso SRSURnl SSSSDen STSTPpt SVSLVes SXSXMen "
        "SYSYRar SZSWZen TCTCAen TDTCDfr TFATFfr TGTGOfr THTHAth TJTJKtg TLTLSpt TMTKMtk TNTUNar TOTONto "
        "TRTURtr TTTTOen TWTWNzh TZTZAsw UAUKRuk UGUGAsw UMUMIen USUSAen UYURYes UZUZBuz VAVATit VCVCTen "
        "VEVENes VGVGBen VIVIRen VNVNMvi VUVUTbi WFWLFfr WSWSMsm XKXKKsq YEYEMar YTMYTfr ZAZAFen ZMZMBen "
        "ZWZWEsn ";
    for (size_t at = 0; at < kCountries.size(); at += kLength) {
        // These views point into the string literal, which lives as long as the program, so the
        // result may be returned and kept.
        const Country country{kCountries.substr(at, 2), kCountries.substr(at + 2, 3), kCountries.substr(at + 5, 2)};
        // Compares by case, so callers must pass capitals, as ToIso2Country does.
        if (code == country.two || code == country.three) return country;
    }
    return std::nullopt;
}

/// What the players of a country write in, where that is not its first language.
std::string_view ChosenLanguage(std::string_view country) {
    constexpr std::pair<std::string_view, std::string_view> kOverrideLang[] = {
        {"BE", "nl"}, {"CH", "de"}, {"CA", "en"}, {"IN", "hi"}, {"SG", "en"}, {"ZA", "en"}};
    for (const auto& [code, language] : kOverrideLang) {
        if (code == country) return language;
    }
    return {};
}

}  // namespace

// Takes off one wrapping at most: "{\"ts\":5}" in quotes becomes {"ts":5}, while a text wrapped
// twice gives an empty result. Only the first brace is tested here; ReadHistory finds out whether
// the object can be read.
std::string ChatController::NormalizeJsonObjectString(std::string_view entry) {
    std::string text(Unpadded(entry));
    if (IsWrapped(text)) {
        std::string unwrapped;
        if (!FromJson(text, unwrapped)) return {};
        text = Unpadded(unwrapped);
    }
    return text.starts_with('{') ? text : "";
}

bool ChatController::TryToChatMessage(std::string_view entry, ChatMessage& message) {
    std::string text(Unpadded(entry));
    for (int32_t pass = 0; pass < kMostWrappings; ++pass) {
        // The first look that meets a brace decides, and a failed parse is not tried again. A text
        // wrapped twice is unwrapped in the first two passes and read in the third.
        if (text.starts_with('{')) return bool(FromJson(text, message));
        std::string unwrapped;
        if (!IsWrapped(text) || !FromJson(text, unwrapped)) return false;
        // unwrapped is a string of its own because the view from Unpadded points into it while
        // text is overwritten.
        text = Unpadded(unwrapped);
    }
    return false;
}

std::string ChatController::ToIso2Country(std::string_view code) {
    const std::string upper = ToUpper(Trim(code));
    // Two letters are only put in capitals and not looked up, so "xx" gives "XX". "kor" is looked
    // up and gives "KR", and one letter gives an empty text.
    if (upper.size() == 2) return upper;
    const std::optional<Country> country = upper.size() == 3 ? FindCountry(upper) : std::nullopt;
    return country ? std::string(country->two) : "";
}

std::string ChatController::LanguageCodeFromCountry(std::string_view countryCode, std::string_view fallback) {
    const std::string code = ToIso2Country(countryCode);
    // Asked before the table, so an entry there wins. A country that neither list knows, or an
    // empty code, ends in the fallback.
    if (const std::string_view chosen = ChosenLanguage(code); !chosen.empty()) return std::string(chosen);
    const std::optional<Country> country = code.empty() ? std::nullopt : FindCountry(code);
    return std::string(country ? country->language : fallback);
}

std::string ChatController::LocaleTagFromCountry(std::string_view countryCode, std::string_view fallback) {
    const std::string code = ToIso2Country(countryCode), language = LanguageCodeFromCountry(countryCode, fallback);
    // "kor" gives "ko-KR". An unknown "xx" with the fallback "en" gives "en-XX", and without a
    // usable code the language stands alone.
    return code.empty() ? language : language + "-" + code;
}

std::string ChatController::FormatHHMMFromUnixMs(int64_t endUnixMsUtc) {
    // Measured by the clock that FaultOf uses for a block, so that both agree on the time left. An
    // end already past counts as zero.
    const TimeSpan left =
        std::max(DateTime::FromUnixMilliseconds(endUnixMsUtc) - JTimer::Instance()->Get_UTCNow(), TimeSpan());
    return HoursAndMinutes(left);
}
