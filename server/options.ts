import { parseArgs } from 'node:util';
import { FAULTS, type Fault } from './socket/Faults';

export interface Options {
  port: number;
  host: string;
  data: string;
  rates: Partial<Record<Fault, number>>;
  testChannel: boolean;
}

export const usage = `Options:
  --port NUMBER       where it listens (8080)
  --host ADDRESS      for whom: this machine alone, unless told otherwise (127.0.0.1)
  --data FOLDER       where accounts and reports are kept (data)
  --fault KIND=RATE   lets things go wrong, such as drop=0.05; may be given several times
                      (${FAULTS.join(', ')})
  --test-channel      serves the test channel`;

/** Raises an error that says what is wrong. */
export function readOptions(args: string[]): Options {
  const text = { type: 'string' } as const;
  const { values } = parseArgs({
    args,
    options: {
      port: { ...text, default: '8080' },
      host: { ...text, default: '127.0.0.1' },
      data: { ...text, default: 'data' },
      fault: { ...text, multiple: true, default: [] },
      'test-channel': { type: 'boolean', default: false },
    },
  });
  const port = Number(values.port);
  if (!Number.isInteger(port) || port < 0 || port > 65535) throw new Error(`No port: ${values.port}`);
  return {
    port,
    host: values.host,
    data: values.data,
    rates: Object.fromEntries(values.fault.map(readRate)),
    testChannel: values['test-channel'],
  };
}

function readRate(text: string): [Fault, number] {
  const [kind, rate] = text.split('=');
  const fault = FAULTS.find((other) => other === kind);
  if (!fault || !(Number(rate) > 0 && Number(rate) <= 1)) throw new Error(`No fault with its rate: ${text}`);
  return [fault, Number(rate)];
}
