import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { GrayEffect } from '#engine/effects/GrayEffect';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { ScrollView } from '#engine/ui/ScrollView';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';

const scene = new Node('scene');
scene.becomeRoot();
const touches = new TouchDispatcher(() => scene);
let log: string[] = [];

beforeEach(() => {
  scene.destroyAllChildren();
  log = [];
  vi.spyOn(AudioMgr.Ins, 'playSound').mockImplementation((name) => void log.push(`♪ ${name}`));
  vi.spyOn(AudioMgr.Ins, 'vibrateShort').mockImplementation(() => void log.push('vibrates'));
});
afterEach(() => vi.restoreAllMocks());

const { OnTouchStart, OnTouchEnd, OnTouchTap, OnTouchReleaseOutSide } = BtnEventType;
const names = {
  [OnTouchStart]: 'start',
  [OnTouchEnd]: 'end',
  [OnTouchTap]: 'tap',
  [OnTouchReleaseOutSide]: 'outside',
};

/** Adds a button of 200 by 100 at the centre. */
function make(settings: Partial<GameButton> = {}, look: Partial<Node> = {}): GameButton {
  const node = Object.assign(new Node('button'), { width: 200, height: 100 }, look);
  const button = node.addComponent(GameButton, settings);
  for (const [event, name] of Object.entries(names)) {
    button.addListener(Number(event), (source, [touch]) => {
      log.push(source === button && touch ? name : 'wrong source');
    });
  }
  scene.addChild(node);
  return button;
}

/** Presses at the centre, waits until the button has shrunk, and lifts the finger at the given place. */
function press(x: number, y = 0): string[] {
  log = [];
  touches.begin(1, { x: 0, y: 0 });
  runFrame(0.05);
  touches.end(1, { x, y });
  return log;
}

const sounds = { PressSound: 'press', ClickSound: 'click' };

describe('a button', () => {
  it.each<[string, number, string[]]>([
    ['inside', 0, ['start', '♪ press', 'end', 'tap', '♪ click', 'vibrates']],
    // The pressed button reaches to 95, the unpressed one to 100.
    ['just beyond the shrunken button', 98, ['start', '♪ press', 'tap']],
    ['outside', 130, ['start', '♪ press', 'outside']],
  ])('that is released %s dispatches its events', (_title, x, expected) => {
    make(sounds);
    expect(press(x)).toEqual(expected);
  });

  it('reacts in the whole area that a layout has given it', () => {
    const { node } = make({}, { width: 1, height: 1 });
    node.setSize(700, 1200);
    expect(press(300, -500)).toContain('tap');
  });

  it('shrinks while it is pressed, mirrored ones too, and returns to its own scale', () => {
    const { node } = make({}, { scaleX: -0.5, scaleY: 0.8 });
    touches.begin(1, { x: 0, y: 0 });
    runFrame(0.025);
    expect([node.scaleX, node.scaleY]).toEqual([-0.4875, expect.closeTo(0.78)]);
    runFrame(0.025);
    expect([node.scaleX, node.scaleY]).toEqual([-0.475, expect.closeTo(0.76)]);
    touches.end(1, { x: 0, y: 0 });
    runFrame(0.05);
    expect([node.scaleX, node.scaleY]).toEqual([-0.5, 0.8]);
  });

  it('never shrinks to less than a tenth', () => {
    const { node } = make({ Scale: 0 });
    touches.begin(1, { x: 0, y: 0 });
    runFrame(0.1);
    expect(node.scale).toBeCloseTo(0.1);
    touches.cancelAll();
  });

  it('is silent where it has no sounds and no vibration', () => {
    make({ PressSound: '', shakeEnable: false });
    expect(press(0)).toEqual(['start', 'end', 'tap']);
  });

  it('is tapped by each of two thumbs in turn, also if one comes before the other is lifted', () => {
    make();
    const at = { x: 0, y: 0 };
    touches.begin(1, at);
    for (const finger of [2, 3, 4]) {
      touches.begin(finger, at);
      touches.end(finger - 1, at);
    }
    touches.end(4, at);
    expect(log.filter((line) => line === 'tap')).toHaveLength(4);
  });

  it('dispatches no events while they are blocked', () => {
    make({ ...sounds, blockClickEvent: true });
    expect(press(0)).toEqual(['♪ press', '♪ click', 'vibrates']);
  });

  it('dispatches nothing more when a list takes the drag over, and returns to its own scale', () => {
    const { node } = make(sounds);
    const list = scene.addChild(new Node());
    list.setSize(200, 100);
    const content = list.addChild(new Node());
    content.setSize(200, 500);
    content.addChild(node);
    list.addComponent(ScrollView, { content });
    node.y = 200;
    log = [];
    touches.begin(1, { x: 0, y: 0 });
    runFrame(0.05);
    touches.move(1, { x: 0, y: 30 });
    touches.end(1, { x: 0, y: 30 });
    runFrame(0.05);
    expect([log, node.scale]).toEqual([['start', '♪ press'], 1]);
  });

  it("isn't tapped when the host cancels the touch, as for an incoming call", () => {
    make(sounds);
    log = [];
    touches.begin(1, { x: 0, y: 0 });
    touches.cancelAll();
    expect(log).toEqual(['start', '♪ press']);
  });

  it('is at its own scale at once when it is hidden, and takes no touches', () => {
    const { node } = make();
    touches.begin(1, { x: 0, y: 0 });
    runFrame(0.05);
    node.active = false;
    expect(node.scale).toBe(1);
    touches.end(1, { x: 0, y: 0 });
    runFrame(0.05);
    expect([log, node.scale]).toEqual([['start', '♪ UI_Click1'], 1]);
  });

  it('may be destroyed by a tap', () => {
    const button = make(sounds);
    button.addListener(OnTouchEnd, () => button.node.destroy());
    expect(() => press(0)).not.toThrow();
    runFrame(0.1);
  });

  it('turns grey and back by a single effect, its own or a given one', () => {
    const plain = make();
    plain.isGrey = false;
    expect(plain.getComponent(GrayEffect)).toBeUndefined();
    plain.isGrey = true;
    plain.isGrey = false;
    plain.isGrey = true;
    const effects = plain.node.components.filter((component) => component instanceof GrayEffect);
    expect([effects.length, effects[0]?.enabled, effects[0]]).toEqual([1, true, plain.grayEffect]);
    expect(press(0)).toContain('tap');
    const givenEffect = scene.addChild(new Node()).addComponent(GrayEffect);
    const other = make({ grayEffect: givenEffect });
    other.isGrey = false;
    expect([givenEffect.enabled, other.getComponent(GrayEffect)]).toEqual([false, undefined]);
  });
});
