import { GuildPosition } from '#proxy/proto/GuildProto';
import { strengthAt } from '#rules/growth/stageStrength';
import { isNeighbour } from '../../accounts/Accounts';
import { gameServers } from '../../channel';
import type { Line } from '../chat/lines';
import { DAY } from '../days';
import { peopleOn, type Realm, zealOf } from '../people/index';
import { luckOf } from '../people/luck';
import { adjectives, nouns } from './names';
import type { Member, NewGuild } from './state';

interface Sample {
  readonly name: Line;
  readonly notice: Line;
  /** Numbers of the flag's ground and emblem. */
  readonly flag: readonly [ground: number, emblem: number];
  readonly size: number;
  readonly level: number;
  /** Stage whose usual strength new members need. */
  readonly asksFor?: number;
  /** Whether the leader decides on applicants; else everybody can join at once. */
  readonly judges?: boolean;
}

/** The neighbours' guilds on each game server. The strongest neighbours join the first ones. */
const samples: readonly Sample[] = [
  {
    name: ['蜂蜜茶会', 'Honey Tea Club'],
    notice: [
      '不催不赶，每天来喝一杯茶，顺手打打BOSS。',
      'No hurry here: a cup of tea a day, and a swing at the boss.',
    ],
    flag: [3, 2],
    size: 30,
    level: 8,
    asksFor: 90,
  },
  {
    name: ['晨星联盟', 'Morning Star'],
    notice: ['每天签到打BOSS，新人有问题尽管问！', 'Sign in, hit the boss, and ask us anything!'],
    flag: [2, 1],
    size: 24,
    level: 7,
    asksFor: 45,
  },
  {
    name: ['云上猫', 'Cloud Cats'],
    notice: ['猫在云上睡，人在路上走。', 'Cats sleep on clouds, and we walk below.'],
    flag: [4, 7],
    size: 30,
    level: 5,
  },
  {
    name: ['山海旅人', 'Hill and Sea'],
    notice: ['走到哪里，哪里就是家。', 'Home is wherever we end up.'],
    flag: [1, 3],
    size: 22,
    level: 5,
    judges: true,
  },
  {
    name: ['慢慢走', 'Slow and Steady'],
    notice: ['慢慢走，比较快。', 'Slow and steady wins the race.'],
    flag: [3, 5],
    size: 20,
    level: 4,
  },
  {
    name: ['银杏酒馆', 'Ginkgo Tavern'],
    notice: ['门一直开着，炉火一直暖着。', 'The door is open, and the fire is warm.'],
    flag: [1, 9],
    size: 18,
    level: 3,
  },
  {
    name: ['雨后彩虹', 'After the Rain'],
    notice: ['淋过雨的人，都来看彩虹吧。', 'Caught in the rain? Come and see the rainbow.'],
    flag: [4, 4],
    size: 20,
    level: 3,
  },
  {
    name: ['小火苗', 'Little Flames'],
    notice: ['我们还小，但是很亮！', 'We are small, but we shine!'],
    flag: [2, 10],
    size: 16,
    level: 2,
  },
];

/** Minimum eagerness of members. Others would fall behind the players in the guild. */
const MIN_ZEAL = 0.7;
/** Share of these neighbours that join at the start. The others are left for guilds founded by players. */
const MEMBER_SHARE = 0.65;
/** Seconds of the guilds' past that are simulated, to fill their logs. */
const SIMULATED_PAST = 2 * DAY;

const positionAt = (place: number): GuildPosition => {
  if (place === 0) return GuildPosition.EGuildPositionTypePresident;
  if (place === 1) return GuildPosition.EGuildPositionTypeVicePresident;
  return place < 4 ? GuildPosition.EGuildPositionTypePresbyter : GuildPosition.EGuildPositionTypeOridinary;
};

/** A guild's name, which differs between servers, as their guilds meet in the war. */
function nameAt(server: number, place: number): Line {
  if (server === gameServers[0].id) return samples[place].name;
  const adjective = adjectives[(place + 3 * server) % adjectives.length];
  const noun = nouns[(5 * place + server) % nouns.length];
  return [adjective[0] + noun[0], adjective[1] + noun[1]];
}

/** Texts of these guilds. They are saved and sent in Chinese, and translated by each client. */
export const sampleWords: readonly Line[] = [
  ...gameServers.flatMap(({ id }) => samples.map((_, place) => nameAt(id, place))),
  ...samples.map(({ notice }) => notice),
];

const sources = new Map(sampleWords.map(([source, english]) => [english, source]));
const translations = new Map(sampleWords);
/** The Chinese original of a text. Some old files contain the English translation. */
export const sourceOf = (text: string): string => sources.get(text) ?? text;
/** A text in both languages. */
export const readingsOf = (text: string): string[] => [text, translations.get(text) ?? text];

/** Numbers of grounds and emblems that needn't be earned. */
const [GROUNDS, EMBLEMS] = [4, 10];
/** A guild's flag, which differs between servers. */
function flagAt({ server = 1 }: Realm, [ground, emblem]: Sample['flag']) {
  const turn = gameServers.findIndex(({ id }) => id === server);
  return {
    icon: `gonghui_img_tuan${1 + ((ground - 1 + turn) % GROUNDS)}`,
    avatar: `gonghui_img_qizi${1 + ((emblem - 1 + 3 * turn) % EMBLEMS)}`,
  };
}

/** Creates a game server's guilds of neighbours. The members of a guild have similar strength. */
export function sampleGuilds(realm: Realm): NewGuild[] {
  const since = realm.world.now - SIMULATED_PAST;
  const free = peopleOn(realm)
    .filter((person) => isNeighbour(person.role.id) && zealOf(person) > MIN_ZEAL)
    .map(({ role }) => role.id)
    .filter((id) => luckOf(id, 'guild') < MEMBER_SHARE)
    .sort((a, b) => a - b);
  return samples.map(({ notice, flag, size, level, asksFor, judges = false }, place) => {
    const members = free
      .splice(0, size)
      .map(
        (id, rank): Member => ({ id, position: positionAt(rank), since, signed: 0, week: 0, activity: 0 }),
      );
    const requireFightCap = asksFor ? Math.round(strengthAt(asksFor) / 1000) * 1000 : 0;
    return {
      name: nameAt(realm.server ?? gameServers[0].id, place)[0],
      notice: notice[0],
      inviteContent: notice[0],
      ...flagAt(realm, flag),
      requireInfo: { requireFightCap, agreeAll: !judges, requireLevel: 0 },
      level,
      stage: 2 * level - 1,
      members,
      until: since,
    };
  });
}
