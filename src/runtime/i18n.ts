type CodeLookup = (code: string) => string;

let getCode: CodeLookup | undefined;

/** Sets the function that finds the translation of a source text. Without one, source texts are shown unchanged. */
export function setGetCodeFun(lookup: CodeLookup | undefined): void {
  getCode = lookup;
}

/** Removes the mark by which equal source texts can have different translations: "突 破@fishing", "${0}@ago". */
export const withoutMark = (text: string): string =>
  text.includes('@') ? text.replace(/([\p{Script=Han}}])@[a-z]+$/u, '$1') : text;

/** Translates a source text. Each value replaces the first placeholder with its index. */
export function __i18n(code: string | undefined, values: readonly unknown[] = []): string {
  let text = withoutMark((code && getCode ? getCode(code) : code) || '');
  // A function, as dollar signs in a replacement text would have a special meaning.
  for (let i = 0; i < values.length; i++) text = text.replace(`\${${i}}`, () => String(values[i]));
  return text;
}

/**
 * Every text that players see passes through here, as a call or as a template tag:
 * i18n('确定') and i18n`${days}天${hours}时`, whose source text numbers its values from 0.
 */
export function i18n(text: string, ...values: unknown[]): string;
export function i18n(parts: TemplateStringsArray, ...values: unknown[]): string;
export function i18n(text: unknown, ...values: unknown[]): string | undefined {
  if (typeof text === 'string') return __i18n(text, values);
  if (!Array.isArray(text)) return undefined;
  return __i18n(
    text.reduce((code, part, i) => `${code}\${${i - 1}}${part}`),
    values,
  );
}

/** Separator after a caption or a speaker's name: "：", in English ": ". */
export const colon = (): string => i18n('：');

/** Joins words to a list: "攻击、生命", "Attack, Life". */
export const listed = (words: readonly string[]): string => words.join(i18n('、'));

/** Puts a value behind its caption, which may end with a colon: "战力:1万", "Power: 10K", "Ends in 3 d". */
export function captioned(caption: string, value: string | number): string {
  return colon() === '：' ? caption + value : `${caption.replace('：', ':').trimEnd()} ${value}`;
}

// Scripts of the host page use these globals.
Object.assign(globalThis, { i18n, __i18n, setGetCodeFun });
