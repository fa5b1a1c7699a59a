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

it('hands an object out again and tells it so', () => {
  const effect = PoolMgr.Ins.impl(Effect);
  PoolMgr.recover(effect);
  expect(PoolMgr.impl(Effect)).toBe(effect);
  expect(effect.calls).toEqual(['init', 'impl', 'recover', 'impl']);
});

it('never gives one object to two owners, however often it came back', () => {
  const a = PoolMgr.impl(Effect);
  const b = PoolMgr.impl(Effect);
  a.partner = b;
  b.partner = a;
  for (const effect of [a, a, b]) PoolMgr.recover(effect);
  expect(a.calls.filter((call) => call === 'recover')).toHaveLength(1);
  expect(new Set([1, 2, 3].map(() => PoolMgr.impl(Effect)))).toHaveProperty('size', 3);
});

it('leaves an init that needs something to the owner', () => {
  class Toast {
    height = 0;
    init(node: { height: number }): void {
      this.height = node.height;
    }
  }
  expect(PoolMgr.impl(Toast).height).toBe(0);
});

it('pools points in the same way', () => {
  const first = PosUtils.implXYZ(1, 2, 3);
  const copy = PosUtils.Ins.impl(first);
  expect([copy, copy === first]).toEqual([{ x: 1, y: 2, z: 3 }, false]);
  PosUtils.recover(first);
  PosUtils.recover(first);
  const again = PosUtils.impl();
  expect([again, again === first, PosUtils.impl() === first]).toEqual([{ x: 0, y: 0, z: 0 }, true, false]);
  // A point that is filled in place belongs to whoever gave it, not to the pool.
  expect(PosUtils.implXYZ(4, 5, 6, copy)).toBe(copy);
});
