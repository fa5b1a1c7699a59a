import { UIMgr } from '#framework/view/UIMgr';
import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { CommonRewardView } from '../views';
import { EntityDataParser, type HeldReward } from './EntityDataParser';

type Reward = SClientReward_GameDef_S2C;

/** Shows rewards that may come in quick succession, each once the player has closed the one before. */
export class RewardQueue {
  private waiting: { readonly reward: Reward; readonly held: HeldReward }[] = [];

  add(reward: Reward | undefined): void {
    if (!reward) return;
    const parser = EntityDataParser.Ins;
    if (UIMgr.Ins.isOpen(CommonRewardView)) this.waiting.push({ reward, held: parser.holdBack(reward) });
    else parser.handleClientRewardAndCost(reward);
  }

  /** To be called when a screen has closed. Small rewards only show as toasts, so the loop goes on until one opens. */
  showNext(): void {
    while (this.waiting.length && !UIMgr.Ins.isOpen(CommonRewardView)) this.show(1);
  }

  /** Shows all at once, when the player leaves the screen. */
  showAll(): void {
    if (this.waiting.length) this.show(this.waiting.length);
  }

  clear(): void {
    this.waiting = [];
  }

  private show(num: number): void {
    const shown = this.waiting.splice(0, num);
    for (const { held } of shown) held.give();
    const rewards = shown.map(({ reward }) => reward);
    EntityDataParser.Ins.handleClientRewardAndCost(rewards, undefined, true, false);
  }
}
