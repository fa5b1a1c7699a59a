import { PopMgr } from '#framework/view/PopMgr';
import type { JarConfig, JarData } from '#rules/activities/jars';
import { i18n } from '#runtime/i18n';

/** What a `JarRun` needs from its screen. */
export interface JarBoard {
  read(): { readonly config: JarConfig; readonly data: JarData } | undefined;
  /** Whether the player can pay for another jar. */
  canPay(config: JarConfig): boolean;
  breakJar(jar: number): void;
  /** Calls `step` after a short delay. Returns a function that cancels the call. */
  wait(step: () => void): () => void;
  showRun(isOn: boolean): void;
}

/** Breaks jars automatically, one after the other, until the prize is found or something else stops it. */
export class JarRun {
  isOn = false;
  private cancelStep: (() => void) | undefined;
  /** The jar that was requested last. Answers for jars that the player broke by hand before are ignored. */
  private jar = -1;
  /** Whether it waits until the player has closed the screen of a special prize. */
  private isPaused = false;

  constructor(private readonly board: JarBoard) {}

  start(): void {
    const activity = this.board.read();
    if (!activity || this.isOn) return;
    const { bigReward, zMap } = activity.data;
    if (bigReward.targeted === 1) this.stop('已获得终极奖励');
    else if (!bigReward.code) this.stop('请设置最终奖励');
    else if (!this.board.canPay(activity.config)) this.stop('道具不足');
    else {
      this.isPaused = false;
      this.set(true);
      this.break(zMap.indexOf(0));
    }
  }

  /** Goes on to the next jar after the answer for jar `last`, which brought `data`. */
  continueAfter(last: number, data: JarData): void {
    if (!this.isOn || last !== this.jar) return;
    this.cancelStep?.();
    this.cancelStep = this.board.wait(() => {
      const config = this.board.read()?.config;
      const next = data.zMap.findIndex((found, jar) => jar > last && !found);
      if (data.bigReward.targeted === 1) this.stop('终极奖励已获得，已停止一键探索');
      else if (config && !this.board.canPay(config)) this.stop('道具不足，已停止一键探索');
      else if (!config || !data.zMap[last] || next < 0) this.stop('错误，已停止一键探索');
      else this.break(next);
    });
  }

  stop(words?: string): void {
    this.cancelStep?.();
    this.cancelStep = undefined;
    this.isPaused = false;
    this.set(false);
    if (words) PopMgr.Ins.show(i18n(words));
  }

  /** Stops until `resume` is called. */
  pause(): void {
    this.stop();
    this.isPaused = true;
  }

  /** Starts again after `pause`. */
  resume(): void {
    if (this.isPaused) this.start();
  }

  private break(jar: number): void {
    this.jar = jar;
    this.board.breakJar(jar);
  }

  private set(isOn: boolean): void {
    this.isOn = isOn;
    this.board.showRun(isOn);
  }
}
