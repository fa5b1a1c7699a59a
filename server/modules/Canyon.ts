import { CanyonLO } from '#config/table/dungeons';
import { HeroLO } from '#config/table/heroes';
import { BattleType } from '#proxy/proto/BattleProto';
import * as CanyonProto from '#proxy/proto/CanyonProto';
import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { hasOtherTalents } from '#rules/canyon/talents';
import { type Formation, firstGuard, isValidGuard } from '#rules/canyon/team';
import { canyonTries, otherTalentsCosts } from '#rules/canyon/tries';
import { chestsDue, GUARDS, lastWave, sweptWaves } from '#rules/canyon/waves';
import { demand } from '../ErrorCode';
import { adventureOf, hasOpened } from '../game/adventure/state';
import { challenge } from '../game/battles/challenge';
import { enemyTeam } from '../game/battles/teams';
import {
  canyonOf,
  chestsOf,
  guardsOf,
  heroList,
  isOpenToday,
  learnTalent,
  lives,
  offerTalents,
  repeatLessons,
  roundOf,
  statusOf,
} from '../game/canyon/round';
import { isCurrent, weekdayOf, weekOf } from '../game/days';
import { command } from '../game/dev/commands';
import { enrich } from '../game/dev/richPlayer';
import { amountsOf, asRecords, give, sums, take } from '../game/entities';
import { handlers } from '../game/handlers';
import { heroesOf } from '../game/heroes/state';
import type { Player } from '../game/Player';
import { type Person, visitsOf } from '../game/people/index';
import { rankBy } from '../game/rankings/rankings';
import { periodAt, WEEKS } from '../game/world/index';

const { CanyonStatus: Status } = CanyonProto;
const MONDAY = 1;

function stageReply(player: Player) {
  const round = roundOf(player);
  return {
    stageInfo: {
      isNewRound: round.isStarted ? 0 : 1,
      status: statusOf(player),
      stageId: round.beaten + 1,
      record: round.record,
      challengeInfo: { num: lives.left(player), buyNum: lives.of(player).bought },
      targeted: round.claimed,
    },
  };
}

const talentReply = (player: Player) => {
  const { talents, offers } = roundOf(player);
  return { buffInfo: { buffList: talents, chooseList: offers } };
};

const guardReply = (player: Player) => ({ heroList: heroList(player) });

/** Changes the guards. During a round only their places can change. */
function arrange(player: Player, formation: Formation) {
  const round = roundOf(player);
  demand(isValidGuard(formation, heroesOf(player).heroes));
  const members = new Set(round.formation.map(([, uuid]) => uuid));
  demand(
    !round.isStarted ||
      (formation.length === members.size && formation.every(([, uuid]) => members.has(uuid))),
  );
  round.formation = formation;
  return guardReply(player);
}

/** The current round. Refused while the player has to choose a talent. */
function roundUnderWay(player: Player) {
  const round = roundOf(player);
  demand(statusOf(player) === Status.Challenging && !round.offers.length);
  return round;
}

// --- ranking ---

/** Number of visits in a week after which neighbours have beaten all the waves that they can. */
const VISITS_TO_TOP = 12;
/** Share of these waves that neighbours beat without any further visit. */
const FIRST_SHARE = 0.6;
/** Number of waves that neighbours at a stage can beat. */
const wavesAt = (stage: number) => Math.max(0, (stage - 64) / 3.7);

function wavesOf(person: Person): number {
  const { now } = person.world;
  const round = canyonOf(person);
  if (isCurrent(round, 'week', weekOf(now))) return round.beaten;
  const visits = visitsOf(person, periodAt(WEEKS, now).start, now).length;
  const share = FIRST_SHARE + ((1 - FIRST_SHARE) * Math.min(visits, VISITS_TO_TOP)) / VISITS_TO_TOP;
  return visits ? Math.min(lastWave(), Math.floor(share * wavesAt(adventureOf(person).record))) : 0;
}
rankBy(RankingType.RankingTypeCanyon, wavesOf);

// --- test commands ---

command('setCanyonSectionId', (player, extra) => {
  const round = roundOf(player);
  const wave = extra.num();
  demand(wave >= 1 && wave <= lastWave() + 1);
  round.beaten = wave - 1;
  offerTalents(player, round);
});
command('setCanyonChallengeNum', (player, extra) => {
  Object.assign(lives.of(player), { used: canyonTries() - extra.num(), more: 0 });
});

