import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { RequestWaiter } from '#extension/socket/RequestWaiter';
import { TeamFormationModule, TeamFormationModuleEventType } from '#module/formation/TeamFormationModule';
import {
  ChangeModuleHeroListR_ModuleTeam_S2C,
  GetModuleTeamInfoR_ModuleTeam_S2C,
} from '#proxy/proto/ModuleTeamProto';
import { forgetSingles } from '#runtime/single';
import { FakeLine } from '../FakeLine';

const [FIRST_CAN, SECOND_CAN] = [10870, 10871];
const teamInfo = (moduleId: number, fightCap = 0) => ({ teamInfo: { moduleId, heroList: [], fightCap } });

let line: FakeLine;
let teams: TeamFormationModule;
let updates: unknown[][];

beforeEach(() => {
  forgetSingles();
  line = new FakeLine();
  teams = TeamFormationModule.Ins;
  teams.onLoad();
  updates = [];
  teams.addListener(TeamFormationModuleEventType.ModuleTeamInfoUpdate, (_, [feature, , tag]) =>
    updates.push([feature, tag]),
  );
});
afterEach(() => vi.restoreAllMocks());

const requests = () => line.sent.map(([name, message]) => [name, (message as { moduleId: number }).moduleId]);
const fail = (index: number) => {
  const waiter = line.sent[index][2].find((arg) => arg && typeof arg === 'object' && 'fail' in arg);
  (waiter as RequestWaiter).fail({ reason: 'timeout' });
};

it('requests each missing team once, and again when the answer is lost', () => {
  for (const feature of [FIRST_CAN, SECOND_CAN, FIRST_CAN]) {
    expect(teams.getTeamInfoByModuleId(feature)).toBeUndefined();
  }
  expect(requests()).toEqual([FIRST_CAN, SECOND_CAN].map((feature) => ['GetModuleTeamInfo', feature]));
  line.receive(new GetModuleTeamInfoR_ModuleTeam_S2C(), teamInfo(FIRST_CAN, 70), line.sent[0][2]);
  expect(teams.getTeamInfoByModuleId(FIRST_CAN)?.fightCap).toBe(70);
  fail(1);
  teams.getTeamInfoByModuleId(SECOND_CAN);
  expect(requests()).toHaveLength(3);
});

it('reports a changed team with the caller’s tag', () => {
  teams.changeModuleHeroList(FIRST_CAN, { a: 1, b: 4 }, undefined, 'mine');
  expect(line.sent[0][1]).toEqual({
    moduleId: FIRST_CAN,
    heroList: [
      { uuid: 'a', pos: 1 },
      { uuid: 'b', pos: 4 },
    ],
  });
  line.receive(new ChangeModuleHeroListR_ModuleTeam_S2C(), teamInfo(FIRST_CAN, 70), line.sent[0][2]);
  expect(updates).toEqual([[FIRST_CAN, 'mine']]);
});
