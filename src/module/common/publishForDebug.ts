import { BattleEffectPool } from '#framework/battle/effect/BattleEffectPool';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { NodeObjectFactory } from '#framework/view/NodeObjectFactory';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { CommonModule } from '#module/common/CommonModule';
import { GMModule } from '#module/gm/GMModule';
import { GuideModule } from '#module/guide/GuideModule';
import { ClassUtils } from '#runtime/ClassUtils';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { TimeMgr } from '#runtime/TimeMgr';

/** Makes the main objects global, for the browser's console. */
export function publishForDebug(): void {
  Object.assign(globalThis, {
    CommonModule: CommonModule.Ins,
    BattleMgr: BattleMgr.Ins,
    GMModule: GMModule.Ins,
    GuideModule: GuideModule.Ins,
    UIMgr: UIMgr.Ins,
    NoticeMgr: NoticeMgr.Ins,
    ModuleMgr: ModuleMgr.Ins,
    TimeMgr: TimeMgr.Ins,
    BattleEffectPool,
    NodeObjectFactory: NodeObjectFactory.Ins,
    ClassUtils,
  });
}
