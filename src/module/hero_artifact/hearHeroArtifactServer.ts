import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { EntityType } from '#proxy/proto/CommonProto';
import type { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroArtifactProxy } from '#proxy/proxy/HeroArtifactProxy';
import { HeroArtifactEventType } from './HeroArtifactEventType';
import type { HeroArtifactModule } from './HeroArtifactModule';

/** Updates the store of toys by the server's messages. */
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
    AudioMgr.Ins.playSound(AudioConfig.UI_Leve_Up);
    entities.handleClientRewardAndCost(clientReward, clientCost, false);
    toys.updateToys(artifactList);
    const [before, ...others] = args as [HeroArtifact_GameDef_S2C?, ...unknown[]];
    // An answer after the timeout comes without the arguments of its request.
    if (before?.uuid) toys.dispatchEvent(HeroArtifactEventType.ToyUpStar, [before, ...others]);
  });
  proxy.listen('HeroArtifactTransformR', (_, [{ clientCost, artifactList }]) => {
    AudioMgr.Ins.playSound(AudioConfig.UI_Leve_Up);
    entities.handleClientRewardAndCost(undefined, clientCost, false);
    toys.updateToys(artifactList);
  });
  proxy.listen('GetHeroArtifactStarPointR', (_, [{ commonInfo }, args]) => {
    toys.heroArtifactStarPointCallback(commonInfo, args);
  });
}
