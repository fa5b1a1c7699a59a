import { any, columns, list, type Read, text, whole } from './reading';

const DAY = 86400;
/** Number of a new player's first days, in which the trailer announces what follows them. */
const FIRST_DAYS = 7;

/** The picture of what comes next. If the picture has no text: also its name and an icon. */
const entry = columns({ picture: text }, { name: text }, { icon: text });

/** Read by position, as the table of constants holds it. */
export const trailerPlan = columns(
  { start: whole } /* the first day, on the wall clock of the server's zone */,
  { cycle: whole } /* its length in days */,
  { announced: whole } /* number of its first days on which its event is only announced */,
  any,
  { entries: list(entry) },
);

type TrailerEntry = Read<typeof entry>;

export interface Trailer {
  readonly entry: TrailerEntry | undefined;
  /** Seconds until it begins; undefined if nothing is announced. */
  readonly left: number | undefined;
}

/** Returns what comes next, and when. All times are seconds on the wall clock of the server's time zone. */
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
    // An event that has begun by then is open at once. One that is still announced begins for all players together.
    const first = days + wait;
    const rest = Math.max(0, announced - (first % cycle));
    return { entry: entryAt(Math.floor(first / cycle)), left: today + (wait + rest) * DAY - now };
  }
  const day = days % cycle;
  const left = day < announced ? start + (days + announced - day) * DAY - now : undefined;
  return { entry: entryAt(Math.floor(days / cycle)), left };
}
