import { hostPage } from '#core/agent/HostAgent';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { openMessages } from '#core/stage/openStage';
import { buildNode, type NodeSpec } from '#engine/prefab/build';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { GameLanguage } from '#module/login/GameLanguage';
import { TableFiles } from '#module/login/TableFiles';

const scenes: Readonly<Record<string, () => Promise<{ default: NodeSpec }>>> = {
  BattleAIDebug: () => import('#assets/gm/scenes/battleAIDebug'),
  BattleDebug: () => import('#assets/gm/scenes/battleDebug'),
};

/** Fulfilled when a file is read; one that can't be had is an error. */
const read = (load: (done: (isLoaded: boolean) => void) => void) =>
  new Promise<void>((go, fail) => {
    load((isLoaded) => (isLoaded ? go() : fail(new Error('A table file is missing'))));
  });

/** A scene of its own in place of the game, with the game's tables and no login. */
export async function openScene(name: string): Promise<void> {
  const scene = scenes[name];
  if (!scene) throw new Error(`No such scene: ${name}. There are ${Object.keys(scenes).join(', ')}`);
  // The way in is reported for each player, and here is none.
  SDKMgr.Ins.nodeRecord = () => {};
  const tables = new TableFiles();
  const language = new GameLanguage();
  await read((done) => tables.loadPreload(done));
  if (language.choose()) await read((done) => language.load(done));
  await read((done) => tables.loadMain(() => {}, done));
  openMessages();
  UIMgr.Ins.getLayer(UILayerType.FullScreen)?.addChild(buildNode((await scene()).default));
  hostPage.pageSign?.gone();
}
