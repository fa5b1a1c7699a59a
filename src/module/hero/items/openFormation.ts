import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { MODULE_Common_Enum } from '#proxy/proto/CommonProto';

/** The editor of the main team. */
export function openFormation(): void {
  const data = { moduleId: MODULE_Common_Enum.HangUp, notShowUseBtn: true };
  UIMgr.Ins.open('HeroFormationView', UILayerType.View, data);
}
