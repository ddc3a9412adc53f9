/*
 * Formulas are given as text and evaluated against a small fake row, and the result is compared as
 * text. One theory fixes precedence, rounding and functions, the other the exact message of each
 * kind of error. Both build a new Formula for each case and call Text on it.
 */
using Veloria.Content;

namespace Veloria.Tests.Content;

public class FormulaTests
{
    /// <summary>
    /// Knows a single name, n, which is 12. Null for other names leads to "nothing is called 'm'".
    /// </summary>
    sealed class Row : IFormulaRow
    {
        public object? Named(string name) => name == "n" ? 12.0 : null;
        /// <summary>
        /// Echoes its arguments, so the expected text shows that n - 2 arrives as the key "10".
        /// </summary>
        public object From(string table, string key, string column) => $"{table}/{key}/{column}";
    }

    /// <summary>
    /// Powers group from the right, 2 ^ (3 ^ 2) = 512, and bind tighter than the minus sign. &amp;
    /// binds weaker than + but tighter than =. Halves round away from zero, "if" leaves the branch
    /// not chosen unevaluated, and pick cuts 2.9 down to 2.
    /// </summary>
    [Theory]
    [InlineData("1 + 2 * 3 ^ 2", "19")]
    [InlineData("2 ^ 3 ^ 2", "512")]
    [InlineData("-2 ^ 2", "-4")]
    [InlineData("10 - 4 - 3", "3")]
    [InlineData("(12 - n) * -1", "0")]
    [InlineData("-n % 4 = 0", "1")]
    [InlineData("(n - 2) % 7 / 2", "1.5")]
    [InlineData("0.1 + 0.2", "0.3")]
    [InlineData("1 + 1 & 1 + 1", "22")]
    [InlineData("n & \";\" & n * 2 = \"12;24\"", "1")]
    [InlineData("(n >= 12) * (n < 12)", "0")]
    [InlineData("round(2.5) & round(-2.5) & floor(-0.5) & ceil(0.5)", "3-3-11")]
    [InlineData("min(3, 1, 2) + max(3, 1, 2)", "4")]
    [InlineData("if(n > 11, \"far\", 1 / 0)", "far")]
    [InlineData("pick(2.9, \"a\", \"b\", \"c\")", "b")]
    [InlineData("from(\"roleTable\", n - 2, \"mName\")", "roleTable/10/mName")]
    public void Formula_is_evaluated(string formula, string expected) => Assert.Equal(expected, new Formula(formula).Text(new Row()));

    [Theory]
    [InlineData("1 + ", "the formula ends too early")]
    [InlineData("(1", "')' is missing in the formula")]
    [InlineData("1 2", "'2' is left over in the formula")]
    [InlineData("\"open", "a text in the formula has no end")]
    [InlineData("m + 1", "nothing is called 'm'")]
    [InlineData("sum(1)", "there is no function 'sum'")]
    [InlineData("if(1, 2)", "'if' has a wrong number of arguments")]
    [InlineData("1 / 0", "the result is no number; is something divided by 0?")]
    [InlineData("pick(4, 1, 2)", "'pick' has no such place")]
    [InlineData("\"a\" * 2", "'a' is not a number")]
    public void Error_in_a_formula_is_described(string formula, string message) =>
        Assert.Equal(message, Assert.Throws<FormulaException>(() => new Formula(formula).Text(new Row())).Message);
}
