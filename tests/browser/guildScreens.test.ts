import { expect, it } from 'vitest';
import type { GuildModule } from '#module/guild/GuildModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { switches } from '#server/channel';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { bossFights } from '#server/game/guild/boss';
import { guildOf, guildsOf } from '#server/game/guild/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { part } from '#server/game/part';
import { Item } from '#tables/game/codes';
import { followLink } from './followLink';
import { GameHost, TIMEOUT } from './GameHost';
import { openChat, withProgress as withChat } from './openChat';
import type { Player } from './Player';

declare const game: { GuildModule: typeof GuildModule };

// Turns on the check of texts that players write.
switches.ChatDetect = 1;

const { EPropertyTypeDiamond: DIAMONDS, EPropertyTypeDevote: MERIT, EPropertyTypeGold: GOLD } = Currency;
const HALL = 'guildMainView';
const BOSS = 'guildTranscriptMainView';

const host = new GameHost();

/** For `host.join`: a new player who has unlocked guilds, with plenty of money and a ticket for the guild's boss. */
const withProgress = (newcomer: ServerPlayer) => {
  Object.assign(adventureOf(newcomer), { section: 61, record: 60, claimed: 60 });
  give(
    newcomer,
    [DIAMONDS, MERIT, GOLD].map((code) => [EntityType.EEntityTypeMoney, code, 100_000] as const),
  );
  give(newcomer, [[EntityType.EEntityTypeItem, Item.GuildTicket, 1]]);
};
const purse = (player: ServerPlayer, code: Currency) =>
  entityKinds[EntityType.EEntityTypeMoney]?.count?.(player, code) ?? 0;
const skillsOf = part('GuildSkill', () => ({ levels: {} as Record<number, Record<number, number>> }));

/** Fights the boss, skips to the result and takes the rewards. A fight that is bought has to be confirmed. */
async function fight(player: Player, isBought = false): Promise<void> {
  const begin = async () => {
    await player.tap(`${BOSS}/challenge_btn`, TIMEOUT);
    if (isBought) await player.tap('commonTipsDialog/btn_confirm', TIMEOUT);
  };
  await player.tapInTime('battle_view/btn_skip', begin, TIMEOUT);
  await player.closeResult();
  await player.takeReward();
}

it('a founded guild is paid once and joined by its invitation; skills are learned and reset, and the boss is fought', async () => {
  const anna = await host.join(withProgress);
  const leader = host.serverPlayer;
  const checkedTexts: string[] = [];
  await anna.page.route('**/reportChatApi*', (route) => {
    checkedTexts.push(new URL(route.request().url()).searchParams.get('content') ?? '');
    return route.fulfill({ json: { code: 200, data: { evil_type: 100 } } });
  });
  const before = purse(leader, DIAMONDS);
  // Renames all other guilds, as one of them may have the name that is suggested to Anna.
  for (const guild of guildsOf(leader)) guild.name += '一';
  await anna.tap('hangupView/Guild', TIMEOUT);
  await anna.tap('guildApplicationView/createBtn', TIMEOUT);
  await anna.tap('guildUpdateRecruitmentView2/confirmBtn', TIMEOUT);
  await anna.find(`${HALL}/build_lmzx`, TIMEOUT);
  const guild = guildOf(leader);
  expect([checkedTexts, purse(leader, DIAMONDS)]).toEqual([[guild?.name, guild?.notice], before - 500]);

  // Lets anyone join without an approval.
  await anna.tap(`${HALL}/build_lmzx`, TIMEOUT);
  await anna.tap('guildManagerCenterView/managementBtn', TIMEOUT);
  await anna.tap('guildUpdateRecruitmentView2/checkRightbtn', TIMEOUT);
  await anna.tap('guildUpdateRecruitmentView2/confirmBtn', TIMEOUT);
  await expect.poll(() => guild?.requireInfo.agreeAll, { timeout: TIMEOUT }).toBe(true);
  await anna.tap('guildUpdateRecruitmentView2/btn_close', TIMEOUT);
  await anna.tap('guildManagerCenterView/btn_close', TIMEOUT);

  // The guild's invitation shows in the chat.
  const bella = await host.join(withChat);
  const newcomer = host.serverPlayer;
  await openChat(bella);
  await followLink(bella, guild?.name ?? '');
  await bella.find(`${HALL}/build_lmzx`, TIMEOUT);
  expect(guildOf(newcomer)).toBe(guild);

  await anna.tap(`${HALL}/build_xljd`, TIMEOUT);
  await anna.tap('guildTrainingCenterView/upgradeBtn', TIMEOUT);
  await expect.poll(() => skillsOf(leader).levels[1], { timeout: TIMEOUT }).toEqual({ 1: 5 });
  await anna.tap('guildTrainingCenterView/resetBtn', TIMEOUT);
  await anna.tap('commonResetView/btn_confirm', TIMEOUT);
  await expect.poll(() => skillsOf(leader).levels[1], { timeout: TIMEOUT }).toBeUndefined();
  await anna.takeReward();
  await anna.tap('guildTrainingCenterView/btn_close', TIMEOUT);

  await anna.tap(`${HALL}/build_hytx`, TIMEOUT);
  const diamonds = purse(leader, DIAMONDS);
  await fight(anna);
  await fight(anna);
  expect([bossFights.of(leader), purse(leader, DIAMONDS)]).toMatchObject([{ used: 2, bought: 0 }, diamonds]);
  await fight(anna, true);
  expect([bossFights.of(leader).bought, purse(leader, DIAMONDS)]).toEqual([1, diamonds - 50]);
  // All fights of the day are used up, so the next one takes a ticket.
  Object.assign(bossFights.of(leader), { used: 2, bought: 3 });
  await anna.run(() => game.GuildModule.Ins.onUpdateData());
  await anna.waitForText('挑战(5/6)', TIMEOUT);
  await fight(anna);
  expect(entityKinds[EntityType.EEntityTypeItem]?.count?.(leader, Item.GuildTicket)).toBe(0);
  await anna.savePicture('guild-boss-done');
}, 240_000);
