import { GuildTranscriptLO, GuildTranscriptRankingLO } from '#config/table/guild';
import { Feature } from '#proxy/proto/CommonProto';
import { GuildTranscriptInfoP_GuildTranscript_S2C } from '#proxy/proto/GuildTranscriptProto';
import { MailType } from '#proxy/proto/MailProto';
import { damageAt } from '#rules/boss/damage';
import { bossTries } from '#rules/guild/bossTries';
import { readJson } from '#runtime/readJson';
import { adventureOf } from '../adventure/state';
import type { Player } from '../Player';
import { cardOf, person, type Realm } from '../people/index';
import { DailyTries } from '../tries/DailyTries';
import { sendMail } from '../world/index';
import { idsOf } from './records';
import { type Boss, type Guild, guildOf, meetBoss } from './state';

/**
 * The boss's life, in average blows of the guild's members: a fixed number and some for each member, up to what a guild
 * of 18 does in two days.
 */
const [BASE_BLOWS, BLOWS_PER_MEMBER, MAX_BLOWS] = [6, 3, 60];

/** Number of defeated bosses whose damage rankings are kept. */
const KEPT_RANKINGS = 10;

export const bossFights = new DailyTries('GuildTranscript', () => bossTries().free, {
  feature: Feature.GuildTranscript,
});

/** The table row of the current boss. */
export function bossRow({ boss }: Guild): GuildTranscriptLO | undefined {
  return GuildTranscriptLO.get(boss.stage);
}

/** The guild's boss. Its life is set at the first call, by the members' strength at that moment. */
export function bossOf(realm: Realm, guild: Guild): Boss {
  const { boss, members } = guild;
  if (boss.maxLife || !bossRow(guild)) return boss;
  const mates = members.flatMap(({ id }) => person(realm.world, id) ?? []);
  const blows = mates.map((mate) => damageAt(adventureOf(mate).record));
  const usual = blows.reduce((sum, blow) => sum + blow, 0) / Math.max(1, blows.length);
  boss.maxLife = Math.round(usual * Math.min(MAX_BLOWS, BASE_BLOWS + BLOWS_PER_MEMBER * members.length));
  boss.life = boss.maxLife;
  return boss;
}

/** Damages the boss. Returns whether it was defeated: then the next one follows at once, and the last one again. */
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
  delete boss.hurt[boss.stage - KEPT_RANKINGS];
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

/** A stage's boss with the damage ranking; undefined if the guild hasn't reached it. */
export function bossInfo(realm: Realm, guild: Guild, stage: number) {
  const boss = bossOf(realm, guild);
  const row = GuildTranscriptLO.get(stage);
  if (!row || stage > boss.stage) return undefined;
  const hurt = ranked(boss.hurt[stage]);
  const [code] = readJson<readonly number[]>(row.creep2);
  const curLife = stage === boss.stage ? boss.life : 0;
  // A defeated boss's life was the total damage.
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

/** The player's tries left, and the last boss that the guild has defeated. */
export function fightInfo(player: Player) {
  const stage = guildOf(player)?.boss.stage ?? 1;
  return {
    num: bossFights.left(player),
    purchasedNum: bossFights.of(player).bought,
    killedId: stage - 1,
  };
}

/** Sends all online members the bosses from stage `since` to the current one. */
export function tellOfBoss(realm: Realm, guild: Guild, since: number): void {
  const players = idsOf(guild).flatMap((id) => realm.world.playerOf(id) ?? []);
  for (let stage = since; stage <= guild.boss.stage; stage++) {
    const boss = players.length ? bossInfo(realm, guild, stage) : undefined;
    // A message without a boss would make the client forget all others.
    if (!boss) continue;
    for (const player of players) {
      player.push(new GuildTranscriptInfoP_GuildTranscript_S2C(), {
        info: fightInfo(player),
        bossInfo: boss,
      });
    }
  }
}
