import type { GMCommandVo } from './GMCommandVo';
import { GMCustomCommand } from './GMCustomCommand';
import { GMModule } from './GMModule';

/** Runs a command of the console: on the client if it can run there, else on the server. */
export function runCommand(
  { name = 'AddRewards', template, run }: GMCommandVo,
  texts: readonly string[],
): void {
  const operation = run ?? (Object.hasOwn(GMCustomCommand, name) ? GMCustomCommand[name] : undefined);
  if (operation) operation(texts);
  else
    GMModule.Ins.order(
      name,
      template?.replace(/\$\{(\d+)\}/g, (_, place) => texts[Number(place)] ?? ''),
    );
}
