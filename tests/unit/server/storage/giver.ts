/**
 * A process in which Anna gives Bella one item after the other and prints their number and the time. It is killed after
 * `ms` milliseconds: at any moment, or in mode "half" while the files of a save are renamed.
 */
import files from 'node:fs/promises';
import { syncBuiltinESMExports } from 'node:module';
import { part } from '#server/game/part';
import { sendMail, shared } from '#server/game/world/index';
import { createTestWorld } from '../testWorld';

export const given = part('Gifts', () => ({ count: 0 }));
export const gifts = shared('Gifts', () => ({ count: 0 }));

const die = () => process.kill(process.pid, 'SIGKILL');

/** Kills the process during the next save: its first file is never renamed, and the others have time to be. */
function dieHalfway(): void {
  const { rename } = files;
  files.rename = () => {
    files.rename = rename;
    syncBuiltinESMExports();
    setTimeout(die, 20);
    return new Promise(() => undefined);
  };
  syncBuiltinESMExports();
}

async function giveUntilKilled(folder: string, mode: string, ms: number): Promise<never> {
  const { world, join } = createTestWorld(folder);
  const [anna, bella] = [await join('anna'), await join('bella')];
  const give = () => {
    const count = ++given(anna.player).count;
    gifts(anna.player).count++;
    sendMail(bella.player, 1, [[3, 1, count]]);
    process.stdout.write(`${count} ${Date.now()}\n`);
    return {};
  };
  setTimeout(mode === 'half' ? dieHalfway : die, ms);
  for (;;) {
    await world.answer(anna.player, give, {});
    await new Promise((resolve) => setTimeout(resolve, 1));
  }
}

const [, , folder, mode, ms] = process.argv;
if (mode === 'half' || mode === 'any') giveUntilKilled(folder, mode, Number(ms));
