import { expect, it } from 'vitest';
import { statisticsRows } from '#module/battle/view/statisticsRows';
import { FighterKind } from '#proxy/proto/BattleProto';

it('compares all fighters who took part with the best of their team, and lists the summoner last', () => {
  const entities = [
    { entityId: 1103, code: 5, level: 9, dermaCode: 0 },
    { entityId: 1101, code: 6, level: 8, dermaCode: 4 },
    // This fighter was never called onto the field.
    { entityId: 1106, code: 6, level: 8, dermaCode: 4, type: FighterKind.CallEntity },
  ];
  const destiny = { entityId: 1199, level: 3, dermaCode: 0 };
  const results = [
    { entityId: 1101, totalHurt: 20, totalCure: 0, totalInjury: 7 },
    { entityId: 1199, totalHurt: 50, totalCure: 0, totalInjury: 0 },
  ];
  const best = { maxHurt: 50, maxCure: 0, maxInjury: 7 };
  const rows = statisticsRows({ entities, destiny } as never, results as never);
  expect(rows).toMatchObject([
    { index: 1, heroCode: 6, heroLevel: 8, dermaCode: 4, totalHurt: 20, totalInjury: 7, ...best },
    { index: 0, heroCode: 5, totalHurt: 0, totalCure: 0, totalInjury: 0, ...best },
    { index: 2, heroCode: 0, heroLevel: 3, dermaCode: 10001, totalHurt: 50, ...best },
  ]);
});
