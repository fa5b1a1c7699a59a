/*
 * Checks where Layout puts the children of a node and how large it makes the node itself. Most
 * tests build a small tree with `arrange`, change it, run a frame and compare the lower left
 * corners from `corners` with numbers worked out by hand. Changes to the tree take effect in the
 * next frame, so `runFrame(0)` stands between a change and its check, except where `updateLayout`
 * is called directly. All tests share one root scene, which is emptied before each of them.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { Layout, LayoutAlign, LayoutType } from '#engine/layout/Layout';
import { tween } from '#engine/motion/Tween';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';

const scene = new Node('scene');
scene.becomeRoot();
beforeEach(() => scene.destroyAllChildren());

const { Horizontal, Vertical, Grid } = LayoutType;
const { Keep, Start, Center, End } = LayoutAlign;

/** Children of the given sizes in a node of 300 by 200. */
function arrange(settings: Partial<Layout>, sizes: [number, number][]): Node {
  const node = scene.addChild(new Node());
  node.setSize(300, 200);
  for (const size of sizes) node.addChild(new Node()).setSize(...size);
  node.addComponent(Layout, settings);
  // A frame of length 0 lets the layout do its work without moving any tween on, so callers get a
  // node that is already arranged.
  runFrame(0);
  return node;
}

/** Position of the lower left corner of each active child, from the lower left corner of its parent. */
const corners = ({ children, width, height, anchorX, anchorY }: Node) =>
  children
    .filter((child) => child.active)
    .map((child) => [
      child.x - child.width * child.scaleX * child.anchorX + width * anchorX,
      child.y - child.height * child.scaleY * child.anchorY + height * anchorY,
    ]);

