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
const END = '';

interface Token {
  readonly text: string;
  /** Says something itself, instead of holding others together. */
  readonly isWord: boolean;
}

/**
 * The language in which the tutorial is written: calls of named functions, such as
 * `isHangupPass(3)&&!hasPopView()`, with `||`, brackets and comparisons. A word without brackets is text, or a number if
 * it looks like one.
 */
export class ExpressionParser {
  private readonly functions = new Map<string, GuideFunction>();
  private readonly compiled = new Map<string, Evaluate>();
  private readonly missing = new Set<string>();

  addFunction(name: string, fn: GuideFunction): void {
    this.functions.set(name, fn);
  }

  /** The value of the whole expression. One that can't be read is told of once, and has none. */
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
      LogMgr.logError(`The tutorial holds an expression that can't be read: ${expression}`, error);
      return () => undefined;
    }
  }

  private call(name: string, args: unknown[]): unknown {
    const fn = this.functions.get(name);
    if (fn) return fn(args);
    // Its feature isn't there.
    if (!this.missing.has(name)) LogMgr.log(`The tutorial asks for "${name}", which nobody knows`);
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
      if (!match) throw new Error(`"${source.slice(from)}" makes no sense`);
      const [, sign, quoted, word] = match;
      this.tokens.push({ text: sign ?? quoted ?? word, isWord: sign === undefined });
    }
  }

  readAll(): Evaluate {
    const value = this.either();
    if (this.next < this.tokens.length) throw new Error(`"${this.tokens[this.next].text}" comes too late`);
    return value;
  }

  private either(): Evaluate {
    const first = this.both();
    if (!this.take('||')) return first;
    const other = this.either();
    return () => first() || other();
  }

  private both(): Evaluate {
    const first = this.comparison();
    if (!this.take('&&')) return first;
    const other = this.both();
    return () => first() && other();
  }

  private comparison(): Evaluate {
    const first = this.single();
    const sign = this.sign;
    if (sign === '==' || sign === '!=') {
      this.next++;
      const other = this.single();
      return () => same(first(), other()) === (sign === '==');
    }
    const compare = compares[sign];
    if (!compare) return first;
    this.next++;
    const other = this.single();
    return () => compare(Number(first()), Number(other()));
  }

  private single(): Evaluate {
    if (this.take('!')) {
      const value = this.single();
      return () => !value();
    }
    if (this.take('(')) {
      const value = this.either();
      this.expect(')');
      return value;
    }
    const token = this.tokens[this.next++];
    if (!token?.isWord) throw new Error(`"${token?.text ?? 'the end'}" comes too early`);
    const { text } = token;
    if (!this.take('(')) {
      const value = text !== '' && Number.isFinite(Number(text)) ? Number(text) : text;
      return () => value;
    }
    const args: Evaluate[] = [];
    while (!this.take(')')) {
      if (args.length) this.expect(',');
      args.push(this.either());
    }
    return () =>
      this.call(
        text,
        args.map((arg) => arg()),
      );
  }

  private get sign(): string {
    const token = this.tokens[this.next];
    return token && !token.isWord ? token.text : END;
  }

  private take(sign: string): boolean {
    if (this.sign !== sign) return false;
    this.next++;
    return true;
  }

  private expect(sign: string): void {
    if (!this.take(sign)) throw new Error(`"${sign}" is missing`);
  }
}
