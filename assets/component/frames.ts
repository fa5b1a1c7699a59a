import type { SceneName } from '#assets/standin/scenes';
import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { CoverWindow } from '#engine/layout/CoverWindow';
import { type NodeSpec, use } from '#engine/prefab/build';
import { closeButton, helpButton, panel, picture, ribbon, screen, skin } from '../kit';
import { resourceBar } from './resourceBar';

const PANEL_SIZE: readonly [width: number, height: number] = [672, 1120];
/** Size of a panel with bookmarks at its side. */
const NARROW_PANEL_SIZE: readonly [width: number, height: number] = [624, 1120];

export interface FullPanelOptions {
  /** A round "?" at the upper left: `btn_help`. */
  help?: boolean;
  /** Bookmarks at the left edge. The panel is 48 narrower then, and its rows 576 wide. */
  side?: NodeSpec;
}

/** The large panel that opens over another screen: 672 by 1120, its content 608 wide. */
export function fullPanel(
  name: string,
  /** Left out where the content brings a title of its own. */
  title: string | undefined,
  children: NodeSpec['children'],
  { help, side }: FullPanelOptions = {},
): NodeSpec {
  const inside = help ? [...(children ?? []), helpButton()] : children;
  if (!side) return panel(name, { title, size: PANEL_SIZE, at: [0, -8] }, inside);
  // The root stays centred, as the opening animation scales it around its centre.
  const body = panel('body', { title, size: NARROW_PANEL_SIZE, at: [32, 0] }, inside);
  return { name, size: PANEL_SIZE, y: -8, parts: [use(BlockInputEvents)], children: [side, body] };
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
  /** Adds the close button, `btn_close`. */
  close?: boolean;
  help?: boolean;
  /** Distance from the window's lower edge to the panel; the default leaves room for the bottom menu. */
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
    size: [PANEL_SIZE[0], 1012],
    center: [0, undefined],
    top: 116,
    bottom,
    children: [...(children ?? []), ribbon(title), help && helpButton(), close && closeButton()],
  });
  const bar = resourceBar('resourceBar', { top: 22, right: 30 });
  return screen(name, [backdrop(scene)], [body, bar]);
}

/** Upward offsets of scenes in which the title would cover something. */
const sceneOffsets: Partial<Record<SceneName, number>> = { hall: 136 };

/** A scene without a panel: help left, close right, between them what the player owns, and the title below. */
export function sceneScreen(
  name: string,
  title: string,
  scene: SceneName,
  children: NodeSpec['children'],
  controls: readonly NodeSpec[] = [],
): NodeSpec {
  const frame = [
    ribbon(title, { top: 112 }),
    resourceBar('resourceBar', { top: 32, center: [0, undefined], size: [500, 50], justify: 'center' }),
    helpButton('btn_help', { top: 18, left: 20 }),
    closeButton('btn_close', { top: 16, right: 16 }),
  ];
  return screen(name, [backdrop(scene, sceneOffsets[scene]), ...(children ?? [])], [...controls, ...frame]);
}
