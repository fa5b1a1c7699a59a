import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type NodeSpec, use, withParts } from '#engine/prefab/build';
import { StepsAside } from '#framework/view/widget/StepsAside';
import { closeButton } from './button';
import { paper, type } from './look';
import { skin } from './picture';
import { centred, fill, type Place } from './place';
import { text } from './text';

export interface PanelOptions {
  title?: string;
  size: readonly [width: number, height: number];
  /** Offset from the middle of the screen. */
  at?: readonly [x: number, y: number];
  /** Adds the close button; off for panels with buttons of their own that close them. */
  close?: boolean;
}

/** The teal ribbon over a panel's upper edge. Its label has the node name `name`. */
export function ribbon(words: string, place: Place = { top: -28 }, name = 'title'): NodeSpec {
  const size = place.size ?? [380, 84];
  return skin('titleBar', 'ribbon', {
    ...centred(place),
    size,
    children: [
      text(name, words, {
        size: [size[0] - 70, size[1] - 26],
        y: 4,
        fontSize: type.title,
        color: paper,
        shadow: true,
      }),
    ],
  });
}

/** A cream panel in the middle of the screen, with its title and its close button. */
export function panel(name: string, options: PanelOptions, children: NodeSpec['children'] = []): NodeSpec {
  const { title, size, at: [x, y] = [0, 0], close = true } = options;
  return {
    name,
    size,
    x,
    y,
    parts: [use(BlockInputEvents)],
    children: [
      skin('panelBg', 'panel', fill()),
      ...children,
      title !== undefined && ribbon(title),
      close && closeButton(),
    ],
  };
}

/**
 * A full screen: as wide as the design and as high as the window. Its `scene` stays while a victory or another moment
 * shows above it; the `controls` in front of the scene fade.
 */
export function screen(
  name: string,
  scene: NodeSpec['children'] = [],
  controls: readonly NodeSpec[] = [],
): NodeSpec {
  const children = [...scene, ...controls.map(stepsAside)];
  return { name, size: [720, 1280], widget: { top: 0, bottom: 0, horizontalCenter: 0 }, children };
}

/** Like `screen`, but covers the whole window, also what is beyond the design's width. */
export function cover(name: string, scene?: NodeSpec['children'], controls?: readonly NodeSpec[]): NodeSpec {
  return { ...screen(name, scene, controls), widget: { top: 0, bottom: 0, left: 0, right: 0 } };
}

/** Fades this part of a screen while a victory or another moment shows above it. Panels over a dark mask always do. */
export const stepsAside = (part: NodeSpec): NodeSpec => withParts(part, use(StepsAside));

/** A lighter card inside a panel. */
export function card(
  name: string,
  place: Place & Pick<NodeSpec, 'parts'>,
  children: NodeSpec['children'] = [],
): NodeSpec {
  return skin(name, 'card', { ...place, children });
}
