import { PopMgr } from '#framework/view/PopMgr';
import type { JarConfig, JarData } from '#rules/activities/jars';
import { i18n } from '#runtime/i18n';

/** The page on which a run goes on. */
export interface JarBoard {
  read(): { readonly config: JarConfig; readonly data: JarData } | undefined;
  /** Whether another jar can be paid. */
  canPay(config: JarConfig): boolean;
  breakJar(jar: number): void;
  /** Calls back after a moment, unless the answer is called before. */
  wait(step: () => void): () => void;
  showRun(isOn: boolean): void;
}

/** Breaks jars one after the other: the next one when the last has been told of, until there is a reason to stop. */
export class JarRun {
  isOn = false;
  private cancelStep: (() => void) | undefined;
  /** The jar that it has asked for. News of others, broken by hand just before, don't lead it on. */
  private jar = -1;
  /** It has found a special prize, and goes on when the player has looked at that. */
  private isResting = false;

  constructor(private readonly board: JarBoard) {}

  start(): void {
    const part = this.board.read();
    if (!part || this.isOn) return;
    const { bigReward, zMap } = part.data;
    if (bigReward.targeted === 1) this.stop('已获得终极奖励');
    else if (!bigReward.code) this.stop('请设置最终奖励');
    else if (!this.board.canPay(part.config)) this.stop('道具不足');
    else {
      this.isResting = false;
      this.set(true);
      this.break(zMap.indexOf(0));
    }
  }

  /** The last jar has been told of: `data` are those of the answer. */
  goOn(last: number, data: JarData): void {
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
    this.isResting = false;
    this.set(false);
    if (words) PopMgr.Ins.show(i18n(words));
  }

  rest(): void {
    this.stop();
    this.isResting = true;
  }

  /** The player has seen what it rested for. */
  wake(): void {
    if (this.isResting) this.start();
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
