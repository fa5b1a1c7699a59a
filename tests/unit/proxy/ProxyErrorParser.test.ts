import { expect, test, vi } from 'vitest';
import { PopMgr } from '#framework/view/PopMgr';
import { ProxyErrorParser } from '#proxy/ProxyErrorParser';
import { LogMgr } from '#runtime/LogMgr';

vi.mock('#config/table/ErrorCodeLO', () => {
  const rows = new Map([
    [1, { showServerMsg: 1, errorStr: '道具不足' }],
    [2, { showServerMsg: 0, errorStr: 'for developers' }],
  ]);
  return { ErrorCodeLO: rows };
});

test('errors meant for players are shown; all others, unknown codes included, are logged', () => {
  const shown = vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
  const logged = vi.spyOn(LogMgr, 'logWarning').mockReturnValue();
  for (const code of [1, 2, 3]) new ProxyErrorParser().error(3, 9, code);
  expect(shown.mock.calls).toEqual([['道具不足']]);
  expect(logged).toHaveBeenCalledTimes(2);
});
