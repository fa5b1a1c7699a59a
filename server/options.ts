import { parseArgs } from 'node:util';
import { LanguageType } from '#core/constant/LanguageType';
import { FAULTS, type Fault } from './socket/Faults';

export interface Options {
  port: number;
  host: string;
  data: string;
  rates: Partial<Record<Fault, number>>;
  testChannel: boolean;
  /** In which new players begin. */
  language: LanguageType;
  /** Serves the pages from their sources, and follows these. */
  dev: boolean;
  /** Players have everything there is. */
  rich: boolean;
  /** Activities that run whatever the calendar says, by their names or codes. */
  events: readonly string[];
  /** How long each phase of the guild war lasts, in seconds; nothing: as in the real game. */
  warPhases: number | undefined;
}

const LANGUAGES: Readonly<Partial<Record<string, LanguageType>>> = {
  zh: LanguageType.Chinese,
  en: LanguageType.English,
};

export const usage = `Options:
  --port NUMBER       where it listens (8080)
  --host ADDRESS      for whom: this machine alone, unless told otherwise (127.0.0.1). Whoever calls it by a name of its
                      own, and not by an address, gives that name here
  --data FOLDER       where accounts and reports are kept (data; data/dev with --dev)
  --fault KIND=RATE   lets things go wrong, such as drop=0.05; may be given several times
                      (${FAULTS.join(', ')})
  --lang en           serves the test channel, in English
  --test-channel      serves the test channel, whose players can choose the language
  --dev               follows changes, and lets players in without agreements and advice; the address opens screens:
                      /?open=ItemDetailView or /?open=HangUpView,ItemDetailView&lang=en
                      and test scenes without a login: /?scene=BattleAIDebug, /?scene=BattleDebug. The button "GM"
                      opens a console that grants things, skips stages and turns the clock
  --events NAMES      lets activities run whatever the calendar says, such as GroupBuying,NewRole; "all" for each
  --war-phases SECONDS
                      shortens each phase of the guild war to 20 to 60 seconds
  --player KIND       "new", or "rich": has everything there is (new; rich with --dev)`;

/** Raises an error that says what is wrong. */
export function readOptions(args: string[]): Options {
  const text = { type: 'string' } as const;
  const { values } = parseArgs({
    args,
    options: {
      port: { ...text, default: '8080' },
      host: { ...text, default: '127.0.0.1' },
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
  if (player !== 'new' && player !== 'rich') throw new Error(`No kind of player: ${player}`);
  const language = LANGUAGES[values.lang];
  if (!language) throw new Error(`No language: ${values.lang}`);
  const warPhases = values['war-phases'] === undefined ? undefined : Number(values['war-phases']);
  if (warPhases !== undefined && !(Number.isInteger(warPhases) && warPhases >= 20 && warPhases <= 60)) {
    throw new Error(`Phases of the guild war last 20 to 60 seconds: ${values['war-phases']}`);
  }
  const port = Number(values.port);
  if (!Number.isInteger(port) || port < 0 || port > 65535) throw new Error(`No port: ${values.port}`);
  return {
    port,
    host: values.host,
    data,
    rates: Object.fromEntries(values.fault.map(readRate)),
    // It is the one that speaks other languages.
    testChannel: values['test-channel'] || dev || language !== LanguageType.Chinese,
    language,
    dev,
    rich: player === 'rich',
    events: values.events.split(',').filter(Boolean),
    warPhases,
  };
}

function readRate(text: string): [Fault, number] {
  const [kind, rate] = text.split('=');
  const fault = FAULTS.find((other) => other === kind);
  if (!fault || !(Number(rate) > 0 && Number(rate) <= 1)) throw new Error(`No fault with its rate: ${text}`);
  return [fault, Number(rate)];
}
