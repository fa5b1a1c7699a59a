import { BaseModule } from '#framework/runtime/BaseModule';
import { MVCRegister } from '#framework/runtime/MVCRegister';
import { single } from '#framework/runtime/single';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { HeroModule } from '#module/hero/HeroModule';
import { MODULE_Common_Enum } from '#proxy/proto/CommonProto';
import { transformRow } from '#rules/growth/transforms';

/** Tells which heroes can be transformed. */
@MVCRegister
export class HeroTransformModule extends BaseModule {
  static get Ins(): HeroTransformModule {
    return single(HeroTransformModule);
  }

  checkIsOpenTransform(): boolean {
    return UnlockMgr.Ins.checkPass(MODULE_Common_Enum.HeroTransform).allow;
  }

  checkCanTransform(heroUuid: string): boolean {
    return transformRow(HeroModule.Ins.getHero(heroUuid)?.code, 1) !== undefined;
  }
}
