import { expect, it } from 'vitest';
import { GuildOperationType } from '#proxy/proto/GuildProto';
import { adventureOf } from '#server/game/adventure/state';
import { foundGuild, operate } from '#server/game/guild/operations';
import { guildStateOf } from '#server/game/guild/records';
import { guildOf } from '#server/game/guild/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';

const GUILD = '晨光骑士团';
const ENTRY = 'guildApplicationView';

const host = new GameHost();

/** For `host.join`: a new player who has unlocked guilds. */
const withProgress = (newcomer: ServerPlayer) => {
  Object.assign(adventureOf(newcomer), { section: 61, record: 60, claimed: 60 });
};
/** For `host.join`: a new player who leads a guild of their own. */
const asLeader = (newcomer: ServerPlayer) => {
  withProgress(newcomer);
  const guild = foundGuild(newcomer, {
    name: GUILD,
    icon: 'gonghui_img_tuan2',
    avatar: 'gonghui_img_qizi1',
    notice: '',
    inviteContent: '',
    requireInfo: { requireFightCap: 0, agreeAll: false, requireLevel: 0 },
  });
  // Keeps neighbours from applying.
  guild.nextApplicant = undefined;
};

const isShown = async (player: Player, path: string) => (await player.see(path))?.shown ?? false;
const waitUntilHidden = (player: Player, path: string) =>
  expect.poll(() => isShown(player, path), { timeout: TIMEOUT }).toBe(false);

const CENTRE = 'guildManagerCenterView';
const HALL = 'guildMainView';

/** Opens the menu of the member in the second row, and taps an entry. Entries are counted from 0, from above. */
async function choose(player: Player, entry: number): Promise<void> {
  const members = `${CENTRE}/guildMemberListView`;
  await player.tapIn(members, ({ x, y, width }) => [x + width - 60, y + 8 + 116 + 52], TIMEOUT);
  const menu = `${CENTRE}/operateGp`;
  await player.find(menu, TIMEOUT);
  await player.savePicture('guild-menu');
  await player.tapIn(menu, ({ x, y, width }) => [x + width / 2, y + 14 + 38 + 84 * entry]);
  await waitUntilHidden(player, `${CENTRE}/operateGp`);
}

it('a guild leader accepts a player, promotes, dismisses and accepts them again, and hands the guild over', async () => {
  const anna = await host.join(asLeader);
  const leader = host.serverPlayer;
  const bella = await host.join(withProgress);
  const newcomer = host.serverPlayer;
  const apply = () => operate(newcomer, GuildOperationType.Join, guildOf(leader)?.id ?? 0);
  const accept = async () => {
    await anna.tap(`${CENTRE}/applicationBtn`, TIMEOUT);
    await anna.tap('guildApplicantListView/agreeBtn', TIMEOUT);
    await waitUntilHidden(anna, 'guildApplicantListView/agreeBtn');
    await anna.tap('guildApplicantListView/btn_close', TIMEOUT);
    await waitUntilHidden(anna, 'guildApplicantListView');
  };

  await bella.tap('hangupView/Guild', TIMEOUT);
  // Waits for the list of all guilds, which would replace the search result.
  await bella.find(`${ENTRY}/guild[1]`, TIMEOUT);
  await bella.tap(`${ENTRY}/searchContentBox`, TIMEOUT);
  await bella.page.keyboard.insertText(GUILD);
  const applicants = () => guildOf(leader)?.applicants.length;
  // Applies, withdraws the application, and applies again.
  for (const count of [1, 0, 1]) {
    // For the withdrawal no search is needed: the guild is listed first.
    if (count) {
      await bella.tap(`${ENTRY}/searchBtn`, TIMEOUT);
      await bella.find(`${ENTRY}/backBtn`, TIMEOUT);
    }
    await bella.tap(`${ENTRY}/guild[1]/applyBtn`, TIMEOUT);
    await expect.poll(applicants, { timeout: TIMEOUT }).toBe(count);
    await bella.aim();
  }
  await anna.tap('hangupView/Guild', TIMEOUT);
  await anna.tap(`${HALL}/build_lmzx`, TIMEOUT);
  await accept();
  await anna.waitForText('2/22', TIMEOUT);
  await bella.find(`${HALL}/build_lmzx`, TIMEOUT);

  await choose(anna, 2);
  await bella.waitForText('职级改变', TIMEOUT);
  await choose(anna, 3);
  await waitUntilHidden(bella, HALL);
  await bella.find('hangupView/playerName', TIMEOUT);

  await anna.tap(`${CENTRE}/signInBtn`, TIMEOUT);
  await anna.takeReward();
  await anna.waitForText('20/1900', TIMEOUT);
  expect(guildStateOf(leader).signed).toBeGreaterThan(0);

  apply();
  await accept();
  await choose(anna, 0);
  await anna.tap('guildTransferringView/confirmBtn', TIMEOUT);
  await waitUntilHidden(anna, 'guildTransferringView');
  // The former leader can't manage the guild any more.
  await waitUntilHidden(anna, `${CENTRE}/managementBtn`);
  await anna.tap(`${CENTRE}/quitBtn`, TIMEOUT);
  await anna.tap('guildLeaveView/confirmBtn', TIMEOUT);
  await waitUntilHidden(anna, HALL);
  expect(guildOf(newcomer)?.members.map(({ id }) => id)).toEqual([newcomer.id]);
}, 240_000);
