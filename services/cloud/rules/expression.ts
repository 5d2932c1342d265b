/*
 * Turns the text of a rule into a function of its scope. The text is split into tokens, and a
 * recursive descent from choice() through binary(), unary() and member() down to atom() builds
 * nested closures, so nothing is parsed again when a rule is asked. Unknown names, methods and
 * signs throw a SyntaxError during parsing. Values of a wrong type are only found when the
 * closures run, and throw Unanswerable.
 */
import { isSnapshot, snapshotMethods, stringMethods, type Snapshot } from "./snapshot.ts";

export type Scope = Readonly<Record<string, unknown>>;
export type Expression = (scope: Scope) => unknown;

/** An expression that can't be worked out, such as a property of nobody: whatever it guards is refused. */
export class Unanswerable extends Error {}

/**
 * The sticky flag makes a match start exactly at lastIndex, so an unknown character fails instead
 * of being skipped. Longer signs stand before their beginnings, or "===" would be read as "==" and
 * a stray "=". Quoted texts can't hold a backslash.
 */
const TOKEN =
  /\s*(?:(\d+(?:\.\d+)?)|'([^'\\]*)'|"([^"\\]*)"|(\$?[A-Za-z_]\w*)|(===|!==|==|!=|<=|>=|&&|\|\||[-+*/%<>!?:.,()[\]]))/y;

type Token = { kind: "number" | "text" | "name" | "sign" | "end"; text: string };

function tokensOf(source: string): Token[] {
  const tokens: Token[] = [];
  TOKEN.lastIndex = 0;
  // Tests the rest for white space, because the pattern needs a token after it and would fail on
  // trailing blanks.
  while (source.slice(TOKEN.lastIndex).trim() !== "") {
    // Remembered for the error message, since a failed match sets lastIndex back to 0.
    const start = TOKEN.lastIndex;
    const match = TOKEN.exec(source);
    if (!match) throw new SyntaxError(`Not understood at ${start}: ${source}`);
    const [, number, single, double, name, sign] = match;
    if (number !== undefined) tokens.push({ kind: "number", text: number });
    else if (name !== undefined) tokens.push({ kind: "name", text: name });
    else if (sign !== undefined) tokens.push({ kind: "sign", text: sign });
    else tokens.push({ kind: "text", text: single ?? double ?? "" });
  }
  // The end token lets the parser look at the current token without a bounds check, and it matches
  // no sign.
  return [...tokens, { kind: "end", text: "" }];
}

function numbers(a: unknown, b: unknown): [number, number] {
  if (typeof a === "number" && typeof b === "number") return [a, b];
  throw new Unanswerable("Not numbers");
}

/**
 * Nothing is converted to a boolean: a rule such as "auth.uid" alone is unanswerable, not true.
 */
function truth(value: unknown): boolean {
  if (typeof value === "boolean") return value;
  throw new Unanswerable("Neither true nor false");
}

function isLess(a: unknown, b: unknown): boolean {
  if (typeof a === "string" && typeof b === "string") return a < b;
  const [x, y] = numbers(a, b);
  return x < y;
}

function sum(a: unknown, b: unknown): unknown {
  if (typeof a === "string" && typeof b === "string") return a + b;
  const [x, y] = numbers(a, b);
  return x + y;
}

type Operation = (a: Expression, b: Expression) => Expression;

/**
 * Works out both sides every time, unlike "||" and "&&", which skip the right side once the left
 * one decides.
 */
const onValues =
  (work: (a: unknown, b: unknown) => unknown): Operation =>
  (a, b) =>
  (scope) =>
    work(a(scope), b(scope));

/**
 * Serves "==" as well as "===", so neither converts types: 1 == '1' is false.
 */
const equal = onValues((a, b) => a === b);
const unequal = onValues((a, b) => a !== b);

/** From the loosest to the tightest. */
const LEVELS: Record<string, Operation>[] = [
  { "||": (a, b) => (scope) => truth(a(scope)) || truth(b(scope)) },
  { "&&": (a, b) => (scope) => truth(a(scope)) && truth(b(scope)) },
  { "==": equal, "===": equal, "!=": unequal, "!==": unequal },
  {
    "<": onValues(isLess),
    ">": onValues((a, b) => isLess(b, a)),
    "<=": onValues((a, b) => !isLess(b, a)),
    ">=": onValues((a, b) => !isLess(a, b)),
  },
  { "+": onValues(sum), "-": onValues((a, b) => numbers(a, b).reduce((x, y) => x - y)) },
  {
    "*": onValues((a, b) => numbers(a, b).reduce((x, y) => x * y)),
    "/": onValues((a, b) => numbers(a, b).reduce((x, y) => x / y)),
    "%": onValues((a, b) => numbers(a, b).reduce((x, y) => x % y)),
  },
];

