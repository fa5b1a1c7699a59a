import { ConstLO } from '#config/table/ConstLO';
import { BattleOutcome, BattleSide, BattleType } from '#proxy/proto/BattleProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { readJson } from '#runtime/readJson';
import { demand } from '#server/ErrorCode';
import { newBattle, showBattle } from '#server/game/battles/battles';
import { dayOf } from '#server/game/days';
import type { Amount } from '#server/game/entities';
import { handlers } from '#server/game/handlers';
import type { Player } from '#server/game/Player';
import { part } from '#server/game/part';
import { cardOf, type Person, peopleOn, person, personTeam } from '#server/game/people/index';
import { rankBy } from '#server/game/rankings/rankings';
import { sendMail, shared } from '#server/game/world/index';
import * as HeroChallengeProto from '../../src/proxy/proto/HeroChallengeProto';

/** Maximum number of neighbours on the list. Players come first. */
const MAX_NEIGHBOURS = 20;
const POINTS_FOR_VICTORY = 3;
const POINTS_FOR_DEFEAT = 1;

/** Ids of the people to whom the player has sent gifts on `day`. */
const gifts = part('HeroChallenge', () => ({ day: 0, to: [] as number[] }));

const fights = shared('HeroChallenge', () => ({
  points: {} as Record<number, number>,
  /** The last fight of each pair of people, by both ids. */
  last: {} as Record<string, { uuid: string; winner: number }>,
}));
const pairOf = (...ids: [number, number]) => ids.sort((a, b) => a - b).join('-');

rankBy(RankingType.RankingTypeHeroChallenge, (who) => fights(who).points[who.role.id] ?? 0);

function giftsToday(player: Player) {
  const today = gifts(player);
  const day = dayOf(player.world.now);
  if (today.day < day) Object.assign(today, { day, to: [] });
  return today;
}

/** The data of another person that `who` sees, with the outcome of their last fight. */
function neighbourOf(who: Person, other: Person, hasGift = false) {
  const { uuid, winner } = fights(who).last[pairOf(who.role.id, other.role.id)] ?? {};
  return { baseInfo: cardOf(other), battleUuid: uuid, hasWon: winner === who.role.id, hasGift };
}

const tell = (player: Player, other: Person) => ({
  neighbour: neighbourOf(player, other, giftsToday(player).to.includes(other.role.id)),
});

/** Returns another person of the player's game server, or refuses the request. */
function demandNeighbour(player: Player, id: number): Person {
  const other = person(player.world, id);
  demand(other && other.server === player.server && id !== player.id);
  return other;
}

export default handlers(HeroChallengeProto, {
  GetNeighbours(player) {
    const others = peopleOn(player).filter(({ role }) => role.id !== player.id);
    return { neighbours: others.slice(0, MAX_NEIGHBOURS).map((other) => tell(player, other).neighbour) };
  },

  Challenge(player, { playerId }) {
    const { world } = player;
    const other = demandNeighbour(player, playerId);
    const mine = personTeam(BattleSide.EBattleSideAttack, player);
    const theirs = personTeam(BattleSide.EBattleSideDefence, other);
    const battle = newBattle(world, BattleType.EBattleTypeHeroChallenge2, [mine, theirs]);
    const isWon = showBattle(player, battle).result === BattleOutcome.EBattleResultWin;

    const { points, last } = fights(player);
    const [winner, loser] = isWon ? [player.id, playerId] : [playerId, player.id];
    points[winner] = (points[winner] ?? 0) + POINTS_FOR_VICTORY;
    points[loser] = (points[loser] ?? 0) + POINTS_FOR_DEFEAT;
    last[pairOf(winner, loser)] = { uuid: battle.uuid, winner };
    // An opponent who is offline gets the outcome with the next list.
    const neighbour = neighbourOf(other, player);
    world.tell(playerId, new HeroChallengeProto.NeighbourP_HeroChallenge_S2C(), { neighbour });
    return tell(player, other);
  },

  SendGift(player, { playerId }) {
    const other = demandNeighbour(player, playerId);
    const { to } = giftsToday(player);
    demand(!to.includes(playerId));
    to.push(playerId);
    const gift = readJson<Amount[]>(ConstLO.get('NeighboursGift')?.constValue);
    sendMail(other, MailType.EMailTypePlatformGift, gift, [player.role.name]);
    return tell(player, other);
  },
});
