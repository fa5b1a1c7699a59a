import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ServerClock } from '#core/utils/time/ServerClock';
import { SkillBTDataLoader } from '#framework/battle/tree/SkillBTDataLoader';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { FightModeMgr } from '#module/battle/FightModeMgr';
import { CanyonModule } from '#module/canyon/CanyonModule';
import { CanyonBattleView } from '#module/canyon/views';
import { clock } from '#runtime/Clock';
import { roundOf } from '#server/game/canyon/round';
import { heroesOf } from '#server/game/heroes/state';
import canyon from '#server/modules/Canyon';
import { giveTeam } from '../../server/giveTeam';
import { startTestWorld } from '../../server/testWorld';
import { openStage } from '../common/view/stage';
import { ServedLine } from '../ServedLine';

/** Noon of a Monday, when a new round begins. */
const MONDAY = Date.UTC(2026, 0, 12, 4);
const LOCAL_NOON = Date.UTC(2026, 0, 12, 12) / 1000;
let isWatching = false;

beforeAll(() => {
  openStage();
  for (const store of [FightModeMgr, BattleModule, CanyonModule]) store.Ins.onLoad();
});
beforeEach(async () => {
  openStage();
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  vi.spyOn(SkillBTDataLoader.Ins, 'loadConfig').mockImplementation(() => {});
  vi.spyOn(ServerClock.Ins, 'serverTime').mockReturnValue(LOCAL_NOON - ServerClock.Ins.deviceZone);
  vi.spyOn(UIMgr.Ins, 'open')
    .mockReset()
    .mockImplementation(() => {});
  vi.spyOn(UIMgr.Ins, 'isOpen').mockImplementation((view) => view === CanyonBattleView && isWatching);
  const anna = await (await startTestWorld(MONDAY)).join('anna');
  giveTeam(anna.player, 110);
  const formation = heroesOf(anna.player).heroes.flatMap(({ pos, uuid }) =>
    pos ? [[pos, uuid] as const] : [],
  );
  Object.assign(roundOf(anna.player), { formation, isStarted: true });
  new ServedLine(anna, [canyon]);
  for (const store of [BattleModule, FightModeMgr]) store.Ins.onEnterGame();
  await clock.advance(0);
});
afterEach(() => {
  for (const { uuid } of [...BattleModule.Ins.battles]) BattleMgr.Ins.endBattle(uuid);
  FightModeMgr.Ins.onExitGame();
  FightModeMgr.Ins.hearing.end();
  BattleModule.Ins.onExitGame();
});

it.each([
  ['begins on the screen of the last one', true],
  ['only counts if the player has left that screen', false],
])('the next wave %s', async (_title, stays) => {
  const store = CanyonModule.Ins;
  isWatching = true;
  store.course.goOn();
  isWatching = stays;
  await clock.advance(0);
  expect(vi.mocked(UIMgr.Ins.open).mock.calls.map(([view]) => view)).toEqual(stays ? [CanyonBattleView] : []);
  expect([store.wave, store.isBusy]).toEqual(stays ? [1, true] : [2, false]);
});
