import { GuideCommentsType } from '#core/sdk/SDKMgrEvents';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { HeroProxy } from '#proxy/proxy/HeroProxy';
import { ReplacementProxy } from '#proxy/proxy/ReplacementProxy';
import type { HeroModule } from './HeroModule';
import { EHeroEventType } from './HeroModuleEventType';

/** Updates the hero store by the server's messages. */
export function hearHeroServer(heroes: HeroModule): void {
  const proxy = HeroProxy.Ins;
  const apply: EntityDataParser['handleClientRewardAndCost'] = (...args) =>
    EntityDataParser.Ins.handleClientRewardAndCost(...args);

  proxy.listen('GetHeroInfoR', (_, [reply]) => heroes.onGetHeroInfoRequestR(reply));
  for (const name of [
    'GetHeroPutOnInfoR',
    'HeroInfoP',
    'HeroPutOnInfoP',
    'HeroPutOnR',
    'HeroChangeFormationR',
    'GetHeroLastestInfoR',
  ] as const) {
    proxy.listen(name, (_, [{ heroList }]) => heroes.addHeroList(heroList));
  }
  proxy.listen('SingleHeroInfoP', (_, [{ hero }]) => heroes.addHero(hero));
  proxy.listen('HeroHistoryListP', (_, [{ historyList }]) => heroes.updateHistoryHeroInfo(historyList));
  proxy.listen('GetHeroCommonInfoR', (_, [reply, args]) => heroes.onGetHeroCommonInfoR(reply, args));

  proxy.listen('HeroUpGradeR', (_, [{ err, hero, clientCost }]) => {
    if (err) return;
    AudioMgr.Ins.playSound(AudioConfig.UI_Leve_Up);
    apply(undefined, clientCost, false);
    heroes.addHero(hero);
  });
  proxy.listen('HeroUpStarR', (_, [{ hero, clientReward, clientCost }]) => {
    AudioMgr.Ins.playSound(AudioConfig.UI_Leve_Up);
    apply(clientReward, clientCost, false);
    heroes.addHero(hero);
    heroes.guideComments(hero, GuideCommentsType.PetStarLevelOfRedQuality);
  });
  proxy.listen('HeroUpSectionR', (_, [{ hero, clientCost }]) => {
    AudioMgr.Ins.playSound(AudioConfig.UI_Leve_Up);
    apply(undefined, clientCost, false);
    heroes.addHero(hero);
    heroes.guideComments(hero, GuideCommentsType.PetSectionLevel);
  });
  proxy.listen('AwakeHeroR', (_, [{ hero, clientCost }]) => {
    apply(undefined, clientCost);
    // Dispatched before the update, as listeners need the hero's old record.
    heroes.dispatchEvent(EHeroEventType.HeroAwawkSuccess);
    heroes.addHero(hero);
  });
  proxy.listen('HeroPutDownR', (_, [{ clientReward, heroList }]) => {
    apply(clientReward);
    heroes.addHeroList(heroList);
  });
  proxy.listen('HeroRollbackR', (_, [{ hero, clientReward, clientCost }]) => {
    apply(clientReward, clientCost);
    heroes.addHero(hero);
  });

  proxy.listen('GetHeroStarHandBookPointR', (_, [{ commonInfo }, args]) => {
    if (commonInfo) heroes.updateCommonInfo(commonInfo, args);
  });
  proxy.listen('GetHeroStarHandBookRewardR', (_, [{ clientReward }]) => {
    apply(clientReward);
    heroes.heroStarHandBookReward();
  });

  ReplacementProxy.Ins.listen('HeroRecycleR', (_, [{ clientReward, clientCost }]) => {
    apply(clientReward, clientCost);
  });
}
