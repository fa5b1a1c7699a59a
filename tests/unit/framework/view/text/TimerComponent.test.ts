import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { TimerComponent } from '#framework/view/text/TimerComponent';
import { clock } from '#runtime/Clock';
import { TimeMgr } from '#runtime/TimeMgr';

let label: Label;
let timer: TimerComponent;
let stopFrames: () => void;

beforeEach(() => {
  clock.takeOver(1_700_000_000_000);
  clock.start();
  stopFrames = clock.onFrame((dt) => TimeMgr.Ins.onUpdate(dt));
  const node = new Node();
  label = node.addComponent(Label);
  timer = node.addComponent(TimerComponent);
});
afterEach(() => {
  timer.stopTimer();
  clock.pauseFrames(false);
  stopFrames();
});

describe('a count-down', () => {
  it('shows each second, and calls its owner once at the end', async () => {
    const owner = { ended: vi.fn() };
    timer.startTimer(3602, owner.ended, owner, 2);
    const shown = [label.string];
    for (let i = 0; i < 3; i++) {
      await clock.advance(1000);
      shown.push(label.string);
    }
    expect(shown).toEqual(['01:00:02', '01:00:01', '01:00:00', '00:59:59']);
    await clock.advance(3_598_000);
    expect(owner.ended).not.toHaveBeenCalled();
    await clock.advance(5000);
    expect([label.string, owner.ended.mock.contexts]).toEqual(['00:00:00', [owner]]);
  });

  it('continues in the background', async () => {
    const ended = vi.fn();
    timer.startTimer(100, ended);
    clock.pauseFrames(true);
    await clock.advance(60_000);
    clock.pauseFrames(false);
    await clock.advance(1000);
    expect(label.string).toBe('00:00:39');
    clock.pauseFrames(true);
    await clock.advance(60_000);
    clock.pauseFrames(false);
    await clock.advance(1000);
    expect([label.string, ended.mock.calls.length]).toEqual(['00:00:00', 1]);
  });

  it('is stopped and hidden by -1, and by another start', async () => {
    const ended = vi.fn();
    timer.startTimer(2, ended);
    timer.startTimer(-1);
    expect(label.node.active).toBe(false);
    timer.startTimer(0, ended);
    expect([label.node.active, label.string, ended.mock.calls.length]).toEqual([true, '00:00:00', 0]);
    await clock.advance(5000);
    expect(ended).toHaveBeenCalledOnce();
  });

  it('ends with its node, even if that was never shown', async () => {
    const ended = vi.fn();
    timer.startTimer(2, ended);
    timer.node.destroy();
    await clock.advance(5000);
    expect(ended).not.toHaveBeenCalled();
  });
});
