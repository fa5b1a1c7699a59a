import { BattleOutcome, type BattleType } from '#proxy/proto/BattleProto';
import type { Feature } from '#proxy/proto/CommonProto';
import type {
  BaseInfo_GameDef_S2C,
  BattleRecord_GameDef_S2C,
  SClientReward_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { OPPONENT_OFFSETS, pointsApart, pointsFor } from '#rules/arena/points';
import { fightReward } from '#rules/arena/rewards';
import { pickAny } from '#rules/draw/pick';
import { demand, ErrorCode } from '../../ErrorCode';
import { adventureOf } from '../adventure/state';
import { type Battle, outcomeOf, showBattle } from '../battles/battles';
import { duel } from '../battles/challenge';
import { type Fight, fightRecord, latestFights, metToday, type Pair, withFight } from '../battles/fightLists';
import { RECORD_LIFETIME } from '../battles/latestOfEach';
import { DAY } from '../days';
import { give } from '../entities';
import type { Plain } from '../handlers';
import { teamFor } from '../heroes/numberedTeams';
import type { Player } from '../Player';
import { cardOf, momentsOf, type Person, peopleOnlineAt, type Realm } from '../people/index';
import { PersonRow } from '../rankings/rankings';

interface Duel extends Fight {
  readonly before: Pair<number>;
  readonly after: Pair<number>;
  /** Outcome for the attacker. */
  readonly result: BattleOutcome;
}

/** An arena's saved state. */
interface ArenaBook {
  /** Points gained or lost in fights, by player id. */
  gains: Record<number, number>;
  duels: Duel[];
}
export const newBook = (): ArenaBook => ({ gains: {}, duels: [] });

/** A participant with their points. */
export interface Rival {
  readonly person: Person;
  readonly score: number;
}

export interface ArenaRules {
  readonly type: BattleType;
  readonly feature: Feature;
  readonly bookOf: (realm: Realm) => ArenaBook;
  /** A player's saved state: the ids of the offered opponents, which are empty until the first visit. */
  readonly stateOf: (owner: Person) => { offers: readonly number[] };
}

/** Number of best fitting neighbours from which an opponent is drawn. */
const CANDIDATES = 6;
/** Maximum difference in points at which another real player is preferred as an opponent. */
const PLAYER_RANGE = 10;

/** Seconds between challenges by neighbours. */
const CHALLENGE_INTERVAL = DAY / 2;
/** Maximum difference in points between a player and a challenging neighbour. */
const CHALLENGER_RANGE = 50;

interface Placed extends Rival {
  /** Points without those from fights. */
  readonly start: number;
  readonly strength: number;
}

/** One ranking and its fights: a game server's arena, or a zone that spans all servers. */
export class Arena {
  private ranking: readonly Placed[] | undefined;

  constructor(
    private readonly rules: ArenaRules,
    private readonly realm: Realm,
    /** All participants, with their points without those from fights. */
    private readonly rivals: () => readonly Rival[],
  ) {}

  /** The participants by rank. With equal points the stronger one comes first. */
  get standings(): readonly Rival[] {
    if (this.ranking) return this.ranking;
    const placed = this.rivals().map(({ person, score }) => ({
      person,
      start: score,
      score,
      strength: adventureOf(person).record,
    }));
    this.ranking = this.inOrder(placed);
    return this.ranking;
  }

  /** The participants as rows of a ranking. */
  get rows(): PersonRow[] {
    return this.standings.map(({ person, score }) => new PersonRow(score, person));
  }

  /** Rank from 1; 0 for a player who doesn't take part. */
  rankOf({ role }: Person): number {
    return 1 + this.standings.findIndex(({ person }) => person.role === role);
  }

  scoreOf({ role }: Person): number {
    return this.standings.find(({ person }) => person.role === role)?.score ?? 0;
  }

  // --- offered opponents ---

  /** Draws new opponents with about the player's points. Real players are preferred, each once a day. */
  renewOffers(player: Player): void {
    const state = this.rules.stateOf(player);
    const { random } = player.world;
    const met = metToday(this.book.duels, player);
    const score = this.scoreOf(player);
    const stage = adventureOf(player).record;
    const isMet = ({ person }: Rival) => met.has(person.role.id) && this.hasVisited(person);
    const left = new Set(
      this.standings.filter((rival) => rival.person.role !== player.role && !isMet(rival)),
    );
    const chosen = OPPONENT_OFFSETS.flatMap((above) => {
      const apart = (rival: Rival) => Math.abs(rival.score - score - above);
      // Points say little while most have the same, so strength counts, too.
      const stronger = ({ person }: Rival) =>
        Math.abs(pointsApart(Math.max(1, adventureOf(person).record) / Math.max(1, stage)) - above);
      const fit = new Map([...left].map((rival) => [rival, apart(rival) + stronger(rival) / 2]));
      const others = [...fit].sort(([, a], [, b]) => a - b).map(([rival]) => rival);
      const isNew = ({ person }: Rival) => !state.offers.includes(person.role.id);
      const nearest = others.slice(0, CANDIDATES);
      const unseen = nearest.filter(isNew);
      const choice = unseen.length ? unseen : nearest;
      const nearPlayer = others.find(
        (rival) => apart(rival) <= PLAYER_RANGE && this.hasVisited(rival.person),
      );
      const next: Rival | undefined = nearPlayer ?? pickAny(choice, random());
      if (next) left.delete(next);
      return next ?? [];
    });
    state.offers = chosen.sort((a, b) => b.score - a.score).map(({ person }) => person.role.id);
  }

  offersTo(player: Player): { baseInfo: Plain<BaseInfo_GameDef_S2C>; grade: number }[] {
    const { offers } = this.rules.stateOf(player);
    return this.standings
      .filter(({ person }) => offers.includes(person.role.id))
      .map(({ person, score }) => ({ baseInfo: cardOf(person), grade: score }));
  }

  /** An opponent offered to the player. Refused if there is no such offer, or if either side has no team. */
  offered(player: Player, id: number): Person {
    const { stateOf, feature } = this.rules;
    const other = this.standings.find(({ person }) => person.role.id === id)?.person;
    demand(other && stateOf(player).offers.includes(id), ErrorCode.OpponentsChanged);
    demand([player, other].every((each) => teamFor(each, feature).length));
    return other;
  }

  // --- fights ---

  /**
   * Fights an opponent and sends the battle to the player. `stage` decides the reward. Returns the changed points, and
   * the reward of a defeat: that of a victory is part of the battle's result.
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

  /** Lets neighbours with about the same points challenge the player after `from` and up to `to`, one fight a step. */
  *beChallenged(player: Player, from: number, to: number): Generator<void, void> {
    const { feature } = this.rules;
    // Earlier fights would no longer be recorded.
    const since = Math.max(from, to - RECORD_LIFETIME);
    for (const { dt, luck } of momentsOf(`${feature} ${player.id}`, CHALLENGE_INTERVAL, since, to)) {
      const score = this.scoreOf(player);
      if (!score || !teamFor(player, feature).length) return;
      const near = this.standings
        .filter(
          (rival) => Math.abs(rival.score - score) <= CHALLENGER_RANGE && !this.hasVisited(rival.person),
        )
        .map(({ person }) => person);
      const there = peopleOnlineAt(near, dt);
      const challenger = pickAny(there, luck);
      if (!challenger) return;
      const battle = this.battleOf(challenger, player);
      this.settle(battle, [challenger, player], outcomeOf(battle), dt);
      yield;
    }
  }

  /** For trying the game out: lets neighbours challenge a player who has no fights yet. */
  fillRecords(player: Player): void {
    const { now } = player.world;
    if (!this.recordsOf(player).length) for (const _ of this.beChallenged(player, now - 3 * DAY, now));
  }

  /** A player's fights as attacker and defender, the newest first. */
  recordsOf(player: Player): Plain<BattleRecord_GameDef_S2C>[] {
    return latestFights(this.book.duels, player).map((duel) => {
      const points = duel.after.map((rKey, side) => ({ rKey, pKey: duel.before[side] }));
      return fightRecord(player.world, duel, duel.result, points);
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

  private hasVisited(who: Person): boolean {
    return this.rules.stateOf(who).offers.length > 0;
  }

  private battleOf(attacker: Person, defender: Person): Battle {
    const { type, feature } = this.rules;
    return duel(type, attacker, defender, feature);
  }

  /** Moves the points of both sides and records the fight. Players who are offline lose no points. */
  private settle({ uuid }: Battle, sides: Pair<Person>, result: BattleOutcome, dt: number): Duel {
    const { book } = this;
    const [attacker, defender] = sides;
    const before = [this.scoreOf(attacker), this.scoreOf(defender)] as const;
    const change = pointsFor(result === BattleOutcome.EBattleResultWin, before[1] - before[0]);
    const isSpared = change > 0 && !defender.isOnline && this.hasVisited(defender);
    const after = [change, isSpared ? 0 : -change].map((gain, side) => Math.max(1, before[side] + gain));
    const ids = [attacker.role.id, defender.role.id] as const;
    for (const [side, id] of ids.entries()) {
      book.gains[id] = (book.gains[id] ?? 0) + after[side] - before[side];
    }
    const duel: Duel = { uuid, dt, ids, before, after: [after[0], after[1]], result };
    book.duels = withFight(book.duels, duel, this.realm.world.now);
    this.ranking &&= this.inOrder(this.ranking);
    return duel;
  }
}
