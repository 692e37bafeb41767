/*
 * Decides per type how a snapshot copies, compares and follows an object, and caches the answer as
 * three delegates. Snapshot.Walk asks Of for the layout of each object it pops, clones the object
 * only if CopyFields exists, then runs MeetReferences, which feeds further objects back through
 * Snapshot.Meet. Restoring runs CopyFields from the clone to the live object, and a later partial
 * snapshot runs AreEqual to skip what is unchanged. Arrays share generic byte and item routines,
 * while classes and boxed structs get IL built from their fields.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Plinder.Chunks;

/// <summary>
/// How a <see cref="Snapshot"/> treats the objects of one type. The methods are compiled when the type is first met:
/// reflection would take a hundred times as long.
/// </summary>
/// <param name="CopyFields">From the first object into the second; null when no field can change.</param>
/// <param name="AreEqual">Bit for bit; null when no field can change.</param>
/// <param name="MeetReferences">Hands all that the object refers to to <see cref="Snapshot.Meet"/>.</param>
sealed record TypeLayout(Action<object, object>? CopyFields, Func<object, object, bool>? AreEqual, Action<object>? MeetReferences)
{
    /// <summary>
    /// DeclaredOnly makes each level of inheritance report just its own fields, so FieldsOf can
    /// walk the base types without listing a field twice.
    /// </summary>
    const BindingFlags OwnFields = BindingFlags.Instance | BindingFlags.Public
        | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<Type, TypeLayout> known = [];
    static readonly MethodInfo meet = typeof(Snapshot).GetMethod(nameof(Snapshot.Meet))!;
    static readonly MethodInfo sameBytes = typeof(TypeLayout).GetMethod(nameof(SameBytes))!;

    /// <summary>
    /// Bytes per array element, set by OfArray alone; for other types it stays 0, so HaveEqualItems
    /// is meaningful for array layouts only.
    /// </summary>
    int ItemSize { get; init; }

    public static TypeLayout Of(Type type) => known.TryGetValue(type, out var layout) ? layout : known[type] = Read(type);

    static TypeLayout Read(Type type)
    {
        // CopyFields and AreEqual are null or set together in each branch: Snapshot calls AreEqual
        // without a check on whatever it kept because of CopyFields.
        if (type.IsPrimitive || type.IsEnum || Unchanging.Holds(type)) return new(null, null, null);
        if (type.IsAssignableTo(typeof(Delegate))) return new(null, null, MeetTargets);
        if (type.IsArray) return OfArray(type.GetElementType()!, type.IsSZArray);
        // Readonly fields are neither copied nor compared, but CompileMeetFields still follows
        // them: a readonly list keeps its identity while its contents are restored.
        FieldInfo[] changing = [.. FieldsOf(type).Where(field => !field.IsInitOnly)];
        return changing.Length == 0
            ? new(null, null, CompileMeetFields(type))
            : new(CompileCopy(type, changing), CompileAreEqual(type, changing), CompileMeetFields(type));
    }

    static TypeLayout OfArray(Type item, bool isRow)
    {
        int size = RuntimeHelpers.SizeOf(item.TypeHandle);
        // The compiled loop uses Ldelema and Ldlen, which need a one-dimensional array starting at
        // zero. Structs in other arrays go through MeetItems, which boxes each one; its references
        // are then reached through the box's own layout.
        var meetItems = !HoldsReferences(item) ? null : item.IsValueType && isRow ? CompileMeetStructs(item) : MeetItems;
        return new(CopyItems, AreEqual, meetItems) { ItemSize = size };

        bool AreEqual(object one, object other) => SameItems((Array)one, (Array)other, 0, ((Array)one).Length, size);
    }

    /// <summary>For arrays: whether a stretch of both is the same.</summary>
    public bool HaveEqualItems(Array one, Array other, int start, int count) => SameItems(one, other, start, count, ItemSize);

    /// <summary>
    /// Offsets are counted in bytes: with 12-byte items, start 128 begins at byte 1536. Items that
    /// are references are compared as references, not by what they point to.
    /// </summary>
    static bool SameItems(Array one, Array other, int start, int count, int size) => SameBytes(
        ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(one), start * size),
        ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(other), start * size),
        count * size);

    /// <summary>
    /// Public because GetMethod finds only public methods by default, and the compiled comparisons
    /// call it. Comparing bits means a NaN equals itself, while 0.0 and -0.0 differ.
    /// </summary>
    public static bool SameBytes(ref byte one, ref byte other, int count)
        => MemoryMarshal.CreateReadOnlySpan(ref one, count).SequenceEqual(MemoryMarshal.CreateReadOnlySpan(ref other, count));

    /// <summary>
    /// Private fields of a base class are not returned for the derived type, hence the walk up to
    /// the root.
    /// </summary>
    static IEnumerable<FieldInfo> FieldsOf(Type? type)
        => type == null ? [] : type.GetFields(OwnFields).Concat(FieldsOf(type.BaseType));

    static bool HoldsReferences(Type type)
    {
        // Primitives must be ruled out before the recursion: an int has an instance field of type
        // int, so it would never end. Pointers are not value types and would otherwise pass for
        // references.
        if (type.IsPrimitive || type.IsEnum || type.IsPointer || type.IsFunctionPointer) return false;
        return type.IsValueType ? FieldsOf(type).Any(field => HoldsReferences(field.FieldType)) : !Unchanging.Holds(type);
    }

    static void CopyItems(object from, object to) => Array.Copy((Array)from, (Array)to, ((Array)to).Length);

    static void MeetItems(object array)
    {
        if (array is object?[] row)
            foreach (var item in row) Snapshot.Meet(item);
        else
            foreach (var item in (Array)array) Snapshot.Meet(item);
    }

    static void MeetTargets(object call)
    {
        // A delegate can't change, but its targets can, such as the object holding captured
        // variables. Static methods give a null target, which Meet ignores.
        foreach (var one in Delegate.EnumerateInvocationList((Delegate)call)) Snapshot.Meet(one.Target);
    }

    static Action<object, object> CompileCopy(Type type, FieldInfo[] fields)
    {
        var method = new DynamicMethod(
            "Copy" + type.Name, null, [typeof(object), typeof(object)], restrictedSkipVisibility: true);
        var il = method.GetILGenerator();
        foreach (var field in fields)
        {
            // Stfld expects the destination beneath the value, so the second argument is loaded
            // first. Struct fields are copied whole.
            LoadArgument(il, OpCodes.Ldarg_1, type);
            LoadArgument(il, OpCodes.Ldarg_0, type);
            il.Emit(OpCodes.Ldfld, field);
            il.Emit(OpCodes.Stfld, field);
        }
        il.Emit(OpCodes.Ret);
        return method.CreateDelegate<Action<object, object>>();
    }

    static Func<object, object, bool> CompileAreEqual(Type type, FieldInfo[] fields)
    {
        Type[] arguments = [typeof(object), typeof(object)];
        var method = new DynamicMethod("Compare" + type.Name, typeof(bool), arguments, restrictedSkipVisibility: true);
        var il = method.GetILGenerator();
        var differ = il.DefineLabel();
        foreach (var field in fields)
        {
            LoadArgument(il, OpCodes.Ldarg_0, type);
            il.Emit(OpCodes.Ldflda, field);
            LoadArgument(il, OpCodes.Ldarg_1, type);
            il.Emit(OpCodes.Ldflda, field);
            // For a field of a reference type this is the size of the reference, so only its
            // identity is compared.
            il.Emit(OpCodes.Sizeof, field.FieldType);
            il.Emit(OpCodes.Call, sameBytes);
            il.Emit(OpCodes.Brfalse, differ);
        }
        il.Emit(OpCodes.Ldc_I4_1);
        il.Emit(OpCodes.Ret);
        il.MarkLabel(differ);
        il.Emit(OpCodes.Ldc_I4_0);
        il.Emit(OpCodes.Ret);
        return method.CreateDelegate<Func<object, object, bool>>();
    }

    static Action<object>? CompileMeetFields(Type type)
    {
        if (!FieldsOf(type).Any(field => HoldsReferences(field.FieldType))) return null;
        var method = new DynamicMethod("Meet" + type.Name, null, [typeof(object)], restrictedSkipVisibility: true);
        var il = method.GetILGenerator();
        EmitMeet(il, type, () => LoadArgument(il, OpCodes.Ldarg_0, type));
        il.Emit(OpCodes.Ret);
        return method.CreateDelegate<Action<object>>();
    }

    /// <summary>A loop over an array of structs, which is never empty.</summary>
    static Action<object> CompileMeetStructs(Type item)
    {
        var method = new DynamicMethod("MeetAll" + item.Name, null, [typeof(object)], restrictedSkipVisibility: true);
        var il = method.GetILGenerator();
        // Starts at 0, since a DynamicMethod clears its locals by default.
        var index = il.DeclareLocal(typeof(int));
        var again = il.DefineLabel();
        il.MarkLabel(again);
        EmitMeet(il, item, () =>
        {
            il.Emit(OpCodes.Ldarg_0);
            il.Emit(OpCodes.Ldloc, index);
            il.Emit(OpCodes.Ldelema, item);
        });
        // if (++index < array.Length) goto again;
        il.Emit(OpCodes.Ldloc, index);
        il.Emit(OpCodes.Ldc_I4_1);
        il.Emit(OpCodes.Add);
        // One copy is stored, the other compared with the length: for three items the index
        // becomes 1, 2, then 3, which ends the loop.
        il.Emit(OpCodes.Dup);
        il.Emit(OpCodes.Stloc, index);
        il.Emit(OpCodes.Ldarg_0);
        il.Emit(OpCodes.Ldlen);
        il.Emit(OpCodes.Conv_I4);
        il.Emit(OpCodes.Blt, again);
        il.Emit(OpCodes.Ret);
        return method.CreateDelegate<Action<object>>();
    }

    /// <summary>A call of <see cref="Snapshot.Meet"/> for each reference in the owner and in the structs that it holds.</summary>
    static void EmitMeet(ILGenerator il, Type owner, Action loadOwner)
    {
        foreach (var field in FieldsOf(owner).Where(field => HoldsReferences(field.FieldType)))
        {
            if (field.FieldType.IsValueType)
            {
                // The nested call gets a loader that extends the path of addresses, because each
                // Ldfld consumes its owner and the path must be emitted anew for the next field. A
                // reference two structs deep becomes owner, Ldflda, Ldflda, Ldfld, Meet.
                EmitMeet(il, field.FieldType, () =>
                {
                    loadOwner();
                    il.Emit(OpCodes.Ldflda, field);
                });
                continue;
            }
            loadOwner();
            il.Emit(OpCodes.Ldfld, field);
            il.Emit(OpCodes.Call, meet);
        }
    }

    /// <summary>A boxed struct changes in its box, as the enumerator that a routine holds does.</summary>
    static void LoadArgument(ILGenerator il, OpCode argument, Type type)
    {
        il.Emit(argument);
        // Unbox gives an address inside the box rather than a copy, so that Stfld writes to the
        // live object.
        if (type.IsValueType) il.Emit(OpCodes.Unbox, type);
    }
}
