import { LogMgr } from '#runtime/LogMgr';
import type { BattleVo } from '../vos/BattleVo';

interface News {
  readonly battle: BattleVo;
  readonly tell: () => void;
  readonly drop?: () => void;
}

/** Holds back the effects of battles, such as new ranks, until the player has seen how the battles end. */
export class HeldNews {
  private held: News[] = [];

  /**
   * Calls `tell` once the battle has been seen; at once if there is no battle. `drop` is called if the player leaves the
   * game before.
   */
  add(battle: BattleVo | undefined, tell: () => void, drop?: () => void): void {
    if (battle) this.held.push({ battle, tell, drop });
    else attempt(tell);
  }

  /** Marks a battle as seen and releases its effects, after those of older battles of its type: the newest must win. */
  tell(battle: BattleVo): void {
    battle.isSeen = true;
    const last = this.held.findLastIndex((news) => news.battle === battle);
    const isDue = (news: News, i: number) => i <= last && news.battle.battleType === battle.battleType;
    const due = this.held.filter(isDue);
    this.held = this.held.filter((news, i) => !isDue(news, i));
    for (const { tell } of due) attempt(tell);
  }

  /** Releases the effects of all battles, seen or not. */
  tellAll(): void {
    const { held } = this;
    this.held = [];
    for (const { tell } of held) attempt(tell);
  }

  clear(): void {
    for (const { drop } of this.held) drop?.();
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
