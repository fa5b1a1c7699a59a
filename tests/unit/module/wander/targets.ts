import { TouchType } from '#engine/input/EventTouch';
import type { Point } from '#engine/math/geometry';
import type { Node } from '#engine/scene/Node';
import { TextComponent } from '#engine/text/TextComponent';
import { ScrollView } from '#engine/ui/ScrollView';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { UIMgr } from '#framework/view/UIMgr';
import { root, touches } from '../common/view/stage';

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

/** Name of the screen in front. */
function screenNow(): string {
  const { front, mainScreen } = UIMgr.Ins.place;
  return front?.name ?? mainScreen ?? '';
}

/** The screen with what can be tapped there: its pages and open menus are places of their own. */
export const placeOf = (reachable: readonly Target[], by: 'kind' | 'key' = 'key') =>
  [screenNow(), ...new Set(reachable.map((target) => target[by]))].sort().join();

/** What a finger can reach now. */
export function targets(): Target[] {
  const found = new Map<Node, Target>();
  const visit = (node: Node) => {
    if (!node.active || !node.drawn) return;
    const isList = canScroll(node);
    if (isList || node.hasListener(TouchType.TOUCH_END)) {
      const at = pointIn(node, 0.5);
      const owner = ownerAt(at);
      if (owner && isList && (owner === node || node.isAncestorOf(owner))) {
        found.set(node, targetOf(node, at, true));
      } else if (owner && !isList && !found.has(owner)) found.set(owner, targetOf(owner, at, false));
      // Cards may have a button in their middle.
      const side = pointIn(node, 0.1);
      if (node.getComponent(GameButton) && !found.has(node) && ownerAt(side) === node) {
        found.set(node, targetOf(node, side, false));
      }
    }
    for (const child of node.children) visit(child);
  };
  if (root) visit(root);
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
  const isButton = isList || button !== undefined;
  // In the menu, the button of the open screen does nothing.
  const shrinks = button?.enabled === true && button.Scale !== 1 && !node.name.startsWith('menu');
  const text = textIn(node);
  const kind = `${node.parent?.name}/${node.name}`.replace(/\d+/g, '');
  const name = `${screenNow()} ${kind}`;
  // Windows change with each thing in them.
  const isWindow = isList || (!isButton && node.getComponentsInChildren(GameButton).length > 0);
  const look = isWindow ? '' : `${text.replace(/\d+/g, '')} ${picturesIn(node)}`;
  return { at, isButton, isList, shrinks, name, text, kind, key: `${name} ${look}` };
}

export function textsShown(): string[] {
  const texts = root?.getComponentsInChildren(TextComponent) ?? [];
  return texts.filter((text) => text.enabledInHierarchy).map((text) => text.string);
}

/** Changes with each node that appears or disappears, and with each text. */
export function pictureOf(): string {
  const parts: string[] = [];
  const visit = (node: Node) => {
    if (!node.active || !node.drawn) return;
    parts.push(node.name);
    for (const child of node.children) visit(child);
  };
  if (root) visit(root);
  return parts.concat(textsShown()).join();
}

/** The beginning of what a node says. */
const textIn = (node: Node): string =>
  node
    .getComponentsInChildren(TextComponent)
    .filter((text) => text.enabledInHierarchy)
    .map((text) => text.string)
    .join(' ')
    .replace(/\s+/g, ' ')
    .slice(0, 30);

/** Paths of the pictures, which tell buttons without a text apart. */
const picturesIn = (node: Node): string =>
  node
    .getComponentsInChildren(GameSprite)
    .filter((sprite) => sprite.enabledInHierarchy)
    .map((sprite) => sprite.source)
    .join(' ');
