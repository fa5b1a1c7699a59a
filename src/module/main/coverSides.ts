import { EngineEvent, engine } from '#engine/Engine';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BackGroundView } from './views';

/** Shows pictures beside the game if the window is wider than a phone, now or after a resize. */
export function coverSides(): void {
  engine.addListener(EngineEvent.Resize, coverSides);
  if (engine.screen.isWide && !UIMgr.Ins.isOpen(BackGroundView)) {
    UIMgr.Ins.open(BackGroundView, UILayerType.SideCover);
  }
}
