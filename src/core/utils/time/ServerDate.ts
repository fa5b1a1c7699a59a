import { ServerClock } from './ServerClock';

/** Hour, minute and second; the last ones may be missing. 24 is the next midnight. */
export type TimeOfDay = readonly number[];

export const DAY = 86400;
export const WEEK = 7 * DAY;

/** A part of a date or time with at least two digits: "05". */
export const twoDigits = (value: number): string => String(value).padStart(2, '0');

/**
 * A shifted time as the calendar of the server's zone shows it. All dates of the game are read here and never
 * from the device's own calendar, which jumps when the device changes to summer time.
 */
export class ServerDate {
  /** Local time of the server's zone, stored as if it were UTC. */
  private readonly wall: Date;

  constructor(readonly time = ServerClock.Ins.serverTime(false)) {
    this.wall = new Date((time + ServerClock.Ins.deviceZone) * 1000);
  }

  /** The date of a time that the server sent. */
  static of(serverTime: number): ServerDate {
    return new ServerDate(ServerClock.Ins.changeLocalTime(serverTime));
  }

  get year(): number {
    return this.wall.getUTCFullYear();
  }

  /** 1 to 12. */
  get month(): number {
    return this.wall.getUTCMonth() + 1;
  }

  /** Short English name of the month, for translations: "1/5" could also mean the first of May, or one of five. */
  get monthName(): string {
    return this.wall.toLocaleDateString('en', { month: 'short', timeZone: 'UTC' });
  }

  get day(): number {
    return this.wall.getUTCDate();
  }

  get hour(): number {
    return this.wall.getUTCHours();
  }

  get minute(): number {
    return this.wall.getUTCMinutes();
  }

  get second(): number {
    return this.wall.getUTCSeconds();
  }

  /** Monday 1 to Sunday 7. */
  get weekday(): number {
    return this.wall.getUTCDay() || 7;
  }

  /** Weeks run from Monday and are counted from the epoch. */
  get isOddWeek(): boolean {
    const monday = this.wall.getTime() / 1000 - (this.weekday - 1) * DAY;
    return Math.floor(monday / WEEK) % 2 === 1;
  }

  /** The date in the usual form of the device's language. */
  get localeDate(): string {
    return this.wall.toLocaleDateString(undefined, { timeZone: 'UTC' });
  }

  /** The shifted time of a time of day, on this day or a number of days later. */
  at([hour, minute = 0, second = 0]: TimeOfDay, days = 0): number {
    const sinceMidnight = (this.wall.getTime() / 1000) % DAY;
    return this.time - sinceMidnight + days * DAY + hour * 3600 + minute * 60 + second;
  }
}
