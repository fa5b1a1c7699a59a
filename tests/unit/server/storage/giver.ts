/**
 * Anna gives Bella one thing after the other, says how many and when, and is killed after so many milliseconds: at any
 * moment, or with "half" while the files of a save take their places.
 */
import files from 'node:fs/promises';
import { syncBuiltinESMExports } from 'node:module';
import { part } from '#server/game/part';
import { sendMail, shared } from '#server/game/world/index';
import { village } from '../village';

export const given = part('Gifts', () => ({ count: 0 }));
export const gifts = shared('Gifts', () => ({ count: 0 }));

const die = () => process.kill(process.pid, 'SIGKILL');

/** One file of the next save never gets there; the others have the time to. */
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
  const { world, join } = village(folder);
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
