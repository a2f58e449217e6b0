/*
 * Chooses which plural form of a text goes with a number. PluralRule.For picks a rule by culture,
 * and each rule hands its count of forms and a choosing function to the base class.
 * LocalizationManager splits a text into its forms, compares their number with PluralForms and
 * uses the index to take one. The order of the forms in the tables therefore has to match the
 * indexes here.
 */
using System.Globalization;

namespace MAVRO.Content.Localization;

/// <summary>Which of several forms of a text fits a number.</summary>
public interface IPluralRule
{
    int PluralForms { get; }
    /// <summary>
    /// Counts from 0 and stays below PluralForms. The number must not be negative, as -1 % 10 is -1
    /// in C# and would miss the tests on last digits; GetPluralForm passes the absolute value.
    /// </summary>
    int GetPluralFormIndex(int number);
}

public abstract class PluralRule(int forms, Func<int, int> choose) : IPluralRule
{
    public int PluralForms => forms;

    public int GetPluralFormIndex(int number) => choose(number);

    internal static IPluralRule For(CultureInfo culture)
    {
        // Has to come before the switch: Brazilian and European Portuguese share one three-letter
        // code. The latter gets PluralRule_1, where 0 takes the second form instead of the first.
        if (culture.Name.Equals("pt-BR", StringComparison.OrdinalIgnoreCase)) return new PluralRule_2();
        return culture.ThreeLetterISOLanguageName switch
        {
            "jpn" or "kor" or "zho" or "tha" or "lao" or "tur" or "fas" => new PluralRule_0(),
            "fra" or "lin" => new PluralRule_2(),
            "lav" or "ltg" => new PluralRule_3(),
            "gla" => new PluralRule_4(),
            "ron" => new PluralRule_5(),
            "lit" => new PluralRule_6(),
            "rus" or "ukr" or "bel" => new PluralRule_7(),
            "slk" or "ces" => new PluralRule_8(),
            "pol" => new PluralRule_9(),
            "slv" or "wen" => new PluralRule_10(),
            "gle" => new PluralRule_11(),
            "ara" => new PluralRule_12(),
            "mlt" => new PluralRule_13(),
            "isl" or "mkd" => new PluralRule_15(),
            "bre" => new PluralRule_16(),
            "jiv" => new PluralRule_17(),
            "cym" => new PluralRule_18(),
            "hrv" or "bos" or "srp" => new PluralRule_19(),
            _ => new PluralRule_1(),
        };
    }

    /// <summary>Ends in 1, but not in 11.</summary>
    protected static bool IsOne(int n) => n % 10 == 1 && n % 100 != 11;

    /// <summary>Ends in 2 to 4, but not in 12 to 14.</summary>
    protected static bool IsFew(int n) => n % 10 is >= 2 and <= 4 && n % 100 is not (>= 12 and <= 14);
}

public sealed class PluralRule_0() : PluralRule(1, static _ => 0);
public sealed class PluralRule_1() : PluralRule(2, static n => n == 1 ? 0 : 1);
public sealed class PluralRule_2() : PluralRule(2, static n => n is 0 or 1 ? 0 : 1);
public sealed class PluralRule_3() : PluralRule(3, static n => n == 0 ? 0 : IsOne(n) ? 1 : 2);
/// <summary>
/// 11 and 12 are tested before the range that contains them. 3 to 10 and 13 to 19 give 2; 0 and 20
/// upwards give 3.
/// </summary>
public sealed class PluralRule_4() : PluralRule(4, static n => n is 1 or 11 ? 0 : n is 2 or 12 ? 1 : n is >= 3 and <= 19 ? 2 : 3);
/// <summary>
/// 0, 2 to 19 and 101 to 119 give 1; 20 and 100 give 2.
/// </summary>
public sealed class PluralRule_5() : PluralRule(3, static n => n == 1 ? 0 : n == 0 || n % 100 is >= 1 and <= 19 ? 1 : 2);
/// <summary>
/// 21 gives 0, 10 and 11 give 1, 22 gives 2.
/// </summary>
public sealed class PluralRule_6() : PluralRule(3, static n => IsOne(n) ? 0 : n % 10 == 0 || n % 100 is >= 11 and <= 19 ? 1 : 2);
public sealed class PluralRule_7() : PluralRule(3, static n => IsOne(n) ? 0 : IsFew(n) ? 1 : 2);
public sealed class PluralRule_8() : PluralRule(3, static n => n == 1 ? 0 : n is >= 2 and <= 4 ? 1 : 2);
/// <summary>
/// Only 1 itself gives 0, so 21 gives 2, while 22 gives 1.
/// </summary>
public sealed class PluralRule_9() : PluralRule(3, static n => n == 1 ? 0 : IsFew(n) ? 1 : 2);
/// <summary>
/// Looks at the last two digits: 101 gives 0, 102 gives 1, 0 and 5 give 3.
/// </summary>
public sealed class PluralRule_10() : PluralRule(4, static n => (n % 100) switch { 1 => 0, 2 => 1, 3 or 4 => 2, _ => 3 });
public sealed class PluralRule_11() : PluralRule(5, static n => n switch { 1 => 0, 2 => 1, >= 3 and <= 6 => 2, >= 7 and <= 10 => 3, _ => 4 });
/// <summary>
/// Zero has the last form, not the first. 103 gives 2 and 111 gives 3, but 100 to 102 give 4.
/// </summary>
public sealed class PluralRule_12() : PluralRule(6, static n => n switch
{
    0 => 5,
    1 => 0,
    2 => 1,
    _ => (n % 100) switch { >= 3 and <= 10 => 2, >= 11 and <= 99 => 3, _ => 4 }
});
/// <summary>
/// 1 is tested first, since the next range holds it too: 101 gives 1, 111 gives 2, 20 and 100 give
/// 3.
/// </summary>
public sealed class PluralRule_13() : PluralRule(4, static n => n == 1 ? 0 : n == 0 || n % 100 is >= 1 and <= 10 ? 1 : n % 100 is >= 11 and <= 19 ? 2 : 3);
public sealed class PluralRule_15() : PluralRule(2, static n => IsOne(n) ? 0 : 1);
/// <summary>
/// 21 gives 0, but 71 falls through to 4. A million gives 3; 0 is kept out of that case and gives
/// 4.
/// </summary>
public sealed class PluralRule_16() : PluralRule(5, static n =>
    n % 10 == 1 && n % 100 is not (11 or 71 or 91) ? 0
    : n % 10 == 2 && n % 100 is not (12 or 72 or 92) ? 1
    : n % 10 is 3 or 4 or 9 && n % 100 is not (13 or 14 or 19 or 73 or 74 or 79 or 93 or 94 or 99) ? 2
    : n != 0 && n % 1000000 == 0 ? 3 : 4);
public sealed class PluralRule_17() : PluralRule(2, static n => n == 0 ? 0 : 1);
public sealed class PluralRule_18() : PluralRule(6, static n => n switch { >= 0 and <= 3 => n, 6 => 4, _ => 5 });
public sealed class PluralRule_19() : PluralRule(3, static n => IsOne(n) ? 0 : IsFew(n) ? 1 : 2);
