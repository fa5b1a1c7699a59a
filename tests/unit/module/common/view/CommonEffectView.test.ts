import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { CommonEffectViewArgTyep } from '#component/effect/CommonEffectEntry';
import { CommonEffectUtils } from '#component/effect/CommonEffectUtils';
import { FightUpEffect } from '#component/effect/FightUpEffect';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonEffectView } from '#module/common/views';
import { clock } from '#runtime/Clock';
import { find, openStage } from './stage';

const played: number[] = [];
let endEffect = () => {};

beforeEach(() => {
  openStage();
  played.length = 0;
  vi.spyOn(FightUpEffect.prototype, 'playEffect').mockImplementation(({ add }, done) => {
    played.push(add);
    endEffect = done;
  });
});
afterEach(() => vi.restoreAllMocks());

const waitForEffects = (count: number) =>
  vi.waitFor(async () => {
    await clock.advance(10);
    expect(played).toHaveLength(count);
  });

it('plays effects one after another, also those added later, then closes, and opens again without a dark mask', async () => {
  const open = vi.spyOn(UIMgr.Ins, 'open');
  const source = 'player/prefabs/effect/fightUpEffect';
  CommonEffectUtils.playFightUpEffect(5, 10);
  await waitForEffects(1);
  open.mockClear();
  CommonEffectUtils.playFightUpEffect(-3, 7);
  CommonEffectUtils.playEffect([
    { type: CommonEffectViewArgTyep.prefab, source, showDarkMask: true, param: { add: 2, total: 9 } },
  ]);
  expect(open).not.toHaveBeenCalled();
  endEffect();
  await waitForEffects(2);
  endEffect();
  await waitForEffects(3);
  await clock.advance(300);
  expect([played, find('mask').opacity]).toEqual([[5, -3, 2], 255]);
  endEffect();
  expect(UIMgr.Ins.isOpen(CommonEffectView)).toBe(false);

  CommonEffectUtils.playFightUpEffect(1, 10);
  expect(find('mask').opacity).toBe(0);
});
