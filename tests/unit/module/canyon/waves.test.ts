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
import { LostAnswers } from '#module/net/LostAnswers';
import { clock } from '#runtime/Clock';
import { lives, roundOf } from '#server/game/canyon/round';
import { heroesOf } from '#server/game/heroes/state';
import canyon from '#server/modules/Canyon';
import { giveTeam } from '../../server/giveTeam';
import { startTestWorld, type TestPlayer } from '../../server/testWorld';
import { openStage } from '../common/view/stage';
import { ServedLine } from '../ServedLine';

/** Noon of a Monday, when a new round begins. */
const MONDAY = Date.UTC(2026, 0, 12, 4);
const LOCAL_NOON = Date.UTC(2026, 0, 12, 12) / 1000;
let isWatching = false;
let anna: TestPlayer;
let line: ServedLine;

const opened = () => vi.mocked(UIMgr.Ins.open).mock.calls.map(([view]) => view);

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
  anna = await (await startTestWorld(MONDAY)).join('anna');
  giveTeam(anna.player, 110);
  const formation = heroesOf(anna.player).heroes.flatMap(({ pos, uuid }) =>
    pos ? [[pos, uuid] as const] : [],
  );
  Object.assign(roundOf(anna.player), { formation, isStarted: true });
  line = new ServedLine(anna, [canyon]);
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
  expect(opened()).toEqual(stays ? [CanyonBattleView] : []);
  expect([store.wave, store.isBusy]).toEqual(stays ? [1, true] : [2, false]);
});

it('the waves go on by themselves when the connection is back, and their screen stays open until then', async () => {
  const { course } = CanyonModule.Ins;
  const state = () => [line.sent.filter((name) => name === 'Challenge').length, opened()];
  isWatching = true;
  course.goOn();
  await clock.advance(0);
  for (const battle of BattleModule.Ins.battles) battle.isSeen = true;
  line.fates.set('Challenge', 'unheard');
  course.goOn();
  await clock.advance(1000);
  expect(state()).toEqual([2, [CanyonBattleView]]);
  LostAnswers.Ins.onReloaded();
  await clock.advance(0);
  expect(state()).toEqual([3, [CanyonBattleView]]);
});

it('a wave that is lost together with its answer uses one try, and not the next one, too', async () => {
  const { course } = CanyonModule.Ins;
  isWatching = true;
  course.goOn();
  await clock.advance(0);
  for (const battle of BattleModule.Ins.battles) battle.isSeen = true;
  for (const hero of heroesOf(anna.player).heroes) Object.assign(hero, { level: 1, section: 0 });
  const before = lives.left(anna.player);
  line.fates.set('Challenge', 'unanswered');
  course.goOn();
  await clock.advance(1000);
  LostAnswers.Ins.onReloaded();
  await clock.advance(5000);
  expect([before - lives.left(anna.player), BattleModule.Ins.battles.length]).toEqual([1, 0]);
});
