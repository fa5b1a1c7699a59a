import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { BroadcastRecord_FriendPet_S2C, LikeCountInfo_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { PetIdentity, PetRecordType } from '#proxy/proto/FriendProto';
import { hasPets } from '#rules/friends/pets';
import { heartTreats } from '#rules/friends/treats';
import { adventureOf } from '../adventure/state';
import { RECORD_LIFETIME } from '../battles/latestOfEach';
import type { Amount } from '../entities';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { cardOf, momentsOf, neighbourOnlineAt, person } from '../people/index';
import { luckOf } from '../people/luck';
import { doerOf, hasWon, recordOf } from './happenings';
import { petTries } from './state';
import { bookOf, type Happening } from './ties';

const HOUR = 3600;
/** Maximum age of news in seconds. */
const MAX_AGE = 24 * HOUR;
const MAX_NEWS = 20;
/** Seconds between news about neighbours. */
const NEIGHBOUR_NEWS_INTERVAL = HOUR;
/** Maximum number of likes by neighbours for one piece of news. */
const MAX_NEIGHBOUR_LIKES = 24;
/** Seconds until half of these likes are given. */
const LIKES_HALF_TIME = 2 * HOUR;

interface News {
  readonly id: number;
  readonly happening: Happening;
}

/** News about events between neighbours. Their ids are odd; those about recorded events are even. */
function* neighboursNews(player: Player): Generator<News> {
  const { now } = player.world;
  for (const { place, dt, luck } of momentsOf('pet news', NEIGHBOUR_NEWS_INTERVAL, now - MAX_AGE, now)) {
    const [master, pet] = [luck, luckOf('news', place)].map(
      (each) => neighbourOnlineAt(player, dt, each).role,
    );
    const canHappen =
      master.id !== pet.id && [master, pet].every((role) => hasPets(adventureOf({ role }).section));
    if (!canHappen) continue;
    const type = [PetRecordType.CatchPet1, PetRecordType.Rebel, PetRecordType.CatchPet1][place % 3];
    const happening = { id: place, dt, type, result: BattleOutcome.EBattleResultWin };
    yield { id: 2 * place + 1, happening: { ...happening, pet: pet.id, master: master.id } };
  }
}

function newsFor(player: Player): News[] {
  const { world } = player;
  const recent = bookOf(world).happenings.filter((each) => hasWon(each) && each.dt > world.now - MAX_AGE);
  const recorded = recent.map((happening) => ({ id: 2 * happening.id, happening }));
  return [...recorded, ...neighboursNews(player)]
    .sort((a, b) => b.happening.dt - a.happening.dt)
    .slice(0, MAX_NEWS);
}

const fansOf = ({ world }: Player, id: number) => bookOf(world).likes[id]?.by ?? [];

function likesOf(player: Player, { id, happening }: News): number {
  const age = player.world.now - happening.dt;
  const neighbours = luckOf('fans', id) * MAX_NEIGHBOUR_LIKES * (1 - 2 ** (-age / LIKES_HALF_TIME));
  return Math.floor(neighbours) + fansOf(player, id).length;
}

export function newsOf(player: Player): {
  countInfo: Plain<LikeCountInfo_FriendPet_S2C>;
  records: Plain<BroadcastRecord_FriendPet_S2C>[];
} {
  const { world, id: me } = player;
  const news = newsFor(player);
  const mine = bookOf(world).happenings.filter((each) => hasWon(each) && doerOf(each) === me);
  return {
    countInfo: {
      likedCount: mine.reduce(
        (sum, happening) => sum + likesOf(player, { id: 2 * happening.id, happening }),
        0,
      ),
      likeRewardCount: petTries.rewardedLikes.left(player),
      likeRecords: news.map(({ id }) => id).filter((id) => fansOf(player, id).includes(me)),
    },
    records: news.flatMap((each) => {
      const { happening } = each;
      const hero = person(world, doerOf(happening));
      if (!hero) return [];
      const identity = happening.type === PetRecordType.Rebel ? PetIdentity.Pet : PetIdentity.Master;
      return [
        {
          id: each.id,
          dt: happening.dt,
          identity,
          baseInfo: cardOf(hero),
          record: recordOf(world, happening),
          likedCount: likesOf(player, each),
        },
      ];
    }),
  };
}

/**
 * Likes a piece of news, unless the player has liked it before, or newer ones have replaced it. Returns the reward, which
 * only the day's first likes bring.
 */
export function like(player: Player, id: number): Amount[] {
  const { world } = player;
  const book = bookOf(world);
  const news = newsFor(player).find((each) => each.id === id);
  if (!news || fansOf(player, id).includes(player.id)) return [];
  const recent = Object.entries(book.likes).filter(([, { dt }]) => dt > world.now - RECORD_LIFETIME);
  const by = [...fansOf(player, id), player.id];
  book.likes = { ...Object.fromEntries(recent), [id]: { dt: news.happening.dt, by } };
  if (!petTries.rewardedLikes.left(player)) return [];
  petTries.rewardedLikes.use(player);
  return heartTreats(adventureOf(player).section, 1);
}
