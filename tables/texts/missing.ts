/**
 * Fails if interface texts lack English: `npx tsx tables/texts/missing.ts`. Checks the texts of prefabs and client
 * constants, and those that code passes to `i18n` or to toasts. Log lines may stay in Chinese. Also fails if an English
 * text has a plural after a number that may be 1.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join, sep } from 'node:path';
import { english } from './english';
import { hasPlural } from './plurals';

const root = join(import.meta.dirname, '../..');
const CHINESE = /\p{Script=Han}/u;
const literal = /'((?:[^'\\\n]|\\.)*)'|"((?:[^"\\\n]|\\.)*)"/g;
/** Calls that translate the texts passed to them. */
const translatingCall = /\b(?:i18n|PopMgr\.Ins\.(?:show|addMidMsg))\(/g;
const quotedOrBracket = /'(?:[^'\\\n]|\\.)*'|"(?:[^"\\\n]|\\.)*"|`(?:[^`\\]|\\.)*`|[()]/g;
const template = /i18n`((?:[^`\\]|\\.)*)`/g;

function filesIn(folder: string): string[] {
  return readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
    .filter((name) => name.endsWith('.ts'))
    .map((name) => `${folder}/${name.replaceAll(sep, '/')}`);
}

const textsOf = (code: string, pattern: RegExp) =>
  [...code.matchAll(pattern)].map(([, single, double]) => (single ?? double).replaceAll('\\n', '\n'));

/** The arguments of all translating calls, which may be expressions: `i18n(isOurs ? '…' : '…')`. */
function translatedArguments(code: string): string {
  let found = '';
  for (const { index, 0: call } of code.matchAll(translatingCall)) {
    const start = index + call.length;
    let depth = 1;
    for (const { index: place, 0: sign } of code.slice(start).matchAll(quotedOrBracket)) {
      if (sign === '(') depth++;
      else if (sign === ')') depth--;
      if (depth) continue;
      found += `${code.slice(start, start + place)}\n`;
      break;
    }
  }
  return found;
}

/** A template as its text is looked up: with its values replaced by their numbers, from 0. */
const numbered = (text: string) => {
  let place = 0;
  return text.replace(/\$\{[^}]*\}/g, () => `\${${place++}}`);
};

function missing(): Map<string, string> {
  const found = new Map<string, string>();
  for (const file of [...filesIn('assets'), ...filesIn('src')]) {
    if (/assets\/gallery|english\.ts$/.test(file)) continue;
    const code = readFileSync(join(root, file), 'utf8').replace(/\/\*[\s\S]*?\*\//g, '');
    const holdsTexts = file.startsWith('assets') || file.startsWith('src/core/constant/');
    const texts = [
      ...textsOf(holdsTexts ? code : translatedArguments(code), literal),
      ...textsOf(code, template).map(numbered),
    ];
    for (const text of texts) if (CHINESE.test(text) && !english[text]) found.set(text, file);
  }
  return found;
}

const untranslated = [...missing()].map(([text, file]) => `${file}: ${JSON.stringify(text)}`);
if (untranslated.length) {
  console.error(
    `Texts without English. They belong into the english.ts of their feature or bundle:\n${untranslated.join('\n')}`,
  );
  process.exit(1);
}

const plurals = Object.entries(english).filter(([, text]) => hasPlural(text));
if (plurals.length) {
  console.error(
    `Plurals after a number that may be 1. "Tries: 1" needs none:\n${plurals.map(([, text]) => text).join('\n')}`,
  );
  process.exit(1);
}
