import { GuildTranscriptLO, GuildTranscriptRankingLO } from '#config/table/guild';
import { GuildTranscriptInfoP_GuildTranscript_S2C } from '#proxy/proto/GuildTranscriptProto';
import { MailType } from '#proxy/proto/MailProto';
import { damageAt } from '#rules/boss/damage';
import { bossTries } from '#rules/guild/bossTries';
import { readJson } from '#runtime/readJson';
import { own as adventureOf } from '../adventure/state';
import { dayOf, renew } from '../days';
import { part } from '../part';
import { cardOf, type Person, person, type Realm } from '../people/index';
import { sendMail } from '../world/index';
import { idsOf } from './records';
import { type Boss, type Guild, guildOf, meetBoss } from './state';

/** A boss stands so many usual blows of the guild, and never more than a guild of 18 can strike in two days. */
const [BLOWS, BLOWS_PER_MEMBER, MOST_BLOWS] = [6, 3, 60];

/** Who has hurt the bosses before the last ones, nobody remembers. */
const KEPT = 10;

const fights = part('GuildTranscript', () => ({ day: 0, fought: 0, bought: 0 }));

/** Today's. */
export function fightsOf(player: Person) {
  const state = fights(player);
  renew(state, 'day', dayOf(player.world.now), { fought: 0, bought: 0 });
  return state;
}

/** The boss to be fought now. */
export function bossRow({ boss }: Guild): GuildTranscriptLO | undefined {
  return GuildTranscriptLO.get(boss.stage);
}

/** He gets his life when somebody first looks at him: from then on it is told from what the guild can do. */
export function bossOf(realm: Realm, guild: Guild): Boss {
  const { boss, members } = guild;
  if (boss.maxLife || !bossRow(guild)) return boss;
  const mates = members.flatMap(({ id }) => person(realm.world, id) ?? []);
  const blows = mates.map((mate) => damageAt(adventureOf(mate).record));
  const usual = blows.reduce((sum, blow) => sum + blow, 0) / Math.max(1, blows.length);
  boss.maxLife = Math.round(usual * Math.min(MOST_BLOWS, BLOWS + BLOWS_PER_MEMBER * members.length));
  boss.life = boss.maxLife;
  return boss;
}

/** Takes life from the boss. Answers whether he has fallen; the next one follows at once, and the last comes again. */
export function strike(realm: Realm, guild: Guild, id: number, damage: number): boolean {
  const boss = bossOf(realm, guild);
  const row = bossRow(guild);
  if (!row) return false;
  const done = Math.min(boss.life, Math.max(0, Math.round(damage)));
  boss.hurt[boss.stage] ??= {};
  const hurt = boss.hurt[boss.stage];
  hurt[id] = (hurt[id] ?? 0) + done;
  boss.life -= done;
  if (boss.life > 0) return false;
  reward(realm, boss.stage, hurt);
  delete boss.hurt[boss.stage - KEPT];
  meetBoss(boss, row.nextId || row.id);
  return true;
}

const ranked = (hurt: Readonly<Record<number, number>> = {}) =>
  Object.entries(hurt)
    .map(([id, num]) => ({ id: Number(id), num }))
    .sort((a, b) => b.num - a.num);

function reward(realm: Realm, stage: number, hurt: Readonly<Record<number, number>>): void {
  ranked(hurt).forEach(({ id }, i) => {
    const rank = i + 1;
    const band = [...GuildTranscriptRankingLO.store].find(
      ({ sectionId, rankUpper, rankLower }) => sectionId === stage && rank >= rankUpper && rank <= rankLower,
    );
    const who = person(realm.world, id);
    if (who && band) sendMail(who, MailType.EMailTypeGuildTranscript, readJson(band.rewards), [rank]);
  });
}

/** How a stage's boss stands, or how he has fallen. Nothing: he is still to come. */
export function bossInfo(realm: Realm, guild: Guild, stage: number) {
  const boss = bossOf(realm, guild);
  const row = GuildTranscriptLO.get(stage);
  if (!row || stage > boss.stage) return undefined;
  const hurt = ranked(boss.hurt[stage]);
  const [code] = readJson<readonly number[]>(row.creep2);
  const curLife = stage === boss.stage ? boss.life : 0;
  // Of those who have fallen all life was taken.
  const maxLife = curLife
    ? boss.maxLife
    : Math.max(
        1,
        hurt.reduce((sum, { num }) => sum + num, 0),
      );
  return {
    sectionId: stage,
    killInfo: hurt.flatMap(({ id, num }) => {
      const who = person(realm.world, id);
      return who ? { baseInfo: cardOf(who), num } : [];
    }),
    bossLifeInfo: [{ code, pos: 2, maxLife, curLife }],
  };
}

/** The player's tries, and the last stage that his guild has passed. */
export function fightInfo(player: Person) {
  const { fought, bought } = fightsOf(player);
  const stage = guildOf(player)?.boss.stage ?? 1;
  return { num: Math.max(0, bossTries().free + bought - fought), purchasedNum: bought, killedId: stage - 1 };
}

/** Tells all members who play how he stands, and before that how all have fallen since this stage. */
export function tellOfBoss(realm: Realm, guild: Guild, since: number): void {
  const players = idsOf(guild).flatMap((id) => realm.world.playerOf(id) ?? []);
  for (let stage = since; stage <= guild.boss.stage; stage++) {
    const boss = players.length ? bossInfo(realm, guild, stage) : undefined;
    // Without a boss the client would forget all the others.
    if (!boss) continue;
    for (const player of players) {
      player.push(new GuildTranscriptInfoP_GuildTranscript_S2C(), {
        info: fightInfo(player),
        bossInfo: boss,
      });
    }
  }
}
