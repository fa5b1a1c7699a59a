import { beforeEach, expect, it } from 'vitest';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import type { Ending } from '#extension/socket/RequestGate';
import { OpenReports } from '#module/common/OpenReports';

interface Run {
  readonly points: number;
}

let sent: { points: number; end: Ending }[];
/** The best run that the server knows. */
let known: number;
const newReports = () =>
  new OpenReports<Run>({
    name: 'TestRun',
    send: ({ points }, end) => sent.push({ points, end }),
    again: (run) => (run.points > known ? run : undefined),
  });
let reports: OpenReports<Run>;
const points = () => sent.map((report) => report.points);

beforeEach(() => {
  UserCacheMgr.Ins.login('reporter');
  sent = [];
  known = 0;
  reports = newReports();
  reports.send({ points: 5 });
  // Its answer may still come.
  reports.repeat();
  expect(points()).toEqual([5]);
});

it.each<[string, Parameters<Ending>[0], best: number, repeats: number[]]>([
  ['lost', { reason: 'timeout' }, 0, [5]],
  ['lost, though the server has the report', { reason: 'closed' }, 5, []],
  ['a refusal', { reason: 'refused', err: 1 }, 0, []],
  ['given', undefined, 0, []],
])('a report whose answer is %s is repeated only if the server needs it', (_, failure, best, repeats) => {
  sent[0].end(failure);
  known = best;
  reports.repeat();
  expect(points()).toEqual([5, ...repeats]);
  expect(reports.isOpen()).toBe(repeats.length > 0);
});

it('a report outlasts the game, and isn’t sent for another account', () => {
  UserCacheMgr.Ins.login('other');
  newReports().repeat();
  expect(points()).toEqual([5]);
  UserCacheMgr.Ins.login('reporter');
  newReports().repeat();
  expect(points()).toEqual([5, 5]);
});

it('the answer to an older report doesn’t count for a newer one', () => {
  reports.send({ points: 8 });
  sent[0].end();
  expect(reports.due()).toEqual({ points: 8 });
  sent[1].end();
  expect(reports.isOpen()).toBe(false);
});
