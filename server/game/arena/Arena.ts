import { BattleOutcome, BattleSide, type BattleType } from '#proxy/proto/BattleProto';
import type { Feature } from '#proxy/proto/CommonProto';
import type {
  BaseInfo_GameDef_S2C,
  BattleRecord_GameDef_S2C,
  SClientReward_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { OFFERS, pointsApart, pointsFor } from '#rules/arena/points';
import { fightReward } from '#rules/arena/rewards';
import { pickAny } from '#rules/draw/pick';
import { demand } from '../../ErrorCode';
import { own as adventureOf } from '../adventure/state';
import { type Battle, newBattle, outcomeOf, showBattle } from '../battles/battles';
import { DAY, dayOf } from '../days';
import { give } from '../entities';
import type { Plain } from '../handlers';
import { teamFor } from '../heroes/numberedTeams';
import { latestOfEach } from '../latestOfEach';
import type { Player } from '../Player';
import { cardOf, momentsOf, type Person, person, personTeam, type Realm, whoWasThere } from '../people/index';

type Pair<T> = readonly [attacker: T, defender: T];

interface Duel {
  readonly uuid: string;
  readonly dt: number;
  readonly ids: Pair<number>;
  readonly before: Pair<number>;
  readonly after: Pair<number>;
  /** The attacker's. */
  readonly result: BattleOutcome;
}

/** What lies in the world: what fights have moved, by the ids of those who fought, and the fights themselves. */
export interface ArenaBook {
  gains: Record<number, number>;
  duels: Duel[];
}
export const newBook = (): ArenaBook => ({ gains: {}, duels: [] });

/** Somebody with his points. */
export interface Rival {
  readonly person: Person;
  readonly score: number;
}

export interface ArenaRules {
  readonly type: BattleType;
  readonly feature: Feature;
  readonly bookOf: (realm: Realm) => ArenaBook;
  /** Whom a player may challenge now, as his own account keeps it. Who has never come has nobody. */
  readonly own: (owner: Person) => { offers: readonly number[] };
}

/** What somebody has come to look for among those who stand nearest. */
const CHOICE = 6;
/** Two who come by themselves meet when they are so near. */
const NEAR = 10;

/** Fights can be watched again for so long. */
const KEPT = 7 * DAY;
const MOST = 500;
const SHOWN = 30;

/** Somebody challenges each player so often, who has at most so many points more or less. */
const EVERY = DAY / 2;
const REACH = 50;

/** When somebody has come by and challenged a player. Older fights could no longer be watched. */
export const challengesOf = ({ id }: Player, feature: Feature, from: number, to: number) => [
  ...momentsOf(`${feature} ${id}`, EVERY, Math.max(from, to - KEPT), to),
];

interface Placed extends Rival {
  /** His points without his fights. */
  readonly start: number;
  readonly strength: number;
}

/** Those who measure themselves with each other: on one server, or in one zone of all servers. */
export class Arena {
  private listed: readonly Placed[] | undefined;

  constructor(
    private readonly rules: ArenaRules,
    private readonly realm: Realm,
    /** All who take part, with the points that they would have without their fights. */
    private readonly rivals: () => readonly Rival[],
  ) {}

  /** The first one first; among equals the stronger one. */
  get standings(): readonly Rival[] {
    if (this.listed) return this.listed;
    const all = this.rivals().map(({ person, score }) => ({
      person,
      start: score,
      score,
      strength: adventureOf(person).record,
    }));
    this.listed = this.inOrder(all);
    return this.listed;
  }

  /** From 1 on; 0 for who doesn't take part. */
  rankOf({ role }: Person): number {
    return 1 + this.standings.findIndex(({ person }) => person.role === role);
  }

  scoreOf({ role }: Person): number {
    return this.standings.find(({ person }) => person.role === role)?.score ?? 0;
  }

  // --- whom a player may challenge ---

  /** Chooses new ones around his own points. Other players come first, each once a day. */
  renewOffers(player: Player): void {
    const own = this.rules.own(player);
    const { now, random } = player.world;
    const isToday = ({ dt }: Duel) => dayOf(dt) === dayOf(now);
    const met = new Set(
      this.duelsOf(player)
        .filter(isToday)
        .flatMap(({ ids }) => ids),
    );
    const score = this.scoreOf(player);
    const stage = adventureOf(player).record;
    const isMet = ({ person }: Rival) => met.has(person.role.id) && this.comesHimself(person);
    const left = new Set(
      this.standings.filter((rival) => rival.person.role !== player.role && !isMet(rival)),
    );
    const chosen = OFFERS.flatMap((above) => {
      const apart = (rival: Rival) => Math.abs(rival.score - score - above);
      // While all have the same points, their strength tells them apart.
      const stronger = ({ person }: Rival) =>
        Math.abs(pointsApart(Math.max(1, adventureOf(person).record) / Math.max(1, stage)) - above);
      const fit = new Map([...left].map((rival) => [rival, apart(rival) + stronger(rival) / 2]));
      const others = [...fit].sort(([, a], [, b]) => a - b).map(([rival]) => rival);
      const isNew = ({ person }: Rival) => !own.offers.includes(person.role.id);
      const nearest = others.slice(0, CHOICE);
      const fresh = nearest.filter(isNew);
      const choice = fresh.length ? fresh : nearest;
      const friend = others.find((rival) => apart(rival) <= NEAR && this.comesHimself(rival.person));
      const next: Rival | undefined = friend ?? pickAny(choice, random());
      if (next) left.delete(next);
      return next ?? [];
    });
    own.offers = chosen.sort((a, b) => b.score - a.score).map(({ person }) => person.role.id);
  }

  offersTo(player: Player): { baseInfo: Plain<BaseInfo_GameDef_S2C>; grade: number }[] {
    const { offers } = this.rules.own(player);
    return this.standings
      .filter(({ person }) => offers.includes(person.role.id))
      .map(({ person, score }) => ({ baseInfo: cardOf(person), grade: score }));
  }

  /** One of those whom the player may challenge now, ready to fight. */
  offered(player: Player, id: number): Person {
    const { own, feature } = this.rules;
    const other = this.standings.find(({ person }) => person.role.id === id)?.person;
    demand(other && own(player).offers.includes(id));
    demand([player, other].every((each) => teamFor(each, feature).length));
    return other;
  }

  // --- fights ---

  /**
   * A player fights, and watches it; rewards are those of a stage. Answers how the points have moved, and what a defeat
   * brings: a victory shows that by itself.
   */
  fight(player: Player, other: Person, stage: number) {
    const battle = this.battleOf(player, other);
    let clientReward: SClientReward_GameDef_S2C | undefined;
    const { result } = showBattle(player, battle, (record) => {
      const isWon = record.result === BattleOutcome.EBattleResultWin;
      const reward = give(player, fightReward(isWon, stage));
      if (isWon) return { clientReward: reward };
      clientReward = reward;
      return undefined;
    });
    const { before, after } = this.settle(battle, [player, other], result, player.world.now);
    const [grade, tGrade] = after.map((score, side) => score - before[side]);
    return { extInfo: { battleUuid: battle.uuid, grade, tGrade }, clientReward };
  }

  /** Somebody near him has challenged a player at each of these moments: a fight a step. */
  *beChallenged(player: Player, moments: ReturnType<typeof challengesOf>): Generator<void, void> {
    const { feature } = this.rules;
    for (const { dt, luck } of moments) {
      const score = this.scoreOf(player);
      if (!score || !teamFor(player, feature).length) return;
      const near = this.standings
        .filter((rival) => Math.abs(rival.score - score) <= REACH && !this.comesHimself(rival.person))
        .map(({ person }) => person);
      const there = whoWasThere(near, dt);
      const challenger = pickAny(there, luck);
      if (!challenger) return;
      const battle = this.battleOf(challenger, player);
      this.settle(battle, [challenger, player], outcomeOf(battle), dt);
      yield;
    }
  }

  /** A player's own fights, whoever began them, the newest first. */
  recordsOf(player: Player): Plain<BattleRecord_GameDef_S2C>[] {
    return this.duelsOf(player)
      .sort((a, b) => b.dt - a.dt)
      .slice(0, SHOWN)
      .map(({ ids, dt, uuid, before, after, result }) => {
        const [attacker, defender] = ids.map((id) => person(player.world, id));
        const [attackKeyStr, defenceKeyStr] = after.map((rKey, side) =>
          JSON.stringify({ rKey, pKey: before[side] }),
        );
        return {
          challengerId: ids[0],
          playerId: ids[1],
          battleDt: dt,
          battleUuid: uuid,
          result,
          attackBaseInfo: attacker && cardOf(attacker),
          defenceBaseInfo: defender && cardOf(defender),
          attackKeyStr,
          defenceKeyStr,
        };
      });
  }

  private inOrder(rivals: readonly Placed[]): readonly Placed[] {
    const { gains } = this.book;
    return rivals
      .map(({ person, start, strength }) => {
        const score = Math.max(1, start + (gains[person.role.id] ?? 0));
        return { person, start, strength, score };
      })
      .sort((a, b) => b.score - a.score || b.strength - a.strength);
  }

  private get book(): ArenaBook {
    return this.rules.bookOf(this.realm);
  }

  private duelsOf({ role, world }: Player): Duel[] {
    return this.book.duels.filter(({ ids, dt }) => ids.includes(role.id) && dt > world.now - KEPT);
  }

  private comesHimself(who: Person): boolean {
    return this.rules.own(who).offers.length > 0;
  }

  private battleOf(attacker: Person, defender: Person): Battle {
    const { type, feature } = this.rules;
    return newBattle(this.realm.world, type, [
      personTeam(BattleSide.EBattleSideAttack, attacker, feature),
      personTeam(BattleSide.EBattleSideDefence, defender, feature),
    ]);
  }

  /** Moves the points of both, and keeps the fight. Whoever is away loses nothing. */
  private settle({ uuid }: Battle, sides: Pair<Person>, result: BattleOutcome, dt: number): Duel {
    const { book } = this;
    const [attacker, defender] = sides;
    const before = [this.scoreOf(attacker), this.scoreOf(defender)] as const;
    const change = pointsFor(result === BattleOutcome.EBattleResultWin, before[1] - before[0]);
    const isSpared = change > 0 && !defender.isOnline && this.comesHimself(defender);
    const after = [change, isSpared ? 0 : -change].map((gain, side) => Math.max(1, before[side] + gain));
    const ids = [attacker.role.id, defender.role.id] as const;
    for (const [side, id] of ids.entries()) {
      book.gains[id] = (book.gains[id] ?? 0) + after[side] - before[side];
    }
    const duel: Duel = { uuid, dt, ids, before, after: [after[0], after[1]], result };
    const old = this.realm.world.now - KEPT;
    const recent = book.duels.filter((other) => other.dt > old);
    book.duels = latestOfEach([...recent, duel], MOST, (each) => each.ids);
    this.listed &&= this.inOrder(this.listed);
    return duel;
  }
}
