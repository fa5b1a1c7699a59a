import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ItemLO } from '#config/table/items';
import { GameSpine } from '#extension/game/GameSpine';
import { UIMgr } from '#framework/view/UIMgr';
import { HangupBattleOfflineRewardView } from '#module/hangup/views';
import { SClientReward_GameDef_S2C, SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { clock } from '#runtime/Clock';
import { fillTable, find, openStage, show, tap } from '../../common/view/stage';

const HONEY = 30000001;
fillTable(ItemLO, [{ id: HONEY, name: 'honey', icon: 'honey', color: 2 }]);

beforeEach(openStage);
afterEach(async () => {
  UIMgr.Ins.closeAllViewAndPanel();
  await clock.advance(500);
  vi.restoreAllMocks();
});

function rewardOf(kinds: number): SClientReward_GameDef_S2C {
  const reward = new SClientReward_GameDef_S2C();
  for (let i = 0; i < kinds; i++) {
    reward.items.add(Object.assign(new SReward_GameDef_S2C(), { type: 3, code: HONEY, num: 5 }));
  }
  return reward;
}

/** Fires events of the road's animation: '' starts the hero, 'tanhao' halts it, 'paobu2' lets it run on. */
function fireEvents(events: readonly string[]): void {
  vi.spyOn(GameSpine.prototype, 'setEventListener').mockImplementation((listener) => {
    for (const stringValue of events) listener?.({} as never, { data: { name: 'paobu' }, stringValue });
  });
}

it.each([
  [3, ['', 'paobu2'], 6000],
  [0, ['', 'paobu2'], 6000],
  // The hero is halted, and never runs on.
  [3, ['', 'tanhao'], 9500],
  [3, [], 9500],
])('with %i rewards and the events %j the player can leave after %i ms', async (kinds, events, ms) => {
  fireEvents(events);
  await show(HangupBattleOfflineRewardView, { s2c: { clientReward: rewardOf(kinds), sectionId: 8 } });
  await clock.advance(500);
  expect(find('blueButton').active).toBe(false);
  await clock.advance(ms);
  expect(find('blueButton').active).toBe(true);
  tap('blueButton');
  await clock.advance(500);
  expect(UIMgr.Ins.isOpen(HangupBattleOfflineRewardView)).toBe(false);
});
