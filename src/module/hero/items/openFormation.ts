import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { Feature } from '#proxy/proto/CommonProto';

/** Opens the editor of the main team. */
export function openFormation(): void {
  const data = { moduleId: Feature.HangUp, notShowUseBtn: true };
  UIMgr.Ins.open('HeroFormationView', UILayerType.View, data);
}
