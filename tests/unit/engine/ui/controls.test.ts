import { beforeEach, describe, expect, it } from 'vitest';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import { Sprite, SpriteType } from '#engine/render/Sprite';
import { Node } from '#engine/scene/Node';
import { ProgressBar, ProgressMode } from '#engine/ui/ProgressBar';
import { Slider, SliderEvent } from '#engine/ui/Slider';
import { Toggle, ToggleEvent } from '#engine/ui/Toggle';
import { ToggleGroup } from '#engine/ui/ToggleGroup';

const scene = new Node('scene');
scene.becomeRoot();
const touches = new TouchDispatcher(() => scene);

function box(parent: Node, x: number, width = 50): Node {
  const node = parent.addChild(new Node());
  node.setSize(width, 50);
  node.x = x;
  return node;
}

function tap(x: number): void {
  touches.begin(1, { x, y: 0 });
  touches.end(1, { x, y: 0 });
}

beforeEach(() => scene.destroyAllChildren());

describe('toggles', () => {
  /** Creates a group of three toggles at 0, 100 and 200, the first one checked. */
  function makeGroup() {
    const node = new Node();
    const toggles = [0, 1, 2].map((i) => {
      const toggleNode = box(node.addChild(new Node()), i * 100);
      return toggleNode.addComponent(Toggle, {
        checkMark: toggleNode.addChild(new Node()),
        isChecked: i === 0,
      });
    });
    const owner = node.addComponent(ToggleGroup);
    const events: string[] = [];
    node.on(ToggleEvent.Toggled, (toggle) => events.push(`${toggles.indexOf(toggle as Toggle)}: ${state()}`));
    const state = () =>
      toggles.map(({ isChecked, checkMark }) => (isChecked && checkMark?.active ? 1 : 0)).join('');
    return { node, owner, toggles, events, state };
  }

  it('of a group are checked one at a time, and the others are off before the event', () => {
    const { node, events, state } = makeGroup();
    scene.addChild(node);
    tap(200);
    tap(200);
    expect([events, state()]).toEqual([['2: 001'], '001']);
  });

  it('are set by code without an event, also before they show', () => {
    const { node, toggles, events, state } = makeGroup();
    toggles[1].isChecked = true;
    scene.addChild(node);
    expect([events, state()]).toEqual([[], '010']);
  });
});

it('a slider follows the finger within its ends, and so does its bar', () => {
  const node = box(scene, 0, 200);
  const [handle, fill] = [node.addChild(new Node()), node.addChild(new Node())];
  const bar = node.addComponent(ProgressBar, { barSprite: fill.addComponent(Sprite), totalLength: 200 });
  const slider = node.addComponent(Slider, { handle, bar });
  const positions: number[] = [];
  node.on(SliderEvent.Slide, () => positions.push(slider.progress));
  touches.begin(1, { x: -50, y: 0 });
  touches.move(1, { x: 50, y: 0 });
  touches.move(1, { x: 500, y: 0 });
  touches.end(1, { x: 500, y: 0 });
  expect([positions, handle.x, fill.width]).toEqual([[0.25, 0.75, 1], 100, 200]);
  slider.progress = 0.5;
  expect([positions.length, handle.x, bar.progress]).toEqual([3, 0, 0.5]);
});

describe('a progress bar', () => {
  it.each<[string, number, number]>([
    ['half', 0.5, 100],
    ['more than all', 7, 200],
    ['nothing', 0, 0],
    ['no number', Number.NaN, 0],
    ['a trace, as a round dot', 0.001, 20],
  ])('shows %s', (_title, progress, length) => {
    const fill = box(scene, 0, 200);
    fill.height = 20;
    const bar = scene
      .addChild(new Node())
      .addComponent(ProgressBar, { barSprite: fill.addComponent(Sprite) });
    bar.progress = progress;
    expect(fill.width).toBe(length);
  });

  it('shows a part of a filled picture instead of a shorter one', () => {
    const sprite = box(scene, 0, 200).addComponent(Sprite, { type: SpriteType.Filled });
    const bar = scene
      .addChild(new Node())
      .addComponent(ProgressBar, { barSprite: sprite, mode: ProgressMode.Filled });
    bar.progress = 0.3;
    expect([sprite.fillRange, sprite.node.width]).toEqual([0.3, 200]);
  });
});
