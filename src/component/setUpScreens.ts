import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { PlayerModule } from '#module/player/PlayerModule';
import { fightNews } from './effect/fightNews';
import { LayerFullScreenComponent } from './layer/LayerFullScreenComponent';

/** To be called once, when the layers stand and before the first screen of the game opens. */
export function setUpScreens(): void {
  UIMgr.Ins.addLayerComponent(UILayerType.FullScreen, LayerFullScreenComponent);
  PlayerModule.Ins.showFightChange = fightNews.add;
}
