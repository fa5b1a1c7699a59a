import { DuelItem, type DuelNames } from '#module/battle/items/DuelItem';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { oldLevelIn } from '../oldLevels';
import { QualifyingBlockArrestTips } from '../QualifyingEnum';
import { QualifyingUtils } from '../QualifyingUtils';

/** A past match of the ladder, with both players' leagues. */
export class QualifyingRcordViewItem extends DuelItem<{ record: BattleRecord_GameDef_S2C }> {
  static override readonly names: DuelNames = {
    heads: ['leftPlayerHead', 'rightPlayerHead'],
    names: ['leftPlayerName', 'rightPlayerName'],
    scores: ['leftPlayerStage', 'rightPlayerStage'],
    replay: 'watchBtn',
  };
  protected readonly pictures = 'qualifying/ui/auto';
  protected readonly scoreText = (values: string) =>
    QualifyingUtils.getLevelCfg(oldLevelIn(values))?.strName ?? '';

  protected get fight(): BattleRecord_GameDef_S2C {
    return this.data.record;
  }

  override onLoad(): void {
    super.onLoad();
    for (const head of Object.values(this.heads)) {
      head.blockArrest = true;
      head.blockArrestTips = i18n(QualifyingBlockArrestTips);
    }
  }

  /** Ladder records hold the player's own result, even if the opponent was the challenger. */
  protected override isWon(): boolean {
    return this.fight.result === BattleOutcome.EBattleResultWin;
  }

  protected override dateText(time: string): string {
    return time;
  }
}
