import { isBranch, valueAt, type Path, type Value } from "../database/value.ts";
import { parseExpression, Unanswerable, type Expression, type Scope } from "./expression.ts";
import { Snapshot } from "./snapshot.ts";

/** Who asks: nobody, or a person with the claims of their token. */
export type Auth = {
  uid: string;
  provider: string;
  token: Readonly<Record<string, unknown>>;
} | null;

const KINDS = [".read", ".write", ".validate"] as const;
type Kind = (typeof KINDS)[number];

/** The rules of one place in the data, and of those below it. */
export interface Rules {
  guards: Partial<Record<Kind, Expression>>;
  children: ReadonlyMap<string, Rules>;
  wildcard: { name: string; rules: Rules } | null;
}

const isKind = (key: string): key is Kind => KINDS.some((kind) => kind === key);

function parseGuard(kind: Kind, source: unknown, wildcards: readonly string[]): Expression {
  if (typeof source === "boolean") return () => source;
  if (typeof source !== "string") throw new SyntaxError(`${kind} is neither a text nor a boolean`);
  const names = ["auth", "root", "data", "now", ...wildcards];
  return parseExpression(source, new Set(kind === ".read" ? names : [...names, "newData"]));
}

function parseNode(json: unknown, wildcards: readonly string[]): Rules {
  if (typeof json !== "object" || json === null || Array.isArray(json)) {
    throw new SyntaxError("Rules are an object");
  }
  const guards: Rules["guards"] = {};
  const children = new Map<string, Rules>();
  let wildcard: Rules["wildcard"] = null;
  for (const [key, inner] of Object.entries(json)) {
    if (isKind(key)) guards[key] = parseGuard(key, inner, wildcards);
    else if (key.startsWith(".")) throw new SyntaxError(`${key} is not known here`);
    else if (!key.startsWith("$")) children.set(key, parseNode(inner, wildcards));
    else if (wildcard) throw new SyntaxError(`${key} is the second wildcard of its place`);
    else wildcard = { name: key, rules: parseNode(inner, [...wildcards, key]) };
  }
  return { guards, children, wildcard };
}

/** Reads the rules file. One that it can't wholly understand is an error: nothing passes by mistake. */
export function parseRules(json: unknown): Rules {
  const file = json as { rules?: unknown } | null;
  if (Object.keys(file ?? {}).join() !== "rules")
    throw new SyntaxError("The file holds just rules");
  return parseNode(file?.rules, []);
}

function holds(expression: Expression | undefined, scope: Scope): boolean {
  try {
    return expression?.(scope) === true;
  } catch (error) {
    if (error instanceof Unanswerable) return false;
    throw error;
  }
}

interface Step {
  rules: Rules;
  path: Path;
  wildcards: Readonly<Record<string, string>>;
}

function below({ rules, path, wildcards }: Step, key: string): Step | null {
  const inner = [...path, key];
  const named = rules.children.get(key);
  if (named) return { rules: named, path: inner, wildcards };
  if (!rules.wildcard) return null;
  const { name, rules: any } = rules.wildcard;
  return { rules: any, path: inner, wildcards: { ...wildcards, [name]: key } };
}

function stepsTo(rules: Rules, path: Path): Step[] {
  const steps: Step[] = [{ rules, path: [], wildcards: {} }];
  for (const key of path) {
    const next = below(steps.at(-1)!, key);
    if (!next) break;
    steps.push(next);
  }
  return steps;
}

/** What the rules are asked about: the data as it is, and as it would be. */
export interface Question {
  auth: Auth;
  now: number;
  before: Value | null;
  after: Value | null;
}

const scopeOf = ({ auth, now, before, after }: Question, { path, wildcards }: Step): Scope => ({
  ...wildcards,
  auth,
  now,
  root: new Snapshot(before),
  data: new Snapshot(before, path),
  newData: new Snapshot(after, path),
});

/** A right that is given at one place holds for all below it. */
const grants = (rules: Rules, kind: ".read" | ".write", question: Question, path: Path) =>
  stepsTo(rules, path).some((step) => holds(step.rules.guards[kind], scopeOf(question, step)));

export const mayRead = (rules: Rules, question: Question, path: Path) =>
  grants(rules, ".read", question, path);

/** Whatever there is at this place is valid, and what lies below it on the written path or within it. */
function isValid(question: Question, step: Step, written: Path): boolean {
  const value = valueAt(question.after, step.path);
  if (value === null) return true;
  const guard = step.rules.guards[".validate"];
  if (guard && !holds(guard, scopeOf(question, step))) return false;
  const nextKey = written[step.path.length];
  const keys = nextKey !== undefined ? [nextKey] : isBranch(value) ? [...value.keys()] : [];
  return keys.every((key) => {
    const next = below(step, key);
    return !next || isValid(question, next, written);
  });
}

/** What is removed needs no validation. */
export function mayWrite(rules: Rules, question: Question, path: Path): boolean {
  if (!grants(rules, ".write", question, path)) return false;
  if (valueAt(question.after, path) === null) return true;
  return isValid(question, { rules, path: [], wildcards: {} }, path);
}
