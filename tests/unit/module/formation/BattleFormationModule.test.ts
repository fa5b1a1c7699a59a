import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { fightNews } from '#component/effect/fightNews';
import { HeroLO } from '#config/table/heroes';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import type { TeamTab } from '#module/formation/items/HeroFormationViewMultiTeamItem';
import { Successions } from '#module/formation/Successions';
import { HeroFormationView } from '#module/formation/views';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import {
  GetBattleFormationInfoR_BattleFormation_S2C,
  ModifyBattleFormationTeamR_BattleFormation_S2C,
  Team_BattleFormation_S2C,
  TeamHero_BattleFormation_S2C,
} from '#proxy/proto/BattleFormationProto';
import { Feature } from '#proxy/proto/CommonProto';
import { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const LADDER = Feature.Qualifying;
const teams = BattleFormationModule.Ins;
const hero = (uuid: string, pos: number) =>
  Object.assign(new Hero_GameDef_S2C(), { uuid, code: HeroLO.store.getValues()[0].code, pos });
const team = (teamId: number, ...uuids: string[]) =>
  Object.assign(new Team_BattleFormation_S2C(), {
    teamId,
    heroList: uuids.map((uuid, i) =>
      Object.assign(new TeamHero_BattleFormation_S2C(), { uuid, pos: i + 1, hero: hero(uuid, i + 1) }),
    ),
  });

let line: FakeLine;
beforeAll(() => {
  readGame(main, preload);
  teams.onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  HeroModule.Ins.addHero(hero('main', 1));
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  HeroModule.Ins.removeHero('main');
  vi.restoreAllMocks();
});

it('the main team replaces a selected team without members, and only teams with members can be selected', async () => {
  const fighters = () => teams.getOnPosHerosInfo(LADDER).map(({ uuid }) => uuid);
  const canSelect = () => find('useFormationBtn').active;
  const change = (...uuids: string[]) =>
    line.receive(new ModifyBattleFormationTeamR_BattleFormation_S2C(), { team: team(1, ...uuids) });
  const moduleTeams = new Map([[LADDER, 1]]);
  line.receive(new GetBattleFormationInfoR_BattleFormation_S2C(), { moduleTeams, teams: [team(1, 'a')] });
  expect(fighters()).toEqual(['a']);

  await show(HeroFormationView, { moduleId: Feature.DailyFortress });
  const second = find('multiTeamList').getComponent(ListView)?.dataProvider[1] as TeamTab;
  second.onClick(1);
  expect(canSelect()).toBe(true);
  change();
  expect([canSelect(), fighters()]).toEqual([false, ['main']]);
  change('b');
  expect([canSelect(), fighters()]).toEqual([true, ['b']]);
});

it('announces a new hero who joins the team automatically, and no other change', () => {
  const showToast = vi.spyOn(PopMgr.Ins, 'addMidMsg').mockReturnValue();
  vi.spyOn(fightNews, 'explain').mockImplementation((show) => show());
  const heroes = HeroModule.Ins;
  const [bear, owl] = [
    ...new Map(HeroLO.store.getValues().map((row) => [row.avatarCode, row.code])).values(),
  ];
  const updateHero = (uuid: string, code: number, pos: number) =>
    heroes.addHero({ ...hero(uuid, pos), code } as Hero_GameDef_S2C);
  const changes = new Successions();
  heroes.addListener(EHeroEventType.OnFormationHeroInfoUpdate, changes.onTeamChange);
  heroes.addListener(EHeroEventType.HeroListUpdate, changes.onHeroes);
  for (const [uuid, pos] of [['old', 2], ['bench', 0]] as const) updateHero(uuid, bear, pos); // biome-ignore format: a table
  // The player swaps two heroes whom he already has.
  updateHero('old', bear, 0);
  updateHero('bench', owl, 2);
  expect(showToast).not.toHaveBeenCalled();
  updateHero('bench', owl, 0);
  updateHero('new', bear, 2);
  const [newName, oldName] = [bear, owl].map((code) => heroes.getHeroNameFromCode(code));
  expect(showToast.mock.calls).toEqual([[`${newName}接替${oldName}上阵`]]);
  heroes.removeListener(EHeroEventType.OnFormationHeroInfoUpdate, changes.onTeamChange);
  heroes.removeListener(EHeroEventType.HeroListUpdate, changes.onHeroes);
  for (const uuid of ['old', 'bench', 'new']) heroes.removeHero(uuid);
});
