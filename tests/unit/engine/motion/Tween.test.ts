/*
 * Checks how tweens run through their steps, and how they start, stop, restart and fail. Tweens
 * are built as chains on plain boxes or on nodes, and move only while `runFrame` passes time to
 * them, so results are exact and need no real waiting. Running tweens are held in `frame.tweens`,
 * which all tests share. For that reason each test must end or stop what it starts, and a check
 * after each test enforces this.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { stopTweens, type Tween, tween } from '#engine/motion/Tween';
import { frame, runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { Color } from '#runtime/Color';

/** Runs frames of the given lengths. Returns the result of `read` after each. */
function valuesAfter<T>(lengths: number[], read: () => T): T[] {
  return lengths.map((dt) => {
    runFrame(dt);
    return read();
  });
}

const box = () => ({ x: 0, y: 0, size: 0 });

// A tween left over would go on in the frames of the next test and could change its results.
afterEach(() => {
  expect(frame.tweens.size, 'tweens left running').toBe(0);
});

describe('the course of a tween', () => {
  type Box = ReturnType<typeof box>;
  // Each case has a title, a function that builds the tween, the lengths of the frames, and the
  // expected x after each frame. In the chain, 0.5 ends 0.2 into the delay with x at 3; after 0.7
  // the last step has done 0.1 of its 0.3, so x is 2. `repeat` without a second argument repeats
  // the whole chain so far, and with one it repeats only that inner tween. `parallel` lasts as
  // long as its longest branch, so in the last case x waits at 4 until 2 seconds have passed.
  const cases: [string, (b: Box) => Tween<Box>, number[], number[]][] = [
    ['to', (b) => tween(b).to(1, { x: 10 }), [0.25, 0.25, 0.5, 1], [2.5, 5, 10, 10]],
    ['by', (b) => tween(b).set({ x: 3 }).by(1, { x: 10 }), [0.5, 0.5], [8, 13]],
    ['easing', (b) => tween(b).to(1, { x: 10 }, { easing: (t) => t * t }), [0.5, 0.5], [2.5, 10]],
    // The rest of a frame counts for the next step, so a long chain keeps its total duration.
    ['a chain', (b) => tween(b).to(0.3, { x: 3 }).delay(0.3).to(0.3, { x: 0 }), [0.5, 0.2, 0.3], [3, 2, 0]],
    ['no time', (b) => tween(b).to(0, { x: 7 }).by(1, { x: 1 }), [0.5, 0.5], [7.5, 8]],
    ['a repeated chain', (b) => tween(b).to(1, { x: 2 }).to(1, { x: 0 }).repeat(2), [1, 1, 1, 0.5, 0.5], [2, 0, 2, 1, 0]],
    ['a chain in a repeat', (b) => tween(b).to(1, { x: 1 }).repeat(2, tween(b).by(1, { x: 1 })), [1, 1, 1, 1], [1, 2, 3, 3]],
    ['a repeat within a repeat', (b) => tween(b).repeat(2, tween(b).repeat(2, tween(b).by(0.5, { x: 1 })).delay(1)), [1, 1, 1, 1], [2, 2, 4, 4]],
    ['no repeat', (b) => tween(b).repeat(0, tween(b).by(1, { x: 1 })).to(1, { x: 5 }), [1], [5]],
    ['side by side', (b) => tween(b).parallel(tween(b).to(1, { x: 4 }), tween(b).to(2, { y: 1 })).to(1, { x: 0 }), [1, 1, 0.5, 0.5], [4, 4, 2, 0]],
  ]; // biome-ignore format: a table
  it.each(cases)('%s', (_, make, lengths, expected) => {
    const target = box();
    make(target).start();
    const places = valuesAfter(lengths, () => target.x);
    // Times such as 0.3 don't add up exactly in floating point, so places are compared to nine
    // digits.
    for (const [i, place] of places.entries()) expect(place).toBeCloseTo(expected[i], 9);
  });

  it('repeats for ever, also a chain that takes no time', () => {
    const target = box();
    const endless = tween(target).to(0.5, { x: 1 }).to(0.5, { x: 0 }).repeatForever().start();
    // This chain takes no time, so it could go round without end inside one frame. It runs once
    // per frame instead, which makes 3 calls for the 3 frames below.
    const idle = tween(target)
      .call(() => target.size++)
      .repeatForever()
      .start();
    // The long frame covers ten whole rounds of 1 second and half of another, so x ends at 1.
    expect(valuesAfter([0.5, 0.5, 10.5], () => target.x)).toEqual([1, 0, 1]);
    expect(target.size).toBe(3);
    endless.stop();
    idle.stop();
  });

  it('moves every kind of value that a node has', () => {
    const node = new Node();
    // Black as the start makes the halfway colour easy to work out: 255 / 2 is rounded to 128, and
    // 128 / 2 is 64. The other values start from a new node's own, such as opacity 255, which is
    // 205 halfway to 155.
    node.color = 0x000000;
    tween(node)
      .to(1, { position: { x: 10, y: 20 }, scaleX: 3, opacity: 155, angle: 720, width: 8, color: '#ff8000' })
      .start();
    runFrame(0.5);
    const { x, y, scaleX, scaleY, opacity, angle, width, color } = node;
    expect({ x, y, scaleX, scaleY, opacity, angle, width }).toEqual({
      x: 5,
      y: 10,
      scaleX: 2,
      scaleY: 1,
      opacity: 205,
      angle: 360,
      width: 4,
    });
    expect(color.equals(new Color(128, 64, 0))).toBe(true);
    runFrame(0.5);
    expect(node.color.hex).toBe('#ff8000');
  });

  it('follows a curve over two control points', () => {
    const node = new Node();
    // The curve starts at the node's current place, 0 and 0. At a quarter of the time, x is 3 *
    // 0.75 * 0.0625 * 100 + 0.015625 * 100 = 15.625.
    tween(node).bezierTo(1, { x: 0, y: 100 }, { x: 100, y: 100 }, { x: 100, y: 0 }).start();
    const places = valuesAfter([0.25, 0.25, 0.5], () => [node.x, node.y]);
    expect(places).toEqual([[15.625, 56.25], [50, 75], [100, 0]]); // biome-ignore format: points
  });

  it('reports its progress', () => {
    const seen: number[] = [];
    // `onStep` gets the share of time that has passed, untouched by the easing, and never more
    // than 1 although the last frame is longer than the rest of the step.
    tween(box())
      .to(1, { x: 1 }, { onStep: (progress) => seen.push(progress), easing: 'OutBack' })
      .start();
    valuesAfter([0.25, 0.5, 0.5], () => 0);
    expect(seen).toEqual([0.25, 0.75, 1]);
  });
});

