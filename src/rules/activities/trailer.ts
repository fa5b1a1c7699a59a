import { any, columns, list, type Read, text, whole } from './reading';

const DAY = 86400;
/** A newcomer's first days, in which he looks forward to their end. */
const FIRST_DAYS = 7;

/** The picture of what comes; where that has no words, what it is called and an icon. */
const entry = columns({ picture: text }, { name: text }, { icon: text });

/** Read by position, as the table of constants has it. */
export const trailerPlan = columns(
  { start: whole } /* the first day, on the wall clock of the server's zone */,
  { cycle: whole } /* its days */,
  { announced: whole } /* how many of them, from the first on, announce the next one */,
  any,
  { entries: list(entry) },
);

export type TrailerEntry = Read<typeof entry>;

export interface Trailer {
  readonly entry: TrailerEntry | undefined;
  /** Seconds until it begins; nothing: nobody waits for anything. */
  readonly left: number | undefined;
}

/** What comes next, and when. All times are seconds on the wall clock of the server's zone. */
export function trailerAt(
  { start, cycle, announced, entries }: Read<typeof trailerPlan>,
  now: number,
  born: number,
): Trailer {
  const entryAt = (turn: number) => entries.at(entries.length ? turn % entries.length : 0);
  const today = now - (now % DAY);
  const age = Math.floor((now - (born - (born % DAY))) / DAY);
  const days = Math.floor((now - start) / DAY);
  if (age < FIRST_DAYS) {
    const wait = FIRST_DAYS - age;
    // What has begun by then still takes him in, what is announced then begins for him as for all.
    const first = days + wait;
    const rest = Math.max(0, announced - (first % cycle));
    return { entry: entryAt(Math.floor(first / cycle)), left: today + (wait + rest) * DAY - now };
  }
  const day = days % cycle;
  const left = day < announced ? start + (days + announced - day) * DAY - now : undefined;
  return { entry: entryAt(Math.floor(days / cycle)), left };
}
