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

const LIGHT_PREFAB = 'gacha/prefabs/drawLight';
/** Minimum number of new heroes for the result screen. The reward screen is enough for one. */
const MIN_NEWCOMERS = 2;

/** Light effect of a draw. It is loaded while the request is under way, and plays when the reply comes. */
@MVCRegister
export class DrawEffect extends BaseModule {
  static get Ins(): DrawEffect {
    return single(DrawEffect);
  }

  override onEnterGame(): void {
    const store = GashaponModule.Ins;
    this.hear(store, EGashaEventType.MainLoadEffect, () => {
      ResourceManager.sInstance.load(LIGHT_PREFAB, PrefabAsset, () =>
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
    CommonEffectUtils.playEffect([{ type: CommonEffectViewArgTyep.prefab, source: LIGHT_PREFAB, param }]);
  }

  /** Allows the result screen with the new heroes, which opens once the reward screen has closed. */
  private finish(reply: MakeGashaponR_Gashapon_S2C): void {
    const { temData } = GashaponModule.Ins;
    if (temData?.s2c === reply) temData.effectPlayDone = newcomersOf(reply).length >= MIN_NEWCOMERS;
  }
}
