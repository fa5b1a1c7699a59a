/**
 * Refuses what the interface says in Chinese only: `npx tsx tables/texts/missing.ts`. Looks at the texts of prefabs and
 * client constants, and at those that the program gives to `i18n` or says in passing. Lines that only reach the log may
 * stay as they are. English that can't count to one is refused, too.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { english } from './english';
import { hasPlural } from './plurals';

const root = join(import.meta.dirname, '../..');
const CHINESE = /\p{Script=Han}/u;
const literal = /'((?:[^'\\\n]|\\.)*)'|"((?:[^"\\\n]|\\.)*)"/g;
/** Whoever is called so translates what it is given. */
const speaker = /\b(?:i18n|PopMgr\.Ins\.(?:show|addMidMsg))\(/g;
const quotedOrBracket = /'(?:[^'\\\n]|\\.)*'|"(?:[^"\\\n]|\\.)*"|`(?:[^`\\]|\\.)*`|[()]/g;
const template = /i18n`((?:[^`\\]|\\.)*)`/g;

function filesIn(folder: string): string[] {
  return readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
    .filter((name) => name.endsWith('.ts'))
    .map((name) => join(folder, name));
}

const textsOf = (code: string, pattern: RegExp) =>
  [...code.matchAll(pattern)].map(([, single, double]) => (single ?? double).replaceAll('\\n', '\n'));

/** What stands between the brackets of each call that speaks: also `i18n(isOurs ? '…' : '…')`. */
function spoken(code: string): string {
  let words = '';
  for (const { index, 0: call } of code.matchAll(speaker)) {
    const start = index + call.length;
    let depth = 1;
    for (const { index: place, 0: sign } of code.slice(start).matchAll(quotedOrBracket)) {
      if (sign === '(') depth++;
      else if (sign === ')') depth--;
      if (depth) continue;
      words += `${code.slice(start, start + place)}\n`;
      break;
    }
  }
  return words;
}

/** A template's values are numbered from 0. */
const numbered = (text: string) => {
  let place = 0;
  return text.replace(/\$\{[^}]*\}/g, () => `\${${place++}}`);
};

function missing(): Map<string, string> {
  const found = new Map<string, string>();
  for (const file of [...filesIn('assets'), ...filesIn('src')]) {
    if (/assets\/(standin|gallery)|english\.ts$/.test(file)) continue;
    const code = readFileSync(join(root, file), 'utf8').replace(/\/\*[\s\S]*?\*\//g, '');
    const holdsTexts = file.startsWith('assets') || file.startsWith(join('src', 'core', 'constant'));
    const texts = [
      ...textsOf(holdsTexts ? code : spoken(code), literal),
      ...textsOf(code, template).map(numbered),
    ];
    for (const text of texts) if (CHINESE.test(text) && !english[text]) found.set(text, file);
  }
  return found;
}

const untold = [...missing()].map(([text, file]) => `${file}: ${JSON.stringify(text)}`);
if (untold.length) {
  console.error(
    `Texts without English. They belong into the english.ts of their feature or bundle:\n${untold.join('\n')}`,
  );
  process.exit(1);
}

const plurals = Object.entries(english).filter(([, text]) => hasPlural(text));
if (plurals.length) {
  console.error(
    `Plurals behind a number, which may be 1. "Tries: 1" needs none:\n${plurals.map(([, text]) => text).join('\n')}`,
  );
  process.exit(1);
}
