import type { Skeleton } from '#engine/skeleton/Skeleton';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { LogMgr } from '#runtime/LogMgr';
import { type CommonEffectEntry, CommonEffectViewArgTyep } from './CommonEffectEntry';

/** Bones of the shared result animation: those that are hidden first, then those that each screen shows. */
const shownBones = {
  AllHide: ['chongwu', 'juese', 'yugang', 'zi', 'tupochenggong', 'zi_lianmengshengli', 'zi_zhangjietongguan'],
  FriendPetGetWorkRewardPanel: ['chongwu', 'zi'],
  GuildWarResultView: ['juese', 'zi_lianmengshengli'],
  ActView348: ['juese', 'zi_zhangjietongguan'],
  FishTankUpgradeResultView: ['yugang', 'tupochenggong'],
} as const;

const OVERLAY = 'CommonEffectView';

/** Effects that the overlay hasn't taken over yet, as it may still be loading. */
const waiting: CommonEffectEntry[] = [];

/** Effects that any screen may play over everything. */
export class CommonEffectUtils {
  /** Plays effects one after another. */
  static playEffect(list: Iterable<CommonEffectEntry>): void {
    waiting.push(...list);
    const overlay = UIMgr.Ins.getView(OVERLAY) as Partial<EffectOverlay> | undefined;
    if (overlay?.addEffectList) overlay.addEffectList({ effectList: waiting.splice(0) });
    else UIMgr.Ins.open(OVERLAY, UILayerType.PopTip, { effectList: waiting });
  }

  /** Shows a change of the player's fight capacity, and the new total. */
  static playFightUpEffect(add: number, total: number): void {
    const source = 'player/prefabs/effect/fightUpEffect';
    CommonEffectUtils.playEffect([{ type: CommonEffectViewArgTyep.prefab, source, param: { add, total } }]);
  }

  /** Does nothing: levels go up too often for an effect over the screen. */
  static playLevelUpEffect(_levels: number): void {}

  /** Shows only the screen's own bones of the shared result animation. Call it before the animation plays. */
  static setDagongwanchengShowBone(skeleton: Skeleton, screen: string): void {
    const show = (names: readonly string[], on: boolean) => {
      for (const name of names) {
        const bone = skeleton.findBone(name);
        if (bone) bone.active = on;
      }
    };
    show(shownBones.AllHide, false);
    const screenBones = Object.hasOwn(shownBones, screen) && shownBones[screen as keyof typeof shownBones];
    if (screenBones) show(screenBones, true);
    else LogMgr.logWarning('找不到 dagongwanchengConfig 配置', screen);
  }
}

interface EffectOverlay {
  addEffectList(list: { effectList: readonly CommonEffectEntry[] }): void;
}
