/*
 * Sends texts through JsonApi to a DOM and back, and checks what the reader forgives, where it
 * gives up, and which values the writer refuses. JsonApi keeps the outcome of the last decode in
 * static members, so success, error index and snippet must be read before another text is decoded.
 * The tests also pin down how the getters of JsonDict and JsonList convert stored values and when
 * they use the caller's fallback. Culture switches the thread to other number rules while a text
 * is read and written.
 */
using System.Globalization;
using System.Text;
using MAVRO.Base.Json;

namespace MAVRO.Game.Tests.Base.Json;

public class JsonTextTests
{
    /// <summary>
    /// Surplus commas, a missing comma and anything after the first complete value are skipped.
    /// Keys that differ only in case are one entry: the first spelling stays and the last value
    /// wins, so "a":1 and "A":2 give "a":2. A hex number that fits in 32 bits is read as a signed
    /// int, hence 0xFFFFFFFF is -1, while 0x100000000 goes on as 4294967296.
    /// </summary>
    [Theory]
    [InlineData("""{"b":[1,2.5,"x"],"a":null}""", """{"b":[1,2.5,"x"],"a":null}""")]
    [InlineData(" [1,,2,] tail", "[1,2]")]
    [InlineData("[,]", "[]")]
    [InlineData("{,}", "{}")]
    [InlineData("""{"a":1 "b":2}""", """{"a":1,"b":2}""")]
    [InlineData("""{"a":1,"A":2}""", """{"a":2}""")]
    [InlineData("nullx", "null")]
    [InlineData("""[{"ab":1,"c":2},{"ab":3,"cd":4},{"abc":5},{"a\"":6},{"a":7,"":8}]""", """[{"ab":1,"c":2},{"ab":3,"cd":4},{"abc":5},{"a\"":6},{"a":7,"":8}]""")]
    [InlineData("""["\u00e9\q\/\n",true,false]""", """["\u00e9/\n",true,false]""")]
    [InlineData("[0x1F,0xFFFFFFFF,0x100000000]", "[31,-1,4294967296]")]
    [InlineData("[1e5,1E+20,0.1,0.00001,-0.5,-7,1234567890123456.5]", "[100000,1E+20,0.1,1E-05,-0.5,-7,1234567890123456.5]")]
    [InlineData("[1e15,-1.5e15,1234567890123456.0,999999999999999.0]", "[1E+15,-1.5E+15,1234567890123456,999999999999999]")]
    [InlineData("[9223372036854775807,-9223372036854775808,007]", "[9223372036854775807,-9223372036854775808,7]")]
    public void ReadsForgivingly_AndWritesStrictly(string text, string written)
    {
        // German rules would read 2.5 as 25.
        using (new Culture("de-DE")) Assert.Equal(written, JsonApi.SerializeDom(JsonApi.DeserializeDom(text)));
        Assert.True(JsonApi.LastDecodeSuccessful);
    }

    /// <summary>
    /// The index is where the reader stood when it gave up, not always the start of the bad token.
    /// In {"a" 1} it takes the 1 at index 5 where a colon should be and reports 6; with null in
    /// that place it reports 9. In [1, x] it still stands before the space, at 3.
    /// </summary>
    [Theory]
    [InlineData("tru", 0)]
    [InlineData("}", 0)]
    [InlineData("\uFEFF{}", 0)]
    [InlineData("[1, x]", 3)]
    [InlineData("""{"a" 1}""", 6)]
    [InlineData("""{"a" null}""", 9)]
    [InlineData("\"abc", 4)]
    [InlineData("\"abc\\", 5)]
    [InlineData("""{"a":[1,2""", 9)]
    [InlineData("""["\u00g9"]""", 7)]
    [InlineData("""["\u00""", 4)]
    [InlineData("[9223372036854775808]", 20)]
    [InlineData("[1e400]", 6)]
    [InlineData("[1-2]", 4)]
    [InlineData("[-0x10]", 6)]
    [InlineData("-", 1)]
    public void SaysWhereATextIsBroken(string text, int index)
    {
        Assert.Null(JsonApi.DeserializeDom(text));
        Assert.False(JsonApi.LastDecodeSuccessful);
        Assert.Equal(index, JsonApi.GetLastErrorIndex());
        // The snippet must be a piece of the text itself, so the text is the second argument here.
        Assert.Contains(JsonApi.GetLastErrorSnippet(), text);

        JsonApi.DeserializeDom(""); // no text at all is no failure, and tells nothing about the last one
        Assert.Equal(index, JsonApi.GetLastErrorIndex());
    }

    [Fact]
    public void HostileTextsEndInAnError()
    {
        // Deep nesting must end in an error, because recursion without a limit would overflow the
        // stack and end the process. The long string and the list of five million lists are well
        // formed but refused for their size. The last text has eight bytes, an even number, so
        // they pair up into four UTF-16 characters.
        string[] texts =
        [
            new('[', 100_000),
            string.Concat(Enumerable.Repeat("{\"a\":", 100_000)),
            "[\"" + new string('a', 40_000_000) + "\"]",
            "[" + string.Concat(Enumerable.Repeat("[],", 5_000_000)) + "]",
            Encoding.UTF8.GetString(Encoding.Unicode.GetBytes("""{"a":1}""")), // each taken for the other
            Encoding.Unicode.GetString(Encoding.UTF8.GetBytes("""{"a":12}""")),
        ];
        foreach (var text in texts)
        {
            Assert.Null(JsonApi.DeserializeDom(text));
            Assert.False(JsonApi.LastDecodeSuccessful);
        }
        // Shows the other side of the depth limit: 200 closed levels are still read.
        Assert.NotNull(JsonApi.DeserializeDom(new string('[', 200) + new string(']', 200)));
    }

