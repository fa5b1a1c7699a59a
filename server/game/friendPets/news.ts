import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { BroadcastRecord_FriendPet_S2C, LikeCountInfo_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { PetIdentity, PetRecordType } from '#proxy/proto/FriendProto';
import { hasPets } from '#rules/friends/pets';
import { heartTreats } from '#rules/friends/treats';
import { demand } from '../../ErrorCode';
import { own as adventureOf } from '../adventure/state';
import type { Amount } from '../entities';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { cardOf, momentsOf, person, somebodyThere } from '../people/index';
import { luckOf } from '../people/luck';
import { hasWon, recordOf } from './happenings';
import { countTry, triesLeft } from './state';
import { bookOf, type Happening } from './ties';

const HOUR = 3600;
/** So far back do they reach, and so many are they. */
const [KEPT, MOST] = [24 * HOUR, 20];
/** As long as what they tell of. */
const REMEMBERED = 7 * 24 * HOUR;
/** Neighbours give something to talk about once in so many seconds. */
const EVERY = HOUR;
/** Neighbours like what they read: up to so many of them, half of those within so many seconds. */
const [FANS, HALF] = [24, 2 * HOUR];

interface News {
  readonly id: number;
  readonly happening: Happening;
}

/** What neighbours do to each other has odd numbers, all else even ones. */
function* neighboursNews(player: Player): Generator<News> {
  const { now } = player.world;
  for (const { place, dt, luck } of momentsOf('pet news', EVERY, now - KEPT, now)) {
    const [master, pet] = [luck, luckOf('news', place)].map((each) => somebodyThere(player, dt, each).role);
    const isTold =
      master.id !== pet.id && [master, pet].every((role) => hasPets(adventureOf({ role }).section));
    if (!isTold) continue;
    const type = [PetRecordType.CatchPet1, PetRecordType.Rebel, PetRecordType.CatchPet1][place % 3];
    const happening = { id: place, dt, type, result: BattleOutcome.EBattleResultWin };
    yield { id: 2 * place + 1, happening: { ...happening, pet: pet.id, master: master.id } };
  }
}

function newsFor(player: Player): News[] {
  const { world } = player;
  const own = bookOf(world).happenings.filter((each) => hasWon(each) && each.dt > world.now - KEPT);
  const told = own.map((happening) => ({ id: 2 * happening.id, happening }));
  return [...told, ...neighboursNews(player)].sort((a, b) => b.happening.dt - a.happening.dt).slice(0, MOST);
}

const fansOf = ({ world }: Player, id: number) => bookOf(world).likes[id]?.by ?? [];

function likesOf(player: Player, { id, happening }: News): number {
  const age = player.world.now - happening.dt;
  const neighbours = luckOf('fans', id) * FANS * (1 - 2 ** (-age / HALF));
  return Math.floor(neighbours) + fansOf(player, id).length;
}

/** Whom it does credit to. */
const heroOf = ({ type, pet, master, other }: Happening) =>
  type === PetRecordType.Rebel ? pet : type === PetRecordType.AskHelp ? (other ?? pet) : master;

export function newsOf(player: Player): {
  countInfo: Plain<LikeCountInfo_FriendPet_S2C>;
  records: Plain<BroadcastRecord_FriendPet_S2C>[];
} {
  const { world, id: me } = player;
  const news = newsFor(player);
  const mine = bookOf(world).happenings.filter((each) => hasWon(each) && heroOf(each) === me);
  return {
    countInfo: {
      likedCount: mine.reduce(
        (sum, happening) => sum + likesOf(player, { id: 2 * happening.id, happening }),
        0,
      ),
      likeRewardCount: triesLeft(player, 'rewardedLikes'),
      likeRecords: news.map(({ id }) => id).filter((id) => fansOf(player, id).includes(me)),
    },
    records: news.flatMap((each) => {
      const { happening } = each;
      const hero = person(world, heroOf(happening));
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

/** Likes it, and is rewarded for the first few of a day. Once for each. */
export function like(player: Player, id: number): Amount[] {
  const { world } = player;
  const book = bookOf(world);
  const news = newsFor(player).find((each) => each.id === id);
  demand(news);
  if (fansOf(player, id).includes(player.id)) return [];
  const recent = Object.entries(book.likes).filter(([, { dt }]) => dt > world.now - REMEMBERED);
  const by = [...fansOf(player, id), player.id];
  book.likes = { ...Object.fromEntries(recent), [id]: { dt: news.happening.dt, by } };
  if (!triesLeft(player, 'rewardedLikes')) return [];
  countTry(player, 'rewardedLikes');
  return heartTreats(adventureOf(player).section, 1) as Amount[];
}
