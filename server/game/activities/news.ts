import { CommonActivityInfoP_Activity_S2C } from '#proxy/proto/ActivityProto';
import type { TaskDeed } from '#proxy/proto/TaskProto';
import { clock } from '#runtime/Clock';
import { onDeed } from '../deeds';
import type { Player } from '../Player';
import type { Act } from './Act';
import { activities, newsDesk } from './activity';
import { joinRun } from './acts';

/** Deeds come in showers: their news waits for so many milliseconds. */
const CALM = 300;

interface Told {
  /** What the client knows, as it was sent. */
  info: string;
  readonly watched: ReadonlySet<TaskDeed>;
}

/** By the activities' codes. */
const told = new WeakMap<Player, Map<number, Told>>();
const stale = new WeakMap<Player, Set<number>>();

/** The player's part as the client gets it. From now on he hears when it changes. */
export function tellOf(player: Player, act: Act): string {
  const info = JSON.stringify(activities.get(act.code)?.tell(act) ?? {});
  const all = told.get(player) ?? new Map<number, Told>();
  told.set(player, all);
  all.set(act.code, { info, watched: act.watched });
  return info;
}

/** Sends it anew, unless the client knows it. */
export function tellNews(player: Player, code: number, isCertain = false): void {
  const before = told.get(player)?.get(code)?.info;
  const act = joinRun(player, code);
  if (!act) return;
  const info = tellOf(player, act);
  if (isCertain || info !== before) player.push(new CommonActivityInfoP_Activity_S2C(), { code, info });
}

onDeed((player, deed) => {
  const codes = [...(told.get(player) ?? [])]
    .filter(([, { watched }]) => watched.has(deed))
    .map(([code]) => code);
  if (!codes.length) return;
  const waiting = stale.get(player);
  if (waiting) {
    for (const code of codes) waiting.add(code);
    return;
  }
  stale.set(player, new Set(codes));
  clock.after(CALM, () => {
    const changed = stale.get(player) ?? [];
    stale.delete(player);
    if (player.isOnline) for (const code of changed) tellNews(player, code);
  });
});

newsDesk.tell = (player, code) => {
  // Who hasn't been told of it yet will hear of it soon.
  if (told.get(player)?.has(code)) tellNews(player, code);
};
