import { TouchType } from '#engine/input/EventTouch';
import type { Point } from '#engine/math/geometry';
import type { Node } from '#engine/scene/Node';
import { ScrollView } from '#engine/ui/ScrollView';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { root, touches } from '../common/view/stage';
import { drawnNodes, screenNow, textsIn } from './screen';

/** Something that can be tapped, or a list that can be scrolled. */
export interface Target {
  at: Point;
  isButton: boolean;
  isList: boolean;
  /** Whether it shrinks while it is pressed, so that the player expects something. */
  shrinks: boolean;
  /** Its screen and name. */
  name: string;
  text: string;
  /** Its name without the screen. */
  kind: string;
  /** Its name and what it shows, without numbers, as they change. */
  key: string;
}

/** The screen with what can be tapped there: its pages and open menus are places of their own. */
export const placeOf = (reachable: readonly Target[], by: 'kind' | 'key' = 'key') =>
  [screenNow(), ...new Set(reachable.map((target) => target[by]))].sort().join();

/** What a finger can reach now. */
export function targets(): Target[] {
  const found = new Map<Node, Target>();
  for (const node of drawnNodes()) {
    const isList = canScroll(node);
    if (!isList && !node.hasListener(TouchType.TOUCH_END)) continue;
    const at = pointIn(node, 0.5);
    const owner = ownerAt(at);
    if (isList) {
      if (owner && (owner === node || node.isAncestorOf(owner))) found.set(node, targetOf(node, at, true));
      continue;
    }
    if (owner && !found.has(owner)) found.set(owner, targetOf(owner, at, false));
    // Cards may have a button in their middle.
    const side = pointIn(node, 0.1);
    if (node.getComponent(GameButton) && !found.has(node) && ownerAt(side) === node) {
      found.set(node, targetOf(node, side, false));
    }
  }
  return [...found.values()];
}

/** A point on a node's horizontal middle line: 0 is the left edge, 1 the right one. */
function pointIn(node: Node, share: number): Point {
  const { width, height, anchorX, anchorY } = node;
  return node.toWorld({ x: width * (share - anchorX), y: height * (0.5 - anchorY) });
}

const ownerAt = (at: Point) => (root?.holds(at) ? touches.ownerAt(at) : undefined);

function canScroll(node: Node): boolean {
  const { x = 0, y = 0 } = node.getComponent(ScrollView)?.getMaxScrollOffset() ?? {};
  return x + y > 0;
}

function targetOf(node: Node, at: Point, isList: boolean): Target {
  const button = node.getComponent(GameButton);
  const isButton = button !== undefined;
  // In the menu, the button of the open screen does nothing.
  const shrinks = button?.enabled === true && button.Scale !== 1 && !node.name.startsWith('menu');
  const text = textsIn(node).join(' ').replace(/\s+/g, ' ').slice(0, 30);
  const kind = `${node.parent?.name}/${node.name}`.replace(/\d+/g, '');
  const name = `${screenNow()} ${kind}`;
  // Windows change with each thing in them.
  const isWindow = isList || (!isButton && node.getComponentsInChildren(GameButton).length > 0);
  const look = isWindow ? '' : `${text.replace(/\d+/g, '')} ${picturesIn(node)}`;
  return { at, isButton, isList, shrinks, name, text, kind, key: `${name} ${look}` };
}

/** Paths of the pictures, which tell buttons without a text apart. */
const picturesIn = (node: Node): string =>
  node
    .getComponentsInChildren(GameSprite)
    .filter((sprite) => sprite.enabledInHierarchy)
    .map((sprite) => sprite.source)
    .join(' ');
