import type { Skeleton } from '#engine/skeleton/Skeleton';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { LogMgr } from '#runtime/LogMgr';
import { type CommonEffectEntry, CommonEffectViewArgTyep } from './CommonEffectEntry';

/** The bones of the shared result animation that each screen shows; all others of them are hidden. */
const shownBones = {
  AllHide: ['chongwu', 'juese', 'yugang', 'zi', 'tupochenggong', 'zi_lianmengshengli', 'zi_zhangjietongguan'],
  FriendPetGetWorkRewardPanel: ['chongwu', 'zi'],
  GuildWarResultView: ['juese', 'zi_lianmengshengli'],
  ActView348: ['juese', 'zi_zhangjietongguan'],
  FishTankUpgradeResultView: ['yugang', 'tupochenggong'],
} as const;

const OVERLAY = 'CommonEffectView';

/** What has been asked for, and that the overlay has not taken over yet: it may still load. */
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

  /** Tells how the player's fight capacity has changed, and to what. */
  static playFightUpEffect(add: number, total: number): void {
    const source = 'player/prefabs/effect/fightUpEffect';
    CommonEffectUtils.playEffect([{ type: CommonEffectViewArgTyep.prefab, source, param: { add, total } }]);
  }

  /** Levels go up too often for an effect over the screen. */
  static playLevelUpEffect(_levels: number): void {}

  /** To be called before the animation plays. */
  static setDagongwanchengShowBone(skeleton: Skeleton, screen: string): void {
    const show = (names: readonly string[], on: boolean) => {
      for (const name of names) {
        const bone = skeleton.findBone(name);
        if (bone) bone.active = on;
      }
    };
    show(shownBones.AllHide, false);
    const own = Object.hasOwn(shownBones, screen) && shownBones[screen as keyof typeof shownBones];
    if (own) show(own, true);
    else LogMgr.logWarning('找不到 dagongwanchengConfig 配置', screen);
  }
}

interface EffectOverlay {
  addEffectList(list: { effectList: readonly CommonEffectEntry[] }): void;
}
