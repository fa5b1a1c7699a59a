import { ServerClock } from '#core/utils/time/ServerClock';
import { ServerDate } from '#core/utils/time/ServerDate';
import { clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';

const ZONES: Record<string, string> = { '+08': '+08:00', '-05': '-05:00', '+0530': '+05:30' };

/** Seconds since the epoch of a date and time in a server's zone. */
export function stamp(wallTime: string, zone = '+08'): number {
  return Date.parse(`${wallTime.replace(' ', 'T')}${ZONES[zone]}`) / 1000;
}

/** Restarts the client on a device in the given time zone, and logs in at a time in the server's zone. */
export function logInAt(wallTime: string, { device = 'America/New_York', zone = '+08' } = {}): void {
  process.env.TZ = device;
  LogMgr.enabled = false;
  forgetSingles();
  clock.takeOver(stamp(wallTime, zone) * 1000);
  ServerClock.Ins.sync(stamp(wallTime, zone), zone);
}

const WEEKDAYS = ['', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'];

/** Formats a time that is shifted to the server's zone as "Mon 9 10:00", and 0 as "-". */
export function read(shifted: number): string {
  if (!shifted) return '-';
  const { weekday, day, hour, minute } = new ServerDate(shifted);
  return `${WEEKDAYS[weekday]} ${day} ${String(hour).padStart(2, '0')}:${String(minute).padStart(2, '0')}`;
}
