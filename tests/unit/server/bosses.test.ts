import { beforeEach, expect, it } from 'vitest';
import { ServerBossTargetLO, TrialBossTargetLO } from '#config/table/dungeons';
import { BattleOutcome, SBattleInfoP_Battle_S2C } from '#proxy/proto/BattleProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { BossInfoP_ServerBoss_S2C } from '#proxy/proto/ServerBossProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { targetsOf, targetsReached } from '#rules/boss/targets';
import { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { MARK_REACHED } from '#server/game/bosses/fieldBoss';
import { worldBossOf } from '#server/game/bosses/worldBoss';
import { amountsOf, entityKinds, give } from '#server/game/entities';
import { enter, guildsOf, leave, newMember } from '#server/game/guild/state';
import { deeds } from '#server/game/tasks/deeds';
import { lettersOf } from '#server/game/world/index';
import ranking from '#server/modules/Ranking';
import worldBoss from '#server/modules/ServerBoss';
import fieldBoss from '#server/modules/TrialBoss';
import { Item } from '#tables/game/codes';
import { giveTeam } from './giveTeam';
import { startTestWorld, type TestPlayer } from './testWorld';

const DAY = 86_400_000;
/** Noon of a Friday. */
const FRIDAY = Date.UTC(2026, 0, 9, 4);
let testWorld: Awaited<ReturnType<typeof startTestWorld>>;
let anna: TestPlayer;

beforeEach(async () => {
  testWorld = await startTestWorld(FRIDAY);
  anna = await testWorld.join('anna');
  adventureOf(anna.player).record = 110;
  giveTeam(anna.player, 110);
});

const refused = (asked: Promise<unknown>) => expect(asked).rejects.toThrow();
const held = (type: EntityType, code: number) => entityKinds[type]?.count?.(anna.player, code) ?? 0;
const honey = () => held(EntityType.EEntityTypeItem, Item.Honey);
const iron = () => held(EntityType.EEntityTypeItem, Item.Iron);
const battles = () => anna.pushes.filter((push) => push instanceof SBattleInfoP_Battle_S2C);
const worth = (row: { rewards: Parameters<typeof amountsOf>[0] } | undefined, wanted: Item) =>
  amountsOf(row?.rewards).find(([, code]) => code === wanted)?.[2] ?? 0;

it('the field’s boss is fought twice a day; each fight pays by its damage, and a sweep counts the best again', async () => {
  await refused(anna.ask(fieldBoss, 'Sweep'));
  const before = honey();
  const { info } = await anna.ask(fieldBoss, 'Challenge');
  const [{ hurt, result }] = battles();
  expect([info?.num, info?.hurt, result]).toEqual([1, hurt, BattleOutcome.EBattleResultWin]);
  const targets = targetsOf(TrialBossTargetLO.store, 5);
  const paid = worth(targets[targetsReached(targets, hurt) - 1], Item.Honey);
  expect([paid > 0, honey() - before]).toEqual([true, paid]);
  await anna.ask(fieldBoss, 'Sweep');
  expect(honey() - before).toBe(2 * paid);
  await refused(anna.ask(fieldBoss, 'Sweep'));
  await refused(anna.ask(fieldBoss, 'Challenge'));
  const count = (detail?: number) => deeds(anna.player, TaskDeed.TrialBossTimes, 'today', detail);
  expect([count(), count(MARK_REACHED)]).toEqual([2, 2]);

  const rankType = RankingType.RankingTypeTrialBossHurt;
  const { selfRank, ranks } = await anna.ask(ranking, 'GetCommonRank', { rankType });
  expect([Number(selfRank?.key), ranks.length > 50]).toEqual([hurt, true]);
  await clock.advance(DAY);
  expect((await anna.ask(fieldBoss, 'GetTrialBossInfo')).info).toMatchObject({ num: 2, hurt: 0 });
  expect((await anna.ask(ranking, 'GetCommonRank', { rankType })).selfRank).toBeUndefined();
});

it('the world’s boss adds up the damage of all players at the weekend, pays each step once, and sends prizes on Monday', async () => {
  const friday = (await anna.ask(worldBoss, 'GetServerBossInfo')).info;
  expect(friday).toMatchObject({ num: 0, hurt: 0 });
  expect(friday?.bossInfo?.curLife).toBe(friday?.bossInfo?.maxLife);
  await refused(anna.ask(worldBoss, 'Challenge'));

  await clock.advance(DAY);
  const before = iron();
  const { info } = await anna.ask(worldBoss, 'Challenge');
  const { bossInfo } = info ?? {};
  const [{ hurt }] = battles();
  expect([info?.num, info?.hurt, info?.guildHurt]).toEqual([1, hurt, 0]);
  // Neighbours have fought the boss since midnight.
  expect((bossInfo?.curLife ?? 0) + hurt).toBeLessThan(bossInfo?.maxLife ?? 0);
  // Newcomers aren't told of a boss whom they can't fight yet: their client would load the whole feature.
  const newcomer = await testWorld.join('carl');
  expect((await anna.ask(worldBoss, 'Sweep')).info?.hurt).toBe(2 * hurt);
  expect(newcomer.pushes.some((push) => push instanceof BossInfoP_ServerBoss_S2C)).toBe(false);
  const targets = targetsOf(ServerBossTargetLO.store, bossInfo?.code ?? 0);
  const reached = targets.slice(0, targetsReached(targets, 2 * hurt));
  expect(iron() - before).toBe(reached.reduce((sum, row) => sum + worth(row, Item.Iron), 0));
  await refused(anna.ask(worldBoss, 'Sweep'));
  give(anna.player, [[EntityType.EEntityTypeMoney, Currency.EPropertyTypeDiamond, 1000]]);
  expect((await anna.ask(worldBoss, 'BuyChallengeNum', { num: 2 })).info).toMatchObject({
    num: 2,
    buyNum: 2,
  });
  await refused(anna.ask(worldBoss, 'BuyChallengeNum', { num: 1 }));

  // Bought fights are kept for the next day.
  await clock.advance(1.4 * DAY);
  expect((await anna.ask(worldBoss, 'GetServerBossInfo')).info).toMatchObject({ num: 4, buyNum: 0 });
  // One hit kills the boss, and later hits still count.
  anna.pushes.length = 0;
  worldBossOf(anna.player).last = bossInfo?.maxLife ?? 0;
  const bossInfos = () => anna.pushes.filter((push) => push instanceof BossInfoP_ServerBoss_S2C);
  expect((await anna.ask(worldBoss, 'Sweep')).info?.bossInfo?.curLife).toBe(0);
  expect(bossInfos().at(-1)?.bossInfo?.curLife).toBe(0);
  const { hurt: totalHurt } = (await anna.ask(worldBoss, 'Sweep')).info ?? {};
  expect(totalHurt).toBe(2 * hurt + 2 * (bossInfo?.maxLife ?? 0));

  await clock.advance(DAY);
  const monday = (await anna.ask(worldBoss, 'GetServerBossInfo')).info;
  const kinds = [MailType.EMailTypeServerBossPlayerHurt, MailType.EMailTypeServerBossGuildHurt];
  const letters = lettersOf(anna.player, anna.id).filter(({ kind }) => kinds.includes(kind));
  expect(letters.map(({ kind, gaps, amounts }) => [kind, gaps, amounts.length])).toEqual([
    [MailType.EMailTypeServerBossPlayerHurt, [1], 2],
  ]);
  expect(monday?.bossInfo?.code).not.toBe(bossInfo?.code);
  // The next boss has more life than the damage of this weekend.
  expect(monday?.bossInfo?.maxLife).toBeGreaterThan(totalHurt ?? 0);
  const rankType = RankingType.RankingTypePlayerServerBossHurt;
  expect((await anna.ask(ranking, 'GetCommonRank', { rankType })).selfRank).toMatchObject({
    rank: 1,
    key: totalHurt,
  });
  const guilds = await anna.ask(ranking, 'GetCommonRank', {
    rankType: RankingType.RankingTypeGuildServerBossHurt,
  });
  const [first, second] = [...guilds.ranks];
  expect(first.guildBaseInfo?.name).toBeTruthy();
  expect(first.key).toBeGreaterThan(second.key);
});

it('who is expelled after fights with the world’s boss still gets the guild’s prize', async () => {
  await clock.advance(DAY);
  const [guild] = guildsOf(anna.player);
  enter(anna.player, guild, newMember(anna.id, testWorld.world.now));
  await anna.ask(worldBoss, 'Challenge');
  leave(anna.player, guild, anna.id, false);
  await clock.advance(2 * DAY);
  await anna.ask(worldBoss, 'GetServerBossInfo');
  const kinds = lettersOf(anna.player, anna.id).map(({ kind }) => kind);
  expect(kinds).toContain(MailType.EMailTypeServerBossGuildHurt);
});

it('the prizes for the world’s boss also arrive if no player comes for ten weeks', async () => {
  await clock.advance(DAY);
  await anna.ask(worldBoss, 'Challenge');
  anna.leave();
  await clock.advance(70 * DAY);
  anna = await testWorld.join('anna');
  const kinds = lettersOf(anna.player, anna.id).map(({ kind }) => kind);
  expect(kinds).toContain(MailType.EMailTypeServerBossPlayerHurt);
});
