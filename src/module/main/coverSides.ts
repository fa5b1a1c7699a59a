import { EngineEvent, engine } from '#engine/Engine';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BackGroundView } from './views';

/** Puts pictures beside the game in windows that are wider than a phone, also in those that only become so. */
export function coverSides(): void {
  engine.addListener(EngineEvent.Resize, coverSides);
  if (engine.screen.isWide && !UIMgr.Ins.isOpen(BackGroundView)) {
    UIMgr.Ins.open(BackGroundView, UILayerType.SideCover);
  }
}
