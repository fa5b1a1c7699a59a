import { beforeEach, describe, expect, it } from 'vitest';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { MathLabel } from '#framework/view/text/MathLabel';
import { EaseType } from '#runtime/EaseType';

const scene = new Node('scene');
scene.becomeRoot();
let label: MathLabel;

beforeEach(() => {
  scene.destroyAllChildren();
  label = scene.addChild(new Node()).addComponent(MathLabel, { prefix: 'x' });
});

/** Runs frames of a tenth of a second. Returns the text after each. */
function frames(count: number): string[] {
  return Array.from({ length: count }, () => {
    runFrame(0.1);
    return label.string;
  });
}

describe('a number label', () => {
  it('shows its first number at once, and counts to the next', () => {
    label.value = 100;
    expect(label.string).toBe('x100');
    frames(1);
    label.countTo(200, 0.4, EaseType.Linear);
    expect([label.value, label.string]).toEqual([200, 'x100']);
    expect(frames(5)).toEqual(['x125', 'x150', 'x175', 'x200', 'x200']);
  });

  it('continues from the number that shows when the target changes meanwhile', () => {
    label.setValue(0);
    label.countTo(100, 1);
    frames(5);
    label.countTo(0, 0.5);
    expect(frames(5)).toEqual(['x40', 'x30', 'x20', 'x10', 'x0']);
  });

  it('starts from a number that was written in the same frame', () => {
    label.value = 5;
    frames(1);
    label.value = 50;
    label.countTo(54, 0.4);
    expect(frames(4)).toEqual(['x51', 'x52', 'x53', 'x54']);
  });

  it('shows the same number of decimals while it counts as at the end', () => {
    label.setValue(1);
    label.countTo(2.5, 0.3);
    expect(frames(3)).toEqual(['x1.5', 'x2.0', 'x2.5']);
  });

  it('shows a number with another unit at once, without counting', () => {
    Object.assign(label, { value: 90_000, suffix: '' });
    frames(1);
    Object.assign(label, { value: 12.5, suffix: '万' });
    expect([label.string, ...frames(2)]).toEqual(['x12.5万', 'x12.5万', 'x12.5万']);
  });

  it('is replaced by a text, and shows the target when it is stopped', () => {
    label.setValue(1);
    label.value = 9;
    frames(1);
    label.stop();
    expect(label.string).toBe('x9');
    label.value = 99;
    label.string = 'MAX';
    expect(frames(3)).toEqual(['MAX', 'MAX', 'MAX']);
    label.value = 7;
    expect(label.string).toBe('x7');
  });
});
