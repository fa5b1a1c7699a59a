import { PopMgr } from '#framework/view/PopMgr';
import { fightMode } from '#module/battle/fightMode';
import { RankModule } from '#module/rank/RankModule';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { BaseModule } from '#runtime/BaseModule';
import { i18n } from '#runtime/i18n';
import { OpensWith } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import type { Neighbour_HeroChallenge_S2C as Neighbour } from '../../proxy/proto/HeroChallengeProto';
import { HeroChallengeProxy } from '../../proxy/proxy/HeroChallengeProxy';
import { type HeroChallengeEvents, HeroChallengeModuleEventType } from './HeroChallengeModuleEventType';
import { NeighboursView } from './views';

const mode = fightMode({
  feature: Feature.HeroChallenge,
  screen: NeighboursView,
  battles: { [BattleType.EBattleTypeHeroChallenge2]: { name: '邻里切磋' } },
  ask: (args) => HeroChallengeProxy.Ins.GetNeighboursRequest(args),
});

/** The neighbours whom the player may challenge, with the outcomes of the last fights. */
@OpensWith(Feature.HeroChallenge, HeroChallengeProxy)
export class HeroChallengeModule extends BaseModule<HeroChallengeEvents> {
  static get Ins(): HeroChallengeModule {
    return single(HeroChallengeModule);
  }

  neighbours: readonly Neighbour[] = [];

  override onLoad(): void {
    const proxy = HeroChallengeProxy.Ins;
    proxy.listen('GetNeighboursR', (_, [{ neighbours }]) => this.change(() => [...neighbours]));
    for (const name of ['ChallengeR', 'SendGiftR', 'NeighbourP'] as const) {
      proxy.listen(name, (_, [{ neighbour }]) => {
        if (neighbour) this.change((all) => all.map((each) => (isSame(each, neighbour) ? neighbour : each)));
      });
    }
  }

  override onExitGame(): void {
    this.neighbours = [];
  }

  challenge(playerId: number): void {
    mode.request((args) => HeroChallengeProxy.Ins.ChallengeRequest({ playerId }, args));
  }

  sendGift(playerId: number): void {
    mode.request(
      (args) => HeroChallengeProxy.Ins.SendGiftRequest({ playerId }, args),
      (failure) => failure || PopMgr.Ins.show(i18n('礼物已经在路上了')),
    );
  }

  private change(next: (all: readonly Neighbour[]) => readonly Neighbour[]): void {
    mode.afterFight(() => {
      this.neighbours = next(this.neighbours);
      RankModule.Ins.clearLocalRankList(RankingType.RankingTypeHeroChallenge);
      this.dispatchEvent(HeroChallengeModuleEventType.NeighboursUpdate);
    });
  }
}

const isSame = (a: Neighbour, b: Neighbour) => a.baseInfo?.playerId === b.baseInfo?.playerId;
