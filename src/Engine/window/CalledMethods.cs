/*
 * Walks a method's IL one instruction at a time, using a table of operand kinds to know how far to
 * skip, and lazily yields the target of each instruction that carries a method token.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Engine;

/// <summary>Reads from a method's instructions which methods and constructors it names.</summary>
static class CalledMethods
{
    const byte TwoBytePrefix = 0xFE;

    static readonly Dictionary<short, OperandType> operands = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value, code => code.OperandType);

    public static IEnumerable<MethodBase> Of(MethodBase method)
    {
        // A method without a body, such as an abstract one, yields nothing.
        var code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        // A token inside generic code may mention type parameters, which resolve only against
        // these arguments.
        var typeArguments = method.DeclaringType?.GenericTypeArguments;
        var methodArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (var at = 0; at < code.Length;)
        {
            var first = code[at++];
            // Two-byte opcodes are keyed by both bytes: FE 06 (ldftn) becomes 0xFE06 as a short.
            var operand = operands[first == TwoBytePrefix ? (short)(first << 8 | code[at++]) : first];
            if (operand == OperandType.InlineMethod)
            {
                yield return method.Module.ResolveMethod(BitConverter.ToInt32(code, at), typeArguments, methodArguments)!;
            }

            // A switch stores a count, then four bytes per target: three targets take 4 + 4 * 3 =
            // 16.
            at += operand switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }
    }
}
