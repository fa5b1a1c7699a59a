import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonRulerHelperView } from './views';

/** Opens the rules of a feature, which the tables contain. */
export const openRules = (moduleId: number): void =>
  UIMgr.Ins.open(CommonRulerHelperView, UILayerType.Tooltip, { moduleId });
