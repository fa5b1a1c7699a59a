import { expect, inject, it, vi } from 'vitest';
import { screens } from '#dev/screens';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { root } from '../../unit/module/common/view/stage';
import { newPlayers } from '../../unit/module/wander/newPlayers';
import { WholeGame } from '../../unit/module/wander/WholeGame';
import { seededRandom } from '../../unit/server/seededRandom';

/** Seconds until an answer arrives. */
const DELAY = 1;
/** No button opens it. */
const UNUSED = 'FriendPetFetchPanel';

/** The visible lists that say so when they are empty. */
const lists = () =>
  [ScrollerListComponent, ListView]
    .flatMap((type) => root?.getComponentsInChildren<ScrollerListComponent | ListView>(type) ?? [])
    .filter(({ node, emptyNode }) => emptyNode && node.activeInHierarchy);

it('no screen says that a list is empty before the answer with its rows is there', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(console, 'warn').mockReturnValue();
  const game = await WholeGame.open(Date.UTC(2026, 0, 15, 4), seededRandom(1), () => {});
  const { line, testPlayer } = game;
  newPlayers[inject('player')](testPlayer.player);
  await game.login();
  await game.pass(5);
  const problems: string[] = [];
  for (const screen of screens.names()) {
    while (SocketMgr.Ins.pending.length) await game.pass(0.2);
    for (const { name } of UIMgr.Ins.place.covers) UIMgr.Ins.close(name, false);
    await game.pass(0.4);
    line.delay = DELAY;
    // Some screens need something that the player lacks.
    screens.open(screen).catch(() => {});
    const empty = new Set<unknown>();
    for (let i = 0; i < 16; i++) {
      await game.pass(0.15);
      for (const list of lists()) if (list.emptyNode?.active) empty.add(list);
    }
    line.delay = 0;
    await game.pass(1.5);
    const filled = lists().filter((list) => empty.has(list) && !list.emptyNode?.active);
    if (screen !== UNUSED) problems.push(...filled.map(({ node }) => `${screen}: ${node.name}`));
  }
  expect(problems).toEqual([]);
});
