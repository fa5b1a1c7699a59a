import { ServerDate, type TimeOfDay } from '../ServerDate';

type Hours = readonly [start: TimeOfDay, end: TimeOfDay];

interface Entry {
  days: readonly number[];
  interval: Hours;
  /** Undefined for every week. */
  isOddWeek: boolean | undefined;
}

export interface TimeSpan {
  beginDt: number;
  endDt: number;
}

/** Named states, each with the weekdays (1 to 7) and hours at which it holds. All times are shifted ones. */
export class WeeklySchedule<S extends string | number = string | number> {
  private readonly entries = new Map<S, Entry[]>();

  addSchedule(status: S, days: number | readonly number[], interval: Hours, isOddWeek?: boolean): void {
    const entry = { days: typeof days === 'number' ? [days] : days, interval, isOddWeek };
    const list = this.entries.get(status);
    if (list) list.push(entry);
    else this.entries.set(status, [entry]);
  }

  /** The states that hold at a time, in the order in which they were first added. */
  checkCurrentStatus(time?: number): S[] {
    const date = new ServerDate(time);
    const holds = ({ days, interval: [start, end], isOddWeek }: Entry) =>
      days.includes(date.weekday) &&
      (isOddWeek ?? date.isOddWeek) === date.isOddWeek &&
      date.at(start) <= date.time &&
      date.time < date.at(end);
    return [...this.entries].filter(([, list]) => list.some(holds)).map(([status]) => status);
  }

  /** Start and end of a state's current period without a break; by default of the first state that holds now. */
  getCurrentTimeInterval(status: S | undefined = this.checkCurrentStatus()[0]): TimeSpan {
    const date = new ServerDate();
    const list = status === undefined ? undefined : this.entries.get(status);
    const spans = (list ?? []).flatMap(({ days, interval: [start, end], isOddWeek }) => {
      const weeks = isOddWeek === undefined ? [0] : isOddWeek === date.isOddWeek ? [-2, 0, 2] : [-1, 1];
      return weeks.flatMap((week) =>
        days.map((day): TimeSpan => {
          const ahead = day + 7 * week - date.weekday;
          return { beginDt: date.at(start, ahead), endDt: date.at(end, ahead) };
        }),
      );
    });
    spans.sort((a, b) => a.beginDt - b.beginDt);
    const joined: TimeSpan[] = [];
    for (const span of spans) {
      const last = joined.at(-1);
      if (last && span.beginDt <= last.endDt) last.endDt = Math.max(last.endDt, span.endDt);
      else joined.push(span);
    }
    const now = date.time;
    return joined.find((span) => span.beginDt <= now && now < span.endDt) ?? { beginDt: 0, endDt: 0 };
  }

  resetSchedule(): void {
    this.entries.clear();
  }
}
