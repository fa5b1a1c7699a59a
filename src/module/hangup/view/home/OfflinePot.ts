import { constNumber } from '#config/constants';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { Feature } from '#proxy/proto/CommonProto';
import { HangUpModule } from '../../HangUpModule';
import { HangUpModuleEventType } from '../../HangUpModuleEventType';
import { HangupPathUtils } from '../../HangupPathUtils';
import { HangupOfflineRewardView } from '../../views';
import { HomePart } from './HomePart';

enum Level {
  None = 0,
  Fresh = 1,
  Low = 2,
  Middle = 3,
  High = 4,
  Full = 5,
}

/** Animation of each level, and its scale. */
const looks: Readonly<Record<Level, readonly [motion: string, scale: number]>> = {
  [Level.None]: ['', 1],
  [Level.Fresh]: ['', 1],
  [Level.Low]: ['ui_pot_di', 0.68],
  [Level.Middle]: ['ui_pot_zhong', 0.72],
  [Level.High]: ['ui_pot_gao', 0.76],
  [Level.Full]: ['ui_pot_gao', 0.875],
};
/** Seconds of earnings from which on the pot is at `Level.Middle`. */
const MIDDLE_TIME = 600;
/** Seconds of earnings from which on the pot is at `Level.High`. */
const HIGH_TIME = 1800;

/** Pot that opens the earnings, and looks fuller the longer they accumulate. */
export class OfflinePot extends HomePart {
  private readonly ui = this.parts({
    btn_offline_reward: GameButton,
    lb_reward_cd: Label,
    sp_icon1: GameSpine,
    pot: Node,
    img_icon_full: Node,
    potFull: Node,
  });
  private level = Level.None;

  override addEvents(): void {
    const { InfoUpdate, ChallengeInfoUpdate } = HangUpModuleEventType;
    this.hear(HangUpModule.Ins, InfoUpdate, this.draw);
    // Progress in the adventure unlocks the pot.
    this.hear(HangUpModule.Ins, ChallengeInfoUpdate, this.draw);
    this.onTap(this.ui.btn_offline_reward, () => UIMgr.Ins.open(HangupOfflineRewardView, UILayerType.View));
    this.draw();
  }

  private draw(): void {
    const isOpen = UnlockMgr.Ins.checkPass(Feature.HangUpSystemEarn).allow;
    this.ui.btn_offline_reward.node.active = isOpen;
    if (isOpen) this.fill();
    else this.timers.stop(this.fill);
  }

  private fill(): void {
    const info = HangUpModule.Ins.hangupInfo;
    if (!info) {
      this.showLevel(Level.None);
      this.timers.stop(this.fill);
      return;
    }
    const passed = TimerManager.getServerTime() - info.hangUpLGDt;
    const isFull = passed > info.hangUpLimit;
    this.ui.lb_reward_cd.string = TimerManager.getFormatBySecond1(isFull ? info.hangUpLimit : passed);
    this.showLevel(isFull ? Level.Full : levelAfter(passed));
    // A full pot needs no more updates.
    if (isFull) this.timers.stop(this.fill);
    else if (!this.timers.has(this.fill)) this.timers.every(1, this.fill);
  }

  private showLevel(level: Level): void {
    const { ui } = this;
    ui.img_icon_full.active = ui.potFull.active = level === Level.Full;
    if (level === this.level) return;
    this.level = level;
    const [motion, scale] = looks[level];
    ui.sp_icon1.node.setScale(scale);
    ui.pot.active = motion === '';
    ui.sp_icon1.source = motion && HangupPathUtils.getSpinePath(motion);
    if (motion) ui.sp_icon1.play(motion, true);
  }
}

function levelAfter(seconds: number): Level {
  if (seconds >= HIGH_TIME) return Level.High;
  if (seconds >= MIDDLE_TIME) return Level.Middle;
  return seconds >= constNumber('HangUpSystemCD') ? Level.Low : Level.Fresh;
}
