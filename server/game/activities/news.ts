import { CommonActivityInfoP_Activity_S2C } from '#proxy/proto/ActivityProto';
import type { TaskDeed } from '#proxy/proto/TaskProto';
import { clock } from '#runtime/Clock';
import type { Player } from '../Player';
import { onDeed } from '../tasks/deeds';
import type { Act } from './Act';
import { activities, newsDesk } from './activity';
import { joinRun } from './acts';

/** Seconds for which deeds are collected before the client gets the new data. */
const NEWS_DELAY = 0.3;

interface SentData {
  /** The data as they were last sent. */
  info: string;
  /** Deeds that may change the data. */
  readonly watched: ReadonlySet<TaskDeed>;
}

/** Last sent data, by activity code. */
const sentData = new WeakMap<Player, Map<number, SentData>>();
/** Codes of activities whose data will be sent after `NEWS_DELAY`. */
const stale = new WeakMap<Player, Set<number>>();

/** The player's data for the client. After this call the client is also told when they change. */
export function dataToSend(player: Player, act: Act): string {
  const info = JSON.stringify(activities.get(act.code)?.tell(act) ?? {});
  const sent = sentData.get(player) ?? new Map<number, SentData>();
  sentData.set(player, sent);
  sent.set(act.code, { info, watched: act.watched });
  return info;
}

/** Sends the player's data if they have changed since the last time, or if `isForced`. */
export function tellNews(player: Player, code: number, isForced = false): void {
  const before = sentData.get(player)?.get(code)?.info;
  const act = joinRun(player, code);
  if (!act) return;
  const info = dataToSend(player, act);
  if (isForced || info !== before) player.push(new CommonActivityInfoP_Activity_S2C(), { code, info });
}

onDeed((player, deed) => {
  const codes = [...(sentData.get(player) ?? [])]
    .filter(([, { watched }]) => watched.has(deed))
    .map(([code]) => code);
  if (!codes.length) return;
  const waiting = stale.get(player);
  if (waiting) {
    for (const code of codes) waiting.add(code);
    return;
  }
  stale.set(player, new Set(codes));
  clock.after(NEWS_DELAY, () => {
    const changed = stale.get(player) ?? [];
    stale.delete(player);
    if (player.isOnline) for (const code of changed) tellNews(player, code);
  });
});

newsDesk.tell = (player, code) => {
  // Clients that haven't got any data of the activity will ask for them.
  if (sentData.get(player)?.has(code)) tellNews(player, code);
};
