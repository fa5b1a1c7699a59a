import type { Node } from '#engine/scene/Node';
import { TextComponent } from '#engine/text/TextComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { root } from '../common/view/stage';

/** Name of the screen in front. */
export function screenNow(): string {
  const { front, mainScreen } = UIMgr.Ins.place;
  return front?.name ?? mainScreen ?? '';
}

/** All nodes that are drawn, each before its children. */
export function drawnNodes(): Node[] {
  const found: Node[] = [];
  const visit = (node: Node) => {
    if (!node.active || !node.drawn) return;
    found.push(node);
    for (const child of node.children) visit(child);
  };
  if (root) visit(root);
  return found;
}

/** The texts that a node and its descendants show. */
export function textsIn(node = root): string[] {
  const texts = node?.getComponentsInChildren(TextComponent) ?? [];
  return texts.filter((text) => text.enabledInHierarchy).map((text) => text.string);
}

/** Names of all drawn nodes, and all texts. Differs after each visible change except motion and new pictures. */
export const contentNow = () => [...drawnNodes().map(({ name }) => name), ...textsIn()].join();