const rarityOf = (code: number): number => HeroLO.get(code)?.color ?? 0;
/** Waves beaten this week, and the record, of players who start with everything. */
const [RICH_WAVE, RICH_RECORD] = [22, 40];
enrich('Canyon', (player) => {
  const round = roundOf(player);
  const heroes = [...heroesOf(player).heroes].sort((a, b) => rarityOf(b.code) - rarityOf(a.code));
  if (round.isStarted || heroes.length < GUARDS) return;
  round.formation = firstGuard(heroes);
  round.isStarted = true;
  round.beaten = RICH_WAVE;
  round.record = RICH_RECORD;
  round.claimed = chestsDue(RICH_WAVE, []).slice(0, -1);
  for (offerTalents(player, round); round.offers.length; offerTalents(player, round)) {
    learnTalent(round, round.offers[0].subType);
  }
});

export default handlers(CanyonProto, {
  GetCanyonInfo: (player) => ({ ...stageReply(player), ...guardReply(player), ...talentReply(player) }),

  PutHeroOn(player, { uuid }) {
    const { formation } = roundOf(player);
    const taken = new Set(formation.map(([place]) => place));
    let free = 1;
    while (taken.has(free)) free++;
    return arrange(player, [...formation, [free, uuid]]);
  },

  PutHeroDown(player, { uuids }) {
    const leaving = new Set(uuids);
    return arrange(
      player,
      roundOf(player).formation.filter(([, uuid]) => !leaving.has(uuid)),
    );
  },

  ChangeFormation: (player, { formation }) => arrange(player, [...formation]),

  StartRound(player) {
    const round = roundOf(player);
    demand(isOpenToday(player) && !round.isStarted && round.formation.length);
    demand(hasOpened(player, Feature.Canyon));
    round.isStarted = true;
    return stageReply(player);
  },

  Challenge(player) {
    const round = roundUnderWay(player);
    const wave = CanyonLO.get(round.beaten + 1);
    demand(wave);
    challenge(
      player,
      {
        type: BattleType.EBattleTypeCanyon,
        team: guardsOf(player),
        enemies: enemyTeam(wave),
        maxRound: wave.battleRound,
      },
      (isWon) => {
        if (!isWon) {
          lives.use(player);
          return undefined;
        }
        round.beaten++;
        return { clientReward: give(player, amountsOf(wave.fixedRewards)) };
      },
    );
    offerTalents(player, round);
    if (round.offers.length) player.push(new CanyonProto.CanyonBuffInfoP_Canyon_S2C(), talentReply(player));
    return stageReply(player);
  },

  Sweep(player) {
    const round = roundUnderWay(player);
    const last = sweptWaves(round.record);
    demand(weekdayOf(player.world.now) === MONDAY && round.beaten < last);
    const waves = Array.from({ length: last - round.beaten }, (_, i) => round.beaten + 1 + i);
    const rewards = waves.map((wave) => amountsOf(CanyonLO.get(wave)?.fixedRewards));
    round.beaten = last;
    repeatLessons(round);
    offerTalents(player, round);
    player.push(new CanyonProto.CanyonBuffInfoP_Canyon_S2C(), talentReply(player));
    return {
      ...stageReply(player),
      clientReward: give(player, sums(rewards.flat())),
      stageRewards: waves.map((stageId, i) => ({ stageId, rewards: asRecords(rewards[i]) })),
    };
  },

  ChooseBuff(player, { subType }) {
    const round = roundOf(player);
    demand(round.offers.some((offer) => offer.subType === subType));
    learnTalent(round, subType);
    offerTalents(player, round);
    return talentReply(player);
  },

  RefreshBuff(player) {
    const round = roundOf(player);
    demand(round.offers.length && hasOtherTalents(round.talents, round.offers));
    const clientCost = take(player, otherTalentsCosts());
    offerTalents(player, round);
    return { ...talentReply(player), clientCost };
  },

  /** Opens all chests up to that of a wave. */
  GetStageReward(player, { stageId }) {
    const round = roundOf(player);
    const due = chestsDue(round.beaten, round.claimed).filter((wave) => wave <= stageId);
    demand(due.length);
    round.claimed.push(...due);
    return { ...stageReply(player), clientReward: give(player, chestsOf(due)) };
  },

  BuyChallengeNum(player, { num }) {
    const round = roundOf(player);
    demand(isOpenToday(player) && round.isStarted && round.beaten < lastWave());
    const clientCost = lives.buy(player, num);
    return { ...stageReply(player), clientCost };
  },
});