/**
 * A field that a record lacks is null, but asking null itself for a field throws. With nobody
 * signed in, "auth.uid" is therefore unanswerable unless "auth != null &&" stands before it.
 */
function property(of: unknown, name: string): unknown {
  if (typeof of === "string" && name === "length") return of.length;
  if (typeof of !== "object" || of === null || isSnapshot(of)) {
    throw new Unanswerable(`Nothing has ${name} here`);
  }
  return Object.hasOwn(of, name) ? (of as Record<string, unknown>)[name] : null;
}

function call(of: unknown, name: string, values: unknown[]): unknown {
  if (isSnapshot(of) && Object.hasOwn(snapshotMethods, name)) {
    return snapshotMethods[name]!(of as Snapshot, ...values);
  }
  if (typeof of === "string" && Object.hasOwn(stringMethods, name)) {
    return stringMethods[name]!(of, ...values);
  }
  throw new Unanswerable(`${name}() is not for this`);
}

/** Reads one expression of the rules. Whatever it doesn't know, a name or a sign, is an error at once. */
export function parseExpression(source: string, names: ReadonlySet<string>): Expression {
  const tokens = tokensOf(source);
  let place = 0;

  const fail = (): never => {
    throw new SyntaxError(`Not understood: "${tokens[place]!.text}" in ${source}`);
  };
  const next = () => tokens[place++]!;
  function take(sign: string): boolean {
    const token = tokens[place]!;
    if (token.kind !== "sign" || token.text !== sign) return false;
    place++;
    return true;
  }
  const expect = (sign: string) => take(sign) || fail();

  function list(end: string): Expression[] {
    const items: Expression[] = [];
    if (take(end)) return items;
    // After a comma another item must follow, so "[1,]" is a syntax error.
    do items.push(choice());
    while (take(","));
    expect(end);
    return items;
  }

  function atom(): Expression {
    if (take("(")) {
      const inner = choice();
      expect(")");
      return inner;
    }
    if (take("[")) {
      const items = list("]");
      return (scope) => items.map((item) => item(scope));
    }
    const { kind, text } = next();
    if (kind === "number") return () => Number(text);
    if (kind === "text") return () => text;
    // Quoted texts have returned by now, so 'true' in quotes stays a text.
    if (text === "true" || text === "false") return () => text === "true";
    if (text === "null") return () => null;
    if (kind === "name" && names.has(text)) return (scope) => scope[text];
    // Steps back so that the error names the token that was just read.
    place--;
    return fail();
  }

  function member(): Expression {
    let value = atom();
    while (take(".")) {
      // Each closure needs the value before this step. If it used the variable that is reassigned
      // below, it would call itself without end.
      const of = value;
      const { kind, text } = next();
      if (kind !== "name") fail();
      if (!take("(")) {
        value = (scope) => property(of(scope), text);
        continue;
      }
      // Only the name can be checked while parsing; whether the value has this method is decided
      // by call() when the rule runs.
      if (!Object.hasOwn(snapshotMethods, text) && !Object.hasOwn(stringMethods, text)) fail();
      const items = list(")");
      value = (scope) =>
        call(
          of(scope),
          text,
          items.map((item) => item(scope)),
        );
    }
    return value;
  }

  // Signs in front apply after members and before binary operations: "!a.b == c" means "(!(a.b))
  // == c".
  function unary(): Expression {
    if (take("!")) {
      const value = unary();
      return (scope) => !truth(value(scope));
    }
    if (take("-")) {
      const value = unary();
      return (scope) => numbers(0, value(scope)).reduce((x, y) => x - y);
    }
    return member();
  }

  // Parses one level of LEVELS, with the tighter levels as its operands. The loop groups from the
  // left: "10 - 3 - 2" becomes 7 - 2 = 5.
  function binary(level: number): Expression {
    const operations = LEVELS[level];
    if (!operations) return unary();
    let left = binary(level + 1);
    for (;;) {
      // take() also moves past the sign that it finds, so the right operand starts at the next
      // token.
      const sign = Object.keys(operations).find(take);
      if (!sign) return left;
      left = operations[sign]!(left, binary(level + 1));
    }
  }

  function choice(): Expression {
    const test = binary(0);
    if (!take("?")) return test;
    const yes = choice();
    expect(":");
    // Another choice may follow here, so "a ? b : c ? d : e" groups from the right.
    const no = choice();
    return (scope) => (truth(test(scope)) ? yes(scope) : no(scope));
  }

  const whole = choice();
  // Tokens left over mean that the text goes on after a complete expression, which is refused.
  return tokens[place]!.kind === "end" ? whole : fail();
}
