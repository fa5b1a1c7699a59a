import { StandIns } from '#assets/standin/StandIns';
import { assets } from '#engine/assets/AssetManager';
import { Downloader } from '#engine/assets/Downloader';
import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { EngineEvent, engine } from '#engine/Engine';
import { buildNode } from '#engine/prefab/build';
import { Component } from '#engine/scene/Component';
import { Node } from '#engine/scene/Node';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { PopMgr } from '#framework/view/PopMgr';
import { PopMsgView } from '#framework/view/pop/PopMsgView';
import { TooltipView } from '#framework/view/pop/TooltipView';
import { TooltipMgr } from '#framework/view/TooltipMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { clock } from '#runtime/Clock';
import { TimeMgr } from '#runtime/TimeMgr';
import { UpdateMgr } from '#runtime/UpdateMgr';
import { releases } from './releases';

/** Folder of the site's pictures, sounds and data. */
const ASSET_FOLDER = 'assets';
const FILE_LIST_RETRIES = 4;
/** Seconds that unused art stays loaded. */
const UNUSED_LIFETIME = 60;
/** Seconds between two checks for unused art. */
const CHECK_INTERVAL = 5;
/** Maximum seconds that the first screen waits for its pictures. */
const PICTURES_TIMEOUT = 2;
/** One picture from each texture atlas that panels need. Once these are loaded, a panel opens with all its pictures. */
const FIRST_PICTURES = ['kit/panel', 'kit/btn_gold', 'kit/btn_blue_small', 'kit/cell_4'];

/** Hands each frame to the timers and frame handlers. */
export class FrameLoop extends Component {
  override update(dt: number): void {
    TimeMgr.Ins.onUpdate(dt);
    UpdateMgr.Ins.onUpdate(dt);
  }

  override lateUpdate(dt: number): void {
    UpdateMgr.Ins.onLateUpdate(dt);
  }
}

/** Opens the engine on a page and makes it ready for screens; returns the node that carries them. */
export async function openStage(parent: HTMLElement): Promise<Node> {
  releases.watch();
  const standIns = new StandIns(ASSET_FOLDER);
  // The pictures load while the engine starts, which takes a while.
  const pictures = Promise.allSettled(FIRST_PICTURES.map((name) => standIns.picture(name)));
  const [files] = await Promise.all([
    new Downloader().loadList(`${ASSET_FOLDER}/files.json`, FILE_LIST_RETRIES),
    engine.start(parent),
  ]);
  assets.start({
    base: ASSET_FOLDER,
    manifests: files as Record<string, Record<string, string>>,
    standIns,
    drawn: ['kit', 'icon', 'thing', 'figure', 'scene'],
    prefabs: import.meta.glob('/assets/*/prefabs/**/*.ts'),
    buildPrefab: buildNode,
  });
  ResourceManager.sInstance.init(UNUSED_LIFETIME, CHECK_INTERVAL);
  // On a slow connection the first screen doesn't wait until all pictures are loaded.
  await Promise.race([pictures, new Promise<void>((done) => clock.after(PICTURES_TIMEOUT, done))]);
  engine.root.addComponent(FrameLoop);
  const root = new Node('ViewRoot');
  engine.root.addChild(root);
  const stretch = () => {
    root.setSize(engine.root.width, engine.root.height);
    root.setPosition(root.width / 2, root.height / 2);
  };
  engine.addListener(EngineEvent.Resize, stretch);
  stretch();
  UIMgr.Ins.init(root, ResPathUtils.ViewPrefabPath, engine.screen.design.width, root.height, UNUSED_LIFETIME);
  return root;
}

/** Makes toasts and tooltips available. */
export function openMessages(): void {
  PopMgr.Ins.init(PopMsgView, UIMgr.Ins);
  TooltipMgr.Ins.init(TooltipView, UIMgr.Ins);
  // Loaded ahead, as a message may have to tell that nothing can be loaded.
  ResourceManager.sInstance.load(new PopMsgView().skinName, PrefabAsset, () => {});
}
