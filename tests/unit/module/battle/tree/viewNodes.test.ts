import { afterEach, expect, it, vi } from 'vitest';
import { Node } from '#engine/scene/Node';
import { GOES_ON } from '#framework/battle/tree/BaseNode';
import { MomentMgr } from '#framework/view/MomentMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleBossTipNodeParser } from '#module/battle/tree/viewNodes';
import '#module/battle/views';

const battle = new Node('battle');
const screen = new Node('screen');
screen.addChild(battle);

/** The screens that are open: main screens, and what lies over them. Those without a root still load. */
let main: Node | undefined;
let panel: { root?: Node } | undefined;

function warning(isBackground = false): { node: BattleBossTipNodeParser; open: () => boolean } {
  const shown = new Set<unknown>();
  const ui = UIMgr.Ins;
  vi.spyOn(ui, 'open').mockImplementation((view) => void shown.add(view));
  vi.spyOn(ui, 'close').mockImplementation((view) => void shown.delete(view));
  vi.spyOn(ui, 'isOpen').mockImplementation((view) => shown.has(view));
  vi.spyOn(ui, 'getView').mockImplementation(((name: string) => {
    const root = { main, panel: panel?.root }[name];
    return root && { root };
  }) as never);
  vi.spyOn(ui, 'place', 'get').mockImplementation(
    () =>
      ({
        mainScreen: main && 'main',
        covers: panel ? [{ name: 'panel', layer: UILayerType.View }] : [],
      }) as never,
  );
  const node = new BattleBossTipNodeParser(2, 'warning');
  node.tree = { blackboard: { isBackground, node: battle } } as never;
  return { node, open: () => shown.size > 0 };
}

afterEach(() => {
  main = undefined;
  panel = undefined;
  vi.restoreAllMocks();
});

it.each([
  ['who looks at the field', false, screen, undefined, true],
  ['who looks at it in a panel of its own', false, new Node('home'), { root: screen }, true],
  ['who reads something over it', false, screen, { root: new Node('bag') }, false],
  ['who has just asked for something to read', false, screen, {}, false],
  ['who is on the way to another main screen', false, new Node('heroes'), undefined, false],
  ['who is elsewhere', true, screen, undefined, false],
])('warns of a boss only those who see him: %s', (_, isBackground, home, over, isWarned) => {
  main = home;
  panel = over;
  const { node, open } = warning(isBackground);
  node.advance(0.1);
  expect(open()).toBe(isWarned);
});

it('the warning waits for the end of a moment, and never follows the player elsewhere', () => {
  main = screen;
  const moment = vi.spyOn(MomentMgr.Ins, 'isShowing', 'get').mockReturnValue(true);
  const { node, open } = warning();
  node.advance(5);
  expect(open()).toBe(false);
  moment.mockReturnValue(false);
  expect([node.advance(0.1), open()]).toEqual([GOES_ON, true]);
  panel = {};
  expect([node.advance(0.1), open()]).toEqual([0.1, false]);
});
