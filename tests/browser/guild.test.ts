import { afterAll, beforeAll, expect, it } from 'vitest';
import { GuildOperationType } from '#proxy/proto/GuildProto';
import { adventureOf } from '#server/game/adventure/state';
import { foundGuild } from '#server/game/guild/found';
import { operate } from '#server/game/guild/operations';
import { guildStateOf } from '#server/game/guild/records';
import { guildOf } from '#server/game/guild/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

const GUILD = '晨光骑士团';
const ENTRY = 'guildApplicationView';

let host: GameHost;
beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

const isGrown = (newcomer: ServerPlayer) => {
  Object.assign(adventureOf(newcomer), { section: 61, record: 60, claimed: 60 });
};
const leads = (newcomer: ServerPlayer) => {
  isGrown(newcomer);
  const guild = foundGuild(newcomer, {
    name: GUILD,
    icon: 'gonghui_img_tuan2',
    avatar: 'gonghui_img_qizi1',

    notice: '',
    inviteContent: '',
    requireInfo: { requireFightCap: 0, agreeAll: false, requireLevel: 0 },
  });
  // Nobody else comes.
  guild.nextApplicant = undefined;
};

const isShown = async (player: Player, path: string) => (await player.see(path))?.shown ?? false;
const goes = (player: Player, path: string) =>
  expect.poll(() => isShown(player, path), { timeout: PATIENCE }).toBe(false);

const CENTRE = 'guildManagerCenterView';
const HALL = 'guildMainView';

/** Opens the menu of the other member, who stands in the second row, and chooses its entry so many places from above. */
async function choose(player: Player, place: number): Promise<void> {
  const members = `${CENTRE}/guildMemberListView`;
  await player.tapIn(members, ({ x, y, width }) => [x + width - 60, y + 8 + 116 + 52], PATIENCE);
  const menu = `${CENTRE}/operateGp`;
  await player.find(menu, PATIENCE);
  await player.keep('guild-menu');
  await player.tapIn(menu, ({ x, y, width }) => [x + width / 2, y + 14 + 38 + 84 * place]);
  await goes(player, `${CENTRE}/operateGp`);
}

it('an officer and a newcomer meet in a guild: taken in, raised, sent away, taken in again, and left to lead', async () => {
  const anna = await host.join(leads);
  const leader = host.served;
  const bella = await host.join(isGrown);
  const newcomer = host.served;
  const apply = () => operate(newcomer, GuildOperationType.Join, guildOf(leader)?.id ?? 0);
  const accept = async () => {
    await anna.tap(`${CENTRE}/applicationBtn`, PATIENCE);
    await anna.tap('guildApplicantListView/agreeBtn', PATIENCE);
    await goes(anna, 'guildApplicantListView/agreeBtn');
    await anna.tap('guildApplicantListView/btn_close', PATIENCE);
    await goes(anna, 'guildApplicantListView');
  };

  await bella.tap('hangupView/Guild', PATIENCE);
  // News of all guilds would take the place of what he finds.
  await bella.find(`${ENTRY}/guild[1]`, PATIENCE);
  await bella.tap(`${ENTRY}/searchContentBox`, PATIENCE);
  await bella.page.keyboard.insertText(GUILD);
  const applicants = () => guildOf(leader)?.applicants.length;
  // Asked, thought better of it, and asked again.
  for (const count of [1, 0, 1]) {
    // Whom he has asked stands first.
    if (count) {
      await bella.tap(`${ENTRY}/searchBtn`, PATIENCE);
      await bella.find(`${ENTRY}/backBtn`, PATIENCE);
    }
    await bella.tap(`${ENTRY}/guild[1]/applyBtn`, PATIENCE);
    await expect.poll(applicants, { timeout: PATIENCE }).toBe(count);
  }
  await anna.tap('hangupView/Guild', PATIENCE);
  await anna.tap(`${HALL}/build_lmzx`, PATIENCE);
  await accept();
  await anna.read('2/22', PATIENCE);
  await bella.find(`${HALL}/build_lmzx`, PATIENCE);

  await choose(anna, 2);
  await bella.read('职级改变', PATIENCE);
  await choose(anna, 3);
  await goes(bella, HALL);
  await bella.find('hangupView/playerName', PATIENCE);

  await anna.tap(`${CENTRE}/signInBtn`, PATIENCE);
  await anna.takeReward();
  await anna.read('20/1900', PATIENCE);
  expect(guildStateOf(leader).signed).toBeGreaterThan(0);

  apply();
  await accept();
  await choose(anna, 0);
  await anna.tap('guildTransferringView/confirmBtn', PATIENCE);
  await goes(anna, 'guildTransferringView');
  // Who leads no more has no say any more.
  await goes(anna, `${CENTRE}/managementBtn`);
  await anna.tap(`${CENTRE}/quitBtn`, PATIENCE);
  await anna.tap('guildLeaveView/confirmBtn', PATIENCE);
  await goes(anna, HALL);
  expect(guildOf(newcomer)?.members.map(({ id }) => id)).toEqual([newcomer.id]);
}, 240_000);
