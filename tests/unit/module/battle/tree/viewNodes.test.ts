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

/** Root of the main screen. */
let main: Node | undefined;
/** The panel over the main screen. It has no root while it loads. */
let panel: { root?: Node } | undefined;

function warning(isBackground = false): { node: BattleBossTipNodeParser; isOpen: () => boolean } {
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
  return { node, isOpen: () => shown.size > 0 };
}

afterEach(() => {
  main = undefined;
  panel = undefined;
  vi.restoreAllMocks();
});

it.each([
  ['on the main screen', false, screen, undefined, true],
  ['in a panel', false, new Node('home'), { root: screen }, true],
  ['with another panel over it', false, screen, { root: new Node('bag') }, false],
  ['while another panel loads', false, screen, {}, false],
  ['while the main screen changes', false, new Node('heroes'), undefined, false],
  ['in the background', true, screen, undefined, false],
])('a boss warning opens only over a visible battle: %s', (_, isBackground, home, over, isWarned) => {
  main = home;
  panel = over;
  const { node, isOpen } = warning(isBackground);
  node.advance(0.1);
  expect(isOpen()).toBe(isWarned);
});

it('the warning waits until a celebration has ended, and closes when the player opens a panel', () => {
  main = screen;
  const moment = vi.spyOn(MomentMgr.Ins, 'isShowing', 'get').mockReturnValue(true);
  const { node, isOpen } = warning();
  node.advance(5);
  expect(isOpen()).toBe(false);
  moment.mockReturnValue(false);
  expect([node.advance(0.1), isOpen()]).toEqual([GOES_ON, true]);
  panel = {};
  expect([node.advance(0.1), isOpen()]).toEqual([0.1, false]);
});
