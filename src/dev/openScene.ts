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

/** Waits until a loader has read its file. Fails if the file is missing. */
const read = (load: (done: (isLoaded: boolean) => void) => void) =>
  new Promise<void>((go, fail) => {
    load((isLoaded) => (isLoaded ? go() : fail(new Error('A table file is missing'))));
  });

/** Opens a test scene in place of the game, with the game's tables but without a login. */
export async function openScene(name: string): Promise<void> {
  const scene = scenes[name];
  if (!scene) throw new Error(`No such scene: ${name}. There are ${Object.keys(scenes).join(', ')}`);
  // Reports of milestones need a player, whom a test scene doesn't have.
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
