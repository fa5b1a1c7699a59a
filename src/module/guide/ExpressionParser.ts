import { LogMgr } from '#runtime/LogMgr';

/** A function of the language: gets all its arguments in one array. */
export type GuideFunction = (args: unknown[]) => unknown;

type Evaluate = () => unknown;
type Compare = (a: number, b: number) => boolean;

const compares: Readonly<Record<string, Compare>> = {
  '>=': (a, b) => a >= b,
  '<=': (a, b) => a <= b,
  '>': (a, b) => a > b,
  '<': (a, b) => a < b,
};
const same = (a: unknown, b: unknown) => String(a) === String(b);

const TOKEN = /\s*(?:(&&|\|\||==|!=|>=|<=|[()!,<>])|'([^']*)'|([^\s&|=!<>(),']+))/y;
/** Value of `Reader.sign` when no sign follows. */
const NO_SIGN = '';

interface Token {
  readonly text: string;
  /** Whether it is a word or a quoted text, and no sign such as `&&` or a bracket. */
  readonly isWord: boolean;
}

/**
 * The language in which the tutorial is written: calls of named functions, such as
 * `isHangupPass(3)&&!hasPopView()`, with `||`, brackets and comparisons. A word without brackets is text, or a number
 * if it looks like one.
 */
export class ExpressionParser {
  private readonly functions = new Map<string, GuideFunction>();
  private readonly compiled = new Map<string, Evaluate>();
  private readonly missing = new Set<string>();

  addFunction(name: string, fn: GuideFunction): void {
    this.functions.set(name, fn);
  }

  /** Evaluates an expression. One that can't be read is logged once, and gives undefined. */
  run(expression: string): unknown {
    let evaluate = this.compiled.get(expression);
    if (!evaluate) {
      evaluate = this.compile(expression);
      this.compiled.set(expression, evaluate);
    }
    return evaluate();
  }

  private compile(expression: string): Evaluate {
    try {
      return new Reader(expression, (name, args) => this.call(name, args)).readAll();
    } catch (error) {
      LogMgr.logError(`The tutorial has an invalid expression: ${expression}`, error);
      return () => undefined;
    }
  }

  private call(name: string, args: unknown[]): unknown {
    const fn = this.functions.get(name);
    if (fn) return fn(args);
    // The feature that adds the function may be missing.
    if (!this.missing.has(name)) LogMgr.log(`The tutorial uses the unknown function "${name}"`);
    this.missing.add(name);
    return undefined;
  }
}

class Reader {
  private readonly tokens: Token[] = [];
  private next = 0;

  constructor(
    expression: string,
    private readonly call: (name: string, args: unknown[]) => unknown,
  ) {
    const source = expression.trim();
    TOKEN.lastIndex = 0;
    while (TOKEN.lastIndex < source.length) {
      const from = TOKEN.lastIndex;
      const match = TOKEN.exec(source);
      if (!match) throw new Error(`Unexpected characters: "${source.slice(from)}"`);
      const [, sign, quoted, word] = match;
      this.tokens.push({ text: sign ?? quoted ?? word, isWord: sign === undefined });
    }
  }

  readAll(): Evaluate {
    const value = this.readOr();
    if (this.next < this.tokens.length)
      throw new Error(`Expected the end instead of "${this.tokens[this.next].text}"`);
    return value;
  }

  private readOr(): Evaluate {
    const first = this.readAnd();
    if (!this.take('||')) return first;
    const other = this.readOr();
    return () => first() || other();
  }

  private readAnd(): Evaluate {
    const first = this.readComparison();
    if (!this.take('&&')) return first;
    const other = this.readAnd();
    return () => first() && other();
  }

  private readComparison(): Evaluate {
    const first = this.readValue();
    const sign = this.sign;
    if (sign === '==' || sign === '!=') {
      this.next++;
      const other = this.readValue();
      return () => same(first(), other()) === (sign === '==');
    }
    const compare = compares[sign];
    if (!compare) return first;
    this.next++;
    const other = this.readValue();
    return () => compare(Number(first()), Number(other()));
  }

  private readValue(): Evaluate {
    if (this.take('!')) {
      const value = this.readValue();
      return () => !value();
    }
    if (this.take('(')) {
      const value = this.readOr();
      this.expect(')');
      return value;
    }
    const token = this.tokens[this.next++];
    if (!token?.isWord) throw new Error(`Expected a value instead of "${token?.text ?? 'the end'}"`);
    const { text } = token;
    if (!this.take('(')) {
      const value = text !== '' && Number.isFinite(Number(text)) ? Number(text) : text;
      return () => value;
    }
    const args: Evaluate[] = [];
    while (!this.take(')')) {
      if (args.length) this.expect(',');
      args.push(this.readOr());
    }
    return () =>
      this.call(
        text,
        args.map((arg) => arg()),
      );
  }

  private get sign(): string {
    const token = this.tokens[this.next];
    return token && !token.isWord ? token.text : NO_SIGN;
  }

  private take(sign: string): boolean {
    if (this.sign !== sign) return false;
    this.next++;
    return true;
  }

  private expect(sign: string): void {
    if (!this.take(sign)) throw new Error(`Expected "${sign}"`);
  }
}
