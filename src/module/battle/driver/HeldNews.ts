import { LogMgr } from '#runtime/LogMgr';
import type { BattleVo } from '../vos/BattleVo';

/** What the server has told of battles before the player has seen how they end. */
export class HeldNews {
  private held: { readonly battle: BattleVo; readonly tell: () => void }[] = [];

  /** Without a battle it is told at once. */
  add(battle: BattleVo | undefined, tell: () => void): void {
    if (battle) this.held.push({ battle, tell });
    else attempt(tell);
  }

  /** The battle has been seen. What came of older ones of its type is told first, so that the newest stays. */
  tell(battle: BattleVo): void {
    battle.isSeen = true;
    const last = this.held.findLastIndex((news) => news.battle === battle);
    const isDue = (news: { battle: BattleVo }, i: number) =>
      i <= last && news.battle.battleType === battle.battleType;
    const due = this.held.filter(isDue);
    this.held = this.held.filter((news, i) => !isDue(news, i));
    for (const { tell } of due) attempt(tell);
  }

  /** All of it, however far the battles are. */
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
    LogMgr.logError('What came of a battle could not be told', error);
  }
}
