import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { LayerFullScreenComponent } from './layer/LayerFullScreenComponent';

/** Must be called once, after the layers are made and before the game's first screen opens. */
export function setUpScreens(): void {
  UIMgr.Ins.addLayerComponent(UILayerType.FullScreen, LayerFullScreenComponent);
}
