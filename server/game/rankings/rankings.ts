import type { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { RankingType } from '#proxy/proto/RankingProto';
import type { Plain } from '../handlers';
import { cardOf, type Person, peopleOn, prepareStrengths, type Realm } from '../people/index';
import { inTurns } from '../world/index';

export type RankRow = Plain<CommonRankItem_GameDef_S2C> & { readonly key: number };

/** A person in a ranking. The public data is created on access, as most rows of a long ranking are never shown. */
export class PersonRow implements RankRow {
  constructor(
    readonly key: number,
    readonly person: Person,
    readonly additionInfo?: string,
    readonly rank?: number,
  ) {}

  get playerBaseInfo(): RankRow['playerBaseInfo'] {
    return { ...cardOf(this.person), originalServerId: this.person.server };
  }

  at(rank: number): PersonRow {
    return new PersonRow(this.key, this.person, this.additionInfo, rank);
  }
}

/**
 * Returns a ranking's rows. `asker` is the player who requests it, for rankings that differ between players. `subType`
 * distinguishes several rankings of the same type, for instance by an activity's code.
 */
type RowsOf = (realm: Realm, asker?: Person, subType?: number) => readonly RankRow[];
const lists = new Map<RankingType, RowsOf>();
type Prepare = (realm: Realm, asker?: Person) => Promise<void>;
const preparations = new Map<RankingType, Prepare>();

/**
 * Adds a ranking of people by a number: `rankBy(RankingType.RankingTypeFightCap, ({ role }) => role.fightCap);`
 * People with 0 aren't ranked.
 */
export function rankBy(list: RankingType, measure: (person: Person) => number): void {
  lists.set(list, (realm) =>
    peopleOn(realm).flatMap((person) => {
      const key = measure(person);
      return key > 0 ? new PersonRow(key, person) : [];
    }),
  );
}

/** Adds a ranking of other things, such as guilds. The rows may be unsorted. `prepare` runs before a player sees it. */
export function rankRows(list: RankingType, rowsOf: RowsOf, prepare?: Prepare): void {
  lists.set(list, rowsOf);
  if (prepare) preparations.set(list, prepare);
}

/** Does the long work that a ranking needs, in steps between other requests. */
export async function prepareRanks(asker: Person, list: RankingType): Promise<void> {
  await inTurns(asker.world, prepareStrengths(peopleOn(asker)));
  await preparations.get(list)?.(asker, asker);
}

/** A person's rank in a ranking by this number, or 0. Unlike `ranksOf` it makes no rows, so it can be called often. */
export function rankOf(person: Person, measure: (person: Person) => number): number {
  const score = measure(person);
  if (!score) return 0;
  const people = peopleOn(person);
  const place = people.findIndex(({ role }) => role === person.role);
  const isBefore = (other: number, i: number) => other > score || (other === score && i < place);
  return 1 + people.filter((other, i) => isBefore(measure(other), i)).length;
}

/** The rows of a ranking by rank. With equal numbers players come before neighbours. */
export function ranksOf(
  realm: Realm,
  list: RankingType,
  asker?: Person,
  subType?: number,
): readonly RankRow[] {
  const rows = [...(lists.get(list)?.(realm, asker, subType) ?? [])].sort((a, b) => b.key - a.key);
  return rows.map((row, i) => (row instanceof PersonRow ? row.at(i + 1) : { ...row, rank: i + 1 }));
}
