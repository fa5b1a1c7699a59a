import { JumpMgr } from '#framework/service/JumpMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { Feature } from '#proxy/proto/CommonProto';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { FishTankMainView } from './views';

/** Tanks with fish that strengthen a hero. Only jumps open them, and the stand-in server has no fish for them. */
@MVCRegister
export class FishTankModule extends BaseModule {
  static get Ins(): FishTankModule {
    return single(FishTankModule);
  }

  override onEnterGame(): void {
    JumpMgr.Ins.addModuleJumpConfig(Feature.FishTank, this.jumpToFishTankView, this);
  }

  jumpToFishTankView(): void {
    UIMgr.Ins.closeByLayerType(UILayerType.View);
    UIMgr.Ins.open(FishTankMainView, UILayerType.View);
  }
}
