import type { SceneName } from '#assets/standin/scenes';
import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { CoverWindow } from '#engine/layout/CoverWindow';
import { type NodeSpec, use } from '#engine/prefab/build';
import { closeButton, helpButton, panel, picture, ribbon, screen, skin, stepsAside } from '../kit';
import { resourceBar } from './resourceBar';

const PANEL: readonly [width: number, height: number] = [672, 1120];
/** Beside bookmarks. */
const NARROW: readonly [width: number, height: number] = [624, 1120];

export interface FullPanelOptions {
  /** A round "?" at the upper left: `btn_help`. */
  help?: boolean;
  /** Bookmarks at the left edge. The panel is 48 narrower then, and its rows 576 wide. */
  side?: NodeSpec;
}

/** The large panel that opens over something: 672 by 1120, what stands in it 608 wide. */
export function fullPanel(
  name: string,
  /** Without one, whatever stands in it brings its own. */
  title: string | undefined,
  children: NodeSpec['children'],
  { help, side }: FullPanelOptions = {},
): NodeSpec {
  const inside = help ? [...(children ?? []), helpButton()] : children;
  if (!side) return panel(name, { title, size: PANEL, at: [0, -8] }, inside);
  // The root stays in the middle, so that the panel opens from there.
  const body = panel('body', { title, size: NARROW, at: [32, 0] }, inside);
  return { name, size: PANEL, y: -8, parts: [use(BlockInputEvents)], children: [side, body] };
}

/** A scene that covers any window, around the middle of its parent. */
export function backdrop(
  scene: SceneName,
  y = 0,
  [width, height]: readonly [number, number] = [1280, 1600],
): NodeSpec {
  return picture('backdrop', `scene/${scene}`, {
    size: [width, height],
    parts: [use(CoverWindow, { width, height, y }), use(BlockInputEvents)],
  });
}

export interface PageOptions {
  scene?: SceneName;
  /** For pages that are left by a button: `btn_close`. */
  close?: boolean;
  help?: boolean;
  /** Free below the panel: by default for the menu. */
  bottom?: number;
}

/** A screen of the bottom menu: what the player owns (`resourceBar`), and a panel that grows with the window. */
export function page(
  name: string,
  title: string,
  { scene = 'meadow', close = false, help, bottom = 152 }: PageOptions,
  children: NodeSpec['children'],
): NodeSpec {
  const body = skin('pagePanel', 'panel', {
    size: [PANEL[0], 1012],
    center: [0, undefined],
    top: 116,
    bottom,
    children: [...(children ?? []), ribbon(title), help && helpButton(), close && closeButton()],
  });
  const bar = resourceBar('resourceBar', { top: 22, right: 30 });
  return screen(name, [backdrop(scene), stepsAside(body), stepsAside(bar)]);
}

/** How much higher a scene hangs below a title, so that its windows stand clear of it. */
const raised: Partial<Record<SceneName, number>> = { hall: 136 };

/** A place without a panel: help left, close right, between them what the player owns, and the title below. */
export function sceneScreen(
  name: string,
  title: string,
  scene: SceneName,
  children: NodeSpec['children'],
): NodeSpec {
  const frame = [
    ribbon(title, { top: 112 }),
    resourceBar('resourceBar', { top: 32, center: [0, undefined], size: [500, 50], justify: 'center' }),
    helpButton('btn_help', { top: 18, left: 20 }),
    closeButton('btn_close', { top: 16, right: 16 }),
  ];
  return screen(name, [backdrop(scene, raised[scene]), ...(children ?? []), ...frame.map(stepsAside)]);
}
