import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { ListView } from '#framework/view/list/ListView';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import type { TeamTab } from '#module/formation/items/HeroFormationViewMultiTeamItem';
import { HeroFormationView } from '#module/formation/views';
import { HeroModule } from '#module/hero/HeroModule';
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

it('the main team fights where the chosen one has no members, and only a team with members can be chosen', async () => {
  const fighters = () => teams.getOnPosHerosInfo(LADDER).map(({ uuid }) => uuid);
  const mayUse = () => find('useFormationBtn').active;
  const change = (...uuids: string[]) =>
    line.receive(new ModifyBattleFormationTeamR_BattleFormation_S2C(), { team: team(1, ...uuids) });
  const moduleTeams = new Map([[LADDER, 1]]);
  line.receive(new GetBattleFormationInfoR_BattleFormation_S2C(), { moduleTeams, teams: [team(1, 'a')] });
  expect(fighters()).toEqual(['a']);

  await show(HeroFormationView, { moduleId: Feature.DailyFortress });
  const second = find('multiTeamList').getComponent(ListView)?.dataProvider[1] as TeamTab;
  second.onClick(1);
  expect(mayUse()).toBe(true);
  change();
  expect([mayUse(), fighters()]).toEqual([false, ['main']]);
  change('b');
  expect([mayUse(), fighters()]).toEqual([true, ['b']]);
});
