import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { LayerFullScreenComponent } from './layer/LayerFullScreenComponent';

/** To be called once, when the layers stand and before the first screen of the game opens. */
export function setUpScreens(): void {
  UIMgr.Ins.addLayerComponent(UILayerType.FullScreen, LayerFullScreenComponent);
}
