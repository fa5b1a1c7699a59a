import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { EventTouch } from '#engine/input/EventTouch';
import { Sprite } from '#engine/render/Sprite';
import { Node } from '#engine/scene/Node';
import { EditBox, EditBoxEvent } from '#engine/text/edit/EditBox';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { ScrollView } from '#engine/ui/ScrollView';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { PopMgr } from '#framework/view/PopMgr';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { LongTouchButtonComponent } from '#framework/view/widget/LongTouchButtonComponent';
import { MultOptGroup, MultOptGroupTypes } from '#framework/view/widget/MultOptGroup';
import { partOfSections } from '#framework/view/widget/UnequalProgressBar';
import { clock } from '#runtime/Clock';
import { Stage } from '../Stage';

let stage: Stage;
beforeEach(() => {
  stage = new Stage();
  vi.spyOn(AudioMgr.Ins, 'vibrateShort').mockImplementation(() => {});
});
afterEach(() => {
  stage.leave();
  vi.restoreAllMocks();
});

describe('a button that repeats', () => {
  function make(): { button: LongTouchButtonComponent; tapped: ReturnType<typeof vi.fn> } {
    const node = stage.root.addChild(new Node());
    node.setSize(100, 100);
    const button = node.addComponent(LongTouchButtonComponent);
    const tapped = vi.fn();
    button.addListener(BtnEventType.OnTouchTap, tapped);
    return { button, tapped };
  }
  const middle = { x: 0, y: 0 };

  it.each([
    [0.1, 1],
    [0.35, 1],
    [0.4, 1],
    [0.7, 4],
  ])('held for %d s taps %i times, the release included', (seconds, taps) => {
    const { tapped } = make();
    stage.touches.begin(1, middle);
    stage.wait(seconds);
    stage.touches.end(1, middle);
    stage.wait(1);
    expect(tapped).toHaveBeenCalledTimes(taps);
  });

  it('stops when a list takes the finger over, or when its tap closes the screen', () => {
    const { button, tapped } = make();
    const list = stage.root.addChild(new Node());
    list.setSize(100, 100);
    const content = list.addChild(new Node());
    content.setSize(100, 500);
    list.addComponent(ScrollView, { content });
    content.addChild(button.node).y = 200;
    stage.touches.begin(1, middle);
    stage.touches.move(1, { x: 0, y: 30 });
    stage.wait(1);
    expect(tapped).not.toHaveBeenCalled();
    stage.touches.cancelAll();

    const other = make();
    other.button.addListener(BtnEventType.OnTouchTap, () =>
      Object.assign(other.button.node, { active: false }),
    );
    stage.touches.begin(1, middle);
    stage.wait(1);
    expect(other.tapped).toHaveBeenCalledTimes(1);
  });
});

describe('the choice of a quantity', () => {
  function make(settings: Partial<MultOptGroup> = {}) {
    const node = stage.root.addChild(new Node());
    const button = () => node.addChild(new Node()).addComponent(GameButton);
    const buttons = {
      minus10Btn: button(),
      minusBtn: button(),
      plusBtn: button(),
      a10Btn: button(),
      maxBtn: button(),
    };
    const edit = node.addChild(new Node()).addComponent(EditBox);
    const group = node.addComponent(MultOptGroup, { ...buttons, edit, ...settings });
    const numbers: unknown[] = [];
    group.addListener(MultOptGroupTypes.NumberChanged, (_, [number]) => numbers.push(number));
    return {
      group,
      edit,
      numbers,
      press: (name: keyof typeof buttons) =>
        buttons[name].dispatchEvent(BtnEventType.OnTouchTap, {} as EventTouch),
    };
  }

  it('stays within its limits, for buttons and typed numbers, and shows a message at a limit', () => {
    const toast = vi.spyOn(PopMgr.Ins, 'show').mockImplementation(() => {});
    const { group, edit, numbers, press } = make();
    group.max = 25;
    for (const name of ['plusBtn', 'a10Btn', 'minusBtn', 'maxBtn', 'minus10Btn'] as const) press(name);
    expect(numbers).toEqual([2, 12, 11, 25, 15]);
    press('a10Btn');
    expect([group.num, toast.mock.calls]).toEqual([25, []]);
    for (const [typed, number] of [
      ['7', 7],
      ['99', 25],
      ['0', 1],
      ['x', 1],
    ] as const) {
      edit.string = typed;
      edit.node.emit(EditBoxEvent.DidEnd, edit);
      expect([group.num, edit.string]).toEqual([number, String(number)]);
    }
    expect(toast.mock.calls).toEqual([['已达到最大值']]);
    toast.mockClear();
    const ends = { plusBtn: 25, a10Btn: 25, maxBtn: 25, minusBtn: 1, minus10Btn: 1 };
    for (const [name, number] of Object.entries(ends)) {
      group.num = number;
      const before = clock.now();
      vi.spyOn(clock, 'now').mockReturnValue(before + 5000);
      // The second press comes from a button that is held.
      for (let i = 0; i < 2; i++) press(name as keyof typeof ends);
      expect(group.num).toBe(number);
    }
    const [tooMany, tooFew] = [['已达到最大值'], ['不能再少了']];
    expect(toast.mock.calls).toEqual([tooMany, tooMany, tooMany, tooFew, tooFew]);
    numbers.length = 0;
    group.max = 0;
    expect([group.num, numbers]).toEqual([1, []]);
  });

  it('leaves a text that is being typed while its dialog sets the same maximum again', () => {
    const { group, edit } = make();
    group.max = 25;
    edit.string = '';
    group.max = 25;
    expect(edit.string).toBe('');
  });
});

describe('a bar for a value', () => {
  it('shows its first value at once, and animates later changes', () => {
    const node = stage.root.addChild(new Node());
    const fill = node.addChild(new Node());
    fill.setSize(100, 10);
    const label = node.addChild(new Node('barLabel')).addComponent(Label);
    node.addComponent(ProgressBar, { barSprite: fill.addComponent(Sprite) });
    const bar = node.addComponent(commonProgressBar, { fillTime: 0.2 });
    const seen = [
      [5, 10],
      [30, 10],
      [0, 0],
    ].map(([value, maximum]) => {
      bar.init(value, maximum);
      return [fill.width, label.string];
    });
    expect(seen).toEqual([
      [50, '5/10'],
      [100, '30/10'],
      [0, '0/0'],
    ]);
    bar.maxValue = 100;
    bar.curValue = 50;
    expect(fill.width).toBe(0);
    stage.wait(0.15);
    expect(fill.width).toBeGreaterThan(10);
    stage.wait(0.15);
    expect(fill.width).toBe(50);
    bar.maxValue = 200;
    stage.wait(0.3);
    expect(fill.width).toBe(25);
    bar.reset();
    expect([fill.width, label.string]).toEqual([0, '0/200']);
  });

  it.each([
    [[10, 20, 100], -5, 0],
    [[10, 20, 100], 5, 1 / 6],
    [[10, 20, 100], 20, 2 / 3],
    [[10, 20, 100], 60, 5 / 6],
    [[10, 20, 100], 500, 1],
    [[0, 10], 0, 1 / 2],
    [[], 5, 0],
  ])('with the marks %j is filled at %d to a part of %d', (marks, value, part) => {
    expect(partOfSections(marks, value)).toBeCloseTo(part);
  });
});
