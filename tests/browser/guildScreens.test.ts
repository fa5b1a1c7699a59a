import { afterAll, beforeAll, expect, it } from 'vitest';
import type { GuildModule } from '#module/guild/GuildModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { switches } from '#server/channel';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { fightsOf } from '#server/game/guild/boss';
import { guildOf, guildsOf } from '#server/game/guild/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { part } from '#server/game/part';
import { Item } from '#tables/game/codes';
import { followLink } from './followLink';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

declare const game: { GuildModule: typeof GuildModule };

// What players write is checked.
switches.ChatDetect = 1;

const { EPropertyTypeDiamond: DIAMONDS, EPropertyTypeDevote: MERIT, EPropertyTypeGold: GOLD } = Currency;
const HALL = 'guildMainView';
const BOSS = 'guildTranscriptMainView';

let host: GameHost;
beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

const isGrown = (newcomer: ServerPlayer) => {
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
/** Fights the boss to the end of the battle, and takes what it has brought. What costs diamonds is asked about. */
async function fight(player: Player, isBought = false): Promise<void> {
  await player.tap(`${BOSS}/challenge_btn`, PATIENCE);
  if (isBought) await player.tap('commonTipsDialog/btn_confirm', PATIENCE);
  await player.tap('battle_view/btn_skip', PATIENCE);
  await player.find('battle_result_view/closeTips', PATIENCE);
  await player.tap('battle_result_view/verdict', PATIENCE);
  await player.takeReward();
}

it('founds a guild for one payment, takes in who follows its invitation, learns and forgets, and fights the boss in every way', async () => {
  const anna = await host.join(isGrown);
  const leader = host.served;
  const asked: string[] = [];
  await anna.page.route('**/reportChatApi*', (route) => {
    asked.push(new URL(route.request().url()).searchParams.get('content') ?? '');
    return route.fulfill({ json: { code: 200, data: { evil_type: 100 } } });
  });
  const before = purse(leader, DIAMONDS);
  // A neighbour's guild may bear the name that is proposed to her.
  for (const guild of guildsOf(leader)) guild.name += '一';
  await anna.tap('hangupView/Guild', PATIENCE);
  await anna.tap('guildApplicationView/createBtn', PATIENCE);
  await anna.tap('guildUpdateRecruitmentView2/confirmBtn', PATIENCE);
  await anna.find(`${HALL}/build_lmzx`, PATIENCE);
  const guild = guildOf(leader);
  expect([asked, purse(leader, DIAMONDS)]).toEqual([[guild?.name, guild?.notice], before - 500]);

  // Anyone may join from now on.
  await anna.tap(`${HALL}/build_lmzx`, PATIENCE);
  await anna.tap('guildManagerCenterView/managementBtn', PATIENCE);
  await anna.tap('guildUpdateRecruitmentView2/checkRightbtn', PATIENCE);
  await anna.tap('guildUpdateRecruitmentView2/confirmBtn', PATIENCE);
  await expect.poll(() => guild?.requireInfo.agreeAll, { timeout: PATIENCE }).toBe(true);
  await anna.tap('guildUpdateRecruitmentView2/btn_close', PATIENCE);
  await anna.tap('guildManagerCenterView/btn_close', PATIENCE);

  // Her invitation stands in the chat.
  const bella = await host.join(isGrown);
  const newcomer = host.served;
  await bella.tap('hangupView/broadcast_msg', PATIENCE);
  await followLink(bella, guild?.name ?? '');
  await bella.find(`${HALL}/build_lmzx`, PATIENCE);
  expect(guildOf(newcomer)).toBe(guild);

  await anna.tap(`${HALL}/build_xljd`, PATIENCE);
  await anna.tap('guildTrainingCenterView/upgradeBtn', PATIENCE);
  await expect.poll(() => skillsOf(leader).levels[1], { timeout: PATIENCE }).toEqual({ 1: 5 });
  await anna.tap('guildTrainingCenterView/resetBtn', PATIENCE);
  await anna.tap('commonResetView/btn_confirm', PATIENCE);
  await expect.poll(() => skillsOf(leader).levels[1], { timeout: PATIENCE }).toBeUndefined();
  await anna.takeReward();
  await anna.tap('guildTrainingCenterView/btn_close', PATIENCE);

  await anna.tap(`${HALL}/build_hytx`, PATIENCE);
  const diamonds = purse(leader, DIAMONDS);
  await fight(anna);
  await fight(anna);
  expect([fightsOf(leader), purse(leader, DIAMONDS)]).toMatchObject([{ fought: 2, bought: 0 }, diamonds]);
  await fight(anna, true);
  expect([fightsOf(leader).bought, purse(leader, DIAMONDS)]).toEqual([1, diamonds - 50]);
  // Today's are sold out: a ticket takes one more.
  Object.assign(fightsOf(leader), { fought: 5, bought: 3 });
  await anna.run(() => game.GuildModule.Ins.onUpdateData());
  await anna.read('挑战(5/6)', PATIENCE);
  await fight(anna);
  expect(entityKinds[EntityType.EEntityTypeItem]?.count?.(leader, Item.GuildTicket)).toBe(0);
  await anna.keep('guild-boss-done');
}, 240_000);
