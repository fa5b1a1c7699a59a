type CodeLookup = (code: string) => string;

let getCode: CodeLookup | undefined;

/** Installs the look-up from source text to shown text. Without one, source texts are shown as they stand. */
export function setGetCodeFun(lookup: CodeLookup | undefined): void {
  getCode = lookup;
}

/** Where one source needs two translations, it bears a mark that nobody sees: "突 破@fishing", "${0}@ago". */
export const withoutMark = (text: string): string =>
  text.includes('@') ? text.replace(/([\p{Script=Han}}])@[a-z]+$/u, '$1') : text;

/** The shown text of a source text. Each value takes the first place that bears its number. */
export function __i18n(code: string | undefined, values: readonly unknown[] = []): string {
  let text = withoutMark((code && getCode ? getCode(code) : code) || '');
  // A function, because a replacement text would give meaning to the dollar signs in a value.
  for (let i = 0; i < values.length; i++) text = text.replace(`\${${i}}`, () => String(values[i]));
  return text;
}

/**
 * Every text that is shown passes through here, as a call or as a template tag:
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

/** What stands between a caption, or a speaker, and what follows: "：", in English ": ". */
export const colon = (): string => i18n('：');

/** Things in a row: "攻击、生命", "Attack, Life". */
export const listed = (words: readonly string[]): string => words.join(i18n('、'));

/** Puts a value behind its caption, which may end with a colon: "战力:1万", "Power: 10K", "Ends in 3 d". */
export function captioned(caption: string, value: string | number): string {
  return colon() === '：' ? caption + value : `${caption.replace('：', ':').trimEnd()} ${value}`;
}

// Scripts of the host page call them by name.
Object.assign(globalThis, { i18n, __i18n, setGetCodeFun });
