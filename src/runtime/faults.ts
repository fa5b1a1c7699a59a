/** Takes a fault: what it is, where it happened, and what else is known. */
export type FaultHearer = (
  message: string,
  file?: string,
  line?: number,
  column?: number,
  detail?: string,
) => void;

let hearer: FaultHearer | undefined;
let isTelling = false;

/** Names who hears of every fault, wherever it was caught. There is one at a time. */
export function hearFaults(hear: FaultHearer): void {
  hearer = hear;
  globalThis.onunhandledrejection = ({ reason }) => tellError(reason, 'Nobody waited for a promise');
}

/** For what the player hardly notices, but the makers of the game must know. */
function tellFault(...fault: Parameters<FaultHearer>): void {
  // Telling of a fault may fail too.
  if (!hearer || isTelling) return;
  isTelling = true;
  try {
    hearer(...fault);
  } catch (error) {
    console.error('A fault cannot be told', error);
  } finally {
    isTelling = false;
  }
}

/** The line of a stack that says where it begins, as the browsers write it. */
const PLACE = /(?:\(|@|at )([^\s()@]+):(\d+):(\d+)\)?$/m;

/** Tells of something that was thrown, and what was going on. */
export function tellError(error: unknown, context = ''): void {
  const stack = error instanceof Error ? (error.stack ?? '') : '';
  const [, file, line, column] = PLACE.exec(stack) ?? [];
  const detail = [context, stack].filter((text) => text).join('\n');
  tellFault(
    String(error),
    file,
    line ? Number(line) : undefined,
    column ? Number(column) : undefined,
    detail,
  );
}
