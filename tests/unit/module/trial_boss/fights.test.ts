import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { SkillBTDataLoader } from '#framework/battle/tree/SkillBTDataLoader';
import type { RewardList } from '#framework/service/entity/RewardList';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { FightModeMgr } from '#module/battle/FightModeMgr';
import { ChampionModule } from '#module/champion/ChampionModule';
import { LostAnswers } from '#module/net/LostAnswers';
import { ServerBossModule } from '#module/server_boss/ServerBossModule';
import { TrialBossModule } from '#module/trial_boss/TrialBossModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds } from '#server/game/entities';
import bag from '#server/modules/Bag';
import tower from '#server/modules/Champion';
import worldBoss from '#server/modules/ServerBoss';
import fieldBoss from '#server/modules/TrialBoss';
import { Item } from '#tables/game/codes';
import { giveTeam } from '../../server/giveTeam';
import { startTestWorld, type TestPlayer } from '../../server/testWorld';
import { openStage } from '../common/view/stage';
import { ServedLine } from '../ServedLine';

/** Noon of a Sunday, when both bosses can be fought. */
const SUNDAY = Date.UTC(2026, 0, 11, 4);
let anna: TestPlayer;
let line: ServedLine;

beforeAll(() => {
  openStage();
  for (const store of [
    FightModeMgr,
    BattleModule,
    BagModule,
    TrialBossModule,
    ServerBossModule,
    ChampionModule,
  ])
    store.Ins.onLoad();
});
beforeEach(async () => {
  openStage();
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  // As on a slow line: the battle's screen is still loading.
  vi.spyOn(UIMgr.Ins, 'open').mockImplementation(() => {});
  vi.spyOn(SkillBTDataLoader.Ins, 'loadConfig').mockImplementation(() => {});
  anna = await (await startTestWorld(SUNDAY)).join('anna');
  adventureOf(anna.player).record = 110;
  giveTeam(anna.player, 110);
  line = new ServedLine(anna, [fieldBoss, worldBoss, tower, bag]);
  BattleModule.Ins.onEnterGame();
  FightModeMgr.Ins.onEnterGame();
  await clock.advance(0);
});
afterEach(() => {
  FightModeMgr.Ins.onExitGame();
  FightModeMgr.Ins.hearing.end();
  BattleModule.Ins.onExitGame();
});

it.each([
  ['field', TrialBossModule.Ins],
  ['world', ServerBossModule.Ins],
])('while a fight with the %s’s boss loads, further taps use no other one', async (_, store) => {
  const fights = () => line.sent.filter((name) => name === 'Challenge' || name === 'Sweep').length;
  store.fight();
  await clock.advance(0);
  store.fight();
  store.sweep();
  expect([fights(), store.fightsLeft]).toEqual([1, 2]);
  for (const { uuid } of BattleModule.Ins.battles) BattleMgr.Ins.endBattle(uuid);
  expect(store.fightsLeft).toBe(1);
  store.fight();
  expect(fights()).toBe(2);
  await clock.advance(0);
});

it.each([
  ['field’s boss', 'Challenge', () => TrialBossModule.Ins.fight()],
  ['world’s boss', 'Challenge', () => ServerBossModule.Ins.fight()],
  ['tower', 'ChampionBattle', () => ChampionModule.Ins.challenge()],
])(
  'shows what a fight in the mode of the %s has brought also if its answer gets lost',
  async (_, name, fight) => {
    line.fates.set(name, 'unanswered');
    fight();
    await clock.advance(0);
    BagModule.Ins.addItem({ code: Item.Honey, num: 5 });
    const open = vi.mocked(UIMgr.Ins.open);
    open.mockClear();
    LostAnswers.Ins.onReloaded();
    const [[, , shown]] = open.mock.calls as unknown as [[unknown, unknown, { entityList: RewardList }]];
    expect(shown.entityList.entites.map(({ code, num }) => [code, num])).toEqual([[Item.Honey, 5]]);
  },
);

it('counts the reward of a fight once if the items are reloaded while it is on the screen', async () => {
  BagProxy.Ins.GetPlayerItemRequest();
  TrialBossModule.Ins.fight();
  await clock.advance(0);
  BagProxy.Ins.GetPlayerItemRequest();
  await clock.advance(0);
  for (const { uuid } of BattleModule.Ins.battles) BattleMgr.Ins.endBattle(uuid);
  const owned = entityKinds[EntityType.EEntityTypeItem]?.count?.(anna.player, Item.Honey);
  expect(owned).toBeGreaterThan(0);
  expect(BagModule.Ins.getItemNumByID(Item.Honey)).toBe(owned);
});
