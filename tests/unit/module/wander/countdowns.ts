import { untilNextDay } from '#server/game/days';
import { textsIn } from './screen';
import type { WholeGame } from './WholeGame';

/** Seconds left in a text with a countdown such as "01:02:05" or "5分3秒"; infinite in others. */
function secondsIn(text: string): number {
  const [, hours = 0, minutes, seconds] = /(?:(\d+):)?(\d+)[:分](\d+)/.exec(text) ?? [];
  return seconds ? 3600 * Number(hours) + 60 * Number(minutes) + Number(seconds) : Number.POSITIVE_INFINITY;
}

/** Lets time pass until shortly after the end of the screen's first countdown. Returns whether there is one. */
export async function passCountdown(game: WholeGame): Promise<boolean> {
  const before = textsIn().map(secondsIn);
  await game.pass(1);
  const running = textsIn().map(secondsIn);
  const left = Math.min(...running.filter((seconds, i) => seconds < before[i]));
  // Events and modes begin and end at midnight, after which the client loads all data anew.
  if (left + 60 > untilNextDay(game.testPlayer.player.world.now)) return false;
  await game.sleep(Math.max(0, left - 1));
  await game.pass(4);
  return true;
}
