import { expect, it, vi } from 'vitest';
import { Node } from '#engine/scene/Node';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleBossTipNodeParser } from '#module/battle/tree/viewNodes';
import '#module/battle/views';

const battle = new Node('battle');
const screen = new Node('screen');
screen.addChild(battle);

it.each([
  ['who looks at the field', false, undefined, 1],
  ['who looks at it in a screen of its own', false, screen, 1],
  ['who reads something over it', false, new Node('bag'), 0],
  ['who is elsewhere', true, undefined, 0],
])('warns of a boss only those who see him: %s', (_, isBackground, root, times) => {
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined);
  vi.spyOn(UIMgr.Ins, 'getTopView').mockReturnValue((root && { root }) as never);
  const node = new BattleBossTipNodeParser(2, 'warning');
  node.tree = { blackboard: { isBackground, node: battle } } as never;
  node.advance(0.1);
  expect(open).toHaveBeenCalledTimes(times);
  vi.restoreAllMocks();
});