    [Fact]
    public void NumbersReadBackAsTheyWere()
    {
        // The fixed seed makes a failure repeatable.
        var random = new Random(7);
        for (var i = 0; i < 100_000; i++)
        {
            // Even rounds turn random bits into doubles of any magnitude, though never negative,
            // as NextInt64 leaves the sign bit clear. Odd rounds give everyday numbers below or at
            // 1000 with zero to eight decimals.
            var number = i % 2 == 0 ? BitConverter.Int64BitsToDouble(random.NextInt64()) : Math.Round(random.NextDouble() * 1000, i % 9);
            // Random bits can form infinity or NaN, which the writer answers with an exception.
            if (!double.IsFinite(number)) continue;
            var text = JsonApi.SerializeDom(number)!;
            Assert.Equal(number, System.Convert.ToDouble(JsonApi.DeserializeDom(text)));
            // The short way of the reader must agree with the platform to the last bit.
            Assert.Equal(double.Parse(text, CultureInfo.InvariantCulture), System.Convert.ToDouble(JsonApi.DeserializeDom(text)));
        }
    }

    [Fact]
    public void WhatHasNoFormIsRefused()
    {
        // One value without a JSON form, however deep, turns the whole result into null; no
        // partial text comes back. Infinity, NaN and a list that contains itself throw instead.
        Assert.Null(JsonApi.SerializeDom(new JsonList { new JsonDict { ["a"] = new Version() } }));
        Assert.Equal("Cannot serialize infinity to JSON.", Assert.Throws<JsonSerializationException>(() => JsonApi.SerializeDom(double.PositiveInfinity)).Message);
        Assert.Equal("Cannot serialize NaN to JSON.", Assert.Throws<JsonSerializationException>(() => JsonApi.SerializeDom(float.NaN)).Message);

        var itself = new JsonList();
        itself.Add(itself);
        Assert.Throws<JsonSerializationException>(() => JsonApi.SerializeDom(itself));
    }

    [Fact]
    public void TextsForPeopleHaveLinesOfTheirOwn()
    {
        // The brace and the escaped quote inside the string must not count as structure, or the
        // indentation after them would go wrong.
        Assert.Equal("{\n\t\"a\": [\n\t\t1,\n\t\t\"{\\\"\"\n\t]\n}", JsonApi.BeautifyJson("""{"a":[1,"{\""]}""").ReplaceLineEndings("\n"));
        Assert.Equal("{\n\t\"a\":[\n\t\t1\n\t],\n\t\"b\":{\n\t}\n}", JsonApi.SerializeDom(JsonApi.DeserializeDom("""{"a":[1],"b":{}}"""), new JsonContext { RemoveWhitespace = false }));
    }

    [Fact]
    public void GettersAnswerWhateverIsStored()
    {
        var dict = JsonDict.Deserialize("""{"Speed":2,"half":2.5,"big":1e12,"text":" 12 ","word":"abc","yes":true,"none":null,"n":5}""");
        Assert.Equal((2f, 2, 7), (dict.GetFloat("speed"), dict.GetInt("SPEED"), dict.GetInt("gravity", 7)));
        // 2.5 is cut to 2. 1e12 does not fit in an int, so GetInt falls back to 9 while GetInt64
        // returns it whole.
        Assert.Equal((2, 9, 1_000_000_000_000), (dict.GetInt("half"), dict.GetInt("big", 9), dict.GetInt64("big")));
        // Text is parsed with its blanks ignored, and true counts as 1. A stored null gives 0 and
        // not the fallback, unlike text that is no number.
        Assert.Equal((12, 9, 1, 0), (dict.GetInt("text"), dict.GetInt("word", 9), dict.GetInt("yes"), dict.GetInt("none", 9)));
        Assert.Equal((false, true), (dict.GetBool("n"), dict.GetBool("none", true)));
        // A stored null comes back as null despite the fallback, a number gives the fallback, and
        // a missing key without one gives an empty string. The list below differs: there a stored
        // null does yield the fallback.
        Assert.Equal((null, "x", ""), (dict.GetString("none", "x"), dict.GetString("n", "x"), dict.GetString("gone")));
        Assert.Equal("x", JsonList.ParseString("[null]")!.GetString(0, "x"));

        // GetDict hands out a detached dictionary for a missing key, so what is added to it is
        // lost; GetOrCreateDict stores the new one.
        dict.GetDict("new").Add("lost", 1);
        dict.GetOrCreateDict("kept").Add("there", 1);
        Assert.Equal((false, 1), (dict.ContainsKey("new"), dict.GetDict("kept").Count));
        // A value of another kind is not overwritten: the call throws and the 5 stays.
        Assert.Throws<ArgumentException>(() => dict.GetOrCreateList("n"));
        Assert.Equal(5, dict.GetInt("n"));
        Assert.Empty(JsonDict.Deserialize("[1]"));
        Assert.Null(JsonList.ParseString("{}"));
    }

    private sealed class Culture : IDisposable
    {
        /// <summary>
        /// Field initialisers run before the constructor body, so this holds the culture from
        /// before the switch.
        /// </summary>
        private readonly CultureInfo _before = CultureInfo.CurrentCulture;
        public Culture(string name) => CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo(name);
        public void Dispose() => CultureInfo.CurrentCulture = _before;
    }
}