describe('starting and stopping', () => {
  it("does nothing until it is started, and restarts from the target's current values", () => {
    const target = box();
    const done = vi.fn();
    const motion = tween(target).to(1, { x: 10 }).call(done);
    runFrame(1);
    expect(target.x).toBe(0);
    motion.start();
    runFrame(1);
    target.x = 4;
    // The second run starts from the 4 set above, not from the 0 of the first run, so halfway to
    // 10 it is at 7. The added step follows after `done`, which is therefore called once in each
    // run.
    motion.by(1, { y: 5 }).start();
    expect(valuesAfter([0.5, 0.5, 1], () => [target.x, target.y])).toEqual([[7, 0], [10, 0], [10, 5]]); // biome-ignore format: points
    expect(done).toHaveBeenCalledTimes(2);
  });

  it('does nothing more after a stop, even one within the same frame', () => {
    const target = box();
    const after = vi.fn();
    // The type is written out because the chain mentions `motion` inside its own initial value,
    // from which TypeScript can't infer it. When the first branch stops the whole tween, neither
    // its sibling nor the step after both may run.
    const motion: Tween<typeof target> = tween(target)
      .parallel(
        tween(target).call(() => motion.stop()),
        tween(target).call(after),
      )
      .call(after)
      .start();
    // The callback may use `other` before its declaration, as it runs only in a frame, when
    // `other` exists. Since `stopper` is started first, it acts before `other` has moved x at all.
    const stopper = tween(target).call(() => other.stop());
    const other = tween(target).to(1, { x: 1 }).call(after);
    stopper.start();
    other.start();
    valuesAfter([1, 1], () => 0);
    expect(after).not.toHaveBeenCalled();
    expect(target.x).toBe(0);
  });

  it('can restart itself from its own end', () => {
    const target = box();
    let rounds = 0;
    const motion: Tween<typeof target> = tween(target)
      .by(1, { x: 1 })
      .call(() => {
        // The first two rounds restart here and drop the step that follows. Only the third goes on
        // to it, hence 3 + 10 = 13.
        if (++rounds < 3) motion.start();
      })
      .by(1, { x: 10 });
    motion.start();
    expect(valuesAfter([1, 1, 1, 1], () => target.x)).toEqual([1, 2, 3, 13]);
  });

  it('runs to its old end when it is extended meanwhile, and has the new step at the next start', () => {
    const target = box();
    const motion = tween(target).to(1, { x: 1 }).start();
    motion.to(1, { x: 2 });
    expect(valuesAfter([1, 1], () => target.x)).toEqual([1, 1]);
    motion.start();
    expect(valuesAfter([1, 1], () => target.x)).toEqual([1, 2]);
  });

  it('drops all tweens of one target', () => {
    const [a, b] = [box(), box()];
    for (const target of [a, b, a, a]) tween(target).by(1, { x: 1 }).start();
    stopTweens(a);
    runFrame(1);
    expect([a.x, b.x]).toEqual([0, 1]);
  });

  it('ends with its node, but goes on while the node is hidden', () => {
    const [hidden, gone, inner] = [new Node(), new Node(), new Node()];
    const end = vi.fn();
    hidden.active = false;
    tween(hidden).to(1, { x: 1 }).start();
    // This chain must end without its call, so the single call counted below comes from the chain
    // that starts on `hidden`.
    tween(gone).to(1, { x: 1 }).call(end).start();
    tween(hidden).parallel(tween(inner).to(1, { y: 1 })).call(end).start(); // biome-ignore format: short
    gone.destroy();
    inner.destroy();
    runFrame(1);
    expect(hidden.x).toBe(1);
    // The other steps continue without the destroyed node.
    expect(end).toHaveBeenCalledTimes(1);
  });

  it('goes on after a failing call, and ends when a setter fails', () => {
    // The mock keeps the expected errors out of the test output and counts them: one from the
    // failing call, one from the failing setter.
    const error = vi.spyOn(console, 'error').mockImplementation(() => {});
    const target = box();
    const stubborn = {
      get size() {
        return 0;
      },
      set size(_: number) {
        throw new Error('no');
      },
    };
    const fail = () => {
      throw new Error('no');
    };
    tween(target).call(fail).to(1, { x: 1 }).start();
    tween(stubborn).to(1, { size: 1 }).start();
    runFrame(1);
    expect([target.x, error.mock.calls.length]).toEqual([1, 2]);
    error.mockRestore();
  });
});

// The type checker does most of the work here: each marked line must be a type error, otherwise
// the mark itself is reported. The lines still execute, but `motion` is never started, so no step
// touches the node.
it('accepts only properties that can be tweened', () => {
  const node = new Node();
  const motion = tween(node).to(1, { x: 1 });
  // @ts-expect-error no such property
  motion.to(1, { left: 1 });
  // @ts-expect-error a text can't be tweened
  motion.to(1, { name: 'b' });
  // @ts-expect-error the target has no position
  tween({ size: 1 }).bezierTo(1, { x: 0, y: 0 }, { x: 0, y: 0 }, { x: 0, y: 0 });
  const tweens: Tween[] = [motion];
  expect(tweens[0].isRunning).toBe(false);
});
