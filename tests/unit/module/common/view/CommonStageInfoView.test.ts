import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { HeroFormationViewHeroFormationItemComponent as Slot } from '#component/hero/HeroFormationViewHeroFormationItemComponent';
import { CreepLO } from '#config/table/CreepLO';
import { AvatarLO, HeroLO, HeroSectionLO } from '#config/table/heroes';
import { PropertyColorLO } from '#config/table/items';
import { UIMgr } from '#framework/view/UIMgr';
import type { CommonStageInfoData } from '#module/common/view/CommonStageInfoView';
import { CommonStageInfoView } from '#module/common/views';
import {
  BattleFormationModule,
  BattleFormationModuleEventType,
} from '#module/formation/BattleFormationModule';
import { clock } from '#runtime/Clock';
import { fillTable, find, openStage, show, tap, tapAt, textOf } from './stage';

fillTable(HeroLO, [{ code: 1, avatarCode: 7, initStar: 3, quality: 5, color: 5 }]);
fillTable(AvatarLO, [{ code: 7, name: 'lion', model: 'lion' }]);
fillTable(CreepLO, [{ code: 90, heroId: 1, level: 25 }]);
fillTable(HeroSectionLO, [
  { id: 1, level: 10 },
  { id: 2, level: 20 },
  { id: 3, level: 30 },
]);
fillTable(PropertyColorLO, [{ type: 1, code: 1, name: 'gems', icon: 'gem', color: 5, desc: '' }]);

beforeEach(openStage);
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  vi.restoreAllMocks();
});

async function open(data: CommonStageInfoData): Promise<void> {
  await show(CommonStageInfoView, data);
  await clock.advance(300);
}
const height = () => UIMgr.Ins.getView(CommonStageInfoView)!.root.height;
const heroes = () => [1, 2, 3].map((place) => find(`pos${place}`).getComponent(Slot)!.data.hero);

it('shows heroes with their skins, or only monsters when it gets both', async () => {
  const hero = { code: 1, level: 3, sectionLevel: 1, dermaCode: 7 };
  const heroList = new Map([[2, { ...hero, transformLevel: 12 }]]);
  await open({ heroList });
  expect(heroes()).toEqual([undefined, hero, undefined]);
  await open({ heroList, creeps: new Map([[1, '[90]'], [3, '']]) }); // biome-ignore format: pairs
  expect(heroes()).toEqual([{ code: 1, level: 25, sectionLevel: 2, dermaCode: 0 }, undefined, undefined]);
});

it('shows the price only when there is one, and is as high as its content', async () => {
  const gems = { type: 1, code: 1, num: 5 };
  const challengeCB = () => {};
  await open({ challengeCB, rewardList: [gems] });
  const [whole, part] = [height(), find('reward_gp').height];
  expect(find('costNode').active).toBe(false);

  await open({ challengeCB, challengeBtnInfo: { costIcon: 'gem', costTxt: '3/5' }, isNoShowReward: true });
  expect([find('costNode').active, textOf('costNum')]).toEqual([true, '3/5']);
  expect(whole - height()).toBe(part + 18);

  // Many rewards still fit on the panel.
  await open({ rewardList: Array(12).fill(gems) });
  const places = find('rewardList').children.map(({ x }) => Math.abs(x));
  expect(Math.max(...places)).toBeLessThan(find('reward_gp').width / 2 - 48);

  await open({ isNoShowBottom: true, isShowLevelInfoBtn: true });
  expect([find('bottom').active, find('openChalListViewBtn').active]).toEqual([false, true]);
});

it('the list of winners opens with a tap on the trophy or on the words below it', async () => {
  const clickChalListBtnCb = vi.fn();
  await open({ isShowLevelInfoBtn: true, clickChalListBtnCb });
  for (const name of ['openChalListViewBtn', 'winners']) tapAt(find(name).toWorld());
  expect(clickChalListBtnCb).toHaveBeenCalledTimes(2);
});

it('shows which team will fight, and opens the choice of teams', async () => {
  const feature = 3601;
  await open({ isShowFormationBtn: true, formationModuleId: feature });
  expect([find('bottom_btn_gp').active, find('challengeBtn').active]).toEqual([true, false]);
  expect(textOf('chosenTeamName')).toBe('主队');
  const teams = BattleFormationModule.Ins;
  vi.spyOn(teams, 'getTeamId').mockImplementation((id) => (id === feature ? 2 : 0));
  teams.dispatchEvent(BattleFormationModuleEventType.ModuleTeamInfoUpdate);
  expect(textOf('chosenTeamName')).toBe('2队');
  const opened = vi.spyOn(UIMgr.Ins, 'open').mockImplementation(() => {});
  tap('battleFormationComponent');
  expect(opened.mock.calls[0]?.[2]).toEqual({ moduleId: feature });
});
