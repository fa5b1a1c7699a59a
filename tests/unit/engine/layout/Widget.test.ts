/*
 * Checks how Widget places and stretches a node of 100 by 50 in a parent of 400 by 200. Each test
 * starts with a fresh pair of nodes, adds a widget with some margins and reads the result through
 * `box`. That helper runs a frame of its own before it measures, so every call also gives the
 * widget a chance to react to earlier changes.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { Widget } from '#engine/layout/Widget';
import { tween } from '#engine/motion/Tween';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';

const scene = new Node('scene');
scene.becomeRoot();
let parent: Node;
let node: Node;

beforeEach(() => {
  scene.destroyAllChildren();
  parent = scene.addChild(new Node());
  parent.setSize(400, 200);
  node = parent.addChild(new Node());
  node.setSize(100, 50);
});

/** Left, bottom, width and height as drawn, measured from the parent's lower left corner. */
function box(): number[] {
  runFrame(0);
  const width = node.width * Math.abs(node.scaleX);
  const height = node.height * Math.abs(node.scaleY);
  return [
    node.x - width * node.anchorX + parent.width * parent.anchorX,
    node.y - height * node.anchorY + parent.height * parent.anchorY,
    width,
    height,
  ];
}

describe('a widget', () => {
  // Percentages refer to the parent: 10% of 200 is 20, and -5% of 400 is -20. One margin moves the
  // node, as in 400 - 10 - 100 = 290, and a pair on opposite sides stretches it: 400 - 10 - 30 =
  // 360. A centre offset adds to the centred place: 150 + 15 = 165.
  it.each<[Partial<Widget>, number[]]>([
    [{}, [150, 75, 100, 50]],
    [{ left: 10 }, [10, 75, 100, 50]],
    [{ right: 10, top: -20 }, [290, 170, 100, 50]],
    [{ bottom: '10%', left: '-5%' }, [-20, 20, 100, 50]],
    [{ left: 10, right: 30 }, [10, 75, 360, 50]],
    [{ top: 0, bottom: 0, left: 0, right: 0 }, [0, 0, 400, 200]],
    [{ horizontalCenter: 15, verticalCenter: -5 }, [165, 70, 100, 50]],
    [{ horizontalCenter: 0, top: 5 }, [150, 145, 100, 50]],
  ])('with %o keeps its node in place, whatever its anchor and scale', (margins, expected) => {
    const widget = node.addComponent(Widget, margins);
    expect(box()).toEqual(expected);
    // Without margins nothing holds the node, so the new anchors below would move its box.
    if (!Object.keys(margins).length) return;
    node.setAnchor(0, 1);
    parent.setAnchor(1, 0);
    widget.updateAlignment();
    const [left, bottom, width, height] = box();
    const isSet = (...sides: (keyof Widget)[]) => sides.some((side) => widget[side] !== undefined);
    // Only a direction with a margin or a centre offset is compared, since the widget leaves the
    // other one free.
    if (isSet('left', 'right', 'horizontalCenter')) expect([left, width]).toEqual([expected[0], expected[2]]);
    if (isSet('top', 'bottom', 'verticalCenter'))
      expect([bottom, height]).toEqual([expected[1], expected[3]]);
  });

  it('uses the scale that a node has at rest, not the current one of a tween', () => {
    const widget = node.addComponent(Widget, { left: 10, right: 30 });
    runFrame(0);
    // At rest the scale is 1, the end of the tween, which gives a width of 360 and a centre of
    // -200 + 10 + 180 = -10. Dividing by the current 0.3 would give 1200.
    node.setScale(0.3);
    tween(node).to(0.2, { scale: 1 }).start();
    widget.updateAlignment();
    expect([node.x, node.width]).toEqual([-10, 360]);
  });

  it('follows its parent, also when that has changed while it was hidden', () => {
    node.addComponent(Widget, { right: 0, top: 0 });
    expect(box()).toEqual([300, 150, 100, 50]);
    parent.setSize(500, 300);
    expect(box()).toEqual([400, 250, 100, 50]);
    node.active = false;
    parent.setSize(200, 100);
    runFrame(0);
    node.active = true;
    expect(box()).toEqual([100, 50, 100, 50]);
  });

  it('pulls its node back only when something it depends on changes', () => {
    const widget = node.addComponent(Widget, { horizontalCenter: 0 });
    box();
    node.x = 70;
    // Moving the node by hand is no reason to align it again, so it stays at 150 + 70 = 220 and
    // isn't pulled back to 150.
    expect(box()[0]).toBe(220);
    widget.horizontalCenter = 70;
    parent.height = 300;
    expect(box()[0]).toBe(220);
  });

  it('stretches a scaled node as it is drawn', () => {
    // The drawn width has to be 400, so the node's own width becomes 400 / 0.5 = 800. The height
    // isn't stretched: 50 * 0.5 = 25, centred at 87.5.
    node.scale = 0.5;
    node.addComponent(Widget, { left: 0, right: 0 });
    expect([box(), node.width]).toEqual([[0, 87.5, 400, 25], 800]);
  });
});
