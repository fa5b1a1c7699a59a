/** Reports a fault: its message, where it happened, and further details. */
export type FaultReporter = (
  message: string,
  file?: string,
  line?: number,
  column?: number,
  detail?: string,
) => void;

let reporter: FaultReporter | undefined;
let isReporting = false;

/** Sets the function that gets every fault, also those that were caught. It replaces the one before. */
export function setFaultReporter(report: FaultReporter): void {
  reporter = report;
  globalThis.onunhandledrejection = ({ reason }) => reportFault(reason, 'Unhandled rejection of a promise');
}

function passToReporter(...fault: Parameters<FaultReporter>): void {
  // An error in the reporter must not be reported in turn.
  if (!reporter || isReporting) return;
  isReporting = true;
  try {
    reporter(...fault);
  } catch (error) {
    console.error('A fault could not be reported', error);
  } finally {
    isReporting = false;
  }
}

/** Matches the first line of a stack trace with a file, line and column, in the form of any browser. */
const STACK_PLACE = /^(?: *at (?:[^(\n]* \()?|[^@\n]*@)(.+?):(\d+):(\d+)\)?$/m;

/** Reports something that was thrown. `context` says what the code was doing. */
export function reportFault(error: unknown, context = ''): void {
  const stack = error instanceof Error ? (error.stack ?? '') : '';
  const [, file, line, column] = STACK_PLACE.exec(stack) ?? [];
  const detail = [context, stack].filter((text) => text).join('\n');
  passToReporter(
    String(error),
    file,
    line ? Number(line) : undefined,
    column ? Number(column) : undefined,
    detail,
  );
}
