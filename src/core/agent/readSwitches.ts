import { readJson } from '#runtime/readJson';
import type { CheckConfig } from './HostAgent';

/**
 * Writes the channel's remote switches into the table. Each entry is a name, a colon and a value. A value that starts
 * with a bracket is JSON, one that starts with a number is a whole number, and any other is a text. An invalid entry
 * throws; those before it stay in the table.
 */
export function readSwitches(entries: string | string[] | undefined, table: CheckConfig): void {
  for (const entry of readJson(entries) as string[]) {
    const colon = entry.indexOf(':');
    if (colon < 0) throw new Error(`no colon in "${entry}"`);
    table[entry.slice(0, colon)] = readValue(entry.slice(colon + 1));
  }
}

function readValue(text: string): unknown {
  if (/^[[{]/.test(text)) return JSON.parse(text);
  const number = Number.parseInt(text, /^\s*[+-]?0x/i.test(text) ? 16 : 10);
  return Number.isNaN(number) ? text : number;
}
