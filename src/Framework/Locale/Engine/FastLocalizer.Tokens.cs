/*
 * Turns a token into text when Substitute reaches its placeholder. GetString applies what the
 * message asks of the token, lets Resolve pick a form of the text it refers to, and stores the
 * finished text in the token. Resolve tries the exact code first, then the codes from Candidates,
 * then the plain text. Codes are made by changing the token and encoding it again, so the order of
 * these changes decides which forms are found.
 */
namespace QX.Vdk.VLocalization;

public sealed partial class FastLocalizer
{
    /// <summary>
    /// The text of a token. If it refers to another text, the form is taken that fits its gender, article,
    /// number and case best: attributes are dropped one by one until there is such a form.
    /// </summary>
    private string? GetString(LocalizerToken token, int tokenIndex, string messageKey, string replacementKey, string messageBundleName)
    {
        // A token used a second time keeps its first text, even if another message asks for a
        // different case.
        if (token.isResolved)
            return token.ToString();
        var message = strings.GetBundle(messageBundleName);
        if (Inner(message?.defaultAttributes, messageKey, replacementKey) is OrderedMap asked)
            Apply(token, asked);
        if (token is { val: null, context: { } context, key: { } key })
        {
            // The exception costs only this placeholder: Substitute logs it and leaves the name in
            // braces.
            var target = strings.GetBundle(context) ?? throw new InvalidOperationException($"there is no package {context}");
            token.val = Resolve(token, tokenIndex, target, key, message?.cases, messageKey, replacementKey);
        }
        var text = token.ToString();
        if (token.possessive && Substituter is not null)
            text = Substituter.MakePossessive(text ?? "");
        token.val = text?.Replace("{nl}", "\n");
        token.isResolved = true;
        return token.ToString();
    }

    private static string Resolve(
        LocalizerToken token, int tokenIndex, StringBundle target, string key, OrderedMap? cases, string messageKey, string replacementKey)
    {
        var own = target.defaultAttributes.GetValueOrDefault(key) as OrderedMap;
        // Comes after the attributes the message asked for, so the text's own are set last.
        if (own is not null)
            Apply(token, own);
        if (token.count == LocalizerToken.NO_COUNT && own?.ContainsKey("count") != true && token.plural == "")
            token.plural = PluralType.PLURAL;
        // An entry that isn't a map fails this cast, whereas GetString ignores such an entry among
        // the attributes.
        var caseTable = (OrderedMap?)Inner(cases, messageKey, replacementKey);
        if (caseTable is not null)
            DemandCase(token, tokenIndex, caseTable);
        if (target.variations.GetValueOrDefault(key) is not OrderedMap forms)
        {
            token.ChoosePlural();
            return target.strings[key];
        }
        var full = token.Encode();
        if (forms.TryGetValue(full, out var exact))
            return TextOf(exact);
        var (gender, index) = (token.gender, token.index);
        // The whole list is built before the first code is tried. Whichever matches, the token
        // ends up without a case, and any number other than SINGULAR or PLURAL has become PLURAL.
        var form = Candidates(token, full, caseTable, cases?.ContainsKey(messageKey) == true).Find(forms.ContainsKey);
        (token.gender, token.index) = (gender, index);
        return form is null ? target.strings[key] : TextOf(forms[form]);
    }

    private static void DemandCase(LocalizerToken token, int tokenIndex, OrderedMap caseTable)
    {
        // The position stays in the token for the lookups in Resolve; article and plural are put
        // back below.
        token.index = tokenIndex;
        var (article, plural) = (token.article, token.plural);
        var full = token.Encode();
        token.article = "";
        var withoutArticle = token.Encode();
        token.plural = "";
        var bare = token.Encode();
        (token.article, token.plural) = (article, plural);
        // From the most specific code to the least. If none is listed, the token keeps the case it
        // had.
        foreach (var code in (ReadOnlySpan<string>)[full, withoutArticle, bare])
            if (caseTable.TryGetValue(code, out var found))
            {
                token.cases = TextOf(found);
                return;
            }
    }

    /// <summary>Codes with fewer and fewer attributes, the best first. The case and number that this finds stay in the token.</summary>
    private static List<string> Candidates(LocalizerToken token, string full, OrderedMap? caseTable, bool hasCases)
    {
        List<string> close = [], distant = [];
        var (index, gender, article) = (token.index, token.gender, token.article);
        if (index >= 0)
            close.Add(CodeAt(-1));
        token.gender = "";
        // The position is negative here, either from CodeAt or from the start, so this code lacks
        // both gender and position.
        close.Add(token.Encode());
        close.Add(CodeAt(index));
        token.gender = gender;
        // A token without a case borrows the one the message demands, or the nominative if the
        // message has no cases at all. If only other placeholders have cases, it stays empty.
        if (token.cases == "")
        {
            token.article = "";
            var probe = token.Encode();
            if (caseTable is not null)
                token.cases = (caseTable.GetValueOrDefault(full) ?? caseTable.GetValueOrDefault(probe))?.ToString() ?? "";
            else if (!hasCases)
                token.cases = "nominative";
            AddDistant();
            token.article = article;
        }
        if (article != "")
        {
            token.article = "";
            AddDistant();
            token.article = article;
        }
        if (token.cases != "")
        {
            token.cases = "";
            AddDistant();
        }
        if (token.plural is not (PluralType.SINGULAR or PluralType.PLURAL))
        {
            token.count = LocalizerToken.NO_COUNT;
            token.plural = PluralType.PLURAL;
            AddDistant();
        }
        // They were added from the worst to the best.
        distant.Reverse();
        // After the close codes come those with PLURAL forced, then without case, then without
        // article. Reversing also puts the code without position before its twin with one.
        return [.. close, .. distant];

        void AddDistant()
        {
            distant.Add(token.Encode());
            distant.Add(CodeAt(-1));
            // CodeAt leaves -1 behind, and the next step needs the real position again.
            token.index = index;
        }

        string CodeAt(int place)
        {
            token.index = place;
            return token.Encode();
        }
    }

    private static object? Inner(OrderedMap? table, string messageKey, string replacementKey) =>
        (table?.GetValueOrDefault(messageKey) as OrderedMap)?.GetValueOrDefault(replacementKey);
}
