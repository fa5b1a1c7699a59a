import { engine } from '#engine/Engine';
import { TouchType } from '#engine/input/EventTouch';
import type { Point } from '#engine/math/geometry';
import { frame } from '#engine/scene/frame';
import type { Node } from '#engine/scene/Node';
import { TextComponent } from '#engine/text/TextComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { clock } from '#runtime/Clock';

/** A node as a browser test sees it: where it stands on the page, in CSS pixels, and what it shows. */
export interface SeenNode {
  x: number;
  y: number;
  width: number;
  height: number;
  shown: boolean;
  text: string;
}

/** Provides `window.game` in automated browsers. Tests find nodes through it, and turn the clock. */
export function offerTestHandle(extra: object = {}): void {
  if (!navigator.webdriver) return;
  const look = (node: Node): SeenNode => {
    const { width, height } = engine.screen.canvasSize;
    const box = engine.renderer?.canvas.getBoundingClientRect?.() ?? new DOMRect();
    const ratio = box.width / width;
    const a = node.toWorld({ x: -node.width * node.anchorX, y: -node.height * node.anchorY });
    const b = node.toWorld({ x: node.width * (1 - node.anchorX), y: node.height * (1 - node.anchorY) });
    const label = node.components.find((component) => 'string' in component) as
      | { string?: string }
      | undefined;
    return {
      x: box.left + Math.min(a.x, b.x) * ratio,
      y: box.top + (height - Math.max(a.y, b.y)) * ratio,
      width: Math.abs(b.x - a.x) * ratio,
      height: Math.abs(b.y - a.y) * ratio,
      shown: node.activeInHierarchy,
      text: label?.string ?? '',
    };
  };
  /**
   * Finds a node by a path of names, such as "taskPanel/btn_close". "taskPanel/taskItem[2]/btn_go" is in the list's
   * second row, and `taskPanel/"确定"` is the node with that text.
   */
  const find = (path: string): Node | undefined =>
    path.split('/').reduce<Node | undefined>((node, step) => {
      const [, words] = /^"(.*)"$/.exec(step) ?? [];
      if (words) return node && findText(node, words);
      const [, name, place] = /^(.*?)(?:\[(\d+)\])?$/.exec(step) ?? [];
      return place ? node && nth(node, name, Number(place)) : node?.find(name);
    }, engine.root);
  /** The topmost visible node with this text. */
  const findText = (root: Node, words: string): Node | undefined => {
    if (!root.active || root.opacity === 0) return undefined;
    for (let i = root.children.length - 1; i >= 0; i--) {
      const found = findText(root.children[i], words);
      if (found) return found;
    }
    return root.getComponent(TextComponent) && look(root).text === words ? root : undefined;
  };
  /** One of the visible nodes with this name, counted from top to bottom and left to right, from 1. */
  const nth = (root: Node, name: string, place: number): Node | undefined => {
    const found: { node: Node; seen: SeenNode }[] = [];
    const walk = (node: Node) => {
      if (!node.active) return;
      if (node.name === name) found.push({ node, seen: look(node) });
      else for (const child of node.children) walk(child);
    };
    walk(root);
    found.sort(({ seen: a }, { seen: b }) => Math.round(a.y - b.y) || a.x - b.x);
    return found[place - 1]?.node;
  };
  /** Path of the node that the next touch is meant for, and whether the latest touch reached it. */
  let target = '';
  let isHit = true;
  const reaches = (node: Node | undefined, at: Point) => {
    const owner = engine.touches.ownerAt(at);
    if (!node?.activeInHierarchy || !owner) return false;
    return !isAbove(owner, node) || owner.touchRule?.(at) === false;
  };
  engine.touches.watchAll(({ type, location }) => {
    // Finds the node anew, as its screen may have closed or been drawn again since `aim`.
    if (type === TouchType.TOUCH_START) isHit = reaches(find(target), location);
  });
  const game = {
    engine,
    clock,
    UIMgr,
    find,
    look,
    see: (path: string) => {
      const node = find(path);
      return node && look(node);
    },
    /** Whether a node can be touched, so that nothing covers its centre. */
    canTouch: (path: string) => {
      const node = find(path);
      if (!node || UIMgr.Ins.isClosing) return false;
      const { width, height, anchorX, anchorY } = node;
      return reaches(node, node.toWorld({ x: width * (0.5 - anchorX), y: height * (0.5 - anchorY) }));
    },
    /** Chooses the node for the next touch. Returns whether it can be touched. */
    aim: (path: string) => {
      target = path;
      return game.canTouch(path);
    },
    /** Whether the latest touch reached the node that `aim` has chosen. */
    hasHit: () => isHit,
    /** Drawing can be turned off to save time. Frames are still counted, so that tests notice when all motion ends. */
    setDrawing: (isOn: boolean) => {
      frame.dirty = true;
      if (isOn) {
        Reflect.deleteProperty(engine, 'draw');
        Reflect.deleteProperty(engine, 'upload');
      } else {
        engine.draw = () => {
          if (frame.dirty) engine.draws++;
          frame.dirty = false;
        };
        engine.upload = () => {};
      }
    },
    /** Every text that shows, with its box and the box of its parent. */
    texts: () => {
      const found: (SeenNode & { name: string; parent: SeenNode })[] = [];
      const walk = (node: Node) => {
        if (!node.active || node.opacity === 0) return;
        const seen = look(node);
        // Buttons are skipped, as they repeat the text of their label.
        const isText = node.getComponent(TextComponent);
        if (isText && seen.text && node.parent)
          found.push({ ...seen, name: node.name, parent: look(node.parent) });
        for (const child of node.children) walk(child);
      };
      walk(engine.root);
      return found;
    },
    ...extra,
  };
  Object.assign(globalThis, { game });
}

/** Whether a node is drawn over another one. Its own parts don't cover it. */
function isAbove(upper: Node, lower: Node): boolean {
  const pathTo = (node: Node | undefined): Node[] => (node ? [...pathTo(node.parent), node] : []);
  const [ups, lows] = [pathTo(upper), pathTo(lower)];
  const fork = ups.findIndex((node, i) => node !== lows[i]);
  const [up, low] = [ups[fork], lows[fork]];
  if (!up || !low) return false;
  const siblings = up.parent?.children ?? [];
  return (
    up.zIndex - low.zIndex > 0 || (up.zIndex === low.zIndex && siblings.indexOf(up) > siblings.indexOf(low))
  );
}

/** Adds what is loaded later, such as the game's own code. */
export function addToTestHandle(extra: object): void {
  const { game } = globalThis as { game?: object };
  if (game) Object.assign(game, extra);
}
