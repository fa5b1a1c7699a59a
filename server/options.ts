import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { LanguageType } from '#core/constant/LanguageType';
import { FAULTS, type Fault } from './socket/Faults';

export interface Options {
  port: number;
  host: string;
  /** The address that players open if a proxy or a tunnel leads to the server. */
  address: URL | undefined;
  data: string;
  rates: Partial<Record<Fault, number>>;
  testChannel: boolean;
  /** Initial language of new players. */
  language: LanguageType;
  /** Serves the pages from their sources, and reloads them on changes. */
  dev: boolean;
  /** Whether each login gives players everything that they lack, for trying the game out. */
  rich: boolean;
  /** Names or codes of activities that run regardless of the calendar. */
  events: readonly string[];
  /** Seconds of each phase of the guild war; undefined for the normal lengths. */
  warPhases: number | undefined;
}

const LANGUAGES: Readonly<Partial<Record<string, LanguageType>>> = {
  zh: LanguageType.Chinese,
  en: LanguageType.English,
};

/** Help text. It is a plain file, so that `npm start -- --help` works before packages are installed. */
export const usage = readFileSync(join(import.meta.dirname, 'usage.txt'), 'utf8').trimEnd();

/** Parses the command line. Throws an error with a message for the user. */
export function readOptions(args: string[]): Options {
  const text = { type: 'string' } as const;
  const { values } = parseArgs({
    args,
    options: {
      port: { ...text, default: '8080' },
      host: { ...text, default: '127.0.0.1' },
      address: text,
      data: text,
      fault: { ...text, multiple: true, default: [] },
      'test-channel': { type: 'boolean', default: false },
      dev: { type: 'boolean', default: false },
      player: text,
      lang: { ...text, default: 'zh' },
      events: { ...text, default: '' },
      'war-phases': text,
    },
  });
  const { dev, data = dev ? 'data/dev' : 'data', player = dev ? 'rich' : 'new' } = values;
  if (player !== 'new' && player !== 'rich') throw new Error(`Unknown kind of player: ${player}`);
  const language = LANGUAGES[values.lang];
  if (!language) throw new Error(`Unknown language: ${values.lang}`);
  const warPhases = values['war-phases'] === undefined ? undefined : Number(values['war-phases']);
  if (warPhases !== undefined && !(Number.isInteger(warPhases) && warPhases >= 20 && warPhases <= 60)) {
    throw new Error(`Phases of the guild war must last 20 to 60 seconds, not ${values['war-phases']}`);
  }
  const port = Number(values.port);
  if (!Number.isInteger(port) || port < 0 || port > 65535)
    throw new Error(`Not a port number: ${values.port}`);
  return {
    port,
    host: values.host,
    address: values.address === undefined ? undefined : readAddress(values.address),
    data,
    rates: Object.fromEntries(values.fault.map(readRate)),
    // Only the test channel offers other languages than Chinese.
    testChannel: values['test-channel'] || dev || language !== LanguageType.Chinese,
    language,
    dev,
    rich: player === 'rich',
    events: values.events.split(',').filter(Boolean),
    warPhases,
  };
}

function readAddress(text: string): URL {
  const address = URL.canParse(text) ? new URL(text) : undefined;
  if (!address || !/^https?:$/.test(address.protocol) || address.href !== `${address.origin}/`)
    throw new Error(`Not an address without a path, such as https://game.example.org: ${text}`);
  return address;
}

function readRate(text: string): [Fault, number] {
  const [kind, rate] = text.split('=');
  const fault = FAULTS.find((other) => other === kind);
  if (!fault || !(Number(rate) > 0 && Number(rate) <= 1))
    throw new Error(`Not a fault with a rate from 0 to 1: ${text}`);
  return [fault, Number(rate)];
}
