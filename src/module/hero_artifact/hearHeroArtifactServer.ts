import { AudioMgr } from '#extension/audio/AudioMgr';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { EntityType } from '#proxy/proto/CommonProto';
import type { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroArtifactProxy } from '#proxy/proxy/HeroArtifactProxy';
import { HeroArtifactEventType } from './HeroArtifactEventType';
import type { HeroArtifactModule } from './HeroArtifactModule';

const GROWN = 'UI_Leve_Up';

/** Brings what the server tells of toys to their store. Callbacks follow by themselves. */
export function hearHeroArtifactServer(toys: HeroArtifactModule): void {
  const proxy = HeroArtifactProxy.Ins;
  const entities = EntityDataParser.Ins;

  proxy.listen('GetHeroArtifactInfoR', (_, [{ artifactList, historyList, commonInfo }]) => {
    entities.settle(EntityType.EEntityTypeHeroArtifact);
    toys.setToys(artifactList, historyList);
    toys.setCommonInfo(commonInfo);
  });
  for (const name of ['HeroArtifactPutOnR', 'HeroArtifactPutDownR'] as const) {
    proxy.listen(name, (_, [{ artifactList }]) => toys.updateToys(artifactList));
  }
  proxy.listen('HeroArtifactUpStarR', (_, [{ clientReward, clientCost, artifactList }, args]) => {
    AudioMgr.Ins.playSound(GROWN);
    entities.handleClientRewardAndCost(clientReward, clientCost, false);
    toys.updateToys(artifactList);
    const [before, ...others] = args as [HeroArtifact_GameDef_S2C?, ...unknown[]];
    // A late answer has lost what it was asked for.
    if (!before?.uuid) return;
    toys.dispatchEvent(HeroArtifactEventType.ToyUpStar, [before, ...others]);
    BagModule.Ins.dispatchEvent(BagModuleEventType.PiecesUpdate, toys.getToyUpStarReallyInfo(before)?.uuid);
  });
  proxy.listen('HeroArtifactTransformR', (_, [{ clientCost, artifactList }]) => {
    AudioMgr.Ins.playSound(GROWN);
    entities.handleClientRewardAndCost(undefined, clientCost, false);
    toys.updateToys(artifactList);
  });
  proxy.listen('GetHeroArtifactStarPointR', (_, [{ commonInfo }, args]) => {
    toys.heroArtifactStarPointCallback(commonInfo, args);
  });
}
