import { LogMgr } from '#runtime/LogMgr';
import type { BattleVo } from '../vos/BattleVo';

/** Holds back the effects of battles, such as new ranks, until the player has seen how the battles end. */
export class HeldNews {
  private held: { readonly battle: BattleVo; readonly tell: () => void }[] = [];

  /** Calls `tell` once the battle has been seen; at once if there is no battle. */
  add(battle: BattleVo | undefined, tell: () => void): void {
    if (battle) this.held.push({ battle, tell });
    else attempt(tell);
  }

  /** Marks a battle as seen and releases its effects, after those of older battles of its type: the newest must win. */
  tell(battle: BattleVo): void {
    battle.isSeen = true;
    const last = this.held.findLastIndex((news) => news.battle === battle);
    const isDue = (news: { battle: BattleVo }, i: number) =>
      i <= last && news.battle.battleType === battle.battleType;
    const due = this.held.filter(isDue);
    this.held = this.held.filter((news, i) => !isDue(news, i));
    for (const { tell } of due) attempt(tell);
  }

  /** Releases the effects of all battles, seen or not. */
  tellAll(): void {
    const { held } = this;
    this.clear();
    for (const { tell } of held) attempt(tell);
  }

  clear(): void {
    this.held = [];
  }
}

function attempt(tell: () => void): void {
  try {
    tell();
  } catch (error) {
    LogMgr.logError('Applying the effects of a battle failed', error);
  }
}
