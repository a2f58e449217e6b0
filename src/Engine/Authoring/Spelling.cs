namespace MAVRO.Engine.Authoring;

/// <summary>Tells authors which known word is nearest to the one they typed.</summary>
public static class Spelling
{
    /// <summary>The nearest word if one is near, else the whole choice if it is short enough to read.</summary>
    public static string Hint(string typed, IEnumerable<string> words)
    {
        var choice = words.Distinct().Order(StringComparer.OrdinalIgnoreCase).ToList();
        var nearest = choice.MinBy(word => Distance(typed, word));
        if (nearest != null && Distance(typed, nearest) <= 1 + nearest.Length / 4) return $": did you mean {nearest}?";
        return choice.Count is > 0 and <= 12 ? $": choose from {string.Join(", ", choice)}" : "";
    }

    /// <summary>How many letters to add, drop or change.</summary>
    private static int Distance(string a, string b)
    {
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        for (var i = 1; i <= a.Length; i++)
        {
            var diagonal = row[0]++;
            for (var j = 1; j <= b.Length; j++)
            {
                var isSame = char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]);
                var least = Math.Min(Math.Min(row[j], row[j - 1]) + 1, diagonal + (isSame ? 0 : 1));
                (diagonal, row[j]) = (row[j], least);
            }
        }
        return row[^1];
    }
}
