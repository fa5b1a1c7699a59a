import type { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { RankingType } from '#proxy/proto/RankingProto';
import type { Plain } from './handlers';
import { cardOf, type Person, peopleOn, type Realm, weigh } from './people/index';
import { inTurns } from './world/index';

export type RankRow = Plain<CommonRankItem_GameDef_S2C> & { readonly key: number };

/** Somebody's place in a list. His card is made when it is told, as most of a long list never are. */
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
 * `asker`: a player who asks for himself, as some lists aren't the same for everybody. `subType`: which of several lists
 * of the kind, such as an activity's code.
 */
type RowsOf = (realm: Realm, asker?: Person, subType?: number) => readonly RankRow[];
const lists = new Map<RankingType, RowsOf>();
type Prepare = (realm: Realm, asker?: Person) => Promise<void>;
const preparations = new Map<RankingType, Prepare>();
const measures = new Map<RankingType, (person: Person) => number>();

/**
 * Adds a list that ranks people by a number: `rankBy(RankingType.RankingTypeFightCap, ({ role }) => role.fightCap);`
 * Who has 0 has no place.
 */
export function rankBy(list: RankingType, measure: (person: Person) => number): void {
  measures.set(list, measure);
  lists.set(list, (realm) =>
    peopleOn(realm).flatMap((person) => {
      const key = measure(person);
      return key > 0 ? new PersonRow(key, person) : [];
    }),
  );
}

/** Adds a list of something else, such as guilds, in any order. `prepare` comes before players see it, and may take its time. */
export function rankRows(list: RankingType, rowsOf: RowsOf, prepare?: Prepare): void {
  lists.set(list, rowsOf);
  if (prepare) preparations.set(list, prepare);
}

export async function prepareRanks(asker: Person, list: RankingType): Promise<void> {
  await inTurns(asker.world, weigh(peopleOn(asker)));
  await preparations.get(list)?.(asker, asker);
}

/** Somebody's place in a list of people, or 0. */
export function rankOf(person: Person, list: RankingType): number {
  const measure = measures.get(list);
  const own = measure?.(person) ?? 0;
  if (!measure || !own) return 0;
  const people = peopleOn(person);
  const place = people.findIndex(({ role }) => role === person.role);
  const isBefore = (other: number, i: number) => other > own || (other === own && i < place);
  return 1 + people.filter((other, i) => isBefore(measure(other), i)).length;
}

/** All who have a place, the first one first. With the same number players stand before neighbours. */
export function ranksOf(
  realm: Realm,
  list: RankingType,
  asker?: Person,
  subType?: number,
): readonly RankRow[] {
  const rows = [...(lists.get(list)?.(realm, asker, subType) ?? [])].sort((a, b) => b.key - a.key);
  return rows.map((row, i) => (row instanceof PersonRow ? row.at(i + 1) : { ...row, rank: i + 1 }));
}
