import { CommonEffectViewArgTyep } from '#component/effect/CommonEffectEntry';
import { CommonEffectUtils } from '#component/effect/CommonEffectUtils';
import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { MakeGashaponR_Gashapon_S2C } from '#proxy/proto/GashaponProto';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { EGashaEventType, GashaponModule } from './GashaponModule';
import { newcomersOf } from './newcomersOf';

const LIGHT = 'gacha/prefabs/drawLight';
/** One alone has been greeted already. */
const COMPANY = 2;

/** The light of a draw: it is made ready while the server is asked, and plays when the answer comes. */
@MVCRegister
export class DrawEffect extends BaseModule {
  static get Ins(): DrawEffect {
    return single(DrawEffect);
  }

  override onEnterGame(): void {
    const store = GashaponModule.Ins;
    this.hear(store, EGashaEventType.MainLoadEffect, () => {
      ResourceManager.sInstance.load(LIGHT, PrefabAsset, () =>
        store.dispatchEvent(EGashaEventType.MainLoadEffectDone),
      );
    });
    this.hear(store, EGashaEventType.GASHA_RESPONSE, (reply, _request, skips) => {
      if (skips) this.finish(reply);
      else this.play(reply);
    });
  }

  private play(reply: MakeGashaponR_Gashapon_S2C): void {
    const { entites } = EntityDataLoader.Ins.getRewardList(reply.rewardShow);
    const param = {
      color: Math.max(0, ...entites.map(({ color }) => color)),
      onEnd: () => this.finish(reply),
    };
    CommonEffectUtils.playEffect([{ type: CommonEffectViewArgTyep.prefab, source: LIGHT, param }]);
  }

  /** From now on those who have joined may be shown together, once the rewards have closed. */
  private finish(reply: MakeGashaponR_Gashapon_S2C): void {
    const { temData } = GashaponModule.Ins;
    if (temData?.s2c === reply) temData.effectPlayDone = newcomersOf(reply).length >= COMPANY;
  }
}
