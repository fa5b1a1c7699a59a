import '#module/features';
import { Texture } from 'pixi.js';
import { vi } from 'vitest';
import { PropertyColorLO } from '#config/table/items';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { assets } from '#engine/assets/AssetManager';
import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import type { Point } from '#engine/math/geometry';
import { buildNode } from '#engine/prefab/build';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { RichText } from '#engine/text/RichText';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { ViewRef } from '#framework/view/viewRef';
import { clock } from '#runtime/Clock';
import type { Dictionary } from '#runtime/Dictionary';
import type { List } from '#runtime/List';
import { TimeMgr } from '#runtime/TimeMgr';
import { UpdateMgr } from '#runtime/UpdateMgr';
import { sampleSkeleton } from '#tests/unit/engine/skeleton/sampleSkeleton';

export let root: Node | undefined;
/** Fingers on the whole stage. */
export const touches = new TouchDispatcher(() => root);

/**
 * A stage for real screens from their real prefabs, whose time only `clock.advance` moves. `files`: addresses of further
 * files, by their paths.
 */
export function openStage(files: Record<string, string> = {}): void {
  vi.spyOn(AudioMgr.Ins, 'playSound').mockImplementation(() => {});
  vi.spyOn(AudioMgr.Ins, 'vibrateShort').mockImplementation(() => {});
  vi.spyOn(console, 'log').mockImplementation(() => {});
  if (root) return;
  clock.takeOver();
  UserCacheMgr.Ins.login('7');
  // Most screens show diamonds or gold.
  if (!PropertyColorLO.store.length)
    fillTable(
      PropertyColorLO,
      [1, 2].map((code) => ({ type: 1, code, name: '', icon: '' })),
    );
  assets.start({
    manifests: { resources: files },
    prefabs: import.meta.glob('/assets/*/prefabs/**/*.ts'),
    buildPrefab: buildNode,
    standIns: {
      picture: async () => Texture.WHITE,
      skeleton: async () => sampleSkeleton(),
      sound: async () => undefined,
    },
  });
  clock.onFrame((dt) => {
    TimeMgr.Ins.onUpdate(dt);
    UpdateMgr.Ins.onUpdate(dt);
    runFrame(dt);
    UpdateMgr.Ins.onLateUpdate(dt);
  });
  root = new Node('stage');
  root.setSize(720, 1280);
  root.becomeRoot();
  UIMgr.Ins.init(root, '', 720, 1280);
}

/** Opens a screen, and waits until it has loaded or has closed itself. */
export async function show<D>(ref: ViewRef<D>, data?: D, layer = UILayerType.View): Promise<void> {
  UIMgr.Ins.open(ref as ViewRef<unknown>, layer, data);
  await vi.waitFor(async () => {
    await clock.advance(0);
    if (UIMgr.Ins.isOpen(ref) && !UIMgr.Ins.getView(ref)?.isInit)
      throw new Error(`${ref.name} has not loaded`);
  });
}

/** Finds a node by its name, at any depth. */
export function find(name: string): Node {
  const node = root?.find(name);
  if (!node) throw new Error(`There is no node "${name}" on the stage`);
  return node;
}

export function textOf(name: string): string {
  const node = find(name);
  return (node.getComponent(Label) ?? node.getComponent(RichText))?.string ?? '';
}

/** Taps a button, or any other node that listens to touches. */
export function tap(name: string): void {
  const node = find(name);
  const button = node.getComponent(GameButton);
  if (button) button.dispatchEvent(BtnEventType.OnTouchTap, {} as EventTouch);
  else node.emit(TouchType.TOUCH_END, { target: node, currentTarget: node });
}

/** Taps a place with a finger, which reaches only what lies in front there. `time`: that of the tap, in seconds. */
export function tapAt(place: Point, time?: number): void {
  touches.begin(1, place, time);
  touches.end(1, place, time);
}

type Store = Dictionary<number, never> | List<never>;

/** Puts rows into a table, each with the columns that the test needs. */
export function fillTable(table: { readonly store: object }, rows: readonly object[]): void {
  const store = table.store as Store;
  for (const row of rows as never[]) {
    if ('getKeys' in store) store.add(Object.values<number>(row)[0]!, row);
    else (store as List<never>).add(row);
  }
}