describe('a layout', () => {
  const sizes: [number, number][] = [
    [50, 20],
    [100, 40],
  ];
  // All cases use the 300 by 200 node. Across its direction a row centres its children unless told
  // otherwise: (200 - 20) / 2 = 90 and (200 - 40) / 2 = 80. In the middle, the free 300 - 150 =
  // 150 is halved, so the row starts at 75. Start means the top in a row and the left in a column,
  // while a column fills from the top: 200 - 20 = 180, then 180 - 40 = 140.
  it.each<[string, Partial<Layout>, number[][]]>([
    [
      'a row',
      { type: Horizontal },
      [
        [0, 90],
        [50, 80],
      ],
    ],
    [
      'a row with gaps',
      { type: Horizontal, paddingLeft: 10, spacingX: 5 },
      [
        [10, 90],
        [65, 80],
      ],
    ],
    [
      'an overlapping row',
      { type: Horizontal, spacingX: -20 },
      [
        [0, 90],
        [30, 80],
      ],
    ],
    [
      'a row in the middle',
      { type: Horizontal, justify: Center, align: Start },
      [
        [75, 180],
        [125, 160],
      ],
    ],
    [
      'a row at the end',
      { type: Horizontal, justify: End, align: End, paddingBottom: 10 },
      [
        [150, 10],
        [200, 10],
      ],
    ],
    [
      'a row that keeps heights',
      { type: Horizontal, align: Keep },
      [
        [0, 90],
        [50, 80],
      ],
    ],
    [
      'a column',
      { type: Vertical },
      [
        [125, 180],
        [100, 140],
      ],
    ],
    [
      'a column with gaps',
      { type: Vertical, paddingTop: 10, spacingY: 5, align: Start },
      [
        [0, 170],
        [0, 125],
      ],
    ],
    [
      'a column at the lower right',
      { type: Vertical, justify: End, align: End },
      [
        [250, 40],
        [200, 0],
      ],
    ],
    [
      'a grid',
      { type: Grid, spacingX: 10, spacingY: 10 },
      [
        [0, 180],
        [60, 160],
      ],
    ],
  ])('arranges its children in %s', (_title, settings, expected) => {
    expect(corners(arrange(settings, sizes))).toEqual(expected);
  });

  it('breaks the rows of a grid at its width and may take the height that they need', () => {
    // Two children and a gap take 140 + 10 + 140 = 290 of the 300, so the third one starts a new
    // row. The height becomes 5 + 60 + 10 + 50 + 5 = 130, where 60 is the taller child of the
    // first row. Each row is centred on its own: (300 - 290) / 2 = 5 and (300 - 140) / 2 = 80.
    const node = arrange(
      {
        type: Grid,
        spacingX: 10,
        spacingY: 10,
        paddingTop: 5,
        paddingBottom: 5,
        fitContent: true,
        justify: Center,
      },
      [
        [140, 50],
        [140, 60],
        [140, 50],
      ],
    );
    expect([node.height, corners(node)]).toEqual([
      130,
      [
        [5, 75],
        [155, 65],
        [80, 5],
      ],
    ]);
  });

  it('closes up when a child is hidden, and keeps the place of a transparent one', () => {
    const node = arrange({ type: Horizontal, fitContent: true, spacingX: 10 }, [
      [50, 20],
      [60, 20],
      [70, 20],
    ]);
    expect(node.width).toBe(200);
    // Opacity 0 still takes up room, an inactive child does not: 50 + 10 + 70 = 130, with one gap
    // instead of two.
    node.children[0].opacity = 0;
    node.children[1].active = false;
    runFrame(0);
    expect([node.width, corners(node)]).toEqual([
      130,
      [
        [0, 90],
        [60, 90],
      ],
    ]);
    node.children[1].active = true;
    node.children[0].destroy();
    runFrame(0);
    expect([node.width, corners(node)]).toEqual([
      140,
      [
        [0, 90],
        [70, 90],
      ],
    ]);
  });

  it('updates itself when its children or its settings change', () => {
    const node = arrange({ type: Horizontal }, [
      [50, 20],
      [60, 20],
    ]);
    const layout = node.getComponent(Layout) as Layout;
    node.children[0].width = 80;
    runFrame(0);
    expect(corners(node)).toEqual([
      [0, 90],
      [80, 90],
    ]);
    layout.type = Vertical;
    runFrame(0);
    expect(corners(node)).toEqual([
      [110, 180],
      [120, 160],
    ]);
    // A disabled layout leaves the second child at 160, although the first one has grown to 100
    // and would push it down to 80.
    layout.enabled = false;
    node.children[0].height = 100;
    runFrame(0);
    expect(corners(node)[1]).toEqual([120, 160]);
  });

  it('uses the scale that children have at rest, not the current one of a tween', () => {
    const node = arrange({ type: Horizontal }, [
      [50, 20],
      [50, 20],
    ]);
    const [first, second] = node.children;
    const layout = node.getComponent(Layout) as Layout;
    // At scale 2 the first child is 100 wide, so the centre of the second lies at -150 + 100 + 25
    // = -25.
    first.scale = 2;
    layout.updateLayout();
    expect(second.x).toBe(-150 + 100 + 25);
    // Halfway to 0 the current scale is 1, which would give -150 + 50 + 25 = -75. The result stays
    // at -25 because the scale of 2 still counts.
    const motion = tween(first).to(1, { scale: 0 }).start();
    runFrame(0);
    runFrame(0.5);
    layout.updateLayout();
    expect([first.scale, second.x]).toEqual([1, -25]);
    motion.stop();
  });

  it('is up to date in the same frame when it is nested in another layout', () => {
    // The inner layout must settle its height of 70 before the outer one adds it up, or the outer
    // node would lag a frame behind the expected 70 + 30 = 100.
    const outer = arrange({ type: Vertical, fitContent: true }, []);
    const inner = outer.addChild(new Node());
    inner.addComponent(Layout, { type: Vertical, fitContent: true });
    inner.addChild(new Node()).setSize(10, 70);
    outer.addChild(new Node()).setSize(10, 30);
    runFrame(0);
    expect([inner.height, outer.height]).toEqual([70, 100]);
  });
});
