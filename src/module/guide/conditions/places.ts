import type { Point } from '#engine/math/geometry';
import { Node } from '#engine/scene/Node';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { GuideTouchAreaRect } from '../vos/GuideTouchArea';

/** Converts a world position to the tutorial's coordinates, which are shifted by the size of the window. */
export function toGuide({ x, y }: Readonly<Point>): Point {
  const { x: width, y: height } = UIMgr.Ins.canvasSize;
  return { x: x - width, y: y - height };
}

/** A part of an open screen, or a child of a node. */
export function elementOf(owner: unknown, name: string): Node | undefined {
  if (owner instanceof Node) return owner.children.find((child) => child.name === name);
  return UIMgr.Ins.getView(String(owner))?.getElm(name);
}

export function childAt(node: unknown, index: number): Node | undefined {
  if (!(node instanceof Node) || node.childrenCount <= index) return undefined;
  const list = node.getComponent(ScrollerListComponent) ?? node.getComponent(ListView);
  return list ? list.getItemByIndex(index) : node.children[index];
}

export function positionOf(node: Node | undefined): Point {
  return node?.parent ? toGuide(node.parent.toWorld(node.position)) : { x: 0, y: 0 };
}

/** Area of a node on the screen; undefined if the node is missing or hidden. */
export function areaOf(node: unknown): GuideTouchAreaRect | undefined {
  if (!(node instanceof Node) || !node.parent || !node.activeInHierarchy) return undefined;
  const { width, height, anchorX, anchorY } = node;
  const low = node.toWorld({ x: -width * anchorX, y: -height * anchorY });
  const high = node.toWorld({ x: width * (1 - anchorX), y: height * (1 - anchorY) });
  const centre = toGuide({ x: (low.x + high.x) / 2, y: (low.y + high.y) / 2 });
  const area = new GuideTouchAreaRect(centre, Math.abs(high.x - low.x), Math.abs(high.y - low.y));
  area.node = node;
  return area;
}

export function wholeScreen(): GuideTouchAreaRect {
  const { x: width, y: height } = UIMgr.Ins.canvasSize;
  return new GuideTouchAreaRect({ x: -width / 2, y: -height / 2 }, width, height);
}
