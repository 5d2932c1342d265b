import { isBranch, toPath, valueAt, type Path, type Value } from "../database/value.ts";

/*
 * Evaluates the access rules of the hosted database, from the same file. Their expressions are JavaScript
 * with a few predefined names.
 */

/** The user who makes a request, with the claims of their token; null if signed out. */
export type Auth = {
  uid: string;
  provider: string;
  token: Readonly<Record<string, unknown>>;
} | null;

/** Access to a node of the data from an expression. */
class Snapshot {
  readonly #root: Value | null;
  readonly #path: Path;
  constructor(root: Value | null, path: Path = []) {
    this.#root = root;
    this.#path = path;
  }
  /** Undefined for an absent node, so that every comparison is false. */
  val = () => valueAt(this.#root, this.#path) ?? undefined;
  exists = () => this.val() !== undefined;
  child = (path: string) => new Snapshot(this.#root, [...this.#path, ...toPath(path)]);
  parent = () => new Snapshot(this.#root, this.#path.slice(0, -1));
  hasChild = (path: string) => this.child(path).exists();
  hasChildren = (keys: readonly string[]) => keys.every(this.hasChild);
  isString = () => typeof this.val() === "string";
  isNumber = () => typeof this.val() === "number";
  isBoolean = () => typeof this.val() === "boolean";
  /** Always null: the local database refuses values with a priority. */
  getPriority = () => null;
}

type Scope = Readonly<Record<string, unknown>>;
type Expression = (scope: Scope) => boolean;

const MEMBERS = [...Object.keys(new Snapshot(null)), "uid", "length"];

/** Throws for unknown names and assignments, like the hosted database. */
function parseExpression(source: string, names: readonly string[]): Expression {
  const known = new Set([...names, ...MEMBERS, "true", "false", "null"]);
  const code = source.replaceAll(/'[^']*'/g, "''");
  const unknown = code.match(/\$?\b[a-z]\w*|[^=!<>]=(?!=)/gi)?.find((word) => !known.has(word));
  if (unknown) throw new SyntaxError(`Not understood: "${unknown}" in ${source}`);
  const run = new Function(...names, `return ${source}`);
  return (scope) => {
    try {
      return run(...names.map((name) => scope[name])) === true;
    } catch {
      // For instance `auth.uid` of a user who is signed out.
      return false;
    }
  };
}

const KINDS = [".read", ".write", ".validate"] as const;
type Kind = (typeof KINDS)[number];
const isKind = (key: string): key is Kind => KINDS.some((kind) => kind === key);

/** The rules of one path and of the paths below it. */
export interface Rules {
  expressions: Partial<Record<Kind, Expression>>;
  children: ReadonlyMap<string, Rules>;
  wildcard: { name: string; rules: Rules } | null;
}

function parseNode(json: unknown, wildcards: readonly string[]): Rules {
  if (typeof json !== "object" || json === null) throw new SyntaxError("Rules are an object");
  const expressions: Rules["expressions"] = {};
  const children = new Map<string, Rules>();
  let wildcard: Rules["wildcard"] = null;
  for (const [key, inner] of Object.entries(json)) {
    if (isKind(key)) {
      const names = ["auth", "root", "data", "now", ...wildcards];
      if (key !== ".read") names.push("newData");
      if (typeof inner !== "string" && typeof inner !== "boolean") {
        throw new SyntaxError(`${key} is no expression`);
      }
      expressions[key] = parseExpression(String(inner), names);
    } else if (key.startsWith(".")) throw new SyntaxError(`${key} is not known here`);
    else if (!key.startsWith("$")) children.set(key, parseNode(inner, wildcards));
    else wildcard = { name: key, rules: parseNode(inner, [...wildcards, key]) };
  }
  return { expressions, children, wildcard };
}

/** Parses a file of rules. Throws if the hosted database would refuse it. */
export const parseRules = (file: { rules: unknown }): Rules => parseNode(file.rules, []);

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

/** A request to check: the user, and the data before and after a write. */
export interface Question {
  auth: Auth;
  now: number;
  before: Value | null;
  after: Value | null;
}

/** Evaluates one rule; null if the path has none of this kind. */
function ask(kind: Kind, { auth, now, before, after }: Question, step: Step): boolean | null {
  const { rules, path, wildcards } = step;
  const expression = rules.expressions[kind];
  if (!expression) return null;
  return expression({
    ...wildcards,
    auth,
    now,
    root: new Snapshot(before),
    data: new Snapshot(before, path),
    newData: new Snapshot(after, path),
  });
}

/** Whether access is granted. A rule that grants it also does so for all paths below. */
function grants(kind: ".read" | ".write", question: Question, step: Step, path: Path): boolean {
  if (ask(kind, question, step)) return true;
  const key = path[step.path.length];
  const next = key === undefined ? null : below(step, key);
  return next !== null && grants(kind, question, next, path);
}

const top = (rules: Rules): Step => ({ rules, path: [], wildcards: {} });

export const mayRead = (rules: Rules, question: Question, path: Path) =>
  grants(".read", question, top(rules), path);

/** Evaluates the validation rules of this path, and of all written paths below it. Absent data is valid. */
function isValid(question: Question, step: Step, written: Path): boolean {
  const value = valueAt(question.after, step.path);
  if (value === null) return true;
  if (ask(".validate", question, step) === false) return false;
  const nextKey = written[step.path.length];
  const keys = nextKey !== undefined ? [nextKey] : isBranch(value) ? [...value.keys()] : [];
  return keys.every((key) => {
    const next = below(step, key);
    return !next || isValid(question, next, written);
  });
}

/** Whether a write is allowed. A removal must leave the records above it valid. */
export const mayWrite = (rules: Rules, question: Question, path: Path) =>
  grants(".write", question, top(rules), path) && isValid(question, top(rules), path);
