import { beforeEach, expect, it } from 'vitest';
import { PoolMgr } from '#runtime/PoolMgr';
import { PosUtils } from '#runtime/PosUtils';
import { forgetSingles } from '#runtime/single';

class Effect {
  calls: string[] = [];
  partner?: Effect;
  init(): void {
    this.calls.push('init');
  }
  impl(): void {
    this.calls.push('impl');
  }
  recover(): void {
    this.calls.push('recover');
    if (this.partner) PoolMgr.recover(this.partner);
  }
}

beforeEach(forgetSingles);

it('reuses a returned object and calls its hooks', () => {
  const effect = PoolMgr.Ins.impl(Effect);
  PoolMgr.recover(effect);
  expect(PoolMgr.impl(Effect)).toBe(effect);
  expect(effect.calls).toEqual(['init', 'impl', 'recover', 'impl']);
});

it('never gives one object to two owners, even if it was returned twice', () => {
  const a = PoolMgr.impl(Effect);
  const b = PoolMgr.impl(Effect);
  a.partner = b;
  b.partner = a;
  for (const effect of [a, a, b]) PoolMgr.recover(effect);
  expect(a.calls.filter((call) => call === 'recover')).toHaveLength(1);
  expect(new Set([1, 2, 3].map(() => PoolMgr.impl(Effect)))).toHaveProperty('size', 3);
});

it("doesn't call an init that needs an argument", () => {
  class Toast {
    height = 0;
    init(node: { height: number }): void {
      this.height = node.height;
    }
  }
  expect(PoolMgr.impl(Toast).height).toBe(0);
});

it('pools points, too', () => {
  const first = PosUtils.implXYZ(1, 2, 3);
  const copy = PosUtils.Ins.impl(first);
  expect([copy, copy === first]).toEqual([{ x: 1, y: 2, z: 3 }, false]);
  PosUtils.recover(first);
  PosUtils.recover(first);
  const again = PosUtils.impl();
  expect([again, again === first, PosUtils.impl() === first]).toEqual([{ x: 0, y: 0, z: 0 }, true, false]);
  // A point that the caller passes in is filled and returned, not taken from the pool.
  expect(PosUtils.implXYZ(4, 5, 6, copy)).toBe(copy);
});
