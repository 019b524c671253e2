/*
 * Collects from the compiled assemblies which texts the game uses, which fields it sets and which
 * window classes it opens. The constructor does all the work: for each assembly it maps the texts
 * to their offsets, then passes the body of each method to Read, which resolves fields through
 * FieldName and generic calls through ReadCall. The three sets are complete once it returns. Class
 * names carry no namespace, so two classes of the same name count as one.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using Shopvane.LocalServices;

namespace Shopvane.ReachTests;

/// <summary>What the compiled game names. Left out is code that only tests use, and the list of notices that journeys show.</summary>
internal sealed class GameCode
{
    /// <summary>The tables of an assembly that an instruction can point into.</summary>
    private const int Fields = 0x04, Members = 0x0A, Calls = 0x2B, Strings = 0x70;

    public GameCode()
    {
        foreach (var assembly in Assemblies)
        {
            using var file = new PEReader(File.OpenRead(assembly.Location));
            var names = file.GetMetadataReader();
            var strings = new Dictionary<int, string>();
            // The walk begins at offset 1, because the heap starts with an empty entry. The offset
            // is the key, since that is what an instruction refers to.
            for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = names.GetNextHandle(text))
                strings[MetadataTokens.GetHeapOffset(text)] = names.GetUserString(text);
            // Methods without a body, such as abstract ones, have the address 0. Comparing the
            // outermost class also leaves out the classes nested in JourneyNotices, which hold its
            // lambdas.
            foreach (var method in names.MethodDefinitions.Select(names.GetMethodDefinition))
                if (method.RelativeVirtualAddress > 0 && OuterClass(names, method.GetDeclaringType()) != nameof(JourneyNotices))
                    Read(file.GetMethodBody(method.RelativeVirtualAddress).GetILBytes()!, names, strings);
        }
    }

    /// <summary>
    /// One type from each assembly is enough to find it.
    /// </summary>
    public static Assembly[] Assemblies { get; } =
        [typeof(Component).Assembly, typeof(WQUIManager).Assembly, typeof(GameExpression).Assembly, typeof(Launch).Assembly];

    /// <summary>The texts in quotes. A text with values in it counts as its pieces.</summary>
    public HashSet<string> Texts { get; } = [];

    /// <summary>The fields that are set to anything but null, as "Class.field".</summary>
    public HashSet<string> SetFields { get; } = [];

    /// <summary>The classes whose windows are opened by their class.</summary>
    public HashSet<string> OpenedClasses { get; } = [];

    /// <summary>Tries every byte as the beginning of an instruction. That finds them all, and hardly ever one that isn't there.</summary>
    private void Read(byte[] code, MetadataReader names, Dictionary<int, string> strings)
    {
        // Stops where an instruction byte and its four-byte operand no longer fit: in five bytes
        // only position 0 is tried.
        for (var at = 0; at + sizeof(int) < code.Length; at++)
        {
            var token = BitConverter.ToInt32(code, at + 1);
            // The top byte names the table, the other three the row: 0x0A000005 is row 5 of the
            // member references.
            var (table, row) = (token >> 24, token & 0xFFFFFF);
            switch ((ILOpCode)code[at])
            {
                // A chance match rarely gets through, because the offset must be one where a text
                // begins.
                case ILOpCode.Ldstr when table == Strings && strings.TryGetValue(row, out var text):
                    Texts.Add(text);
                    break;
                // Taking a field's address counts as setting it, because the field can be written
                // through it. A field is left out if the byte before is the instruction that loads
                // null. At position 0 there is no byte before.
                case ILOpCode.Ldflda or ILOpCode.Stfld when at == 0 || (ILOpCode)code[at - 1] != ILOpCode.Ldnull:
                    SetFields.Add(FieldName(names, table, row));
                    break;
                // Calls with type arguments have a table of their own, and only those can name a
                // window class. The row is checked first, because the bytes may not be a call at
                // all.
                case ILOpCode.Call or ILOpCode.Callvirt when table == Calls && row > 0 && row <= names.GetTableRowCount(TableIndex.MethodSpec):
                    ReadCall(names, names.GetMethodSpecification(MetadataTokens.MethodSpecificationHandle(row)));
                    break;
            }
        }
    }

    private static string FieldName(MetadataReader names, int table, int row)
    {
        if (table == Fields && row > 0 && row <= names.FieldDefinitions.Count)
        {
            var field = names.GetFieldDefinition(MetadataTokens.FieldDefinitionHandle(row));
            return $"{ClassName(names, field.GetDeclaringType())}.{names.GetString(field.Name)}";
        }
        // Fields of other assemblies, and of generic classes, are reached through a reference
        // instead of a definition.
        if (table == Members && row > 0 && row <= names.MemberReferences.Count)
        {
            var member = names.GetMemberReference(MetadataTokens.MemberReferenceHandle(row));
            return $"{ClassName(names, member.Parent)}.{names.GetString(member.Name)}";
        }
        // No such row, so the bytes were no field instruction. The empty text then lands in
        // SetFields, where it matches no "Class.field".
        return "";
    }

    private void ReadCall(MetadataReader names, MethodSpecification call)
    {
        var method = call.Method.Kind == HandleKind.MethodDefinition
            ? names.GetMethodDefinition((MethodDefinitionHandle)call.Method).Name
            : names.GetMemberReference((MemberReferenceHandle)call.Method).Name;
        if (!names.GetString(method).Contains("CustomDialog", StringComparison.Ordinal))
            return;
        // The signature holds a header, the number of type arguments and then the arguments. The
        // first two are read only to get past them, and only the first argument is looked at. If
        // it isn't a plain class, for instance a type parameter, nothing is added.
        var types = names.GetBlobReader(call.Signature);
        types.ReadSignatureHeader();
        types.ReadCompressedInteger();
        if (types.ReadSignatureTypeCode() == SignatureTypeCode.TypeHandle)
            OpenedClasses.Add(ClassName(names, types.ReadTypeHandle()));
    }

    /// <summary>
    /// Climbs from a nested class to the one that no other contains.
    /// </summary>
    private static string OuterClass(MetadataReader names, TypeDefinitionHandle type) =>
        names.GetTypeDefinition(type).GetDeclaringType() is { IsNil: false } outer ? OuterClass(names, outer) : ClassName(names, type);

    /// <summary>
    /// Other kinds, such as a constructed generic type, have no simple name here and give an empty
    /// text.
    /// </summary>
    private static string ClassName(MetadataReader names, EntityHandle type) => type.Kind switch
    {
        HandleKind.TypeDefinition => names.GetString(names.GetTypeDefinition((TypeDefinitionHandle)type).Name),
        HandleKind.TypeReference => names.GetString(names.GetTypeReference((TypeReferenceHandle)type).Name),
        _ => "",
    };
}
