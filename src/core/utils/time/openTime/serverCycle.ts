import { readJson } from '#runtime/readJson';
import { DAY, ServerDate, type TimeOfDay } from '../ServerDate';
import type { OpenWindow } from './weeklyRun';

/**
 * Cycles of `days` days, counted from the server's opening. The first one opens on day `startDay`, all others on the
 * first day of their cycle.
 */
export type ServerCycle = readonly [
  startDay: number,
  days: number,
  hours: readonly [open: TimeOfDay, end: TimeOfDay],
];

/** `openDays`: the number of today counted from the server's opening day, which is 1. */
export function checkServerCycle(rule: ServerCycle | string, openDays: number): OpenWindow {
  const [startDay, days, [open, end]] = readJson<ServerCycle>(rule);
  const ahead = openDays < days ? startDay - openDays : -((openDays - 1) % days);
  const date = new ServerDate();
  const now = date.time;
  let latestOpenDt = date.at(open, ahead);
  let latestEndDt = date.at(end, ahead + days - 1);
  if (now >= latestEndDt) {
    latestOpenDt += days * DAY;
    latestEndDt += days * DAY;
  }
  return { isOpen: latestOpenDt <= now && now < latestEndDt, latestOpenDt, latestEndDt };
}
